/*
 * Keeps the record of a player's days and decides at a login whether a new day has begun.
 * CheckUsrGameInfo compares the last login's date with the clock: a login on the same day only
 * raises a count, while one on a later day first reports the old day's counters to the growth
 * engine and then clears them. Reading and saving share one list of fields. The record must be
 * read before a login is checked, since empty dates look like a player's first start.
 */
#include "Implementary/Data/Dynamic/User/GameDays.h"

#include <algorithm>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/DatesAhead.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustAttributeTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

// Only these builds know the player's campaign.
bool HasCampaigns() {
    return PlatformInterface::SharedPlatformInterface()->IsIOS() ||
           ChannelInterface::SharedChannelInterface()->IsGooglePlayChannel();
}

}  // namespace

// Only the year and the day go into the number, so the time of day doesn't matter: from 23:50 to
// 00:10 the next morning is 1 day, although just 20 minutes have passed.
int DaysBetween(const std::string& from, const std::string& to) {
    const auto day = [](const std::string& date) {
        return Utils::DayNumber(Utils::getYearFromDate(date), Utils::getDayFromDate(date));
    };
    return day(to) - day(from);
}

int DaysSince(const std::string& date) { return DaysBetween(date, Utils::getSystemTimeFormatForDay(0)); }

// The fields are passed without names, so their order and types are the layout of the record.
// Reading and saving both run this list. Moving, removing or inserting an entry would load records
// that players already have into the wrong fields.
void GameDays::Fields(RecordFields& fields) {
    fields.Text(first_game_date_).Text(last_game_date_);
    fields.Int(game_login_days_).Int(continuous_login_days_).Int(today_login_times_).Int(day_level_times_);
    fields.Text(user_area_code_).Text(unfinished_level_date_);
    fields.Int(day_level_keys_).Int(day_main_level_success_).Int(day_party_level_success_).Int(day_works_);
    fields.Int(day_activity_value_).Int(day_watch_video_ads_).Int(day_click_ads_).Int(day_purchase_sum_);
    fields.Int(day_referral_count_);
    fields.Int(total_level_times_).Int(total_reserved_).Int(total_level_keys_);
    fields.Int(total_main_level_success_).Int(total_party_level_success_).Int(total_day_works_);
    fields.Int(total_activity_value_).Int(total_watch_video_ads_).Int(total_click_ads_);
    fields.Int(total_purchase_sum_).Int(total_referral_count_);
    fields.Int(day_pop_ad_shows_).Flag(is_guild_joined_);
    fields.Long(first_purchase_time_).Long(last_purchase_time_);
    fields.Int(day_continuous_success_).Int(last_chapter_progress_id_);
    fields.Text(system_device_).Text(system_version_);
    fields.Int(day_att_menu_times_).Int(day_att_first_menu_times_).Int(att_choice_).Int(level_task_killer_);
    fields.Flag(is_game_normal_end_).Flag(is_public_test_user_);
    fields.Text(transfer_user_id_).Int(day_failed_tutor_times_);
    // Some builds leave this entry out, so it stands last, where its absence shifts no other
    // field. The value belongs to UserInfo and is only stored here.
    if (HasCampaigns()) fields.Int(User().user_campaign_id_);
}

void GameDays::ReadUsrGameInfo() {
    ReadFields(RecordId::kUserGameInfo, [this](RecordFields& fields) { Fields(fields); });
    // The fields match the record again, so SaveUsrGameInfo may write from here on.
    is_cleared_ = false;
    User().UpdateUserProperty();
}

void GameDays::SaveUsrGameInfo() {
    if (is_cleared_) return;
    StoreFields(RecordId::kUserGameInfo, [this](RecordFields& fields) { Fields(fields); });
}

// Resets the object in memory and leaves the stored record as it is. A new GameDays brings the
// defaults, and the lines below carry over what must outlive the clearing. The assignment replaces
// every member, so is_cleared_ has to be set in `none` beforehand.
void GameDays::ClearUsrGameInfo() {
    GameDays none;
    // The member's own default is 1, so a cleared player differs here from a new object.
    none.last_chapter_progress_id_ = 0;
    none.is_new_login_day_ = is_new_login_day_;
    none.is_public_test_user_ = is_public_test_user_;
    none.cn_gems_video_count_ = cn_gems_video_count_;
    none.is_cleared_ = true;
    *this = none;
}

// Changes memory only; CheckUsrGameInfo saves afterwards. A new counter of the day has to be added
// to this list, or it runs on into the next day.
void GameDays::ResetGameDayCoreInfo() {
    for (int* count : {&day_level_times_, &day_main_level_success_, &day_party_level_success_,
                       &day_continuous_success_, &day_level_keys_, &day_works_, &day_activity_value_,
                       &day_watch_video_ads_, &day_click_ads_, &day_pop_ad_shows_, &day_purchase_sum_,
                       &day_referral_count_, &day_att_menu_times_, &day_att_first_menu_times_})
        *count = 0;
}

// --- Logins

int GameDays::DistanceNowDays() const { return first_game_date_.empty() ? 0 : DaysSince(first_game_date_); }
// With no login yet the date is empty, and this test and the three below return false. Otherwise
// the difference is below 0, 0 or above 0, which the first three tell apart; IsGameDateContinuous
// picks the case of exactly 1 out of the third.
bool GameDays::IsExceptionGameDate() const {
    return !last_game_date_.empty() && DaysSince(last_game_date_) < 0;
}
bool GameDays::IsLastGameDateNow() const {
    return !last_game_date_.empty() && DaysSince(last_game_date_) == 0;
}
bool GameDays::HasNewDayBegun() const { return !last_game_date_.empty() && DaysSince(last_game_date_) > 0; }
bool GameDays::IsGameDateContinuous() const {
    return !last_game_date_.empty() && DaysSince(last_game_date_) == 1;
}

void GameDays::CheckUsrGameInfo() {
    const std::string now = Utils::getSystemTimeFormatForDay(0);
    // The date of the first login normally stays for good. It's replaced only when it is missing
    // or lies so far ahead that counting days from it would make no sense.
    if (first_game_date_.empty() || IsFarAhead(first_game_date_)) first_game_date_ = now;
    // With the clock behind the last login, nothing is counted and no day ends. The later date is
    // kept, so setting the clock back and forth doesn't yield extra login days. Only a date far
    // ahead is pulled back to now, as the player would otherwise wait until then for a new day.
    if (IsExceptionGameDate()) {
        if (IsFarAhead(last_game_date_)) last_game_date_ = now;
        ReadCNGemsVideoCount();
        SaveUsrGameInfo();
        return;
    }
    // The day goes on, so its counters stay, and the video count is read back rather than reset.
    if (IsLastGameDateNow()) {
        ++today_login_times_;
        last_game_date_ = now;
        ReadCNGemsVideoCount();
        SaveUsrGameInfo();
        return;
    }
    // The very first login has no day before it, so there is nothing to report or to clear.
    if (last_game_date_.empty()) {
        game_login_days_ = continuous_login_days_ = 1;
    } else {
        // The calls below report the old day's counters, so these are reset last.
        continuous_login_days_ = IsGameDateContinuous() ? continuous_login_days_ + 1 : 1;
        // Reports the new length of the run, so it has to follow the line above. After a login
        // yesterday, a run of 3 becomes 4; after a gap of two days or more it starts again at 1.
        ContinuousDayLogin();
        NextLoginDay();
        User().CheckCurActiveRewardID();
        User().ResetChurnGiftDayCount();  // also saves the reward that CheckCurActiveRewardID has found
        // Raised after NextLoginDay, which reports the days up to the one that has ended. Days
        // without a login add nothing: a player with 10 login days who returns after a week has
        // 11.
        ++game_login_days_;
        ResetGameDayCoreInfo();
    }
    // NextLoginDay has reported the old day's logins by now. The value 1 is what IsToday1stLogin
    // looks for.
    today_login_times_ = 1;
    // Must follow the calls above, because IsGameDateContinuous still needs the date of the
    // previous login.
    last_game_date_ = now;
    ResetCNGemsVideoCount();
    SaveUsrGameInfo();
}

void GameDays::ContinuousDayLogin() {
    ChapterWorks().CheckLoginDays();
    Growth().Report(FeatureId::kContinuousLogin, {{ParamId::kContinuousDays, continuous_login_days_}});
}

// Sends two reports about the day that has ended, one with its counters and one with the totals.
// It must run before the counters are reset and before game_login_days_ is raised.
void GameDays::NextLoginDay() {
    is_new_login_day_ = true;
    const int tracker =
        GrowthAdjustAttributeTbl::SharedGrowthAdjustAttributeTbl()->GetGrowthAdjustAttributeId(
            User().adjust_tracker_name_);
    // Both reports below use these two predictions and the tracker, so they're fetched once.
    const int churn = User().GetCurPredictionChurnGrowthFeatureParam();
    const int spend = User().GetCurPredictionSpendGrowthFeatureParam();
    // Logins, levels, interstitials and gifts go out as plain counts. The values from the
    // ParamIndex methods are ranges: 12 main levels won today are reported as 2.
    GrowthValues day = {{ParamId::kLoginTimes, today_login_times_},
                        {ParamId::kLevelTimes, day_level_times_},
                        {ParamId::kGameDays, game_login_days_},
                        {ParamId::kDaysSinceInstall, DistanceNowDays()},
                        {ParamId::kAttribution, tracker},
                        {ParamId::kDayKeys, GetGameLevelKeysParamIndex()},
                        {ParamId::kDayMainWins, GetGameMainLevelSucessParamIndex()},
                        {ParamId::kDayPartyWins, GetGamePartyLevelSucessParamIndex()},
                        {ParamId::kDayWorks, GetGameDayWorksParamIndex()},
                        {ParamId::kDayActivityValue, GetActivityValueParamIndex()},
                        {ParamId::kDayAdsWatched, GetWatchAdsParamIndex()},
                        {ParamId::kDayAdsClicked, GetClickAdsParamIndex()},
                        {ParamId::kDayPurchaseSum, GetPurchaseSumParamIndex()},
                        {ParamId::kDayReferrals, GetReferralCountParamIndex()},
                        {ParamId::kPredictedChurn, churn},
                        {ParamId::kPredictedSpend, spend},
                        {ParamId::kDayInterstitials, day_pop_ad_shows_},
                        {ParamId::kChurnGifts, User().churn_gift_count_}};
    day.merge(GrowthReports::CurLabels());
    Growth().Report(FeatureId::kNewDay, day);
    Growth().Report(FeatureId::kNewDayTotals,
                    {{ParamId::kLoginTimes, total_level_times_},
                     {ParamId::kLevelTimes, total_reserved_},
                     {ParamId::kGameDays, game_login_days_},
                     {ParamId::kDaysSinceInstall, DistanceNowDays()},
                     {ParamId::kAttribution, tracker},
                     {ParamId::kTotalKeys, GetTotalGameLevelKeysParamIndex()},
                     {ParamId::kTotalMainWins, GetTotalGameMainLevelSucessParamIndex()},
                     {ParamId::kTotalPartyWins, GetTotalGamePartyLevelSucessParamIndex()},
                     {ParamId::kTotalDayWorks, GetTotalGameDayWorksParamIndex()},
                     {ParamId::kTotalActivityValue, GetTotalActivityValueParamIndex()},
                     {ParamId::kTotalAdsWatched, GetTotalWatchAdsParamIndex()},
                     {ParamId::kTotalAdsClicked, GetTotalClickAdsParamIndex()},
                     {ParamId::kTotalPurchaseSum, GetTotalPurchaseSumParamIndex()},
                     {ParamId::kTotalReferrals, GetTotalReferralCountParamIndex()},
                     {ParamId::kPredictedChurn, churn},
                     {ParamId::kPredictedSpend, spend}});
}

// Reports the answer to the tracking prompt when the player leaves the game. The status is asked
// for at this moment, so it is the one in force now, not the one at the time of the prompt.
void GameDays::CheckGameEnterBackgroudEvent() {
    if (!ChannelInterface::IsIosChannel() || (att_choice_ != 1 && att_choice_ != 2)) return;
    RuntimeInfo::SharedRuntimeInfo()->CollectATTInfos(
        att_choice_, PlatformInterface::SharedPlatformInterface()->GetATTStatus());
    // Comes after the report, which needs the choice. With 0 stored, the next move to the
    // background reports nothing.
    Set(att_choice_, 0);
}

// --- A level that was started and not ended

void GameDays::RecordGameUnfinishedLevelDate() {
    // Saved at once, so the date is still there at the next start if the game is killed in the
    // middle of the level.
    Set(unfinished_level_date_, Utils::getSystemTimeFormatForDay(0));
}
void GameDays::ResetGameUnfinishedLevelDate() { Set(unfinished_level_date_, ""); }
// Returns 0 without an unfinished level, and also when the clock was set back behind the stored
// date. ExistGameUnfinishedLevel tells the two apart.
int GameDays::GetSecFromGameUnfinishedLevelDate() const {
    if (unfinished_level_date_.empty()) return 0;
    return static_cast<int>(std::max<int64_t>(0, Utils::getSecondsDistanceDate(unfinished_level_date_)));
}

// --- Videos for gems

int GameDays::ReadCNGemsVideoCount() {
    // The present count serves as the default, so it stays as it is when there is no record.
    return cn_gems_video_count_ = Records().GetIntRecord(RecordId::kCnGemsVideoCount, cn_gems_video_count_);
}
void GameDays::SaveCNGemsVideoCount() {
    Records().SetIntRecord(RecordId::kCnGemsVideoCount, cn_gems_video_count_);
}
// Writes the 0 as well; otherwise the next login of the day would read the old day's count back.
void GameDays::ResetCNGemsVideoCount() {
    cn_gems_video_count_ = 0;
    SaveCNGemsVideoCount();
}
