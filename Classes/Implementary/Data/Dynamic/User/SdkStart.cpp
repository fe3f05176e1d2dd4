/*
 * Starts the ad, analytics and remote configuration services, and keeps in two state fields how
 * far the ads and the remote configuration have come. InitSDK and FetchRemoteConfig each set a
 * pending state, hand a callback to the platform layer and go on; the callback later stores the
 * result, which the state queries read. The callbacks hold a pointer to this object, so it must
 * outlive them.
 */
#include "Implementary/Data/Dynamic/User/SdkStart.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthResourceTbl.h"
#include "Platform/AdsController.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/ADAnalyticsHelper.h"
#include "Services/GameCodeController.h"

namespace {

// China gets Merrow in place of Facebook and Adjust; these three are set either way. TrackIO is
// only ever switched on here: outside China it stays as it was.
void SwitchAnalytics(bool china) {
    PlatformInterface* analytics = Common::SharedPlatform();
    analytics->SetFBAnalyticActive(!china);
    analytics->SetAdjustAnalyticActive(!china);
    analytics->SetGAAnalyticActive(false);
    analytics->SetUmengAnalyticActive(true);
    analytics->SetMerrowAnalyticActive(china);
    if (china) analytics->SetTrackIOAnalyticActive(true);
    analytics->SetOstrelBrisleAnalyticActive(true);
    analytics->SetOstrelAliYunAnalyticActive(true);
}

}  // namespace

void SdkStart::InitSDK(Callback started) {
    const ChannelInterface* channel = ChannelInterface::SharedChannelInterface();
    // Set before Initialize is called, so that a callback which runs at once isn't overwritten.
    sdk_init_state_ = SdkWaiting;
    AuthManager::SharedAuthManager()->Init(User().is_ad_sdk_test_);
    User().RegistCampaign();
    ADAnalyticsHelper::SharedHelper()->Init();
    Common::SharedPlatform()->InitOrientation();
    // The Google Play build starts its ads separately, see AdLoading. Until then the state stays SdkWaiting.
    if (!channel->IsGooglePlayChannel())
        Common::SharedAdsController()->Initialize(
            [this, started](bool success) {
                Logger::Dev(LogTag::kUserInfo, success ? "InitSDK success" : "InitSDK failed");
                sdk_init_state_ = success ? SdkStarted : SdkFailed;
                // After a failure `started` doesn't run, so a caller that has to go on anyway must
                // ask IsSdkInitHasResult.
                if (success) Run(started);
            },
            true);
    SwitchAnalytics(channel->IsChinaChannel());
    Common::SharedPlatform()->InitATT();
    GameCodeController::SharedController()->Init();
    ConfigResourceCurrencies();
    ConfigResourceItemsType();
    Common::SharedPlatform()->InitAnalytic(User().GetVersionCode(), User().is_dev_);
    Common::SharedPlatform()->SetAnalyticDebug(User().is_dev_);
}

void SdkStart::ConfigResourceCurrencies() {
    Common::SharedPlatform()->ConfigResourceCurrencies(GrowthResourceTbl::GetResourceTypeList());
}
void SdkStart::ConfigResourceItemsType() {
    Common::SharedPlatform()->ConfigResourceItemsType(GrowthResourceTbl::GetAttributeTypeList());
}

// --- Remote configuration

void SdkStart::InitRemoteConfig(std::function<void(bool)> done) {
    Common::SharedPlatform()->InitRemoteConfig(User().is_dev_);
    remote_config_state_ = RemoteConfigNotAsked;
    FetchRemoteConfig(std::move(done));
}

// On China channels the platform never calls back: the state stays RemoteConfigFetching.
void SdkStart::FetchRemoteConfig(std::function<void(bool)> done) {
    // A repeated fetch comes through here too, so IsRemoteConfigGotResult turns false again until
    // the new answer arrives.
    remote_config_state_ = RemoteConfigFetching;
    Common::SharedPlatform()->FetchRemoteConfig([this, done](bool success) {
        // The state changes before `done` runs, so `done` can already query it.
        success ? FetchRemoteConfigSuccess() : FetchRemoteConfigFailed();
        if (done) done(success);
    });
}

void SdkStart::ReadFirebaseUsrGroup() {
    ReadFields(RecordId::kFirebaseUserGroup,
               [this](RecordFields& fields) { fields.Text(firebase_user_group_); });
}
