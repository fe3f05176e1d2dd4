/*
 * Lets the player bind the game to accounts of other services or sign out of them all. A tap goes
 * through BindSocial to Accounts(), whose answer reaches OnBound and, on success, ChooseSave,
 * which settles the save to keep and where the player goes next. The callback from Leave then
 * closes the menu. Since an answer may outlive the view, the callbacks carry a copy of the
 * location and a weak pointer, and the free functions use no fields. Closing the menu sends
 * SOCIAL_STATUS_CHANGED, whether or not an account has changed.
 */
#include "Implementary/Screen/Menu/Social/MenuConnect.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/WebPages.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/Account/SocialButtons.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(MenuConnect)

namespace {

using Location = MenuConnect::Location;

// If the account has a save of its own, asks which save to keep. Whatever the choice, the game then goes back
// to the title screen, unless the player is there already.
void ChooseSave(Location location) {
    const auto go_on = [location] {
        location == Location::Homepage ? MenuConnect::DispatchSocialStatusChanged()
                                       : Accounts().BackToHomepage();
    };
    // If the choice fails, the player is told and stays where they are.
    const auto chosen = [go_on](bool success, bool) { success ? go_on() : Say(FailureText()); };
    // True means that SureArchive has taken over and `chosen` will carry on. On false there is
    // nothing to choose, so the social info is saved here and the game goes on at once.
    if (GameRecordSelector::SharedInstance()->SureArchive({}, chosen)) return;
    Accounts().SetSaveSocailInfo();
    go_on();
}

// AuthManager::BindSocial tells the player of a failure.
void OnBound(Location location, bool success, int code) {
    Logger::Event(LogTag::kMenuConnect, "bind_callback is_success = %s, error_code_or_archive_id = %d",
                  success ? "true" : "false", code);
    // Without a location the answer is only logged: no save is chosen and the player isn't sent
    // anywhere.
    if (location == Location::None) return;
    if (success) return ChooseSave(location);
    // On failure `code` is an error code. Only the one for a deleted account needs more than a
    // message, and only on the title screen, whose view deals with it.
    if (location != Location::Homepage || !AuthManager::IsDeletedErrorCode(code)) return;
    if (HomepageView* title = Views().GetExistHomepageView()) title->HandleDeleteAccount();
}

bool NeedsConsent() {
    // China channels need consent in any case, iOS channels only while the anti-addiction check is
    // on.
    return Channel().IsChinaChannel() ||
           (Channel().IsIosChannel() &&
            RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction());
}

}  // namespace

void MenuConnect::InitView(Node* root) {
    BindPopup(
        root,
        {.mask = "Panel_connect", .counts = false, .gives_up = false, .releases = true, .sound_out = 4});
    Bind(panel(), {{"Image_close", close_},
                   {"ScrollView_buttons", buttons_},
                   {"ScrollView_buttons/Image_logout_all", sign_out_},
                   {"Image_agree", agreement_},
                   {"Image_agree/Image_agree_selected", tick_}});
    for (const char* name : {"Text_agreement", "Text_privacy_policy"})
        if (Text* link = GetChild<Text>(agreement_, name)) link->SetUnderline(2);
}

bool MenuConnect::EnterMenu(Location location, Callback on_close) {
    Logger::Dev(LogTag::kMenuConnect, "EnterMenu mode = %d", static_cast<int>(location));
    if (!ShowPopup("EnterMenu", std::move(on_close))) return false;
    location_ = location;
    // The tick is cleared at each opening, so consent given on an earlier visit doesn't count for
    // this one.
    SetShown(tick_, false);
    // BindSocial leaves the buttons locked, so each opening starts by unlocking them.
    UnlockBtnsUI();
    OnPress(close_, [this] { ExitMenu(); });
    PopIn({}, close_);
    // The listeners keep a reference to `service`, so SocialButton::All() must give objects that
    // outlive the menu.
    for (const SocialButton& service : SocialButton::All())
        OnPress(GetChild<Widget>(buttons_, service.widget), [this, &service] { BindSocial(service); });
    OnPress(sign_out_, [this] { SignOut(); });
    // A tap on the agreement or on its tips flips the tick. The two links below get listeners of
    // their own, which open the pages.
    for (Widget* area : {agreement_, GetChild<Widget>(agreement_, "Text_anti_tips_1")})
        AddTouchListener(
            area, [this] { SetShown(tick_, !IsShown(tick_)); }, false, kButtonSound, false);
    AddTouchListener(GetChild<Widget>(agreement_, "Text_agreement"), WebPages::OpenTerms, false);
    AddTouchListener(GetChild<Widget>(agreement_, "Text_privacy_policy"), WebPages::OpenPrivacy, false);
    RefreshConnectUi();
    return true;
}

void MenuConnect::ExitMenu() {
    HidePopup();
    DispatchSocialStatusChanged();
}

// Static, so that it also works without a view. Listeners must bear repeats: after a bind from the
// title screen, both ChooseSave and the closing menu can send the event.
void MenuConnect::DispatchSocialStatusChanged() { ZREventDispatcher::DispatchEvent(SOCIAL_STATUS_CHANGED); }

Callback MenuConnect::Leave() {
    // If the view has gone there is nothing to close, but listeners still have to hear of the
    // change.
    return [self = Weak(this)] { self ? self->ExitMenu() : DispatchSocialStatusChanged(); };
}

void MenuConnect::EnableBtns(bool enabled) {
    std::vector<Widget*> widgets{buttons_, agreement_, close_};
    for (const SocialButton& service : SocialButton::All())
        widgets.push_back(GetChild<Widget>(buttons_, service.widget));
    for (Widget* widget : widgets)
        if (widget) widget->SetEnabled(enabled);
}

void MenuConnect::RefreshConnectUi() {
    constexpr EStringId kConnected = 269;
    constexpr int kEnglish = 0;
    std::vector<Node*> shown;
    const auto offer = [&shown](Node* button, bool offered) {
        SetShown(button, offered);
        // Asks the button itself instead of `offered`, so one that the layout lacks leaves no gap
        // in the column.
        if (IsShown(button)) shown.push_back(button);
    };
    for (const SocialButton& service : SocialButton::All()) {
        Node* button = GetChild<Node>(buttons_, service.widget);
        SetText(button, "Text_words", service.IsBound() ? kConnected : service.caption);
        offer(button, service.IsOffered());
    }
    offer(sign_out_, Accounts().IsAnySocialBound());
    // On purpose: only the Google button shows its initial, the button of Play Games never does.
    SetShown(Find(buttons_, "Image_google_bg/Image_icon_en"),
             !Accounts().IsBoundGoogleToOstrel() && User().GetCurLangue() == kEnglish);
    SetShown(agreement_, NeedsConsent());
    // Comes last, because the area for the buttons depends on whether the agreement is shown.
    ArrangeButtons(shown);
}

// Centres the buttons while they fit, else begins at the top.
void MenuConnect::ArrangeButtons(const std::vector<Node*>& shown) {
    constexpr float kHeight = 83, kGap = 24, kRim = 6;
    if (!buttons_) return;
    PlaceAt(buttons_, IsShown(agreement_) ? "Panel_above_agreement" : "Panel_alone");
    const float width = buttons_->Size().x;
    // Three buttons need 3 * 107 - 24 = 297, and 309 with both rims. With no buttons the sum would
    // be -24, so it is raised to 0 and only the rims remain.
    const float needed = std::max(shown.size() * (kHeight + kGap) - kGap, 0.f) + 2 * kRim;
    buttons_->SetContainerSize({width, needed});
    buttons_->JumpTo({0, 0});
    // The container may come out taller than asked for. At 409 with 309 needed, `top` is 359 - 6 =
    // 353, which leaves 56 free above and below the buttons. At exactly 309 it is 303, one rim
    // below the upper edge.
    float top = (buttons_->ContainerSize().y + needed) / 2 - kRim;
    for (Node* button : shown) {
        button->SetPosition({width / 2, top - kHeight / 2});
        top -= kHeight + kGap;
    }
}

bool MenuConnect::CheckAgreed() const {
    // A hidden agreement means that no consent is needed, so the tick counts only while the
    // agreement is shown.
    if (!IsShown(agreement_) || IsShown(tick_)) return true;
    Say(TextId::kAcceptFirst);
    return false;
}

void MenuConnect::BindSocial(const SocialButton& service) {
    if (service.IsBound() || !CheckAgreed()) return;
    // Locks only after the checks, so a player who hasn't agreed yet can still reach the tick.
    LockBtnsUI();
    Accounts().BindSocial(service.social_type,
                          [location = location_, leave = Leave()](bool success, int code) {
                              // Runs before `leave`, which closes the menu after a failure too.
                              OnBound(location, success, code);
                              leave();
                          });
}

void MenuConnect::SignOut() {
    constexpr EStringId kAreYouSure = 259;
    if (!Accounts().IsAnySocialBound()) return;
    const Callback sign_out = [leave = Leave()] { Accounts().LogoutAll(true, true, leave); };
    // Only the settings ask first; from elsewhere the tap signs out directly.
    if (location_ != Location::Settings) return sign_out();
    if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithYN(kAreYouSure, {.yes = sign_out});
}

// Passes Homepage, so a successful bind only announces the change instead of going back to the
// title screen.
bool OpenAccounts() {
    MenuConnect* view = Views().GetMenuConnect();
    return view && view->EnterMenu(MenuConnect::Location::Homepage);
}
