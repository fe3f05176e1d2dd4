/*
 * Makes each delay an action on a node: a wait, then the call. Without a node the running screen
 * takes the action, and if there is no screen either, the call is dropped.
 */
#include "Implementary/Screen/View/ViewDelays.h"

#include "Core/Shortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/run/Stage.h"
#include "engine/scene/Action.h"

namespace {

void RunLater(Node* node, float secs, Callback run, int tag) {
    if (!node) node = CurrentScreen();
    if (!node) return;
    Ref<Action> later = Sequence({Wait(secs), Call(std::move(run))});
    later->SetTag(tag);
    node->Run(later);
}

}  // namespace

void ViewDelays::DelayTimeFunc(float secs, Callback run, Node* node) {
    RunLater(node, secs, std::move(run), -1);
}

// Waits for as long as the last frame took.
void ViewDelays::DelayNextTickFunc(Callback run, Node* node) {
    RunLater(node, Stage::Get().LastFrame(), std::move(run), -1);
}

void ViewDelays::DelayNextAnimationIntervalFunc(Callback run, Node* node) {
    RunLater(node, Stage::kInterval, std::move(run), -1);
}

void ViewDelays::DelayTimeFunc(float secs, Callback run, int tag) {
    RunLater(nullptr, secs, std::move(run), tag);
}

// Searches only the screen that runs now, so a delay begun on an earlier screen isn't found.
void ViewDelays::RemoveDelayTimeByTag(int tag) {
    if (Node* screen = CurrentScreen()) screen->StopActionsByTag(tag);
}
