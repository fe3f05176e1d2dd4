/*
 * Simulates an opponent who seems to play while real time passes. After an active phase the
 * opponent alternates between online and offline, and CheckTimeRecord steps through the phases up
 * to a given date. Online seconds become level tries in TryLevels, and GetScore decides which
 * tries are won by holding the pass rate near its target. GetPerfectScore and CalMaxGetScore
 * estimate scores without changing the opponent.
 */
#include "Implementary/Data/Dynamic/System/Rank/RankPlayerInfo.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Random.h"

namespace {

constexpr int kLuck = 3;

// A part of zero gives 0, so a row without a level interval makes no tries instead of dividing by
// zero.
int Quotient(int whole, int part) { return part > 0 ? whole / part : 0; }

std::string After(const std::string& date, int64_t seconds) {
    return Utils::getSystemTimeFormatForDayAddSec(date, static_cast<int>(seconds));
}

float ShareOf(int score, int percent) {
    return static_cast<float>(percent) / 100 * static_cast<float>(score);
}

}  // namespace

// The row's name is usually the number of a text.
std::string RankPlayerInfo::GetPlayerName() const {
    const EStringId preset = Utils::ToInt(row_->name());
    return preset > 0 ? Texts().str(preset) : row_->name();
}

RankPlayerInfo::RankPlayerInfo(const RankPlayer* row, int level_score) : add_score(level_score), row_(row) {
    Reset();
}

void RankPlayerInfo::Reset() {
    // The cast limits the assignment to the base part; add_score and row_ belong to this class and
    // survive.
    static_cast<RivalState&>(*this) = {};
    TakeMissingValuesFromRow();
}

// Zero stands for a missing value, so a zero in the state is replaced by the row's number.
void RankPlayerInfo::TakeMissingValuesFromRow() {
    if (score_percent == 0) score_percent = row_->ability_score_percent();
    if (pass_rate == 0) pass_rate = row_->level_success_rate();
    if (online_time == 0) online_time = row_->online_time();
    if (offline_time == 0) offline_time = row_->offline_time();
}

void RankPlayerInfo::Active(const std::string& start_date) {
    phase = kActive;
    phase_date = start_date;
}

bool RankPlayerInfo::CheckForceActive(const std::string& start_date) {
    if (!IsUnActive()) return false;
    Active(start_date);
    return true;
}

// --- Time

int RankPlayerInfo::PhaseLength() const {
    return std::max(IsActive() ? row_->active_time() : IsOnline() ? online_time : offline_time, 0);
}

bool RankPlayerInfo::CheckTimeRecord(const std::string& date, bool with_luck) {
    if (IsUnActive()) return false;
    constexpr int kMostPhases = 20'000;  // only a damaged record has more: the phase starts again
    int64_t gone = Utils::getSecondsBetweenDatas(phase_date, date);
    // With no date yet, or an active phase that starts in the future, the phase begins at `date`.
    if (phase_date.empty() || (IsActive() && gone < 0)) {
        phase_date = date;
        return true;
    }
    const int64_t score_before = score, max_before = max_score;
    bool has_changed = false;
    // With 600 seconds online and 300 offline, 1000 seconds from the start of an online phase pass
    // through both and end 100 seconds into the next online phase, with phase_date moved on by
    // 900.
    for (int phases = 0;; ++phases) {
        if (phases == kMostPhases) {
            phase_date = date;
            return true;
        }
        const int length = PhaseLength();
        // Runs before the phase changes, as it needs the old phase_date. The minimum keeps seconds
        // after the phase from making tries.
        if (IsOnline()) has_changed |= TryLevels(std::min<int64_t>(gone, length));
        // If both lengths are zero, `gone` would never shrink, so the loop ends here.
        if (gone < length || (IsRunning() && online_time <= 0 && offline_time <= 0)) break;
        gone -= length;
        phase = IsOnline() ? kOffline : kOnline;
        phase_date = After(phase_date, length);
        // Tries are counted from the phase's start, so the last phase's date mustn't carry over.
        level_pass_date.clear();
        has_changed = true;
    }
    if (with_luck && score > score_before) {
        // Luck never takes back old points: from 100 to 101 with luck -3 gives 98, which is raised
        // to 100. The maximum is rebuilt from max_before because GetScore has already raised it to
        // the score without luck.
        score = std::max(score + Random::Get().Int(-kLuck, kLuck), score_before);
        max_score = std::max(max_before, score);
    }
    return has_changed;
}

// Makes the tries that fall into the phase's first `online_secs` seconds and weren't made yet.
bool RankPlayerInfo::TryLevels(int64_t online_secs) {
    const int64_t counted =
        level_pass_date.empty()
            ? 0
            : std::max<int64_t>(Utils::getSecondsBetweenDatas(phase_date, level_pass_date), 0);
    const int interval = row_->level_interval_time();
    const int tries = Quotient(static_cast<int>(online_secs - counted), interval);
    if (tries <= 0) return false;
    GetScore(tries);
    // Leftover seconds count next time: at 500 seconds online, with 240 counted and an interval of
    // 120, two tries move the date to 480 and 20 seconds remain.
    level_pass_date = After(phase_date, counted + tries * interval);
    return true;
}

// --- Score

// Exactly a half is rounded down.
int64_t RankPlayerInfo::Gain() const {
    const float share = ShareOf(add_score, score_percent);
    const auto whole = static_cast<int64_t>(share);
    return share - static_cast<float>(whole) > 0.5f ? whole + 1 : whole;
}

float RankPlayerInfo::GetLevelPassRate() const {
    return level_count <= 0 ? 0
                            : static_cast<float>(level_pass_count) / static_cast<float>(level_count) * 100;
}

// No chance is involved: a try is won while the pass rate so far is below the target. For a target
// of 50 the tries go won, lost, lost, won, as the rate moves through 100, 50, 33 and 50. Lost
// tries count as well, since `continue` still runs the loop's increment.
void RankPlayerInfo::GetScore(int tries) {
    for (; tries > 0; --tries, ++level_count) {
        // A cap below 1 means none. It is checked before the gain, so the last win may exceed it.
        const bool is_capped = score_cap >= 1 && score >= score_cap;
        if (is_capped || GetLevelPassRate() >= static_cast<float>(pass_rate)) continue;
        SetScore(Gain());
        ++level_pass_count;
    }
}

void RankPlayerInfo::SetScore(int64_t gain) {
    score += gain;
    max_score = std::max(max_score, score);
}

// Assumes that every level is passed, with the row's own times. After the active time, 2000
// seconds with 600 online, 300 offline and an interval of 120 make two cycles of 5 levels and a
// rest of 200 seconds with 1 more: 11 levels.
int RankPlayerInfo::GetPerfectScore(int seconds) const {
    if (seconds > row_->active_time()) seconds -= row_->active_time();
    const int online = row_->online_time(), cycle = online + row_->offline_time();
    const int cycles = Quotient(seconds, cycle), rest = std::min(seconds - cycles * cycle, online);
    const int interval = row_->level_interval_time();
    const int levels = Quotient(online, interval) * cycles + Quotient(rest, interval);
    return levels * static_cast<int>(ShareOf(add_score, row_->ability_score_percent()));
}

int RankPlayerInfo::CalMaxGetScore() const {
    // A fresh twin plays one online phase from zero, so this opponent's own score and counts stay
    // untouched.
    const auto twin = Make<RankPlayerInfo>(row_.get(), add_score);
    twin->GetScore(Quotient(row_->online_time(), row_->level_interval_time()));
    return static_cast<int>(twin->score);
}
