// When the player may be asked to rate the game, to allow notifications or to follow it. Waits are counted in
// passed levels: at 0 the prompt may show, at -1 never again.
#pragma once

class Prompts {
public:
    // --- Rating
    void ReadRateInfo();
    void SaveRateInfo();
    void ReadRatePopLevels();
    void SaveRatePopLevels();
    void DecreaseRatePopLevels();
    int GetFristRatePopLevel() const;
    bool CanPopRate() const;
    void RateGoto();
    void RateClose();

    // --- The system's own review, which is limited per calendar year
    void ReadIosSystemReviewCount();
    void SaveIosSystemReviewCount();
    bool CanPopIosSystemReview() const;

    // --- Rating after purchases, on one store
    void ReadRateInfoOn48HourFristPurchase();
    void SaveRateInfoOn48HourFristPurchase();
    void ReadRateInfoOn50DollarPurchase();
    void SaveRateInfoOn50DollarPurchase();
    bool isAfter48HourOnFristPurchase() const;
    bool isMore50DollarOnTotalPurchase() const;
    bool CanPopRateAfter48HourFristPurchase() const;
    bool CanPopRateAfter50DollarPurchase() const;
    void RateGotoAfter48HourFristPurchase();
    void RateGotoAfter50DollarPurchase();

    // --- Notifications
    void ReadPushInfo();
    void SavePushInfo();
    void ReadPushPopLevels();
    void SavePushPopLevels();
    void DecreasePushPopLevels();
    bool CanPopPush() const;
    void PushGoto();
    void PushClose();

    // --- The social network
    void ReadFacebookRewardInfo();
    void SaveFacebookRewardInfo();
    bool GetFacebookReward();  // true the first time: the caller then grants the reward
    bool CheckFacebookBtn() const;
    bool CheckFacebookFollowMenu() const;
    bool CanShowFacebookShare() const;
    bool CanTriggeFacebookMenu(bool log) const;
    bool TriggerFacebookMenu();

    bool is_rated_ = false, is_rated_after_48_hours_ = false, is_rated_after_50_dollars_ = false;
    int rate_pop_levels_ = -1;
    int system_review_count_ = 0;
    bool is_push_done_ = false;
    int push_pop_levels_ = -1;
    bool is_facebook_reward_got_ = false;
};
