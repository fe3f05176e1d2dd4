// What the parties with many levels share: their rewards, their ranking, and how they are played.
//
// One visit shows all that a party owes: each objective's reward, then the ranking if its time is over or all
// rewards are taken, and the first prize. The last payment also ends a party whose time is over, in the same
// write; from a party's own screen the map follows.
#pragma once

#include <memory>

#include "Implementary/Screen/Menu/Activity/Party/PartyReward.h"
#include "Implementary/Screen/Menu/Activity/RankingBoard.h"

class PageView;

class SingleSubsidiaryMenuView final : public PartyRewardView {
public:
    using PartyRewardView::PartyRewardView;

    bool Enter(const ActivityCall& call);
    // Opens the help over any other view.
    bool EnterHelp(const ActivityInfo& party, int page);
    bool EnterProcessDescribe(const RewardInfo* reward);  // lists all that `reward` holds

    void InitView(Node* root) override;

private:
    enum : Id { kStandings, kReward, kBasket, kRules };

    void GoOn();
    void ServeNext();
    void ShowStandings();
    void Settle();

    void OnPlay(Id id) override;
    void OnClose(Id id) override;
    void OnTimeOver(Id id) override;

    std::unique_ptr<RankingBoard> board_;
    PageView* pages_ = nullptr;
};

// Opens the party's due rewards over its menu, and its ranking once its time is over or the player has passed
// someone. False: there is nothing to show.
bool ShowWhatPartyOwes(ActivityInfo& party, const Continuations& then);

// Ends a party whose time is over. If a reward or the ranking is still due, because the party's menu couldn't
// open, the party stays, and the map opens its menu later.
void EndPaidParty(ActivityInfo& party);
