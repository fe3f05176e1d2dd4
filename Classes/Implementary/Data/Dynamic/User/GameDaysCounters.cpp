/*
 * Counts purchases and turns the counters into the values that the growth engine expects. Most
 * getters pass a counter to GrowthRange with a list of limits, while several totals go out as
 * plain numbers. The lists are part of what the engine's tables are matched against, so a changed
 * limit changes which players a range covers.
 */
#include <algorithm>

#include "Implementary/Data/Dynamic/User/GameDays.h"
#include "engine/base/Clock.h"

// Finds the first start above `count`; its position is the number of starts reached. With {1, 11,
// 21, 31, 41}, a count of 0 gives 0, 10 gives 1, 11 gives 2, and 41 or more gives 5. The binary
// search needs the starts in ascending order.
int GrowthRange(int count, std::initializer_list<int> starts) {
    return static_cast<int>(std::upper_bound(starts.begin(), starts.end(), count) - starts.begin());
}

void GameDays::UpdatePurchaseSum(int sum) {
    last_purchase_time_ = Clock::Get().Seconds();
    // 0 stands for no purchase so far, so later purchases leave the first time alone.
    if (first_purchase_time_ == 0) first_purchase_time_ = last_purchase_time_;
    // Comes last because Count saves the record, and both times are then stored with the sums.
    Count(day_purchase_sum_, total_purchase_sum_, sum);
}

int GameDays::GetGameMainLevelSucessParamIndex() const {
    return GrowthRange(day_main_level_success_, {1, 11, 21, 31, 41});
}
int GameDays::GetTotalGameMainLevelSucessParamIndex() const {
    return std::max(-1, total_main_level_success_);
}
int GameDays::GetGamePartyLevelSucessParamIndex() const {
    return GrowthRange(day_party_level_success_, {1, 4, 11, 41});
}
int GameDays::GetTotalGamePartyLevelSucessParamIndex() const {
    return std::max(-1, total_party_level_success_);
}
int GameDays::GetGameLevelKeysParamIndex() const { return GrowthRange(day_level_keys_, {1, 5, 11, 21}); }
// Without any keys this total is -1, not 0, unlike the other totals.
int GameDays::GetTotalGameLevelKeysParamIndex() const {
    return total_level_keys_ > 0 ? total_level_keys_ : -1;
}
int GameDays::GetGameDayWorksParamIndex() const { return GrowthRange(day_works_, {1, 2, 3}); }
int GameDays::GetTotalGameDayWorksParamIndex() const { return GrowthRange(total_day_works_, {1, 6, 14}); }
// The day and the total share the same limits, so 201 points in one day put both into the top
// range, 3.
int GameDays::GetActivityValueParamIndex() const { return GrowthRange(day_activity_value_, {1, 51, 201}); }
int GameDays::GetTotalActivityValueParamIndex() const {
    return GrowthRange(total_activity_value_, {1, 51, 201});
}
int GameDays::GetWatchAdsParamIndex() const { return GrowthRange(day_watch_video_ads_, {1, 4, 8}); }
int GameDays::GetTotalWatchAdsParamIndex() const { return std::max(-1, total_watch_video_ads_); }
int GameDays::GetClickAdsParamIndex() const { return GrowthRange(day_click_ads_, {1}); }
int GameDays::GetTotalClickAdsParamIndex() const { return GrowthRange(total_click_ads_, {1, 3, 7}); }
// A sum of 1 to 6 gives 1, and 7 or more gives 2.
int GameDays::GetPurchaseSumParamIndex() const { return GrowthRange(day_purchase_sum_, {1, 7}); }
int GameDays::GetTotalPurchaseSumParamIndex() const { return std::max(-1, total_purchase_sum_); }
int GameDays::GetReferralCountParamIndex() const { return GrowthRange(day_referral_count_, {1, 3}); }
int GameDays::GetTotalReferralCountParamIndex() const { return GrowthRange(total_referral_count_, {1, 3}); }
