// 10,000 nodes with one running action each, against a plain loop over an array that computes the same
// transforms. The last line is the ratio for the slowest kind of action; it may be 4 at the most.
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <vector>

#include "bench/Timing.h"
#include "engine/base/Angles.h"
#include "engine/scene/Action.h"
#include "engine/scene/ActionRunner.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

namespace {

constexpr int kNodes = 10'000, kFrames = 400;
// 400 frames of 1/60 second cover under 7 of the 60 seconds, so the plain loop's items are still
// moving in the last frame.
constexpr float kDt = 1 / 60.f, kSecs = 60;
const Vec2 kSize{80, 60}, kAnchor{0.5f, 0.5f};

enum Kind { Moves, Turns, Scales };

// `from` is the start value and `way` the whole change over kSecs. Turns uses only their x, as an
// angle in degrees.
struct Item {
    Vec2 from, way, place, scale{1, 1};
    float rotation = 0, elapsed = 0;
    Transform transform;
};

// Scales and rotates about the anchor, which ends up at `place`. Unturned and unscaled at place
// (0,0), the anchor (40,30) gives tx -40 and ty -30.
void Compose(Item& item) {
    const float angle = item.rotation * kRadians;
    const float sin = std::sin(angle), cos = std::cos(angle);
    const Vec2 anchor = kAnchor * kSize;
    Transform& t = item.transform;
    t.a = cos * item.scale.x, t.b = -sin * item.scale.x;
    t.c = sin * item.scale.y, t.d = cos * item.scale.y;
    t.tx = item.place.x - t.a * anchor.x - t.c * anchor.y;
    t.ty = item.place.y - t.b * anchor.x - t.d * anchor.y;
}

void PlainFrame(std::vector<Item>& items, Kind kind) {
    for (Item& item : items) {
        item.elapsed += kDt;
        // The value is computed from the start and the elapsed time, so rounding errors of earlier
        // values don't add up in it.
        const float t = std::min(item.elapsed / kSecs, 1.f);
        const Vec2 now = item.from + item.way * t;
        switch (kind) {
            case Moves:
                item.place = now;
                break;
            case Turns:
                item.rotation = now.x;
                break;
            case Scales:
                item.scale = now;
                break;
        }
        Compose(item);
    }
}

// Gives nodes and items the same start values and the same change, times both, and returns the
// engine's median frame time divided by the plain loop's.
double Measure(const char* name, Kind kind) {
    const Ref<Scene> scene = Make<Scene>();
    scene->OnEnter();
    std::vector<Node*> nodes;
    std::vector<Item> items(kNodes);
    for (int i = 0; i < kNodes; ++i) {
        Item& item = items[i];
        // 97 and 61 share no factor, so a pair of values comes back only after 5917 nodes.
        const float a = static_cast<float>(i % 97), b = static_cast<float>(i % 61);
        const Ref<Node> node = Make<Node>();
        node->SetSize(kSize);
        node->SetAnchor(kAnchor);
        item.place = {a * 10, b * 10};
        item.rotation = a;
        node->SetPosition(item.place);
        node->SetRotation(item.rotation);
        scene->AddChild(node);
        // The local Ref ends with each turn of the loop; these plain pointers rely on the scene to
        // keep the nodes.
        nodes.push_back(node.get());
        switch (kind) {
            case Moves:
                // The added 5, like the 5 and 0.1 in the other cases, gives even node 0, where a
                // and b are 0, something to change.
                item.from = item.place, item.way = {a, b + 5};
                node->Run(MoveBy(item.way, kSecs));
                break;
            case Turns:
                item.from = {a, 0}, item.way = {b * 30 + 5, 0};
                node->Run(RotateBy(item.way.x, kSecs));
                break;
            case Scales:
                item.from = {1, 1}, item.way = {a / 100 + 0.1f, b / 100};
                // Takes the target scale, while the two actions above take the change.
                node->Run(ScaleTo(item.from + item.way, kSecs));
                break;
        }
    }

    // Alternates frames of the engine and of the plain loop, so that other programs disturb both alike.
    std::vector<double> engine_frames, plain_frames;
    for (int frame = 0; frame < kFrames; ++frame) {
        engine_frames.push_back(SecondsOf([&] {
            ActionRunner::Get().Tick(kDt);
            // Asks for each transform within the measured time, because PlainFrame computes its
            // own there too.
            for (const Node* node : nodes) node->ToParent();
        }));
        plain_frames.push_back(SecondsOf([&] { PlainFrame(items, kind); }));
    }
    // A few frames slowed down by other programs hardly shift a median.
    const double engine = Median(engine_frames), plain = Median(plain_frames);

    // The largest difference shows whether both sides computed the same; it is printed but doesn't
    // affect the result.
    float apart = 0;
    for (int i = 0; i < kNodes; ++i) {
        const Transform &a = nodes[i]->ToParent(), &b = items[i].transform;
        apart = std::max(
            {apart, std::abs(a.a - b.a), std::abs(a.b - b.b), std::abs(a.tx - b.tx), std::abs(a.ty - b.ty)});
    }
    scene->OnExit();
    std::printf("%-7s engine %7.1f us, plain loop %7.1f us, ratio %.2f, transforms apart by %g\n", name,
                engine * 1e6, plain * 1e6, engine / plain, apart);
    return engine / plain;
}

}  // namespace

int main() {
    const double ratio =
        std::max({Measure("moves", Moves), Measure("turns", Turns), Measure("scales", Scales)});
    std::printf("%.2f\n", ratio);
    // The exit status carries the verdict, for scripts that run the benchmark.
    return ratio <= 4 ? 0 : 1;
}
