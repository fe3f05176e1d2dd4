// When the player may be asked to follow the game on the social network, or to share something there.
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"

namespace {

constexpr int kPassed = 0;  // a level's result, as it is reported

}  // namespace

void Prompts::ReadFacebookRewardInfo() {
    is_facebook_reward_got_ = Records().GetBoolRecord(RecordId::kFollowRewarded);
}
void Prompts::SaveFacebookRewardInfo() {
    Records().SetBoolRecord(RecordId::kFollowRewarded, is_facebook_reward_got_);
}

// Claims the reward: true the first time, false from then on. The flag is set and stored before
// the caller learns of it, so the caller must hand out the reward when it gets true; asking again
// won't help.
bool Prompts::GetFacebookReward() {
    if (is_facebook_reward_got_) return false;
    is_facebook_reward_got_ = true;
    SaveFacebookRewardInfo();
    return true;
}

// The day limit is exclusive: at a limit of 5 the button can show with 4 login days and is gone
// with 5.
bool Prompts::CheckFacebookBtn() const {
    return !Channel().IsChinaChannel() && !User().is_business_ && !is_facebook_reward_got_ &&
           User().game_login_days_ <
               OnlineOrConstant(OnlineId::kFollowButtonLastDay, ConstantId::kLoginPromptDays);
}

bool Prompts::CheckFacebookFollowMenu() const {
    // Self-account China channels need the social follow switch, unless is_dev_ is set.
    if (Channel().IsSelfAccountChinaChannel() && !User().is_enable_social_follow_ && !User().is_dev_)
        return false;
    if (Channel().IsGooglePCChannel() || is_facebook_reward_got_ || User().is_facebook_follow_shown_)
        return false;
    if (User().game_login_days_ >=
        OnlineOrConstant(OnlineId::kFollowMenuLastDay, ConstantId::kFollowPromptDays))
        return false;
    const int needed = OnlineOrConstant(OnlineId::kFollowMenuLevels, ConstantId::kFollowPromptCount);
    const FeatureInfo* results = Growth().feature(FeatureId::kLevelEnd);
    // Counts the level ends with the result kPassed, from day 0 to the current login day. Without
    // the feature the count is 0.
    const int passed = results ? results->GetFeatureDataParamCount({0, User().game_login_days_},
                                                                   {{ParamId::kLevelResult, kPassed}})
                               : 0;
    // -1 turns the menu off and needs its own check, as every count is above -1. With 3 needed, 2
    // passed levels give false and 3 give true; with 0 needed, no level has to be passed.
    return needed != -1 && passed >= needed;
}

// Unlike the follow button, sharing stays possible after the reward was claimed.
bool Prompts::CanShowFacebookShare() const {
    return !Channel().IsChinaChannel() && !User().IsCnAreaUser() && !User().is_business_;
}

bool Prompts::CanTriggeFacebookMenu(bool log) const {
    return PlayerLists::GetGrowthStrategyList()->CanHandleStrategyTag(StrategyId::kFacebookPop, log, false);
}
bool Prompts::TriggerFacebookMenu() {
    return PlayerLists::GetGrowthStrategyList()->HandleStrategyTag(StrategyId::kFacebookPop, {});
}
