/*
 * Plays keyframe tracks on the nodes below a root. Bind() pairs tracks with the nodes they name,
 * Step() moves the playhead by the time that passed, and Pose() writes the values at the current
 * frame to those nodes. Play() and PoseAt() go through Go(), which poses at once and raises run_.
 * Step() compares run_ around its callbacks, since one of them may give a new order in the middle
 * of a step.
 */
#include "engine/layout/Timeline.h"

#include "engine/layout/TimelineData.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

struct Timeline::Bound {
    const Data::Track* track;
    Weak<Node> node;
    Vec2 way;  // how far the timeline itself has moved the node, so that moves by code stay
};

namespace {

void ShowPicture(Node* node, const std::string& file) {
    if (auto* image = dynamic_cast<ImageView*>(node))
        image->SetFile(file);
    else if (auto* button = dynamic_cast<Button*>(node))
        button->SetFile(Button::State::Normal, file);
    else if (auto* sprite = dynamic_cast<Sprite*>(node))
        sprite->SetFile(file, true);
}

// Clamps first, since casting a float far outside the range of a byte is undefined. 300 gives 255,
// 254.9 gives 254.
uint8_t Byte(float value) { return static_cast<uint8_t>(std::clamp(value, 0.f, 255.f)); }

}  // namespace

Timeline::Timeline(std::shared_ptr<const Data> data) : data_(std::move(data)) {
    if (!data_) data_ = std::make_shared<Data>();
    last_ = data_->frames;
}
Timeline::~Timeline() = default;

void Timeline::Bind(Node* root) {
    // Binding the same root again must keep bound_: with `way` back at zero, Pose() would add the
    // whole movement a second time.
    if (root == root_.get()) return;
    root_ = root;
    bound_.clear();
    for (const Data::Track& track : data_->tracks)
        if (Node* node = FindBelow(root, track.target)) bound_.push_back({&track, node, {}});
}

void Timeline::RunOn(Node* root) {
    if (!root) return;
    // Keeps the timeline alive through StopAction(), which may release the last other reference.
    const Ref<Timeline> alive(this);
    if (root_) root_->StopAction(this);
    root->StopAction(this);
    Bind(root);
    root->Run(Ref<Action>(this));
}

void Timeline::Start(Node* target) {
    Action::Start(target);
    if (root_ == target) return;
    Bind(target);
    Pose();
}

// --- Orders

void Timeline::Go(int frame) {
    ++run_;
    done_ = false;
    head_.Go(static_cast<float>(frame));
    Pose();
}

void Timeline::Play(int first, int last, bool loop) {
    first_ = first;
    last_ = last;
    loop_ = loop;
    playing_ = true;
    Go(first);
}

void Timeline::PlayFrom(int frame, bool loop) {
    Play(0, data_->frames, loop);
    // Play() has gone to frame 0. Going on to `frame` keeps its range, so a loop returns to 0, not
    // to `frame`.
    Go(frame);
}

bool Timeline::Play(const std::string& range, bool loop) {
    const auto known = data_->ranges.find(range);
    if (known == data_->ranges.end()) return false;
    Play(known->second.first, known->second.last, loop);
    return true;
}

void Timeline::PoseAt(int frame) {
    playing_ = false;
    Go(frame);
}

void Timeline::StopPlaying() {
    ++run_;
    playing_ = false;
}

int Timeline::FirstFrame(const std::string& range) const {
    const auto known = data_->ranges.find(range);
    return known == data_->ranges.end() ? -1 : known->second.first;
}
int Timeline::LastFrame(const std::string& range) const {
    const auto known = data_->ranges.find(range);
    return known == data_->ranges.end() ? -1 : known->second.last;
}
int Timeline::Frames() const { return data_->frames; }

// --- Playing

bool Timeline::Step(float dt) {
    const Ref<Timeline> alive(this);
    const int run = run_;
    float frames = dt * kFramesASecond * speed_;
    const auto tell = [&](const FrameEvent& event) {
        Pose();
        if (const auto told = on_event_) told(event.name);
        return run_ == run;
    };
    while (playing_ && run_ == run) {
        const bool at_end = head_.Move(frames, static_cast<float>(last_), data_->events, tell);
        if (run_ != run) break;
        Pose();
        if (!at_end) break;
        // A loop over a single frame would use up no time and never leave this `while`, so it
        // counts as done instead.
        if (loop_ && last_ > first_)
            head_.Go(static_cast<float>(first_));
        else
            playing_ = false, done_ = true;
        if (const auto told = on_last_) told();
        // What is left of the step goes into the next round. At frame 19 of a loop from 10 to 20,
        // a step of 3 frames reaches 20, returns to 10 and ends at 12.
        if (frames <= Playhead::kTolerance) break;
    }
    return false;
}

void Timeline::Pose() {
    const float frame = head_.Frame();
    for (Bound& bound : bound_) {
        Node* node = bound.node.get();
        if (!node) continue;
        const Data::Track& track = *bound.track;
        if (!track.place.Empty()) {
            const auto place = track.place.At(frame);
            node->SetPosition(Vec2{place[0], place[1]} + bound.way);
        }
        if (!track.way.Empty()) {
            const auto way = track.way.At(frame);
            // Adds only the change since the last pose: with 5 applied before and 8 due now, the
            // node moves by 3. If `place` was set just above, it included the old way, so the
            // result is place plus new way.
            node->SetPosition(node->Position() + Vec2{way[0], way[1]} - bound.way);
            bound.way = {way[0], way[1]};
        }
        if (!track.scale.Empty()) {
            const auto scale = track.scale.At(frame);
            node->SetScale({scale[0], scale[1]});
        }
        if (!track.rotation.Empty()) node->SetRotation(track.rotation.At(frame)[0]);
        if (!track.opacity.Empty())
            node->SetOpacity(static_cast<int>(std::lround(track.opacity.At(frame)[0])));
        if (!track.color.Empty()) {
            const auto color = track.color.At(frame);
            node->SetColor({Byte(color[0]), Byte(color[1]), Byte(color[2])});
        }
        if (!track.visible.Empty()) node->SetVisible(!track.visible.At(frame).empty());
        if (!track.picture.Empty()) ShowPicture(node, track.picture.At(frame));
    }
}
