// Gift codes, and gifts that the live team gives to an e-mail address.
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/Delivery.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/View/Shown.h"
#include "Services/FetchCustomRewardsByCDKey.h"
#include "engine/base/Log.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

constexpr EStringId kPurchaseRestored = 13044, kReceived = 30022;

// Shows one thing, and runs `next` when the player has seen it.
using Showing = std::function<void(Callback next)>;

// Takes the list by value, shows its first entry and passes on a callback that holds the rest, so
// each entry waits until the one before it has been seen. With entries A and B, A runs while the
// callback keeps {B}, then B runs with an empty list behind it, and then `done` runs. An empty
// list runs `done` at once. `first` is a copy because the erase destroys the entry in the list.
void ShowInTurn(std::vector<Showing> showings, const Callback& done) {
    if (showings.empty()) return Run(done);
    const Showing first = showings.front();
    showings.erase(showings.begin());
    first([showings, done] { ShowInTurn(showings, done); });
}

Showing Message(EStringId text) {
    return [text](Callback next) { Say(text, std::move(next)); };
}

Showing OnPanel(Goods goods) {
    // The goods are captured by value because the panel may open long after the loop that granted
    // them has ended. Nothing is granted here: callers have paid the same goods silently before.
    return
        [goods](Callback next) { Economy().PayReward({.goods = goods, .way = Payout::Shown, .done = next}); };
}

// The offer that the reward stands for, or null. The rewards of a season pass and of the two daily offers
// hold nothing: getting one means getting the offer.
const GiftInfo* OfferMeantBy(const RewardInfo& reward) {
    // Compares addresses, not ids: `reward` must be the very object that the purchase refers to,
    // and a copy of it would match no offer. Offers without a purchase are passed over, and the
    // first match wins.
    for (const auto& [id, offer] : Gifts().gifts()) {
        const PurchaseInfo* purchase = offer->GetGiftPurchase();
        if ((offer->static_gift()->is(StaticGift::kChefRoad) || id == GiftList::kDayGot ||
             id == GiftList::kLogin) &&
            purchase && purchase->GetRewardInfo() == &reward)
            return offer.get();
    }
    return nullptr;
}

// The payout's `mark` gives what the reward includes besides goods, such as an offer or a game without ads.
Payout PayoutOf(const RewardInfo& reward, const GrowthParamIndexPackage& sources, const Callback& mark = {}) {
    // The mark runs later than this function, so it keeps the id and looks the reward up again
    // instead of holding on to `reward`.
    const int id = reward.static_reward()->id();
    const GiftInfo* offer = OfferMeantBy(reward);
    Payout payout{.goods = offer ? Goods() : Goods(&reward), .sources = sources};
    // JoinOffer works on the payout itself, so it has to come after the payout is built. Its
    // booking comes back as a callback, since the assignment below replaces whatever `payout.mark`
    // held.
    const Callback book =
        offer ? Delivery::JoinOffer(payout, *offer->GetGiftPurchase(), offer->seller(), true) : Callback();
    // The offer is booked first and the caller's own mark runs last. Both belong to the write that
    // grants the goods, so neither can be saved without the other.
    payout.mark = [=] {
        Run(book);
        if (id == PurchaseList::kNoAdsReward || id == PurchaseList::kNoAdsPackReward)
            User().SaveNoInterstitialAdsInfo(true);
        Economy().CheckCityTeaReward(FindReward(id));
        Run(mark);
    };
    return payout;
}

// Pays the list from back to front inside one batch and collects what to show, then shows it after
// the batch is committed. Unknown ids are skipped. For {4, 9}, 9 is paid and shown first, then 4.
// False means that no id was known, and then `done` doesn't run.
bool PayCode(const std::vector<int>& rewards, const GrowthParamIndexPackage& sources, const Callback& done) {
    std::vector<Showing> showings;
    bool ends_with_unlock = false;
    Settings::Batch together;
    for (auto id = rewards.rbegin(); id != rewards.rend(); ++id) {
        const RewardInfo* reward = FindReward(*id);
        if (!reward) continue;
        Payout payout = PayoutOf(*reward, sources);
        payout.way = Payout::Silent;
        // PayReward gets a copy, so clearing `payout.goods.rewards` below changes only what the
        // panel shows, not what was granted.
        Economy().PayReward(payout);
        // Overwritten on each turn, so after the loop it tells only about the reward paid last,
        // which is the first known id of the list.
        ends_with_unlock = reward->IsSpecial();
        // Of the things to collect, only a cloth gets a window here.
        if (!reward->static_reward()->is_Reward_Type_Cloth()) payout.goods.rewards.clear();
        if (!payout.goods.IsEmpty())
            showings.push_back(OnPanel(payout.goods));
        else if (!ends_with_unlock)
            showings.push_back(Message(payout.unseen));
    }
    together.Commit();
    // Thanks to this line the last reward paid always leaves something to show: this message if
    // it's special, or else a panel or its `unseen` text. So `showings` is empty only if no reward
    // was found.
    if (ends_with_unlock) showings.push_back(Message(kReceived));
    if (showings.empty()) return false;
    ShowInTurn(std::move(showings), done);
    return true;
}

// The shop is refreshed even when there's no home screen; only the two signs need it.
void RefreshMinorsSigns() {
    RefreshShop();
    FrameMenuView* hud = HomeHud();
    if (!hud) return;
    hud->RefreshRealNamtBtn();
    hud->RefreshAntiAddictionTips();
}

}  // namespace

bool EconomyManager::CheckRewardsIdsByCDKey(const std::vector<int>& rewards, Callback done) {
    return PayCode(rewards, RewardSource::kCode, done);
}

bool EconomyManager::CheckRedeemGiftByCDKey(const std::vector<int>& rewards, Callback done) {
    return PayCode(rewards, RewardSource::kRedeemGift, done);
}

// Works like PayCode, but for products: each one is booked as a late payment and its goods are
// paid silently, all in one batch. Every known purchase adds two showings, a message and then a
// panel. For {4, 9} the player sees message and panel of 9, then those of 4.
bool EconomyManager::CheckPurchaseIdsByCDKey(const std::vector<int>& purchases, Callback done) {
    std::vector<Showing> showings;
    Settings::Batch together;
    for (auto id = purchases.rbegin(); id != purchases.rend(); ++id) {
        PurchaseInfo* purchase = Purchases().GetPurchaseInfo(*id);
        if (!purchase) continue;
        Delivery::BookLatePayment(*purchase, {});
        Payout payout = Delivery::LatePayoutOf(*purchase);
        payout.way = Payout::Silent;
        PayReward(payout);
        // For a pass that has to wait, the payout's own text takes the place of the message that
        // the purchase was restored.
        const bool waits = payout.unseen == Delivery::kPassWaits;
        showings.insert(showings.end(),
                        {Message(waits ? payout.unseen : kPurchaseRestored), OnPanel(payout.goods)});
    }
    together.Commit();
    if (showings.empty()) return false;
    ShowInTurn(std::move(showings), done);
    return true;
}

bool EconomyManager::CheckCustomRewardsByCDKey(const std::string& json, Callback done) {
    FetchCustomRewardsByCDKey::Handle(json, std::move(done));
    return true;
}

// Pays one reward per call and calls itself again when that one is through, until none is left;
// then `done` runs once. If there was none to begin with, it returns false and leaves `done`
// alone.
bool EconomyManager::CheckRedeemGift(Callback done) {
    RewardList& rewards = *PlayerLists::GetRewardList();
    const RedeemGift* gift = rewards.CheckRedeemGift();
    const RewardInfo* reward = gift ? rewards.CheckRedeemGiftReward(gift->id()) : nullptr;
    if (!reward) return false;
    // Fulfilling the reward in the mark is also what ends the chain: otherwise the next call would
    // find the same reward again. Only ids are captured, and the list is fetched anew.
    const auto mark = [gift = gift->id(), id = reward->static_reward()->id()] {
        PlayerLists::GetRewardList()->FulfilRedeemGiftReward(gift, id);
    };
    PayLate(PayoutOf(*reward, RewardSource::kRedeemGift, mark), [this, done] {
        // The inner call doesn't run `done` when it finds nothing, so it has to be run here.
        if (!CheckRedeemGift(done)) Run(done);
    });
    return true;
}

// An unknown id returns false before anything is paid, and neither `mark` nor `done` runs.
bool EconomyManager::PayWithoutPanel(int id, const GrowthParamIndexPackage& sources, Callback done,
                                     Node* from, const Callback& mark) {
    const RewardInfo* reward = FindReward(id);
    if (!reward) return false;
    Payout payout = PayoutOf(*reward, sources, mark);
    payout.way = Payout::AtOnce;
    payout.from = from;
    // The signs are refreshed before `done`, so that the caller's next step finds them up to date.
    PayLate(std::move(payout), [done] {
        RefreshMinorsSigns();
        Run(done);
    });
    return true;
}

bool EconomyManager::GetCDKeyReward(int reward, Callback done, Node* from) {
    return PayWithoutPanel(reward, RewardSource::kCode, std::move(done), from, {});
}

bool EconomyManager::GetInviteRewardWithID(int reward, Callback done, Node* from, Callback mark) {
    return PayWithoutPanel(reward, RewardSource::kInvite, std::move(done), from, mark);
}
