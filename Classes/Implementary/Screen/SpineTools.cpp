// Making figures and playing their animations.
#include "Implementary/Screen/SpineTools.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Singleton.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/SpineCache.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/scene/Action.h"

namespace {

constexpr int kAgainTag = 1634168174;  // tags the wait before a cycle of two animations begins again

// A missing row is reported here, so callers only test for null and give up.
const Ani* RowOf(int id) {
    const Ani* row = AniTbl::SharedAniTbl()->ani(id);
    if (!row) LogFault("animation %d: the table has no such row", id);
    return row;
}

// Both ways give null on failure, which is logged here once for every caller. With `cached` the
// shared cache supplies the figure; otherwise the data is read anew for this figure alone.
Ref<Skeleton> Load(const std::string& file, const std::string& atlas, bool cached) {
    Ref<Skeleton> figure;
    if (cached)
        figure = Common::SharedSpineCache()->AddSpineAni(file, atlas);
    else if (auto data = SkeletonData::Load(file, atlas))
        figure = Make<Skeleton>(std::move(data));
    if (!figure) Logger::Event("spine", "load json %s, atlas %s fail", file.c_str(), atlas.c_str());
    return figure;
}

// One listener serves all four kinds and picks the callback by kind. It holds its own copy of
// `events`, because callers pass temporaries that are gone by the time an event fires. The named
// event is tested first, since calling an empty std::function throws.
Skeleton::Listener Hear(const SpineEvents& events) {
    return [events](Skeleton::Event kind, const std::string&, const std::string& name) {
        switch (kind) {
            case Skeleton::Event::Start:
                return Run(events.start);
            case Skeleton::Event::End:
                return Run(events.end);
            case Skeleton::Event::Complete:
                return Run(events.complete);
            case Skeleton::Event::Named:
                if (events.event) events.event(name);
        }
    };
}

void Listen(Skeleton& figure, const SpineEvents& events) {
    const Skeleton::Listener hear = Hear(events);
    // These tests matter: setting `hear` for an empty callback would replace the listener that the
    // figure already has for that kind.
    if (events.start) figure.SetListener(Skeleton::Event::Start, hear);
    if (events.end) figure.SetListener(Skeleton::Event::End, hear);
    if (events.complete) figure.SetListener(Skeleton::Event::Complete, hear);
    if (events.event) figure.SetListener(Skeleton::Event::Named, hear);
}

// The blend belongs to one ordered pair, and its length comes from `from`: leaving a 2-second
// animation takes 0.3 seconds.
void Mix(Skeleton& figure, const AniRef& from, const AniRef& to) {
    figure.SetMix(from.name, to.name, 0.15f * figure.Data()->Duration(from.name));
}

// Listens to the events of this track only. False: there is no track.
bool Listen(Skeleton::Track* track, const SpineEvents& events) {
    if (track) track->listener = Hear(events);
    return track != nullptr;
}

}  // namespace

SpineTools* SpineTools::SharedSpineTools() { return Singleton<SpineTools>::Get(); }
void SpineTools::PurgeSpineTools() { Singleton<SpineTools>::Purge(); }

// --- New figures

Ref<Skeleton> SpineTools::CreateAnimation(int id, bool cached) {
    const Ani* row = RowOf(id);
    return row ? Load(row->ani_file_path(), row->ani_file_name(), cached) : nullptr;
}

Skeleton* SpineTools::AddAnimation(int id, Node* parent, Vec2 place, bool cached) {
    const Ani* row = RowOf(id);
    // Rows of another type are refused without a log entry; CreateAnimation has no such test.
    if (!row || row->type() != Ani::kSkeleton) return nullptr;
    // The id doubles as the figure's tag on the parent.
    return AddAnimation(row->ani_file_path(), row->ani_file_name(), parent, id, place, cached);
}

Skeleton* SpineTools::AddAnimation(const std::string& file, const std::string& atlas, Node* parent, int tag,
                                   Vec2 place, bool cached) {
    // Tested before loading, so that no file is read for a figure that has nowhere to go.
    if (!parent) {
        LogFault("%s: no node for the figure", file.c_str());
        return nullptr;
    }
    // This reference ends with the method. The plain pointer that callers get relies on the parent
    // holding the figure.
    const Ref<Skeleton> figure = Load(file, atlas, cached);
    if (!figure) return nullptr;
    figure->SetTag(tag);
    // A zero place stands for "not given": on a parent of 200 by 100 with its anchor at (0.5,
    // 0.5), the figure goes to (100, 50).
    figure->SetPosition(place == Vec2{} ? parent->Size() * parent->Anchor() : place);
    figure->Hide();
    parent->AddChild(figure, parent->Order());
    return figure;
}

Skeleton* SpineTools::AddAnimationAndPlay(int id, Node* parent, Vec2 place, bool cached) {
    Skeleton* figure = AddAnimation(id, parent, place, cached);
    // The result isn't passed on: if playing is refused because the animation is unknown or
    // `stopped_` is set, the caller still gets the figure, and it stays hidden.
    if (figure) PlayAnimation(figure, id);
    return figure;
}

Skeleton* SpineTools::AddAnimationAndPlay(const std::string& file, const std::string& atlas,
                                          const std::string& name, Node* parent, int tag, Vec2 place,
                                          bool cached) {
    Skeleton* figure = AddAnimation(file, atlas, parent, tag, place, cached);
    if (figure) PlayAnimation(figure, name);
    return figure;
}

Skeleton* SpineTools::PlayAndRemoveAnimation(int id, Node* parent, Vec2 place, int order, Callback done,
                                             bool cached) {
    Skeleton* figure = AddAnimation(id, parent, place, cached);
    if (!figure) return nullptr;
    // Replaces the order that AddAnimation took from the parent.
    figure->SetOrder(order);
    const auto leave = [figure, done = std::move(done)] {
        // `done` may take the figure off its parent. This reference keeps it alive for the removal
        // action below.
        const Ref<Skeleton> alive = figure;
        Run(done);
        // The removal is left to an action, so the figure isn't taken away in the middle of its
        // own complete event.
        figure->Run(Sequence({Wait(0.001f), RemoveSelf()}));
    };
    // Runs `done` and removes the figure also when it lacks the animation.
    if (!PlayAnimation(figure, id, {.complete = leave}, false) && !stopped_)
        Common::SharedActionCollection()->DelayTimeFunc(figure, 0, leave);
    // The figure removes itself soon after its animation completes, so callers mustn't keep this
    // pointer beyond `done`.
    return figure;
}

// --- Playing

bool SpineTools::PlayAnimation(Skeleton* figure, const AniRef& ani, const SpineEvents& events, bool loop,
                               bool reset) {
    // A refusal comes before any change: listeners, visibility and pose stay as they were.
    if (stopped_ || !figure || !ani.known) return false;
    Listen(*figure, events);
    figure->Show();
    // Without this, bones and slots that the new animation doesn't move would keep what the
    // previous one left.
    if (reset) figure->ToSetupPose();
    figure->Update(0);
    // Null means that the figure lacks the animation. By now it has been shown and has the new
    // listeners.
    return figure->Play(ani.name, loop) != nullptr;
}

bool SpineTools::PlayAnimation(Skeleton* figure, const AniRef& first, const AniRef& second, float delay,
                               const SpineEvents& events, bool reset) {
    if (!figure || !first.known || !second.known) return false;
    // Also cancels a restart still pending from an earlier cycle, which would otherwise cut into
    // this one.
    StopAnimation(figure);
    // Only `complete` is exchanged for the step to `second`. The caller's other callbacks hear
    // both animations, but its `complete` hears the loops of `second` alone.
    SpineEvents once = events;
    once.complete = [=, this] {
        StopAnimation(figure);
        PlayAnimation(figure, second, events, true, reset);
        // The delay counts from the start of `second`: if `first` lasts 2 seconds and the delay is
        // 5, `first` begins again after 7. Below 0, `second` simply loops on.
        if (delay < 0) return;
        Common::SharedActionCollection()->DelayTimeFunc(
            figure, delay, [=, this] { PlayAnimation(figure, first, second, delay, events, reset); },
            kAgainTag);
    };
    return PlayAnimation(figure, first, once, false, reset);
}

bool SpineTools::PlayMixAnimation(Skeleton* figure, const AniRef& first, const AniRef& second, bool mix,
                                  float delay, bool loop_second, const SpineEvents& events, bool loop_first) {
    if (stopped_ || !figure || !first.known || !second.known) return false;
    figure->Show();
    if (mix) Mix(*figure, first, second);
    figure->Play(first.name, loop_first);
    // The events go on the queued track, so the loops of `first` don't trigger them. With a delay
    // of 1.5, `second` begins 1.5 seconds after `first` did, even if `first` is longer.
    Listen(figure->Queue(second.name, loop_second, delay), events);
    return true;  // also when the figure lacks one of the animations
}

bool SpineTools::PlayMix3Animation(Skeleton* figure, const AniRef& first, const AniRef& second,
                                   const AniRef& third, const Chain3& chain, const SpineEvents& events) {
    if (stopped_ || !figure || !first.known || !second.known || !third.known) return false;
    figure->Show();
    if (chain.mix_second) Mix(*figure, first, second);
    if (chain.mix_third) Mix(*figure, second, third);
    // Stops at the first animation that the figure lacks. If that is `second`, the result is false
    // although `first` is already looping.
    return figure->Play(first.name, true) && figure->Queue(second.name, true, chain.delay_second) &&
           Listen(figure->Queue(third.name, false, chain.delay_third), events);
}

bool SpineTools::PlayMix3Animation(Skeleton* figure, const AniRef& first, const AniRef& second,
                                   const AniRef& third, const Chain3& chain, const After3& after) {
    if (stopped_ || !figure || !first.known || !second.known || !third.known) return false;
    figure->Show();
    if (chain.mix_second) Mix(*figure, first, second);
    if (chain.mix_third) Mix(*figure, second, third);
    // Each track gets its own listener, which keeps the three `complete` callbacks apart. As
    // `third` loops, `after.third` runs at the end of each of its loops.
    return Listen(figure->Play(first.name, false), {.complete = after.first}) &&
           Listen(figure->Queue(second.name, false, chain.delay_second), {.complete = after.second}) &&
           Listen(figure->Queue(third.name, true, chain.delay_third),
                  {.complete = after.third, .event = after.event});
}

bool SpineTools::PlayMixBackAnimation(Skeleton* figure, const AniRef& first, const AniRef& second, bool mix,
                                      bool mix_back, float delay, const SpineEvents& events) {
    if (stopped_ || !figure || !first.known || !second.known) return false;
    figure->Show();
    if (mix) Mix(*figure, first, second);
    // The way back is a pair of its own, with a length taken from `second`: 0.15 seconds if that
    // lasts 1 second.
    if (mix_back) Mix(*figure, second, first);
    // The last `first` isn't looped and is the one that carries the events, so `complete` tells
    // that the whole chain is over.
    return figure->Play(first.name, true) && figure->Queue(second.name, false, delay) &&
           Listen(figure->Queue(first.name, false), events);
}

// Neither hides the figure nor returns it to the setup pose.
void SpineTools::StopAnimation(Skeleton* figure) {
    if (!figure) return;
    // The wait is an action and not a track, so clearing the tracks alone would let the cycle
    // start again.
    figure->StopActionsByTag(kAgainTag);
    figure->ClearTracks();
    figure->SetListener({});
}
void SpineTools::PauseAnimation(Skeleton* figure) {
    if (figure) figure->Pause();
}
void SpineTools::ResumeAnimation(Skeleton* figure) {
    if (figure) figure->Resume();
}

float SpineTools::GetAnimationDuration(const Skeleton* figure, const AniRef& ani) const {
    return figure && figure->Data() ? figure->Data()->Duration(ani.name) : 0;
}
