// A combo as the player sees it: a lamp for each quick serve, the ring that runs down until the next, the
// word over the order and the badge with the bonus. The rules are in LevelScore.
#pragma once

#include <array>

#include "engine/base/Math.h"

class ImageView;
class Node;
class Progress;
class Text;

class HudCombo {
public:
    void RefreshComboTips(int stage);     // lights 0 to 5 lamps
    void RefreshComboEffect(Vec2 place);  // in the screen's space
    void RefreshComboEffect(int stage, Vec2 place);
    void RefreshComboValue(int) {}  // the running bonus isn't shown
    void UpdateComboDuration(float secs);
    void PauseComboTimer();
    void ResumeComboTimer();

    // --- The frozen look, while a booster slows the ring
    void EffectComboProp();
    void RefreshFrozenComboRes() { Dress(true); }
    void RefreshComboRes() { Dress(false); }

    Node* combo_node() const { return node_; }

protected:
    void BindCombo(Node* root, Node* strip);
    void ResetCombo();
    void EmptyComboRing();

private:
    void Light(int lamps);
    void Dress(bool frozen);

    Node *root_ = nullptr, *node_ = nullptr, *words_ = nullptr;
    std::array<ImageView*, 5> lamps_{};
    ImageView *frost_ = nullptr, *flash_ = nullptr, *badge_ = nullptr;
    Text* bonus_ = nullptr;
    Progress* ring_ = nullptr;
};
