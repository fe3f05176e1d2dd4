// The five boosters that can be taken into a level. The layout's part is "boosters"; each slot is drawn and
// answered by its booster, which serves the row that was refreshed last.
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

    // `reset`: nothing stays chosen from another level. With `hints` the boosters rock, the one that would
    // help is shown, and a free one says so when it is tapped.
    void Refresh(bool reset, bool hints = true) const;
    void ScrollTo(int booster, Callback done = {}) const;  // nothing without its slot
    // The menu closes: its boosters call back no more.
    static void Release();

private:
    GameFunctionProp* Recommended() const;
    void ToggleFreeTip(const Widget* slot, int booster) const;
    void WireArrows() const;

    // Owned by the layout. A row without a list holds its slots itself.
    Node* row_ = nullptr;
    ListView* list_ = nullptr;
};
