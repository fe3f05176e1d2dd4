// The menu of a contest with standings. Once the contest's time is over they are final, and closing them
// leads to the prize. The prize is paid and the round ended in one write, so that neither happens twice.
#pragma once

#include <memory>

#include "Core/Names/RewardSources.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/RankingBoard.h"

class RankingView : public EventView {
public:
    RankingView(EViewId id, const GrowthParamIndexPackage& prize_sources)
        : EventView(id), prize_sources_(prize_sources) {}

    bool EnterInfoRank(const ActivityCall& call);

    void InitView(Node* root) override;
    void ViewResume() override;  // shows the new standings: the other players have played on

protected:
    static constexpr Id kStandings = 0;

    virtual void EnterHelp() = 0;
    virtual void Mark(Standings&) {}         // adds what the lines show besides the scores
    virtual void ShowResult() { Settle(); }  // runs when the final standings close; calls Settle last
    void Settle();

    void OnClose(Id id) override;
    void OnTimeOver(Id id) override;

private:
    void ShowStandings();

    const GrowthParamIndexPackage prize_sources_;
    std::unique_ptr<RankingBoard> board_;
};
