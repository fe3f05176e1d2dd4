/*
 * Runs an attempt to log in as a small state machine that comes back to BeforeOnLoadingScreen
 * after a wait or an answer. GameLogin starts the time-out and makes the first call; from there
 * state_ and the tick counters decide whether to wait a tick more, send off the login or let the
 * player in. Answers from the account, record and selector services come through InThisPass, so
 * EndPass makes late ones harmless by raising pass_. The time-out and the ticks sit on two nodes,
 * so that one can be stopped while the other goes on.
 */
#include "Implementary/Screen/Homepage/LoginGate.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/GameRecordSelector.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Homepage/TitleMessages.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

constexpr float kTickSecs = 0.1f;
constexpr int kSdkTicks = 20, kGoogleSdkTicks = 60, kConfigTicks = 20, kLeastTicks = 10;
enum : EStringId { kWaitsForSdk = 700080, kWaitsForConfig = 700081, kWaitsForServer = 700082 };

using TitleMessages::HideWaiting;
using TitleMessages::ShowWaiting;

// The clock is an empty node that carries delayed actions; being a child of `root`, it outlives
// the local Ref.
Node* AddClock(Node* root) {
    const Ref<Node> clock = Make<Node>();
    root->AddChild(clock);
    return clock.get();
}

bool IsAccountDeleted(int code) {
    return code == ECheckRecordResultType_UserAccountDeleted ||
           code == ECheckRecordResultType_UserAccountDeleted2;
}

bool IsLoggedInAtStore() { return AuthInterface::SharedInstance()->IsLoggedInChannel(); }

// A store login is asked for just on China channels with self accounts, but a certified name on
// every China channel.
bool LacksChinaLogin() {
    if (!Channel().IsChinaChannel()) return false;
    return (Channel().IsSelfAccountChinaChannel() && !IsLoggedInAtStore()) ||
           !Platform().IsMerrowRealNameCertification();
}

}  // namespace

LoginGate::LoginGate(HomepageView& title, Node* root)
    : title_(title), timeout_(AddClock(root)), ticks_(AddClock(root)) {}

// The first match wins, so the order counts: a developer's phone gets 15.5 seconds even if it is a
// low device, and 65.5 is reached only on a platform that is neither Android nor iOS. A player on
// Google Play without a self account or a user ID, on a stronger device, gets 13.5.
float LoginGate::GetServelCheckTimeoutSecs() {
    const PlatformInterface& device = Platform();
    if (User().is_dev_ && (device.IsAndroid() || device.IsIOS())) return 15.5f;
    if (device.IsLowDeviceType()) return 12;
    if (User().is_dev_ && !User().test_storage_user_id_.empty()) return 65.5f;
    if (!device.IsAndroid()) return 5.5f;
    if (Accounts().IsSelfAccountChannel()) {
        if (!IsLoggedInAtStore()) return 15.5f;
        return Accounts().IsAnySocialBound() ? 7.5f : 10.5f;
    }
    if (!Channel().IsGooglePlayChannel()) return 7.5f;
    return Accounts().GetOstrelUserID().empty() ? 13.5f : 11.5f;
}

// Calling this during an attempt ends that attempt and starts a new one with fresh counters. Once
// passed, it does nothing until a Reset.
void LoginGate::GameLogin() {
    if (state_ == Passed) return;
    Reset();
    Logger::Event(LogTag::kHomepageView, "GameLogin");
    title_.EnableStart(false);
    state_ = Waiting;
    sdk_ticks_ = config_ticks_ = all_ticks_ = 0;
    // EndPass comes first, so that a late answer can't move the flow a second time. Checked then
    // keeps BeforeOnLoadingScreen from logging in again, though it may still use up the ticks left
    // for the SDK and the configuration.
    const auto give_up = [this] {
        Logger::Event(LogTag::kHomepageView, "GameLogin CheckServerTimeout");
        EndPass();
        state_ = Checked;
        BeforeOnLoadingScreen();
    };
    ViewDelays::DelayTimeFunc(GetServelCheckTimeoutSecs(), give_up, timeout_);
    BeforeOnLoadingScreen();
}

// Idle and Passed have nothing pending: both are reached after EndPass, or before a first attempt.
void LoginGate::Reset() {
    if (state_ != Idle && state_ != Passed) EndPass();
    state_ = Idle;
}

void LoginGate::EndPass() {
    ++pass_;
    timeout_->StopAllActions();
    ticks_->StopAllActions();
    Accounts().ClearLoginListeners();
    Records().SetLoadOstrelRecordsListener({});
    GameRecordSelector::SharedInstance()->StopSelectArchives();
}

// The China check is repeated on every entry, so a login lost during the waits brings the start
// button back.
void LoginGate::BeforeOnLoadingScreen() {
    if (LacksChinaLogin()) {
        Reset();
        HideWaiting();
        return title_.EnableStart(true);
    }
    const bool google = Channel().IsGooglePlayChannel();
    // At 0.1 seconds a tick, Google Play gets up to 6 seconds and other channels 2. The counters
    // last for the whole attempt, so coming back after the login doesn't grant the wait anew.
    if (User().IsSdkInitWaiting() && sdk_ticks_ < (google ? kGoogleSdkTicks : kSdkTicks)) {
        ++sdk_ticks_;
        return WaitATick(google ? 0 : kWaitsForSdk);
    }
    if (!User().IsRemoteConfigGotResult() && config_ticks_ < kConfigTicks) {
        ++config_ticks_;
        return WaitATick(kWaitsForConfig);
    }
    if (state_ == Waiting) return CheckOstrelLogin();
    // Keeps the waiting message up for at least 10 ticks, about a second: after 4 ticks for the
    // configuration, 6 more follow here. Time spent on the server's answer isn't counted.
    if (all_ticks_ < kLeastTicks) return WaitATick(0);

    EndPass();
    state_ = Passed;
    HideWaiting();
    title_.RefreshUIExit([this] { title_.GameSteps(); });
}

void LoginGate::WaitATick(EStringId text_in_china) {
    ++all_ticks_;
    ShowWaiting(text_in_china);
    // At most one tick may be pending, or two chains of calls would run side by side.
    ticks_->StopAllActions();
    ViewDelays::DelayTimeFunc(
        kTickSecs, [this] { BeforeOnLoadingScreen(); }, ticks_);
}

void LoginGate::CheckOstrelLogin() {
    // Set before the request, because the answer below is dropped in any other state, even if it
    // comes within the call.
    state_ = Checking;
    ShowWaiting(kWaitsForServer);
    if (User().is_dev_ && User().is_cover_record_) {
        Platform().ShowToast("[存档]: 🍶使用覆盖存档数据,不登录，不上传🍶");
        CheckOstrelServerComplete();
        return BeforeOnLoadingScreen();
    }
    Accounts().Login(InThisPass([this](bool success, int code) {
        if (state_ != Checking) return;
        // After a success the time-out keeps running, since the cloud's records are still to be
        // checked. A failure goes on with the local records, unless the account was deleted.
        if (success) {
            return CheckOstrelStorage();
        }
        CheckOstrelServerComplete();
        if (IsAccountDeleted(code)) return SayAccountDeleted();
        BeforeOnLoadingScreen();
    }));
}

// Stops the time-out: the player may take any time over a choice.
void LoginGate::CheckOstrelServerComplete() {
    timeout_->StopAllActions();
    state_ = Checked;
}

void LoginGate::CheckOstrelStorage() {
    User().WriteDevLogInfo("OstrelLogin", Accounts().GetUIDArchiveID());
    // Two ways out of the selector: `asks` ends the time-out and clears the waiting message for a
    // question, `settled` leads on.
    const auto asks = InThisPass([this] {
        CheckOstrelServerComplete();
        HideWaiting();
    });
    const auto settled = InThisPass([this](bool is_success, bool is_local) {
        Logger::Event(LogTag::kHomepageView,
                      "SelectArchives func_end callback, is_success = %s, is_local = %s",
                      is_success ? "true" : "false", is_local ? "true" : "false");
        CheckOstrelServerComplete();
        BeforeOnLoadingScreen();
    });
    // True means that the selector has taken over and its callbacks continue the flow; otherwise
    // the cloud is asked here.
    if (GameRecordSelector::SharedInstance()->SelectArchives(asks, settled)) return;

    Logger::Event(LogTag::kHomepageView, "CheckOstrelRecords");
    ShowWaiting();
    Records().CheckOstrelRecords(InThisPass([this](int result, int, const std::string&) {
        if (state_ == Checking) HandleCloudAnswer(result);
    }));
}

void LoginGate::HandleCloudAnswer(int result) {
    Logger::Event(LogTag::kHomepageView, "CheckOstrelStorage type = %d", result);
    CheckOstrelServerComplete();
    if (IsAccountDeleted(result)) return SayAccountDeleted();
    if (result == ECheckRecordResultType_Online) {
        HideWaiting();
        const auto chosen = InThisPass([this] {
            Records().CompleteOstrelRecords();
            BeforeOnLoadingScreen();
            if (Accounts().IsForceTestUser()) Records().ShareRecordsFile();
        });
        // If no choice is opened, the code falls through and goes on without completing the
        // cloud's records.
        if (GameRecordSelector::SharedInstance()->SelectSDKOnlineAndLocal({}, chosen)) return;
    }
    if (result == ECheckRecordResultType_Not || result == ECheckRecordResultType_Local)
        Records().CompleteOstrelRecords();
    BeforeOnLoadingScreen();
    if (result == ECheckRecordResultType_Local) User().PostDatabase();
}

// The flow rests here with the time-out stopped, so both ways of closing the message must lead on.
// If the message can't be shown, the same callback runs at once.
void LoginGate::SayAccountDeleted() {
    HideWaiting();
    const Callback start_anew = InThisPass([this] { title_.HandleDeleteAccount(); });
    if (!TitleMessages::Say(TextId::kAccountDeleted, {.ok = start_anew, .close = start_anew})) start_anew();
}
