/*
 * Keeps the state of one chest, from coming into play through being won to paying its reward. The
 * gold kind comes and waits by a growth strategy's time window, which is shared state outside the
 * chest. For it the order is CheckSurpriseChest(), GetChestSuccess(), CheckStartLife(), then
 * GetReward() once the wait is over. CheckStartLife() and AdDecreaseTime() save through the chest
 * list; the other changes of state leave saving to the caller.
 */
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"

#include <algorithm>

#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

namespace {

bool IsGoldWindowOpen() { return Strategies().CheckStrategyTagActive(StrategyId::kGoldChest, false); }
StrategyTag* GoldWindow() { return Strategies().CheckStrategyTag(StrategyId::kGoldChest, false); }
void SaveChests() { Chests().SaveSurpriseChestList(); }

}  // namespace

// The order is the layout of the saved record. The type isn't in it, as the constructor sets it.
void SurpriseChestInfo::Fields(RecordFields& fields) {
    fields.Flag(is_running_).Flag(is_got_).Int(ad_decreases_).Int(life_start_.month).Int(life_start_.day);
    fields.Int(life_start_.hour).Int(life_start_.minute).Int(life_start_.second);
}

void SurpriseChestInfo::ResetChest() {
    is_running_ = is_got_ = false;
    ad_decreases_ = 0;
    // Day 0 is the mark for a wait that hasn't begun; HasLife() tests nothing else.
    life_start_.month = life_start_.day = life_start_.hour = life_start_.minute = life_start_.second = 0;
}

const StaticRes* SurpriseChestInfo::GetChestIcon(bool open) const {
    constexpr int kShut = 20225, kOpen = 20233, kGoldShut = 20226, kGoldOpen = 20228;
    if (TriggerTreasureChest()) return FindRes(open ? kGoldOpen : kGoldShut);
    return FindRes(open ? kOpen : kShut);
}

// --- In play

bool SurpriseChestInfo::CanOpenSurpriseChest() const {
    // False for an ordinary chest, so CheckSurpriseChest() doesn't start one; that takes a direct
    // call of StartSupriseChest().
    return !is_got_ && TriggerTreasureChest() && IsGoldWindowOpen();
}
bool SurpriseChestInfo::CheckGoldStrategy() const { return IsGoldWindowOpen() && !IsChestGot(); }

bool SurpriseChestInfo::CheckSurpriseChest() {
    if (is_running_ || !CanOpenSurpriseChest()) return false;
    // Clears an old wait and its ad, which would otherwise count for the new chest.
    ResetChest();
    StartSupriseChest();
    return true;
}

// --- The wait

void SurpriseChestInfo::CheckStartLife() {
    if (!TriggerTreasureChest() || HasLife()) return;
    const Settings::Batch together;
    life_start_ = DetailTimeInfo();
    // The time left is measured by the strategy's window, so the window must start afresh with the
    // wait. The date stored above merely marks that the wait has begun.
    if (StrategyTag* window = GoldWindow()) window->ResetActive();
    SaveChests();
}

float SurpriseChestInfo::GetLifeLeftSecs() const {
    const StrategyTag* window = GoldWindow();
    // Each ad takes off four hours: 36000 s left in the window become 21600 s after one. The
    // result can fall below 0, and without a window it is 0; the callers treat both as over.
    return window ? window->GetActiveLeftSecs() - static_cast<float>(GetChestAdDecreaseTime() * ad_decreases_)
                  : 0;
}

std::string SurpriseChestInfo::GetCurLeftTimeStr() const {
    const float left = GetLifeLeftSecs();
    if (left <= 0) return {};
    // Drops the fraction, so the last part of a second shows as "00:00:00" rather than empty text.
    const int secs = static_cast<int>(left);
    char text[40];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", secs / 3600, secs / 60 % 60, secs % 60);
    return text;
}

std::string SurpriseChestInfo::GetCurLeftTimeStr2() const {
    const float left = GetLifeLeftSecs();
    return left > 0 ? Texts().time_str(left, false) : "";
}

bool SurpriseChestInfo::AdDecreaseTime() {
    // With is_economy_free_ set, the limit of one falls away and further calls take off four more
    // hours each.
    if (ad_decreases_ > 0 && !User().is_economy_free_) return false;
    ++ad_decreases_;
    SaveChests();
    return true;
}

// --- What is in it

int SurpriseChestInfo::GetRewardId() const {
    constexpr int kGoldReward = 416;
    if (TriggerTreasureChest()) return kGoldReward;
    constexpr struct {
        int below, first, count;
    } kShares[] = {{15, 403, 5}, {40, 408, 6}, {50, 414, 1}, {80, 415, 1}};
    // Draws 0 to 79, so the shares are 15, 25, 10 and 30 of 80. A draw of 20 falls below 40 and
    // picks one of 408 to 413. The last bound must equal the divisor, or the search could find no
    // share and its result couldn't be read.
    const int draw = Random::Get().C() % 80;
    const auto& share =
        *std::ranges::find_if(kShares, [draw](const auto& each) { return draw < each.below; });
    return share.count > 1 ? share.first + Random::Get().C() % share.count : share.first;
}

RewardInfo* SurpriseChestInfo::GetRewardInfo() const {
    return IsChestGot() ? PlayerLists::GetRewardList()->reward(GetRewardId()) : nullptr;
}

bool SurpriseChestInfo::GetReward(Callback done) {
    // Copies the type instead of holding `this`, so the callback doesn't depend on the chest still
    // being there.
    const auto take = [type = type_] { Chests().TakeOpened(type); };
    // The reward is drawn once here and handed on; asking again could give another. If nothing is
    // paid, `done` is run below so that the caller isn't left waiting.
    if (Economy().GetSurpriseChestReward(this, GetRewardInfo(), done, take)) return true;
    Run(done);
    return false;
}
