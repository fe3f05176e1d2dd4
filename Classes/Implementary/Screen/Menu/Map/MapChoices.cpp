/*
 * Decides what the map's menus point at: a chapter, a page or level in it, an extra cell, and
 * where slots, pips and the fish go. The functions keep no state between calls. They work from
 * their arguments, and some also read user flags or online parameters.
 */
#include "Implementary/Screen/Menu/Map/MapChoices.h"

#include <algorithm>

#include "Core/Names/OnlineIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"

namespace {

// Only failures in this chapter count: its upgrades don't help in another one, an endless level or a party.
int FailuresIn(const ChapterInfo* chapter, const LevelInfo* played) {
    // No played level counts as no failures.
    return played && played->GetChapterInfo() == chapter ? played->cur_grade_failed_num : 0;
}

}  // namespace

// With 10 pips, 3 grades and 5 levels, 1 star gives 10 / 15 + 1 = 1 pip and 14 stars give 140 / 15
// + 1 = 10. The minimum catches the 11 that 15 stars would give.
int LitPips(int stars, int levels) {
    if (stars <= 0 || levels <= 0) return 0;
    // The first star lights a pip, so the last one is lit a little early.
    return std::min(kStarPips, kStarPips * stars / (LevelInfo::kTopGrade * levels) + 1);
}

// Walks from the last chapter to the first, and the first open one found with keys missing wins.
// If chapters 0 and 1 are open and full and 2 is closed, the result is 2. A closed chapter at
// index 0 is returned itself. Null is possible, for instance when all chapters are open and full.
ChapterInfo* ChapterToPointAt(const MapInfo& city) {
    ChapterInfo *next_closed = nullptr, *after = nullptr;
    for (int index = city.GetChapterSize() - 1; index >= 0; --index) {
        ChapterInfo* chapter = city.GetChapter(index);
        const bool is_open = chapter && chapter->is_open;
        if (is_open ? !chapter->IsChapterKeysFull() : index == 0) return chapter;
        if (is_open && !next_closed && after && !after->is_open && !after->IsComingSoon())
            next_closed = after;
        after = chapter;
    }
    return next_closed;
}

ExtraCell ExtraCellOf(const ChapterInfo& chapter) {
    if (User().is_business_levels_) return ExtraCell::None;
    if (!chapter.IsLastChapterGroupLevels()) return ExtraCell::NextGroup;
    if (!chapter.IsChapterKeysFull() || chapter.CanGetReward()) return ExtraCell::Reward;
    return chapter.is_reward_got && chapter.GetHardLevel() ? ExtraCell::HardLevel : ExtraCell::None;
}

bool IsTutorDueAfterFailures(const ChapterInfo* chapter, const LevelInfo* played) {
    return FailuresIn(chapter, played) == 3 &&
           OnlineParams().GetOnlineParamBool(OnlineId::kTutorAfterFailures);
}

// Exactly 3 failures can only lead to the machines. From 4 on, under another online switch, base
// food comes first and machines second. With nothing to upgrade, the level stays.
ChapterPlace PlaceAfterFailures(const ChapterInfo& chapter, const LevelInfo* played, int level) {
    const bool is_stuck = FailuresIn(&chapter, played) > 3 &&
                          OnlineParams().GetOnlineParamBool(OnlineId::kUpgradeAfterFailures);
    if (is_stuck && chapter.GetNeedLevelUpBaseFoodIndex() >= 0) return {EChapterInfoSubType_BaseFood};
    if ((is_stuck || IsTutorDueAfterFailures(&chapter, played)) && chapter.GetNeedLevelUpMachineIndex() >= 0)
        return {EChapterInfoSubType_Machine};
    return {EChapterInfoSubType_Level, level};
}

// Base food is also the answer when neither kind needs an upgrade.
ChapterPlace PlaceForUpgrades(const ChapterInfo& chapter) {
    const bool machine =
        chapter.GetNeedLevelUpBaseFoodIndex() < 0 && chapter.GetNeedLevelUpMachineIndex() >= 0;
    return {machine ? EChapterInfoSubType_Machine : EChapterInfoSubType_BaseFood};
}

// activity_level counts only while some level still has a key to win.
LevelInfo* LevelAfterNewGrade(const ChapterInfo& chapter) {
    if (LevelInfo* with_key = chapter.FindKeyLevel(false))
        return chapter.activity_level ? chapter.activity_level : with_key;
    LevelInfo* replay = chapter.GetReplayLevel();
    return replay ? replay : chapter.GetUnProgressMaxLevel();
}

// Equal gaps, also at both ends: 3 slots of 100 in a row of 400 leave gaps of 25 and have middles
// at 75, 200 and 325.
float SlotMiddle(int index, int count, float slot_width, float row_width) {
    const float gap = (row_width - static_cast<float>(count) * slot_width) / static_cast<float>(count + 1);
    return gap + slot_width / 2 + (gap + slot_width) * static_cast<float>(index);
}

// Heights count from the bar's middle. For a bar of 400 and a fish of 60, half full gives fish -5
// and ceiling -20. When full, the headroom lowers both by 14, to 181 and 166. When empty, half the
// fish's height keeps it at -175.
FishHeights FishOnBar(float share, float bar_length, float fish_height) {
    constexpr float kFishBelow = 5, kCeilingBelow = 20, kHeadroom = 14;
    const float filled = share * bar_length;
    const float bottom = -bar_length / 2 - std::max(0.f, kHeadroom - (bar_length - filled));
    return {bottom + std::max(filled, fish_height / 2) - kFishBelow, bottom + filled - kCeilingBelow};
}
