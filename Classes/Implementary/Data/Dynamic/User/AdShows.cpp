/*
 * Shows interstitials, splash ads and reward videos through the ads controller, and turns each
 * callback into sound changes, growth reports and player counters. A Show method notes the
 * position for crash reports and passes a callback, which runs the matching Handle method first
 * and the caller's `done` after it. For splash ads and videos, the network's name is also stored
 * while the ad is on screen. A name that is still there later tells which network's ad never
 * ended.
 */
#include "Implementary/Data/Dynamic/User/AdShows.h"

#include "Core/Common.h"
#include "Core/GameAudioManager.h"
#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthFeatureData.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/AdsController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

// The numbers 0, 1 and 2 are sent to the growth engine as the ad's format, so the order must stay
// as it is.
enum Format { Video, Pop, Splash };

bool IsInLevel() { return ScreenManager::SharedSceneManager()->IsCurSceneGamePlay(); }

// Adds `value` to crash reports, as the text that analytics get for it.
void NoteForCrashes(const char* key, int param, int value) {
    Platform().SetCrashlyStringValue(key, GrowthParamData{param, value, {}}.GetParamValueStr());
}

// One store wants to know whether the device has an id for ads.
void ReportOaid() {
    // On other channels neither the id is read nor a report sent.
    if (!ChannelInterface::SharedChannelInterface()->IsHuaweiChannel()) return;
    const std::string oaid = Platform().GetOaid();
    // "1" means that the device has an id and "2" that it has none. In the second case the report
    // still goes out, with empty text.
    Growth().ReportTexts(FeatureId::kAdRequest,
                         {{ParamId::kHasOaid, oaid.empty() ? "2" : "1"}, {ParamId::kOaid, oaid}});
}

void ReportNetwork(EAdPlatformType network, Format format) {
    Growth().Report(FeatureId::kAdShown, {{ParamId::kAdNetwork, AdShows::Platform2FeatureParamValue(network)},
                                          {ParamId::kAdFormat, format}});
}

void PostIosError(const char* show, const std::string& network) {
    if (Platform().IsIOS()) DevSettings::PostHttpLog(std::string(show) + "(" + network + ")");
}

void ResumeSound() {
    // Effects come back everywhere, but background music only outside a level. Within a level,
    // HandleVideoResult() decides on the music.
    Sounds().ResumeEffects();
    if (!IsInLevel()) Sounds().ResumeBGM();
}

// An ad may also fail after it has begun, and has paused the sound then.
void ResumeSoundAfterFailure() {
    // Music that is still playing shows that the ad failed before it paused anything, so there is
    // nothing to resume.
    if (!IsInLevel() && !Sounds().IsBgMusicPlaying()) ResumeSound();
}

const char* NameOf(EAdResultCode code) {
    static const char* const kNames[] = {"Show", "Close", "Click", "Reward", "Error"};
    // The names follow the order of EAdResultCode up to Error. The range check keeps an unknown
    // code from reading past the array; it is logged with an empty name.
    return code >= 0 && code <= EAdResultCode_Error ? kNames[code] : "";
}
void LogResult(const char* show, EAdPlatformType network, EAdResultCode code) {
    Logger::Event(LogTag::kUserInfo, "%s callback, platform_type = %d, code = %d", show, network, code);
    Logger::Event(LogTag::kUserInfo, "%s EAdResultCode_%s", show, NameOf(code));
}

}  // namespace

// --- The growth engine's values

int AdShows::PopAdPos2FeatureParamValue(EPopAdPosType position) {
    // Positions 0 to 5 are sent unchanged. Anything else, such as -1 or 6, becomes 7.
    return position >= 0 && position <= 5 ? position : 7;
}
int AdShows::SplashAdPos2FeatureParamValue(ESplashAdPosType position) {
    return position >= 0 && position <= 2 ? position : -1;
}
int AdShows::VideoAdPos2FeatureParamValue(EIncentiveAdPosType position) {
    // Position 16 has no value in the engine, so the ones after it move down by one: 15 stays 15,
    // 17 becomes 16 and 18 becomes 17.
    if (position < 0 || position > 18 || position == 16) return -1;
    return position > 16 ? position - 1 : position;
}
int AdShows::Platform2FeatureParamValue(EAdPlatformType platform) {
    // A raw 37 becomes -1 here, so a 37 that leaves this method can only mean
    // EAdPlatformType_Free.
    if (platform < 0 || platform > EAdPlatformType_Free || platform == 37) return -1;
    // Platforms 15 and 16 share one value, so reports can't tell them apart.
    if (platform == 16) return 15;
    return platform == EAdPlatformType_Free ? 37 : platform;
}

// --- Interstitials

void AdShows::ShowPopAd(EPopAdPosType position, EPopAdType type, bool is_force, AdResult done) {
    Logger::Event(LogTag::kUserInfo, "ShowPopAd, pos = %d, type = %d, is_force = %s", position, type,
                  is_force ? "true" : "false");
    NoteForCrashes("ShowPopAd_Pos", ParamId::kInterstitialPosition, PopAdPos2FeatureParamValue(position));
    // The name is fetched before the ad is shown, because the error branch of HandlePopResult()
    // needs it later.
    cur_pop_ad_platform_name_ = Platform().GetCurPopAdPlatformName(type);
    ReportOaid();
    // The callback may run several times for one ad, once for each result code, and `done` gets
    // each of them. It uses this object, which must therefore outlive the ad.
    Common::SharedAdsController()->ShowPopAd(
        type, is_force,
        [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a, const std::string& b) {
            HandlePopResult(position, network, code, a, b);
            if (done) done(network, code);
        });
}

// Unlike splash ads and videos, an interstitial doesn't store its network's name, so it leaves
// nothing for CheckUnfinishedAdsInfo().
void AdShows::HandlePopResult(EPopAdPosType position, EAdPlatformType network, EAdResultCode code,
                              const std::string& a, const std::string& b) {
    const int place = PopAdPos2FeatureParamValue(position), server = Platform2FeatureParamValue(network);
    LogResult("ShowPopAd", network, code);
    switch (code) {
        case EAdResultCode_Show:
            NoteForCrashes("PopAdShow_Platform", ParamId::kAdNetwork, server);
            Sounds().PauseAll();
            // Four positions have a handler of their own. The others, such as 0 and 3, only get
            // the general update and report below.
            if (position == 1) User().HandleSuccessPopAd();
            if (position == 2) User().HandleFailedPopAd();
            if (position == 4) User().HandleRewardPopAd();
            if (position == 5) User().HandleReturnPopAd();
            User().UpdatePopAdShow();
            ReportNetwork(network, Pop);
            break;
        case EAdResultCode_Close: {
            ResumeSound();
            GrowthTexts values = {{ParamId::kInterstitialPosition, std::to_string(place)},
                                  {ParamId::kDayInterstitials, std::to_string(User().day_pop_ad_shows_)},
                                  {ParamId::kAdDetail, "1"},
                                  {ParamId::kAdText1, a},
                                  {ParamId::kAdText2, b}};
            // The player's current labels go into the same report, each under its own id, with its
            // value as text.
            for (const auto& [id, label] : GrowthReports::CurLabels()) values[id] = std::to_string(label);
            Growth().ReportTexts(FeatureId::kInterstitialResult, values);
            break;
        }
        case EAdResultCode_Click:
            Growth().Report(FeatureId::kInterstitialClick, {{ParamId::kInterstitialPosition, place},
                                                            {ParamId::kAdClick, 0},
                                                            {ParamId::kAdNetwork, server}});
            break;
        // An interstitial pays nothing, so the code is ignored here. ShowPopAd() still passes it
        // on to `done`.
        case EAdResultCode_Reward:
            break;
        case EAdResultCode_Error:
            ResumeSoundAfterFailure();
            PostIosError("ShowPopAd->Error", cur_pop_ad_platform_name_);
            break;
    }
}

// --- Splash ads

bool AdShows::IsSplashAdEnable(bool is_force) {
    // This check has a side effect: when an ad is ready, it remembers the network's name, which
    // the record and the error post use later. When none is ready, the old name stays.
    if (!Common::SharedAdsController()->IsSplashAdEnable(is_force)) return false;
    cur_splash_ad_platform_name_ = Platform().GetCurSplashAdPlatformName();
    return true;
}

void AdShows::ShowSplashAd(ESplashAdPosType position, AdResult done) {
    Logger::Event(LogTag::kUserInfo, "ShowSplashAd");
    // The check also refreshes the network's name for the ad that is about to be shown.
    if (!IsSplashAdEnable(true)) {
        Logger::Event(LogTag::kUserInfo, "ShowSplashAd !IsSplashAdEnable");
        // The caller still gets an answer, before this method returns, with the null network and
        // an error.
        if (done) done(EAdPlatformType_Null, EAdResultCode_Error);
        return;
    }
    Logger::Event(LogTag::kUserInfo, "ShowSplashAd pos = %d", position);
    NoteForCrashes("ShowSplashAd_Pos", ParamId::kSplashPosition, SplashAdPos2FeatureParamValue(position));
    ReportOaid();
    Common::SharedAdsController()->ShowSplashAd(
        [=, this](EAdPlatformType network, EAdResultCode code) {
            HandleSplashResult(position, network, code);
            if (done) done(network, code);
        },
        true);
}

void AdShows::HandleSplashResult(ESplashAdPosType position, EAdPlatformType network, EAdResultCode code) {
    const int place = SplashAdPos2FeatureParamValue(position), server = Platform2FeatureParamValue(network);
    // The engine's codes for a splash ad are 1 for shown, 2 for closed and 3 for rewarded.
    const auto report = [place](int what) {
        Growth().Report(FeatureId::kSplashResult,
                        {{ParamId::kSplashPosition, place}, {ParamId::kSplashResult, what}});
    };
    LogResult("ShowSplashAd", network, code);
    switch (code) {
        case EAdResultCode_Show:
            // The name is stored as soon as the ad appears. If the game ends while the ad is on
            // screen, the record still names the network.
            RecordAdsInfo(cur_splash_ad_platform_name_);
            NoteForCrashes("SplashAdShow_Platform", ParamId::kAdNetwork, server);
            Sounds().PauseAll();
            report(1);
            ReportNetwork(network, Splash);
            break;
        case EAdResultCode_Close:
        // A reward ends a splash ad just as closing does; only the reported code differs.
        case EAdResultCode_Reward:
            ClearAdsInfo();
            ResumeSound();
            report(code == EAdResultCode_Close ? 2 : 3);
            break;
        case EAdResultCode_Click:
            Growth().Report(
                FeatureId::kSplashClick,
                {{ParamId::kAdClick, 0}, {ParamId::kAdNetwork, server}, {ParamId::kSplashPosition, place}});
            User().UpdateClickAds();
            break;
        case EAdResultCode_Error:
            ResumeSoundAfterFailure();
            PostIosError("ShowSplashAd->Error", cur_splash_ad_platform_name_);
            break;
    }
}

// --- Videos for rewards

bool AdShows::IsVideoAdEnable(bool is_force, bool may_prompt) {
    // Only a video that is ready updates the network's name. The answer can also be true without
    // one, when the tracking prompt may still be shown, so true alone doesn't promise a video.
    if (Common::SharedAdsController()->IsVideoAdEnable(is_force)) {
        cur_video_ad_platform_name_ = Platform().GetCurVedioAdPlatformName();
        return true;
    }
    const int status = Platform().GetATTStatus();  // 1 and 2: the player hasn't decided yet
    // The prompt is possible while today's count is 0, 1 or 2. From 3 on, the answer depends on
    // the video alone.
    return may_prompt && User().day_att_menu_times_ <= 2 && (status == 1 || status == 2);
}

void AdShows::ShowVideoAd(EIncentiveAdPosType position, AdResult done) {
    // This helper refers to the parameter `done`, so it may only be used before the method
    // returns. The callback for the controller below keeps a copy of its own.
    const auto answer = [&done](EAdPlatformType network, EAdResultCode code) {
        if (done) done(network, code);
    };
    Logger::Event(LogTag::kUserInfo, "ShowVideoAd");
    // The reward is granted at once without an ad. HandleVideoResult() doesn't run, so there are
    // no reports, and neither the watched videos nor the daily task advance.
    if (User().is_economy_free_ || (User().is_dev_ && Platform().IsWin32())) {
        Logger::Event(LogTag::kUserInfo, "ShowVideoAd free");
        answer(EAdPlatformType_Free, EAdResultCode_Reward);
        return;
    }
    // Prompting is turned off here because a video must really be ready. With it on, a player who
    // hasn't decided on tracking could pass the check without one.
    if (!IsVideoAdEnable(true, false)) {
        Logger::Event(LogTag::kUserInfo, "ShowVideoAd is_dev, !IsVideoAdEnable");
        answer(EAdPlatformType_Null, EAdResultCode_Error);
        PostIosError("ShowVideoAd->NoAd", cur_video_ad_platform_name_);
        return;
    }
    Logger::Event(LogTag::kUserInfo, "ShowVideoAd pos = %d", position);
    NoteForCrashes("ShowVideoAd_Pos", ParamId::kVideoPosition, VideoAdPos2FeatureParamValue(position));
    ReportOaid();
    Common::SharedAdsController()->ShowVideoAd(
        [=, this](EAdPlatformType network, EAdResultCode code, const std::string& a, const std::string& b) {
            // The result is handled first, so sound and counters are already up to date when the
            // caller reacts to it.
            HandleVideoResult(position, network, code, a, b);
            if (done) done(network, code);
        },
        true);
}

void AdShows::HandleVideoResult(EIncentiveAdPosType position, EAdPlatformType network, EAdResultCode code,
                                const std::string& a, const std::string& b) {
    const int place = VideoAdPos2FeatureParamValue(position), server = Platform2FeatureParamValue(network);
    // The engine's actions are "1" for shown, "2" for closed and "3" for rewarded. `a` and `b` are
    // passed on unread.
    const auto report = [&](const char* what) {
        Growth().ReportTexts(FeatureId::kVideoResult, {{ParamId::kVideoPosition, std::to_string(place)},
                                                       {ParamId::kVideoAction, what},
                                                       {ParamId::kAdDetail, "0"},
                                                       {ParamId::kAdText1, a},
                                                       {ParamId::kAdText2, b}});
    };
    // A level that is paused has silenced its music by itself.
    const bool is_paused = IsInLevel() && RuntimeInfo::SharedGameLevel()->is_level_pause();
    LogResult("ShowVideoAd", network, code);
    switch (code) {
        case EAdResultCode_Show:
            RecordAdsInfo(cur_video_ad_platform_name_);
            NoteForCrashes("VideoAdShow_Platform", ParamId::kAdNetwork, server);
            // Outside a level everything is paused. In a level the effects are stopped for good,
            // and the next step pauses the music only if the level is running.
            if (!IsInLevel())
                Sounds().PauseAll();
            else
                Sounds().StopAllEffect();
            if (IsInLevel() && !is_paused) Sounds().PauseBGM();
            report("1");
            // The strategy for this position runs when the video starts, not when the reward is
            // earned.
            User().HandlePosVideo(position);
            ReportNetwork(network, Video);
            break;
        case EAdResultCode_Close:
            ClearAdsInfo();
            if (!IsInLevel()) ResumeSound();
            report("2");
            break;
        case EAdResultCode_Click:
            Growth().Report(FeatureId::kVideoClick, {{ParamId::kInterstitialPosition, place},
                                                     {ParamId::kAdClick, 0},
                                                     {ParamId::kAdNetwork, server}});
            User().UpdateClickAds();
            break;
        case EAdResultCode_Reward:
            ClearAdsInfo();
            // Undoes what the start did: outside a level all sound returns, in a running level the
            // music does, and in a paused level nothing, because its music was silent before.
            if (!IsInLevel())
                ResumeSound();
            else if (!is_paused)
                Sounds().ResumeBGM();
            report("3");
            // Watched videos and the daily task advance only here, so a video that is closed
            // without a reward doesn't count.
            User().UpdateWatchVideoAds();
            DailyTasks().UpdateDailyTaskInfo(DayWorkKind::kVideo, 0, 1);
            break;
        case EAdResultCode_Error:
            ResumeSoundAfterFailure();
            PostIosError("ShowVideoAd->Error", cur_video_ad_platform_name_);
            break;
    }
}

// --- An ad that was never closed

void AdShows::ReadUnfinishedAdsInfo() {
    // Only fills the member from the record. CheckUnfinishedAdsInfo() looks at the member, so this
    // must run before it.
    unfinished_ads_info_ =
        GameRecordManager::SharedGameRecordManager()->GetStringRecord(RecordId::kUnfinishedAds);
}
void AdShows::SaveUnfinishedAdsInfo() {
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(RecordId::kUnfinishedAds,
                                                                  unfinished_ads_info_);
}
// There is room for one name, and a new ad replaces the old one. Check for a leftover before the
// next splash ad or video is shown, or it is lost.
void AdShows::RecordAdsInfo(const std::string& network) {
    unfinished_ads_info_ = network;
    SaveUnfinishedAdsInfo();
}
void AdShows::CheckUnfinishedAdsInfo() {
    // Empty text means that no ad was left open, so nothing is reported.
    if (unfinished_ads_info_.empty()) return;
    Platform().SetCrashlyStringValue("CheckUnfinishedAdsInfo", unfinished_ads_info_);
    DevSettings::PostHttpLog("CheckUnfinishedAdsInfo->" + unfinished_ads_info_);
    // Comes after both reports, because they still need the name.
    ClearAdsInfo();
}
