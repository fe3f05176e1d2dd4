/*
 * Plays one figure's animations: it starts and queues entries, moves the current one on, tells
 * listeners and poses the bones. Update calls Advance, which spends the elapsed frames on the
 * current entry and those that follow it, and then ApplyPose, which writes the result into the
 * pose. Play, Queue and ClearTracks change only the shared State, where the events that follow
 * from them wait for the next Advance. Callers give seconds, but everything inside counts in
 * frames.
 */
#include "engine/animation/Skeleton.h"

#include "engine/animation/SkeletonState.h"

namespace {

const SkeletonData::Model& ModelOf(const SkeletonData* data) {
    static const auto* empty = new SkeletonData::Model;
    return data ? data->Get() : *empty;
}

}  // namespace

Skeleton::Skeleton(Ref<SkeletonData> data)
    : data_(std::move(data)), state_(std::make_unique<State>(ModelOf(data_.get()))) {}
Skeleton::~Skeleton() = default;

void Skeleton::OnEnter() {
    EveryFrame("skeleton", [this](float dt) { Update(dt); });
    Node::OnEnter();
}

Ref<Skeleton::Entry> Skeleton::NewEntry(const std::string& animation, bool loop) const {
    const Animation* data = state_->model.FindAnimation(animation);
    if (!data) return {};
    auto entry = Make<Entry>();
    entry->animation = animation;
    entry->loop = loop;
    entry->data = data;
    return entry;
}

Skeleton::Track* Skeleton::Play(const std::string& animation, bool loop) {
    auto entry = NewEntry(animation, loop);
    if (!entry) return nullptr;
    state_->queue.clear();
    Begin(entry);
    return Pooled(entry);
}

Skeleton::Track* Skeleton::Queue(const std::string& animation, bool loop, float delay) {
    // With nothing playing there is no entry to count the delay from, so the animation starts at
    // once.
    if (!state_->current) return Play(animation, loop);
    auto entry = NewEntry(animation, loop);
    if (!entry) return nullptr;
    entry->delay = delay * kFramesASecond;
    state_->queue.push_back(entry);
    return Pooled(entry);
}

Skeleton::Track* Skeleton::Current() const { return state_->current.get(); }

void Skeleton::ClearTracks() {
    state_->queue.clear();
    Leave();
}

void Skeleton::SetMix(const std::string& from, const std::string& to, float secs) {
    state_->mixes[{from, to}] = secs;
}

void Skeleton::Leave() {
    if (auto old = std::exchange(state_->current, {}))
        state_->ended.emplace_back(old, state_->listeners[static_cast<size_t>(Event::End)]);
}

void Skeleton::Begin(Ref<Entry> entry) {
    State& state = *state_;
    state.mix = state.current ? static_cast<float>(entry->data->blend) : 0;
    // A time from SetMix wins over the animation's own blend. The lookup must come before Leave,
    // which empties state.current and with it the name to look up.
    if (state.current)
        if (const auto mix = state.mixes.find({state.current->animation, entry->animation});
            mix != state.mixes.end())
            state.mix = mix->second * kFramesASecond;
    Leave();
    state.mixed = 0;
    state.pose.Begin(*entry->data);
    state.current = std::move(entry);
    state.stale = true;
}

// Returns whether the entry still plays after the listeners have run.
bool Skeleton::Tell(const Ref<Entry>& entry, Event event, const std::string& name) {
    // Copies: listeners may replace themselves.
    const Listener own = entry->listener, general = state_->listeners[static_cast<size_t>(event)];
    if (own) own(event, entry->animation, name);
    if (general) general(event, entry->animation, name);
    return state_->current == entry;
}

void Skeleton::Advance(float frames) {
    State& state = *state_;
    // The limit guards against a listener that starts another animation at each start.
    for (int changes = 0; changes < 100; ++changes) {
        // Takes the list out first, since a listener that calls Play adds to state.ended during
        // this loop.
        for (const auto& [old, general] : std::exchange(state.ended, {})) {
            if (const Listener own = old->listener) own(Event::End, old->animation, {});
            if (general) general(Event::End, old->animation, {});
        }
        const Ref<Entry> entry = state.current;
        if (!entry) return;
        if (!std::exchange(entry->begun, true) && !Tell(entry, Event::Start)) continue;

        // Moves on up to the loop's end, or to the moment that the next entry waits for.
        const auto& queue = state.queue;
        // `step` is what this round may use, and `left` is what the move did not use. With 15
        // frames to spend, a delay of 30 and an age of 20, the step is 10; the next entry then
        // gets the other 5.
        float step = frames, left = 0;
        if (!queue.empty() && queue.front()->delay > 0)
            step = std::clamp(queue.front()->delay - entry->age, 0.f, frames);
        // A finished entry stays at its end while its age grows, so an entry that is queued later
        // can still start.
        bool at_end = entry->over;
        if (!entry->over) {
            left = step;
            const auto tell = [&](const FrameEvent& event) { return Tell(entry, Event::Named, event.name); };
            const auto end = static_cast<float>(entry->data->frames);
            at_end = entry->Head().Move(left, end, entry->data->events, tell);
        }
        frames -= step - left;
        entry->age += step - left;
        state.mixed += step - left;
        if (at_end && !entry->over && state.current == entry) {
            entry->over = !entry->loop;
            if (entry->loop) entry->Head().Go(0);
            Tell(entry, Event::Complete);
        }
        // A listener has changed the current entry. The next round sends the old one's End and
        // gives the remaining frames to the new one.
        if (state.current != entry) continue;

        // A positive delay is compared with the age, with a tolerance for rounding in the sums;
        // otherwise the end of the entry or of its loop decides.
        if (!queue.empty() &&
            (queue.front()->delay > 0 ? entry->age + Playhead::kTolerance >= queue.front()->delay : at_end)) {
            const Ref<Entry> next = queue.front();
            state.queue.pop_front();
            Begin(next);
        } else if (frames <= Playhead::kTolerance || (entry->over && queue.empty())) {
            return;
        }
    }
}

void Skeleton::Update(float dt) {
    const Ref<Skeleton> alive(this);  // listeners may remove it
    Advance(dt * time_scale_ * kFramesASecond);
    state_->stale = true;
    ApplyPose();
}

// Applies the animation only after an update or a Play: no frame shows the old pose after Play, and what code
// has written since the last update stays.
void Skeleton::ApplyPose() const {
    State& state = *state_;
    if (std::exchange(state.stale, false) && state.current) {
        // Three frames into a blend of 12 the share is 0.25; without a blend the animation counts
        // in full at once.
        const float share = state.mix > 0 ? std::min(1.f, state.mixed / state.mix) : 1;
        state.pose.Apply(*state.current->data, state.current->Head().Frame(), share);
    }
    // Runs even when nothing is stale, since code may have moved bones since the last call.
    state.pose.FindWorlds();
}

void Skeleton::ToSetupPose() { state_->pose.ToSetup(); }

void Skeleton::SetListener(Event kind, Listener listener) {
    state_->listeners[static_cast<size_t>(kind)] = std::move(listener);
}
void Skeleton::SetListener(const Listener& listener) { state_->listeners.fill(listener); }

Ref<Node> Skeleton::NewLikeThis() const { return Make<Skeleton>(data_); }

// Expects a Skeleton with the same data, as NewLikeThis provides, so that slot indices match. The
// animation restarts from its beginning; the queue, listeners and mix times are not copied.
void Skeleton::CopyFrom(const Node& from) {
    Node::CopyFrom(from);
    const auto& skeleton = static_cast<const Skeleton&>(from);
    const State& other = *skeleton.state_;
    time_scale_ = skeleton.time_scale_;
    state_->skin = other.skin;
    state_->pictures = other.pictures;
    for (size_t i = 0; i < other.pose.slots.size(); ++i)
        state_->pose.slots[i].attachment = other.pose.slots[i].attachment;
    if (other.current) Play(other.current->animation, other.current->loop);
}
