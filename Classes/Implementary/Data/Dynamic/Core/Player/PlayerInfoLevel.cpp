// The player's level and experience.
#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Player/PlayerGradeTbl.h"
#include "Platform/PlatformInterface.h"

namespace {

const PlayerGradeTbl& PlayerGrades() { return *PlayerGradeTbl::SharedPlayerGradeTbl(); }
// At least 1 even for an empty table, so that the range from 1 to the top, to which Back clamps,
// is valid.
int TopLevel() { return std::max(PlayerGrades().player_grade_size(), 1); }

void ReportLevel(int level) {
    Platform().AnalyticUserLevel(level);
    const FunctionPropList& props = *PlayerLists::GetFunctionPropList();
    EconomyList& wallet = Wallet();
    Growth().Report(FeatureId::kPlayerLevelUp, {{ParamId::kPlayerLevel, level},
                                                {ParamId::kGameDays, User().game_login_days_},
                                                {ParamId::kDaysSinceInstall, User().DistanceNowDays()},
                                                {ParamId::kMainProps, props.GetMainPropsLeftNum()},
                                                {ParamId::kCoinTrack, wallet.GetCurUserCoinTrack()},
                                                {ParamId::kGemTrack, wallet.GetCurUserGemTrack()},
                                                {ParamId::kReviveProps, props.GetRevivePropsLeftNum()}});
}

}  // namespace

int PlayerInfo::ExpOf(int level) {
    const PlayerGrade* grade = PlayerGrades().player_grade(level);
    // A level without a row needs 0 points; GetPlayerExpPercent tests for that before it divides.
    return grade ? grade->exp() : 0;
}

// The level rises by one at most. If the points left fill the next level too, it rises with the next gain.
bool PlayerInfo::AddPlayerExp(int exp) {
    if (exp <= 0) return false;
    const int needed = GetPlayerExpMax();
    exp_ += exp;
    const bool is_filled = exp_ >= needed;
    if (is_filled && level_ >= TopLevel()) {
        // At the top level the points stop at the full amount and the surplus is dropped. The
        // result is still true.
        exp_ = needed;
    } else if (is_filled) {
        ++level_;
        // The surplus is carried over: at level 3 with 90 of 100 points, a gain of 30 leads to
        // level 4 with 20.
        exp_ -= needed;
        is_grade_reward_pending_ = User().is_enable_player_level_;
        ReportLevel(level_);
    }
    SavePlayerInfo();
    return is_filled;
}

bool PlayerInfo::IsPlayerNearlyLevelUp(int exp) const {
    // Only predicts, and changes nothing. Unlike AddPlayerExp, it's false at the top level, where
    // no rise can follow.
    return exp > 0 && level_ < TopLevel() && exp_ + exp >= GetPlayerExpMax();
}

float PlayerInfo::GetPlayerExpPercent(int exp, int level) const {
    const int needed = ExpOf(level);
    return needed > 0 ? static_cast<float>(exp) / static_cast<float>(needed) * 100 : 0;
}

std::string PlayerInfo::GetPlayerExpStr(int exp, int level) const { return OutOf(exp, ExpOf(level)); }

EconomyInfo* PlayerInfo::GetCurLvEconomy() const {
    const PlayerGrade* grade = PlayerGrades().player_grade(level_);
    return grade ? Wallet().GetEconomyInfo(grade->economy_id()) : nullptr;
}

void PlayerInfo::GetGradeUpReward() {
    is_grade_reward_pending_ = false;
    SavePlayerInfo();
}

// Walks down level by level, using up `points`. From level 3 with 20 points, 50 back uses those 20
// and takes 30 from level 2; if that needs 100, the result is level 2 with 70. A walk that ends
// exactly on a border gives the lower level full, not the upper one at 0.
PlayerInfo::Standing PlayerInfo::Back(Standing from, int points) {
    const int start = std::clamp(from.level, 1, TopLevel());
    int size = from.exp == -1 ? ExpOf(start) : from.exp;
    for (int level = start; level > 0; size = ExpOf(--level)) {
        if (points < size) return {level, size - points};
        points -= size;
    }
    // Reached when `points` uses up everything down to level 1; the starting level is then given
    // with no points.
    return {start, 0};
}

PlayerInfo::Standing PlayerInfo::AtStep(int total, int steps, int step) const {
    // At least one point for each step, and no division when `steps` is 0. For 100 points in 8
    // steps it's 12, so step 0 lies 88 back.
    const int each = std::max(steps == 0 ? 0 : total / steps, 1);
    // The last step goes straight to the present state, which takes in the remainder of the
    // division: here 4 points.
    return Back({level_, exp_}, step == steps - 1 ? 0 : std::max(total - each * (step + 1), 0));
}

void PlayerInfo::ForceUpdatePlayerTotalExp(int total) {
    int level = 1;
    // `total` counts from the start of level 1. If levels 1 and 2 need 100 and 150, 300 points
    // give level 3 with 50.
    for (; level < TopLevel() && total >= ExpOf(level); ++level) total -= ExpOf(level);
    const int exp = std::min(total, ExpOf(level));
    if (level < level_ || (level == level_ && exp <= exp_)) return;
    level_ = level;
    exp_ = exp;
    // Called for its effect: it clears the mark and saves, so a level raised this way leaves no
    // reward pending.
    GetGradeUpReward();
}

bool PlayerInfo::AddLevelDev(int) {
    if (level_ >= TopLevel()) return false;
    // Unlike a gain of points, this keeps the points as they are, marks no reward and reports
    // nothing.
    ++level_;
    SavePlayerInfo();
    return true;
}

bool PlayerInfo::MinusLevelDev() {
    if (level_ <= 1) return false;
    --level_;
    return true;
}
