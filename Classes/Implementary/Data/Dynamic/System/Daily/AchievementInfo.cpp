/*
 * Counts progress towards the targets of one table row, and hands out a reward for each target
 * met. Progress runs on across the steps and is not set back when a reward is taken.
 */
#include "Implementary/Data/Dynamic/System/Daily/AchievementInfo.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/StaticAchievementTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsNumber.h"

namespace {

constexpr int kCoinsEarned = 2, kFirstFromOne = 3, kLastFromOne = 7, kPropsOwned = 8;

int InitialProgress(int id) {
    constexpr EGameObjectType kLevelProp = 10;
    // This counter starts with what the player has already unlocked.
    if (id == kPropsOwned) return ShopItems().GetUnlockShopItemNum(kLevelProp);
    return id >= kFirstFromOne && id <= kLastFromOne ? 1 : 0;
}

}  // namespace

AchievementInfo::AchievementInfo(const StaticAchievement* row)
    : row_(row), progress_(InitialProgress(row->id())) {}

void AchievementInfo::Fields(RecordFields& fields) { fields.Int(step_).Int(progress_).Flag(is_done_); }

int AchievementInfo::Target() const { return row_->progress(step_); }
int AchievementInfo::GetRewardValue() const { return row_->reward(step_); }

bool AchievementInfo::UpdateProgress(int amount) {
    // Counting stops once the last target is reached, but the last amount may overshoot it: with a
    // target of 100, 95 + 10 gives 105.
    if (progress_ < row_->progress(row_->progress_size() - 1)) progress_ += amount;
    return IsCurComplete();
}

int AchievementInfo::GetCurReward() {
    if (is_done_ || !IsCurComplete()) return 0;
    const int reward = GetRewardValue();
    // One call pays one step. After the last, step_ stays on it, so Target() still has a valid
    // index.
    if (step_ + 1 < row_->progress_size())
        ++step_;
    else
        is_done_ = true;
    return reward;
}

int AchievementInfo::GetPercent() const {
    // Multiplies in 64 bits, since a large progress times 100 could overflow an int.
    return Target() > 0 ? static_cast<int>(std::min(progress_, Target()) * int64_t{100} / Target()) : 0;
}

std::string AchievementInfo::Number(int value) const {
    return row_->id() == kCoinsEarned ? Utils::toStringFromIntForDigits(value, 3) : std::to_string(value);
}

std::string AchievementInfo::GetProgressStr() const {
    // A progress of 12 with a target of 10 reads "10+ / 10".
    return Number(std::min(progress_, Target())) + (progress_ > Target() ? "+ / " : " / ") + Number(Target());
}

std::string AchievementInfo::GetDescribe() const {
    return Texts().sign_str(row_->describe_id(), Number(Target()));
}
