// Shakes nodes, and runs clocks that show a growing or shrinking share of a picture.
#include "Core/FitResolution.h"
#include "Shared/Tools/ActionChain.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShakeAction.h"
#include "engine/base/Log.h"
#include "engine/render/Effects.h"

void ActionCollection::VibrateNode(Node* node, Vec2 place) {
    if (!node) return;
    Chain chain(node);
    node->SetPosition(place);
    // The jump ends 4 to the right, and the rest puts the node back on `place`.
    chain.Run({JumpBy({4, 0}, 6, 2, 0.1f)}, {.place = place});
}

void ActionCollection::ShakeNode(Node* node, float secs, Vec2 strength, Callback done) {
    if (!node) return;
    // `false` lets the node's other animations run on. The chain notes the place before the shake
    // moves the node, so that it can return there.
    Chain chain(node, false);
    chain.Run({Make<ShakeAction>(secs, strength)}, {.place = chain.place}, std::move(done));
}

void ActionCollection::ShakeScreenNode(Node* node, float zoom_secs, float shake_secs, float zoom,
                                       bool recentre, Callback done) {
    if (!node) return;
    Chain chain(node, false);
    node->SetScale(1);
    // Half of what the zoom adds to the scene. At a resolution of 1000 x 600 and a zoom of 0.1 the
    // scene grows by 100 x 60, and this is 50 x 30: moving it left and down by that much keeps its
    // middle in place.
    const Vec2 strength = FitResolution::SharedFitResolution()->editor_resolution() * zoom / 2;
    // The scene grows from its lower left corner.
    const Vec2 away = recentre ? chain.place - strength : chain.place;
    // Scale and place take the same time, so the middle also holds still on the way.
    const auto go = [&](float scale, Vec2 place) {
        return Together({::ScaleTo(scale, zoom_secs), ::MoveTo(place, zoom_secs)});
    };
    // Lasts 2 * zoom_secs + shake_secs: 0.1 and 0.5 give 0.7 s.
    chain.Run({go(1 + zoom, away), Make<ShakeAction>(shake_secs, strength), go(1, chain.place)},
              {.scale = Vec2{1, 1}, .place = chain.place}, std::move(done));
}

void ActionCollection::WobbleNode(Node* node, float secs, Callback done) {
    if (!node) return;
    Chain chain(node, false);
    // Each swing's way to the side in points, and its share of the time. The ways add up to 0.
    constexpr float kSwings[][2]{{6, 4}, {-11, 7}, {9, 6}, {-7, 5}, {5, 4}, {-3, 3}, {1, 2}};
    Actions swings;
    // The shares add up to 31, so the swings together last `secs`; a change to the table must keep
    // the two in step. The node passes 6, -5, 4, -3, 2, -1 and 0. The first swing starts at full
    // speed, the others slow down at both ends.
    for (const auto& [way, share] : kSwings)
        swings.push_back(MoveBy({way, 0}, share * secs / 31, swings.empty() ? QuadOut : QuadInOut));
    chain.Run(std::move(swings), {.place = chain.place}, std::move(done));
}

// --- Clocks

Progress* ActionCollection::AddProgressTimer(Node* parent, Ref<Sprite> sprite, Vec2 place, bool reversed,
                                             float percent) {
    if (!parent || !sprite) {
        // If both are missing, the message names the parent.
        LogFault("AddProgressTimer: no %s", parent ? "sprite" : "parent");
        return nullptr;
    }
    const auto timer = Make<Progress>(std::move(sprite));
    timer->SetReversed(reversed);
    timer->SetPosition(place);
    timer->SetPercent(percent);
    parent->AddChild(timer);
    // The parent now keeps the timer alive. The caller gets a plain pointer, which is good only
    // while the timer exists.
    return timer;
}

void ActionCollection::RunProgressTimer(Progress* timer, float from, float to, float secs, Callback done,
                                        int tag) {
    if (!timer) return LogFault("RunProgressTimer: no timer");
    // Must come before SetPercent, or a run still under way would overwrite `from`. It stops every
    // action of the timer, whatever its tag.
    timer->StopAllActions();
    timer->SetPercent(from);
    // `done` is part of the sequence, so a timer that is stopped or started anew before the end
    // doesn't call it.
    const Ref<Action> run = Sequence({ProgressTo(to, secs), Call(std::move(done))});
    run->SetTag(tag);
    timer->Run(run);
}

Progress* ActionCollection::RunProgressTimer(Node* parent, Ref<Sprite> sprite, Vec2 place, float from,
                                             float to, float secs, Callback done, bool reversed,
                                             float percent, int tag) {
    Progress* timer = AddProgressTimer(parent, std::move(sprite), place, reversed, percent);
    // AddProgressTimer has already logged what was missing. The caller gets null, and `done` isn't
    // called.
    if (timer) RunProgressTimer(timer, from, to, secs, std::move(done), tag);
    return timer;
}

void ActionCollection::StopProgressTimer(Progress* timer) {
    if (!timer) return LogFault("StopProgressTimer: no timer");
    timer->StopAllActions();
}

void ActionCollection::PauseProgressTimer(Progress* timer) {
    if (!timer) return LogFault("PauseProgressTimer: no timer");
    // Unlike StopProgressTimer this keeps the run, so ResumeProgressTimer can finish it and `done`
    // still comes.
    timer->Pause();
}

void ActionCollection::ResumeProgressTimer(Progress* timer) {
    if (!timer) return LogFault("ResumeProgressTimer: no timer");
    timer->Resume();
}
