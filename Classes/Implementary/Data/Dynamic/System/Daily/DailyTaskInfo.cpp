/*
 * Keeps the progress and the drawn reward of a single task and turns them into a stored text and
 * back. What depends on the kind of task is mostly left to DayWorkRules, with the table row as the
 * input. Amounts earned within a level gather in a separate counter until HandleTemporaryProgress
 * adds them; that counter is not stored, so a restart in mid-level loses it.
 */
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskInfo.h"

#include <algorithm>
#include <utility>

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkRules.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Shared/Tools/RecordFields.h"

using namespace DayWorkKind;

namespace {

constexpr RecordForm kTaskForm{.prefix = "(", .suffix = ")"};

}  // namespace

void DailyTaskInfo::Reset(const StaticDayWork* row) {
    row_ = row;
    reward_ = DayWorkRules::DrawReward(*row);
    progress_ = 0;
    is_reward_got_ = false;
}

std::string DailyTaskInfo::Serialize() const {
    RecordFields fields(kTaskForm);
    // Deserialize reads the values by position, so both methods have to keep the same order. A
    // reward of 0 means that none was drawn.
    fields.AddInt(row_->id()).AddInt(progress_).AddInt(reward_ ? reward_->static_reward()->id() : 0);
    return fields.AddFlag(is_reward_got_).AddFlag(has_refreshed_).Finish();
}

Ref<DailyTaskInfo> DailyTaskInfo::Deserialize(std::string_view text) {
    RecordFields fields(text, kTaskForm);
    const StaticDayWork* row = StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_daywork(fields.NextInt());
    if (!row) return nullptr;
    Ref<DailyTaskInfo> task = Make<DailyTaskInfo>(row);
    task->progress_ = fields.NextInt();
    // The constructor has already drawn a reward; the stored one replaces it, so that loading
    // doesn't change what the player was promised. If this gives null, GetRewardInfo draws again.
    task->reward_ = PlayerLists::GetRewardList()->reward(fields.NextInt());
    fields.Flag(task->is_reward_got_).Flag(task->has_refreshed_);
    return task;
}

int DailyTaskInfo::GetProgressMax() const { return row_->progress_param(); }

int DailyTaskInfo::UpdateProgress(int amount) {
    // Stops at the goal: 8 of 10 plus 5 gives 10. There is no lower bound, so `amount` should not
    // be negative.
    return progress_ = std::min(progress_ + amount, GetProgressMax());
}

bool DailyTaskInfo::IsMeetExtraCondition() const {
    const EDayWorkLogicType kind = row_->logic_type();
    const bool applies = IsEnableTemporaryProgress() || kind == kKey || kind == kCoins;
    // The condition binds only rows that set it, and only the kinds played in levels, keys and
    // coins. For these, the player's current chapter has to be the last one of the level list.
    if (!applies || !row_->progress_extra_condition()) return true;
    return PlayerLists::GetChapterList()->GetCurProgressChapter() ==
           PlayerLists::GetLevelList()->GetLastChapter();
}

bool DailyTaskInfo::CheckLimit(EDayWorkLogicType kind, int key) const {
    return DayWorkRules::IsExactly(*row_, kind, key);
}

bool DailyTaskInfo::IsEnableTemporaryProgress() const {
    constexpr EDayWorkLogicType kInLevel[] = {kDish, kLove, kMainFood, kCombo, kOrder, kDrink};
    return std::ranges::count(kInLevel, row_->logic_type()) > 0;
}

bool DailyTaskInfo::HandleTemporaryProgress() {
    if (temporary_progress_ == 0) return false;
    // The counter is emptied in the same step as it is read, so a second call adds nothing.
    UpdateProgress(std::exchange(temporary_progress_, 0));
    return true;
}

RewardInfo* DailyTaskInfo::GetRewardInfo() {
    // A reward drawn here is kept, so later calls return the same one; the caller still has to
    // save it. The result may be null if the draw gave none.
    if (!reward_) reward_ = DayWorkRules::DrawReward(*row_);
    return reward_;
}

bool DailyTaskInfo::IsNoLimit() const {
    // Clothes need the dressing tutorial rather than a suitable level, so DayWorkRules isn't asked
    // about them.
    const bool needs_wardrobe = row_->logic_type() == kClothBought || row_->logic_type() == kClothWorn;
    return needs_wardrobe ? User().IsPassTutor(TutorId::kDressUp) : DayWorkRules::IsAchievable(*row_);
}

LevelInfo* DailyTaskInfo::GetWorkLevel(int& page) const {
    MapList& maps = *PlayerLists::GetMapList();
    LevelInfo* reached = PlayerLists::GetLevelList()->GetCurProgressLevel();
    const auto or_reached = [reached](LevelInfo* level) { return level ? level : reached; };
    const int key = row_->progress_id();
    // The page is chosen for all kinds, also for clothes, where the result is null and the page
    // alone tells where to go.
    DayWorkRules::ChoosePage(*row_, page);
    switch (row_->logic_type()) {
        case kDish:
            // With the extra condition, progress depends on the chapter reached, so the player is
            // sent to the current level rather than to the last one with a dish goal.
            return row_->progress_extra_condition() ? reached : or_reached(maps.GetLastDishLevel());
        case kLove:
            return row_->progress_extra_condition() ? reached : or_reached(maps.GetLastLoveLevel());
        case kKey:
            return or_reached(DayWorkRules::KeyLevel());
        case kReplayPassed:
            return or_reached(maps.GetLastReplayLevel(key));
        case kMainFood:
            return or_reached(DayWorkRules::LevelOfDish(key));
        case kNoBurn:
            return or_reached(DayWorkRules::LevelWhereFoodBurns());
        case kMachineUpgrade:
        case kBaseFoodUpgrade:
            return or_reached(DayWorkRules::LevelToUpgradeFor(row_->logic_type()));
        case kHardLevelPassed:
            return or_reached(maps.GetLastHardLevel(key));
        case kClothBought:
        case kClothWorn:
            return nullptr;
        default:
            return reached;
    }
}

std::string DailyTaskInfo::GetDescribe() const { return DayWorkRules::Describe(*row_); }
