// The part of ActivityInfo for the pond treasure, a daily game against many others.
//
// custom_data_ holds the day and three marks; custom_data2_ and custom_data4_ together the end of the pause
// after a lost game. custom_list holds the last prizes, the newest first: 0 for coins or 1 for gems, then the
// player's share.
#pragma once

#include "Shared/Tools/CalendarDays.h"

class ActivityInfo;

class PondTreasure {
public:
    YearMonthDay GetPondTreasureDate() const;
    void SetPondTreasureDate(bool save);  // sets today's date
    // Starts a new day, unless a crossing or its prize is still open. Returns whether it did.
    bool CheckPondTreasure(bool save);
    static bool CanShowPondTreasure();

    bool IsPondTreasureMatched() const { return HasMark(kMatched); }
    void SetPondTreasureMatched(bool matched);
    void LosePondTreasureMatch() { SetMark(kMatched, false); }  // the caller saves
    bool IsPondTreasureRead() const { return HasMark(kRead); }
    void SetPondTreasureRead(bool read, bool save);

    // --- Seconds since 1970; 0: no pause
    double GetPondTreasureFreezeEndTime() const;
    void SetPondTreasureFreezeEndTime(double time);
    void ResetPondTreasureFreeze() { SetPondTreasureFreezeEndTime(0); }
    bool IsPondTreasureFreezing() const;

    // --- The prize is shared, in coins or gems
    void AddPondTreasureShare(int share, bool is_coins);
    int GetPondTreasureRecentShare(bool is_coins) const;  // on average
    // Returns a random number of players who are still in the game on leaf number `leaf`, from 1.
    int GetPondTreasurePassNum(int leaf, bool is_coins, int fallback) const;

protected:
    enum EMark { kMatched = 1, kPlayed = 2, kRead = 4, kMarks = 7 };
    void SetMark(EMark mark, bool on);

private:
    ActivityInfo& Event();
    const ActivityInfo& Event() const;
    bool HasMark(EMark mark) const;
    bool HasDay() const;
};
