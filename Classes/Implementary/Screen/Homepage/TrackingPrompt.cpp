/*
 * Shows the prompt for tracking on iOS and reports the player's choice as growth events;
 * CanShowATTMenu guards the prompt by platform, system version, status and the player's own flag.
 */
#include "Implementary/Screen/Homepage/TrackingPrompt.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

enum { kNotAsked = 0, kDenied = 2, kAuthorised = 3 };

void Report(int feature, int status) {
    constexpr int kOnTheTitle = 8;
    Growth().Report(feature, {{ParamId::kAttChoice, kOnTheTitle}, {ParamId::kAttStatus, status}});
}

}  // namespace

bool TrackingPrompt::CanShowATTMenu() {
    return ChannelInterface::IsIosChannel() && Platform().IsIosVersionHigh14_5() &&
           Platform().GetATTStatus() == kNotAsked && !User().is_att_menu_shown_;
}

void TrackingPrompt::CheckATTMenu() {
    if (!CanShowATTMenu()) return;
    // The conditions are checked before the delay and not again after it.
    ViewDelays::DelayTimeFunc(0.2f, [] {
        // Set before the prompt opens, so that a player who quits while it's open isn't asked
        // again.
        User().UpdateAttMenuInfo(true);
        Platform().ShowPrePermissionPrompt([](int status) {
            Logger::Dev("HomepageView", "CheckATTMenu status = %d", status);
            Report(FeatureId::kAttMenu, status);
        });
    });
}

void TrackingPrompt::CollectAttStatus() {
    if (!ChannelInterface::IsIosChannel()) return;
    const int status = Platform().GetATTStatus();
    // Other statuses report nothing, so 0, not asked yet, leaves no event.
    if (status == kDenied) Report(FeatureId::kAttDenied, status);
    if (status == kAuthorised) Report(FeatureId::kAttAuthorised, status);
}
