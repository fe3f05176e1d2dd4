/*
 * Keeps the entries of the right list that aren't gifts, and the shop's bubble and light. Entries
 * of the layout are moved between the HUD's root and the list by List, which the refresh methods
 * call with their current condition; the piggy bank is copied from a template instead. Entries
 * with a time limit check that condition again when their timer fires, and so leave the list by
 * themselves. AfterShop returns a callback that may bring up a gift offer, limited by gems,
 * purchases tried and the time since the last offer.
 */
#include "Implementary/Screen/Menu/Hud/HudOffers.h"

#include "Core/Names/StrategyIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Clock.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr int kFreeGemsVideo = 1;
enum { kNoAdsPicture = 24004, kNoAdsPictureInChinese = 24005, kFullPiggy = 25678 };
constexpr float kBubbleSecs = 20, kLightTurnSecs = 5;
constexpr int kFewGems = 50, kPopPauseSecs = 300;

// Drives both the lookup in the constructor and IsFixedEntry. The piggy bank isn't here because
// its entry is a copy, not a node that moves.
constexpr std::pair<int, const char*> kFixedEntries[] = {{HudTag::kFreeGems, "Image_free_gems"},
                                                         {HudTag::kNoAdsGift, "Image_donotpopad_gift"},
                                                         {HudTag::kMonthCard, "Image_month_card"},
                                                         {HudTag::kMysticShop, "Panel_mystic_shop_btn"},
                                                         {HudTag::kCityTea, "Panel_city_tea"}};

GiftInfo* NoAdsGift() { return Gifts().gift(GiftList::kNoAds); }

// An event that isn't running counts as none, so callers need only test for null.
ActivityInfo* CityTea() {
    ActivityInfo* tea = Events().GetProgressActivity(ActivityType::kCityTea);
    return tea && tea->IsRunning() ? tea : nullptr;
}

}  // namespace

HudOffers::HudOffers(HudParts& hud) : HudPart(hud) {
    for (const auto& [tag, name] : kFixedEntries) {
        entries_[tag] = GetChild<Widget>(hud.root, name);
        // The list finds entries by tag, and List relies on that to tell whether an entry is in
        // it.
        if (entries_[tag]) entries_[tag]->SetTag(tag);
    }
    Bind(hud.root, {{"Panel_piggy_btn", piggy_template_},
                    {"Node_main_btns/Panel_shop/Image_gift", bubble_},
                    {"Node_main_btns/Panel_shop/Image_shop_light", shop_light_},
                    {"Node_main_btns/Panel_shop/Image_shop/Image_gift", shop_mark_}});
    SetShown(GetChild<Node>(entries_[HudTag::kFreeGems], "Image_tips"), false);

    AddTouchListener(entries_[HudTag::kFreeGems], [this] { WatchForGems(); });
    AddTouchListener(entries_[HudTag::kNoAdsGift], [] { OpenNoAdsGift(NoAdsGift(), true); });
    AddTouchListener(entries_[HudTag::kMonthCard], [] { OpenMonthCard(); });
    AddTouchListener(entries_[HudTag::kMysticShop], [] { OpenMysticShop(); });
    AddTouchListener(entries_[HudTag::kCityTea], [] {
        if (CityTea()) ActivityMenus::Open({.reason = ActivityReason::Entry, .activity = CityTea()});
    });
    // The bubble passes its press on to the shop button, which is fetched at the press and may be
    // null.
    const auto press_shop = [this] {
        if (hud_.buttons.shop()) hud_.buttons.shop()->Press();
    };
    AddTouchListenerNormal(bubble_, press_shop, false);
}

bool HudOffers::IsFixedEntry(int tag) {
    return std::ranges::any_of(kFixedEntries, [tag](const auto& entry) { return entry.first == tag; });
}

Widget* HudOffers::List(int tag, bool listed) {
    // Holds the entry while it has no parent, between Remove and the Add or AddChild that follows.
    // An entry that the layout lacks is null and counts as not listed.
    const Ref<Widget> entry = entries_[tag];
    if (!entry) return nullptr;
    // Acts only on a change, so refreshing an entry that is already in the right place neither
    // reorders the list nor lays it out again.
    if (listed != (hud_.gifts.list().Find(tag) != nullptr)) {
        entry->Remove();
        entry->SetVisible(listed);
        listed ? hud_.gifts.list().Add(entry) : hud_.root->AddChild(entry);
        hud_.gifts.LayOut();
    }
    return listed ? entry.get() : nullptr;
}

// --- Entries

void HudOffers::RefreshPiggyGem(GiftInfo& gift) {
    // Without an event there is no time to show, so an entry that is already listed is left as it
    // is.
    if (!gift.activity()) return;
    Ref<Widget> entry = hud_.gifts.list().Find(HudTag::kPiggy);
    // Built once, with its listener and animation; later calls find it by tag and update just the
    // contents below.
    if (!entry) {
        entry = Copy(piggy_template_, HudTag::kPiggy);
        if (!entry) return;
        entry->SetName("gift_piggy");
        Sparkle(entry);
        AddTouchListener(entry, [] { OpenPiggyBank(true); });
        if (Node* count = entry->Child("Image_tips"))
            count->Run(RepeatForever(
                Sequence({ScaleTo({1.07f, 0.93f}, 0.45f, SineInOut), ScaleTo(1, 0.45f, SineInOut)})));
        hud_.gifts.list().Add(entry);
    }
    const PlayerInfo& player = Player();
    RefreshImageResId(GetChild<ImageView>(entry, "Image_icon"),
                      player.IsCurPiggyProgressFulfil() ? kFullPiggy : gift.static_gift()->icon_id());
    // The gift is held weakly, and the count-down stops if it has gone. While it exists,
    // RefreshTime also takes the entry out when the event is over.
    RunCountdown(TimeOf(entry), [this, entry = entry.get(), gift = Weak<GiftInfo>(&gift)] {
        return gift ? hud_.gifts.RefreshTime(entry, *gift.get()) : kCountdownOver;
    });
    Node* progress = entry->Child("Image_progress");
    // Places the mark along the bar by a share of its width: a ratio of 0.5 on a bar 200 wide puts
    // it at 100.
    if (Node* limit = GetChild<Node>(progress, "Image_dot1"))
        limit->SetX(progress->Size().x * player.GetCurPiggyProgressSignRatio());
    ShowPiggyGems(player.piggy_gems());
}

void HudOffers::ShowPiggyGems(int gems) {
    const Ref<Widget> entry = hud_.gifts.list().Find(HudTag::kPiggy);
    if (!entry) return;
    const PlayerInfo& player = Player();
    // The number and the bar use the same clamped count, so a count passed in during a flight
    // can't show more than the bank holds.
    gems = std::clamp(gems, 0, player.GetCurPiggyProgressMax());
    SetText(GetChild<Text>(entry, "Image_tips/Text_num"), std::to_string(gems));
    if (auto* bar = GetChild<LoadingBar>(entry, "Image_progress/LoadingBar_progress"))
        bar->SetPercent(static_cast<float>(player.GetCurPiggyProgressPercent(gems)));
}

void HudOffers::RefreshFreeGem() { List(HudTag::kFreeGems, User().CheckFreeGemVideo(true)); }

void HudOffers::WatchForGems() {
    constexpr int kAfterVideo = 1, kWithoutVideo = 2;  // when the permission to track is asked for
    Widget* entry = entries_[HudTag::kFreeGems];
    // Ends an attempt, paid or not: the entry takes touches again and the list is rebuilt.
    // WatchForGems disables the entry first, so a path that skipped this would leave it dead to
    // touches.
    const Callback end = [self = Weak<HudOffers>(this)] {
        if (!self) return;
        self->entries_[HudTag::kFreeGems]->SetEnabled(true);
        self->hud_.gifts.RefreshGiftsList();
    };
    const auto pay = [end] {
        const Callback paid = [end] {
            end();
            User().CheckShowAttMenuView(kAfterVideo, {});
        };
        // If the payment doesn't start, `paid` can't be relied on to end the attempt, so it's
        // ended here.
        if (!Economy().GetFreeGems(paid)) end();
    };
    entry->SetEnabled(false);
    const bool lacks_permission = User().IsVideoAdEnable(true, true) && !User().IsVideoAdEnable(true, false);
    // The question takes the place of the video on this press. `end` merely enables the entry
    // again and refreshes the list, so watching takes another press.
    if (lacks_permission) return User().CheckShowAttMenuView(kWithoutVideo, end);
    WatchVideo(kFreeGemsVideo, pay, end);
}

void HudOffers::RefreshMonthCard() {
    List(HudTag::kMonthCard, Channel().IsChinaChannel() && User().HoldsMonthCard());
}

void HudOffers::RefreshMysticShop() {
    MysticShopInfo& shop = MysticShopNow();
    Widget* entry = List(HudTag::kMysticShop, shop.IsCurMysticActive());
    Animations().NodeRotate(GetChild<Node>(entry, "Image_mytic_shop_light"), kLightTurnSecs);
    Text* time = TimeOf(GetChild<Node>(entry, "Image_mystic_shop"));
    RunCountdown(time, [this, time, &shop] {
        // The same check as above, repeated at each tick: once the shop closes, List moves the
        // entry back to the root, gets null and the count-down stops.
        if (!List(HudTag::kMysticShop, shop.IsCurMysticActive())) return kCountdownOver;
        SetText(time, shop.GetCurMysticShopLeftTimeStr());
        return shop.GetCurMysticShopTimeUpdateDelta();
    });
}

void HudOffers::RefreshCityTea() {
    Text* time = TimeOf(List(HudTag::kCityTea, CityTea() != nullptr));
    RunCountdown(time, [this, time] {
        // Fetched anew at each tick, so an event that ended in the meantime comes back as null and
        // its entry is taken out before its time is read.
        ActivityInfo* tea = CityTea();
        if (!List(HudTag::kCityTea, tea != nullptr)) return kCountdownOver;
        SetText(time, tea->GetCurLeftTimeStr());
        return tea->GetActivityTimeUpdateDelta();
    });
}

void HudOffers::RefreshDotPopAdGift() {
    const bool open = User().CheckDonotPopAdGiftOepn();
    const StrategyTag* tag = open ? Strategies().CheckStrategyTag(StrategyId::kNoAdsGift, false) : nullptr;
    // A strategy with a second or less to go counts as over. The entry is then dropped in this
    // same call, even though the gift itself is still open.
    const bool ends = tag && tag->GetActiveLeftSecs() <= 1;
    if (ends) Strategies().SaveStrategies();
    auto* entry = dynamic_cast<ImageView*>(List(HudTag::kNoAdsGift, open && !ends));
    if (!entry) return;

    const bool chinese = User().GetCurLangue() == Language::ELangueType_Chinese;
    RefreshImageResId(entry, chinese ? kNoAdsPictureInChinese : kNoAdsPicture);
    // Open without a strategy: the entry stays listed with its picture, but no discount or time is
    // filled in and no timer is set.
    if (!tag) return;
    const PurchaseInfo* purchase = NoAdsGift() ? NoAdsGift()->GetStrategyGiftPurchase(1, 2) : nullptr;
    HudGifts::ShowDiscount(entry, purchase ? purchase->GetPruchaseDiscountStrNum(false) : "");
    SetText(TimeOf(entry), tag->GetActiveTimeStr());
    // The refresh sets the next timer itself, so this goes on until the gift closes or its
    // strategy ends.
    RefreshAfter(TimeOf(entry), tag->GetActiveTimeUpdateDelta(), [this] {
        User().HandleDonotPopAdGift();
        RefreshDotPopAdGift();
    });
}

// --- The shop

void HudOffers::RefreshShopGift() {
    // A waiting daily sign-in decides what shows: with one, the light turns and the bubble gets
    // its time limit; without one, both are hidden.
    const bool sign_in_waits = RuntimeManagers::SharedMenuPopManager()->CanShowDaySign(false);
    SetShown(shop_mark_, false);
    SetShown(shop_light_, sign_in_waits);
    if (!sign_in_waits) return SetShown(bubble_, false);
    Animations().NodeRotate(shop_light_, kLightTurnSecs);
    HideBubbleLater();
}

void HudOffers::HideBubbleLater() {
    RefreshAfter(bubble_, kBubbleSecs, [this] {
        // The wait starts over while a tutorial runs, so the bubble goes after 20 seconds, or 40
        // or 60, at the first check that finds none running.
        if (RuntimeManagers::SharedTutorManager()->IsTutorRunning(TutorId::kNone)) return HideBubbleLater();
        SetShown(bubble_, false);
    });
}

Callback HudOffers::AfterShop() {
    // The HUD may be gone before the shop closes; the callback then does nothing.
    return [self = Weak<HudOffers>(this)] {
        if (self) self->HandleGameGiftPop();
    };
}

void HudOffers::HandleGameGiftPop() {
    const int64_t now = Clock::Get().Seconds();
    // An offer needs fewer than 50 gems, no purchase tried in the shop, and more than 300 seconds
    // since the last one. After one at 1000, 1300 is still too early and 1301 is not. An empty
    // last_pop_ lets the first through.
    if (Wallet().gem() >= kFewGems || WasPurchaseTriedInShop() ||
        (last_pop_ && now <= *last_pop_ + kPopPauseSecs))
        return;
    // Set before the offer is asked for, so the pause starts even if HandleGameGift brings up
    // nothing.
    last_pop_ = now;
    MenuPopManager& pops = *RuntimeManagers::SharedMenuPopManager();
    // The flag holds just for the call below. Code that runs after HandleGameGift has returned
    // sees it false again, so it has to be read within that call.
    pops.home_gift_pop_ = true;
    pops.HandleGameGift({});
    pops.home_gift_pop_ = false;
}
