// The panels of a league: an introduction with the ladder of levels, the standings of the player's level, a
// help, and at the end of a round the level that the player moves to.
#pragma once

#include "Implementary/Screen/Menu/Activity/RankingView.h"

class PageView;

class LeagueView : public RankingView {
public:
    struct Levels {
        int best_crest;       // picture of the best level; the lower ones have the numbers before it
        EStringId best_name;  // the lower levels' names have the numbers before it
    };
    LeagueView(EViewId id, const GrowthParamIndexPackage& prize_sources, const Levels& levels)
        : RankingView(id, prize_sources), levels_(levels) {}

    bool Enter(const ActivityCall& call);

    void InitView(Node* root) override;

private:
    enum : Id { kInfo = 1, kGrade, kDescribe };

    bool EnterInfo(const ActivityCall& call);
    void EnterDescribe(int page);
    void EnterRankGrade();

    void EnterHelp() override { EnterDescribe(0); }
    void ShowResult() override { EnterRankGrade(); }
    void Mark(Standings& standings) override;
    void OnClose(Id id) override;
    void ShowLadder();
    void ShowPrize();

    int Crest(int level) const { return levels_.best_crest - level; }
    EStringId NameOf(int level) const { return levels_.best_name - level; }

    const Levels levels_;
    PageView* pages_ = nullptr;
};
