// One stock of energy on the home HUD: five slots, a count, and the time until one more comes.
//
// It draws the count that the player was shown last. A lost level lowers the real count at once; the shown
// one follows after the animation here.
#pragma once

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class CheckBox;

class HudEnergy : public HudPart {
public:
    enum EKind { kForLevels, kForEvents };
    HudEnergy(HudParts& hud, EKind kind);

    void Open();
    void SetTouchOn(bool on);
    Node* block() const { return block_; }
    Node* GetLastItem() const;

    void Refresh();  // also starts the count-down
    void Stop();
    // Each runs `done` once.
    void Consume(Callback done);
    void ShowSpent(Callback done);
    void ShowRefill(int slots, Callback done);

private:
    int Shown() const;
    int Real() const;
    CheckBox* Slot(int number) const;  // from 1
    void DrawStock();
    float DrawLevelEnergy();  // returns the seconds until the text changes, as does DrawEventEnergy
    float DrawEventEnergy();
    void OpenMenu();

    EKind kind_;
    Node *block_, *stock_ = nullptr;
    Widget *back_ = nullptr, *add_ = nullptr, *icon_ = nullptr;
    Text *count_ = nullptr, *time_ = nullptr;
};
