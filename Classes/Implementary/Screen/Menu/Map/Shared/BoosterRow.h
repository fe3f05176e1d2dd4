// The five boosters that can be taken into a level. The layout's part is "boosters"; each booster draws its
// slot and takes its taps, but only in the row that was refreshed last.
#pragma once

#include "Core/Callback.h"

class GameFunctionProp;
class ListView;
class Node;
class Widget;

class BoosterRow {
public:
    BoosterRow() = default;
    explicit BoosterRow(Node* row);

    // `reset`: forgets the boosters chosen, unless they were kept for this level. With `hints`, the boosters
    // rock, the row scrolls to the one that would help, and a tap on a free booster tells that it is free.
    void Refresh(bool reset, bool hints = true) const;
    void ScrollTo(int booster, Callback done = {}) const;  // scrolls only if `booster` has a slot
    // Call it when the menu closes: its boosters then stop calling back.
    static void Release();

private:
    GameFunctionProp* Recommended() const;
    void ToggleFreeTip(const Widget* slot, int booster) const;
    void WireArrows() const;

    // Owned by the layout. A row without a list holds its slots itself.
    Node* row_ = nullptr;
    ListView* list_ = nullptr;
};
