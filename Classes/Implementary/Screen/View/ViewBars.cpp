/*
 * Moves loading bars with a callback that the bar itself runs each frame, and builds clocks and
 * bars out of numbered pictures. A run keeps no position of its own: each frame reads the bar's
 * percentage and adds to it. All runs use one key on the bar, which is how starting, asking and
 * stopping find the same run. Clocks are driven by Animations() instead, so stopping a loading
 * bar's run has no bearing on them.
 */
#include "Implementary/Screen/View/ViewBars.h"

#include <algorithm>
#include <cmath>

#include "Core/Common.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Log.h"
#include "engine/render/Effects.h"
#include "engine/widgets/Values.h"

namespace {

constexpr char kRun[] = "LOADINGBAR_SCHEDULE";
constexpr float kThere = 0.00001f;  // percent; a shorter run ends at once
constexpr int kTimerTag = 384573874;

Ref<Sprite> PictureOf(int res_id) {
    const StaticRes* res = FindRes(res_id);
    if (res) return Make<Sprite>(res->file());
    LogFault("timers: no picture has the number %d", res_id);
    return nullptr;
}

// 0 is tested before the lookup, so that a layer left out on purpose logs no fault.
void AddLayer(Node* node, int res_id) {
    if (const Ref<Sprite> layer = res_id ? PictureOf(res_id) : nullptr) node->AddChild(layer);
}

}  // namespace

void ViewBars::RunFromToLoadingBarTimer(LoadingBar* bar, float from, float to, float secs, Callback done,
                                        OnProgress progress) {
    if (!bar) return;
    // Stops the old run even where the new one ends at once below; otherwise the old one would go
    // on moving the bar.
    StopLoadingBarTimer(bar);
    bar->SetPercent(from);
    // With nothing to run, `done` is called before this method returns, and `progress` not at all.
    if (std::abs(from - to) < kThere) return Run(done);
    bar->EveryFrame(kRun, [=, done = std::move(done), progress = std::move(progress)](float dt) {
        // The share of the whole way that this frame covers. From 20 to 80 in 2 s, a frame of 0.5
        // s has the share 0.25 and adds 15 points. A frame as long as `secs` or longer, and so any
        // frame when `secs` is 0, goes straight to the end.
        const float share = dt < secs ? dt / secs : 1;
        const float percent = bar->Percent() + share * (to - from);
        const bool there = share == 1 || (from < to ? percent >= to : percent <= to);
        bar->SetPercent(there ? to : percent);
        // The run is stopped before `done`, because `done` may start the next run on the same bar,
        // and a later stop would end that one.
        if (there) StopLoadingBarTimer(bar);
        if (progress) progress(dt);
        if (there) Run(done);
    });
}

void ViewBars::RunLoadingBarTimer(LoadingBar* bar, float to, float secs, Callback done, OnProgress progress,
                                  float delay) {
    if (!bar) return;
    // The starting percentage is read when the delay is over, not when the call is made. Until
    // then an earlier run goes on, since only RunFromToLoadingBarTimer stops it.
    const auto run = [=, done = std::move(done), progress = std::move(progress)] {
        RunFromToLoadingBarTimer(bar, bar->Percent(), to, secs, done, progress);
    };
    if (delay > 0)
        ViewDelays::DelayTimeFunc(delay, run, bar);
    else
        run();
}

bool ViewBars::IsLoadingBarRunningTimer(const LoadingBar* bar) {
    return bar && Scheduler::Get().Has(bar, kRun);
}
void ViewBars::StopLoadingBarTimer(LoadingBar* bar) {
    if (bar) bar->Cancel(kRun);
}

Progress* ViewBars::AddProgressTimer(Node* parent, int res_id, Vec2 place, bool reversed, float percent) {
    Ref<Sprite> picture = PictureOf(res_id);
    return picture ? Animations().AddProgressTimer(parent, std::move(picture), place, reversed, percent)
                   : nullptr;
}

Progress* ViewBars::AddProgressBar(Node* parent, int res_id, Vec2 place, bool reversed, float percent) {
    Progress* bar = AddProgressTimer(parent, res_id, place, reversed, percent);
    if (!bar) return nullptr;
    bar->SetKind(Progress::Kind::Bar);
    // The rate {1, 0} lets only the width follow the percentage, and the midpoint at x = 0 keeps
    // the left edge in place.
    bar->SetMidpoint({0, 0});
    bar->SetChangeRate({1, 0});
    return bar;
}

Node* ViewBars::AddProgressTimerNode(Node* parent, int res_id, int back_id, int front_id, Vec2 place) {
    if (!parent) return nullptr;
    const auto node = Make<Node>();
    node->SetPosition(place);
    parent->AddChild(node);
    // The order of these calls is the order of drawing: back picture, clock, front picture. The
    // tag lets PlayProgressTimerNode find the clock among them.
    AddLayer(node, back_id);
    if (Progress* timer = AddProgressTimer(node, res_id, {})) timer->SetTag(kTimerTag);
    AddLayer(node, front_id);
    return node;
}

Node* ViewBars::PlayProgressTimerNode(Node* parent, int res_id, int back_id, int front_id, Vec2 place,
                                      float secs, Callback done) {
    Node* node = AddProgressTimerNode(parent, res_id, back_id, front_id, place);
    // If `res_id` has no picture there is no clock to find: the node stays on its parent and
    // `done` doesn't run.
    if (Node* timer = node ? node->ChildByTag(kTimerTag) : nullptr)
        RunProgressTimer(static_cast<Progress*>(timer), 0, 100, secs, [node, done = std::move(done)] {
            // `done` may remove the node, for instance by closing the view, so a reference holds
            // it until Remove has been called. Callers shouldn't use the returned pointer after
            // the end unless they hold a reference too.
            const Ref<Node> alive = node;
            Run(done);
            alive->Remove();
        });
    return node;
}

void ViewBars::RunProgressTimer(Progress* timer, float from, float to, float secs, Callback done, int tag) {
    Animations().RunProgressTimer(timer, from, to, secs, std::move(done), tag);
}
void ViewBars::PauseProgressTimer(Progress* timer) { Animations().PauseProgressTimer(timer); }
void ViewBars::ResumeProgressTimer(Progress* timer) { Animations().ResumeProgressTimer(timer); }
void ViewBars::StopProgressTimer(Progress* timer) { Animations().StopProgressTimer(timer); }

void ViewBars::RefreshProgressTimerRes(Progress* timer, const StaticRes* res) {
    if (timer && res) timer->SetSprite(Make<Sprite>(res->file()));
}
void ViewBars::RefreshProgressTimerResId(Progress* timer, int res_id) {
    RefreshProgressTimerRes(timer, FindRes(res_id));
}
