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

constexpr int kGamesKept = 5;  // of each outcome
// The row's values end with the answer before any game, and two ranges: for weak and for strong players.
constexpr int kTailValues = 5;

int Pack(const YearMonthDay& date) { return date.year << 16 | date.month << 8 | date.day << 3; }

int Outcome(bool passed) { return passed ? 0 : 1; }

}  // namespace

ActivityInfo& PondTreasure::Event() { return static_cast<ActivityInfo&>(*this); }
const ActivityInfo& PondTreasure::Event() const { return static_cast<const ActivityInfo&>(*this); }

bool PondTreasure::HasMark(EMark mark) const { return (Event().custom_data_ & mark) != 0; }

void PondTreasure::SetMark(EMark mark, bool on) {
    Event().custom_data_ = (Event().custom_data_ & ~mark) | (on ? mark : 0);
}

bool PondTreasure::CanShowPondTreasure() { return !PlayerLists::GetMapList()->IsLastProgressChapter(); }

// --- The day

YearMonthDay PondTreasure::GetPondTreasureDate() const {
    YearMonthDay date;
    if (const int packed = Event().custom_data_; packed != 0)
        date.year = packed >> 16, date.month = packed >> 8 & 0xff, date.day = packed >> 3 & 0x1f;
    return date;
}

void PondTreasure::SetPondTreasureDate(bool save) {
    Event().custom_data_ = Pack({}) | (Event().custom_data_ & kMarks);
    if (save) ActivityInfo::Save();
}

bool PondTreasure::CheckPondTreasure(bool save) {
    if (Pack(GetPondTreasureDate()) == Pack({})) return false;
    ActivityInfo& event = Event();
    event.custom_data_ = event.custom_data4_ = event.reward_got_count_ = event.progress_ = 0;
    event.custom_data2_ &= kPlayed;  // the pause's upper half, not the marks; meant
    if (save) ActivityInfo::Save();
    return true;
}

void PondTreasure::SetPondTreasureMatched(bool matched) {
    SetMark(kMatched, matched);
    SetPondTreasureDate(true);
}

void PondTreasure::SetPondTreasureRead(bool read, bool save) {
    // A mark without a day would make the next check begin a new one.
    if (Event().custom_data_ == 0) SetPondTreasureDate(false);
    SetMark(kRead, read);
    if (save) ActivityInfo::Save();
}

// --- The pause

double PondTreasure::GetPondTreasureFreezeEndTime() const {
    return static_cast<double>(int64_t{Event().custom_data2_} << 32 |
                               static_cast<uint32_t>(Event().custom_data4_));
}

void PondTreasure::SetPondTreasureFreezeEndTime(double time) {
    const auto seconds = static_cast<int64_t>(time);
    Event().custom_data2_ = static_cast<int>(seconds >> 32);
    Event().custom_data4_ = static_cast<int>(seconds);
    SetMark(kMatched, false);
    ++Event().life_count_;  // reports count it as another attempt
    ActivityInfo::Save();
}

bool PondTreasure::IsPondTreasureFreezing() const {
    return static_cast<double>(Clock::Get().Seconds()) < GetPondTreasureFreezeEndTime();
}

// --- Games

void PondTreasure::PassPondTreasure(int value, bool passed) {
    std::vector<int>& games = Event().custom_list;
    int alike = 0;
    for (auto game = games.begin(); games.end() - game >= 2; game += 2) {
        if (*game != Outcome(passed) || ++alike < kGamesKept) continue;
        games.erase(game, game + 2);
        break;
    }
    games.insert(games.begin(), {Outcome(passed), value});
    SetMark(kPlayed, true);
    SetMark(kMatched, false);
    ActivityInfo::Save();
}

int PondTreasure::GetPontTreasureRecentAvg(bool passed) const {
    const std::vector<int>& games = Event().custom_list;
    int sum = 0, count = 0;
    for (size_t at = 0; at + 1 < games.size(); at += 2)
        if (games[at] == Outcome(passed)) sum += games[at + 1], ++count;
    return count == 0 ? 0 : sum / count;
}

int PondTreasure::GetPondTreasurePassNum(int game, bool passed, int fallback) const {
    const IntList& values = Event().static_activity()->values();
    const int tail = static_cast<int>(values.size()) - kTailValues;
    if (game < 1 || tail < 0) return fallback;
    int range = 2 * (game - 1);
    if (game > tail / 2) {
        if (!HasMark(kPlayed)) return values[tail];
        IntList thresholds;
        Constants().constant_value_vector(ConstantId::kPondAverageThresholds, thresholds);
        range = tail + (GetPontTreasureRecentAvg(passed) <= EntryOr0(thresholds, Outcome(passed)) ? 1 : 3);
    }
    const auto [low, high] = std::minmax(values[range], values[range + 1]);
    return Random::Get().Int(low, high);
}
