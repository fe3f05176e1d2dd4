// What a level asks of its next play: its table's values, shifted for the player.
#include "Core/RecordInterface.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/Growth/LevelK.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsRecord.h"

// A value that the growth engine shifts for some players. "LevelsKParams" holds both ends of the shift's
// range.
struct LevelInfo::KQuantity {
    int first_kind;  // index of the value's first limit in StaticLevel::levels_k_param; the second follows
    // Tells LevelKValue which of the two limits to return when the lowest or highest difficulty is
    // demanded.
    bool first_is_easy;
    // A pointer to the LevelK method that picks the shift; it receives the first and the second
    // limit in table order.
    int (LevelK::*value)(int, int) const;
    int LevelList::*tried;  // the value that a developer tries
};

namespace {

// An id in the economy list, not an amount; GetCurReviveCost reads the gems from that entry.
constexpr EGameEconomyId kReviveCost = 13000;

}  // namespace

// The sources are tried in a fixed order: the developer's test value, a forced lowest or highest
// difficulty, then the player's LevelK. Without a LevelK the shift is 0.
int LevelInfo::LevelKValue(int grade, bool plain, const KQuantity& quantity) const {
    const UserInfo& player = *UserInfo::SharedUserInfo();
    LevelList& levels = *PlayerLists::GetLevelList();
    // With plain set, the test value is skipped even in the editor, so the caller gets the shift
    // that the table and the player yield.
    if (!plain && (player.is_level_edit_ || player.is_all_maps_open_)) return levels.*quantity.tried;
    const int first = static_level_->levels_k_param(grade, quantity.first_kind);
    const int second = static_level_->levels_k_param(grade, quantity.first_kind + 1);
    // For limits 2 and 8, the lowest difficulty gives 2 if the first limit is the easy one and 8
    // otherwise. The next line mirrors this for the highest difficulty.
    if (levels.NeedMinDifficulty()) return quantity.first_is_easy ? first : second;
    if (levels.NeedMaxDifficulty()) return quantity.first_is_easy ? second : first;
    const LevelK* k = player.GetCurLevelK();
    return k ? (k->*quantity.value)(first, second) : 0;
}

int LevelInfo::GetObjectiveLevelKValue(int grade, bool plain) const {
    // Entries 0 and 1 hold the limits, and the first is the easy end. The three methods below use
    // the following pairs, with the easy end second.
    return LevelKValue(grade, plain, {0, true, &LevelK::objective_value, &LevelList::test_objective_k});
}

int LevelInfo::GetLimitLevelKValue(int grade, bool plain) const {
    if (UserInfo::SharedUserInfo()->is_no_adjustment_) return 0;
    return LevelKValue(grade, plain, {2, false, &LevelK::limit_value, &LevelList::test_limit_k});
}

int LevelInfo::GetWaitingTimeLevelKValue(int grade, bool plain) const {
    if (UserInfo::SharedUserInfo()->is_no_adjustment_) return 0;
    return LevelKValue(grade, plain, {4, false, &LevelK::waitingtime_value, &LevelList::test_waiting_time_k});
}

int LevelInfo::GetAppearTimeLevelKValue(int grade, bool plain) const {
    // The arrival time is shifted only in levels limited by guests; in the others this shift is 0.
    if (UserInfo::SharedUserInfo()->is_no_adjustment_ || !IsLimitGuest(grade)) return 0;
    return LevelKValue(grade, plain, {6, false, &LevelK::appeartime_value, &LevelList::test_appear_time_k});
}

// --- The limit

float LevelInfo::GetLimit(int grade, bool) const {
    const float limit = static_level_->level_limit(grade);
    const int failed =
        RecordInterface::SharedRecordInterface()->GetInt(LevelList::FailedCountKey(id(), grade), 0);
    // A replay gets the table's limit whatever the failure count says.
    if (replay_mark || failed < 1) return limit;
    const std::vector<int> eased_at = static_level_->difficulty_minusVector(grade);
    // Finds the last threshold that the failures have reached, and skips entries below 1 as
    // unused. With {3, 5, 0}, 4 failures give one step and 5 give two. A limit of 20 guests then
    // becomes 21 or 22.
    int steps = static_cast<int>(eased_at.size());
    while (steps > 0 && (eased_at[steps - 1] < 1 || eased_at[steps - 1] > failed)) --steps;
    // Each step adds a guest, or the time in which one more guest comes.
    return limit + static_cast<float>(steps) * (IsLimitGuest(grade)      ? 1
                                                : IsLimitDuration(grade) ? GetAppearTime(grade)
                                                                         : 0);
}

// Scales the value and keeps the result between 0 and a cap; levels limited by time use another
// factor and cap than the rest. With a factor of 2 and a cap of 10, 3 gives 6 and 7 gives 10.
int LevelInfo::GetLimitStrategyValue(int grade, int value) const {
    const bool is_time = IsLimitDuration(grade);
    const int product = value * ConstantValue(is_time ? 13 : 14);
    return product < 0 ? 0 : std::min(product, ConstantValue(is_time ? 5 : 6));
}

int LevelInfo::GetLimitCheck(int grade, int value) const {
    // The upper bound sits directly after the lower one in the constants, so the pairs are 9 and
    // 10, or 11 and 12. They must stay neighbours.
    const int first = IsLimitDuration(grade) ? 9 : 11;
    if (value < ConstantValue(first)) return ConstantValue(first);
    return std::min(value, ConstantValue(first + 1));
}

// --- Guests

float LevelInfo::GetMissionAppearTime(int grade) const {
    const float time = GetAppearTime(grade) + static_cast<float>(GetAppearTimeLevelKValue(grade, false));
    const int degree = DifficultyDegree();
    // Easing does not change the arrival time; only a negative degree goes on to the lines below.
    if (degree >= 0) return time;
    const bool sooner = IsLimitGuest(grade) && (IsObjectiveDishType(grade) || IsObjectiveLoveType(grade));
    // The floor of 1 keeps a strong hardening from bringing the time to zero or below: time 3 with
    // degree -5 would be -2 and becomes 1.
    return std::max(time + (sooner ? static_cast<float>(degree) : 0), 1.f);
}

float LevelInfo::GetFullWaitingTime(int grade) const {
    const float time =
        static_level_->waiting_time(grade) + static_cast<float>(GetWaitingTimeLevelKValue(grade, false));
    const int degree = DifficultyDegree();
    // Hardening takes at most 3 off the waiting time, and only for love objectives: 20 with degree
    // -5 becomes 17. GetFeeDuration inherits this cut.
    return degree < 0 && IsObjectiveLoveType(grade) ? time + static_cast<float>(std::max(degree, -3)) : time;
}

float LevelInfo::GetFeeDuration(int grade) const {
    // The weight is a percentage: a waiting time of 20 with a weight of 40 gives 8.
    return GetFullWaitingTime(grade) * static_cast<float>(static_level_->fee_waiting_weight()) / 100;
}

void LevelInfo::GetGuestIds(int, std::vector<int>& ids) const {
    ids.clear();
    const ChapterInfo* chapter = GetChapterInfo();
    // A borrowed kitchen brings its own guests.
    if (chapter && chapter->static_chapter()->kitchen_id() != 0)
        chapter = PlayerLists::GetChapterList()->chapter(chapter->static_chapter()->kitchen_id());
    // Without a chapter there is no map, and only the roles that are open for dressing up can
    // still qualify below.
    const MapInfo* map = chapter ? chapter->GetMapInfo() : nullptr;
    for (const RoleInfo* role : PlayerLists::GetRoleList()->role_infos()) {
        const StaticRole& row = *role->static_role();
        const bool comes_here = row.is_open_dress_up() || (map && row.map_id() == map->id());
        // A role must be purchased and on stage as well; being open for dressing up replaces only
        // the match with the map.
        if (role->IsPurchase() && role->is_on_stage() && comes_here) ids.push_back(row.role_id());
    }
}

// --- For the level editor

float LevelInfo::GetMsTime(int grade) const {
    const float objective = static_cast<float>(static_level_->level_objective(grade));
    const float moving = static_level_->level_limit(grade) - GetGuestMoveTime(grade);
    const float served = moving - GetMissionStartTime(grade);
    const int orders = GetMissionSize(grade);
    switch (GetObjectiveType(grade)) {
        case kObjectiveTurnover:
            // Between n orders lie n - 1 gaps: 60 seconds for 11 orders give 6 per gap.
            return served / static_cast<float>(orders - 1);
        case kObjectiveFee:
            return moving / (objective - 1);
        case kObjectiveFood: {
            // The integer divisions need their zero checks, while a zero divisor in the float
            // divisions gives infinity or NaN, which GetPVal absorbs. For 30 dishes in 10 orders,
            // an objective of 24 needs 24 / 3 = 8 orders, so the time is divided by 7.
            const int dishes = orders == 0 ? 0 : static_level_->food_size(grade) / orders;
            const int needed = dishes == 0 ? 0 : static_level_->level_objective(grade) / dishes;
            return served / static_cast<float>(needed - 1);
        }
    }
    return 0;
}

// Multiplies the slack per order by the number of orders and cuts the result at 10. A spacing of
// 10 against an arrival time of 9.5 over 12 orders gives 6; a negative slack gives 0.
float LevelInfo::GetPVal(int grade) const {
    const float value = (GetMsTime(grade) - GetAppearTime(grade)) * static_cast<float>(GetMissionSize(grade));
    return value > 0 ? Utils::RoundToTwoDecimalPlaces(std::min(value, 10.f)) : 0;  // 0 for NaN, too
}

// --- Prices and yields

int LevelInfo::GetCurReviveCost() const {
    const EconomyInfo* price = Wallet().GetEconomyInfo(kReviveCost);
    return price ? price->GetConsume(kWealthGem) : 0;
}

int LevelInfo::GetLevelExp() const {
    // The lock and the top progress are tested first, so the table is not asked for the experience
    // of a grade that cannot be played.
    return IsLevelLock() || IsLevelProgressMax() ? 0 : static_level_->exp(GradeToPlay());
}
