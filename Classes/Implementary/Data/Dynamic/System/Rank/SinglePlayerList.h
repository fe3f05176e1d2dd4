// The opponents of the ranked parties. The player's score is the income of all their levels in the party.
#pragma once

#include "Implementary/Data/Dynamic/System/Rank/RankPlayerList.h"

class LevelInfo;

class SinglePlayerList : public RankPlayerList {
public:
    SinglePlayerList();
    int GetRankGroup() const override { return RivalGroup::kSingleParty; }
    int GetUserScore() const override;
    void CheckScoreNoToBig();  // lowers scores of six digits: the menu has room for five

    // --- The level played last, for the growth engine. Results: 0 passed, 1 failed, 2 quit.
    void RecordFeatureData(const LevelInfo* level, int result);
    void set_feature_level_income(int income) { play_.income = income; }
    // Updates the standings, and reports the level to the growth engine. Call it after the level's reward.
    void RefreshSingleActivityUserRankInfo();
    void HandleFeaturRankActivity();
    void ClearRecordFeatureData() { play_ = {}; }

private:
    int GetLevelAbilityScore() const override;
    void ReadLegacyRival(RecordFields& fields, int position) override;
    void RivalFields(RecordFields& fields, RankPlayerInfo& rival) override;

    struct Play {
        int chapter = 0, level = 0, level_row = 0;
        int result = -1, income = 0;
        bool is_reported = false;
    } play_;
};
