#include "Implementary/GameObject/Economy/EconomyManager.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(EconomyManager)

bool EconomyManager::CheckRewardsIdsByCDKey(std::vector<int> rewards, Callback done, bool recovers,
                                            int purchase) {
    NOT_BUILT("rewards outside of levels");
    return false;
}

bool EconomyManager::CheckPurchaseIdsByCDKey(std::vector<int> purchases, Callback done) {
    NOT_BUILT("deliveries of purchases");
    return false;
}

bool EconomyManager::CheckRedeemGiftByCDKey(const RedeemGift* gift, Callback done) {
    NOT_BUILT("rewards outside of levels");
    return false;
}

bool EconomyManager::CheckCustomRewardsByCDKey(const std::string& json, Callback done) {
    NOT_BUILT("rewards of the support team");
    return false;
}
