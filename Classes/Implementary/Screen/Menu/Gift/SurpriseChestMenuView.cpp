#include "Implementary/Screen/Menu/Gift/SurpriseChestMenuView.h"

#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Menu/Map/Shared/MapWidgets.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopView.h"
#include "Implementary/Screen/Menu/Shop/WatchVideo.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(SurpriseChestMenuView)

namespace {

enum : EStringId { kOpen = 30346, kContinue = 30363 };
enum EVideoOutcome { kNoVideo, kVideoRuns, kVideoLeft, kVideoPaid };

SurpriseChestList& Chests() { return *PlayerLists::GetSurpriseChestList(); }

// Pays what is due; a gold chest that still has to wait does so in the shop.
void HandOver(const Callback& done) {
    SurpriseChestInfo &ordinary = *Chests().ordinary_chest(), &gold = *Chests().gold_chest();
    const Callback show_what_waits = [&gold, done] {
        ShopView* shop = gold.IsChestGot() && !gold.IsTimeOut() ? Views().GetShopView() : nullptr;
        if (!shop || !shop->EnterShop({.page = ShopPage::Gems, .on_close = done})) Run(done);
    };
    if (ordinary.IsChestGot())
        ordinary.GetReward(show_what_waits);
    else if (gold.IsChestGot() && gold.IsTimeOut())
        gold.GetReward(done);
    else
        show_what_waits();
}

}  // namespace

void SurpriseChestMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_surprise_chest"});
    Bind(panel(), {{"Image_icon", icon_},
                   {"Image_light", light_},
                   {"Image_close", close_},
                   {"Button_open", open_},
                   {"Button_continue", continue_},
                   {"Button_ad", ad_},
                   {"Text_words_tip", tip_},
                   {"Text_words_tip/Text_words", time_}});
}

void SurpriseChestMenuView::RefreshTexts() {
    SetTexts(panel(), {{"Image_title/Text_title", 30341},
                       {"Button_open/Text_words", kOpen},
                       {"Button_ad/Text_words", 30342},
                       {"Text_words_tip", 30364}});
}

bool SurpriseChestMenuView::EnterSurpriseChestMenu(Callback done) {
    if (!ShowPopup("SurpriseChestMenuView EnterSurpriseChestMenu",
                   [done = Once(std::move(done))] { HandOver(done); }))
        return false;
    shows_ordinary_ = Chests().ordinary_chest()->IsChestGot();
    asked_for_video_ = false;
    RefreshImageRes(icon_, Chests().GetChestIcon(false, shows_ordinary_ ? ESurpriseChestType_Ordinary
                                                                        : ESurpriseChestType_Gold));
    light_->StopAllActions();
    Animations().NodeRotate(light_, 5);
    RefreshSurpriseChestMenu();
    if (!shows_ordinary_) Countdown(time_, [this] { return RefreshChestOpenTime(); });

    OnPress(close_, [this] {
        if (!asked_for_video_ && User().CheckFreeGemVideo(false))
            ShopView::TriggerFeatureSurpriseChestAdHandle(kNoVideo);
        HidePopup();
    });
    for (Button* button : {open_, continue_}) OnClick(button, [this] { HidePopup(); });
    OnClick(ad_, [this] { DecreaseChestTime(); });
    PopIn({}, close_);
    return true;
}

void SurpriseChestMenuView::RefreshSurpriseChestMenu() {
    constexpr float kAside = 150;
    const SurpriseChestInfo& gold = *Chests().gold_chest();
    const bool waits = !shows_ordinary_ && !gold.IsTimeOut();
    const bool offers_video =
        waits && !asked_for_video_ && !gold.TriggerDecreaseTime() && User().CheckFreeGemVideo(false);
    open_->SetVisible(shows_ordinary_);
    continue_->SetVisible(!shows_ordinary_);
    ad_->SetVisible(offers_video);
    tip_->SetVisible(waits);
    SetTexts(continue_, {{"Text_words", waits ? kContinue : kOpen}});
    continue_->SetPosition({panel()->Size().x / 2 - (offers_video ? kAside : 0), continue_->Position().y});
}

float SurpriseChestMenuView::RefreshChestOpenTime() {
    const SurpriseChestInfo& gold = *Chests().gold_chest();
    time_->SetString(gold.GetCurLeftTimeStr());
    if (!gold.IsTimeOut()) return SurpriseChestInfo::GetTimeUpdateDelta();
    RefreshSurpriseChestMenu();
    return -1;
}

void SurpriseChestMenuView::DecreaseChestTime() {
    constexpr int kChestVideo = 3, kAfterVideo = 1;
    asked_for_video_ = true;
    RefreshSurpriseChestMenu();
    const auto rewarded = [] {
        Chests().gold_chest()->AdDecreaseTime();
        User().CheckShowAttMenuView(kAfterVideo, {});
    };
    WatchVideo(kChestVideo, rewarded, {}, true, [](EAdResultCode result) {
        ShopView::TriggerFeatureSurpriseChestAdHandle(result == EAdResultCode_Reward  ? kVideoPaid
                                                      : result == EAdResultCode_Close ? kVideoLeft
                                                      : result == EAdResultCode_Error ? kNoVideo
                                                                                      : kVideoRuns);
    });
}
