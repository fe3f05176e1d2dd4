// The player's days: since when and how often they play, and what they did today and in all. From the
// counters the growth engine learns what kind of player this is. Every change is saved at once.
//
// A day ends only when the game starts, or returns from the background, on a later day: what a player does
// past midnight without a break still counts for the day before.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>

class RecordFields;

// Days between the calendar days of two dates, below 0 when `to` is earlier. See UtilsTime.h for their form.
int DaysBetween(const std::string& from, const std::string& to);
int DaysSince(const std::string& date);  // until today

// Returns the growth engine's value for `count`: how many of `starts` (ascending) it has reached.
int GrowthRange(int count, std::initializer_list<int> starts);

class GameDays {
public:
    void ReadUsrGameInfo();
    void SaveUsrGameInfo();
    void ClearUsrGameInfo();
    void ResetGameDayCoreInfo();  // the counters of the day

    // --- Logins
    void CheckUsrGameInfo();  // counts a login; the first login of a day also ends the day before
    int DistanceNowDays() const;
    bool IsExceptionGameDate() const;  // the last login lies in the future: the clock was set back
    bool IsLastGameDateNow() const;
    bool HasNewDayBegun() const;  // since the last login
    bool IsGameDateContinuous() const;
    bool IsToday1stLogin() const { return today_login_times_ == 1; }
    bool IsGame1stLogin() const { return game_login_days_ == 1 && IsToday1stLogin(); }
    void ContinuousDayLogin();
    void NextLoginDay();
    void RepeatLoginToday() {}
    void CheckGameEnterBackgroudEvent();

    // --- Counters
    void UpdateGameLevelTimes() { Count(day_level_times_, total_level_times_); }
    void UpdateGameMainLevelSucess() { Count(day_main_level_success_, total_main_level_success_); }
    void UpdateGamePartyLevelSucess() { Count(day_party_level_success_, total_party_level_success_); }
    void UpdateGameLevelKeys() { Count(day_level_keys_, total_level_keys_); }
    void UpdateGameDayWorks() { Count(day_works_, total_day_works_); }
    void UpdateActivityValue(int value) { Count(day_activity_value_, total_activity_value_, value); }
    void UpdateWatchVideoAds() { Count(day_watch_video_ads_, total_watch_video_ads_); }
    void UpdateClickAds() { Count(day_click_ads_, total_click_ads_); }
    void UpdateReferralCount() { Count(day_referral_count_, total_referral_count_); }
    void UpdatePurchaseSum(int sum);
    void UpdatePopAdShow() { Set(day_pop_ad_shows_, day_pop_ad_shows_ + 1); }
    void UpdateGameDayContinuousSucess() { Set(day_continuous_success_, day_continuous_success_ + 1); }
    void ResetGameDayContinuousSucess() { Set(day_continuous_success_, 0); }
    void UpdateLevelTaskkiller(int value) { Set(level_task_killer_, value); }
    void UpdateGameNormalEnd(bool normal) { Set(is_game_normal_end_, normal); }
    void UpdateLastChapterProgressId(int chapter) { Set(last_chapter_progress_id_, chapter); }

    // --- Counters as the growth engine's parameters
    int GetGameMainLevelSucessParamIndex() const;
    int GetTotalGameMainLevelSucessParamIndex() const;
    int GetGamePartyLevelSucessParamIndex() const;
    int GetTotalGamePartyLevelSucessParamIndex() const;
    int GetGameLevelKeysParamIndex() const;
    int GetTotalGameLevelKeysParamIndex() const;
    int GetGameDayWorksParamIndex() const;
    int GetTotalGameDayWorksParamIndex() const;
    int GetActivityValueParamIndex() const;
    int GetTotalActivityValueParamIndex() const;
    int GetWatchAdsParamIndex() const;
    int GetTotalWatchAdsParamIndex() const;
    int GetClickAdsParamIndex() const;
    int GetTotalClickAdsParamIndex() const;
    int GetPurchaseSumParamIndex() const;
    int GetTotalPurchaseSumParamIndex() const;
    int GetReferralCountParamIndex() const;
    int GetTotalReferralCountParamIndex() const;

    // --- A level that was started and not ended
    void RecordGameUnfinishedLevelDate();
    void ResetGameUnfinishedLevelDate();
    bool ExistGameUnfinishedLevel() const { return !unfinished_level_date_.empty(); }
    int GetSecFromGameUnfinishedLevelDate() const;

    // --- Videos for gems on China channels, in a record of their own
    int ReadCNGemsVideoCount();
    void SaveCNGemsVideoCount();
    void ResetCNGemsVideoCount();

    std::string first_game_date_, last_game_date_;
    int game_login_days_ = 0;        // days with a login
    int continuous_login_days_ = 0;  // login days in a row, up to the last login
    int today_login_times_ = 0;
    bool is_new_login_day_ = false;  // a new day has begun; ChapterWorkList::NextDayLogin() resets it

    int day_level_times_ = 0, total_level_times_ = 0;
    int day_main_level_success_ = 0, total_main_level_success_ = 0;
    int day_party_level_success_ = 0, total_party_level_success_ = 0;
    int day_continuous_success_ = 0;
    int day_level_keys_ = 0, total_level_keys_ = 0;
    int day_works_ = 0, total_day_works_ = 0;
    int day_activity_value_ = 0, total_activity_value_ = 0;
    int day_watch_video_ads_ = 0, total_watch_video_ads_ = 0;
    int day_click_ads_ = 0, total_click_ads_ = 0;
    int day_pop_ad_shows_ = 0;
    int day_purchase_sum_ = 0, total_purchase_sum_ = 0;
    int day_referral_count_ = 0, total_referral_count_ = 0;
    int total_reserved_ = 0;  // stored and reported; nothing counts it
    int cn_gems_video_count_ = 0;

    std::string user_area_code_;  // see Region::GetUserAreaCode
    std::string unfinished_level_date_;
    bool is_guild_joined_ = false;
    int64_t first_purchase_time_ = 0, last_purchase_time_ = 0;
    int last_chapter_progress_id_ = 1;  // the chapter whose progress was saved last
    std::string system_device_, system_version_;
    int day_att_menu_times_ = 0, day_att_first_menu_times_ = 0;  // prompts for the permission to track
    int att_choice_ = 0;  // the prompt (1 or 2) that led to the settings, until it's reported; 0: none
    int level_task_killer_ = 0;
    bool is_game_normal_end_ = false;  // the last run was in the background when it ended
    bool is_public_test_user_ = false;
    std::string transfer_user_id_;    // the guild user whose membership moves to this account
    int day_failed_tutor_times_ = 0;  // tutorials about failed levels

private:
    void Fields(RecordFields& fields);
    void Count(int& today, int& total, int count = 1) {
        today += count;
        Set(total, total + count);
    }
    template <class Field, class Value>
    void Set(Field& field, Value value) {
        field = value;
        SaveUsrGameInfo();
    }

    // True from ClearUsrGameInfo until the record is read again: an ad or a payment that ends in between must
    // not overwrite the record with the cleared fields.
    bool is_cleared_ = false;
};
