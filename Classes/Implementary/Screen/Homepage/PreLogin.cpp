/*
 * Picks by channel what must happen before HomepageView::GameLogin, and runs it as a chain of
 * callbacks. Start sends China channels through the store's login and the name certification, iOS
 * channels with the service for minors through that service, two others through the store's login
 * alone, and the rest straight on. Answers that arrive later are wrapped in WhileHere, which holds
 * a weak reference, so they are dropped once this object is gone. ShowWaiting and HideWaiting
 * frame the requests, and a failure ends in a message, whose button in some cases tries again.
 */
#include "Implementary/Screen/Homepage/PreLogin.h"

#include <regex>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Homepage/HomepageView.h"
#include "Implementary/Screen/Homepage/TitleMessages.h"
#include "Platform/AuthInterface.h"
#include "Platform/AuthManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/AntiAddictionManager.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"

namespace {

enum { kStartProgress = 19, kRealNameProgress = 20, kMinorsLoginProgress = 21 };
enum : EStringId {
    kStoreLoginFailed = 99,
    kRealNameFailed = 700051,
    kWaitsForMinorsLogin = 700079,
    kConfirmAge = 700087,
    kLoginIsOff = 700138
};
constexpr int kUnknownUser = 102;

// Failures that the service for minors reports, by code or by word.
constexpr struct {
    int code;
    const char* word;
    EStringId text;
} kMinorsFailures[] = {{10001, "QZAAUSER_VERIFYING", 700085},
                       {10002, "QZAAUSER_VERIFIED_FAILED", 700086},
                       {10003, "QZAAUSER_NOT_VERIFIED", kConfirmAge}};

using TitleMessages::HideWaiting;
using TitleMessages::Say;
using TitleMessages::ShowWaiting;

// Returns `refusal`, or if the device is offline, the message that says so.
MsgText OrNoConnection(MsgText refusal) {
    return Platform().IsInternetConnected() ? std::move(refusal) : MsgText(TextId::kNoConnection);
}

AntiAddictionManager& Minors() { return *RuntimeManagers::SharedAntiAddictionManager(); }

// The entry is a regular expression that may match in the middle: "3.7" is found in "3.76.0", and
// its dot stands for any character. An empty pattern would match every version, so it is ruled out
// first. A malformed one counts as no match instead of letting the exception through.
bool Occurs(const std::string& pattern, const std::string& version) {
    try {
        return !pattern.empty() && std::regex_search(version, std::regex(pattern));
    } catch (const std::regex_error&) {
        return false;
    }
}

// Only the Google Play branch loads ads from here once its SDK is ready; the other two just log,
// and other channels do nothing.
void StartAds() {
    if (Channel().IsGooglePlayChannel())
        User().InitADSDKForGooglePlay([] {
            Logger::Event(LogTag::kHomepageView, "InitADSDKForGooglePlay Done");
            User().LoadAds();
        });
    else if (Channel().IsAmazonChannel())
        User().InitADSDKForAmazon([] { Logger::Event(LogTag::kHomepageView, "InitADSDKForAmazon Done"); });
    else if (Channel().IsGlobalHuaweiChannel())
        User().InitADSDKForGlobalHuawei(
            [] { Logger::Event(LogTag::kHomepageView, "InitADSDKForGlobalHuawei Done"); });
}

void CollectRealnameLoginTime(int secs) {
    const int range = GrowthRange(secs, {5, 11, 21, 41, 61, 121, 181, 301});
    Growth().Report(FeatureId::kRealNameLoginTime, {{ParamId::kRealNameTime, range}});
}

}  // namespace

// One matching entry is enough. "all" must be the whole entry, and an empty list names no version.
bool PreLogin::NamesVersion(const std::string& list, const std::string& version) {
    std::vector<std::string> entries;
    Utils::SplitString(list, entries);
    return std::ranges::any_of(
        entries, [&](const std::string& entry) { return entry == "all" || Occurs(entry, version); });
}

bool PreLogin::IsDisableGameLogin() {
    return NamesVersion(OnlineParams().GetOnlineParamStr(OnlineId::kDisabledLoginVersions),
                        Platform().GetGameVersion());
}

bool PreLogin::RefusesLogin() {
    if (!IsDisableGameLogin()) return false;
    Say(kLoginIsOff, {.npc = MsgNpc::Waves});
    return true;
}

void PreLogin::Start() {
    // Comes first, so that a refused login starts no ads and reports no progress.
    if (RefusesLogin()) return;
    const ChannelInterface& store = Channel();
    // An iOS or Windows device set to one of these channels can't go through its store's login, so
    // a developer there skips everything below, including the ads and the progress report.
    const bool lacks_the_store =
        (Platform().IsIOS() || Platform().IsWin32()) &&
        (store.IsChinaChannel() || store.IsGooglePlayChannel() || store.IsAmazonChannel());
    if (User().is_dev_ && lacks_the_store) return title_.GameLogin();

    StartAds();
    // False is kept for ReportMissedStart, which then reports this progress later.
    is_start_reported_ = User().StepCurGameProgress(kStartProgress);
    const Callback log_in = [this] { title_.GameLogin(); };
    if (store.IsChinaChannel()) {
        // A developer on the Oppo channel gets into the game even after a failed store login, by
        // confirming the message. For others the empty callback leaves them at the start button.
        LoginAtStore([this] { CheckCertification(); },
                     User().is_dev_ && store.IsOppoChannel() ? log_in : Callback());
    } else if (ChannelInterface::IsIosChannel() && Minors().IsEnableAntiAddiction()) {
        // With a name already given, the form is skipped and the login for minors starts directly.
        if (!User().IsNeedGoToRealName()) return GameLoginAfterCheckAntiAddiction();
        User().StepCurGameProgress(kRealNameProgress);
        AskForRealName();
    } else if (store.IsHXChannel() || store.IsGooglePCChannel()) {
        LoginAtStore(log_in);
    } else {
        log_in();
    }
}

void PreLogin::ReportMissedStart() {
    // The exchange sets the flag in the same step as it reads it, so repeated calls report once
    // until the next Start.
    if (!std::exchange(is_start_reported_, true)) User().StepCurGameProgress(kStartProgress);
}

void PreLogin::LoginAtStore(Callback then, Callback after_failure) {
    // `then` runs within this call if the store's login is there already, without any waiting
    // message.
    if (AuthInterface::SharedInstance()->IsLoggedInChannel()) return then();
    ShowWaiting();
    Accounts().LoginChannel(WhileHere([then](const std::string&) {
                                HideWaiting();
                                then();
                            }),
                            WhileHere([after_failure](const std::string& message, int code) {
                                Logger::Dev(LogTag::kHomepageView,
                                            "LoginChannel failed, msg = %s, error_code = %d", message.c_str(),
                                            code);
                                HideWaiting();
                                Say(OrNoConnection({kStoreLoginFailed, message}), {.ok = after_failure});
                            }));
}

// After a certification the player presses start again.
void PreLogin::CheckCertification() {
    if (Platform().IsMerrowRealNameCertification()) {
        Minors().InitAntiAddictionManager();  // nobody may have been logged in when the title opened
        return Channel().IsTaptapChannel() ? HandleTapTap() : title_.GameLogin();
    }
    ShowWaiting();
    Logger::Event(LogTag::kHomepageView, "MerrowRealNameCertification");
    Platform().MerrowRealNameCertification(WhileHere([](bool success, int) {
        HideWaiting();
        if (success) return Logger::Event(LogTag::kHomepageView, "MerrowRealNameCertification success");
        Say(OrNoConnection(kConfirmAge));
    }));
}

void PreLogin::HandleTapTap() {
    if (!User().TapTapHasNewVersion()) return title_.GameLogin();
    // Choosing the update doesn't log in; closing the message does, with the installed version.
    Say(TextId::kNewVersion, {.ok = [] { Platform().CheckTapTapShowUpdate(); },
                              .close = WhileHere([this] { title_.GameLogin(); }),
                              .npc = MsgNpc::Waves,
                              .mask_is_ok = false});
}

void PreLogin::AskForRealName() {
    OpenRealName(WhileHere([this](bool proceeds) {
        // If the player gives up the form, nothing follows and the title stays as it is.
        if (proceeds) GameLoginAfterCheckAntiAddiction();
    }));
}

void PreLogin::GameLoginAfterCheckAntiAddiction() {
    title_.ShowRealNameId();
    // Without an ID there is nothing to log in with: confirming the message reopens the form, and
    // its success leads back here.
    if (User().anti_addiction_user_id_.empty()) {
        Say({kRealNameFailed, "实名认证ID为空"}, {.ok = WhileHere([this] { AskForRealName(); })});
        return;
    }
    ShowWaiting(kWaitsForMinorsLogin);
    // `start` is taken just before the request, so the reported time covers the service's answer,
    // whether it succeeds or fails.
    const auto answered = [this, start = Clock::Get().Steady()](bool success, const std::string& message,
                                                                int code) {
        CollectRealnameLoginTime(static_cast<int>(Clock::Get().Steady() - start));
        HideWaiting();
        if (!success) return HandleMinorsFailure(message, code);
        Logger::Event(LogTag::kHomepageView, "LoginAntiAddiction success");
        // The limit applies to minors alone; with less than 1 left they get a message instead of
        // the game.
        if (!User().is_adult_ && Platform().LeftTimeOnAntiAddiction() < 1) {
            Say(TextId::kTimeIsUp);
            return;
        }
        User().StepCurGameProgress(kMinorsLoginProgress);
        title_.GameLogin();
    };
    Minors().LoginAntiAddiction(User().anti_addiction_user_id_, WhileHere(answered));
}

void PreLogin::HandleMinorsFailure(const std::string& message, int code) {
    Logger::Event(LogTag::kHomepageView, "LoginAntiAddiction failed, msg = %s, error_code = %d",
                  message.c_str(), code);
    // The service's own message stands unless the table knows the failure. Code 10001 gives text
    // 700085 whatever the message, and so does its word with another code.
    std::string reason = message;
    for (const auto& failure : kMinorsFailures)
        if (code == failure.code || message == failure.word) reason = Texts().str(failure.text);
    // Clears the stored name before the message offers a retry, as the service doesn't know this
    // user.
    if (code == kUnknownUser || message == "not found user") User().ClearRealNameInfo();
    // When the device is offline, the missing connection is named instead of the service's reason;
    // confirming tries the login again in both cases.
    Say(OrNoConnection({kRealNameFailed, reason}),
        {.ok = WhileHere([this] { GameLoginAfterCheckAntiAddiction(); })});
}
