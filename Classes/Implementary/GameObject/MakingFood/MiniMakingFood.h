// A ready dish of the mini cooking game. A tap puts it on the tray; it is never used up.
#pragma once

#include "Implementary/GameObject/GameControlObject.h"

class MainFoodInfo;

class MiniMakingFood : public GameControlObject {
public:
    explicit MiniMakingFood(MainFoodInfo& dish) : GameControlObject(kMakingFood), dish_(dish) {}
    MainFoodInfo* main_food() const { return &dish_; }

    // The picture is the first child of `widget`. The layers are in "Panel_item", which may lie in
    // "Image_machine".
    void RefreshRes(Widget* widget);
    Widget* GetFoodItem() const;
    Ref<Widget> CloneDisplayFood(Vec2 size) const;
    void Reset();
    bool TouchFood();

    void EnterFood(float delay, Callback done);
    void ExitFood(float delay, Callback done);

private:
    void Scale(float to, float delay, float sound_delay, Callback done);

    MainFoodInfo& dish_;
};
