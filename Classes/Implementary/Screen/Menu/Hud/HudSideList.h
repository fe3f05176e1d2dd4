// A scrolling column at one side of the home HUD, with its two arrows. Entries are known by their tags.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Object.h"

class ListView;
class Node;
class Widget;

class HudSideList {
public:
    // `arrows`: their names without "_up" and "_down". They show from `scrolls_from` entries on.
    HudSideList(Node* block, const char* list, const std::string& arrows, int scrolls_from);

    Node* block() const { return block_; }
    ListView* view() const { return view_; }
    std::vector<Ref<Widget>> Items() const;
    Widget* Find(int tag) const;
    bool IsFew() const;  // the entries have their large size

    void Add(Ref<Widget> entry, bool first = false);
    bool Remove(int tag);
    void Sort();  // by the entries' orders; of equal ones the older first
    void RefreshArrows();
    void PaleArrows();  // pales an arrow when its end of the list is reached
    void ShowArrows(bool shown);
    void LayOut(float margin);

private:
    Node* block_;
    ListView* view_;
    Widget *up_, *down_;
    int scrolls_from_;
};
