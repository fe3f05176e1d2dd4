// All rewards, and the player's progress in redeem gifts: several rewards that the live team gives to an
// e-mail address.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class RedeemGift;

class RewardList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    RewardInfo* reward(int id) const { return rewards_.Find(id); }

    // True: the player gets the least, or the most, that the adjustment of rewards allows.
    static bool NeedMinEconomy() { return false; }
    static bool NeedMaxEconomy();

    // --- Redeem gifts. Each of their rewards is given once, in order; progress is saved at once.
    struct RedeemInfo {
        int gift = 0;
        int last = -1;  // the position of the reward given last
    };
    const RedeemInfo* GetRedeemGift(int gift);
    const RedeemGift* CheckRedeemGift();  // a gift with a reward left for this player
    RewardInfo* CheckRedeemGiftReward(int gift);
    bool FulfilRedeemGiftReward(int gift, int reward);  // false: `reward` isn't the gift's next one
    void ReadRedeemGiftInfos();
    void SaveRedeemGiftInfos();

    void SaveRewardsInfo() {}  // a reward has no state

private:
    RedeemInfo* Progress(int gift);
    static bool HasNext(const RedeemGift& gift, const RedeemInfo& progress);

    IdMap<RewardInfo> rewards_;
    std::vector<RedeemInfo> redeem_infos_;
    bool is_read_ = false;  // false: the gifts aren't read from the current save yet
};
