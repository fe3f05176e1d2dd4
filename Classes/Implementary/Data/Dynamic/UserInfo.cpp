/*
 * Brings the player's data up in stages and takes it down again when the player changes.
 * IntialConfigInfo passes the flags to the platform and loads configuration and records;
 * InitializeGrowth sets up the growth data for the player's area; InitializeGame builds the game
 * lists and reads the remaining records, once until Clear allows it again. Clear resets values in
 * memory, ForgetSave puts whole parts of the object back to their defaults, and ResetAllValue does
 * both and more. Many readers keep the old value if a record lacks it, so these resets must come
 * before another player's records are read.
 */
#include "Implementary/Data/Dynamic/UserInfo.h"

#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterCollect.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthAdjustEventList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthGravityEventList.h"
#include "Implementary/Data/Dynamic/Growth/SampleList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/Rankings.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Growth/GrowthSampleTbl.h"
#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Services/RevenueStatisticsController.h"

namespace {

DataBuilder* Data() { return Common::SharedBuildersDirector()->GetDataBuilder(); }

// Assigns a fresh object to each named base of the user, so its members return to their initial
// values while the other bases stay untouched. With SupportInfo, for example, last_player_level_
// becomes 0 and ani_activity_id_ becomes -1.
template <class... Concern>
void StartAnew(UserInfo& user) {
    ((static_cast<Concern&>(user) = Concern()), ...);
}

}  // namespace

// Created at the first call and kept until the program ends, so callbacks may hold on to it.
// Callers must not delete it.
UserInfo* UserInfo::SharedUserInfo() {
    static UserInfo user;
    return &user;
}

// --- Start-up

bool UserInfo::IntialConfigInfo() {
    PlatformInterface* platform = Common::SharedPlatform();
    platform->SetOstrelAdSDKIsTestMode(is_ad_sdk_test_);
    platform->SetAnalyticDebug(is_dev_);
    platform->SetGameIsDev(is_dev_);
    platform->SetIsGamePublicTestUser(is_public_test_user_);
    platform->SetGameIsDebug(is_debug_);
    Common::SharedChannel()->InitCheckChannel();
    InitChannelConfig();
    // Start-up doesn't wait for the answer. If the fetch fails, no test groups are loaded from
    // here.
    InitRemoteConfig([](bool success) {
        if (!success) return;
        if (Common::SharedChannel()->IsGooglePCChannel())
            Logger::Dev(LogTag::kUserInfo, "google pc . AB testing is not supported");
        else
            ConfigManager::SharedConfigManager()->LoadABTestGroupInfos();
    });
    ConfigManager::SharedConfigManager()->LoadConfig();
    // The records have to be ready before the Read calls below.
    Common::SharedRecord()->Initialize();
    Common::SharedRecord()->ReadOstrelRecordsInfo();
    ReadFirebaseUsrGroup();
    ReadPostedDatabase();
    ReadVersionCode();
    game_version_ = platform->GetGameVersion();
    ReadUsrStartVersionNumber();
    ReadEnableAihelp();
    ReadAdjustID();
    ReadMerrowID();
    ReadDevInfo();
    ReadUsrGameInfo();
    platform->SetGameIsDebug(is_debug_);  // the developer's record may have changed it
    ConfigManager::SharedConfigManager()->LoadGrowth();
    // The lists are set up again in InitializeGrowth, once the player's area is known.
    Data()->InitializeGrowthList();
    GetPurchaseList()->CheckLocaleCurrencyCodeInIOS();
    return true;
}

bool UserInfo::InitializeGrowth() {
    Logger::Dev(LogTag::kUserInfo, "InitializeGrowth BEGIN");
    ReadUsrGameInfo();
    const std::string area = GetUserAreaCode();
    Logger::Dev(LogTag::kUserInfo, "InitializeGrowth area_code = %s", area.c_str());
    // The area's group flag is set before the growth lists are initialized again, so that they are
    // set up under this player's group.
    GrowthSampleTbl::SharedGrowthSampleTbl()->SetGrowthGroupFlag(area);
    WriteDevLogInfo("user_area_code", area);
    Data()->InitializeGrowthList();
    RevenueStatisticsController::SharedInstance()->Init();
    ReadChurnGiftInfo();
    CheckUsrGameInfo();
    CheckPredictionResultSend();
    GetGrowthStrategyList()->GameLogin();
    if (Common::SharedChannel()->IsGooglePlayChannel() || ChannelInterface::IsIosChannel()) {
        Logger::Dev(LogTag::kUserInfo, "InitializeGrowth RegisterUserCampaign");
        RegisterUserCampaign();
    }
    GetGrowthSampleList()->CheckSamples();
    GetGrowthStrategyList()->CheckAllStrategyTags();
    GetGrowthAdjustEventList()->CheckUsedInfos();
    GetGrowthGravityEventList()->CheckUsedInfos();
    CheckCurLevelK();
    CheckGameEnterBackgroudEvent();
    Logger::Dev(LogTag::kUserInfo, "InitializeGrowth END");
    return true;
}

bool UserInfo::InitializeGame() {
    // A second call changes nothing and returns false, until Clear resets the flag.
    if (is_game_initialized_) return false;
    Logger::Dev(LogTag::kUserInfo, "InitializeGame");
    RedDotConstructor::GetInstance()->Initialize();
    ReadFirebaseUsrInfo();
    ReadPassTutorIds();
    ReadLastPlayerInfo();
    // If a return to the open game has begun the day, IsToday1stLogin() is still true at the next start.
    const bool begins_day = is_new_login_day_;  // ChapterWorkList resets it
    Data()->InitializeGameList();
    if (begins_day) GetActivityList()->BeginDay();
    for (Ranking* ranking : AllRankings()) {
        ranking->CheckUserRanking();
        ranking->RefreshPrevenientUserRankInfo();
    }
    ResetNotification();
    ReadPrompts();
    ReadUnfinishedStates();
    if (Common::SharedPlatform()->IsFacebookLoggedIn())
        RuntimeInfo::SharedFacebookManager()->GetFacebookFriends();
    ReadSwitches();
    ReadThisMonthPayToalInfos();
    ReadAntiAddictionTimeInfos();
    ReadAttMenuInfo();
    GetConsumeEnergyType();
    ReadMonthCardInfo();
    CheckCurRewardK();
    CheckNoInterstitialAds();
    CheckFirebaseLogin();
    // Set after the records above are read, so code called from there still sees false.
    is_game_initialized_ = true;
    if (ZRHotUpdaterController::SharedController()->IsEnabled()) ZRHotUpdaterCollect::Schedule();
    ChooseAssetDelivery();
    // Sharing is only turned off here: the global kind for players in the Cn area, Weibo and
    // WeChat for the others. What stays on depends on the values set before.
    if (IsCnAreaUser())
        is_enable_global_share_ = false;
    else
        is_enable_share_to_weibo_ = is_enable_share_to_wechat_ = false;
    Logger::Dev(LogTag::kUserInfo, "----cpp-----UserInfo::InitializeGameList---end");
    return true;
}

void UserInfo::ReadPrompts() {
    ReadRateInfo();
    ReadRateInfoOn48HourFristPurchase();
    ReadRateInfoOn50DollarPurchase();
    ReadIosSystemReviewCount();
    ReadRatePopLevels();
    ReadPushInfo();
    ReadPushPopLevels();
    ReadFacebookRewardInfo();
    InitialVideoAdOnlineParam();
    ReadRemoveAdsInfo();
    ReadNoInterstitialAdsInfo();
    ReadShowDaysAboutSubcribeMenu();
    ReadRecoverRecordInfos();
    ReadRejectInfo();
}

// An earlier run may have ended in a level or in an ad.
void UserInfo::ReadUnfinishedStates() {
    RuntimeInfo::SharedRuntimeInfo()->Initialize();
    ResetGameUnfinishedLevelDate();
    // The stored ad state must be read before it can be checked.
    ReadUnfinishedAdsInfo();
    CheckUnfinishedAdsInfo();
}

bool UserInfo::InitHotUpdate() {
    GetHotUpdateList()->Initialize();
    return true;
}

// --- Another player

void UserInfo::Clear() {
    Logger::Dev(LogTag::kUserInfo, "Clear");
    Data()->ClearListInfo();
    ClearUsrGameInfo();
    game_begin_date_.clear();
    ResetCurStayTime();
    // Lets InitializeGame run again for the next player.
    is_game_initialized_ = false;
    cur_game_progress_ = 0;
    is_economy_free_ = is_no_ad_ = false;
    is_rated_ = is_facebook_reward_got_ = false;
    rate_pop_levels_ = push_pop_levels_ = -1;
    is_remove_ads_ = is_no_interstitial_ads_ = false;
    // ReadPassTutorIds returns early on an empty record, so without this a new player would keep
    // the last player's finished tutorials.
    pass_tutor_ids_.clear();
    is_version_updated_ = false;
    play_experience_start_time_ = 0;
    left_play_experience_time_ = play_experience_ref_time_ = -1;
}

void UserInfo::ForgetSave() {
    Data()->ForgetGameAdjust();
    const int progress = cur_game_progress_;  // belongs to this run, not to the player
    // Fields that a record lacks keep their values when it is read, so the defaults must be back
    // first. If last_player_level_ stayed at 50, SaveLastPlayerInfo would refuse the snapshot of a
    // new player at level 3. The progress is copied around this call because one of these parts
    // holds it.
    StartAnew<ChurnGift, GrowthReports, MonthCards, Prompts, Recovery, SupportInfo>(*this);
    cur_game_progress_ = progress;
    ClearUsrGameInfo();  // otherwise the next change would store the old values in the new save
    Guilds().SignOut();
    LevelList::ForgetFailedCounts();  // the counts would make the next player's levels easier
}

void UserInfo::ResetAllValue() {
    RuntimeInfo::SharedRuntimeInfo()->Clear();
    // Clear has set the progress to 0 by the time ForgetSave preserves it, so here it ends as 0.
    Clear();
    ForgetSave();
    StartAnew<GameDays, Identities, MinorsLimits>(*this);
    // Cleared by hand because SdkStart isn't among the parts that start anew: its states must
    // survive, or the services would look as if they had never been started.
    firebase_user_group_.clear();
    user_properties_.clear();
    ForgetUserCampaign();
    // Turns on the sharing that InitializeGame has turned off for the last player's country.
    InitChannelConfig();
    // The check below then starts from no version instead of the last player's.
    start_version_number_ = 0;
    CheckUsrStartVersionNumber();
    SaveVersionCode();  // without a stored version, the next launch would count as an update
}

void UserInfo::UpdateUserProperty() {
    // Device and system version are asked for once and then reused, unless the answer was empty.
    if (system_device_.empty()) system_device_ = Common::SharedPlatform()->GetSystemDevice();
    if (system_version_.empty()) system_version_ = Common::SharedPlatform()->GetSystemVersion();
    // Each call appends to the list; ResetAllValue empties it.
    user_properties_.push_back(system_device_);
    user_properties_.push_back(system_version_);
    // The sum has to reach 1: a sum of 0.99 doesn't make the player a purchaser.
    if (day_purchase_sum_ >= 1) user_properties_.push_back("purchasers");
}
