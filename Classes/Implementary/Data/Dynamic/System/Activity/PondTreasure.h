// The side of ActivityInfo that keeps the pond treasure, a game of the day against many others.
//
// The first custom value packs the day with three marks, the other two the end of the pause after a lost
// game. The custom list holds the last prizes as pairs of coins or gems and the player's share, the newest
// first.
#pragma once

#include "Shared/Tools/CalendarDays.h"

class ActivityInfo;

class PondTreasure {
public:
    YearMonthDay GetPondTreasureDate() const;
    void SetPondTreasureDate(bool save);  // today
    bool CheckPondTreasure(bool save);    // begins a new day, unless a crossing is under way; whether it did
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
    // Draws how many are still in on that leaf, counted from 1.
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
