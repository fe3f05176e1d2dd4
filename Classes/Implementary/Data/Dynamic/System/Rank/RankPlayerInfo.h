// A simulated opponent. After a wait it is online and offline in turns; while online it tries a level at
// fixed intervals, and passes it if its share of passed levels is below `pass_rate`.
//
// All of that follows from stored dates, so an opponent catches up on time in which the game didn't run.
#pragma once

#include <cstdint>
#include <string>

#include "Implementary/Data/Static/System/RankPlayersTbl.h"

struct RivalState {
    enum EPhase : int { kUnactive, kActive, kOnline, kOffline };

    EPhase phase = kUnactive;
    std::string phase_date;       // when the phase began
    std::string level_pass_date;  // of the last try in this phase
    int64_t score = 0, max_score = 0;
    int level_count = 0, level_pass_count = 0;
    int score_cap = 0;  // from this score on it passes no more levels; 0: no cap

    // --- Who it seems to be; 0: not drawn yet
    int name_id = 0, head_icon = 0, head_frame = 0;

    // --- Its row's values, or some near them
    int score_percent = 0, pass_rate = 0;
    int online_time = 0, offline_time = 0;
};

class RankPlayerInfo : public Object, public RivalState {
public:
    RankPlayerInfo(const RankPlayer* row, int level_score);
    const RankPlayer* rank_player() const { return row_.get(); }
    int id() const { return row_->id(); }
    std::string GetPlayerName() const;  // the name in its row, not the one drawn for it

    void Reset();
    void TakeMissingValuesFromRow();
    void Active(const std::string& start_date);
    // Starts the opponent if it hasn't begun yet. Returns whether it has started now.
    bool CheckForceActive(const std::string& start_date);

    // Plays up to `date`. Returns whether something has changed. `with_luck` varies the points by up to 3.
    bool CheckTimeRecord(const std::string& date, bool with_luck = false);
    void GetScore(int tries);
    void SetScore(int64_t gain);  // adds `gain` to the score
    void SetCurScore(int64_t value) { score = value; }

    // --- Caps
    int GetPerfectScore(int seconds) const;  // for passing every level in an event of `seconds`
    int CalMaxGetScore() const;              // for one online phase

    bool IsUnActive() const { return phase == kUnactive; }
    bool IsActive() const { return phase == kActive; }
    bool IsOnline() const { return phase == kOnline; }
    bool IsOffline() const { return phase == kOffline; }
    bool IsRunning() const { return IsOnline() || IsOffline(); }
    bool HasScore() const { return score > 0; }
    float GetLevelPassRate() const;  // percent

    int add_score = 0;  // the points for a level; the opponent gains score_percent of them

private:
    int64_t Gain() const;
    int PhaseLength() const;
    bool TryLevels(int64_t online_secs);

    Ref<const RankPlayer> row_;
};
