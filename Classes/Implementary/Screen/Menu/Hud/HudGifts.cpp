/*
 * Fills and lays out the scrolling list of gifts on the home HUD, with one entry per gift, found
 * again by its tag. RefreshGiftsList() lets the offers, event gifts and fixed gifts each add,
 * redraw or remove their entries, then calls LayOut() once, as entry sizes depend on how many
 * there are. Between full refreshes, entries keep themselves current: event gifts through a
 * count-down on their time label, fixed gifts by scheduling their own next refresh. Highlighting
 * borrows the list from hud_.slides and hides the other entries until the last highlight is off.
 */
#include "Implementary/Screen/Menu/Hud/HudGifts.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Growth/StrategyTag.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Hud/FixedGifts.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Shared/Tools/TimeLeft.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

constexpr int kRewardWaits = 20204, kLampsOfNew = 25600,
              kLampsOfCarnival = 25604;  // each lamp has two pictures
constexpr float kGiftsSlideSecs = 0.3f;

std::string TimeUntilMidnight() { return Texts().time_str(Utils::SecondsToMidnight(), false); }

void RunLamps(ImageView* lamps, int first) {
    SetShown(lamps, first != 0);
    // Lamps that are already blinking are left alone, because the refreshes come again and again
    // and would otherwise restart the sequence each time.
    if (!lamps || first == 0 || lamps->RunningActions() > 0) return;
    const auto show = [lamps](int picture) {
        return Call([=] { ViewImages::RefreshImageResId(lamps, picture); });
    };
    ViewImages::RefreshImageResId(lamps, first + 1);
    // Shows `first` and the picture after it in turn, 0.2 seconds each, so one round takes 0.4
    // seconds.
    lamps->Run(RepeatForever(Sequence({Wait(0.2f), show(first), Wait(0.2f), show(first + 1)})));
}

bool IsFixedGift(int id) {
    return std::ranges::any_of(FixedGifts(), [id](const FixedGift& gift) { return gift.id == id; });
}

}  // namespace

HudGifts::HudGifts(HudParts& hud)
    : HudPart(hud),
      list_(GetChild<Node>(hud.root, "Node_gifts"), "ListView_gifts", "Image_gift_arrow", 4),
      template_(GetChild<Widget>(hud.root, "Panel_gift_template")) {}

void HudGifts::RefreshGiftsList() {
    hud_.offers.RefreshCityTea();
    hud_.offers.RefreshMysticShop();
    RefreshActivityGifts();
    // The first fixed gift is handled apart, between the event gifts and the free gem; the others
    // follow at the end. The table must therefore hold at least one gift.
    RefreshFixedGift(FixedGifts().front());
    hud_.offers.RefreshFreeGem();
    hud_.offers.RefreshDotPopAdGift();
    hud_.offers.RefreshMonthCard();
    for (const FixedGift& kind : FixedGifts().subspan(1)) RefreshFixedGift(kind);
    LayOut();
}

Widget* HudGifts::AddGiftNode(GiftInfo& gift) {
    // The tag is the gift's id, so repeated refreshes get the existing entry back instead of
    // adding another. Null comes back when the template can't be copied.
    if (Widget* entry = list_.Find(gift.id())) return entry;
    const Ref<Widget> entry = Copy(template_, gift.id());
    if (!entry) return nullptr;
    entry->SetName("gift_" + std::to_string(gift.id()));
    SetShown(entry->Child("Text_describe"), gift.static_gift()->is(StaticGift::kTreble));
    Sparkle(entry);
    list_.Add(entry, gift.static_gift()->is(StaticGift::kDayGot));
    return list_.Find(gift.id());
}

void HudGifts::Leave(int tag) {
    // Sizes and gaps are worked out again only if an entry really went, so it costs little to call
    // this for a gift that isn't listed.
    if (list_.Remove(tag)) LayOut();
}

void HudGifts::ShowDiscount(Node* entry, const std::string& discount) {
    SetShown(GetChild<Node>(entry, "Image_discounts"), !discount.empty());
    SetText(GetChild<Text>(entry, "Image_discounts/Text_discount"), discount);
}

// --- Gifts of events

void HudGifts::RefreshActivityGifts() {
    std::vector<GiftInfo*> gifts = Events().GetAliveActivityGifts(true, true, true, false);
    // A kDayGot gift that is fully bought stays in the list as long as HasGift() holds, because
    // its entry then tells when a reward waits. The count keeps it from being added twice.
    GiftInfo* day_got = Gifts().GetDayGotGift();
    if (day_got && day_got->IsGiftsAllPurchased() && day_got->HasGift() &&
        !std::ranges::count(gifts, day_got))
        gifts.push_back(day_got);

    for (const Ref<Widget>& entry : list_.Items()) {
        const int tag = entry->Tag();
        // The piggy entry has a fixed tag instead of a gift id, so it is matched by type. Entries
        // of the offers and fixed gifts always stay here, since their own refreshes remove them.
        // Any other entry needs a gift with its id: with gifts 12 and 15, an entry tagged 13 goes.
        const bool stays =
            tag == HudTag::kPiggy
                ? std::ranges::any_of(
                      gifts, [](GiftInfo* gift) { return gift->static_gift()->is(StaticGift::kPiggy); })
                : HudOffers::IsFixedEntry(tag) || IsFixedGift(tag) ||
                      std::ranges::count(gifts, tag, &GiftInfo::id) > 0;
        if (!stays) entry->Remove();
    }
    for (GiftInfo* gift : gifts) {
        if (gift->static_gift()->is(StaticGift::kPiggy)) {
            hud_.offers.RefreshPiggyGem(*gift);
        } else if (Widget* entry = AddGiftNode(*gift)) {
            // The gift is held weakly, as it can vanish while its entry is still on screen; the
            // count-down then ends. The first run also fills in a new entry, which AddGiftNode()
            // leaves mostly blank.
            RunCountdown(TimeOf(entry), [this, entry, gift = Weak<GiftInfo>(gift)] {
                return gift ? RefreshActivityGift(entry, *gift.get()) : kCountdownOver;
            });
        }
    }
}

// Redraws one entry and returns the seconds until its time changes, as RunCountdown() expects. A
// null `purchase` means nothing is left to buy, so the discount and time are hidden.
float HudGifts::RefreshActivityGift(Widget* entry, GiftInfo& gift) {
    const StaticGift& row = *gift.static_gift();
    const PurchaseInfo* purchase = gift.GetCanPurchaseGift();
    ShowDiscount(entry, !purchase                  ? ""
                        : row.is_gift_double_gem() ? gift.GetDoubleGemIconLowestDiscount()
                                                   : purchase->GetPruchaseDiscountStr());
    SetShown(entry->Child("Image_time"), purchase != nullptr);
    RefreshImageRes(GetChild<ImageView>(entry, "Image_icon"), gift.GetGiftIconRes());
    RunLamps(GetChild<ImageView>(entry, "Image_icon_light"), row.is(StaticGift::kSpecialNew) ? kLampsOfNew
                                                             : row.is(StaticGift::kCarnival)
                                                                 ? kLampsOfCarnival
                                                                 : 0);
    // This method runs at every step of the count-down, so the listener is added just once.
    if (!entry->HasTouchHandler())
        AddTouchListener(entry, [gift = Weak<GiftInfo>(&gift)] {
            if (gift)
                ActivityMenus::OpenGift(
                    {.activity = gift->activity(), .gift = gift.get(), .by_player = true});
        });
    // Must come after the time was shown or hidden above, because MarkReward() sets the same node:
    // a bought gift has no purchase left, yet shows its time until midnight when no reward waits.
    if (row.is(StaticGift::kDayGot)) MarkReward(entry, Gifts().IsDayGotGiftRewardDue());
    if (!row.is(StaticGift::kDayGot) || !gift.IsGiftsAllPurchased()) return RefreshTime(entry, gift);
    SetText(TimeOf(entry), TimeUntilMidnight());
    return Utils::SecondsUntilTextChanges(Utils::SecondsToMidnight());
}

float HudGifts::RefreshTime(Widget* entry, const GiftInfo& gift) {
    const ActivityInfo* activity = gift.activity();
    if (!activity) return kCountdownOver;
    if (!activity->IsAlive() || activity->IsTimeOut()) {
        // Removes the entry, so callers must not touch it afterwards. RefreshActivityGift()
        // therefore makes this its last step.
        Leave(entry->Tag());
        return kCountdownOver;
    }
    SetText(TimeOf(entry), activity->GetGiftTimeStr());
    return activity->GetGiftTimeUpdateDelta();
}

void HudGifts::MarkReward(Widget* entry, bool waits) {
    const char kMark[] = "Image_reward_waits";
    // The mark is made on first use and found by name later. It and the time take turns: exactly
    // one of them is visible after each call.
    if (!entry->Child(kMark)) {
        const Ref<ImageView> mark = Make<ImageView>();
        RefreshImageResId(mark, kRewardWaits, true);
        mark->SetPosition(20, entry->Size().y - 20);
        mark->SetPins({.place = {0, 1}});
        entry->AddChild(mark, 0, kMark);
    }
    SetShown(entry->Child(kMark), waits);
    SetShown(entry->Child("Image_time"), !waits);
}

// --- Fixed gifts

void HudGifts::RefreshFixedGift(const FixedGift& kind) {
    GiftInfo* gift = Gifts().gift(kind.id);
    const std::optional<FixedGift::Entry> offer = gift ? kind.offer(*gift) : std::nullopt;
    // An offer that has ended takes its entry with it. Nothing is scheduled then, so the gift can
    // return only through a later refresh from outside.
    if (!offer || !offer->purchase) return Leave(kind.id);
    Widget* entry = AddGiftNode(*gift);
    if (!entry) return;

    const ShopItemInfo* item = offer->purchase->GetShopItemInfo();
    // The offer's own icon comes first, then that of the shop item it sells.
    RefreshImageRes(GetChild<ImageView>(entry, "Image_icon"), offer->icon ? offer->icon
                                                              : item      ? item->GetIconStaticRes()
                                                                          : nullptr);
    SetShown(entry->Child("Text_describe"), kind.has_caption);
    // Strategy 0 stands for a gift that is already bought. Its entry has no discount and shows the
    // waiting reward or the time until midnight.
    const bool is_bought = offer->strategy == 0;
    ShowDiscount(entry, is_bought ? "" : offer->purchase->GetPruchaseDiscountStr());
    if (is_bought) MarkReward(entry, HasLoginGiftReward(gift));
    // Set again at each refresh, unlike for event gifts, because `open` belongs to the offer just
    // worked out and may differ from the last one.
    AddTouchListener(entry, offer->open);

    // The time until midnight paces the refresh unless an unbought gift has a strategy tag, which
    // brings its own text and interval.
    float secs = Utils::SecondsUntilTextChanges(Utils::SecondsToMidnight());
    if (is_bought) {
        SetText(TimeOf(entry), TimeUntilMidnight());
    } else if (const StrategyTag* tag = GiftList::GetGiftStrategyTag(offer->strategy)) {
        SetText(TimeOf(entry), tag->GetActiveTimeStr());
        secs = tag->GetActiveTimeUpdateDelta();
    }
    // The method schedules itself again. `kind` is captured by reference, so it must be an element
    // of FixedGifts() and never a temporary.
    RefreshAfter(TimeOf(entry), secs, [this, &kind] { RefreshFixedGift(kind); });
}

void HudGifts::updateContinuousLoginCountdown() {
    // The table must contain kLogin, as the result of the search is used directly.
    if (list_.Find(GiftList::kLogin))
        RefreshFixedGift(*std::ranges::find(FixedGifts(), GiftList::kLogin, &FixedGift::id));
}

// Returns the id of a purchase, while purchasable_gift_ keeps the id of the gift it belongs to.
// Gifts count only if their entry is listed and something in them is unbought. The first match
// wins: with 30 and 2 both available, 30 is taken. With no match, the result is kAnyPack and
// purchasable_gift_ stays 0.
int HudGifts::GetGiftCanPurchasedId() {
    constexpr int kByPreference[] = {1, 34, 36, 30, 2, 7, 40}, kAnyPack = 9;
    purchasable_gift_ = 0;
    for (const int id : kByPreference) {
        GiftInfo* gift = list_.Find(id) ? Gifts().gift(id) : nullptr;
        const PurchaseInfo* purchase =
            gift && !gift->IsGiftsAllPurchased() ? gift->GetLowPurchaseGift() : nullptr;
        if (!purchase) continue;
        purchasable_gift_ = id;
        return purchase->static_purchase()->id();
    }
    return kAnyPack;
}

// --- Sizes

void HudGifts::LayOut() {
    SetShown(list_.block(), !is_covered_ && !list_.Items().empty());
    // During a highlight the arrows stay hidden, even if a refresh lays the list out again.
    if (!holds_list_) list_.RefreshArrows();
    const bool few = list_.IsFew();
    // A longer list shrinks everything to three quarters: 140 * 0.75 = 105. Children are placed by
    // shares of the side, so Image_time sits 18.2 up in a large entry and 13.65 in a small one.
    const float side = few ? 140 : 105, scale = few ? 1 : 0.75f;
    for (const Ref<Widget>& entry : list_.Items()) {
        const auto put = [&](const char* name, Vec2 share) {
            if (Node* child = entry->Child(name)) child->SetScale(scale), child->SetPosition(share * side);
        };
        // The piggy entry has a progress bar near the bottom, so its time and icon sit higher than
        // in other entries.
        const bool is_piggy = entry->Tag() == HudTag::kPiggy;
        entry->SetSize({side, side});
        put("Image_icon", {0.5f, is_piggy ? 0.56f : 0.5f});
        put("Image_icon_light", {0.5f, 0.5f});
        put("Image_time", {0.5f, is_piggy ? 0.29f : 0.13f});
        put("Image_discounts", {0.21f, 0.81f});
        put("Text_describe", {0.5f, 0.53f});
        put("Image_ani", {0.5f, 0});
        // Lies one level deeper, where put() doesn't reach, and needs just the scale.
        if (Node* time = GetChild<Node>(entry, "Image_mystic_shop/Image_time", false)) time->SetScale(scale);
        if (!is_piggy) continue;
        put("Image_progress", {0.47f, 0.115f});
        if (Node* count = entry->Child("Image_tips")) count->SetPosition(10, side - 15);
    }
    list_.LayOut(few ? 12 : 5);
}

void HudGifts::SetCovered(bool covered) {
    // Remembered as well as applied, so that a LayOut() in the meantime doesn't bring the list
    // back while it is covered.
    is_covered_ = covered;
    SetShown(list_.block(), !covered && !list_.Items().empty());
}

// --- Highlights

bool HudGifts::IsGiftNeedAni(int tag) const { return std::ranges::count(highlighted_, tag) > 0; }

void HudGifts::HighlightOnGift(int tag) {
    Widget* chosen = list_.Find(tag);
    if (chosen && !IsGiftNeedAni(tag)) highlighted_.push_back(tag);
    // Several gifts can be highlighted together, but the list is borrowed just for the first.
    // HighlightOffGift() gives it back once, after the last.
    if (chosen && !std::exchange(holds_list_, true)) hud_.slides.Borrow(HudBlock::kGifts);
    SetShown(list_.block(), true);
    list_.ShowArrows(false);
    for (const Ref<Widget>& entry : list_.Items()) {
        // Entries from earlier highlights stay visible too. Touch is off for all of them, the
        // highlighted ones included.
        entry->SetVisible(IsGiftNeedAni(entry->Tag()));
        entry->SetTouchOn(false);
    }
    if (chosen && !list_.IsFew()) ScrollMoves::ScrollToItem(list_.view(), chosen, false);
}

void HudGifts::HighlightOffGift(int tag) {
    std::erase(highlighted_, tag);
    // While another gift is still highlighted, the list stays borrowed and the hidden entries stay
    // hidden.
    if (!highlighted_.empty()) return;
    if (std::exchange(holds_list_, false)) hud_.slides.GiveBack(HudBlock::kGifts);
    const auto restore = [this] {
        // Checked again because a new highlight may have begun during the 0.3 seconds of waiting;
        // showing all entries would then spoil it.
        if (!highlighted_.empty()) return;
        for (const Ref<Widget>& entry : list_.Items()) entry->Show(), entry->SetTouchOn(true);
        list_.RefreshArrows();
    };
    DelayTimeFunc(kGiftsSlideSecs, restore, hud_.root);
}
