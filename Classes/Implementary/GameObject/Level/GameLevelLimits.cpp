/*
 * Tells what the current play has to reach and how much time or how many guests remain, and ends
 * the play once that limit is used up. Most answers come from the played level at the current
 * grade and fall back to 0, null or an empty string when nothing is played. TickLevelLimit runs
 * the clock down and, at zero, calls CheckLevelOver on each tick, which ends the level at once or
 * after a short delay. CheckLevelResult works only in the over state: it waits for busy orders,
 * closes the score and then decides between success and failure.
 */
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/LevelStage.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/layout/Layout.h"

// --- The objective

bool GameLevel::IsLevelObjectiveTurover() const { return GetLevelObjectiveType() == kObjectiveTurnover; }
bool GameLevel::IsLevelObjectiveLove() const { return GetLevelObjectiveType() == kObjectiveFee; }
bool GameLevel::IsLevelObjectiveDish() const { return GetLevelObjectiveType() == kObjectiveFood; }
bool GameLevel::IsLevelObjectiveCombo() const { return GetLevelObjectiveType() == kObjectiveCombo; }

// The objective as the second half of a counter, such as "/120" for an objective of 120. Type 0
// means no objective and gives an empty string, without a lone slash.
std::string GameLevel::GetLevelObjectiveProgressStr() const {
    return GetLevelObjectiveType() == 0 ? std::string() : "/" + GetLevelObjectiveStr();
}

const StaticRes* GameLevel::GetLevelObjectiveIconRes() const {
    return played() ? played()->GetObjectiveIconRes(grade()) : nullptr;
}

const StaticRes* GameLevel::GetLevelCoinRes() const {
    constexpr int kPlainCoin = 20005;
    // level_ is tested first because level_info() is null without it. Other than on mainline
    // levels, or without a current map, the plain coin is used.
    const MapInfo* city =
        level_ && level_info()->IsMainlineLevel() ? PlayerLists::GetMapList()->GetCurMap() : nullptr;
    return city ? city->GetMapCoinIcon() : FindRes(kPlainCoin);
}

// Returns true when a further mark was reached, even if there is no HUD to show it. ReachNextMark
// isn't asked once the level counts as won.
bool GameLevel::CheckHardLevelReward() {
    if (is_level_state_success() || !score_.ReachNextMark()) return false;
    if (!Hud()) return true;
    Hud()->RefreshHardLevelReward(score_.mark);
    Hud()->RefreshCurObjective();
    return true;
}

// --- The limit

int GameLevel::GetLevelLimitType() const { return played() ? played()->GetLimitType(grade()) : 0; }
float GameLevel::GetLevelLimit() const { return played() ? played()->GetLimit(grade()) : 0; }
bool GameLevel::IsLevelDurationLimit() const { return GetLevelLimitType() == kLimitDuration; }
bool GameLevel::IsLevelGuestLimit() const { return GetLevelLimitType() == kLimitGuests; }

int GameLevel::GetCurLevelLimitCount() const {
    if (!IsLevelDurationLimit()) return guests_left_;
    // Hard levels count up and the others count down: with a limit of 60 and 45 seconds left, a
    // hard level gives 15 and another gives 45. The cast drops fractions, so 9.8 reads as 9.
    return static_cast<int>(IsHardLevel() ? GetLevelLimit() - time_left_ : time_left_);
}

// The -1 marks a limit of another type, so that it can't be mistaken for a count that has reached
// 0.
int GameLevel::GetCurLevelLimitCountByType(int limit_type) const {
    return limit_type == GetLevelLimitType() ? GetCurLevelLimitCount() : -1;
}

std::string GameLevel::GetLevelLimitStr() const {
    if (IsLevelDurationLimit()) return Utils::toStringForTime00Int(GetCurLevelLimitCount());
    return IsLevelGuestLimit() ? std::to_string(guests_left_) : std::string();
}

float GameLevel::GetLevelLimitProgress() const {
    const float limit = GetLevelLimit();
    // Percentage of the time already used, for hard levels with a clock only: a limit of 60 with
    // 45 left gives 25. The test for a positive limit prevents a division by zero.
    return IsLevelDurationLimit() && IsHardLevel() && limit > 0 ? (limit - time_left_) / limit * 100 : 0;
}

std::string GameLevel::GetLevelLimitForCoolDownTime() const {
    return played() ? played()->GetLimitForCoolDownTime(grade()) : std::string();
}
std::string GameLevel::GetLevelLimitForGuestNum() const {
    return played() ? played()->GetLimitForGuestNum(grade()) : std::string();
}
const StaticRes* GameLevel::GetLevelLimitIconRes() const {
    return played() ? played()->GetLimitIconRes(grade()) : nullptr;
}
const StaticRes* GameLevel::GetLevelLimitIconResBig() const {
    return played() ? played()->GetLimitIconResBig(grade()) : nullptr;
}

bool GameLevel::IsNoLimit() const {
    return !mini_game_ &&
           PlayerLists::GetLevelList()->pass_num < ConstantValue(ConstantId::kPassesWithoutLimit);
}

bool GameLevel::IsFullfilLevelLimit() const {
    // Having no guests left to come isn't enough, as those already here may still have open
    // orders.
    if (IsLevelGuestLimit()) return guests_left_ <= 0 && Orders().IsAllPosMissionOver();
    return IsLevelDurationLimit() && time_left_ <= 0;
}

bool GameLevel::IsLevelDurationLimitSoon(float extra, bool time_only) const {
    constexpr float kShareWalked = 0.6f, kLeastServiceSecs = 1.6f;
    if (!IsLevelDurationLimit()) return false;
    // Seconds that a guest needs to cross 0.6 of the editor width. The speed is raised to at least
    // 1, so a zero constant can't cause a division by zero.
    const float walk = kShareWalked * kEditorSize.x /
                       static_cast<float>(std::max(ConstantValue(ConstantId::kGuestWalkSpeed), 1));
    const float room = time_left_ - extra;
    // Compares how many walks fit into the remaining time with the number of orders. With a walk
    // of 4 seconds and 12 seconds of room, 3 walks fit, so 3 or more orders already make the
    // answer true. Callers that pass time_only skip this test.
    if (!time_only && room / walk <= static_cast<float>(Orders().GetPosTypeMissionsNum())) return true;
    // A guest must have time to walk in and 1.6 seconds to be served; with a walk of 4 seconds,
    // less than 5.6 seconds of room is too little.
    return time_left_ <= 0 || room < walk + kLeastServiceSecs;
}

void GameLevel::TickLevelLimit(float dt) {
    constexpr float kWarningSecs = 10;
    if (!IsLevelDurationLimit()) return;
    // After a revive, the clock waits for the first guest. It doesn't if nobody is on the way, as the time
    // may be too short for a walk.
    if (limit_held_ && Orders().GetPosTypeMissionsNum() > 0) return;
    // Tested before the subtraction, so a clock that reaches zero in this tick is acted on in the
    // next one.
    if (time_left_ <= 0) {
        CheckLevelOver();
        return;
    }
    // The clock stands still while the sugar booster lasts. Clamping at 0 keeps negative times out
    // of the displayed count.
    if (!Boosters().IsSugarDuration()) time_left_ = std::max(time_left_ - dt, 0.f);
    if (time_left_ < kWarningSecs && Hud()) Hud()->StartLevelLimitTips();
}

// A true result means that the limit is used up, not that the level has ended, since LevelOver may
// still be a second away.
bool GameLevel::CheckLevelOver() {
    constexpr float kFlightSecs = 1;
    if (!running_ || IsResultRunning()) return false;
    // Comes before the test of the limit, because the stage is closed while some time remains,
    // just too little for another guest.
    if (IsLevelDurationLimitSoon(0, true)) LevelStage::Current().LevelClose();
    if (!IsFullfilLevelLimit()) return false;
    if (!IsLevelDurationLimit() || !(IsLevelObjectiveLove() || IsLevelObjectiveDish())) {
        // Guest limits, and timed levels whose objective is neither hearts nor dishes, have
        // nothing to wait for.
        LevelOver();
    } else if (!std::exchange(is_over_due_, true)) {
        // The last hearts and dishes are still in the air.
        if (CurrentScreen()) CurrentScreen()->LockUi("GameLevel::CheckLevelOver");
        // The ticks keep calling while the time is at zero, and is_over_due_ lets only the first
        // call start this delay. The callback clears the flag first, so that a level which was
        // paused in the meantime can start a new delay afterwards.
        Later(kFlightSecs, [this] {
            is_over_due_ = false;
            if (!running_) return;
            if (!paused_) return LevelOver();
            // The player has paused since the time ran out. The level ends after the pause, as orders that
            // stand still would hold up the result.
            if (CurrentScreen()) CurrentScreen()->UnlockUi("GameLevel::CheckLevelOver");
        });
    }
    return true;
}

bool GameLevel::CheckLevelResult() {
    constexpr float kRetrySecs = 2;
    if (!is_level_state_over()) return false;
    // Busy orders postpone the decision by 2 seconds at a time. Each retry starts from the top, so
    // it does nothing if the level has left the over state.
    if (Orders().IsCurMissionsBusy()) {
        Later(kRetrySecs, [this] { CheckLevelResult(); });
        return false;
    }
    CloseScore();
    // A hard level that gets here counts as a success whatever the objective says.
    if (IsFullfilLevelObjective() || IsHardLevel())
        LevelSuccess();
    else
        LevelFaild(false);
    return true;
}

// True only while a normal level could go on although its objective is met: time remains, guests
// are still to come, or orders are waiting. The gate level from the constants must exist and have
// been passed.
bool GameLevel::CheckPopTheEndEntry() const {
    if (IsHardLevel() || IsPlayOver() || !IsFullfilLevelObjective()) return false;
    const LevelInfo* gate =
        PlayerLists::GetLevelList()->level(ConstantValue(ConstantId::kEndLevelEntryLevel));
    if (!gate || !gate->IsLevelOncePass()) return false;
    if (IsLevelDurationLimit()) return time_left_ > 0;
    FoodMissionCollection::Missions waiting;
    Orders().GetRunningWaitingMissions(waiting);
    return IsLevelGuestLimit() && (guests_left_ > 0 || !waiting.empty());
}
