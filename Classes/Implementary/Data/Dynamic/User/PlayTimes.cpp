#include "Implementary/Data/Dynamic/User/PlayTimes.h"

#include <algorithm>

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Clock.h"

namespace {

constexpr int kBackgroundLimit = 1800, kPhotoLimit = 3600;  // seconds

}  // namespace

void PlayTimes::GameBegin() {
    game_begin_date_ = Utils::getSystemTimeFormatForDay(0);
    if (game_start_time_ == 0) UpdateGameStartTime();  // some devices report no return to the game at launch
    PlayerLists::GetLevelList()->play_minutes = 0;
}

void PlayTimes::GameEnd() {
    UserInfo* user = UserInfo::SharedUserInfo();
    // 0 if the clock was set back.
    const int minutes =
        static_cast<int>(std::max<int64_t>(0, Utils::getMinutesDistanceDate(game_begin_date_)));
    Logger::Dev("UserInfo", "--cpp---game_begin_date %s, and return minute :%d", game_begin_date_.c_str(),
                minutes);
    Growth().Report(FeatureId::kGameEnd,
                    {{ParamId::kGameMinutes, minutes},
                     {ParamId::kLevelMinutes, PlayerLists::GetLevelList()->play_minutes},
                     {ParamId::kPredictedChurn, user->GetCurPredictionChurnGrowthFeatureParam()},
                     {ParamId::kPredictedSpend, user->GetCurPredictionSpendGrowthFeatureParam()},
                     {ParamId::kChurnGifts, user->churn_gift_count_}});
}

void PlayTimes::UpdateGameStartTime() {
    if (game_start_time_ == 0 || Clock::Get().Seconds() - game_enter_background_time_ >= kBackgroundLimit)
        game_start_time_ = share_photo_time_ = Clock::Get().Seconds();
}
void PlayTimes::UpdateGameEnterBackgroundTime() { game_enter_background_time_ = Clock::Get().Seconds(); }
int PlayTimes::GetGamePlayingHour() const {
    return static_cast<int>((Clock::Get().Seconds() - game_start_time_) / 3600);
}
bool PlayTimes::IsTimeToSharePhoto() const {
    return Clock::Get().Seconds() - share_photo_time_ > kPhotoLimit;
}
void PlayTimes::ResetSharePhototTime() { share_photo_time_ = Clock::Get().Seconds(); }

void PlayTimes::StartCurStayTime() {
    cur_stay_sec_ = 0;
    cur_stay_start_date_ = Utils::getSystemTimeFormatForDay(0);
}
bool PlayTimes::EndCurStayTime() {
    if (!IsStartCurStayTime()) return false;
    cur_stay_sec_ =
        static_cast<int>(std::max<int64_t>(0, Utils::getSecondsDistanceDate(cur_stay_start_date_)));
    cur_stay_start_date_.clear();
    return true;
}
void PlayTimes::ResetCurStayTime() {
    cur_stay_sec_ = 0;
    cur_stay_start_date_.clear();
}
