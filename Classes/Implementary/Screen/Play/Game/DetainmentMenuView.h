// Asks the player to stay when leaving a level would lose something: energy, an event's goods, or the
// progress of events. Players who would lose both progress and goods are asked twice.
//
// Exactly one of `stay` and `leave` runs, when the panel has gone. An Enter function that answers false runs
// neither.
#pragma once

#include <vector>

#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/PopupView.h"

class ActivityInfo;
class PageView;

class DetainmentMenuView final : public PopupView {
public:
    using PopupView::PopupView;

    bool EnterEnergyLost(Callback stay, Callback leave);  // `leave` empty: runs EnergyLostBack
    bool EnterCollectionLost(Callback stay, Callback leave);
    bool EnterProgressLost(const std::vector<ActivityInfo*>& events, Callback stay, Callback leave);
    bool EnterPartyFailed(Callback stay, Callback leave);  // for any party, also the dining car
    void ExitEnergyLost() { Withdraw(kEnergy); }           // withdraws the question: neither callback runs
    void ExitGameLost() { Withdraw(kLoss); }
    static void EnergyLostBack();
    static bool CheckHeartProgress();  // true: a party of hearts is played, and has a heart to spare

    void InitView(Node* root) override;
    void RefreshData() override;
    bool CloseAllUI() override { return question_.Close(); }

private:
    enum : Id { kEnergy, kLoss };
    enum EPage { kProgressPage, kGoodsPage };
    struct Item {
        int icon;
        std::string text;
    };

    // `give_up` books the loss when the player leaves. `asks_twice`: if goods are at stake as well, the
    // player is asked again before leaving.
    bool Ask(Id id, const std::string& operation, Callback stay, Callback leave, Callback give_up = {},
             bool asks_twice = false);
    void Withdraw(Id id);
    void TurnToGoods();
    void FillGoods();
    void FillPage(EPage page, const std::vector<Item>& items);
    void ShowList(EPage page);
    void TellLossOf(const std::string& names);

    Widget *list_frame_ = nullptr, *party_frame_ = nullptr;
    PageView* pages_ = nullptr;
    Text* message_ = nullptr;
    LeaveQuestion question_;
    bool goods_unasked_ = false;
};
