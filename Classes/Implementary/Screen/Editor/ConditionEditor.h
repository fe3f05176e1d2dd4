// Two panels over the growth editor: one lists a group's conditions and all that can be added, the other
// edits the ranges by which a condition is judged.
#pragma once

#include "Core/Callback.h"
#include "Implementary/Screen/Editor/ConditionOwner.h"

class Node;
class Widget;

class ConditionEditor {
public:
    explicit ConditionEditor(Node* root);

    void Enter(const ConditionOwner& owner, int group, Callback closed);

private:
    void Refresh();
    void EnterRanges(int position);
    void TakeRanges();
    template <class Edit>
    void Change(Edit edit);  // edits the open group
    static std::string NameOf(int condition);

    Widget *list_panel_, *list_box_, *ranges_panel_, *ranges_box_;  // owned by the layout
    ConditionOwner owner_;
    int group_ = 0, position_ = 0;
    Callback closed_;
};
