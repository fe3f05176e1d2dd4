/*
 * Counts days signed in and compares them with milestones built from two constant lists.
 * increaseOneProgress adds a day and returns a milestone that is due; the caller pays it, marks it
 * with GetDaySignLongTermReward and saves. Marking looks the milestone up again from the count, so
 * the count mustn't change in between. A finished cycle is cleared when the record is loaded, not
 * when its last reward is taken.
 */
#include "Implementary/Data/Dynamic/System/Daily/DaySignLongTermList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(DaySignLongTermList)

namespace {

constexpr size_t kMilestones = 4;
constexpr int kCycleDays = 30;

}  // namespace

RewardInfo* DaySignLongTermInfo::GetRewardInfo() const {
    return PlayerLists::GetRewardList()->reward(reward_id);
}

DaySignLongTermList::DaySignLongTermList() : StoredList(RecordId::kDaySignLongTerm) {}

void DaySignLongTermList::Load() {
    IntList days, rewards;
    Constants().constant_value_vector(ConstantId::kLongSignDays, days);
    Constants().constant_value_vector(ConstantId::kLongSignRewards, rewards);
    // The lists are paired by index and the shorter one sets the limit: with 4 day counts but 3
    // rewards there are 3 milestones.
    for (size_t index = 0; index < std::min({days.size(), rewards.size(), kMilestones}); ++index)
        milestones_.push_back({.days = days[index], .reward_id = rewards[index]});
    LoadDaySignLongTermInfo();
}

void DaySignLongTermList::Forget() {
    milestones_.clear();
    count_ = 0;
}

void DaySignLongTermList::LoadDaySignLongTermInfo() {
    Reset();
    RecordFields fields(Stored());
    fields.Int(count_);
    for (DaySignLongTermInfo& milestone : milestones_) fields.Flag(milestone.is_collected);
    // Both conditions are needed: at 30 days with a reward still uncollected the cycle stays, so
    // that the reward isn't lost.
    if (count_ >= kCycleDays && std::ranges::all_of(milestones_, &DaySignLongTermInfo::is_collected)) Reset();
}

void DaySignLongTermList::SaveDaySignLongTermInfo() {
    RecordFields fields;
    fields.Int(count_);
    for (const DaySignLongTermInfo& milestone : milestones_) fields.AddFlag(milestone.is_collected);
    Store(fields.Finish());
}

void DaySignLongTermList::Reset() {
    count_ = 0;
    for (DaySignLongTermInfo& milestone : milestones_) milestone.is_collected = false;
}

const DaySignLongTermInfo* DaySignLongTermList::long_sign_info(int index) const {
    return index >= 0 && index < std::ssize(milestones_) ? &milestones_[index] : nullptr;
}

int DaySignLongTermList::getActiveRewardIndex(int count) const {
    for (int index = 0; index < std::ssize(milestones_); ++index)
        if (milestones_[index].IsReachProgress(count) && !milestones_[index].is_collected) return index;
    return -1;
}

// Counts first, so a milestone reached by this very day is returned at once. An older uncollected
// one comes before it.
const DaySignLongTermInfo* DaySignLongTermList::increaseOneProgress() {
    ++count_;
    return noGetRewardInfo();
}

void DaySignLongTermList::GetDaySignLongTermReward() {
    if (const int index = getActiveRewardIndex(count_); index >= 0) milestones_[index].is_collected = true;
}

// Matches the exact day: a milestone of 7 days is returned at a count of 7, but no longer at 8.
const DaySignLongTermInfo* DaySignLongTermList::getLongTermInfo_assignRewardInstantly() const {
    for (const DaySignLongTermInfo& milestone : milestones_)
        if (milestone.days == count_ && milestone.is_collected) return &milestone;
    return nullptr;
}

// Marks the reached milestones without paying them. Each pass marks one, so the loop ends. A lower
// count doesn't clear flags that are already set.
void DaySignLongTermList::SetDaySignLongNums(int count) {
    count_ = count;
    while (noGetRewardInfo()) GetDaySignLongTermReward();
    SaveDaySignLongTermInfo();
}
