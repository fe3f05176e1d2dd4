// Base of the screens on which the player is between the levels of a party: the adventure's trail and the
// dice board.
//
// If the layout has a "Node_energy", the HUD shows the parties' energy there.
//
// On arrival the board shows how it stood before the last level. What that has changed is played back, what
// the party owes is paid, and the map's pop-ups follow. Only then can the player act.
#pragma once

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Static/System/ActivityKinds.h"
#include "Implementary/Screen/ViewLogic.h"

class Node;
struct ActivityCall;
class Widget;

class PartyScreenView : public ViewLogic {
public:
    void InitView(Node* root) override;
    void RefreshData() override;
    void AdjustUI() override;
    void RefreshDataOnScreenSizeChanged(Vec2) override { AdjustUI(); }

protected:
    PartyScreenView(EViewId id, EActivityType kind, const char* name)
        : ViewLogic(id), kind_(kind), name_(name) {}

    virtual void Draw() = 0;
    virtual void PlayBack(Callback done) { Run(done); }

    ActivityInfo* party() const { return party_.get(); }  // null on other screens
    Node* board() const { return board_; }
    // The returned callback runs `run` only while the player can act.
    Callback WhenReady(Callback run);
    void SetReady(bool ready) { is_ready_ = ready; }
    void Play(Node* button);

private:
    void Arrive();
    void Settle(const Callback& done);
    void Rest();
    void ShowHud();
    void Leave();

    const EActivityType kind_;
    const char* const name_;  // the panel's name in the layout
    Widget* screen_ = nullptr;
    Node* board_ = nullptr;
    Ref<ActivityInfo> party_;
    bool is_ready_ = false;
};

// Opens the party's own screen, in place of a menu.
bool OpenPartyScreen(const ActivityCall& call);
