// The bar at the top of the home HUD for an event that collects over many levels, stage by stage.
#pragma once

#include "Implementary/Screen/Menu/Hud/HudPart.h"

class ActivityInfo;
class LoadingBar;
class RewardInfo;

class HudLongCollect : public HudPart {
public:
    explicit HudLongCollect(HudParts& hud);

    void Refresh(ActivityInfo* activity);  // null: the event that counts progress
    void SetEnabled(bool enabled);
    void SetBusy(bool busy) { is_busy_ = busy; }
    Node* icon() const;

    void ShowBeforeGain(ActivityInfo* activity);
    // Fills the bar by the last gain, and pays the stage if it's complete. `done` runs once.
    void RunGain(ActivityInfo* activity, Callback done);

private:
    float RefreshTime();
    void ShowReward(const RewardInfo* reward);
    void ShowProgress(int count, int size);
    void Pay(ActivityInfo& activity, const Callback& done);

    Node* block_;
    ImageView *button_ = nullptr, *icon_ = nullptr, *reward_ = nullptr, *reward_back_ = nullptr;
    Text *time_ = nullptr, *reward_count_ = nullptr, *progress_ = nullptr;
    LoadingBar* bar_ = nullptr;
    bool is_busy_ = false;
};
