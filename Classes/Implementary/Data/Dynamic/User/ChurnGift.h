// Gifts for players who were away, and a timed gift for players who never paid and are likely to leave.
#pragma once

#include <string>

class ActiveReward;
class RecordFields;

class ChurnGift {
public:
    // --- The reward for returning, by days away
    void CheckCurActiveRewardID();
    const ActiveReward* GetCurActiveRewardData() const;
    void GetCurActiveReward() { cur_active_reward_id_ = 0; }  // marks the reward as taken

    // --- The timed gift
    void ReadChurnGiftInfo();
    void SaveChurnGiftInfo();
    bool IsChurnGiftCountFree() const;
    bool CanGetChurnGift() const;
    void GetChurnGift();
    void TickChurnGift(float dt);
    void CheckChurnGiftTimeOut();
    void CheckChurnGiftLeftTime();
    void ResetChurnGiftDayCount();

    int cur_active_reward_id_ = 0;
    std::string churn_gift_date_;     // when the timed gift began; empty: none runs
    float churn_gift_left_time_ = 0;  // seconds
    int churn_gift_day_count_ = 0, churn_gift_count_ = 0;

private:
    void Fields(RecordFields& fields);
    void EndChurnGift();
};
