// The controls of the board: where each is offered, and what it does.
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
#include "Implementary/Screen/View/Shown.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "engine/widgets/Text.h"

namespace {

bool IsPc() { return Channel().IsWin32GooglePlayChannel(); }

bool IsLoggedInAtStore() {
    const ChannelInterface& store = Channel();
    return (store.IsSelfAccountChinaChannel() || store.IsGlobalHuaweiChannel() || store.IsHXChannel() ||
            store.IsGooglePCChannel()) &&
           AuthInterface::SharedInstance()->IsLoggedInChannel();
}

bool IsBound() {
    const AuthManager& account = Accounts();
    return account.IsBoundFacebookToOstrel() || account.IsBoundAppleToOstrel() ||
           account.IsBoundWechatToOstrel() || account.IsBoundQQToOstrel() ||
           account.IsBoundGoogleServicesToOstrel() || account.IsBoundGoogleToOstrel();
}

std::string IdForTesters() {
    std::string id = (Accounts().IsForceTestUser() ? "force test: " : "") + Accounts().GetUIDArchiveID();
    if (User().is_dev_) id += "\n(" + Accounts().GetOldUserId() + ")";
    return id;
}

}  // namespace

std::vector<SettingMenuView::Entry> SettingMenuView::SettingEntries() {
    using namespace SettingActions;
    const bool china = Channel().IsChinaChannel(), windows = Platform().IsWin10() || IsPc();
    const bool ios = ChannelInterface::IsIosChannel();
    const bool has_icons = (ios || Platform().IsWin32()) && !IsPc() &&
                           StaticIconTbl::SharedStaticIconTbl()->static_icons_size() > 1;
    const bool has_order = ios ? User().is_enable_cdkey_code_ || User().is_dev_ : !china && !IsPc();
    const auto turn = [this](void (*flip)()) -> Callback {
        return [this, flip] {
            flip();
            RefreshSwitches();
        };
    };
    return {
        {"Node_setting/Panel_switches/Image_sound", 0, true,
         turn([] { Sounds().SetEffectOn(!Sounds().IsEffectOn()); })},
        {"Node_setting/Panel_switches/Image_music", 0, true, turn([] {
             const bool on = !Sounds().IsMusicOn();
             Sounds().SetMusicOn(on, true, true, on);
         })},
        {"Node_setting/Panel_switches/Image_vibrate", 0, Platform().IsSupportVibrateAction(),
         turn([] { Sounds().SetVibrateOn(!Sounds().IsVibrateOn()); })},
        {"Node_setting/Panel_switches/Image_select_icon", 0, has_icons, [this] { EnterSelectIconMenu(); }},
        {"Node_setting/Panel_switches/Image_select_help", 0, IsPc(),
         [this] { EnterWin32GooglePCTipsMenu(); }},
        {"Node_setting/Panel_switches/Image_clean_hotupdate", 0,
         ZRHotUpdaterController::SharedController()->IsEnabled(), AskToRepair},

        {"Node_setting/Panel_buttons/Button_restore", 13017, !windows && !Channel().IsHXChannel(),
         RestorePurchases},
        {"Node_setting/Panel_buttons/Button_order", 30152, has_order, [this] { EnterOrderMenu(); }},
        {"Node_setting/Panel_buttons/Button_version", 30135, true, CheckVersion},
        {"Node_setting/Panel_buttons/Button_language", 30033, !china, [this] { EnterLangueMenu(); }},
        {"Node_setting/Panel_buttons/Button_feedback", 30032, User().is_enable_aihelp_ && !windows,
         GotoAihelp},
        {"Node_setting/Panel_buttons/Button_reject", 20211, true, [this] { EnterRejectMenu(); }},
        {"Node_setting/Panel_buttons/Button_code", 13037, china, EnterCode},
    };
}

std::vector<SettingMenuView::Entry> SettingMenuView::PrivacyEntries() {
    const bool china = Channel().IsChinaChannel(), mainland = china && User().IsCnAreaUser();
    const bool has_pages = !Platform().IsWin10();
    const bool has_minors = RuntimeManagers::SharedAntiAddictionManager()->IsEnableAntiAddiction();
    const bool may_delete =
        ChannelInterface::IsIosChannel() || china || Channel().IsGooglePlayChannel() || User().is_dev_;
    return {
        {"Node_privacy/Panel_buttons/Button_policy_privacy", 13012, has_pages, WebPages::OpenPrivacy},
        {"Node_privacy/Panel_buttons/Button_policy_agreement", 13061, has_pages, WebPages::OpenTerms},
        {"Node_privacy/Panel_buttons/Button_policy_kids_privacy", 700059, has_pages && has_minors && !IsPc(),
         WebPages::OpenKidsPrivacy},
        {"Node_privacy/Panel_buttons/Button_delete_account", 700090, may_delete && !IsPc(),
         [this] { EnterDeleteAccountMenu(); }},
        {"Node_privacy/Panel_buttons/Button_ad_setting", 700091, mainland, [this] { EnterAdSettingMenu(); }},
        {"Node_privacy/Panel_buttons/Button_sdk_setting", 700092, mainland,
         [this] { EnterSDKSettingMenu(); }},
        {"Node_privacy/Panel_buttons/Button_personal_information", 700093, mainland,
         [this] { EnterPersonalInformationMenu(); }},
        {"Node_privacy/Panel_buttons/Button_export_log", 700133, User().is_public_test_user_,
         SettingActions::ExportLog},
        {"Node_privacy/Panel_buttons/Button_delete_user_and_storage", 0, User().is_dev_ && !IsPc(),
         SettingActions::AskToDeleteAccount},
    };
}

std::vector<SettingMenuView::Entry> SettingMenuView::CommunityEntries() {
    const bool chinese = User().GetCurLangue() == UserInfo::ELangueType_Chinese && !IsPc();
    const bool overseas = !Channel().IsChinaChannel();
    const auto visit = [this](WebPages::ECommunity community) -> Callback {
        return [this, community] {
            WebPages::OpenCommunity(community);
            CollectFollowHandle(community);
        };
    };
    return {
        {"Node_community/Panel_links/Image_item_1", 84, chinese, visit(WebPages::kWeibo)},
        {"Node_community/Panel_links/Image_item_2", 85, chinese, visit(WebPages::kQQ)},
        {"Node_community/Panel_links/Image_item_3", 87, overseas, visit(WebPages::kInstagram)},
        {"Node_community/Panel_links/Image_item_4", 86, overseas, visit(WebPages::kFacebook)},
        {"Node_community/Panel_links/Image_item_5", 30586, chinese, [this] { EnterWechatMenu(); }},
    };
}

// --- The account

void SettingMenuView::RefreshUsrLogin() {
    Widget* area = Find("Node_setting/Image_connect_btn_bg");
    SetShown(area, Accounts().GetShouldDisplaySocialButtonsCount() != 0 || !Channel().IsAmazonChannel());
    OnPress(GetChild<Widget>(area, "Panel_ways/Button_connect"), [view = Weak(this)] {
        SettingActions::Connect([view] {
            if (view) view->RefreshUserInfo();
        });
    });
    OnPress(GetChild<Widget>(area, "Panel_ways/Button_save"), SettingActions::SaveToCloud);
    OnPress(GetChild<Widget>(area, "Text_user_id"), SettingActions::CopyId);
}

void SettingMenuView::RefreshUserInfo() {
    enum : EStringId { kConnect = 47, kConnected = 74, kYourId = 90, kSave = 600058 };
    Widget* area = Find("Node_setting/Image_connect_btn_bg");
    Widget *ways = nullptr, *connect = nullptr, *save = nullptr;
    Text *tips = nullptr, *id = nullptr;
    Bind(area, {{"Panel_ways", ways},
                {"Panel_ways/Button_connect", connect},
                {"Panel_ways/Button_save", save},
                {"Text_tips", tips},
                {"Text_user_id", id}});
    const bool at_store = IsLoggedInAtStore(), pc = !at_store && IsPc();
    const bool saves = at_store || (!pc && !User().IsWin10Channel() && IsBound());
    SetShown(connect, !at_store && !pc);
    SetShown(save, saves);
    SetShown(id, saves || pc);
    SetShown(tips, !saves && !pc);
    MenuTools::Arrange(ways, 2, 1);
    // A single button takes the right-hand place.
    if (IsShown(connect) != IsShown(save)) (IsShown(save) ? save : connect)->SetX(ways->Size().x * 0.75f);

    const auto line = [](const std::string& user) {
        return Texts().sign_str(kYourId, user.empty() ? "-" : user, "^");
    };
    SetText(tips, line(IdForTesters()));
    SetText(id, line(pc ? RecordInterface::SharedRecordInterface()->GetString("google_pc_uid", "")
                        : Accounts().GetUIDArchiveID()));
    SetText(connect, "Text_words", saves ? kConnected : kConnect);
    SetText(save, "Text_words", kSave);
}
