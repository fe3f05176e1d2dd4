/*
 * Builds figures from registered skeleton data and plays their movements. Create finds the data by
 * file stem, and the constructor makes display nodes from one skin, grouped by slot. Tick turns
 * elapsed time into frames for Advance, which moves the playhead and runs the callbacks;
 * MoveDisplays then poses the bones and puts the shown display of a slot on its bone. Callbacks
 * may call Play, Stop or GoTo: these raise a counter in State, and Advance gives up its old
 * movement once the counter differs.
 */
#include "engine/animation/Armature.h"

#include <filesystem>
#include <map>

#include "engine/animation/Pose.h"
#include "engine/base/Angles.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"

namespace {

struct KnownFigure {
    std::string file;
    Ref<SkeletonData> data;
};

// The map is never destroyed, so it stays usable while other static objects are destroyed at exit.
std::map<std::string, KnownFigure>& Registered() {
    static auto* registered = new std::map<std::string, KnownFigure>;
    return *registered;
}

std::string StemOf(const std::string& file) { return std::filesystem::path(file).stem(); }

// Places a node as the transform says, with the node's anchor at the transform's origin.
void Put(Node* node, const Transform& at) {
    node->SetPosition(Vec2{at.tx, at.ty});
    // The scale is the length of each axis, so it's never negative. A mirrored or skewed transform
    // shows in the two angles below, which then differ from each other.
    node->SetScale({std::hypot(at.a, at.b), std::hypot(at.c, at.d)});
    node->SetRotation(Vec2{std::atan2(at.c, at.d), std::atan2(-at.b, at.a)} / kRadians);
}

// Null means nothing to show: a polygon, a missing picture, or an armature that Create refuses.
// The constructor skips these.
Ref<Node> NewDisplay(const Attachment& attachment) {
    switch (attachment.kind) {
        case Attachment::Kind::Particles:
            return Make<Particles>(attachment.source);
        case Attachment::Kind::Armature:
            return Armature::Create(attachment.source);
        case Attachment::Kind::Polygon:
            return {};
        case Attachment::Kind::Picture:
            break;
    }
    if (!attachment.picture) return {};
    const Vec2 whole = attachment.picture->Size();
    // Turns shares of the picture into pixels. The part counts from the top, hence the 1 - ... for
    // y.
    const Rect part{attachment.part.x * whole.x, (1 - attachment.part.Top()) * whole.y,
                    attachment.part.w * whole.x, attachment.part.h * whole.y};
    auto sprite = Make<Sprite>(attachment.picture->Part(part));
    sprite->SetSize(attachment.size);
    return sprite;
}

}  // namespace

struct Armature::State {
    struct Display {
        std::string name;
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

    // Points into data_, which is declared before state_ and so outlives it.
    const SkeletonData::Model& model;
    Pose pose;
    std::vector<std::vector<Display>> displays;  // of each slot
    struct Shown {
        std::string attachment;  // what the pose asked for last
        Color color;
        int display = -1;
    };
    std::vector<Shown> shown;

    const Animation* movement = nullptr;
    std::string movement_name;
    Playhead head;
    float speed = 1, mixed = 0;  // `mixed`: how many frames of the blending are done
    // `begun` tells whether Start has been reported for the current movement. `paused` leaves
    // `playing` true, so that resuming only has to clear it.
    bool playing = false, paused = false, loop = false, begun = false;
    int run = 0;  // counts calls of Play, Stop and GoTo, so that Advance notices a call from a callback
};

// The same path again does nothing. Another path with the same stem replaces the entry, but only
// after it has loaded. Armatures made earlier keep their old data through their own Ref.
bool Armature::Register(const std::string& data_file) {
    const std::string name = StemOf(data_file);
    const auto known = Registered().find(name);
    if (known != Registered().end() && known->second.file == data_file) return true;
    const std::string atlas = data_file.substr(0, data_file.rfind('.')) + ".atlas";
    auto data = SkeletonData::Load(data_file, Files::Get().FileExists(atlas) ? atlas : std::string());
    if (!data) return false;
    Registered()[name] = {data_file, std::move(data)};
    return true;
}

void Armature::Unregister(const std::string& data_file) { Registered().erase(StemOf(data_file)); }

// For "chest/gold" this looks up "chest" and takes the index of the skin "gold". Without a slash,
// substr yields the whole name and the skin is 0. An unknown skin gives null too.
Ref<Armature> Armature::Create(const std::string& name) {
    const size_t slash = name.find('/');
    const auto data = Registered().find(name.substr(0, slash));
    if (data == Registered().end()) return {};
    const int skin = slash == std::string::npos ? 0 : data->second.data->Get().SkinAt(name.substr(slash + 1));
    if (skin < 0) return {};
    static std::vector<const SkeletonData*> open;  // figures being created now: one may hold others
    const Ref<SkeletonData> figure = data->second.data;
    // NewDisplay calls Create for an armature attachment, so a figure within itself would recurse
    // without end. `open` holds the whole chain, so A in B in A is caught as well.
    if (std::ranges::count(open, figure.get()) > 0) {
        LogFault("Armature %s holds itself", name.c_str());
        return {};
    }
    open.push_back(figure);
    auto armature = Make<Armature>(figure, skin);
    open.pop_back();
    return armature;
}

Armature::Armature(Ref<SkeletonData> data, int skin)
    : data_(data ? std::move(data) : Make<SkeletonData>()), state_(std::make_unique<State>(data_->Get())) {
    const auto& model = state_->model;
    state_->displays.resize(model.slots.size());
    // `skin` must be a valid index if the model has skins. Attachments without a node are left
    // out, which shifts the display numbers: after a polygon at 0, the picture at 1 becomes
    // display 0.
    for (size_t slot = 0; slot < model.slots.size() && !model.skins.empty(); ++slot)
        for (const Attachment& attachment : model.skins[skin].second[slot])
            if (auto node = NewDisplay(attachment))
                state_->displays[slot].push_back({attachment.name, std::move(node), attachment.place});
    // Comes before TakeSize, which measures the children: a display becomes a child only when
    // MoveDisplays switches it on.
    MoveDisplays();
    TakeSize();
}

// Defined here because unique_ptr needs the complete State to delete it.
Armature::~Armature() = default;

// Fits size and anchor to the boxes of the shown displays, so that the origin stays where it was.
// A box with x = -20 and w = 80 gives an anchor of 20 / 80 = 0.25. If nothing has an area, both
// stay as they are.
void Armature::TakeSize() {
    std::optional<Rect> all;
    for (const Ref<Node>& shown : Children())
        if (const Rect box = shown->Box(); box.w > 0 && box.h > 0) all = all ? all->With(box) : box;
    if (!all) return;
    // Calls the base version, since the override would move the displays with the new anchor but
    // the old size.
    Node::SetAnchor({-all->x / all->w, -all->y / all->h});
    SetSize(all->Size());
}

// The origin of the bones is anchor times size, so a change of either has to move the displays.
void Armature::SetAnchor(Vec2 anchor) {
    Node::SetAnchor(anchor);
    MoveDisplays();
}

void Armature::OnSizeChanged(Vec2) { MoveDisplays(); }

// --- Playing

bool Armature::Play(const std::string& movement, int loop) {
    State& state = *state_;
    const Animation* next = state.model.FindAnimation(movement);
    if (!next) return false;
    ++state.run;
    state.movement = next;
    state.movement_name = movement;
    state.head.Go(0);
    state.mixed = 0;
    state.loop = loop < 0 ? next->loop : loop > 0;
    state.playing = true;
    // Start is reported by the next Advance, not here, so a callback set just after Play still
    // gets it.
    state.paused = state.begun = false;
    // Must come before MoveDisplays, which overwrites the pose that the blending starts from.
    state.pose.Begin(*next);
    MoveDisplays();  // so that no frame shows the old pose
    // Armatures among the displays join in, even hidden ones. One that lacks the movement goes on
    // with what it was playing. With `loop` -1, each follows its own file.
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

// Does nothing before the first Play. The frame is clamped to the movement, the blending counts as
// finished, and Start isn't reported any more. With `play` false the figure is paused rather than
// stopped, so ResumePlaying continues from here.
void Armature::GoTo(int frame, bool play) {
    State& state = *state_;
    if (!state.movement) return;
    ++state.run;
    state.head.Go(static_cast<float>(std::clamp(frame, 0, state.movement->frames)));
    state.mixed = static_cast<float>(state.movement->blend);  // counts the blending as done
    state.playing = state.begun = true;
    state.paused = !play;
    MoveDisplays();
}

// The tolerance makes a head at 11.995 count as frame 12. At the end of a movement of 30 frames
// the head stands at 30, but the result is 29.
int Armature::Frame() const {
    const State& state = *state_;
    return state.movement ? std::min(static_cast<int>(state.head.Frame() + Playhead::kTolerance),
                                     state.movement->frames - 1)
                          : 0;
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
    // Runs while paused or stopped too, so a shown display that other code has shifted returns to
    // its bone.
    MoveDisplays();
}

// Works on copies of the function and the name, because the callback may replace on_movement or
// call Play, which changes movement_name.
void Armature::Tell(Event event) {
    if (const auto run = on_movement) run(this, event, std::string(state_->movement_name));
}

void Armature::Advance(float frames) {
    State& state = *state_;
    const int run = state.run;
    if (!std::exchange(state.begun, true)) Tell(Event::Start);
    state.mixed += frames;
    // The head has already moved when events are told: on a step from 4 to 8, an event at 5 is
    // reported with frame 5 and shown frame 8. Returning false makes Move skip the remaining
    // events.
    const auto tell = [&](const FrameEvent& event) {
        if (const auto told = on_frame) told({}, event.name, static_cast<int>(event.frame), Frame());
        return state.run == run;
    };
    // One step may cross the end, even several times. In a loop of 30 frames, a step of 3 from
    // frame 29 uses 1 to reach the end, goes back to 0 and spends the other 2 there.
    while (state.run == run && Playing() && frames > Playhead::kTolerance) {
        const auto end = static_cast<float>(state.movement->frames);
        if (!state.head.Move(frames, end, state.movement->events, tell)) return;
        if (state.loop) {
            state.head.Go(0);
            Tell(Event::LoopComplete);
        } else {
            // Cleared before the callback, which may start another movement. The raised counter
            // then ends this loop, so that movement doesn't get the rest of the step.
            state.playing = false;
            Tell(Event::Complete);
        }
    }
}

// --- Displays

void Armature::Switch(size_t slot, int display) {
    auto& shown = state_->shown[slot];
    const auto& displays = state_->displays[slot];
    // A display that code has given to another parent stays there.
    if (shown.display >= 0 && displays[shown.display].node->Parent() == this)
        RemoveChild(displays[shown.display].node.get(), false);
    // An index out of range hides the slot's display. The slot's number serves as the child's
    // order.
    shown.display = display >= 0 && display < static_cast<int>(displays.size()) ? display : -1;
    if (shown.display >= 0) AddChild(displays[display].node, static_cast<int>(slot));
}

// Poses the figure, and puts every display where its bone is. The animation's choice of a display counts only
// when it changes, so that a display chosen by code stays.
void Armature::MoveDisplays() {
    State& state = *state_;
    if (state.movement) {
        const auto blend = static_cast<float>(state.movement->blend);
        state.pose.Apply(*state.movement, state.head.Frame(),
                         blend > 0 ? std::min(1.f, state.mixed / blend) : 1);
    }
    state.pose.FindWorlds();
    const Vec2 origin = Anchor() * Size();
    const Transform from_corner{.tx = origin.x, .ty = origin.y};
    for (size_t i = 0; i < state.displays.size(); ++i) {
        const BoneSlot& slot = state.pose.slots[i];
        const auto& displays = state.displays[i];
        State::Shown& shown = state.shown[i];
        // An attachment name that no display has, hides the slot.
        if (shown.attachment != slot.attachment) {
            shown.attachment = slot.attachment;
            const auto display = std::ranges::find(displays, slot.attachment, &State::Display::name);
            Switch(i, display == displays.end() ? -1 : static_cast<int>(display - displays.begin()));
        }
        if (shown.display < 0) continue;
        Node* node = displays[shown.display].node.get();
        // Read from the right: from the display to its bone, to the figure's origin, then to the
        // armature's corner.
        Put(node, from_corner * state.pose.World(state.model.slots[i].bone) * displays[shown.display].place);
        if (const Color color = slot.color(); shown.color != color) {
            shown.color = color;
            node->SetColor({color.r, color.g, color.b});
            node->SetOpacity(color.a);
        }
    }
}

bool Armature::HasBone(const std::string& bone) const { return data_->HasBone(bone); }

Node* Armature::Display(const std::string& bone) const {
    const int slot = state_->SlotOf(bone);
    const int shown = slot < 0 ? -1 : state_->shown[slot].display;
    return shown < 0 ? nullptr : state_->displays[slot][shown].node.get();
}

Armature::DisplayKind Armature::KindOf(const std::string& bone) const {
    const Node* node = Display(bone);
    // Without a shown display the casts of null all fail, which gives Other.
    return dynamic_cast<const Sprite*>(node)      ? DisplayKind::Sprite
           : dynamic_cast<const Armature*>(node)  ? DisplayKind::Armature
           : dynamic_cast<const Particles*>(node) ? DisplayKind::Particles
                                                  : DisplayKind::Other;
}

// Leaves shown.attachment alone, so the choice holds until the pose asks for a different
// attachment.
void Armature::ShowDisplay(const std::string& bone, int index) {
    if (const int slot = state_->SlotOf(bone); slot >= 0) {
        Switch(slot, index);
        MoveDisplays();
    }
}

void Armature::ShowDisplay(const std::string& bone, const std::string& name) {
    const int slot = state_->SlotOf(bone);
    if (slot < 0) return;
    const auto& displays = state_->displays[slot];
    const auto display = std::ranges::find(displays, name, &State::Display::name);
    if (display != displays.end()) ShowDisplay(bone, static_cast<int>(display - displays.begin()));
}

// Null removes a display. An index past the end appends, whatever its value: 7 becomes 2 if there
// are two displays. A new display isn't shown until something chooses it.
void Armature::SetDisplay(const std::string& bone, Ref<Node> display, int index) {
    const int slot = state_->SlotOf(bone);
    if (slot < 0 || index < 0) return;
    auto& displays = state_->displays[slot];
    const int shown = state_->shown[slot].display;
    const int count = static_cast<int>(displays.size());
    if (!display) {
        if (index >= count) return;
        if (shown == index) Switch(slot, -1);
        displays.erase(displays.begin() + index);
        // Keeps the same node shown: if 2 shows and 0 is erased, it's now number 1.
        if (shown > index) --state_->shown[slot].display;
    } else if (index >= count) {
        displays.push_back({{}, std::move(display), {}});
    } else {
        // Switch finds the old node through the list, so it has to run before the node is
        // replaced. Name and place stay those of the old display.
        if (shown == index) Switch(slot, -1);
        displays[index].node = std::move(display);
        if (shown == index) Switch(slot, index);
    }
    MoveDisplays();
}

void Armature::MoveBone(const std::string& bone, Vec2 place) {
    const int at = state_->model.BoneAt(bone);
    if (at < 0) return;
    const int parent = state_->model.bones[at].parent;
    const Vec2 in_figure = place - Anchor() * Size();
    // A bone's place is relative to its parent, so the parent's world transform, as last found, is
    // undone.
    state_->pose.bones[at].place = parent < 0 ? in_figure : state_->pose.World(parent).Inverse() * in_figure;
    MoveDisplays();
}

Vec2 Armature::BonePlace(const std::string& bone) const {
    const int at = state_->model.BoneAt(bone);
    return at < 0 ? Vec2{} : Anchor() * Size() + state_->pose.bones[at].world;
}

Ref<Node> Armature::Clone() const {
    auto copy = Make<Armature>(data_);
    copy->CopyFrom(*this);
    const State& from = *state_;
    State& to = *copy->state_;
    std::vector<const Node*> displays;
    for (size_t i = 0; i < from.displays.size(); ++i) {
        // Must run before the list is cleared, since Switch looks up the shown node in it.
        copy->Switch(i, -1);
        to.displays[i].clear();
        for (const State::Display& display : from.displays[i]) {
            displays.push_back(display.node.get());
            to.displays[i].push_back({display.name, display.node->Clone(), display.place});
        }
        // Copied so that MoveDisplays doesn't take the attachment for a new wish and override a
        // display chosen by code.
        to.shown[i].attachment = from.shown[i].attachment;
        copy->Switch(i, from.shown[i].display);
    }
    // Shown displays are children too, but were cloned above. Only the other children are added
    // here.
    for (const Ref<Node>& child : Children())
        if (std::ranges::find(displays, child.get()) == displays.end())
            copy->AddChild(child->Clone(), child->Order());
    to.speed = from.speed;
    // The copy starts at frame 0, not at the original's frame.
    if (from.movement) copy->Play(from.movement_name, from.loop);
    return copy;
}
