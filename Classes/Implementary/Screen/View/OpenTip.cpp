/*
 * Remembers the open tip and its thing by weak pointers, since either can die meanwhile.
 */
#include "Implementary/Screen/View/OpenTip.h"

#include "engine/scene/Node.h"

namespace {

Weak<Node> open_tip;
Weak<const Node> told_thing;

}  // namespace

bool OpenTip::Toggle(Node* tip, const Node* thing) {
    const bool was_open = tip->Visible() && open_tip.get() == tip && told_thing.get() == thing;
    Close();
    tip->SetVisible(!was_open);
    open_tip = tip;
    told_thing = thing;
    return !was_open;
}

void OpenTip::TouchScreen(Vec2 point) {
    const Node* thing = told_thing.get();
    // A touch on the thing is left to Toggle, which would otherwise find the tip closed and reopen
    // it.
    if (!thing || !Rect{0, 0, thing->Size().x, thing->Size().y}.Contains(thing->FromWorld(point))) Close();
}

void OpenTip::Close() {
    if (Node* tip = open_tip.get()) tip->Hide();
    open_tip = {};
}
