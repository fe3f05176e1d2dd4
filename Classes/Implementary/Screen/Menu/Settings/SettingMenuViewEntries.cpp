// The controls of the settings: where each is offered, and what it does.
#include "Core/GameAudioManager.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticIconTbl.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Settings/MenuTools.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Menu/Settings/SettingMenuView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/widgets/Text.h"

namespace {

bool IsPc() { return Channel().IsWin32GooglePlayChannel(); }

// Two things must hold: the channel is one of the four kinds listed, and the player is logged in
// there. A login on another channel doesn't count.
bool IsLoggedInAtStore() {
    const ChannelInterface& store = Channel();
    return (store.IsSelfAccountChinaChannel() || store.IsGlobalHuaweiChannel() || store.IsHXChannel() ||
            store.IsGooglePCChannel()) &&
           AuthInterface::SharedInstance()->IsLoggedInChannel();
}

// One link is enough, whichever of the six it is.
bool IsBound() {
    const AuthManager& account = Accounts();
    return account.IsBoundFacebookToOstrel() || account.IsBoundAppleToOstrel() ||
           account.IsBoundWechatToOstrel() || account.IsBoundQQToOstrel() ||
           account.IsBoundGoogleServicesToOstrel() || account.IsBoundGoogleToOstrel();
}

// Builds the id with what testers need around it. A forced test user with id 12 reads "force test:
// 12", and a developer also gets the old user id in brackets on a second line.
std::string IdForTesters() {
    std::string id = (Accounts().IsForceTestUser() ? "force test: " : "") + Accounts().GetUIDArchiveID();
    if (User().is_dev_) id += "\n(" + Accounts().GetOldUserId() + ")";
    return id;
}

}  // namespace

// The conditions are worked out while the list is built, so a flag that changes later has no
// effect on the board until RefreshSettingMenu asks for the list again.
std::vector<SettingMenuView::Entry> SettingMenuView::SettingEntries() {
    using namespace SettingActions;
    const bool china = Channel().IsChinaChannel(), windows = Platform().IsWin10() || IsPc();
    const bool ios = ChannelInterface::IsIosChannel();
    // A choice of icons needs at least two, so a table with a single icon hides the control.
    const bool has_icons = (ios || Platform().IsWin32()) && !IsPc() &&
                           StaticIconTbl::SharedStaticIconTbl()->static_icons_size() > 1;
    // The two sides follow different rules. On iOS the code flag or a developer account decides,
    // and the China channel plays no part; elsewhere the control is hidden for China and for the
    // PC channel.
    const bool has_order = ios ? User().is_enable_cdkey_code_ || User().is_dev_ : !china && !IsPc();
    // Wraps a switch so that its on and off images are redrawn right after the flip. It takes a
    // plain function pointer, so the lambdas passed in can't capture anything.
    const auto turn = [this](void (*flip)()) -> Callback {
        return [this, flip] {
            flip();
            RefreshSwitches();
        };
    };
    return {
        {"Node_setting/Panel_switches/Image_sound", true,
         turn([] { Sounds().SetEffectOn(!Sounds().IsEffectOn()); })},
        {"Node_setting/Panel_switches/Image_music", true, turn([] {
             // The new state is worked out once, before the call, since it is passed both first
             // and last.
             const bool on = !Sounds().IsMusicOn();
             Sounds().SetMusicOn(on, true, true, on);
         })},
        {"Node_setting/Panel_switches/Image_vibrate", Platform().IsSupportVibrateAction(),
         turn([] { Sounds().SetVibrateOn(!Sounds().IsVibrateOn()); })},
        {"Node_setting/Panel_switches/Image_select_icon", has_icons, [this] { EnterSelectIconMenu(); }},
        {"Node_setting/Panel_switches/Image_select_help", IsPc(), [this] { EnterWin32GooglePCTipsMenu(); }},
        {"Node_setting/Panel_switches/Image_clean_hotupdate",
         ZRHotUpdaterController::SharedController()->IsEnabled(), AskToRepair},

        {"Node_setting/Panel_buttons/Button_restore", !windows && !Channel().IsHXChannel(), RestorePurchases},
        {"Node_setting/Panel_buttons/Button_order", has_order, [this] { EnterOrderMenu(); }},
        {"Node_setting/Panel_buttons/Button_version", true, CheckVersion},
        {"Node_setting/Panel_buttons/Button_language", !china, [this] { EnterLangueMenu(); }},
        {"Node_setting/Panel_buttons/Button_feedback", User().is_enable_aihelp_ && !windows, GotoAihelp},
        {"Node_setting/Panel_buttons/Button_reject", true, [this] { EnterRejectMenu(); }},
        {"Node_setting/Panel_buttons/Button_code", china, EnterCode},
    };
}

std::vector<SettingMenuView::Entry> SettingMenuView::PrivacyEntries() {
    const bool china = Channel().IsChinaChannel(), mainland = china && User().IsCnAreaUser();
    const bool has_pages = !Platform().IsWin10();
    const bool has_minors = RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction();
    // A developer is offered deletion on any channel, except that the entry below still rules out
    // the PC channel.
    const bool may_delete =
        ChannelInterface::IsIosChannel() || china || Channel().IsGooglePlayChannel() || User().is_dev_;
    return {
        {"Node_privacy/Panel_buttons/Button_policy_privacy", has_pages, WebPages::OpenPrivacy},
        {"Node_privacy/Panel_buttons/Button_policy_agreement", has_pages, WebPages::OpenTerms},
        {"Node_privacy/Panel_buttons/Button_policy_kids_privacy", has_pages && has_minors && !IsPc(),
         WebPages::OpenKidsPrivacy},
        {"Node_privacy/Panel_buttons/Button_delete_account", may_delete && !IsPc(),
         [this] { EnterDeleteAccountMenu(); }},
        {"Node_privacy/Panel_buttons/Button_ad_setting", mainland, [this] { EnterAdSettingMenu(); }},
        {"Node_privacy/Panel_buttons/Button_sdk_setting", mainland, [this] { EnterSDKSettingMenu(); }},
        {"Node_privacy/Panel_buttons/Button_personal_information", mainland,
         [this] { EnterPersonalInformationMenu(); }},
        {"Node_privacy/Panel_buttons/Button_export_log", User().is_public_test_user_,
         SettingActions::ExportLog},
        {"Node_privacy/Panel_buttons/Button_delete_user_and_storage", User().is_dev_ && !IsPc(),
         SettingActions::AskToDeleteAccount},
    };
}

// Two independent tests decide here: the language for items 1, 2 and 5, the channel for items 3
// and 4. A player who reads Chinese on an overseas channel sees all five, while one with another
// language on a China channel sees none. On the PC channel the language group is always off.
std::vector<SettingMenuView::Entry> SettingMenuView::CommunityEntries() {
    const bool chinese = User().GetCurLangue() == UserInfo::ELangueType_Chinese && !IsPc();
    const bool overseas = !Channel().IsChinaChannel();
    // The visit reports its own target, which also disarms follow_armed_, so leaving the tab
    // afterwards sends no second report. The WeChat item opens a panel instead and leaves the flag
    // as it is.
    const auto visit = [this](WebPages::ECommunity community) -> Callback {
        return [this, community] {
            WebPages::OpenCommunity(community);
            CollectFollowHandle(community);
        };
    };
    return {
        {"Node_community/Panel_links/Image_item_1", chinese, visit(WebPages::kWeibo)},
        {"Node_community/Panel_links/Image_item_2", chinese, visit(WebPages::kQQ)},
        {"Node_community/Panel_links/Image_item_3", overseas, visit(WebPages::kInstagram)},
        {"Node_community/Panel_links/Image_item_4", overseas, visit(WebPages::kFacebook)},
        {"Node_community/Panel_links/Image_item_5", chinese, [this] { EnterWechatMenu(); }},
    };
}

// --- The account

void SettingMenuView::RefreshUsrLogin() {
    Widget* area = Find("Node_setting/Image_connect_btn_bg");
    // The area is hidden in one case: on the Amazon channel with no social buttons to display.
    SetShown(area, Accounts().GetShouldDisplaySocialButtonsCount() != 0 || !Channel().IsAmazonChannel());
    // The answer to Connect may come after the view is gone, so both callbacks hold it weakly and
    // the inner one checks it before refreshing.
    OnPress(GetChild<Widget>(area, "Panel_ways/Button_connect"), [view = Weak(this)] {
        SettingActions::Connect([view] {
            if (view) view->RefreshUserInfo();
        });
    });
    OnPress(GetChild<Widget>(area, "Panel_ways/Button_save"), SettingActions::SaveToCloud);
    OnPress(GetChild<Widget>(area, "Text_user_id"), SettingActions::CopyId);
}

// Brings the account area in line with one of four states. Logged in at the store: save and id. On
// PC: the id alone. Linked to an account: connect, save and id. Otherwise: connect and the tips.
// It also runs when the social status changes, so it sets each part anew and relies on nothing
// from the last call.
void SettingMenuView::RefreshUserInfo() {
    enum : EStringId { kConnect = 47, kConnected = 74, kYourId = 90 };
    Widget* area = Find("Node_setting/Image_connect_btn_bg");
    Widget *ways = nullptr, *connect = nullptr, *save = nullptr;
    Text *tips = nullptr, *id = nullptr;
    Bind(area, {{"Panel_ways", ways},
                {"Panel_ways/Button_connect", connect},
                {"Panel_ways/Button_save", save},
                {"Text_tips", tips},
                {"Text_user_id", id}});
    // The store login wins over the PC case, so a PC player who is logged in there can save and
    // sees the archive id.
    const bool at_store = IsLoggedInAtStore(), pc = !at_store && IsPc();
    const bool saves = at_store || (!pc && !User().IsWin10Channel() && IsBound());
    SetShown(connect, !at_store && !pc);
    SetShown(save, saves);
    SetShown(id, saves || pc);
    SetShown(tips, !saves && !pc);
    Arrange(ways, 2, 1);
    // A single button takes the right-hand place.
    if (IsShown(connect) != IsShown(save)) (IsShown(save) ? save : connect)->SetX(ways->Size().x * 0.75f);

    // An empty id shows as a dash, so the line isn't left without a value.
    const auto line = [](const std::string& user) {
        return Texts().sign_str(kYourId, user.empty() ? "-" : user, "^");
    };
    SetText(tips, line(IdForTesters()));
    // On PC the id comes from a stored entry that falls back to an empty text, which the line
    // above turns into a dash.
    SetText(id, line(pc ? RecordInterface::SharedRecordInterface()->GetString("google_pc_uid", "")
                        : Accounts().GetUIDArchiveID()));
    // The connect button stays visible for a linked account, so its words change from string 47 to
    // string 74 to show the state.
    SetText(connect, "Text_words", saves ? kConnected : kConnect);
}
