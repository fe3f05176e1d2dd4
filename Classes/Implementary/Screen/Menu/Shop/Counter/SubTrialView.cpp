/*
 * Offers the weekly subscription with its trial in a pop-up and reports how the player answers.
 * InitView binds the panel and keeps the cook's skeleton, RefreshTexts fills in prices, the daily
 * reward and the store's terms, and EnterTrialMenu shows the panel and sets up its handlers.
 * InitView has to come first, because the other methods work on the bound panel and on cook_. Both
 * the trial button and the close image send the choice to the growth engine and hide the pop-up.
 */
#include "Implementary/Screen/Menu/Shop/Counter/SubTrialView.h"

#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Msgbox/WebBoxView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/ChannelInterface.h"

REGISTER_VIEW(SubTrialView)

namespace {

// Goes from period to purchase id to purchase. A period without a purchase gives "-", so the texts
// built from it still have something to show.
std::string Price(ESubPurchaseType period) {
    const PurchaseInfo* purchase = ShopPurchase(Purchases().getPurchaseIdByType(period));
    return purchase ? purchase->GetPruchasePriceStr() : "-";
}

}  // namespace

void SubTrialView::InitView(Node* root) {
    constexpr int kCook = 23;
    // On purpose: the back key presses the trial's button.
    BindPopup(
        root,
        {.mask = "Panel_trial", .back_keys = {"Button_trial"}, .gives_up = false, .hides_buttons = true});
    cook_ = RefreshNpcAni(Find(panel(), "Node_npc"), nullptr, kCook);
}

void SubTrialView::RefreshTexts() {
    constexpr int kDailyReward = 63;
    constexpr EStringId kFreeDays = 13030, kThenAWeek = 13031, kAWeek = 13032;
    const RewardInfo* reward = FindReward(kDailyReward);
    // Without the reward or its energy item the amounts fall to 0, and the labels read "X 0". The
    // division drops the rest: 90 minutes count as 1 hour, 45 as 0.
    const FunctionPropInfo* energy = reward ? reward->GetRewardEnergyProp() : nullptr;
    const int gems = reward ? reward->GetRewardGem() : 0,
              hours = energy ? energy->GetEnergyMinutes() / 60 : 0;
    const std::string week = Price(ESubPurchaseType_Week);
    SetText(Find<Text>(panel(), "Image_reward_gem/Text_gem"), "X " + std::to_string(gems));
    SetText(Find<Text>(panel(), "Image_reward_energy/Text_energy"),
            "X " + std::to_string(hours) + Texts().str(TextId::kHoursSign));
    SetText(
        Find<Text>(panel(), "Text_reward"),
        Texts().sign4_str(TextId::kPassBenefits, hours, gems, ConstantValue(ConstantId::kSubscriberGemFactor),
                          ConstantValue(ConstantId::kSubscriberChanges)),
        {.line_feeds = true});
    SetText(Find<Text>(panel(), "Button_trial/Text_trial"), Texts().sign_str(kAWeek, week, "^"));
    std::string days = Texts().sign_str(kFreeDays, ConstantValue(ConstantId::kSubscriptionTrialDays));
    // Takes each slash out of the finished text, so "a/b" would become "ab".
    std::erase(days, '/');
    SetText(Find<Text>(panel(), "Text_trial_tips"), days);
    SetText(Find<Text>(panel(), "Text_trial_tips2"), Texts().sign_str(kThenAWeek, week, "^"));
    RefreshPolicy();
}

void SubTrialView::RefreshPolicy() {
    auto* list = Find<ScrollView>(panel(), "ListView_Policy");
    auto* policy = Find<Text>(list, "Text_policy");
    if (!policy) return;
    // The first matching channel decides. A channel that matches none of the three gets the
    // general terms.
    const EStringId words = Channel().IsGooglePlayChannel()     ? TextId::kPassTermsGoogle
                            : Channel().IsAmazonChannel()       ? TextId::kPassTermsAmazon
                            : Channel().IsGlobalHuaweiChannel() ? TextId::kPassTermsHuawei
                                                                : TextId::kPassTerms;
    // The text takes its width from the list before it gets its words. The list is laid out last,
    // when the text is complete.
    policy->SetArea({list->Size().x, 0});
    policy->SetString(Texts().sign3_str(words, Price(ESubPurchaseType_Week), Price(ESubPurchaseType_Month),
                                        Price(ESubPurchaseType_Year)));
    list->LayOutNow();
}

bool SubTrialView::EnterTrialMenu(bool by_player, Callback on_close) {
    constexpr int kCheer = 27;
    constexpr std::pair<const char*, const char*> kLinks[] = {
        {"Text_autorenew", "html/subscription.txt"},
        {"Text_privacy", "html/tollbarrowprivacypolicy.txt"},
        {"Text_instruction", "html/tollbarrowtermsofuse.txt"}};
    // A refused opening ends here, before the day is counted or a handler replaced.
    if (!ShowPopup("EnterTrialMenu", std::move(on_close))) return false;
    if (!by_player) User().AddShowDaysAboutSubcribeMenu();

    // Makes the handler for one answer. It copies its values, since it runs long after this method
    // has returned. kOpenedBy is inverted: by_player true is sent as false.
    const auto choose = [this, by_player](bool declines) {
        return [this, by_player, declines] {
            Growth().Report(FeatureId::kSubscribeTrial,
                            {{ParamId::kTrialChoice, declines}, {ParamId::kOpenedBy, !by_player}});
            HidePopup();
        };
    };
    auto* trial = Find<Button>(panel(), "Button_trial");
    OnClick(trial, choose(false));
    OnPress(Find<Widget>(panel(), "Image_close"), choose(true));
    for (const auto& link : kLinks) {
        auto* text = Find<Text>(panel(), link.first);
        if (text) text->SetUnderline(1);
        // Copies the pointer to the page's name. A reference to the entry would dangle, because
        // kLinks is local to this method.
        OnTap(text, [document = link.second] {
            if (WebBoxView* box = Views().GetWebBoxView()) box->EnterWebViewWithUrl(document);
        });
    }
    SpineTools::SharedSpineTools()->PlayAnimation(cook_, kCheer);
    PopIn({trial});
    return true;
}
