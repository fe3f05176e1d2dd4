/*
 * Keeps elements in order, adds their nodes as children and lays the row out again after each
 * insert and removal. An element without a node takes up an index but no room.
 */
#include "engine/widgets/RichText.h"

RichElement::RichElement(int tag, Color color, int opacity, Ref<Node> node)
    : tag_(tag), node_(std::move(node)) {
    if (!node_) return;
    node_->SetColor(color);
    node_->SetOpacity(opacity);
}

void RichText::Insert(Ref<RichElement> element, int index) {
    if (!element) return;
    // Done before the element is moved into the list, which empties this reference.
    if (element->Shown()) AddChild(Ref<Node>(element->Shown()));
    elements_.insert(elements_.begin() + std::clamp(index, 0, Elements()), std::move(element));
    LayOutNow();
}

void RichText::Remove(int index) {
    // Holds the element past the erase, as its node is still to be removed.
    const Ref<RichElement> element = Element(index);
    if (!element) return;
    elements_.erase(elements_.begin() + index);
    if (element->Shown()) RemoveChild(element->Shown());
    LayOutNow();
}

RichElement* RichText::Element(int index) const {
    return index >= 0 && index < Elements() ? elements_[static_cast<size_t>(index)].get() : nullptr;
}

void RichText::LayOutNow() {
    Vec2 row;
    for (const auto& element : elements_) {
        if (!element->Shown()) continue;
        const Rect box = element->Shown()->Box();
        row = {row.x + box.w, std::max(row.y, box.h)};
    }
    // With no height set, the tallest element gives it: for heights 20 and 30, the first is lifted
    // by 5.
    const float height = Size().y > 0 ? Size().y : row.y;
    float x = 0;
    for (const auto& element : elements_) {
        Node* node = element->Shown();
        if (!node) continue;
        const Rect box = node->Box();
        node->SetPosition(node->Position() + Vec2{x, (height - box.h) / 2} - box.Origin());
        x += box.w;
    }
}
