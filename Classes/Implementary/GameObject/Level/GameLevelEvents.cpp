// What a won play does for the timed events.
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"

// Calls BeforeWin on the rules of each activity kind. AddEventProgress makes the same pass with
// OnWin, so a rule set can split its work between the two.
void GameLevel::TellEventsOfPass() {
    for (const ActivityKind& kind : ActivityKind::All()) EventRules::Of(kind.type).BeforeWin();
}

// Needs a loaded level, since both the level and its chapter are dereferenced unchecked. A play on
// an extra chance can only unlock a photo chip: it adds no party progress, moves no chapter index
// and leaves event_income_ as it is.
void GameLevel::RewardParty() {
    ActivityInfo* party = ActivityManager::GetCurPlayParty();
    LevelInfo& level = *level_info();
    ChapterInfo& chapter = *chapter_info();
    // Has to come before event_income_ is set to 0 further down, or the list would be given
    // nothing.
    PlayerLists::GetSinglePlayerList()->set_feature_level_income(event_income_);
    if (ActivityManager::IsCurPlayPartyExtraChance()) {
        if (chapter.UnlockNextPhotoChip()) level.photo_pending = true;
    } else if (party && Events().AddPartyProgress(party, &chapter, &level)) {
        // The order of the two tests matters, as UnlockNextPhotoChip changes the chapter and may
        // run only for a level that qualifies.
        if (level.CanPartyLevelGetPhoto(level.next_progress()) && chapter.UnlockNextPhotoChip())
            level.photo_pending = true;
        if (IsNeedUpdatePartyChapterCurIndex()) {
            chapter.UpdateCurLevelIndex(level.GetChapterLevelIndex() + 1);
            PlayerLists::GetChapterList()->SaveChapterInfo();
        }
        event_income_ = 0;
    }
}

void GameLevel::AddEventProgress() {
    for (const ActivityKind& kind : ActivityKind::All()) EventRules::Of(kind.type).OnWin();
}

// Runs with the win, not when the result shows the streaks: the game may be killed during the ad in between.
void GameLevel::LengthenBoosterStreaks() {
    // Read ahead of the two checks below, so that the stored number is the progress from before
    // this win. It is 0 when no such event runs.
    const ActivityInfo* flowers = Events().GetRunningFlowerMasterActivity();
    flowers_before_win_ = flowers ? flowers->progress() : 0;
    ActivityManager::CheckFlowerMasterActivityLevelSuccess();
    ActivityManager::CheckPropLevelsActivityLevelSuccess();
}

int GameLevel::GetChefRoadBadgeNum() const {
    const LevelInfo* level = level_info();
    if (!IsWinningSteakActivityLevel() || !Events().CanAddActivityProgress(ActivityKinds::kChefRoads))
        return 0;
    if (!level->replay_mark && !level->IsLevelUnlock()) return 0;

    // On purpose: before the first grade is won, the last grade's revives count.
    const int last = static_cast<int>(level->static_level()->revive_times().size()) - 1;
    // With three entries, progress 0 reads index 2, progress 1 reads index 0, and progress 3 or
    // more reads index 2.
    const int revives =
        level->static_level()->revive_time(level->progress < 1 ? last : std::min(level->progress - 1, last));
    constexpr EConstantID kBadges[] = {ConstantId::kBadgesNormalLevel, ConstantId::kBadgesHardLevel,
                                       ConstantId::kBadgesHarderLevel};
    // The revive count picks the badge constant: 0, 1 and 2 give the normal, hard and harder
    // amount. A count outside the table gives no badges.
    return revives >= 0 && revives < std::ssize(kBadges) ? ConstantValue(kBadges[revives]) : 0;
}
