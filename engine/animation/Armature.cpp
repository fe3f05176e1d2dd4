#include "engine/animation/Armature.h"

#include <map>
#include <numbers>

#include "engine/animation/Pose.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"

namespace {

std::map<std::string, Ref<SkeletonData>>& Registered() {
    static auto* registered = new std::map<std::string, Ref<SkeletonData>>;
    return *registered;
}

std::string StemOf(const std::string& file) {
    const size_t slash = file.rfind('/') + 1;  // 0 without one
    return file.substr(slash, file.rfind('.') - slash);
}

// Gives a node the place that a transform has, its anchor at the transform's origin.
void Place(Node* node, const Transform& at) {
    constexpr float kDegrees = 180 / std::numbers::pi_v<float>;
    node->SetPosition(Vec2{at.tx, at.ty});
    node->SetScale({std::hypot(at.a, at.b), std::hypot(at.c, at.d)});
    node->SetRotation({std::atan2(at.c, at.d) * kDegrees, std::atan2(-at.b, at.a) * kDegrees});
}

}  // namespace

struct Armature::State {
    struct Display {
        std::string name;
        DisplayKind kind = DisplayKind::Other;
        Ref<Node> node;
        Transform place;  // on the bone
    };

    explicit State(const SkeletonData::Model& model) : model(model), pose(model), shown(model.slots.size()) {}

    // The displays of a bone are those of the first slot on it.
    int SlotOf(const std::string& bone) const {
        const int at = model.BoneAt(bone);
        for (size_t i = 0; i < model.slots.size() && at >= 0; ++i)
            if (model.slots[i].bone == at) return static_cast<int>(i);
        return -1;
    }

    const SkeletonData::Model& model;
    Pose pose;
    std::vector<std::vector<Display>> displays;  // of each slot
    struct Shown {
        std::string attachment;  // what the pose asked for last
        int display = -1;
    };
    std::vector<Shown> shown;

    const Animation* movement = nullptr;
    std::string movement_name;
    float frame = 0, speed = 1, mixed = 0;
    bool playing = false, paused = false, loop = false, begun = false;
    int run = 0;  // changes with each start, so that a callback's own choice holds
};

bool Armature::Register(const std::string& data_file) {
    const std::string name = StemOf(data_file);
    if (Registered().contains(name)) return true;
    const std::string atlas = data_file.substr(0, data_file.rfind('.')) + ".atlas";
    auto data = SkeletonData::Load(data_file, Files::Get().FileExists(atlas) ? atlas : std::string());
    if (!data) return false;
    Registered()[name] = std::move(data);
    return true;
}

void Armature::Unregister(const std::string& data_file) { Registered().erase(StemOf(data_file)); }

Ref<Armature> Armature::Create(const std::string& name) {
    const auto data = Registered().find(name);
    return data == Registered().end() ? Ref<Armature>() : Make<Armature>(data->second);
}

Armature::Armature(Ref<SkeletonData> data)
    : data_(std::move(data)), state_(std::make_unique<State>(data_->Get())) {
    const auto& model = state_->model;
    for (size_t slot = 0; slot < model.slots.size(); ++slot) {
        auto& displays = state_->displays.emplace_back();
        if (model.skins.empty()) continue;
        for (const Attachment& attachment : model.skins.front().second[slot]) {
            State::Display display{attachment.name, DisplayKind::Other, {}, attachment.place};
            switch (attachment.kind) {
                case Attachment::Kind::Picture: {
                    if (!attachment.picture) break;
                    const Vec2 size = attachment.picture->Size();
                    const Rect part = attachment.part;
                    auto sprite = Make<Sprite>(attachment.picture->Part(
                        {part.x * size.x, (1 - part.y - part.h) * size.y, part.w * size.x, part.h * size.y}));
                    sprite->SetSize(attachment.size);
                    display.node = sprite;
                    display.kind = DisplayKind::Sprite;
                    break;
                }
                case Attachment::Kind::Particles:
                    display.node = Make<Particles>(attachment.source);
                    display.kind = DisplayKind::Particles;
                    break;
                case Attachment::Kind::Armature:
                    display.node = Create(attachment.source);
                    display.kind = DisplayKind::Armature;
                    break;
                case Attachment::Kind::Polygon:
                    break;
            }
            displays.push_back(std::move(display));
        }
    }
    MoveDisplays();
}

Armature::~Armature() = default;

// --- Playing

bool Armature::Play(const std::string& movement, int loop) {
    State& state = *state_;
    const Animation* next = state.model.FindAnimation(movement);
    if (!next) return false;
    ++state.run;
    state.movement = next;
    state.movement_name = movement;
    state.frame = state.mixed = 0;
    state.loop = loop < 0 ? next->loop : loop > 0;
    state.playing = true;
    state.paused = state.begun = false;
    state.pose.Begin(*next);
    for (const auto& displays : state.displays)
        for (const auto& display : displays)
            if (auto* inner = dynamic_cast<Armature*>(display.node.get())) inner->Play(movement, loop);
    return true;
}

void Armature::SetSpeed(float speed) { state_->speed = std::max(0.f, speed); }

void Armature::Stop() {
    ++state_->run;
    state_->playing = state_->paused = false;
}

void Armature::PausePlaying() {
    if (state_->playing) state_->paused = true;
}
void Armature::ResumePlaying() { state_->paused = false; }
bool Armature::Playing() const { return state_->playing && !state_->paused; }
bool Armature::Paused() const { return state_->paused; }

void Armature::GoTo(int frame, bool play) {
    State& state = *state_;
    if (!state.movement) return;
    ++state.run;
    state.frame = static_cast<float>(std::clamp(frame, 0, state.movement->frames));
    state.mixed = static_cast<float>(state.movement->blend);  // at once
    state.playing = state.begun = true;
    state.paused = !play;
    MoveDisplays();
}

int Armature::Frame() const {
    const State& state = *state_;
    return state.movement ? std::min(static_cast<int>(state.frame + 0.01f), state.movement->frames - 1) : 0;
}
int Armature::Frames(const std::string& movement) const {
    const Animation* known = state_->model.FindAnimation(movement);
    return known ? known->frames : 0;
}
const std::string& Armature::Movement() const { return state_->movement_name; }
bool Armature::HasMovement(const std::string& movement) const { return data_->HasAnimation(movement); }
std::vector<std::string> Armature::Movements() const { return data_->Animations(); }

void Armature::OnEnter() {
    EveryFrame("armature", [this](float dt) { Tick(dt); });
    Node::OnEnter();
}

void Armature::Tick(float dt) {
    const Ref<Armature> alive(this);  // callbacks may remove it
    if (Playing()) Advance(dt * kFramesASecond * state_->speed);
    MoveDisplays();
}

void Armature::Tell(Event event) {
    if (const auto run = on_movement) run(this, event, std::string(state_->movement_name));
}

void Armature::Advance(float frames) {
    constexpr float kTolerance = 0.01f;  // frames; sums of frame times miss whole frames by rounding only
    State& state = *state_;
    const int run = state.run;
    if (!std::exchange(state.begun, true)) Tell(Event::Start);
    state.mixed += frames;
    while (state.run == run && Playing()) {
        const auto length = static_cast<float>(state.movement->frames);
        const float from = state.frame;
        state.frame = std::min(from + frames, length);
        frames -= state.frame - from;
        for (const FrameEvent& event : state.movement->events) {
            const float at = event.frame - kTolerance;
            if (at > state.frame || (at <= from && !(from == 0 && event.frame == 0))) continue;
            if (const auto tell = on_frame)
                tell({}, event.name, static_cast<int>(event.frame), static_cast<int>(state.frame));
            if (state.run != run) return;
        }
        if (state.frame + kTolerance < length) return;
        if (state.loop) {
            state.frame = 0;
            Tell(Event::LoopComplete);
        } else {
            state.playing = false;
            Tell(Event::Complete);
        }
        if (frames <= kTolerance) return;
    }
}

// --- Displays

// Poses the figure, and puts every display where its bone is.
void Armature::MoveDisplays() {
    State& state = *state_;
    if (state.movement && (state.playing || state.mixed >= 0)) {
        const auto blend = static_cast<float>(state.movement->blend);
        state.pose.Apply(*state.movement, state.frame, blend > 0 ? std::min(1.f, state.mixed / blend) : 1);
    }
    state.pose.FindWorlds();
    for (size_t i = 0; i < state.displays.size(); ++i) {
        const Slot& slot = state.pose.slots[i];
        // Only a change of the animation switches, so that the choice of code stays.
        if (auto& shown = state.shown[i]; shown.attachment != slot.attachment) {
            shown.attachment = slot.attachment;
            const auto& list = state.displays[i];
            const auto display = std::ranges::find(list, slot.attachment, &State::Display::name);
            Switch(i, display == list.end() ? -1 : static_cast<int>(display - list.begin()));
        }
        const int shown = state.shown[i].display;
        if (shown < 0) continue;
        const State::Display& display = state.displays[i][shown];
        Place(display.node.get(), state.pose.World(state.model.slots[i].bone) * display.place);
    }
}
