/*
 * Shows the logo and runs the start-up work behind it. Open queues the hot updater's launch, where
 * that applies, and the services in steps_, and its watcher then waits out the rest of the least
 * time before GoToHomepageScreen. The splash ad runs beside these steps: it polls on the logo's
 * node, the steps don't wait for it, and leaving the screen ends the polling.
 */
#include "Implementary/Screen/Homepage/LogoView.h"

#include <algorithm>

#include "Core/Common.h"
#include "Core/FitResolution.h"
#include "Core/GameAudioManager.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/AuthInterface.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/GameCodeController.h"
#include "Services/MistplayController.h"
#include "Services/RevenueStatisticsController.h"
#include "engine/base/Clock.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(LogoView)

namespace {

constexpr double kLeastSecs = 3.5;
constexpr float kSplashRetrySecs = 0.2f;
constexpr int kLogoStep = 14, kSplashAtLaunch = 1;

}  // namespace

void LogoView::InitView(Node* root) {
    logo_ = GetChild<ImageView>(root, "Image_logo");
    bg_ = GetChild<ImageView>(root, "Image_bg");
    Common::SharedFitResolution()->FitBackdrop(bg_);
}

void LogoView::RefreshDataOnScreenSizeChanged(Vec2) { Common::SharedFitResolution()->FitBackdrop(bg_); }

void LogoView::Open() {
    RefreshImageResFromFile(logo_, UserInfo::SharedUserInfo()->GetCurLangueLogo());
    const ZRHotUpdaterController* updater = ZRHotUpdaterController::SharedController();
    // The updater's step is also queued when is_closed_ is set, not just when it is enabled; with
    // neither, the services are the one step.
    if (updater->IsEnabled() || updater->is_closed_)
        steps_->Schedule(
            [](ZRProcess* step) {
                // Launch answers through a callback, so `keep` holds the step alive until it can
                // be resolved.
                ZRHotUpdaterController::SharedController()->Launch([keep = Ref<ZRProcess>(step)] {
                    keep->Resolve();
                    Logger::Dev(LogTag::kLogoView, "HotUpdate Launch done");
                });
            },
            true);
    steps_->Schedule([this](ZRProcess* step) { StartServices(step); }, false);

    // The time counts from this line, before any step runs. If 1.2 seconds have gone by, 2.3 are
    // left to wait; after 5 seconds the rest would be -1.5 and is raised to 0.
    steps_->Watch([this, start = Clock::Get().Steady()] {
        const double left = kLeastSecs - (Clock::Get().Steady() - start);
        DelayTimeFunc(static_cast<float>(std::max(left, 0.0)), [this, id = id()] {
            // The view may have gone with its layout.
            if (ViewManager::SharedViewManager()->ExsitLayout(id)) GoToHomepageScreen();
        });
    });
    // Comes after the steps and the watcher are in place, so that a step that resolves at once
    // isn't missed.
    steps_->ExecuteAll();
    CheckSplashAD();
    UserInfo::SharedUserInfo()->StepCurGameProgress(kLogoStep);
    Common::SharedAudio()->SetSessionCallbacks();
}

// Starts the services a frame later, so that the logo is drawn first.
void LogoView::StartServices(ZRProcess* step) {
    // The action hangs on the editor root and captures the step, not the view, so it touches no
    // member of the view.
    DelayNextAnimationIntervalFunc(
        [keep = Ref<ZRProcess>(step)] {
            RevenueStatisticsController::SharedInstance()->Init();
            GameCodeController::SharedController()->Read();
            MistplayController::SharedController()->Init();
            Common::SharedPlatform()->ShowToast(UserInfo::SharedUserInfo()->is_dev_online_params_
                                                    ? "⚠️ 使用调试版在线参数 ⚠️"
                                                    : "使用正式版在线参数");
            AuthInterface::SharedInstance()->InitForGooglePlay();
            if (!ZRHotUpdaterController::SharedController()->IsEnabled()) PlayAssetManager::Init();
            // Resolved last, so the logo can't be left before the calls above have been made.
            keep->Resolve();
        },
        editor_root());
}

// Global Huawei, Google PC and China channels leave before any check. Elsewhere either flag, the
// saved record or the user's own, is enough to keep the ad away; Google Play gets as far as the
// log and the toast, but shows no ad.
void LogoView::CheckSplashAD() {
    const ChannelInterface* channel = Common::SharedChannel();
    if (channel->IsGlobalHuaweiChannel() || channel->IsGooglePCChannel() || channel->IsChinaChannel()) return;
    const bool no_ad_1 = Common::SharedRecord()->GetBoolRecord(RecordId::kNoInterstitialAds, false);
    const bool no_ad_2 = UserInfo::SharedUserInfo()->is_no_ad_;
    Logger::Dev(LogTag::kLogoView, "Open no_ad_1 = %s, no_ad_2 = %s", no_ad_1 ? "true" : "false",
                no_ad_2 ? "true" : "false");
    const bool shows_ad = !no_ad_1 && !no_ad_2 && !channel->IsGooglePlayChannel();
    Common::SharedPlatform()->ShowToast(shows_ad ? "开启启动的开屏广告" : "关闭启动的开屏广告");
    if (shows_ad) PlaySplashAD();
}

// Looks for an ad every 0.2 seconds with no limit of its own. The retries are actions of the logo,
// so they end when GoToHomepageScreen stops them.
void LogoView::PlaySplashAD() {
    if (!logo_) return;
    if (!Common::SharedPlatform()->HasSplashAD()) {
        DelayTimeFunc(
            kSplashRetrySecs, [this] { PlaySplashAD(); }, logo_);
        return;
    }
    logo_->StopAllActions();
    UserInfo::SharedUserInfo()->ShowSplashAd(kSplashAtLaunch);
}

void LogoView::GoToHomepageScreen() {
    // Keeps a delayed call from switching screens again when the logo screen has already been
    // left.
    if (!ScreenManager::SharedSceneManager()->IsCurLogoScreen()) return;
    // Set before the switch, so that the title starts with the online parameter's way of reading
    // records in force.
    Common::SharedRecord()->record_guard().SetPlainRead(
        OnlineParamTbl::SharedOnlineParamTbl()->GetOnlineParamBool(OnlineId::kReadsPlainRecords));
    // Ends the splash ad's retries, which could otherwise show an ad after the logo screen.
    if (logo_) logo_->StopAllActions();
    ScreenManager::SharedSceneManager()->GoToHomepageScreen();
    HotContentManager::StartService();
}
