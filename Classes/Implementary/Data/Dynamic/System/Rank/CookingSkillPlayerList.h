// The cooking-skill contest: a day against a few opponents drawn from several groups.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/TimedContest.h"

class CookingSkillPlayerList : public TimedContest {
public:
    CookingSkillPlayerList();
    void Initialize() override;
    void Clear() override;
    void OpenRankingSkill();
    void RankDispose() override;
    int GetLifeLeftSecs() const override;

    // The menu pops up at every tenth count.
    void AddCompleteLevelCounts();
    bool IsPopCookingSkillMenu();

    // --- Against real players. `done` hears false when the simulated standings had to stand in.
    void UpdateRunningRannkPlayers(int top_count, int window, int64_t below_score,
                                   const std::function<void(bool)>& done);
    static void UploadRankUserScore(int64_t score);
    inline static std::string database;  // its address, a setting of the build; empty: there is none

private:
    int GetLevelAbilityScore() const override;
    void ChooseRivals() override;
    void Activate(RankPlayerInfo& rival) override;
    void StateFields(RecordFields& fields) override;
    void RivalFields(RecordFields& fields, RankPlayerInfo& rival) override;
    Standings RivalLines() const override;
    void KeepOnly(const std::vector<int>& ids);

    int completed_level_count_ = 0;
};
