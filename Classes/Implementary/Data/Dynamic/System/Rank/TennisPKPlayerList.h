// The tennis match: an hour against one opponent. All rivals gain points; TennisMatch picks the opponent.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/TimedContest.h"

class TennisPKPlayerList : public TimedContest {
public:
    TennisPKPlayerList();
    void OpenActiveBegin() { Open(); }
    int GetLifeLeftSecs() const override { return 3600; }
    int GetRobotPlayerIdByType(int strength) const;  // 0 to 2
    int GetScoreByPlayerId(int id) const;

private:
    int GetLevelAbilityScore() const override { return LevelScoreByGoods(36); }
    void StateFields(RecordFields& fields) override;
    Standings RivalLines() const override { return {}; }  // a match of two has no standings
};
