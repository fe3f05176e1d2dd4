// Lists the level's orders, and the dishes that they are drawn from. A dish may be listed several times.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/Editor/LevelParams.h"

class ListView;
class MainFoodInfo;

class LevelDishes {
public:
    LevelDishes(Widget* sources, ListView* orders, Widget* order, LevelDraft& draft, LevelChanged changed);

    void EnterSrcList();
    void ExitSrcList();
    void RefreshSrcFoods();
    void RefreshMissions(Callback done = {});  // lists the orders, from the first

private:
    bool RefreshEachMission(int position, Widget* cell) const;
    void FillSource(Widget* cell, const MainFoodInfo& dish, bool is_new) const;

    Widget* sources_;  // owned by the layout, like the next two
    ListView* orders_;
    Widget* order_;
    LevelDraft& draft_;
    LevelChanged changed_;
};
