// The magic boxes, a game of thirty rounds inside its own menu. The menu can't be closed during a game: the
// player can only play on, take the prizes or give up.
#pragma once

#include <array>
#include <optional>

#include "Implementary/Data/Dynamic/System/Activity/MagicRun.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"

class Skeleton;

class MagicActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override;
    void RefreshTexts() override;
    bool EnterInfo(const ActivityCall& call);
    void RefreshGem();  // after the shop has sold gems

private:
    enum : Id { kGame, kQuit, kHelp, kChances };
    enum class State { Joining, Picking, Opening, Caught, Won };
    enum Action { kJoined, kPlayedOn, kTookPrizes, kGaveUp, kClosed };  // the growth engine's values

    void OnClose(Id id) override;
    bool IsTimeOver(Id id) const override;

    void Resume();
    void SetState(State state);
    void ShowWay();
    void ShowPrizes();
    void ShowPrizes(Node* won);  // lists the prizes won so far in the panel `won`
    void ReportAction(Action action) const;

    void Join();
    void StartRound();
    void Pick(int box);
    void Reveal(int box, bool keeps_clown);
    void TakeOut(int box);
    void PlayOn();
    void BringBack();
    void GiveUp();
    void AskToStop();
    void TakeAll();
    void ShowChances();

    Node* Box(int box) const;
    void Animate(int box, int animation);
    void After(float secs, Callback run);  // runs `run`, unless the menu closes before

    std::array<Skeleton*, MagicRun::kBoxes> figures_{};
    std::optional<MagicRun> run_;
    MagicRun::Boxes boxes_{};  // what the boxes hold in this round
    State state_ = State::Joining;
};
