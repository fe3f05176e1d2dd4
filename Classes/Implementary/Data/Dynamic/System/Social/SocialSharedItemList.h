// Sharing to social networks: what is posted, what that pays, and how often the game asks for it.
#pragma once

#include <functional>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemInfo.h"

using ESharedHandleType = int;  // an EShareChannel
enum EShareChannel {
    kShareToFacebook,
    kShareToSheet,
    kShareDeclined,
    kShareToWeixinMoments,
    kShareToWeixinChat,
    kShareToWeibo
};

class SocialSharedItemList : public StoredList {
public:
    SocialSharedItemList();
    void Tick(float dt) override;
    void SaveSocialSharedItemsInfo();
    void ClearSocialSharedItemsInfos();

    int social_shared_items_size() const { return static_cast<int>(items_.size()); }
    SocialSharedItemInfo* social_shared_item_for_index(int index) const;
    SocialSharedItemInfo* social_shared_item(int id) const;
    SocialSharedItemInfo* GetSocialSharedItemWithType(int data_type, int data_id) const;
    // The items with these ids; first those shared least.
    void GetSortSocialSharedItemsInfos(std::vector<SocialSharedItemInfo*>& out,
                                       const std::vector<int>& ids) const;

    // --- Sharing. If no item fits the data, no callback runs. Otherwise `done` runs once.
    SocialSharedItemInfo* ShareSocialItemWithType(int data_type, int data_id, int channel,
                                                  std::function<void(bool shared)> done) const;
    void GetShareSocialItemReward(int data_type, int data_id,
                                  const std::function<void(int reward)>& paid) const;
    static bool IsOpenChinaShare();

    // --- After asking the player to share at the end of a level, the game doesn't ask again for a while.
    void ResetFailShareTime() { fail_pause_ = kPauseSecs; }
    void ResetTimeLevelShareTime() { time_level_pause_ = kPauseSecs; }
    bool IsShowFailShare() const { return fail_pause_ <= 0; }
    bool IsShowTimeLevelShare() const { return time_level_pause_ <= 0; }
    // Call it when a timed level has reached its objective. Only the first call in a play counts.
    void MarkTimeLevel(bool in_the_last_seconds);
    bool TakeTimeLevelMarks();  // true if the objective was reached in the last seconds; clears the mark

    // --- Whether a share for such a reward has succeeded today
    static bool IsCurDayOpenShareForCoin();
    static bool IsCurDayOpenShareForGift();
    static bool IsCurDayOpenShareForEnergy();
    static bool IsCurDayOpenShareForDoubleCoin();
    static bool IsCurDayOpenShareForActivityEnergy();
    static int GetFeatureCNShare(int reward_kind);  // today's taps on the share button for this reward
    static bool IsShareOnce(int reward_kind) { return GetFeatureCNShare(reward_kind) > 0; }

    // --- Reports to the growth engine
    static int GetSharedHandleParamIndex(ESharedHandleType target) { return target < 6 ? target : -1; }
    static void CollectSocialShareBtnFeature(bool shares, int data_type, int data_id);
    static void CollectSocialContentFeature(bool shared, const std::string& message, int data_type,
                                            int data_id);
    static void CollectFeatureShareResult(ESharedHandleType target, int reward_kind, int result, int detail,
                                          bool by_player);
    static void CollectFeatureStreakShare(ESharedHandleType target, int reward_kind);

private:
    static constexpr float kPauseSecs = 900;  // of play
    enum class Reached { kNotYet, kLate, kEarly };

    void Load() override;
    void Forget() override { items_.clear(); }

    std::vector<Ref<SocialSharedItemInfo>> items_;
    float fail_pause_ = 0, time_level_pause_ = 0;
    Reached time_level_ = Reached::kNotYet;
};
