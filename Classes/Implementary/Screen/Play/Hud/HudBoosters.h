// Boosters in a running level: icons of the attached ones, the clock of a booster that lasts only a while,
// and the buttons of candy and cake.
#pragma once

#include <vector>

#include "Core/Callback.h"

class ImageView;
class Node;
class Progress;
class Widget;

class HudBoosters {
public:
    void RefreshLevelUsePropIcon();

    // --- The clock. It is wound at the level's start and runs from the first order.
    void RefreshPropLevels();
    void ActivePropLevelsTimer();
    void UpdatePropDuration(Callback on_end);
    void PausePropTimer();
    void ResumePropTimer();
    void EffectPropLevelsMenu();
    void EffectPropWarningBegin();
    void EffectPropWarningEnd();
    static void EffectTimeTick(Node* node);  // ticks until the node's actions are stopped

    // --- Candy and cake
    void RefreshSugarProp();
    void RefreshCakeProp();
    void CheckCakeTips();
    ImageView* sugar_button() const { return candy_; }
    ImageView* cake_button() const { return cake_; }
    Node* cakes_node() const { return cakes_; }

protected:
    void BindBoosters(Node* root, Node* strip);
    void ResetBoosters();
    void CloseBoosters();
    void ShowBoosterButtons(bool shown);
    void EnableCandy(bool has_time);
    void StopPropTimer();
    void HidePropTimer();  // and sets it back to full

private:
    int EndOutlastedTimer();  // returns the booster for the whole level that replaces the timed one, or 0
    std::vector<int> AttachedBoosters(int first) const;
    void WindTimer(float secs);
    void ShowEventBanner();

    Node *root_ = nullptr, *strip_ = nullptr, *cakes_ = nullptr;
    Widget* icons_ = nullptr;
    ImageView *candy_ = nullptr, *cake_ = nullptr, *warning_ = nullptr;
    Progress* timer_ = nullptr;
    float timer_secs_ = 0;  // 0: no timer waits or runs
    bool timer_started_ = false, cake_tip_due_ = false;
};
