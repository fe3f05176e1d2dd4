// The menu of a small party, whose levels stand as dishes in a row. It first shows the win that the player
// comes back with, then pays what is due, and only then lets them play on.
#pragma once

#include "Implementary/Screen/Menu/Activity/Party/PartyReward.h"
#include "Implementary/Screen/Menu/Map/Shared/BoosterRow.h"

class ChapterInfo;
class LevelInfo;
class ScrollView;

class PartyMenuView : public PartyRewardView {
public:
    using PartyRewardView::PartyRewardView;

    bool Enter(const ActivityCall& call);
    // False also between two panels of a visit, while the player is offered energy.
    bool CanRelease() override { return !event() && PartyRewardView::CanRelease(); }

protected:
    enum : Id { kInfo, kReward, kHelp };

    // --- What the parties differ in
    virtual void ShowInfo() = 0;  // fills the cells, and then calls AfterServing
    virtual void ShowHow() = 0;   // fills the help, which is open
    // Refills the cell of `won` as eaten, serves the next dish, and ends with GoOn.
    virtual void AfterWin(LevelInfo& won) = 0;
    virtual Widget* CellOf(const LevelInfo& level) const = 0;
    // True: the rewards are shown over the levels, which stay.
    virtual bool KeepsLevels() const { return false; }
    virtual void AfterReward() {}  // after a reward was taken, before the levels come back

    // --- For the parties' layouts
    void BindMenu(Node* root, Popup info, EventPanel names, ShareScene scene);
    Node* board(Id id = kInfo) const;  // what the panel holds

    // --- The levels
    // Call it when all cells are filled: shows the win, then pays what is due. Returns the cell to scroll to.
    Node* AfterServing();
    void ShowCard(LevelInfo& level);             // selects `level` as the one to play
    void Select(LevelInfo& level, bool scroll);  // replaces the level on the card
    void ShowLevels();                           // fills the list again, with no level selected
    void ShowHearts() const;
    void After(float secs, Callback run) const;  // runs `run`, unless the levels close before
    void PointAtGift(const Node* box, int gift, int side, Vec2 offset = {0, 50});
    void PointAtPrize(const Node* box, const RewardInfo* prize, int side, Vec2 offset = {0, 50});

    bool OpenHelp();
    void ReturnToLevels();

    void OnPlay(Id id) override;
    void OnClose(Id id) override;

    Node* card_ = nullptr;  // of the level to play, with its rules, boosters and start
    ScrollView* levels_ = nullptr;
    Node* tip_ = nullptr;         // says what is in a gift
    LevelInfo* won_ = nullptr;    // the win that is still to be shown
    LevelInfo* level_ = nullptr;  // the level on the card
    bool is_ready_ = false;       // the player may go on

    void GoOn();       // pays what is due, or else lets the player on
    void EndInTime();  // the party is over: pays what is due, or else closes

private:
    void BeginLevels();
    void ShowWin();
    void ShowStart();
    void StartLevel(Button* start);
    bool PayWhatIsDue();
    void ServeDueReward();
    void TurnFromLevels(Callback open);

    BoosterRow boosters_;
    bool began_with_levels_ = false;
};
