// How long the player has been playing and shopping, and when to offer sharing a photo. Nothing is stored.
#pragma once

#include <cstdint>
#include <string>

class PlayTimes {
public:
    // --- Periods in the foreground. The end of each is reported to the growth engine.
    void GameBegin();
    void GameEnd();
    // Stays true in the background: once the game has begun, every return begins a new period.
    bool IsGameBegin() const { return !game_begin_date_.empty(); }

    // --- Playing time; half an hour in the background ends it
    void UpdateGameStartTime();
    void UpdateGameEnterBackgroundTime();
    int GetGamePlayingHour() const;
    bool IsTimeToSharePhoto() const;
    void ResetSharePhototTime();

    // --- A stay in the shop
    void StartCurStayTime();
    bool EndCurStayTime();  // false: no stay was started
    bool IsStartCurStayTime() const { return !cur_stay_start_date_.empty(); }
    void ResetCurStayTime();
    int GetFeatureParamIndexFromCurStaySec() const { return cur_stay_sec_ > 30; }

    std::string game_begin_date_;
    int64_t game_start_time_ = 0, game_enter_background_time_ = 0, share_photo_time_ = 0;
    std::string cur_stay_start_date_;
    int cur_stay_sec_ = 0;  // length of the last stay in the shop
};
