// Measures how long a pop-up of 60 nodes takes to be built from a parsed layout and shown for the first time,
// as a share of a frame. The share may be 1 at most, since views also open while a level runs. The graphics
// card's work isn't counted.
#include <cstdio>
#include <vector>

#include "bench/Surface.h"
#include "bench/Timing.h"
#include "engine/layout/Layout.h"

namespace {

int Count(const Node* node) {
    int count = 1;
    for (const Ref<Node>& child : node->Children()) count += Count(child.get());
    return count;
}

}  // namespace

int main() {
    const Surface surface;
    const char* file = "layout/gallery.json";
    const auto first = BuildLayout(file);
    if (!first) return std::puts("Run it from the project's folder, after a build"), 1;
    const int nodes = Count(first.get());

    std::vector<double> times;
    for (int i = 0; i < 200; ++i) {
        Ref<Node> root;
        times.push_back(SecondsOf([&] {
            root = BuildLayout(file);
            FitLayout(root, Stage::Get().VisibleSize());
            surface.scene->AddChild(root);
            Stage::Get().Frame(Stage::kInterval);
        }));
        Painter::Get().Capture();  // so that the next frame doesn't wait for these pixels
        root->Remove();
    }
    const double time = Median(times), popup = time * 60 / nodes;
    std::printf("%d nodes in %.2f ms, 60 of them in %.2f ms, of a frame:\n%.3f\n", nodes, time * 1000,
                popup * 1000, popup / Stage::kInterval);
    return popup > Stage::kInterval;
}
