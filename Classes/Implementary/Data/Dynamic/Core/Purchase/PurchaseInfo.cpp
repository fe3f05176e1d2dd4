/*
 * Keeps the player's history with one store product and books each purchase of it. A purchase
 * first updates the product's own record and the purchase history, then goes out as an event, and
 * last raises the player's total, which is reported to the growth engine. Subscriptions share the
 * record but use the time of the last payment as their on/off state. What the product holds is
 * looked up through its shop item or its reward, both named by the static row.
 */
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"

#include <cmath>
#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"

PurchaseInfo::PurchaseInfo(const StaticPurchase* row) : row_(row) {}
PurchaseInfo::~PurchaseInfo() = default;

void PurchaseInfo::Fields(RecordFields& fields) {
    fields.Float(local_price_).Float(amount_spent_).Int(count_).Long(last_time_).Flag(is_never_bought_);
    // A seller is written only if it differs from the default one, which keeps other rows shorter.
    // Reading can't know this beforehand, so it asks for the two numbers every time.
    if (fields.IsReading() || seller_ != Seller()) fields.Int(seller_.offer).Int(seller_.life);
}

void PurchaseInfo::SetSeller(const Seller& seller) {
    // std::exchange returns the previous seller, so setting the same one again saves nothing.
    if (std::exchange(seller_, seller) != seller) Purchases().SavePurchaseInfos();
}

// Both ends belong to the range: Is(3, 5) holds for the ids 3, 4 and 5.
bool PurchaseInfo::Is(int first, int last) const { return row_->id() >= first && row_->id() <= last; }
bool PurchaseInfo::IsActivityGift() const { return row_->is_activity_type(); }

// --- Buying

float PurchaseInfo::SavePurchaseRecordInfos(const std::string& order) {
    const float price = row_->price();
    {
        // Covers the product's record and the history entry. The braces end the batch before the
        // event goes out, so listeners run outside it.
        const Settings::Batch together;
        amount_spent_ += price;
        last_time_ = Clock::Get().Seconds();
        // A subscription adds to the amount spent and renews the time, but isn't counted as a
        // purchase.
        if (!row_->is_subscription_type()) ++count_;
        Purchases().SavePurchaseInfos();
        Purchases().PushToHistoryPurchaseInfos({.id = row_->id(),
                                                .product = row_->product_id(),
                                                .price = price,
                                                .transaction = order,
                                                .time = last_time_,
                                                .local_price = static_cast<int>(local_price_),
                                                .currency = Purchases().GetCurrenyCode()});
    }
    // Listeners get a pointer to this local, so they must copy the id and not keep the pointer.
    int id = row_->id();
    ZREventDispatcher::DispatchEvent("PURCHASE_SUCCESS", &id);
    UserInfo& player = *UserInfo::SharedUserInfo();
    // Has to be read before UpdatePurchaseSum, as RecordPurchase compares the totals before and
    // after. The price is rounded to a whole number for the total: 4.99 adds 5.
    const int before = player.total_purchase_sum_;
    player.UpdatePurchaseSum(static_cast<int>(std::lround(price)));
    RecordPurchase(before, player.total_purchase_sum_);
    return price;
}

float PurchaseInfo::RenewPurchase() {
    // A renewal only moves the time; the amount spent, the count and the history stay as they are.
    last_time_ = Clock::Get().Seconds();
    Purchases().SavePurchaseInfos();
    return row_->price();
}

float PurchaseInfo::UnSubPurchase() {
    // A time of 0 is what makes isValidSubscription answer false.
    last_time_ = 0;
    Purchases().SavePurchaseInfos();
    return row_->price();
}

// No end date is checked: a subscription stays valid until UnSubPurchase clears its time.
bool PurchaseInfo::isValidSubscription() const { return row_->is_subscription_type() && last_time_ > 0; }

void PurchaseInfo::PatchPurchase() const {
    // Pays the product's reward without touching the purchase record. Subscriptions, and products
    // without a reward, pay nothing here.
    const RewardInfo* reward = row_->is_subscription_type() ? nullptr : GetRewardInfo();
    if (reward) Economy().PayReward({.goods = Goods(reward), .way = Payout::Silent});
}

// --- Reports to the growth engine

int PurchaseInfo::GetPurchaseFeatureID() const {
    return row_->is_function_type() ? FeatureId::kPropPurchase : FeatureId::kPurchase;
}

// Reports which sums the player has passed with this purchase.
void PurchaseInfo::RecordPurchase(int before, int after) {
    GrowthValues passed;
    // The value 0 marks a sum that this purchase has passed, and 1 all others. Going from 5 to 12
    // reports 0 for the sums 6 and 10, and 1 for 3, 16, 22 and 40. Reaching a sum exactly counts
    // as passing it; starting from it doesn't.
    for (const auto& [param, sum] : std::map<int, int>{{ParamId::kPaidOver3, 3},
                                                       {ParamId::kPaidOver6, 6},
                                                       {ParamId::kPaidOver10, 10},
                                                       {ParamId::kPaidOverTier4, 16},
                                                       {ParamId::kPaidOverTier5, 22},
                                                       {ParamId::kPaidOverTier6, 40}})
        passed[param] = before < sum && sum <= after ? 0 : 1;
    Growth().Report(FeatureId::kPurchaseRecorded, passed);
}

// `code`: the store's, from -3 to 8, or the game's own, from 40000 to 40003.
void PurchaseInfo::CollectPurchaseFailed(const PurchaseInfo* item, int code) {
    if (!item || !ChannelInterface::SharedChannelInterface()->IsGooglePlayChannel()) return;
    // The three ranges are packed into small numbers that don't overlap: 40000 to 40003 become 1
    // to 4, -3 to -1 become 5 to 7, and 1 to 8 become 9 to 16. A code of 0, or one outside the
    // ranges, is reported as 0.
    int reason = 0;
    if (code >= 40000 && code <= 40003) reason = code - 40000 + 1;
    if (code >= -3 && code <= -1) reason = code + 8;
    if (code >= 1 && code <= 8) reason = code + 8;
    Growth().Report(FeatureId::kPurchaseFailed,
                    {{ParamId::kPurchase, item->row_->id()}, {ParamId::kPurchaseError, reason}});
}

// --- What the product holds

ShopItemInfo* PurchaseInfo::GetShopItemInfo() const {
    return ShopItems().shopitem_info(row_->shop_item_id());
}
RewardInfo* PurchaseInfo::GetRewardInfo() const {
    return PlayerLists::GetRewardList()->reward(row_->reward_id());
}

int PurchaseInfo::Yield(EWealthType wealth) const {
    // Follows the shop item to its economy entry; if either is absent, the product yields 0.
    const ShopItemInfo* item = GetShopItemInfo();
    const EconomyInfo* economy = item ? item->GetEconomyInfo() : nullptr;
    return economy ? economy->GetProduce(wealth) : 0;
}

std::string PurchaseInfo::GetProductGemStr() const {
    return Utils::toStringFromIntForDigits(GetProductGem(), 3);
}
std::string PurchaseInfo::GetProductCoinStr() const {
    return Utils::toStringFromIntForDigits(GetProductCoin(), 3);
}

int PurchaseInfo::GetDoubleGemOldProductGem() const {
    // Takes the bonus back out of the gem count, with `discounts` as the percentage added: 600
    // gems at 50 were 600 / 1.5 = 400. The cast cuts off fractions, so 500 at 50 gives 333.
    return static_cast<int>(static_cast<float>(GetProductGem()) /
                            (static_cast<float>(row_->discounts()) / 100.f + 1));
}
