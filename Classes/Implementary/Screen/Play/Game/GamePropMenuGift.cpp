// The gift beside a revive: a pack for real money that also lets the level go on. Three a day at most.
#include "Core/Names/TextIds.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"

#include "Core/Names/OnlineIds.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kMostADay = 3;
// CountPurchase writes both together: the second of the last purchase, kept as text and read back
// as a 64-bit number, and the count for the day of that purchase.
const char kTimeKey[] = "_GIFT_RESURGENCE_BUY_TIME_", kCountKey[] = "_GIFT_RESURGENCE_BUY_NUM_";

// The stored count holds only for the day of the last purchase. Now minus the seconds passed today
// is the start of the day: with now at 900000 and 3600 seconds passed it is 896400. A purchase at
// 890000 lies before it and gives 0, one at 896400 or later gives the stored count.
int BoughtToday() {
    const RecordInterface& store = *RecordInterface::SharedRecordInterface();
    const int64_t last = Utils::ToLong(store.GetString(kTimeKey, ""));
    return last < Clock::Get().Seconds() - Utils::SecondsOfToday() ? 0 : store.GetInt(kCountKey, 0);
}

void CountPurchase() {
    RecordInterface& store = *RecordInterface::SharedRecordInterface();
    // The count must be written before the time, because BoughtToday needs the old time here.
    // After 3 purchases yesterday it gives 0 and 1 is stored; with the new time in place it would
    // give 3 and store 4, which would close today's offer.
    store.SetInt(kCountKey, BoughtToday() + 1);
    store.SetString(kTimeKey, std::to_string(Clock::Get().Seconds()));
}

void ShowGoods(Node* panel, const Goods& goods) {
    constexpr size_t kPlaces = 5;
    const RewardIcons icons = IconsOf(goods);
    // Places the icons in two rows, an odd one in the lower row.
    const size_t count = std::min(icons.size(), kPlaces), upper = count / 2;
    for (size_t i = 0; i < kPlaces; ++i) {
        auto* place = panel->ChildAs<ImageView>("Image_icon_" + std::to_string(i));
        place->SetVisible(i < count);
        if (i >= count) continue;
        // Centres each row around 0. Five icons make `upper` 2: columns -0.5 and 0.5 above, 36 to
        // either side of the middle, and -1, 0 and 1 below, 72 apart. A single icon has no upper
        // row and sits at 8 instead of -42.
        const float column = i < upper ? i - (upper - 1) / 2.f : i - upper - (count - upper - 1) / 2.f;
        place->SetPosition(panel->Size() / 2 + Vec2{column * 72, upper == 0  ? 8.f
                                                                 : i < upper ? 54.f
                                                                             : -42.f});
        ViewImages::RefreshImageRes(place, icons[i].res);
        ViewTexts::SetText(place->ChildAs<Text>("Text_count"), icons[i].text);
    }
}

}  // namespace

// Null means no offer. The purchase and its reward are checked here because ShowGift uses both
// without a test of its own. A switch without an online value counts as on.
GiftInfo* GamePropMenu::OfferedGift() {
    GiftInfo* gift = Gifts().gift(GiftList::kRevive);
    const bool for_sale = gift && gift->GetGiftPurchase() && gift->GetGiftPurchase()->GetRewardInfo();
    return for_sale && OnlineBool(OnlineId::kReviveGift).value_or(true) && BoughtToday() < kMostADay
               ? gift
               : nullptr;
}

void GamePropMenu::ShowGift(GiftInfo& gift) {
    const PurchaseInfo& purchase = *gift.GetGiftPurchase();
    Node *goods = nullptr, *discount = nullptr;
    Text *name = nullptr, *price = nullptr;
    Button* pay = nullptr;
    Bind(gift_, {{"giftPanel/itemPanel", goods},
                 {"giftPanel/fh_text_0", name},
                 {"giftPanel/Button_pay", pay},
                 {"giftPanel/Button_pay/Text_pay", price},
                 {"Image_zk", discount}});
    SetText(name, gift.GetGiftName());
    ShowGoods(goods, Goods(purchase.GetRewardInfo()));
    const std::string off = purchase.GetPruchaseDiscountStrNum(false);
    discount->SetVisible(!off.empty());
    SetText(discount->ChildAs<Text>("Text_zk"), off);
    SetText(price, purchase.GetPruchasePriceStr());
    RefreshBtnCNMoneySymbol(pay, price);
    buttons_.OnPress(pay, [this, &gift] { BuyGift(gift); });
    TriggerFeatureGiftPop(true, 0, GiftList::kRevive, EGiftType_Event);
}

// GiveUp sends this when the player leaves with the gift in sight. The arguments are those of
// TriggerFeatureGiftPop in ShowGift; keep the two calls alike.
void GamePropMenu::ReportGiftEnd() const { SendTriggerFeature(true, 0, GiftList::kRevive, EGiftType_Event); }

void GamePropMenu::BuyGift(GiftInfo& gift) {
    const PurchaseInfo* purchase = gift.GetGiftPurchase();
    buttons_.Unlock();  // `lock` locks them again when the store is asked
    // `paid` is a free function, so a purchase counts towards the day's limit without the help of
    // the menu. `shown` and `failed` touch the menu and run only while it lives.
    StorePurchase::Start({.purchase = purchase,
                          .offer = &gift,
                          .from = gift_,
                          .lock = [this] { buttons_.Lock(); },
                          .paid = CountPurchase,
                          .shown = LevelFlow::WhileAlive(this, [this] { Revive(false, true); }),
                          .failed = LevelFlow::WhileAlive(this, [this] {
                              SetTriggerFeature(kGiftFailed);
                              buttons_.Unlock();
                          })});
}
