/*
 * Carries the state of a daily game from one day to the next in fields of the surrounding
 * ActivityInfo. Marking a match or a read also stores a day, and CheckPondTreasure clears the
 * state once that day is over and nothing is pending. A game ends either in a pause or in a share
 * added to the recent prizes, and both drop the matched mark. Those prizes and the played mark
 * then decide how many players GetPondTreasurePassNum leaves on the last leaf. Where `save` is
 * false, writing is left to the caller.
 */
#include "Implementary/Data/Dynamic/System/Activity/PondTreasure.h"

#include <algorithm>

#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"

namespace {

constexpr int kGamesKept = 5;  // for coins, and as many for gems
// The last values in the event's table row, for the last leaf: how many players stay in the game if this
// player never won a prize, the bounds of that number after small prizes, and its bounds after large prizes.
constexpr int kTailValues = 5;

// The day is shifted by 3 to leave the lowest bits to the marks. Even day 31 gives 248, which
// stays below the month's bits.
int Pack(const YearMonthDay& date) { return date.year << 16 | date.month << 8 | date.day << 3; }

int Money(bool is_coins) { return is_coins ? 0 : 1; }

}  // namespace

ActivityInfo& PondTreasure::Event() { return static_cast<ActivityInfo&>(*this); }
const ActivityInfo& PondTreasure::Event() const { return static_cast<const ActivityInfo&>(*this); }

bool PondTreasure::HasMark(EMark mark) const { return (Event().custom_data_ & mark) != 0; }

void PondTreasure::SetMark(EMark mark, bool on) {
    Event().custom_data_ = (Event().custom_data_ & ~mark) | (on ? mark : 0);
}

bool PondTreasure::CanShowPondTreasure() { return !PlayerLists::GetMapList()->IsLastProgressChapter(); }

// --- The day

bool PondTreasure::HasDay() const { return (Event().custom_data_ & ~kMarks) != 0; }

// Without a stored day this returns today, the default of YearMonthDay, so CheckPondTreasure has
// nothing to reset.
YearMonthDay PondTreasure::GetPondTreasureDate() const {
    YearMonthDay date;
    if (const int packed = Event().custom_data_; HasDay())
        date.year = packed >> 16, date.month = packed >> 8 & 0xff, date.day = packed >> 3 & 0x1f;
    return date;
}

void PondTreasure::SetPondTreasureDate(bool save) {
    Event().custom_data_ = Pack({}) | (Event().custom_data_ & kMarks);
    if (save) ActivityInfo::Save();
}

bool PondTreasure::CheckPondTreasure(bool save) {
    ActivityInfo& event = Event();
    const bool is_prize_due = event.IsAlive() && event.CanGetReward();
    const bool is_under_way = HasMark(kMatched) || event.progress_before > event.progress_;
    if (Pack(GetPondTreasureDate()) == Pack({}) || is_prize_due || is_under_way) return false;
    // Drops the day and the other marks, so the next check does nothing until a day is stored
    // again. kPlayed stays because it describes the player's whole past, as custom_list does.
    // Zeroing custom_data2_ and custom_data4_ below ends a pause.
    event.custom_data_ &= kPlayed;
    event.custom_data2_ = event.custom_data4_ = event.reward_got_count_ = event.progress_ = 0;
    event.progress_add = event.progress_before = 0;
    if (save) ActivityInfo::Save();
    return true;
}

void PondTreasure::SetPondTreasureMatched(bool matched) {
    SetMark(kMatched, matched);
    SetPondTreasureDate(true);
}

void PondTreasure::SetPondTreasureRead(bool read, bool save) {
    // A stored day is kept: moving it to today would hide from CheckPondTreasure that a new day
    // has begun.
    if (!HasDay()) SetPondTreasureDate(false);
    SetMark(kRead, read);
    if (save) ActivityInfo::Save();
}

// --- The pause

double PondTreasure::GetPondTreasureFreezeEndTime() const {
    // The low half must become unsigned first. From 2147483648 seconds on it can be a negative
    // int, whose sign bits would overwrite the high half.
    return static_cast<double>(int64_t{Event().custom_data2_} << 32 |
                               static_cast<uint32_t>(Event().custom_data4_));
}

void PondTreasure::SetPondTreasureFreezeEndTime(double time) {
    const auto seconds = static_cast<int64_t>(time);
    Event().custom_data2_ = static_cast<int>(seconds >> 32);
    Event().custom_data4_ = static_cast<int>(seconds);
    SetMark(kMatched, false);
    SetPondTreasureDate(false);  // else the pause would end at once if the crossing began yesterday
    ++Event().life_count_;       // counts attempts, for reports
    ActivityInfo::Save();
}

bool PondTreasure::IsPondTreasureFreezing() const {
    return static_cast<double>(Clock::Get().Seconds()) < GetPondTreasureFreezeEndTime();
}

// --- Games

void PondTreasure::AddPondTreasureShare(int share, bool is_coins) {
    std::vector<int>& games = Event().custom_list;
    int alike = 0;
    // Finds the fifth game of the same currency, the oldest kept since the newest come first, and
    // removes it to make room. Games of the other currency stay. The erase invalidates the
    // iterator, so the loop must stop there.
    for (auto game = games.begin(); games.end() - game >= 2; game += 2) {
        if (*game != Money(is_coins) || ++alike < kGamesKept) continue;
        games.erase(game, game + 2);
        break;
    }
    games.insert(games.begin(), {Money(is_coins), share});
    SetMark(kPlayed, true);
    SetMark(kMatched, false);
    ActivityInfo::Save();
}

int PondTreasure::GetPondTreasureRecentShare(bool is_coins) const {
    const std::vector<int>& games = Event().custom_list;
    int sum = 0, count = 0;
    for (size_t at = 0; at + 1 < games.size(); at += 2)
        if (games[at] == Money(is_coins)) sum += games[at + 1], ++count;
    // Integer division drops the fraction: shares of 10 and 15 give 12.
    return count == 0 ? 0 : sum / count;
}

int PondTreasure::GetPondTreasurePassNum(int leaf, bool is_coins, int fallback) const {
    const IntList& values = Event().static_activity()->values();
    // The values before the tail are pairs of bounds, one pair per leaf. With 13 values the tail
    // starts at 8: leaf 2 uses values 2 and 3, and from leaf 5 on the tail applies, with value 8
    // for a player without prizes, 9 and 10 after small ones, 11 and 12 after large ones.
    const int tail = static_cast<int>(values.size()) - kTailValues;
    if (leaf < 1 || tail < 0) return fallback;
    int range = 2 * (leaf - 1);
    if (leaf > tail / 2) {
        if (!HasMark(kPlayed)) return values[tail];
        IntList thresholds;
        Constants().constant_value_vector(ConstantId::kPondAverageThresholds, thresholds);
        range =
            tail + (GetPondTreasureRecentShare(is_coins) <= EntryOr0(thresholds, Money(is_coins)) ? 1 : 3);
    }
    // The two bounds may stand in either order in the table.
    const auto [low, high] = std::minmax(values[range], values[range + 1]);
    return Random::Get().Int(low, high);
}
