// An event's rewards: which are due, taking them, and what they hold.
#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "engine/base/Settings.h"

using namespace ActivityKinds;

namespace {

// Kinds whose menus pay rewards by rules of their own.
constexpr KindSet kPayingThemselves{kCommonRanks,  kGroupCompetitions, kShops, kChefRoads,
                                    kFlowerMaster, kOvercomeDial,      kMagic, kDriveIn,
                                    kTennisPK,     kDiceParty};

}  // namespace

// For one-reward kinds and the dice party the first reward taken is the final one. Shops have no
// final reward. Gifts of sub-chapters are left out here; IsGotAllReward() asks for them too.
bool ActivityInfo::IsGotFinalReward() const {
    if (Is({kOneRewardOnly, kDiceParty})) return IsAnyRewardGot();
    return !Is(kShops) && reward_got_count_ >= GetObjectiveSize();
}

// Stricter than IsGotFinalReward(): a branch party also needs its sub-chapters' gifts, and a dice
// party needs a reward for every objective.
bool ActivityInfo::IsGotAllReward() const {
    if (Is(kOneRewardOnly)) return IsAnyRewardGot();
    return !Is(kShops) && reward_got_count_ >= GetObjectiveSize() && IsBranchPartySubChapterGiftsAllGot();
}

// Looks at whether something is still untaken, not at whether it is due. CanGetNormalReward() adds
// that test.
bool ActivityInfo::IsUnGetReward() const {
    if (!IsAlive() || Is({kPropLevels, kShops, kCommonRanks, kDiceParty})) return false;
    return Is(kOneRewardOnly) ? !IsAnyRewardGot() : !IsCurProgressRewardGot();
}

bool ActivityInfo::CanGetNormalReward() const {
    // The last objective is left to CanGetFinalReward(), so that one reward is not offered in both
    // ways.
    if (!IsUnGetReward() || IsCurProgressFinalFulfil()) return false;
    // In a dining party, players who go on past a reward can take it later; in other events, only when they
    // have just reached it.
    return IsCurProgressFulfil() || (Is(kDiningParty) && GetCurProgressOverIndex() >= 0);
}

// A normal reward already requires a live event through IsUnGetReward(), while a sub-chapter's
// gift needs the check here.
bool ActivityInfo::CanGetReward() const {
    if (Is(kPayingThemselves)) return false;
    return CanGetFinalReward() || CanGetNormalReward() || (IsAlive() && CanGetBranchPartySubChapterGift());
}

// With ahead set, this asks whether one more point would win: at progress 4 and a next objective
// of 5 the answer is true. The match must be exact, so progress beyond the objective does not
// count.
bool ActivityInfo::CanGetOvercomeDialReward(bool ahead) const {
    return progress_ + (ahead ? 1 : 0) == row_->objective(reward_got_count_);
}

// Objectives still ahead are shown and passed ones are not. One that has just been reached stays
// until the player chooses to go on, which sets is_continue_.
bool ActivityInfo::CanRewardShow(int index) const {
    const int objective = row_->objective(index);
    return is_started_ && (objective == progress_ ? !is_continue_ : objective > progress_);
}

// Takes one reward per call, even when several are due. The result is also false when the final
// reward leads to quiz questions, although the reward has by then been counted and saved, so false
// does not prove that nothing was taken.
bool ActivityInfo::GetReward() {
    if (!CanGetReward()) return false;
    Settings::Batch batch;
    // Several objectives may have been passed: in a collection, or by a player who went on past a reward.
    const bool has_more =
        Is({kPlainGoods, kLongCollects, kTreasureChest, kWinningStreak, kPerfectColoring, kParties}) &&
        reward_got_count_ < GetLastRewardIndex();
    // The last objective may be fulfilled while earlier rewards still wait. With six rewards and
    // three taken, 3 < 5 means there are more, so the event must not end yet. With five taken,
    // this one is final.
    const bool is_final = CanGetFinalReward() && !has_more;
    // Has to come before the count goes up, because GetActivityProgress() adds the reward being
    // taken itself.
    if (CanGetFinalReward() || Is({kPlainGoods, kParties, kTreasureChest})) HandleFeatureActivtyProgress();

    const int count = ++reward_got_count_;
    if (ChapterInfo* chapter = IsBigParty() ? GetSinglePartyChapter() : nullptr)
        chapter->SynchChapterPhotoCurRewardInfo(count);
    ResetLovePrograss();
    const bool asks_questions = is_final && HasQuizQuestion();
    // An event with questions to ask stays open here, as ending it now would come before the
    // player has answered.
    if (!asks_questions) EndAfterReward(is_final);
    Save();
    if (asks_questions) return false;
    // The count now includes this reward, so its value is at count - 1. The list of values may be
    // shorter than the rewards, and later ones then change nothing.
    if (count <= static_cast<int>(row_->values().size())) User().UpdateActivityValue(row_->value(count - 1));
    return true;
}

// Only the first branch that fits runs. Photo and adventure parties stay open after their final
// reward and do not go on to the time checks below. For kLevels any reward ends the event, and a
// branch party decides by its own check.
void ActivityInfo::EndAfterReward(bool is_final) {
    if (IsBranchParty()) {
        CheckBranchPartyEnd();
    } else if (is_final || Is(kLevels)) {
        if (!Is({kPhotoParties, kAdventureParty})) EndActivity();
    } else if (!IsRunning()) {
        EndLife(false);
    } else if (IsTimeOut()) {
        RunOut();
    }
}

// --- What rewards hold

RewardInfo* ActivityInfo::GetRewardInfo(int index) const {
    // The row may hold more objectives than rewards or the other way round, so the shorter list
    // sets the limit. Null for -1 lets callers pass GetCurProgressOverIndex() unchecked when
    // nothing has been reached.
    const bool exists = index >= 0 && index < std::min(GetObjectiveSize(), row_->reward_size());
    return exists ? FindReward(row_->reward_id(index)) : nullptr;
}

// A sub-chapter's waiting gift goes before the rewards of the main objectives.
RewardInfo* ActivityInfo::GetCurRewardInfo() const {
    const ChapterInfo* branch = GetBranchPartyGiftSubChapter();
    return branch ? branch->GetRewardInfo() : GetRewardInfo(GetCurProgressOverIndex());
}

// Shows the next reward to aim for, unless a gift is waiting or no reward is left; then it shows
// the current one.
RewardInfo* ActivityInfo::GetCurRewardInfoExt() const {
    return CanGetBranchPartySubChapterGift() || GetNextRewardIndex() < 0 ? GetCurRewardInfo()
                                                                         : GetNextRewardInfo();
}

RewardInfo* ActivityInfo::GetCurProgressRewardInfo() const {
    return IsCurProgressRewardGot() ? nullptr : GetRewardInfo(GetCurProgressOverIndex());
}

RewardInfo* ActivityInfo::GetCurOvercomeDialReward() const {
    return IsOvercomeDialActive() ? GetCurProgressRewardInfo() : nullptr;
}

const RewardInfo* ActivityInfo::GetDialPrize() const {
    constexpr size_t kPlace = 2;
    // The third entry of custom_list is an index into the row's rewards, not a reward id, so it
    // goes through reward_id(). A shorter list means that there is no prize.
    return Is(kOvercomeDial) && custom_list.size() > kPlace ? FindReward(row_->reward_id(custom_list[kPlace]))
                                                            : nullptr;
}

// A missing reward counts as 0 here and in the lookups below, or as null or an empty list where
// those are returned, so menus may ask for any index.
int ActivityInfo::GetRewardGem(int index) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardGem() : 0;
}

int ActivityInfo::GetRewardCoin(int index) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardCoin() : 0;
}

int ActivityInfo::GetRewardPropSize(int index) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardPropsSize(false) : 0;
}

int ActivityInfo::GetRewardPropId(int index, int prop) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardPropId(prop, false) : 0;
}

int ActivityInfo::GetRewardPropNum(int index, int prop) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardPropNum(prop, false) : 0;
}

FunctionPropInfo* ActivityInfo::GetRewardProp(int index, int prop) const {
    const RewardInfo* reward = GetRewardInfo(index);
    return reward ? reward->GetRewardProp(prop, false) : nullptr;
}

FunctionPropInfo* ActivityInfo::GetCurRewardProp(int prop) const {
    return GetRewardProp(GetCurProgressOverIndex(), prop);
}

FunctionPropInfo* ActivityInfo::GetCurRewardEnergyProp() const {
    const RewardInfo* reward = GetRewardInfo(GetCurProgressOverIndex());
    return reward ? reward->GetRewardEnergyProp() : nullptr;
}

std::vector<int> ActivityInfo::GetCurRewardPropsIds() const {
    const RewardInfo* reward = GetRewardInfo(GetCurProgressOverIndex());
    return reward ? reward->static_reward()->reward_prop_ids() : IntList();
}

std::vector<int> ActivityInfo::GetCurRewardPropsNum() const {
    const RewardInfo* reward = GetRewardInfo(GetCurProgressOverIndex());
    return reward ? reward->static_reward()->reward_prop_nums() : IntList();
}

// Rewards of the main objectives come first, then those of a branch party's sub-chapters. Missing
// ones are dropped at the end, which is why the totals below can use each pointer without a check.
std::vector<RewardInfo*> ActivityInfo::AllRewards() const {
    std::vector<RewardInfo*> rewards;
    for (int index = 0; index < GetObjectiveSize(); ++index) rewards.push_back(GetRewardInfo(index));
    if (IsBranchParty())
        for (const ChapterInfo* branch : GetBranchPartySubChapters())
            rewards.push_back(branch->GetRewardInfo());
    std::erase(rewards, nullptr);
    return rewards;
}

int ActivityInfo::GetTotalRewardGem() const {
    int gems = 0;
    for (const RewardInfo* reward : AllRewards()) gems += reward->GetRewardGem();
    return gems;
}

// Adds to what the lists already hold and does not clear them. The two run in parallel: ids {7}
// and nums {2}, with a reward of one 7 and three 9s, become {7, 9} and {3, 3}.
void ActivityInfo::GetTotalRewardProps(std::vector<int>& ids, std::vector<int>& nums) const {
    for (const RewardInfo* reward : AllRewards()) {
        const StaticReward& row = *reward->static_reward();
        for (int index = 0; index < row.reward_props_size(); ++index) {
            const size_t at = std::find(ids.begin(), ids.end(), row.reward_prop_id(index)) - ids.begin();
            if (at == ids.size()) ids.push_back(row.reward_prop_id(index));
            // Gives a newly added id a count of 0 before the sum below, and keeps nums as long as
            // ids.
            nums.resize(ids.size());
            nums[at] += row.reward_prop_num(index);
        }
    }
}

int ActivityInfo::GetSinglePartyRewardNums(bool of_dice_board) const {
    int props = 0;
    // The dice board has a single final reward, looked up by a constant. It has not been through
    // the filter in AllRewards(), hence the null check in the loop.
    for (const RewardInfo* reward :
         of_dice_board ? std::vector{FindReward(ConstantValue(ConstantId::kDiceBoardFinalReward))}
                       : AllRewards())
        if (reward) props += reward->GetRewardPropsSize(true);
    return props;
}
