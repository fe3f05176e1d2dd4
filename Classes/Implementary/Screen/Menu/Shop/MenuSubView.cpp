/*
 * Runs two subscription forms, a shop with three tiers and a form for the daily gift alone.
 * EnterSubView shows one of them, sets its handlers and calls RefreshSubsShop, which rereads the
 * gift's state, arranges the tiers and unlocks the buttons. Buy and the gift path lock the buttons
 * through SetBusy while an order is under way, and their callbacks refresh or unlock the form. The
 * gift goes from AskForGift, usually by way of the server's time, to GrantGift.
 */
#include "Implementary/Screen/Menu/Shop/MenuSubView.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/VipDaySignInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Shop/StorePurchase.h"
#include "Implementary/Screen/Msgbox/WebBoxView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MenuSubView)

namespace {

struct Link {
    const char* name;
    const char* page;
};
// Stays at namespace scope because the tap handlers keep references to its entries.
constexpr Link kLinks[] = {{"Text_autorenew", "html/subscription.txt"},
                           {"Text_privacy", "html/tollbarrowprivacypolicy.txt"},
                           {"Text_instruction", "html/tollbarrowtermsofuse.txt"}};

struct DailyGift {
    int gems = 0, hours = 0;
};

// Gives zeros when the reward is missing, and 0 hours when it has no energy item. Minutes are cut
// to whole hours: 150 become 2.
DailyGift GiftOfTheDay() {
    constexpr int kSubscribersGift = 63;
    const RewardInfo* reward = FindReward(kSubscribersGift);
    if (!reward) return {};
    const FunctionPropInfo* energy = reward->GetRewardEnergyProp();
    return {reward->GetRewardGem(), energy ? energy->GetEnergyMinutes() / 60 : 0};
}

bool DoesGiftWait() { return PlayerLists::GetVipDaySignInfo()->GetCurSubActive(); }

}  // namespace

void MenuSubView::InitView(Node* root) {
    // The order matters: the forms are bound as kShop, then kGiftOnly, and later calls to panel()
    // use these ids.
    for (const char* form : {"Panel_sub", "Panel_sub_close"})
        BindPopup(root, {.mask = form, .counts = false, .closable = false, .gives_up = false});
    // The layout counts from 1, so tier 0 is Button_pay_1 and tier 2 is Button_pay_3.
    for (int tier = 0; tier < kTiers; ++tier)
        pay_[tier] = Find<Button>(panel(kShop), "Button_pay_" + std::to_string(tier + 1));
}

// The cast needs the values of ESubPurchaseType to run from 0 in the order of the tiers. The
// result can be null, so callers test it before use.
const PurchaseInfo* MenuSubView::Tier(int tier) {
    const PurchaseList& list = Purchases();
    return list.GetPurchaseInfo(list.getPurchaseIdByType(static_cast<ESubPurchaseType>(tier)));
}

std::string MenuSubView::PriceOf(int tier) { return Tier(tier) ? Tier(tier)->GetPruchasePriceStr() : "-"; }

std::string MenuSubView::LegalText() {
    using namespace TextId;
    const ChannelInterface& store = Channel();
    // The platform is tested before the stores, so iOS gets the general terms whatever the channel
    // says. After that the first matching store decides.
    const EStringId text = Platform().IsIOS()                                         ? kPassTerms
                           : store.IsGooglePlayChannel() || store.IsGooglePCChannel() ? kPassTermsGoogle
                           : store.IsAmazonChannel()                                  ? kPassTermsAmazon
                           : store.IsGlobalHuaweiChannel()                            ? kPassTermsHuawei
                                                                                      : kPassTerms;
    return Texts().sign3_str(text, PriceOf(ESubPurchaseType_Week), PriceOf(ESubPurchaseType_Month),
                             PriceOf(ESubPurchaseType_Year));
}

std::string MenuSubView::BenefitsText() {
    const DailyGift gift = GiftOfTheDay();
    return Texts().sign4_str(TextId::kPassBenefits, gift.hours, gift.gems,
                             ConstantValue(ConstantId::kSubscriberGemFactor),
                             ConstantValue(ConstantId::kSubscriberChanges));
}

void MenuSubView::RefreshTexts() {
    const DailyGift gift = GiftOfTheDay();
    // Both forms show the gift's amounts and the links. The benefits text is set on the shop form
    // alone; the gift form says it when Image_reward_tips is pressed.
    for (const Id form : {kShop, kGiftOnly}) {
        Node* board = panel(form);
        SetText(Find<Text>(board, "Image_reward_gem/Text_gem"), "X " + std::to_string(gift.gems));
        SetText(Find<Text>(board, "Image_reward_energy/Text_energy"),
                "X " + std::to_string(gift.hours) + Texts().str(TextId::kHoursSign));
        for (const Link& link : kLinks)
            if (Text* text = Find<Text>(board, link.name)) text->SetUnderline(1);
    }
    SetText(Find<Text>(panel(kShop), "Text_reward"), BenefitsText(), {.line_feeds = true});
}

bool MenuSubView::EnterSubView(bool sells, Callback on_close) {
    const Id form = sells ? kShop : kGiftOnly;
    if (!ShowPopup("EnterSubView", std::move(on_close), form)) return false;
    OnPress(Find<Widget>(panel(form), "Image_close"), [=, this] { ExitSubView(sells); });
    OnClick(Find<Button>(panel(form), "Button_get"), [=, this] { AskForGift(form); });
    // Capturing by reference is sound here, because the entries of kLinks live as long as the
    // program.
    for (const Link& link : kLinks)
        OnTap(Find<Widget>(panel(form), link.name), [&link] {
            if (WebBoxView* reader = Views().GetWebBoxView()) reader->EnterWebViewWithUrl(link.page);
        });
    if (sells)
        for (int tier = 0; tier < kTiers; ++tier) OnClick(pay_[tier], [=, this] { Buy(tier); });
    else
        OnPress(Find<Widget>(panel(form), "Image_reward_tips"), [] { EconomyScreens::Say(BenefitsText()); });
    RefreshSubsShop(form);
    return true;
}

// Used after an order or a gift: the purchases are checked first, so that the prices and tiers
// drawn next come from the new state.
void MenuSubView::RefreshSub(Id form) {
    Purchases().CheckPurchaseInfo();
    RefreshSubsShop(form);
}

void MenuSubView::RefreshSubsShop(Id form) {
    // Has to come first, since DoesGiftWait reads the same sign-in info for the images and the
    // button below.
    PlayerLists::GetVipDaySignInfo()->ReadDaySubInfo();
    // The gift form skips RefreshTiers and shows the gift button in any case. The shop shows it
    // once the player holds a tier.
    const bool has_gift = form == kGiftOnly || RefreshTiers();
    SetShown(panel(form), {"Button_get"}, has_gift);
    // These images appear when there is a gift button but no gift waits.
    SetShown(panel(form), {"Image_gem_right", "Image_energy_right"}, has_gift && !DoesGiftWait());
    // Ends the lock set by Buy or GrantGift. The gift button is enabled again only if a gift
    // waits.
    SetBusy(form, false);
    SetText(Find<Text>(panel(form), "ListView_Policy/Text_policy"), LegalText(),
            {.fit = false, .line_feeds = true});
}

bool MenuSubView::RefreshTiers() {
    constexpr EStringId kPeriods[kTiers] = {13009, 13010, 13011}, kTrial = 13015;
    // Ends as the highest tier with a valid subscription, or -1 if there is none. Tiers up to it
    // are hidden below, which leaves the upgrades.
    int held = -1;
    for (int tier = 0; tier < kTiers; ++tier)
        if (Tier(tier) && Tier(tier)->isValidSubscription()) held = tier;
    for (int tier = 0; tier < kTiers; ++tier) {
        SetShown(pay_[tier], Tier(tier) && tier > held);
        if (!IsShown(pay_[tier])) continue;
        // The trial is offered for the week alone, to a player who never bought it, and not on
        // Amazon's channel. Tier(tier) can be used without a test here, because a tier with no
        // purchase was hidden and skipped above.
        const bool is_trial =
            tier == ESubPurchaseType_Week && Tier(tier)->is_never_bought() && !Channel().IsAmazonChannel();
        // Once the player holds a tier, the first place belongs to the gift.
        PlaceAt(pay_[tier], "Node_place" + std::to_string(tier - std::max(held, 0) + 1));
        SetShown(pay_[tier], {"Text_time", "Text_pay"}, !is_trial);
        SetShown(pay_[tier], {"Text_trial"}, is_trial);
        SetText(Find<Text>(pay_[tier], "Text_time"), kPeriods[tier]);
        SetText(Find<Text>(pay_[tier], "Text_pay"), PriceOf(tier));
        SetText(Find<Text>(pay_[tier], "Text_trial"),
                Texts().sign2_str(kTrial, ConstantValue(ConstantId::kSubscriptionTrialDays), PriceOf(tier)),
                {.line_feeds = true});
    }
    return held >= 0;
}

// Locks the pay buttons and the form's gift button together, so that a purchase and a gift can't
// be started over each other. Unlocking still leaves the gift button off when no gift waits.
void MenuSubView::SetBusy(Id form, bool busy) {
    for (Button* button : pay_)
        if (button) button->SetEnabled(!busy);
    if (Button* get = Find<Button>(panel(form), "Button_get")) get->SetEnabled(!busy && DoesGiftWait());
}

void MenuSubView::Buy(int tier) {
    // Success redraws the shop, which also unlocks it; failure changes nothing on sale, so
    // unlocking is enough.
    StorePurchase::Start({.purchase = Tier(tier),
                          .lock = [this] { SetBusy(kShop, true); },
                          .shown = WhileOpen([this] { RefreshSub(kShop); }, kShop),
                          .failed = WhileOpen([this] { SetBusy(kShop, false); }, kShop)});
}

// --- The daily gift

void MenuSubView::AskForGift(Id form) {
    if (!DoesGiftWait()) return EconomyScreens::Say(TextId::kDidNotWork);
    // Either of these conditions grants the gift without asking for the server's time.
    if (OnlineParams().GetOnlineParamBool(OnlineId::kSubscriberGiftWithoutServerTime) ||
        User().is_all_maps_open_)
        return GrantGift(form);

    SetBusy(form, true);
    // The reply may come after the screen has gone, so it is held weakly and tested again before
    // the waiting sign is hidden.
    const Weak<GameScreen> screen(CurrentScreen());
    if (screen) screen->ShowWaiting(0, false);
    const Callback grant = WhileOpen([=, this] { GrantGift(form); }, form);
    const Callback unlock = WhileOpen([=, this] { SetBusy(form, false); }, form);
    Platform().GetServerTime(User().IsCnAreaUser(), [=](int64_t time) {
        if (screen) screen->HideWaiting();
        // Unlocks first, whatever the reply. GrantGift then locks the form again if the reward is
        // under way; in the other order this call would undo that lock.
        unlock();
        if (time > 0) return grant();
        // No gift for a time of 0 or less: -1 blames the clock, while 0 blames the network, with
        // its own message if access is restricted.
        EconomyScreens::Say(time < 0                                ? TextId::kWrongClock
                            : Platform().CheckNetworkIsRestricted() ? TextId::kNetworkForbidden
                                                                    : TextId::kNoConnection);
    });
}

void MenuSubView::GrantGift(Id form) {
    // Asks again whether the gift waits, since the state may have changed during the request. The
    // form is locked only if the economy accepts, and RefreshSub unlocks it afterwards.
    if (DoesGiftWait() && Economy().GetDaySubReward(WhileOpen([=, this] { RefreshSub(form); }, form)))
        SetBusy(form, true);
}
