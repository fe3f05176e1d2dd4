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

    // The menu pops up after every tenth level.
    void AddCompleteLevelCounts();
    bool IsPopCookingSkillMenu();

    // --- Against real players. `done` gets false if simulated standings had to be used instead.
    void UpdateRunningRannkPlayers(int top_count, int window, int64_t below_score,
                                   const std::function<void(bool)>& done);
    static void UploadRankUserScore(int64_t score);
    // The address of the real players' scores, a setting of the build. Empty: there is none.
    inline static std::string database;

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
