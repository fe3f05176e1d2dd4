#include "Implementary/GameObject/Economy/Delivery.h"

#include <algorithm>

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Settings.h"

namespace {

constexpr int kSilverCard = 59, kGoldCard = 60, kPassLevel = 148, kPassLevelReward = 1952;

bool Sells(const GiftInfo* offer, int purchase) {
    return offer && Utils::ExistVectorElement(offer->static_gift()->purchase_ids(), purchase);
}

// Of several offers with the same product, those whose event runs.
std::vector<GiftInfo*> Sellers(int purchase) {
    std::vector<GiftInfo*> sellers;
    for (const auto& [id, offer] : Gifts().gifts())
        if (Sells(offer.get(), purchase)) sellers.push_back(offer.get());
    if (sellers.size() > 1)
        std::erase_if(sellers, [](const GiftInfo* offer) {
            return !offer->activity() || !offer->activity()->IsRunning();
        });
    return sellers;
}

// The offer whose bonus comes by itself, and for which only this purchase is missing.
GiftInfo* CompletedBy(int purchase) {
    for (GiftInfo* offer : Sellers(purchase)) {
        const auto is_had = [&](int each) { return each == purchase || offer->HasPurchasedGift(each); };
        if (offer->static_gift()->is(StaticGift::kTemplateA) && !offer->is_add_reward_got() &&
            std::ranges::all_of(offer->static_gift()->purchase_ids(), is_had))
            return offer;
    }
    return nullptr;
}

// Whether the purchase breaks the bank that is there. One that is paid late may find another, or one that has
// begun to fill again.
bool BreaksPiggy(const StaticPurchase& row) {
    const PlayerInfo& player = Player();
    const PurchaseInfo* purchase = row.is_piggy_type() ? player.GetCurPiggyPurchaseInfo() : nullptr;
    return purchase && purchase->static_purchase()->id() == row.id() && player.IsCurPiggyProgressFulfil();
}

void CountForMinor(const PurchaseInfo& purchase) {
    if (!RuntimeManagers::SharedAntiAddictionManager()->LoggedInSuccessfulWithChild()) return;
    Platform().ReportPayOnAntiAddiction(purchase.GetPurchasePrice());
    User().UpdateMonthPayTotal(purchase.GetPurchasePrice());
}

void GiveRights(const StaticPurchase& row, bool is_free) {
    if (BreaksPiggy(row)) Player().GetCurPiggyReward();
    if (row.is_non_consumables_type() || row.reward_id() == PurchaseList::kNoAdsPackReward)
        User().SaveNoInterstitialAdsInfo(true);
    if (row.id() == kGoldCard || row.id() == kSilverCard) {
        User().UpdateMonthPayInfo(
            row.id() == kGoldCard ? UserInfo::EMonthCardType_Gold : UserInfo::EMonthCardType_Silver, "");
        User().SaveMonthCardInfo();
    }
    if (is_free) return;
    MysticShopNow().ProductToken(row.token_reward(), row.id());
    Lottery().CreditPurchase(row.price());
}

}  // namespace

void Delivery::BookPayment(PurchaseInfo& purchase, const Transaction& transaction,
                           const std::string& receipt) {
    const Settings::Batch together;
    purchase.SetTransaction(transaction);
    purchase.SavePurchaseRecordInfos(receipt);
    Purchases().PushToFinishTransctionInfos(transaction.key(), purchase.static_purchase()->product_id());
    User().SaveNoInterstitialAdsInfo(true);
    if (!transaction.key().empty()) CountForMinor(purchase);  // else a gift code brought it
}

void Delivery::BookLatePayment(PurchaseInfo& purchase, const Transaction& transaction) {
    BookPayment(purchase, transaction, transaction.key());
    Platform().SetPurchaseOrderVerify(0);
    EconomyManager::CollectPurchaseWorkflowFinish(purchase, true);
    EconomyManager::CollectPurchaseFeature(purchase, transaction, PurchaseInfo::kPaidEarlier,
                                           static_cast<int>(purchase.static_purchase()->price()));
    // There the verification reports it.
    if (!Channel().IsGooglePlayChannel())
        purchase.SendValidFeature(PurchaseInfo::kPaidEarlier, transaction.token,
                                  PurchaseInfo::ReportedOrder(transaction));
    else if (!transaction.token.empty())
        Purchases().SetUnverifiedPurchase(transaction.token, transaction.product, true);
}

Payout Delivery::PayoutOf(const PurchaseInfo& purchase, bool is_free, Goods::Coins coins) {
    const Ref<const StaticPurchase> row = purchase.static_purchase();
    const RewardInfo* reward =
        row->id() == kPassLevel ? FindReward(kPassLevelReward) : purchase.GetRewardInfo();
    Goods goods(row->is_subscription_type() ? nullptr : reward, coins);
    // Else its row's gems stand in for it.
    if (BreaksPiggy(*row)) goods.gems = Player().GetCurPiggyRealGetGem();
    return {
        .goods = goods, .sources = RewardSource::kPurchase, .purchase = row->id(), .mark = [row, is_free] {
            GiveRights(*row, is_free);
        }};
}

bool Delivery::IsPassOfClosedRoad(int purchase) {
    const auto is_pass = [purchase](const GiftInfo* offer) {
        return Sells(offer, purchase) && offer->static_gift()->is(StaticGift::kChefRoad);
    };
    if (std::ranges::none_of(Gifts().gifts(), [&](const auto& each) { return is_pass(each.second.get()); }))
        return false;
    const ActivityInfo* road = Events().GetProgressChefRoadActivity();
    for (int index = 0; road && index < road->static_activity()->gift_size(); ++index)
        if (is_pass(road->GetGift(index))) return false;
    return true;
}

Payout Delivery::LatePayoutOf(const PurchaseInfo& purchase, Callback mark) {
    const int id = purchase.static_purchase()->id();
    // These two offers promise their coins at the player's rate.
    const bool is_at_rate = std::ranges::any_of(Sellers(id), [](const GiftInfo* offer) {
        return offer->id() == GiftList::kEconomy || offer->static_gift()->is(StaticGift::kCityTea);
    });
    Payout payout = PayoutOf(purchase, false, is_at_rate ? Goods::AtRate : Goods::OfCityShown);
    const Ref<GiftInfo> completed = CompletedBy(id);
    if (completed) payout.goods.AddReward(completed->GetAddRewardInfo());

    payout.mark = [id, completed, rights = payout.mark, mark = std::move(mark)] {
        rights();
        BookOffers(id);
        if (completed) completed->GetAddReward();
        Run(mark);
    };
    return payout;
}

void Delivery::BookOffers(int purchase) {
    for (GiftInfo* offer : Sellers(purchase)) {
        Gifts().FollowPurchase(*offer, purchase);
        if (offer->static_gift()->is(StaticGift::kCityTea))
            Economy().CheckCityTeaReward(FindReward(Purchases().GetRewardId(purchase)));
    }
    if (FrameMenuView* hud = HomeHud()) hud->updateContinuousLoginCountdown();
}
