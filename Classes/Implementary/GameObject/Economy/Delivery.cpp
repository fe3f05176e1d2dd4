/*
 * Turns a paid or free purchase into a booking, a payout and a note with the offer that sold it.
 * BookPayment and BookLatePayment only record the money; the goods come from PayoutOf, to which
 * JoinOffer adds what the offer brings. For purchases that arrive outside the offer's view,
 * LatePayoutOf finds the seller and chains these steps. Building a payout changes no saved state:
 * rights and offer bookings wait in callbacks, which have to run in the write that grants the
 * goods.
 */
#include "Implementary/GameObject/Economy/Delivery.h"

#include <algorithm>

#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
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
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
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

constexpr int kPassLevel = 148, kPassLevelReward = 1952;

// The pointers belong to the gift list, so they are for immediate use and mustn't be stored.
std::vector<GiftInfo*> Sellers(int purchase) {
    std::vector<GiftInfo*> sellers;
    for (const auto& [id, offer] : Gifts().gifts())
        if (Utils::ExistVectorElement(offer->static_gift()->purchase_ids(), purchase))
            sellers.push_back(offer.get());
    return sellers;
}

bool IsOnSale(const GiftInfo& offer) {
    return std::ranges::any_of(Events().GetAliveGiftActivities(), [&](const ActivityInfo* event) {
        return Utils::ExistVectorElement(event->static_activity()->gift_ids(), offer.id());
    });
}

// Whether the purchase breaks the current piggy bank. After a late payment, another bank may be the current
// one, or the bank may have begun to fill again.
bool BreaksPiggy(const StaticPurchase& row) {
    const PlayerInfo& player = Player();
    const PurchaseInfo* purchase = row.is_piggy_type() ? player.GetCurPiggyPurchaseInfo() : nullptr;
    return purchase && purchase->static_purchase()->id() == row.id() && player.IsCurPiggyProgressFulfil();
}

// Applies only while a child is logged in: the price is reported to the platform and added to the
// month's total.
void CountForMinor(const PurchaseInfo& purchase) {
    if (!RuntimeManagers::SharedAntiAddictionManager()->LoggedInSuccessfulWithChild()) return;
    Platform().ReportPayOnAntiAddiction(purchase.GetPurchasePrice());
    User().UpdateMonthPayTotal(purchase.GetPurchasePrice());
}

void GiveRights(const StaticPurchase& row, bool is_free) {
    // The condition is tested again when the mark runs. PayoutOf has read the bank's gems by then,
    // so nothing between the two may change the bank.
    if (BreaksPiggy(row)) Player().GetCurPiggyReward();
    if (row.is_non_consumables_type() || row.reward_id() == PurchaseList::kNoAdsPackReward)
        User().SaveNoInterstitialAdsInfo(true);
    if (row.id() == MonthCards::kGoldPurchase || row.id() == MonthCards::kSilverPurchase) {
        User().AddMonthCard(row.id() == MonthCards::kGoldPurchase ? UserInfo::EMonthCardType_Gold
                                                                  : UserInfo::EMonthCardType_Silver);
        User().SaveMonthCardInfo();
    }
    // A free purchase still brings the bank, the ad switch and the month card. Tokens and lottery
    // credit are for paid ones only.
    if (is_free) return;
    MysticShopNow().ProductToken(row.token_reward(), row.id());
    Lottery().CreditPurchase(row.price());
}

}  // namespace

void Delivery::BookPayment(PurchaseInfo& purchase, const Transaction& transaction,
                           const std::string& receipt) {
    // Groups the saves below into one write, which ends with the function, so the payment and its
    // record can't be split.
    const Settings::Batch together;
    purchase.SetTransaction(transaction);
    purchase.SavePurchaseRecordInfos(receipt);
    Purchases().PushToFinishTransctionInfos(transaction.key(), purchase.static_purchase()->product_id());
    User().SaveNoInterstitialAdsInfo(true);
    if (!transaction.key().empty()) CountForMinor(purchase);  // no key: a gift code brought the purchase
}

void Delivery::BookLatePayment(PurchaseInfo& purchase, const Transaction& transaction) {
    // No separate receipt is at hand for a late payment, so the transaction's key goes into the
    // history.
    BookPayment(purchase, transaction, transaction.key());
    Platform().SetPurchaseOrderVerify(0);
    EconomyManager::CollectPurchaseWorkflowFinish(purchase, true);
    EconomyManager::CollectPurchaseFeature(purchase, transaction, PurchaseInfo::kPaidEarlier,
                                           static_cast<int>(purchase.static_purchase()->price()));
    // On Google Play, the verification reports the purchase.
    if (!Channel().IsGooglePlayChannel())
        purchase.SendValidFeature(PurchaseInfo::kPaidEarlier, transaction.token,
                                  PurchaseInfo::ReportedOrder(transaction));
    else if (!transaction.token.empty())
        Purchases().SetUnverifiedPurchase(transaction.token, transaction.product, true);
}

Payout Delivery::PayoutOf(const PurchaseInfo& purchase, bool is_free, Goods::Coins coins) {
    // The mark below copies this reference, which keeps the row alive until the payout is granted.
    const Ref<const StaticPurchase> row = purchase.static_purchase();
    const RewardInfo* reward =
        row->id() == kPassLevel ? FindReward(kPassLevelReward) : purchase.GetRewardInfo();
    // A subscription gets no reward here; what it brings comes through the mark.
    Goods goods(row->is_subscription_type() ? nullptr : reward, coins);
    // A purchase that breaks no bank pays the gems of its row.
    if (BreaksPiggy(*row)) goods.gems = Player().GetCurPiggyRealGetGem();
    return {
        .goods = goods, .sources = RewardSource::kPurchase, .purchase = row->id(), .mark = [row, is_free] {
            GiveRights(*row, is_free);
        }};
}

bool Delivery::IsPassOfClosedRoad(int purchase) {
    return std::ranges::any_of(Sellers(purchase), [](const GiftInfo* offer) {
        return offer->static_gift()->is(StaticGift::kChefRoad) && !IsOnSale(*offer);
    });
}

// Tries the noted seller first, then an offer that this purchase completes, then one that lacks
// it. If all sellers have it already, the first in line is taken. A purchase that nobody sells
// gives an empty Seller.
Seller Delivery::SellerOf(int purchase, const Seller& noted) {
    std::vector<GiftInfo*> sellers = Sellers(purchase);
    if (std::ranges::find(sellers, noted.offer, &GiftInfo::id) != sellers.end()) return noted;
    if (sellers.empty()) return {};
    // The partition is stable, so within each half the offers keep the order of the gift list.
    std::stable_partition(sellers.begin(), sellers.end(),
                          [](const GiftInfo* offer) { return IsOnSale(*offer); });
    // The current life of all sellers is tried before the previous one. With offers at lives 3 and
    // 5, the order is 3, 5, then 2, 4, so a running round wins over a finished one.
    for (const int lives_ago : {0, 1})
        for (const GiftInfo* offer : sellers)
            if (const int life = offer->seller().life - lives_ago; offer->IsCompletedBy(purchase, life, true))
                return {offer->id(), life};
    const auto lacks = [purchase](const GiftInfo* offer) { return !offer->IsPaid(purchase); };
    const auto first = std::ranges::find_if(sellers, lacks);
    return (first == sellers.end() ? sellers.front() : *first)->seller();
}

Callback Delivery::JoinOffer(Payout& payout, const PurchaseInfo& purchase, const Seller& seller,
                             bool is_late) {
    const GiftInfo* offer = Gifts().gift(seller.offer);
    // Without a known offer, the payout stays as PayoutOf made it and there is nothing to book.
    if (!offer) return {};
    const int id = purchase.static_purchase()->id();
    if (IsPassOfClosedRoad(id)) {
        payout.unseen = kPassWaits;
        payout.mark = {};  // the mail gives all else that the purchase holds
        return [=] { MailManager::SharedMailManager()->AddPurchaseMail({.purchase = id, .seller = seller}); };
    }
    // The pass was paid twice: it opens nothing more, so it pays gems.
    if (offer->static_gift()->is(StaticGift::kChefRoad) && offer->HasPurchasedGift(id)) {
        // Only the goods change here. The payout keeps its mark, and no booking is returned
        // because the offer already has this pass.
        payout.goods.purchases.clear();
        payout.goods.AddGems(Purchases().GemsFor(purchase.static_purchase()->price()));
        return {};
    }
    // The offer is over for this purchase if it has started another life since the sale or is no
    // longer on sale. Then its view can't give the bonus, even if the purchase isn't late.
    const bool is_over = offer->seller() != seller || !IsOnSale(*offer);
    const bool brings_bonus = (is_late || is_over) && offer->static_gift()->add_reward_id() != 0 &&
                              offer->static_gift()->is(StaticGift::kTreble, StaticGift::kTemplateA) &&
                              offer->IsCompletedBy(id, seller.life, false);
    if (brings_bonus) payout.goods.AddReward(offer->GetAddRewardInfo());
    // The outfit is added only for a late purchase that completes the offer, and only if the
    // player doesn't own it yet.
    const RoleClothInfo* cloth = is_late ? offer->GetBonusCloth() : nullptr;
    if (cloth && !cloth->is_status_purchase() && offer->IsCompletedBy(id, seller.life, false))
        payout.outfit = {cloth->GetRoleInfo()->static_role()->id(), cloth->GetClothIndexInRole()};
    const bool moves_tea =
        is_late && offer->seller() == seller && offer->static_gift()->is(StaticGift::kCityTea);
    // The decisions above are made before the booking and carried along by value. The offer is
    // looked up again when the callback runs, and the bonus is noted for the life that made the
    // sale, which may not be the current one.
    return [=] {
        Gifts().FollowPurchase(seller, id);
        if (GiftInfo* booked = Gifts().gift(seller.offer); booked && brings_bonus)
            booked->GetAddReward(seller.life);
        if (moves_tea) Economy().CheckCityTeaReward(FindReward(Purchases().GetRewardId(id)));
        if (FrameMenuView* hud = HomeHud()) hud->updateContinuousLoginCountdown();
    };
}

Payout Delivery::LatePayoutOf(const PurchaseInfo& purchase, const Seller& noted, Callback mark) {
    const int id = purchase.static_purchase()->id();
    const Seller seller = SellerOf(id, noted);
    const GiftInfo* offer = Gifts().gift(seller.offer);
    // These two offers promise their coins at the player's rate.
    const bool is_at_rate =
        offer && (offer->id() == GiftList::kEconomy || offer->static_gift()->is(StaticGift::kCityTea));
    Payout payout = PayoutOf(purchase, false, is_at_rate ? Goods::AtRate : Goods::OfCityShown);
    // Added before JoinOffer, which clears the purchases of a pass that was paid twice. Added
    // afterwards, the second pass would come back.
    payout.goods.AddPurchase(id, 1);
    const Callback book = JoinOffer(payout, purchase, seller, true);
    // The payout's mark is read only now because JoinOffer may have emptied it for a pass that
    // goes to the mailbox. When it runs, rights come first, then the offer's booking, then the
    // caller's own mark.
    payout.mark = [rights = payout.mark, book, mark = std::move(mark)] {
        Run(rights);
        Run(book);
        Run(mark);
    };
    return payout;
}
