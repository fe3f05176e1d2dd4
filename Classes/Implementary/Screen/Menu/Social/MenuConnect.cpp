#include "Implementary/Screen/Menu/Social/MenuConnect.h"

#include "Core/Logger.h"
#include "Core/Once.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/OnlineParamList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Menu/Home/HomeDoors.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/WebPages.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MenuConnect)

namespace {

const char kTag[] = "MenuConnect";

// From the top.
enum EService { kApple = 1, kGoogle = 2, kPlayGames = 4, kFacebook = 8, kWechat = 16, kQQ = 32 };
constexpr struct {
    EService service;
    const char *button, *social_type;
    EStringId caption;
} kServices[] = {{kApple, "Image_apple_bg", AuthManager::QZSocialType_APPLE, 73},
                 {kGoogle, "Image_google_bg", AuthManager::QZSocialType_GOOGLE, 506},
                 {kPlayGames, "Image_google_play_services_bg", AuthManager::QZSocialType_GOOGLE_SERVICE, 510},
                 {kFacebook, "Image_facebook_bg", AuthManager::QZSocialType_FACEBOOK, 43},
                 {kWechat, "Image_wechat_bg", AuthManager::QZSocialType_WECHAT, 30358},
                 {kQQ, "Image_qq_bg", AuthManager::QZSocialType_QQ, 30359}};

int ServicesOfChannel() {
    ChannelInterface& channel = Channel();
    if (channel.IsSelfAccountChinaChannel() || channel.IsGooglePCChannel()) return 0;
    if (channel.IsTaptapChannel() || channel.IsToutiaoChannel() || channel.IsToutiaoReyunChannel() ||
        channel.IsDouyinChannel() || channel.IsKuaishouChannel() || channel.IsMomoyuChannel())
        return kWechat | kQQ;
    if (channel.IsGlobalHuaweiChannel() || channel.IsHXChannel() || channel.IsAmazonChannel())
        return kFacebook;
    if (channel.IsGooglePlayChannel()) return kFacebook | kGoogle | kPlayGames;
    if (!channel.IsIosChannel()) return kFacebook | kWechat | kQQ;
    return (User().CanLoginFirebase() ? kFacebook : kWechat | kQQ) |
           (AuthInterface::SharedInstance()->CanShowSignInWithApple() ? kApple : 0);
}

bool IsBound(std::string_view social_type) {
    return social_type == AuthManager::QZSocialType_WECHAT
               ? Accounts().IsBoundWechatToOstrel()
               : Accounts().IsBoundSocial(std::string(social_type));
}

// The account may have a save of its own. A game that has begun starts anew from the title with either.
void ChooseSave(MenuConnect::Location location) {
    constexpr EStringId kNoConnection = 9;
    const bool at_title = location == MenuConnect::Location::Homepage;
    const auto go_on = [at_title] {
        at_title ? MenuConnect::DispatchSocialStatusChanged() : Accounts().BackToHomepage();
    };
    if (GameRecordSelector::SharedInstance()->SureArchive(
            {}, [go_on](bool chosen, bool) { chosen ? go_on() : MenuTools::Say(kNoConnection); }))
        return;
    Accounts().SetSaveSocailInfo();
    go_on();
}

void TellOfDeletedAccount() {
    constexpr EStringId kDeleted = 700126;
    const Callback start_anew = Once([] {
        if (HomepageView* title = Views().GetExistHomepageView()) title->HandleDeleteAccount();
    });
    MenuTools::Say(kDeleted, {.close = start_anew});
    start_anew();
}

}  // namespace

void MenuConnect::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_connect", .gives_up = false, .releases = true, .sound_out = 4});
    Bind(panel(), {{"ScrollView_buttons", buttons_},
                   {"ScrollView_buttons/Image_logout_all", sign_out_},
                   {"Image_agree", agreement_},
                   {"Image_agree/Image_agree_selected", tick_}});
    tick_->Hide();
    for (const char* link : {"Text_agreement", "Text_privacy_policy"})
        agreement_->ChildAs<Text>(link)->SetUnderline(2);
}

void MenuConnect::RefreshTexts() {
    SetTexts(panel(), {{"Image_title/Text_title", 77}, {"Text_connect_tips", 76}});
    SetTexts(sign_out_, {{"Text_words", 30162}});
    SetTexts(agreement_,
             {{"Text_anti_tips_1", 700002}, {"Text_agreement", 700003}, {"Text_privacy_policy", 700054}});
}

bool MenuConnect::EnterMenu(Location location, Callback on_close) {
    Logger::Dev(kTag, "EnterMenu mode = %d", static_cast<int>(location));
    if (!ShowPopup("MenuConnect EnterMenu", std::move(on_close))) return false;
    location_ = location;
    binds_ = false;
    Widget* close = panel()->ChildAs<Widget>("Image_close");
    OnPress(close, [this] { ExitMenu(); });
    PopIn({}, close);
    for (const auto& service : kServices)
        OnPress(buttons_->ChildAs<Widget>(service.button),
                [this, type = service.social_type] { BindSocial(type); });
    OnPress(sign_out_, [this] { SignOut(); });
    for (Widget* area : {agreement_, agreement_->ChildAs<Widget>("Text_anti_tips_1")})
        OnTap(area, [this] { tick_->SetVisible(!tick_->Visible()); });
    OnPress(agreement_->ChildAs<Widget>("Text_agreement"), WebPages::OpenTerms);
    OnPress(agreement_->ChildAs<Widget>("Text_privacy_policy"), WebPages::OpenPrivacy);
    RefreshConnectUi();
    return true;
}

void MenuConnect::ExitMenu() {
    HidePopup();
    DispatchSocialStatusChanged();
}

void MenuConnect::DispatchSocialStatusChanged() {
    ZREventDispatcher::DispatchEvent(HomeDoors::kSocialStatusChanged);
}

Callback MenuConnect::Leave() {
    return [self = Weak<MenuConnect>(this)] { self ? self->ExitMenu() : DispatchSocialStatusChanged(); };
}

void MenuConnect::RefreshConnectUi() {
    constexpr EStringId kConnected = 269;
    const int shown = ServicesOfChannel() & ~(OnlineParamList::FacebookLoginBtnIsShow() ? 0 : kFacebook);
    for (const auto& service : kServices) {
        Node* button = buttons_->Child(service.button);
        button->SetVisible(shown & service.service);
        SetTexts(button, {{"Text_words", IsBound(service.social_type) ? kConnected : service.caption}});
    }
    sign_out_->SetVisible(Accounts().IsAnySocialBound());
    agreement_->SetVisible(
        Channel().IsChinaChannel() ||
        (Channel().IsIosChannel() && RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction()));
    ArrangeButtons();
}

// In the middle while they fit, else from the top.
void MenuConnect::ArrangeButtons() {
    constexpr float kHeight = 83, kGap = 10, kRim = 6, kWithAgreement = 328, kAlone = 378;
    std::vector<Node*> shown;
    for (const Ref<Node>& button : buttons_->Children())
        if (button->Visible()) shown.push_back(button);
    const float width = buttons_->Size().x, needed = shown.size() * (kHeight + kGap) - kGap + 2 * kRim;
    buttons_->SetSize({width, agreement_->Visible() ? kWithAgreement : kAlone});
    buttons_->SetContainerSize({width, needed});
    float top = (buttons_->ContainerSize().y + needed) / 2 - kRim;
    for (Node* button : shown) {
        button->SetPosition({width / 2, top - kHeight / 2});
        top -= kHeight + kGap;
    }
}

bool MenuConnect::CheckAgreed() const {
    constexpr EStringId kAcceptFirst = 700084;
    if (!agreement_->Visible() || tick_->Visible()) return true;
    MenuTools::Say(kAcceptFirst);
    return false;
}

// The close button stays usable meanwhile: an answer may never come.
void MenuConnect::BindSocial(const char* social_type) {
    if (binds_ || IsBound(social_type) || !CheckAgreed()) return;
    binds_ = true;
    Accounts().BindSocial(social_type, [location = location_, leave = Leave()](bool success, int code) {
        constexpr int kDeletedCode = 2014, kOtherDeletedCode = 720;
        Logger::Event(kTag, "bind_callback is_success = %s, error_code_or_archive_id = %d",
                      success ? "true" : "false", code);
        leave();
        if (success)
            ChooseSave(location);
        else if (location == Location::Homepage && (code == kDeletedCode || code == kOtherDeletedCode))
            TellOfDeletedAccount();
    });
}

void MenuConnect::SignOut() {
    constexpr EStringId kAreYouSure = 259;
    if (!Accounts().IsAnySocialBound()) return;
    const Callback sign_out = [leave = Leave()] { Accounts().LogoutAll(true, true, leave); };
    if (location_ != Location::Settings) return sign_out();
    if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithYN(kAreYouSure, {.yes = sign_out});
}
