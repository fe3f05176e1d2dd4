// A chest that lies on one order of a level: serving the order wins it, and it is opened later.
//
// The gold chest comes while its growth strategy is active. Once won, it opens when the strategy's time has
// run out.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Shared/Tools/CalendarDays.h"
#include "engine/base/Object.h"

class RecordFields;
class RewardInfo;
class StaticRes;

enum ESurpriseChestType { ESurpriseChestType_Ordinary = 1, ESurpriseChestType_Gold = 2 };

class SurpriseChestInfo : public Object {
public:
    explicit SurpriseChestInfo(ESurpriseChestType type) : type_(type) { ResetChest(); }

    ESurpriseChestType type() const { return type_; }
    bool TriggerTreasureChest() const { return type_ == ESurpriseChestType_Gold; }
    void Fields(RecordFields& fields);
    void ResetChest();  // doesn't save; SurpriseChestList does
    const StaticRes* GetChestIcon(bool open) const;

    // --- In play, and won
    bool CanOpenSurpriseChest() const;  // whether it may come into play
    bool CheckGoldStrategy() const;
    bool CheckSurpriseChest();  // whether it came into play now
    void StartSupriseChest() { is_running_ = true; }
    void GetChestSuccess() { is_got_ = true; }
    bool IsRunning() const { return is_running_; }
    bool is_got() const { return is_got_; }
    bool CanGetChest() const { return is_running_ && !is_got_; }
    bool IsChestGot() const { return is_running_ && is_got_; }
    bool CanGetReward() const { return IsChestGot(); }

    // --- The wait for the gold chest, in seconds
    static constexpr int GetChestAdDecreaseTime() { return 4 * 3600; }
    static constexpr int GetChestDurationTime() { return 10 * 3600; }
    static constexpr float GetTimeUpdateDelta() { return 1; }
    void CheckStartLife();  // begins the wait, unless it has begun
    float GetLifeLeftSecs() const;
    bool IsTimeOut() const { return !HasLife() || GetLifeLeftSecs() <= 0; }
    std::string GetCurLeftTimeStr() const;   // "01:05:00"; empty when it is over
    std::string GetCurLeftTimeStr2() const;  // "1h5m"
    bool AdDecreaseTime();  // shortens the wait, but only once for each chest; true if it did
    bool TriggerDecreaseTime() const { return ad_decreases_ > 0; }

    // --- What is in it. Each call draws again.
    int GetRewardId() const;
    RewardInfo* GetRewardInfo() const;  // null until the chest is won
    // Pays the reward and takes the chest away, in one Settings::Batch. `done` always runs. False: there was
    // no reward.
    bool GetReward(Callback done);

private:
    bool HasLife() const { return life_start_.day != 0; }

    ESurpriseChestType type_;
    bool is_running_ = false, is_got_ = false;
    int ad_decreases_ = 0;
    DetailTimeInfo life_start_;
};
