// A grid in which the designer chooses the upgrades that a level counts on (its targets), or which of these
// its orders prefer.
#pragma once

#include <set>
#include <vector>

#include "Implementary/Screen/Editor/LevelParams.h"

class ScrollView;

class LevelTargets {
public:
    LevelTargets(Widget* panel, LevelDraft& draft, LevelChanged changed);

    void Enter(bool preferred);
    void Exit();

private:
    void Fill();
    void FillCell(int item, Widget* cell);
    void Toggle(int item);
    void Apply();

    Widget* panel_;  // owned by the layout
    ScrollView* grid_;
    LevelDraft& draft_;
    LevelChanged changed_;
    bool preferred_ = false;
    std::vector<int> items_;  // the upgrades in the grid
    std::set<int> chosen_;
};
