// A chain of gifts for winning keys, for players who never paid. Only a claim assigns the next gift, so the
// chain goes on only in saves that hold a gift already.
#pragma once

#include <string>

#include "Implementary/Data/Dynamic/Core/StoredList.h"

class LevelsGift;
class RecordFields;
class RewardInfo;
class StaticRes;

class LevelsGiftInfo : public StoredList {
public:
    LevelsGiftInfo();
    void ReadLevelsGiftInfo();
    void SaveLevelsGiftInfo();

    bool CanStartLevelGift() const { return gift_ != nullptr; }
    bool HasLevelGift() const { return gift_ && !is_claimed_; }
    bool IsLevelGiftRunning() const { return HasLevelGift() && is_running_; }
    static bool CanOpenLevelsGift();
    bool CheckLevelsGift(int passed_level, bool count_this);  // true: it assigned the next gift
    bool StartLevelsGift();

    void PassKeyLevel(int level, bool key_got);
    bool IsLevelsNumChanged() const { return CanGetReward() || (IsLevelGiftRunning() && is_changed_); }
    void ResetLevelsNumUpdate() { is_changed_ = false; }  // call it when the change was shown
    bool CanGetReward() const { return IsLevelGiftRunning() && Missing() <= 0; }
    void GetReward();  // marks the reward as taken; the caller pays it

    // --- Empty or null without a gift
    std::string GetLevelsGiftProgressStr() const;
    std::string GetLevelsGiftProgressTips() const;
    std::string GetLevelsGiftName() const;
    const StaticRes* GetGiftIcon() const;
    RewardInfo* GetRewardInfo() const;

    static bool CanTriggeLevelsGift(bool log);
    static bool TriggerLevelsGift();

private:
    void Load() override { ReadLevelsGiftInfo(); }
    void Forget() override;
    void Fields(RecordFields& fields);
    const LevelsGift* NextGift(int passed_level) const;
    int Missing() const;

    const LevelsGift* gift_ = nullptr;
    int passed_ = 0;
    bool is_claimed_ = false, is_running_ = false, is_changed_ = false;
    int last_gift_id_ = 0, last_level_ = 0;
};
