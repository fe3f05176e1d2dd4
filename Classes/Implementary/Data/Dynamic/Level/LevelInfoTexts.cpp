// How a level is called, and what the player reads about its rules.
#include "Core/Names/TextIds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// Builds the names, codes and rule texts of a level. Texts for the player go through Words, which
// takes them from the string table, while the analytic codes are put together from fixed words and
// numbers. A grade's objective, limit and forbidden mistakes each choose a string id, and the tips
// for an objective also carry its number. Conditions with three mistakes are split up by
// MistakeAt, which serves both the icons and the tips, so that the two agree at each index.
enum : EStringId {
    kObjective = 30035,
    kTurnoverTip = 30123,
    // Each name without a value takes the next id, from 30124 here to 30132 for kSubmitTip. An
    // insertion in between would shift the texts of all that follow.
    kDishTip,
    kLoveTip,
    kComboTip,
    kGuestsTip,
    kDurationTip,
    kFoodFailedTip,
    kDustbinTip,
    kGuestGoneTip,
    kSubmitTip,
    kHardLevel = 30160,
    kWithRevives = 30186,
    // Follows kWithRevives, so its id is 30187.
    kHard
};

std::string Words(EStringId id) { return GameStringTbl::SharedGameStringTbl()->str(id); }
// The value fills the placeholder in the text; the callers pass both numbers and strings.
std::string Words(EStringId id, const SignValue& value) {
    return GameStringTbl::SharedGameStringTbl()->sign_str(id, value);
}

}  // namespace

// Also part of GetAnalyticLevelCode, so a change of format would change the reported codes as
// well.
std::string LevelInfo::GetLevelName() const { return Utils::toStringForTime00Int(GetLevelId()); }

std::string LevelInfo::GetLevelNumber() const { return std::to_string(GetLevelId()); }

std::string LevelInfo::GetLevelCode() const {
    // Chapter 3 and level 12 give "3-12".
    return std::to_string(static_level_->chapter_id()) + "-" + std::to_string(GetLevelId());
}

std::string LevelInfo::GetLevelFullName() const {
    const LevelsEndlessList& endless = Endless();
    // Endless play overrides the level's own kind, so it must be asked first.
    if (endless.IsCurPlayLevelsEndless()) return endless.GetLevelEndlessTitle();
    if (IsHardLevel()) return Words(kHardLevel);
    // Party levels show only their number; the chapter appears just in the last case.
    if (IsPartyLevel()) return Words(TextId::kLevelNumber, GetLevelNumber());
    if (IsMiniGameLevel()) return Words(TextId::kDayNumber, GetLevelId());
    return Words(TextId::kLevelNumber, GetLevelCode());
}

// The short form: it has no chapter number and ignores endless play.
std::string LevelInfo::GetLevelTitle() const {
    if (IsMiniGameLevel()) return Words(TextId::kDayNumber, GetLevelId());
    return IsHardLevel() ? Words(kHardLevel) : Words(TextId::kLevelNumber, GetLevelId());
}

// Level 12 yields the title of level 11. A hard level keeps the same words, since they hold no
// number.
std::string LevelInfo::GetPreLevelTitle() const {
    return IsHardLevel() ? Words(kHardLevel) : Words(TextId::kLevelNumber, GetLevelId() - 1);
}

std::string LevelInfo::GetObjectiveTitleStr(int grade) const {
    const std::string title = Words(kObjective);
    // A hard level returns here, so it doesn't mention the revives even if the grade needs them.
    if (IsHardLevel()) return title + " - " + Words(kHard);
    return IsLevelNeedRevive(grade) ? title + " - " + Words(kWithRevives) : title;
}

std::string LevelInfo::GetAnalyticMapCode() const {
    const ChapterInfo* chapter = GetChapterInfo();
    const MapInfo* map = chapter ? chapter->GetMapInfo() : nullptr;
    // Without a chapter or a map the code is "map0", so a code is still reported.
    return "map" + std::to_string(map ? map->id() : 0);
}

std::string LevelInfo::GetAnalyticChapterCode() const {
    return "chapter" + Utils::toStringForTime00Int(static_level_->chapter_id());
}

std::string LevelInfo::GetAnalyticLevelCode() const {
    // The suffix is the level's progress, not the grade being played, so the same level is
    // reported under a new code once its progress grows.
    return "level" + GetLevelName() + "_" + std::to_string(progress);
}

// --- Objective and limit

const StaticRes* LevelInfo::GetObjectiveIconRes(int grade) const {
    constexpr int kRankedPartyCoin = 20617;
    if (IsObjectiveTurnoverType(grade)) {
        if (IsMainlineLevel()) {
            // This is the map the player is on, not one looked up through the level's chapter.
            // Without a current map, the party test below still gets its turn.
            if (const MapInfo* map = PlayerLists::GetMapList()->GetCurMap()) return map->GetMapCoinIcon();
        }
        const ActivityInfo* party = RuntimeInfo::SharedActivityManager()->GetCurPlayParty();
        // Only a party with a single ranking replaces the coin; any other turnover level falls
        // back to the icon from the table.
        if (party && party->IsSingleRankActivity()) return FindRes(kRankedPartyCoin);
    }
    return static_level_->level_objective_icon(grade);
}

std::string LevelInfo::GetObjectiveTips(int grade) const {
    // The number comes from GetObjective, the same value against which CountCurGradeFailed
    // measures a failure. A type without a case gives an empty text.
    switch (GetObjectiveType(grade)) {
        case kObjectiveTurnover:
            return Words(kTurnoverTip, GetObjective(grade));
        case kObjectiveFee:
            return Words(kLoveTip, GetObjective(grade));
        case kObjectiveFood:
            return Words(kDishTip, GetObjective(grade));
        case kObjectiveCombo:
            return Words(kComboTip, GetObjective(grade));
    }
    return {};
}

std::string LevelInfo::GetLimitTips(int grade) const {
    return Words(IsLimitDuration(grade) ? kDurationTip : kGuestsTip);
}

std::string LevelInfo::GetLimitForCoolDownTime(int grade) const {
    // GetLimit already includes the easing after failures, so the shown time can be longer than
    // the table's.
    const float limit = GetLimit(grade);
    return Utils::toStringForHourTime(limit) + ":" + Utils::toStringForMinuteTime(limit) + ":" +
           Utils::toStringForSecondTime(limit);
}

std::string LevelInfo::GetLimitForGuestNum(int grade) const { return Utils::ToText(GetLimit(grade)); }

// --- Mistakes

int LevelInfo::MistakeAt(int grade, int index) const {
    const auto at = [index](std::initializer_list<int> mistakes) {
        // The bound is fixed at 3, not taken from the list, so each list below must hold three
        // mistakes. An index outside gives 0, which stands for no mistake.
        return index >= 0 && index < 3 ? mistakes.begin()[index] : 0;
    };
    // Only these condition types combine three mistakes, and their order here is the order of
    // display: index 1 of type 12 is kFoodFailed. Other types give 0 at each index.
    switch (GetConditionType(grade)) {
        case 7:
            return at({kGuestGone, kDustbinUsed, kFoodFailed});
        case 12:
            return at({kGuestGone, kFoodFailed, kSubmitError});
        case 13:
            return at({kGuestGone, kSubmitError, kDustbinUsed});
        case 14:
            return at({kDustbinUsed, kFoodFailed, kSubmitError});
    }
    return 0;
}

const StaticRes* LevelInfo::GetConditionIconResForIndex(int grade, int index) const {
    const int mistake = MistakeAt(grade, index);
    // The 0 is caught here and is not passed on to the icon lookup.
    return mistake == 0 ? nullptr : StaticLevel::level_condition_icon_res(mistake);
}

std::string LevelInfo::GetConditionTipsForIndex(int grade, int index) const {
    switch (MistakeAt(grade, index)) {
        case kGuestGone:
            return Words(kGuestGoneTip);
        case kDustbinUsed:
            return Words(kDustbinTip);
        case kFoodFailed:
            return Words(kFoodFailedTip);
        case kSubmitError:
            return Words(kSubmitTip);
    }
    return {};
}

// Gives one text at most: the first condition that holds wins, and without any the result is
// empty. GetConditionTipsForIndex covers the conditions with several mistakes.
std::string LevelInfo::GetConditionTips(int grade) const {
    if (IsNoDustbinUsedCondition(grade)) return Words(kDustbinTip);
    if (IsNoFoodFailedCondition(grade)) return Words(kFoodFailedTip);
    if (IsNoGuestGoneCondition(grade)) return Words(kGuestGoneTip);
    return IsNoSubmitErrorCondition(grade) ? Words(kSubmitTip) : std::string();
}
