// The two events that lend boosters for levels won in a row.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/RuntimeManagers.h"

using namespace ActivityFlow;

namespace {

// PropLevels and FlowerMaster are null unless the entered level counts for the event.
ActivityInfo* PropLevels() {
    ActivityInfo* event = Events().GetRunningPropLevelsActivity();
    return event && ActivityManager::IsCurPlayPropLevelsActivity() ? event : nullptr;
}

ActivityInfo* FlowerMaster() {
    ActivityInfo* event = Events().GetRunningFlowerMasterActivity();
    return event && ActivityManager::IsCurPlayLevelsActivity() ? event : nullptr;
}

// The collection is asked last, so it isn't touched when the level doesn't count for the event or
// `is_auto_` is set.
bool AttachTimerProps(const ActivityInfo* event) {
    return event && !User().is_auto_ &&
           RuntimeManagers::SharedFunctionPropCollection()->CheckAttachTimerProps();
}

// `done` is taken care of in both cases: on true the closing panel has it, on false it has already
// run. The caller must not run it again.
bool ClosePanelAndGoOn(ActivityInfo* event, EViewId menu, const Callback& done) {
    if (event && Show(ActivityReason::Close, event, {done}, menu)) return true;
    Run(done);
    return false;
}

}  // namespace

void ActivityManager::CheckPropLevelsActivityLevelCurProps() {
    if (ActivityInfo* event = PropLevels()) event->CheckPropLevelsActivityLevelCurProps();
}

bool ActivityManager::CheckPropLevelsActivityAttachTimerProps() { return AttachTimerProps(PropLevels()); }

bool ActivityManager::CheckFlowerMasterActivityAttachTimerProps() { return AttachTimerProps(FlowerMaster()); }

bool ActivityManager::CheckPropLevelsActivityLevelSuccess() {
    // The running event is taken directly, not through PropLevels(), because a level that can give
    // a key counts even if it wasn't entered for this event.
    ActivityInfo* event = Events().GetRunningPropLevelsActivity();
    if (!event) return false;
    const GameLevel& play = *RuntimeManagers::SharedGameLevel();
    const bool gives_key =
        play.level_info() && play.level_info()->CanLevelGetKey(play.GetCurLevelPlayProgressType(), false);
    if (!gives_key && !IsCurPlayPropLevelsActivity()) return false;
    // The menu opens before the win is booked, so its opener still finds the event as it was
    // before this level. The answer is kept in a variable because the win must be booked whether
    // or not the menu opens.
    const bool is_shown = Show(ActivityReason::Won, event, {}, ActivityMenu::kPropLevelsInLevel);
    event->HandlePropLevelsActivityLevelSuccess();
    return is_shown;
}

// Books the win but opens nothing: true only says that the event counts and has a menu. Has
// answers false for a null event.
bool ActivityManager::CheckFlowerMasterActivityLevelSuccess() {
    ActivityInfo* event = FlowerMaster();
    if (event) event->HandleFlowerMasterActivityLevelSuccess();
    return ActivityMenus::Has(event);
}

bool ActivityManager::CheckPropLevelsActivityLevelTips(bool warns) {
    ActivityInfo* event = PropLevels();
    return event && ActivityMenus::Open({.reason = ActivityReason::Tips,
                                         .activity = event,
                                         .menu = ActivityMenu::kPropLevelsInLevel,
                                         .warns = warns});
}

bool ActivityManager::CheckPropLevelsActivityLevelFailed(const Callback& done) {
    ActivityInfo* event = PropLevels();
    // The loss is booked before the panel closes, so `done` finds it booked whether it runs at
    // once or later.
    if (event) event->HandlePropLevelsActivityLevelFailed();
    return ClosePanelAndGoOn(event, ActivityMenu::kPropLevelsInLevel, done);
}

bool ActivityManager::CheckFlowerMasterActivityLevelFailed(const Callback& done) {
    ActivityInfo* event = FlowerMaster();
    if (event) event->HandleFlowerMasterActivityLevelFailed();
    // Menu 0 stands for the menu of the event's kind; the boosters' event above names its in-level
    // menu instead.
    return ClosePanelAndGoOn(event, 0, done);
}

// Unlike ClosePanelAndGoOn, this leaves `close` to the caller if no panel was open.
bool ActivityManager::ExitPropLevelsActivityInfo(const Callback& close) {
    return Show(ActivityReason::Close, Events().GetRunningPropLevelsActivity(), {close},
                ActivityMenu::kPropLevelsInLevel);
}

bool ActivityManager::CheckPropLevelsActivityProgressChanged(const Callback& close) {
    return EventRules::Of(ActivityType::kPropLevels).OnArrival(Arrival::Ends, {close});
}
