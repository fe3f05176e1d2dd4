// How long the player plays, photographs and shops. Nothing here outlives the run.
#pragma once

#include <cstdint>
#include <string>

class PlayTimes {
public:
    // --- Periods in the player's sight. The growth engine hears of each end.
    void GameBegin();
    void GameEnd();
    // Stays true between periods: once begun, every return begins another one.
    bool IsGameBegin() const { return !game_begin_date_.empty(); }

    // --- Playing time, which half an hour in the background ends
    void UpdateGameStartTime();
    void UpdateGameEnterBackgroundTime();
    int GetGamePlayingHour() const;
    bool IsTimeToSharePhoto() const;
    void ResetSharePhototTime();

    // --- A stay in the shop
    void StartCurStayTime();
    bool EndCurStayTime();  // false: none was started
    bool IsStartCurStayTime() const { return !cur_stay_start_date_.empty(); }
    void ResetCurStayTime();
    int GetFeatureParamIndexFromCurStaySec() const { return cur_stay_sec_ > 30; }

    std::string game_begin_date_;
    int64_t game_start_time_ = 0, game_enter_background_time_ = 0, share_photo_time_ = 0;
    std::string cur_stay_start_date_;
    int cur_stay_sec_ = 0;  // of the last stay
};
