// Spends and grants currencies and items, delivers purchases, pays rewards.
#pragma once

#include <string>
#include <vector>

#include "Core/Callback.h"
#include "engine/base/Object.h"

class RedeemGift;

class EconomyManager : public Object {
public:
    // --- What a gift code grants, the last id first. False: nothing did, and `done` never runs.
    bool CheckRewardsIdsByCDKey(std::vector<int> rewards, Callback done, bool recovers = false,
                                int purchase = -1);
    bool CheckPurchaseIdsByCDKey(std::vector<int> purchases, Callback done);
    bool CheckRedeemGiftByCDKey(const RedeemGift* gift, Callback done);
    bool CheckCustomRewardsByCDKey(const std::string& json, Callback done);
};
