// Bars that run to a percentage frame by frame, and clocks and bars that show a share of a numbered picture.
#pragma once

#include <functional>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class LoadingBar;
class Node;
class Progress;
class StaticRes;

class ViewBars {
public:
    // --- Loading bars. A bar has one run at a time: a new one ends the last without its callbacks.
    // `progress` runs every frame. A run goes on from where the bar stands, also if other code has moved it.
    using OnProgress = std::function<void(float dt)>;
    static void RunFromToLoadingBarTimer(LoadingBar* bar, float from, float to, float secs,
                                         Callback done = {}, OnProgress progress = {});
    static void RunLoadingBarTimer(LoadingBar* bar, float to, float secs, Callback done = {},
                                   OnProgress progress = {}, float delay = 0);
    static bool IsLoadingBarRunningTimer(const LoadingBar* bar);  // false while a delay lasts
    static void StopLoadingBarTimer(LoadingBar* bar);

    // --- Clocks
    static Progress* AddProgressTimer(Node* parent, int res_id, Vec2 place, bool reversed = false,
                                      float percent = 0);
    static Progress* AddProgressBar(Node* parent, int res_id, Vec2 place, bool reversed = false,
                                    float percent = 0);  // fills from the left
    // A clock between two pictures; either may be 0.
    static Node* AddProgressTimerNode(Node* parent, int res_id, int back_id, int front_id, Vec2 place);
    // The clock runs once and is removed at the end.
    static Node* PlayProgressTimerNode(Node* parent, int res_id, int back_id, int front_id, Vec2 place,
                                       float secs, Callback done = {});
    static void RunProgressTimer(Progress* timer, float from, float to, float secs, Callback done = {},
                                 int tag = -1);
    static void PauseProgressTimer(Progress* timer);
    static void ResumeProgressTimer(Progress* timer);
    static void StopProgressTimer(Progress* timer);
    static void RefreshProgressTimerRes(Progress* timer, const StaticRes* res);
    static void RefreshProgressTimerResId(Progress* timer, int res_id);
};
