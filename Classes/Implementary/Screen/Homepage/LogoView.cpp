#include "Implementary/Screen/Homepage/LogoView.h"

#include <algorithm>

#include "Core/Common.h"
#include "Core/Logger.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/GameRecordManager.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(LogoView)

namespace {

const char kTag[] = "LogoView";
constexpr double kLeastSecs = 3.5;
constexpr float kSplashRetrySecs = 0.2f;
constexpr ERecordId kNoAdsRecord = 50;
constexpr int kLogoStep = 14, kSplashAtLaunch = 1;

}  // namespace

void LogoView::InitView(Node* root) { logo_ = GetChild<ImageView>(root, "Image_logo"); }

void LogoView::Open() {
    const ZRHotUpdaterController* updater = ZRHotUpdaterController::SharedController();
    if (updater->IsEnabled() || updater->is_google_play())
        steps_->Schedule(
            [](ZRProcess* step) {
                ZRHotUpdaterController::SharedController()->Launch([keep = Ref<ZRProcess>(step)] {
                    keep->Resolve();
                    Logger::Dev(kTag, "HotUpdate Launch done");
                });
            },
            true);
    steps_->Schedule([this](ZRProcess* step) { StartServices(step); }, false);

    steps_->Watch([this, start = Clock::Get().Steady()] {
        const double left = kLeastSecs - (Clock::Get().Steady() - start);
        DelayTimeFunc(static_cast<float>(std::max(left, 0.0)), [this, id = id()] {
            // The view may have gone with its layout.
            if (ViewManager::SharedViewManager()->ExsitLayout(id)) GoToHomepageScreen();
        });
    });
    steps_->ExecuteAll();
    CheckSplashAD();
    UserInfo::SharedUserInfo()->StepCurGameProgress(kLogoStep);
}

// A frame later, so that the logo is drawn first.
void LogoView::StartServices(ZRProcess* step) {
    DelayNextAnimationIntervalFunc(
        [keep = Ref<ZRProcess>(step)] {
            NOT_BUILT("revenue statistics, gift codes and partner rewards at launch");
            keep->Resolve();
        },
        editor_root());
}

void LogoView::CheckSplashAD() {
    const ChannelInterface* channel = Common::SharedChannel();
    if (channel->IsGlobalHuaweiChannel() || channel->IsGooglePCChannel() || channel->IsChinaChannel()) return;
    const bool no_ad_1 = Common::SharedRecord()->GetBoolRecord(kNoAdsRecord, false);
    const bool no_ad_2 = UserInfo::SharedUserInfo()->is_no_ad_;
    Logger::Dev(kTag, "Open no_ad_1 = %s, no_ad_2 = %s", no_ad_1 ? "true" : "false",
                no_ad_2 ? "true" : "false");
    if (!no_ad_1 && !no_ad_2 && !channel->IsGooglePlayChannel()) PlaySplashAD();
}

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
    if (!ScreenManager::SharedSceneManager()->IsCurLogoScreen()) return;
    if (logo_) logo_->StopAllActions();
    ScreenManager::SharedSceneManager()->GoToHomepageScreen();
}
