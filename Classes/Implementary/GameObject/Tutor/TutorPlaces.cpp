/*
 * Answers which screen, booster, machine or event a tutorial is about, from the player's lists and
 * the selected chapter. The answers are worked out on each call, so they follow a change of the
 * selected chapter or the progress of an event, and callers have to check for null each time.
 */
#include "Implementary/GameObject/Tutor/TutorPlaces.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"

namespace {

constexpr EMachineSubType kPlates = 1, kStove = 3;

MachineInfo* ToUpgrade(EMachineSubType kind) {
    return PlayerLists::GetMachineList()->GetCanLevelUpTypeMachine(Runtime().select_chapter_id_, kind);
}

// A null event passes through as null. One that has started but has no menu is dropped too, since
// a tutorial about it would have nothing to open.
ActivityInfo* IfPlayed(ActivityInfo* event) {
    return event && event->is_started() && ActivityMenus::Has(event) ? event : nullptr;
}

}  // namespace

GameChapterView* TutorPlaces::ChapterScreen() {
    GameChapterView* view = Views().GetExistGameChapterView();
    return view && view->IsShown() ? view : nullptr;
}

FunctionPropInfo* TutorPlaces::Prop(int id) {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id);
}

MachineInfo* TutorPlaces::StoveToUpgrade() { return ToUpgrade(kStove); }
MachineInfo* TutorPlaces::PlatesToUpgrade() { return ToUpgrade(kPlates); }

MachineInfo* TutorPlaces::NeededMachine() {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    // With -1 a missing chapter takes the same way out as a chapter without a needed upgrade. An
    // index of 0 or more therefore proves that `chapter` isn't null.
    const int index = chapter ? chapter->GetNeedLevelUpMachineIndex() : -1;
    return index >= 0 ? chapter->GetMachine(index, true) : nullptr;
}

ActivityInfo* TutorPlaces::ChefRoad() { return IfPlayed(Events().GetProgressChefRoadActivity()); }

ActivityInfo* TutorPlaces::AdventureParty() {
    return IfPlayed(Events().GetProgressActivity(ActivityType::kAdventureParty));
}
