/*
 * Binds widgets of the developer page to functions through one table, kButtons. Refresh walks the
 * table, writes a caption where the row has one, and adds a listener that closes the page for rows
 * marked Leaves and then calls the row's function. The functions share the signature void(Menu&),
 * so templates such as Type, Subscribe and Change turn a constant into a function of that shape.
 * They keep nothing between taps: what they change lives in the player's lists, the wallet, the
 * user's settings and the platform.
 */
#include "Implementary/Screen/Menu/Develop/DevButtons.h"

#include <cstdlib>
#include <string_view>

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/TutorIds.h"
#include "Core/RecordInterface.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Develop/DevPhotos.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/Menu/Develop/ProbabilityModifierMenuView.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Settings/ATTMenuView.h"
#include "Implementary/Screen/Menu/Settings/AntiAddictionMenuView.h"
#include "Implementary/Screen/Menu/Settings/SettingActions.h"
#include "Implementary/Screen/Menu/Shop/MenuSubView.h"
#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/ScreenIds.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/AdsController.h"
#include "Platform/AuthInterface.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Native/AdTools.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QORNativeShareController.h"
#include "engine/base/Log.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

using Menu = DevelopMenuView;
constexpr EStringId kVideoFailed = 22, kStreakText = 600005;

void OnlyOnIos(Menu&) { Say("Available on iOS only"); }

// With the input as a template argument, Type<DevInput::Level> is a plain function that fits
// DevButton::run. A lambda that captured the input would not convert to that pointer.
template <DevInput input>
void Type(Menu& menu) {
    menu.EnterInput(input);
}

// --- Sharing. The picture is that of the streak.

void WithStreakPicture(void (*share)(const std::string& file)) {
    GameShareView* view = Views().GetGameShareView();
    if (!view) return;
    // HideWaiting in the callback is the counterpart. It runs before the file is checked, so the
    // waiting cover also goes when no picture was saved.
    CurrentScreen()->ShowWaiting(0, false);
    // `share` is a plain function pointer, so it can be copied into a callback that runs later. In
    // return, the lambdas passed to WithStreakPicture can't capture anything.
    view->SaveRenderTexture([share](const std::string& file) {
        CurrentScreen()->HideWaiting();
        if (!file.empty()) share(file);
    });
}

void ShareToWeixin(Menu&) {
    WithStreakPicture([](const std::string& file) { Platform().ShareImageToWeixin(file, 1, true, {}); });
}

void ShareToWeibo(Menu&) {
    WithStreakPicture([](const std::string& file) {
        const std::string text = Texts().sign_str(kStreakText, PlayerLists::GetLevelList()->win_streak);
        // The bool is ignored: the map is loaded again whichever value comes back. The delay of
        // 0.1 s puts the reload off until this callback has returned.
        Platform().ShareImageToWeibo(file, text, true, [](bool) {
            ViewDelays::DelayTimeFunc(0.1f, [] { SettingActions::Reload(EGameScreenID_GameMap); });
        });
    });
}

void ShareLog(Menu&) {
    const auto share = [](const std::string& file) {
        QORNativeShareController::ShareFile({{"filepath", file}}, {});
    };
    // Yes stands for all logs and No for the one at log_filepath_. The zip is asked for inside the
    // Yes callback, so choosing the single log doesn't cost that work.
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYN("One log or all logs?", {.yes = [share] { share(Logger::GetAllLogFilesZip()); },
                                                     .no = [share] { share(Logger::log_filepath_); }});
}

// --- Ads

void ShowInterstitial(Menu&) {
    constexpr EPopAdPosType kLevelWon = 1;
    constexpr EPopAdType kAfterLevels = 3;
    // A failed check is reported but doesn't end the function: ShowPopAd is called in either case.
    if (!User().CheckSuccessPopAd()) Say("CheckSuccessPopAd, but check is failed");
    LogLine("---ads---CheckSuccessPopAd");
    User().ShowPopAd(kLevelWon, kAfterLevels, true, {});
}

void ShowVideo(Menu&) {
    constexpr EIncentiveAdPosType kAnyReward = 3;
    User().ShowVideoAd(kAnyReward, [](EAdPlatformType, EAdResultCode result) {
        // Only EAdResultCode_Error brings a message; other results pass silently.
        if (result == EAdResultCode_Error) Say(kVideoFailed);
    });
}

void LoadAds(Menu&) {
    AdsController& ads = *Common::SharedAdsController();
    // Google Play and Amazon ask for the splash, rewarded and interstitial ads one by one. On
    // other channels a single LoadAds call does it, and the return keeps the three calls below
    // from running as well.
    if (!Channel().IsGooglePlayChannel() && !Channel().IsAmazonChannel()) return ads.LoadAds();
    ads.LoadSplashAd();
    ads.LoadRewardedAd();
    ads.LoadInterstitialAd();
}

// --- What the player has

template <class Refresh>
void RefreshHud(Refresh refresh) {
    // Takes only a HUD that exists already. Without one the refresh is skipped, while the value
    // the caller has changed stays changed.
    if (FrameMenuView* hud = Views().GetExistFrameMenuView()) refresh(*hud);
}

void ChangeEnergy(bool adds) {
    if (adds) {
        Player().SetCurEnergyNum(Player().energy() + 1);
    } else {
        Player().ConsumeEnergy();
        Player().UpdateUIEnergyFromReal();
    }
    RefreshHud([](FrameMenuView& hud) { hud.RefreshPlayerEnergy(); });
}

// Returns `held` less `step`, but stops at 0. If `held` is 0 or a debt, the debt grows by kDebtStep.
constexpr int kCoinStep = 5000, kGemStep = 10000, kDebtStep = 100;
// With a step of 5000, 12000 becomes 7000, 3000 becomes 0, 0 becomes -100 and -100 becomes -200. A
// positive amount thus always stops at 0 first, and it takes another tap to go into debt.
int Lowered(int held, int step) { return held >= step ? held - step : held > 0 ? 0 : held - kDebtStep; }

void ChangeCoins(bool adds) {
    EconomyList& wallet = Wallet();
    const int held = wallet.coin(), wanted = adds ? held + kCoinStep : Lowered(held, kCoinStep);
    // A map is fetched only when coins are lowered from less than one step, which is where Lowered
    // stops at 0 or goes into debt. The total is then set outright, in the wallet and in the
    // current map: 3000 leads to RecoverCoin(0). Otherwise, or without a current map, AddCoin gets
    // the difference: 12000 leads to AddCoin(-5000).
    MapInfo* city = !adds && held < kCoinStep ? PlayerLists::GetMapList()->GetCurMap() : nullptr;
    city ? wallet.RecoverCoin(wanted) : wallet.AddCoin(wanted - held);
    if (city) city->ForceSetMapCoin(wanted);
    // RefreshAddCoin is handed the total read back from the wallet, not the change.
    RefreshHud([&](FrameMenuView& hud) { hud.RefreshAddCoin(wallet.coin()); });
}

void ChangeGems(bool adds) {
    EconomyList& wallet = Wallet();
    const int held = wallet.gem();
    constexpr int kMost = 1'000'000'000;
    // Capping what is held before adding keeps the sum at 1,000,010,000 or less, well within an
    // int, however often the button is tapped. Lowering needs no such cap.
    wallet.RecoverGem(adds ? std::min(held, kMost) + kGemStep : Lowered(held, kGemStep));
    RefreshHud([&](FrameMenuView& hud) { hud.RefreshAddGem(wallet.gem()); });
}

void ChangeLevel(bool adds) {
    adds ? Player().AddLevelDev() : Player().MinusLevelDev();
    RefreshHud([](FrameMenuView& hud) { hud.RefreshExp(); });
    // Comes after the level was changed above, so the guild's update can read the new one.
    if (User().IsEnableGuild()) Guilds().UpdatdLevelInfo();
}

// Both the function and the direction are template arguments, so a row needs no lambda:
// Change<ChangeCoins, false> is a function that calls ChangeCoins(false).
template <void (*change)(bool adds), bool adds>
void Change(Menu&) {
    change(adds);
}

// --- Menus

void AskToTrack(Menu&) {
    if (ATTMenuView* view = Views().GetATTMenuView()) view->EnterAttMenu(1, {});
}

void AskForRealName(Menu&) {
    // Outside the Chinese channel the game's own registration page opens. On that channel the
    // platform does the certification, and its result is only logged.
    if (!Channel().IsChinaChannel()) {
        if (AntiAddictionMenuView* view = Views().GetAntiAddictionMenuView())
            view->EnterAntiAddictionMenu(AntiAddictionMenuView::kRegister, {}, true);
        return;
    }
    Platform().MerrowRealNameCertification([](bool certified, int) {
        LogLine("---cpp--- MerrowRealNameCertification %s", certified ? "ok" : "error");
    });
}

template <bool sells>
void Subscribe(Menu&) {
    if (MenuSubView* view = Views().GetMenuSubView()) view->EnterSubView(sells);
}

template <EUIWelcomeType kind>
void Welcome(Menu&) {
    OpenWelcome(kind, {});
}

void ShowPcTips(Menu& menu) {
    LocalStore().SetBool("googlePCTips", false);
    Welcome<EUIWelcomeType::PcNote>(menu);
}

// --- Tests

void CopyDeviceId(Menu&) {
    Platform().CopyToClipboard(AuthInterface::SharedInstance()->GetDID());
    Say("Copy to Clipboard");
}

void SwitchKeptViews(Menu&) {
    // The caption "LowMemory#" shows this flag as a digit, but only Refresh writes captions. The
    // digit therefore changes when the menu is filled again, not at the tap.
    User().is_keep_views_ = !User().is_keep_views_;
    User().SaveDevInfo();
    SettingActions::Reload(EGameScreenID_Homepage);
}

void ChangeChances(Menu&) {
    ProbabilityModifierMenuView* view = Views().GetProbabilityModifierMenuView();
    if (!view) return;
    // The list is emptied and initialized again when the view calls back, not when the button is
    // tapped. If the view can't be had, the list stays untouched.
    view->EnterView([] {
        PlayerLists::GetPokeBallList()->Clear();
        PlayerLists::GetPokeBallList()->Initialize();
    });
}

void LogTestGroups(Menu&) {
    constexpr EOnlineParamId kTestGroups = 77;
    if (OnlineParams().CheckOnlineParam(kTestGroups, EOnlineParamSubType(4)))
        LogLine("---cpp---ab_test DynamicABTestGroupInfos String: %s",
                OnlineParams().GetOnlineParamTbl(kTestGroups).c_str());
}

// One row of kButtons. Since `run` is a plain function pointer, a lambda in the table must not
// capture; what it needs comes through the Menu& or from the global accessors.
struct DevButton {
    std::string_view panel;
    void (*run)(Menu& menu);
    enum { Stays, Leaves } page = Stays;  // Leaves: closes the page, which would cover the menu
    const char* caption = nullptr;        // null: the layout's caption
};

// A row that gives only a name and a function leaves the page open and the caption alone. To add a
// button, add a row: Refresh needs no change. The order of rows matters only for the order in
// which listeners are added.
const DevButton kButtons[] = {
    {"Panel_att", AskToTrack, DevButton::Leaves},
    {"Panel_weixin", ShareToWeixin},
    {"Panel_weibo", ShareToWeibo},
    {"Panel_monthcard", [](Menu&) { OpenMonthCard(); }, DevButton::Leaves},
    {"Panel_realname", AskForRealName, DevButton::Leaves},
    {"Panel_pop_ad", ShowInterstitial},
    {"Panel_video_ad", ShowVideo},
    {"Panel_comment", [](Menu&) { OpenFeedback({}); }, DevButton::Leaves},
    {"Panel_welcome", Welcome<EUIWelcomeType::NewVersion>, DevButton::Leaves},
    {"Panel_subtrial", Subscribe<true>, DevButton::Leaves},
    {"Panel_gift_3", Subscribe<false>, DevButton::Leaves},
    {"Panel_gift_1", [](Menu&) { OpenReplayGift(7); }, DevButton::Leaves},
    {"Panel_goto_level", Type<DevInput::Level>, DevButton::Leaves},
    {"Panel_goto_activity_level", Type<DevInput::EventLevel>, DevButton::Leaves},
    {"Panel_google_pc_tips", ShowPcTips, DevButton::Leaves},
    {"Panel_sign_30_tips", Type<DevInput::SignDay>},
    {"Panel_miniGame_1", Type<DevInput::Minigame>},
    {"Panel_achievent", Type<DevInput::Achievement>, DevButton::Leaves},
    {"Panel_prop_coin_gem", Type<DevInput::Wealth>, DevButton::Leaves},
    {"Panel_area", OnlyOnIos},
    {"Panel_user_more_info", Type<DevInput::UserInfo>, DevButton::Leaves},
    {"Panel_load_ad", LoadAds},
    {"Panel_app_icon", Type<DevInput::AppIcon>},
    {"Panel_enter_level", Type<DevInput::TestLevel>},
    {"Panel_export_database", OnlyOnIos},
    {"Panel_export_current_log", OnlyOnIos},
    {"Panel_export_all_log", OnlyOnIos},
    {"Panel_export_log_v2", ShareLog},
    {"Panel_add_energy", Change<ChangeEnergy, true>},
    {"Panel_minus_energy", Change<ChangeEnergy, false>},
    {"Panel_add_coins", Change<ChangeCoins, true>},
    {"Panel_minus_coins", Change<ChangeCoins, false>},
    {"Panel_add_gems", Change<ChangeGems, true>},
    {"Panel_minus_gems", Change<ChangeGems, false>},
    {"Panel_cdkey", [](Menu&) { SettingActions::EnterCode(); }},
    {"Panel_taskkiller",
     [](Menu&) {
         if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterLevelTaskkillerMenu({});
     }},
    {"Panel_minus_level", Change<ChangeLevel, false>},
    {"Panel_add_level", Change<ChangeLevel, true>},

    {"Panel_test5", [](Menu&) { Platform().ShareImageFile(PlayerInfo::GetSharePhotoPath()); },
     DevButton::Stays, "T5_sharedphoto"},
    {"Panel_test6", SwitchKeptViews, DevButton::Stays, "LowMemory#"},
    {"Panel_test7", ChangeChances, DevButton::Leaves, "兑奖机 "},
    {"Panel_test8", LogTestGroups, DevButton::Stays, "ab_test_value"},
    {"Panel_test9", AskToTrack, DevButton::Leaves, "att 1"},
    {"Panel_test10", CopyDeviceId, DevButton::Stays, "Copy DID"},
    {"Panel_test11", [](Menu& menu) { menu.EnterDayWorks(); }, DevButton::Stays, "每日任务"},
    {"Panel_test12", [](Menu&) { Records().ShareRecordsFile(); }, DevButton::Stays, "ShareRecords"},
    {"Panel_test13", [](Menu&) { OpenFreeGift({}); }, DevButton::Leaves, "天降礼盒"},
    {"Panel_test14", [](Menu&) { OpenFreeCoins(false, {}); }, DevButton::Leaves, "免费金币"},
    {"Panel_youlianghui_1", [](Menu&) { YLHTestTools::show(); }},
    {"Panel_youlianghui_2", [](Menu&) { YLHTestTools::startActivity(); }},
    {"Panel_test_crash", [](Menu&) { std::abort(); }},
    {"Panel_max_creative_debugger", [](Menu&) { Common::SharedAdsController()->ShowCreativeDebugger(); }},
    {"Panel_max_mediation_debugger", [](Menu&) { Common::SharedAdsController()->ShowMediationDebugger(); }},
    {"Panel_topon_debugger", OnlyOnIos},
    {"Panel_all_photos_unlock", [](Menu&) { DevPhotos::UnlockAll(); }},
    {"Panel_all_photos_reset", [](Menu&) { DevPhotos::LockAll(); }},
};

}  // namespace

void DevButtons::Refresh(DevelopMenuView& menu) {
    for (const DevButton& entry : kButtons) {
        auto* panel = Find<Widget>(menu.page(), entry.panel);
        // A panel that the page lacks is passed over, so the table may name more buttons than a
        // layout holds.
        if (!panel) continue;
        if (entry.caption) {
            std::string caption = entry.caption;
            // A '#' at the end is a place for the state of is_keep_views_: "LowMemory#" becomes
            // "LowMemory1" while it is set and "LowMemory0" otherwise. A caption that really ends
            // in '#' can't be shown, therefore.
            if (caption.ends_with('#')) caption.back() = User().is_keep_views_ ? '1' : '0';
            ViewTexts::SetText(Find<Text>(panel, "Text_words"), caption);
        }
        // Both captures are references. The row is part of kButtons, which lasts until the program
        // ends; the menu has to outlive the listener.
        menu.AddTouchListener(panel, [&menu, &entry] {
            // The page closes first, so that closing it can't affect what `run` opens. The menu
            // object must remain usable after ExitDevMenu, because `run` still gets it: Type, for
            // one, then calls EnterInput on it.
            if (entry.page == DevButton::Leaves) menu.ExitDevMenu();
            entry.run(menu);
        });
    }
}
