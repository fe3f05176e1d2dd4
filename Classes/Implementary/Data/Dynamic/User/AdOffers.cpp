/*
 * Decides whether a place in the game may offer a reward video, and runs the growth strategy
 * behind that place. Both paths look the position up in one table, so the table's order must match
 * the position numbers that the header passes in. A position without a strategy is refused by the
 * check and ignored by the run.
 */
#include "Implementary/Data/Dynamic/User/AdOffers.h"

#include "Core/Names/StrategyIds.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/AdsController.h"

namespace {

// Strategy 0 means no offer. `logs` is passed on when the strategy is asked, and a false
// `may_prompt` overrules a caller who would allow the prompt.
struct AdOffer {
    int strategy = 0;
    bool logs = true;
    bool may_prompt = true;
};

// The strategies that decide on videos, indexed by EIncentiveAdPosType. {}: CheckOffer always refuses.
const AdOffer kOffers[] = {{StrategyId::kFreeCoinVideo},
                           {StrategyId::kFreeGemVideo, false},
                           {StrategyId::kSignInVideo},
                           {StrategyId::kLevelRewardVideo},
                           {StrategyId::kEnergyVideo},
                           {StrategyId::kDayWorkVideo},
                           {StrategyId::kFreeGemDoubleVideo},
                           {StrategyId::kFreeGiftVideo, true, false},
                           {StrategyId::kLevelReplayVideo},
                           {StrategyId::kLevelPropVideo},
                           {StrategyId::kFreePropVideo, true, false},
                           {StrategyId::kLevelChanceVideo},
                           {StrategyId::kKitchenLevelUpVideo},
                           {},
                           {},
                           {},
                           {},
                           {StrategyId::kActivityEnergyVideo},
                           {StrategyId::kLevelReviveVideo}};

// Gives null for numbers outside the table and for its empty entries: 13 lies inside but has no
// strategy, 19 lies outside.
const AdOffer* Find(EIncentiveAdPosType position) {
    const bool is_known = position >= 0 && position < static_cast<int>(std::size(kOffers));
    return is_known && kOffers[position].strategy ? &kOffers[position] : nullptr;
}

}  // namespace

void AdOffers::RunOffer(EIncentiveAdPosType position) {
    if (const AdOffer* offer = Find(position))
        PlayerLists::GetGrowthStrategyList()->HandleStrategyTag(offer->strategy, {});
}

bool AdOffers::CheckOffer(EIncentiveAdPosType position, bool may_prompt) {
    const AdOffer* offer = Find(position);
    UserInfo* user = UserInfo::SharedUserInfo();
    // Players without ads, business users and a moment when an ad is already running are refused
    // before the strategy is asked.
    if (!offer || user->is_no_ad_ || user->is_business_ || AdsController::SharedAdsController()->IsAdsNow())
        return false;
    // The ad check runs only if the strategy agrees. The prompt needs the consent of both the
    // caller and the table, so the free gift and free prop places never ask for it.
    return PlayerLists::GetGrowthStrategyList()->CanHandleStrategyTag(offer->strategy, offer->logs, false) &&
           user->IsVideoAdEnable(true, may_prompt && offer->may_prompt);
}

void AdOffers::HandleCNGemsVideo() {
    UserInfo* user = UserInfo::SharedUserInfo();
    ++user->cn_gems_video_count_;
    // The new count is saved at once, so it doesn't depend on a later save.
    user->SaveCNGemsVideoCount();
}
