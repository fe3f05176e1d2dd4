// Buying things to collect, boosters, and the mystic shop's goods.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HomeHud.h"
#include "Implementary/Screen/ScreenManager.h"
#include "engine/base/Settings.h"
#include "engine/scene/Node.h"

using namespace EconomyScreens;

namespace {

// The growth engine's numbers for what gems were spent on.
constexpr int kForDress = 24, kForHead = 25, kForFrame = 28;
constexpr int kBought = 1;  // reported for clothes, guests, heads and frames that were bought

bool IsInLevel() { return Screens().IsCurSceneGamePlay(); }

// Buys `item` for costume coupons if it has such a price, else for gems.
bool BuyToCollect(const ShopItemInfo* item, int source, ShopGroup group, const Callback& unlock,
                  const Callback& done, const Callback& failed) {
    // A null item and an item without a price are treated alike: `failed` runs and nothing is
    // opened.
    const EconomyInfo* price = item ? item->GetEconomyInfo() : nullptr;
    if (!price) {
        Run(failed);
        return false;
    }
    const int gems = price->GetConsume(kWealthGem), coupons = price->GetConsume(kWealthCostumeCoupon);
    // A coupon price excludes the gem price: an item at 30 coupons and 200 gems costs 30 coupons,
    // and too few coupons don't fall back to gems. When the player is short a shop is opened and
    // false returned, with neither `done` nor `failed` run.
    if (coupons > 0 ? Wallet().costume_coupon() < coupons : Wallet().gem() < gems) {
        if (IsInLevel())
            OpenRecommendedShop();
        else
            OpenShop({.group = group});
        return false;
    }
    // Payment and unlocking go into one write, so that the one isn't stored without the other.
    Settings::Batch together;
    const bool is_paid = ShopItems().PayToCollect(coupons > 0 ? kWealthCostumeCoupon : kWealthGem, item);
    // `unlock` relies on the payment having gone through. It runs inside this call, which is why
    // the callers' lambdas can hold bare pointers.
    if (is_paid) unlock();
    // Only gem spending is reported; a purchase for coupons leaves no entry here.
    if (is_paid && coupons <= 0) EconomyList::CollectGemConsumeFeature(source, gems);
    // Committed by hand rather than at the end of the scope, so the purchase is written before the
    // counters refresh and the callbacks run.
    together.Commit();
    Economy().RefreshUIEconomy();
    Run(is_paid ? done : failed);
    return is_paid;
}

// The level is tested first, so a shop opened over a running level still counts as kLevel. The
// values run from 0 for kShop to 3 for kElsewhere and are passed on with the purchase, so their
// order must stay.
int PlaceOfPurchase() {
    enum { kShop, kShopOverChapter, kLevel, kElsewhere };
    if (IsInLevel()) return kLevel;
    return !IsShopShown() ? kElsewhere : IsChapterWaiting() ? kShopOverChapter : kShop;
}

}  // namespace

// `cloth` must not be null, as it is asked for its shop item before BuyToCollect can check
// anything. Outside a level, a player who is short lands in the shop's coupon group.
bool EconomyManager::BuyRoleCloth(RoleClothInfo* cloth, const Callback& done, const Callback& failed) {
    return BuyToCollect(
        cloth->GetShopItemInfo(), kForDress, ShopGroup::Coupons, [cloth] { cloth->PurchaseCloth(kBought); },
        done, failed);
}

// Guests are reported under the same spending number as clothes. The shop opens without a
// particular group.
bool EconomyManager::BuyRole(RoleInfo* role, const Callback& done, const Callback& failed) {
    return BuyToCollect(
        role->GetShopItemInfo(), kForDress, ShopGroup::None, [role] { role->PurchaseRole(kBought); }, done,
        failed);
}

bool EconomyManager::BuyHead(HeadInfo* head, const Callback& done, const Callback& failed) {
    return BuyToCollect(
        head->GetShopItemInfo(), kForHead, ShopGroup::None, [head] { head->PurchaseHead(kBought); }, done,
        failed);
}

bool EconomyManager::BuyHeadFrame(HeadFrameInfo* frame, const Callback& done, const Callback& failed) {
    return BuyToCollect(
        frame->GetShopItemInfo(), kForFrame, ShopGroup::None, [frame] { frame->PurchaseHeadFrame(kBought); },
        done, failed);
}

// --- Boosters

bool EconomyManager::BuyFunctionProp(int prop, Callback done, const Callback& failed, Node* from) {
    // An id that isn't found becomes a null prop, which the overload below answers with `failed`.
    return BuyFunctionProp(FindProp(prop), std::move(done), failed, from);
}

// True means that the prop was bought; `done` follows when its icons have landed. After false,
// `failed` has run unless a shop was opened instead.
bool EconomyManager::BuyFunctionProp(FunctionPropInfo* prop, Callback done, const Callback& failed,
                                     Node* from) {
    const ShopItemInfo* item = prop ? prop->GetShopItemInfo() : nullptr;
    if (!item) {
        Run(failed);
        return false;
    }
    const FunctionProp& row = *prop->function_prop();
    // The place is read before a shop can open below. Read later, it could name that shop and not
    // the spot where the player asked for the prop.
    const int gems = PriceOf(item->static_shop_item()->economy_id(), kWealthGem), place = PlaceOfPurchase();
    const bool is_short = Wallet().gem() < gems;
    // If a shop opens, the attempt ends without a callback, as the player now decides there. If
    // none opens, the code goes on to the failure below.
    if (is_short && (IsInLevel() && !IsShopShown() ? OpenRecommendedShop() : OpenShop())) return false;
    // BuyProp isn't tried when gems are short. Both failures are recorded with the place, but the
    // tip about gems appears only for the first.
    if (is_short || !prop->BuyProp(place, row.buy_num())) {
        if (is_short) Tip(kTooFewGems);
        prop->CollectPropBuyFeature(place, false);
        Run(failed);
        return false;
    }
    // Reported only after BuyProp has succeeded, so failed attempts don't count as spent gems. The
    // prop has separate numbers for use in a level and outside.
    EconomyList::CollectGemConsumeFeature(IsInLevel() ? prop->GetGemConsumePlayingFeatureParamIndex()
                                                      : prop->GetGemConsumeShoppingFeatureParamIndex(),
                                          gems);
    RefreshUIEconomy();
    GetPropRewardTips(row.id(), row.buy_num(), std::move(done), from);
    return true;
}

// Gives the same quantity as a purchase, but checks no price and takes no gems. A null prop and a
// refused AddProp both run `failed`.
bool EconomyManager::GetFreeFunctionProp(FunctionPropInfo* prop, Callback done, const Callback& failed,
                                         Node* from) {
    constexpr int kFree = 5;
    if (!prop || !prop->AddProp(kFree, prop->function_prop()->buy_num())) {
        Run(failed);
        return false;
    }
    GetPropRewardTips(prop->function_prop()->id(), prop->function_prop()->buy_num(), std::move(done), from);
    return true;
}

// --- The mystic shop

bool EconomyManager::ExchangeAmazonItem(AmazonItemInfo* item,
                                        std::function<void(bool, const std::string&)> answered,
                                        const Callback& failed) {
    // The result says only whether the request went out. `failed` covers a request that wasn't
    // sent; a refusal arrives through `answered` with false and a text.
    const bool is_sent = item->Exchange([answered](bool is_granted, const std::string& text) {
        // Looked up when the answer comes, because the home screen may have been left or rebuilt
        // by then. The button is refreshed for either answer.
        if (FrameMenuView* hud = HomeHud()) hud->RefreshMessageBtn();
        if (answered) answered(is_granted, text);
    });
    if (!is_sent) Run(failed);
    return is_sent;
}

bool EconomyManager::ExchangeCouponItem(CouponItemInfo* item, Callback done, const Callback& failed,
                                        Node* from) {
    if (!item->Exchange()) {
        Run(failed);
        return false;
    }
    // The flight gets an empty callback and `done` runs right after it starts, so here the caller
    // doesn't wait for the icon to land.
    GetPropRewardTips(item->static_coupon_item()->prop_id(), 1, {}, from);
    Run(done);
    return true;
}
