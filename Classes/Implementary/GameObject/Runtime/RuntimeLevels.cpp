// Starts levels, and finds the level on which a chapter opens.
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

#include <algorithm>

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticMiniEscapeTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Log.h"

namespace {

// Enters the level at once but changes the screen after the delay. Until then the interface is
// locked, so that a second tap can't start anything; the lock and the unlock must use the same
// string. The delayed function keeps only the screen id and doesn't need the level to outlive this
// call.
void EnterAndSwitch(const LevelInfo& level, const char* crash_key, float delay, EGameScreenID screen) {
    Level().EnterLevel(level.static_level()->chapter_id(), level.GetLevelId(), level.progress, true);
    Platform().SetCrashlyStringValue(crash_key, "chapter_id and level_id:" + level.GetLevelCode() +
                                                    "-cur_progress:" + std::to_string(level.progress));
    CurrentScreen()->LockUi("RuntimeInfo::GoToLevel");
    ViewDelays::DelayTimeFunc(delay, [screen] {
        CurrentScreen()->UnlockUi("RuntimeInfo::GoToLevel");
        Screens().LoadingAndGoToScreen(screen);
    });
}

// Whether this play costs energy. Mini games and hard levels cost none; parties decide by `party_costs`.
bool PlayCosts(bool (*party_costs)()) {
    // The order matters: a mini game costs nothing even in a party, while a hard level in a party
    // costs what the party says.
    if (Level().is_mini_game() || Level().IsMiniGameLevel()) return false;
    return ActivityManager::IsCurPlayParty() ? party_costs() : !Level().IsHardLevel();
}

bool AnEventLendsBoosters(const LevelInfo& level, bool at_start) {
    return std::ranges::any_of(ActivityKind::All(), [&](const ActivityKind& kind) {
        return EventRules::Of(kind.type).LendsBoosters(level, at_start);
    });
}

LevelInfo* LevelToOpenOn(const ChapterInfo& chapter) {
    // An activity level takes the place of a key level, but if no key level is found it isn't
    // considered here. Next comes a hard level that can be entered, then a level to replay if all
    // are passed, else one whose grade can rise. The result can be null.
    if (LevelInfo* key = chapter.FindKeyLevel(false))
        return chapter.FindActivityLevel() ? chapter.FindActivityLevel() : key;
    const MapInfo* map = chapter.GetMapInfo();
    if (map && map->CanHardLevelEnter(&chapter)) return chapter.GetHardLevel();
    return chapter.IsAllLevelPass(1) ? chapter.GetReplayLevel() : chapter.GetChapterGradeUpLevel();
}

}  // namespace

LevelInfo* RuntimeInfo::GetEnterLevelInfo() const {
    return IsNoSelectChapter() || IsNoEnterLevel()
               ? nullptr
               : PlayerLists::GetLevelList()->level(select_chapter_id_, enter_level_id_);
}

void RuntimeInfo::StartLevel(const Callback& on_close) {
    // True means that the menu is open and has taken over the start, so the level must not be
    // started here as well.
    if (!CheckFreePropLevel(on_close)) GoToLevel();
}

bool RuntimeInfo::CheckFreePropLevel(const Callback& on_close) {
    LevelInfo* level = GetEnterLevelInfo();
    // CanFreePropLevel refuses null, which is why the level can be dereferenced after it. Events
    // are asked twice, there with `at_start` false and here with true; if either answer is yes,
    // the offer is dropped.
    if (!CanFreePropLevel(level) || AnEventLendsBoosters(*level, true)) return false;
    GamePlayMenu* menu = Views().GetGamePlayMenu();
    if (menu) menu->EnterPropPlayMenu(level, level->next_progress(), on_close);
    // Without a menu the result is false, so StartLevel goes straight to the level.
    return menu != nullptr;
}

bool RuntimeInfo::CanFreePropLevel(const LevelInfo* level) const {
    // The offer is meant for a level that was failed at its current grade. Hard levels and those
    // at full progress don't get it.
    if (!level || level->IsHardLevel() || level->IsLevelProgressMax() || !level->IsCurGradeFailed())
        return false;
    return !AnEventLendsBoosters(*level, false) && User().CheckLevelPropVideo(false);
}

void RuntimeInfo::GoToLevel() {
    const LevelInfo* level = GetEnterLevelInfo();
    if (!level) return Platform().SetCrashlyStringValue("GoToLevel", "GoToLevel level_info is nullptr");
    // A chapter whose bundle isn't ready ends the attempt before any level state has changed.
    if (!ZRHotUpdaterController::SharedController()->CheckChapterBundle(select_chapter_id_, true, true))
        return;
    if (!level->IsLevelUnlock() || Level().is_level_state_enter()) return;
    // With level editing or all maps open, a developer starts from the develop menu, and
    // CanLevelPlay isn't asked. If that view is missing, the normal way goes on.
    if (User().is_dev_ && (User().is_level_edit_ || User().is_all_maps_open_))
        if (DevelopMenuView* menu = Views().GetDevelopMenuView()) return menu->StartLevel();
    if (!level->CanLevelPlay()) return;
    // GoToMiniLevel leaves this flag on, and PlayCosts reads it, so a normal start has to clear
    // it.
    Level().set_mini_game(false);
    // Leaving the old play can set enter_level_id_ to 0 through RuntimeInfo::ExitLevel. The level
    // was looked up before that, and entering it puts the number back.
    Level().ExitLevel();
    EnterAndSwitch(*level, "StartLevel", 0.05f, EGameScreenID_GamePlay);
}

void RuntimeInfo::GoToMiniLevel() {
    const LevelInfo* level = GetEnterLevelInfo();
    if (!level) return LogFault("RuntimeInfo::GoToMiniLevel: no level is selected");
    if (!level->IsLevelUnlock() || Level().is_level_state_enter()) return;
    // With the flag on, PlayCosts returns false, so this play takes no energy. Unlike GoToLevel,
    // this way asks neither for the chapter's bundle nor for CanLevelPlay.
    Level().set_mini_game(true);
    EnterAndSwitch(*level, "StartMiniLevel", 0.5f, EGameScreenID_MinCookingGame);
}

void RuntimeInfo::GoToMiniEscapeLevel() {
    MiniEscapeList& puzzles = EscapeStages();
    const auto* puzzle = puzzles.GetNewEscapeChapter();
    if (!puzzle) return;
    // The puzzle is chosen before the screen loads, so that the screen can find it. With no new
    // puzzle, the player stays where they are.
    puzzles.SetCurEscapeId(puzzle->static_mini_escape()->id());
    Screens().LoadingAndGoToScreen(EGameScreenID_MinEscapeGame);
}

void RuntimeInfo::EnterLevel(int level_id) {
    // ExitLevel comes through here with 0, so the tutor's list of new foods is emptied on leaving
    // as well as on entering.
    enter_level_id_ = level_id;
    Tutors().ClearTutorNewFoodIds();
}

bool RuntimeInfo::IsNormalPlaying() const {
    return !Level().is_level_pause() && !Level().IsPlayOver() && !Tutors().IsTutorRunning(TutorId::kNone) &&
           !Tutors().IsNewFoodTutorRunning();
}

bool RuntimeInfo::IsGamePlayMenuShow() const {
    GamePlayMenu* menu = Views().GetExistGamePlayMenu();
    return menu && menu->IsCurUIShow();
}

bool RuntimeInfo::CanConsumeEnergy() const { return PlayCosts(ActivityManager::IsCurPlayPartyNeedEnergy); }
bool RuntimeInfo::CanConsumeActivityEnergy() const {
    return PlayCosts(ActivityManager::IsCurPlayPartyNeedActivityEnergy);
}

void RuntimeInfo::FindEnterLevel(ChapterInfo* chapter) {
    // A level that is already selected stays. To have one chosen again, enter_level_id_ must be 0
    // first.
    if (!chapter || !IsNoEnterLevel()) return;
    const LevelInfo* level = LevelToOpenOn(*chapter);
    // Two fallbacks follow when no rule gave a level. If they fail too, the number stays 0 and no
    // level is selected.
    if (!level) level = chapter->GetCurLevel();
    if (!level) level = chapter->GetProgressLevel();
    if (level) enter_level_id_ = level->GetLevelId();
}

LevelInfo* RuntimeInfo::FindActivityLevel(ChapterInfo* chapter) {
    if (!chapter) return nullptr;
    const auto wants = [](ActivityKind::ELevels levels) {
        return std::ranges::any_of(ActivityKind::All(), [levels](const ActivityKind& kind) {
            return kind.levels == levels && EventRules::Of(kind.type).WantsMarkedLevel();
        });
    };
    // Events that want one marked level go first; those for the newest chapter are asked only if
    // none of the first kind wants a level.
    const bool for_one_level = wants(ActivityKind::kMarkedLevel);
    const bool for_the_chapter = !for_one_level && wants(ActivityKind::kNewestChapter);
    LevelInfo* level = for_one_level || for_the_chapter ? chapter->FindActivityLevel() : nullptr;
    // The chapter is told even when the level is null, so it also learns that there is none. The
    // selection below changes only if it was empty, so the level returned can differ from the
    // selected one.
    chapter->SetActivityLevel(level, for_the_chapter);
    if (level && IsNoEnterLevel()) enter_level_id_ = level->GetLevelId();
    return level;
}

bool RuntimeInfo::FindChapterLevelKey(bool flag, bool skip_day_sign, bool offers_next) {
    // A day sign that can be shown holds the search back, unless the caller skips this check. So
    // does a missing chapter view or an open level menu.
    if (!skip_day_sign && SharedMenuPopManager()->CanShowDaySign(true)) return false;
    GameChapterView* chapters = Views().GetExistGameChapterView();
    return chapters && !SharedMenuPopManager()->IsShowLevelSelectMenu() &&
           chapters->FindChapterLevelKey(flag, false, offers_next);
}

LevelInfo* RuntimeInfo::GetLastPassLevelInfo() const {
    const ChapterInfo* chapter = GetSelectChapterInfo();
    // The last level is left out because it has no successor to compare: with five levels, indexes
    // 0 to 3 are looked at. The first passed level before an unpassed one wins. If levels 1 and 2
    // are passed and 3 isn't, that is level 2; if all or none are passed, the result is null.
    for (int index = 0; chapter && index + 1 < chapter->GetLevelSize(); ++index) {
        LevelInfo* level = chapter->GetLevel(index);
        if (level && level->IsLevelOncePass() && level->GetNextLevel() &&
            !level->GetNextLevel()->IsLevelOncePass())
            return level;
    }
    return nullptr;
}
