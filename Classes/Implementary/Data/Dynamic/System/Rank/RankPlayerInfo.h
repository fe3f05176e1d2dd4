// A simulated opponent. After a wait it is online and offline in turns; while online it tries a level at
// fixed intervals and passes as many as keep it near its rate.
//
// All of that follows from its dates, so it makes no difference whether the game runs meanwhile, or in how
// many steps it catches up.
#pragma once

#include <cstdint>
#include <string>

#include "Implementary/Data/Static/System/RankPlayersTbl.h"

struct RivalState {
    enum EPhase : int { kUnactive, kActive, kOnline, kOffline };

    EPhase phase = kUnactive;
    std::string phase_date;       // when it began
    std::string level_pass_date;  // of the last try in this phase
    int64_t score = 0, max_score = 0;
    int level_count = 0, level_pass_count = 0;
    int score_cap = 0;  // from which on it passes no more; 0: none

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
    std::string GetPlayerName() const;  // its row's, whoever it seems to be

    void Reset();
    void TakeMissingValuesFromRow();
    void Active(const std::string& start_date);
    bool CheckForceActive(const std::string& start_date);  // one that never began; whether it was such

    // Plays up to that date; whether anything changed. `with_luck`: what it gained is off by up to 3.
    bool CheckTimeRecord(const std::string& date, bool with_luck = false);
    void GetScore(int tries);
    void SetScore(int64_t gain);  // adds it
    void SetCurScore(int64_t value) { score = value; }

    // --- Caps
    int GetPerfectScore(int seconds) const;  // of passing every level in an event of that length
    int CalMaxGetScore() const;              // of one time online

    bool IsUnActive() const { return phase == kUnactive; }
    bool IsActive() const { return phase == kActive; }
    bool IsOnline() const { return phase == kOnline; }
    bool IsOffline() const { return phase == kOffline; }
    bool IsRunning() const { return IsOnline() || IsOffline(); }
    bool HasScore() const { return score > 0; }
    float GetLevelPassRate() const;  // percent

    int add_score = 0;  // for a level; it gains its percentage of that

private:
    int64_t Gain() const;
    int PhaseLength() const;
    bool TryLevels(int64_t online_secs);

    Ref<const RankPlayer> row_;
};
