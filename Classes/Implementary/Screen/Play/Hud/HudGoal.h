// What the level asks for and how far the player has come: the goal's bar, the marks of a hard level, the
// rule's icon, the goods of an event, and the offer to end a level that is won already.
#pragma once

#include <array>

#include "Core/Callback.h"
#include "engine/base/Math.h"

class Armature;
class ImageView;
class Node;
class Particles;
class Progress;
class Text;

class HudGoal {
public:
    void RefreshCurObjective();
    void RefreshLevelInfoPropFlag();  // the mark of the booster that doubles the income
    void RefreshActivityGoodsNum();
    void RefreshHardLevelReward(int step, Callback done = {});  // steps count from 0

    // --- Where things fly to, and the effects when they arrive
    Node* GetEffectObjective() const;
    ImageView* objective_icon() const { return icon_; }
    ImageView* condition_icon() const { return condition_; }
    ImageView* goods_icon() const { return goods_icon_; }
    void EffectObjectiveIcon();
    void EffectGoodsIcon();

    // The broken rule's icon rocks over the place, which is given in the screen's space. `done` always runs.
    void EffectConditionFailed(int condition_type, Rect place, float secs, Callback done);

    // --- Ending the level early
    void LevelEnd();  // offers to end it
    void DoLevelEnd();

protected:
    void BindGoal(Node* strip);
    void ResetGoal();  // for another level
    void ShowGoal();
    void BeginGoal();  // when the play begins
    void EmptyGoalBar();

private:
    void ShowHardMarks();
    void ShowGoods();
    void CheerOnce();

    ImageView *icon_ = nullptr, *icon_plate_ = nullptr, *condition_ = nullptr, *end_ = nullptr;
    Text* progress_ = nullptr;
    Progress* bar_ = nullptr;
    float bar_target_ = 0;  // percent
    Particles* sparks_ = nullptr;
    Armature* cheer_ = nullptr;
    bool cheered_ = false;

    struct Hard {
        Node* node = nullptr;
        ImageView* icon = nullptr;
        Text *progress = nullptr, *reward = nullptr;
        Particles* sparks = nullptr;
        std::array<Node*, 3> marks{};
    } hard_;

    ImageView *goods_ = nullptr, *goods_icon_ = nullptr, *minigame_ = nullptr;
    Text* goods_num_ = nullptr;
};
