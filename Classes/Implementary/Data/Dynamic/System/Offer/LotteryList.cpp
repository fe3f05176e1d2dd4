/*
 * Runs the data side of a wheel event: free draws, turns, the time of grace after the end, and the
 * chips of a grand prize. Initialize loads the slots from the constants and the progress from one
 * record. Purchases become tokens, which are kept in the event's custom data and not in that
 * record. DrawSlot chooses a slot by weights that depend on the turns made, and GetStepNums works
 * out how far to run to reach it. The grand prize is looked up afresh on each use.
 */
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"

#include <algorithm>
#include <numeric>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

REGISTER_BUILT(LotteryList)

namespace {

// The role or outfit whose chips the wheel gives.
struct GrandPrize {
    // Without a reward or a prop in it, both pointers stay null; then there are 0 chips, nothing
    // is owned and a reset does nothing.
    GrandPrize() {
        const RewardInfo* reward =
            PlayerLists::GetRewardList()->reward(ConstantValue(ConstantId::kLotteryGrandPrize));
        const FunctionPropInfo* chip = reward ? reward->GetRewardProp(0, false) : nullptr;
        if (!chip) return;
        const int id = reward->static_reward()->object_id();
        if (chip->IsElementRoleChip()) role = PlayerLists::GetRoleList()->role(id);
        if (chip->IsElementClothChip()) cloth = Clothes().role_cloth_infos(id);
    }
    int Chips() const;
    bool IsOwned() const;
    void ResetChips() const;

    RoleInfo* role = nullptr;
    RoleClothInfo* cloth = nullptr;
};

int GrandPrize::Chips() const { return role ? role->chips() : cloth ? cloth->chips() : 0; }
bool GrandPrize::IsOwned() const { return role ? role->IsPurchase() : cloth && cloth->is_status_purchase(); }

void GrandPrize::ResetChips() const {
    if (role) role->ResetRoleChips();
    if (cloth) cloth->ResetClothChips();
}

void Report(int feature, const ActivityInfo* event, GrowthValues values) {
    // Without an event, activity 0 is reported. The values come in as a copy, so the caller's stay
    // as they were.
    values[ParamId::kActivity] = event ? event->GetActivityID() : 0;
    Growth().Report(feature, values);
}

}  // namespace

void LotteryList::Initialize() {
    Clear();
    Constants().constant_value_vector(ConstantId::kLotteryRewards, slots_);
    RecordFields fields(Records().GetStringRecord(RecordId::kLottery));
    Fields(fields);
    free_draws_ = std::max(free_draws_, 0);  // older records have -1 here
    // Set last, because SaveLotteryList writes nothing until then and so can't replace the record
    // with fields that aren't loaded yet.
    is_initialized_ = true;
}

// Used for reading and writing alike, so the order is the layout of the record. is_grace_cut_
// isn't part of it.
void LotteryList::Fields(RecordFields& fields) {
    fields.Int(free_draws_)
        .Int(turns_)
        .Flag(is_first_purchase_)
        .Text(end_date_)
        .Flag(is_tip_shown_)
        .Flag(is_end_reward_shown_);
}

void LotteryList::SaveLotteryList() {
    if (is_initialized_)
        Records().SetStringRecord(RecordId::kLottery,
                                  RecordFields::Write([this](RecordFields& fields) { Fields(fields); }));
}

void LotteryList::ResetLotteryData() {
    // Keeps the cleared progress and the chip reset in one batch.
    const Settings::Batch together;
    is_first_purchase_ = is_tip_shown_ = is_end_reward_shown_ = is_grace_cut_ = false;
    turns_ = 0;
    end_date_.clear();
    // Sets the number and doesn't add to it: free draws left from before are lost.
    Store(free_draws_, ConstantValue(ConstantId::kLotteryFreeDraws));
    GrandPrize().ResetChips();
}

// --- The time of grace

void LotteryList::StartTick(const ActivityInfo* event) {
    if (!event->IsAlive()) return;
    // The end is the event's life date plus its duration in seconds, and the grace methods measure
    // from it.
    end_date_ = Utils::getSystemTimeFormatForDayAddSec(event->life_date(), event->GetDuration());
    // A player who comes back after the time of grace needn't be told that it begins.
    Store(is_tip_shown_, is_tip_shown_ || IsEndLife());
}

// If the event ends more than a day before its time, the clock was set back: there is no time of grace.
void LotteryList::CheckLotteryLife(const ActivityInfo*) {
    // The distance is negative while the end lies ahead. With a day of 86400 seconds, an end 30
    // hours ahead gives -108000 and cuts the grace, while 20 hours ahead gives -72000 and leaves
    // it.
    if (IsAlive() && Utils::getSecondsDistanceDate(end_date_) < -ActivityCalendar::kDay) EndExtendLife();
}

float LotteryList::GetGraceLeftSecs() const {
    if (!IsAlive() || is_grace_cut_) return 0;
    // Grace minus the seconds since the end, never below 0. With a grace of 3600, 1000 seconds
    // after the end leave 2600; 1000 seconds before it the result is 4600, more than the grace
    // itself.
    return static_cast<float>(std::max<int64_t>(
        ConstantValue(ConstantId::kLotteryGraceSecs) - Utils::getSecondsDistanceDate(end_date_), 0));
}

// --- Draws and tokens

void LotteryList::AddFreeLotteryData(int count) { Store(free_draws_, std::max(free_draws_ + count, 0)); }

void LotteryList::CreditPurchase(float price) {
    ActivityInfo* event = Events().GetProgressActivity(ActivityType::kLottery);
    // Once the tip has been shown, purchases earn no tokens. The first-purchase flag survives this
    // early return.
    if (!event || !event->IsAlive() || is_tip_shown_) return;
    const float bonus =
        is_first_purchase_ ? Constants().constant_value_float(ConstantId::kLotteryFirstPurchaseFactor) : 1;
    // The cast drops fractions: a price of 4.99 with 10 tokens per unit and a factor of 2 gives
    // 99.8, so 99 tokens.
    ProductTreasureNums(
        event,
        static_cast<int>(price * static_cast<float>(ConstantValue(ConstantId::kLotteryTokensPerPrice)) *
                         bonus),
        is_first_purchase_);
    // Cleared only after the tokens are credited, since both the bonus and the reported source
    // depend on it.
    SetIsFirstPurchase(false);
}

void LotteryList::ProductTreasureNums(ActivityInfo* event, int tokens, bool is_first_purchase) {
    event->SetCustomData(event->lottery_tokens() + tokens);
    Report(FeatureId::kLotteryTokensGot, event,
           {{ParamId::kLotteryTokenSource, is_first_purchase ? 2 : 1}, {ParamId::kCount, tokens}});
}

void LotteryList::ConsumeTreasureTokens(ActivityInfo* event, int tokens, bool is_single_spin) {
    // Subtracts with no lower limit, so the caller must make sure that the tokens are there.
    event->SetCustomData(event->lottery_tokens() - tokens);
    Report(FeatureId::kLotteryTokensSpent, event,
           {{ParamId::kLotteryTokenSink, is_single_spin ? 0 : 1}, {ParamId::kCount, tokens}});
}

// --- The wheel

RewardInfo* LotteryList::GetRewardInfo(int slot) const {
    // A slot outside the list asks for reward 0, and the methods below cope with a null reward.
    return PlayerLists::GetRewardList()->reward(EntryOr0(slots_, slot));
}

FunctionPropInfo* LotteryList::GetPropInfo(int slot) const {
    const RewardInfo* reward = GetRewardInfo(slot);
    return reward ? reward->GetRewardProp(0, false) : nullptr;
}

LotteryList::RewardType LotteryList::GetRewordType(int slot) const {
    const RewardInfo* reward = GetRewardInfo(slot);
    if (!reward) return kNothing;
    // The order decides for mixed rewards: coins win over gems, and gems over a prop. A slot with
    // a chip and gems is therefore kGems.
    return reward->GetRewardCoin() > 0  ? kCoins
           : reward->GetRewardGem() > 0 ? kGems
           : GetPropInfo(slot)          ? kProp
                                        : kNothing;
}

int LotteryList::GetRewordNums(int slot) const {
    const RewardInfo* reward = GetRewardInfo(slot);
    return reward ? reward->getRewordNums(0) : 0;
}

// Chips that are no longer needed show the gems of their slot.
const StaticRes* LotteryList::GetRewordIcon(int slot) const {
    const RewardType type = GetRewordType(slot);
    if (type == kCoins) return RewardInfo::GetCoinIcon();
    const FunctionPropInfo* prop = GetPropInfo(slot);
    const bool is_chip = prop && (prop->IsElementRoleChip() || prop->IsElementClothChip());
    // The prop is tested before the gems, so a slot holding both shows its prop until the chips
    // are complete.
    if (prop && !(is_chip && IsCollectEnoughChips())) return prop->GetPropRes();
    return type == kGems ? RewardInfo::GetGemIcon() : nullptr;
}

int LotteryList::DrawSlot() const {
    IntList thresholds;
    IntLists tiers;
    Constants().constant_value_vector(ConstantId::kLotteryTierTurns, thresholds);
    Constants().constant_value_vector(ConstantId::kLotteryTierWeights, tiers);
    const auto tier =
        std::ranges::find_if(thresholds, [this](int turns) { return turns < 0 || turns > turns_; });
    // Falls back to slot 0 when no tier fits or the tier has no weights of its own, as it does
    // below when the weights sum to 0.
    if (tier == thresholds.end() || tier - thresholds.begin() >= std::ssize(tiers)) return 0;
    const IntList& weights = tiers[tier - thresholds.begin()];
    const int sum = std::accumulate(weights.begin(), weights.end(), 0);
    if (sum <= 0) return 0;
    int slot = 0;
    // Walks the weights until the draw falls inside one. With 10, 30, 60 and a draw of 35, slot 0
    // takes off 10, and 25 is below 30, so slot 1 wins. A weight of 0 is never chosen. The walk
    // stays inside the list as long as no weight is negative.
    for (int draw = Random::Get().C() % sum; draw >= weights[slot]; ++slot) draw -= weights[slot];
    return slot;
}

int LotteryList::GetStepNums(int from, int to) {
    constexpr int kRing = 16, kLeastSteps = 61;
    // The first step stands on `from` itself, so 61 steps end 60 places further. From 0 that is
    // place 12; to reach 3 takes 7 more, 68 in all. The result lies between 61 and 76 for places 0
    // to 15.
    const int least = (from + kLeastSteps - 1) % kRing;
    return kLeastSteps + (to + kRing - least) % kRing;
}

// --- The grand prize

bool LotteryList::IsPurchaseChips() const { return GrandPrize().IsOwned(); }
int LotteryList::pieces() const { return GrandPrize().Chips(); }
bool LotteryList::IsCollectEnoughChips() const {
    // At least one chip is required, so a constant of 0 doesn't make an empty collection complete.
    return GrandPrize().Chips() >= std::max(ConstantValue(ConstantId::kChipsNeeded), 1);
}

std::string LotteryList::GetChipProcessStr() const {
    constexpr EStringId kChips = 30445;
    return Texts().sign_str(kChips, std::to_string(GrandPrize().Chips()) + "/" +
                                        std::to_string(ConstantValue(ConstantId::kChipsNeeded)));
}

// --- Reports

void LotteryList::HandleFeaturActivityDiceGet(const ActivityInfo* event, int role, int cloth) {
    Report(FeatureId::kLotteryDiceGot, event, {{ParamId::kRole, role}, {ParamId::kCloth, cloth}});
}

// turns_ is reported as it stands at the call, so whether the current spin is included depends on
// when the caller counts it. spin_kind goes into the same parameter that ConsumeTreasureTokens
// fills with 0 for a single spin and 1 otherwise.
void LotteryList::HandleFeaturLotteryProcess(const ActivityInfo* event, int spin_kind, int reward) const {
    Report(FeatureId::kLotteryProgress, event,
           {{ParamId::kLotteryTokenSink, spin_kind},
            {ParamId::kBoardReward, reward},
            {ParamId::kLotteryStep, turns_}});
}
