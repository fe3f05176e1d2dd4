/*
 * Lines widgets up in a column or a row inside a scroll view's container. Their order is kept in
 * items_, weak references apart from the container's children, and Current() drops those that have
 * left. Changes just set stale_; BeforeScroll does the layout before the list is next drawn or
 * scrolled, so many inserts in a row cost one layout.
 */
#include "engine/widgets/ScrollView.h"

const std::vector<Weak<Widget>>& ListView::Current() const {
    const Node* container = Container();
    const auto gone = std::erase_if(
        items_, [container](const Weak<Widget>& item) { return !item || item->Parent() != container; });
    if (gone > 0) stale_ = true;
    return items_;
}

int ListView::Items() const { return static_cast<int>(Current().size()); }

Widget* ListView::Item(int index) const {
    return index >= 0 && index < Items() ? items_[static_cast<size_t>(index)].get() : nullptr;
}

int ListView::IndexOf(const Widget* item) const {
    const auto& items = Current();
    for (size_t i = 0; i < items.size(); ++i)
        if (items[i] == item) return static_cast<int>(i);
    return -1;
}

void ListView::Insert(Ref<Widget> item, int index) {
    if (!item) return;
    // An item already listed is moved: with A, B, C, inserting A at 2 first leaves B, C and then
    // gives B, C, A.
    std::erase_if(items_, [&](const Weak<Widget>& other) { return other == item.get(); });
    const int place = std::clamp(index, 0, Items());  // first, because Items() drops items that left
    // Nothing may call Current() between here and AddChild: a new item isn't in the container yet
    // and would be dropped.
    items_.insert(items_.begin() + place, Weak<Widget>(item));
    stale_ = true;
    ScrollView::AddChild(Ref<Node>(item.get()), item->Order());
}

void ListView::AddChild(Ref<Node> child, int order, std::string name) {
    auto* item = dynamic_cast<Widget*>(child.get());
    ScrollView::AddChild(child, order, std::move(name));
    if (!item || IndexOf(item) >= 0) return;
    items_.emplace_back(item);
    stale_ = true;
}

void ListView::RemoveItem(int index) {
    // The entry in items_ goes at the next Current(), which sees the changed parent and marks the
    // layout stale.
    if (Widget* item = Item(index)) RemoveChild(item);
}

void ListView::SetMargin(float margin) {
    if (margin == margin_) return;
    margin_ = margin;
    stale_ = true;
}

void ListView::BeforeScroll() {
    Current();
    if (stale_) LayOutNow();
}

void ListView::Visit(Painter& painter, const Transform& parent, float opacity) {
    if (Visible()) BeforeScroll();
    ScrollView::Visit(painter, parent, opacity);
}

void ListView::OnSizeChanged(Vec2 old_size) {
    stale_ = true;
    ScrollView::OnSizeChanged(old_size);
}

namespace {

// The item's box without the scale of a running animation.
Rect BoxAtRest(const Node& item) {
    if (item.Scale() == item.RestScale()) return item.Box();
    const Vec2 size = item.Size() * item.RestScale(), corner = item.Position() - item.Anchor() * size;
    return {corner.x, corner.y, size.x, size.y};
}

}  // namespace

void ListView::LayOutNow() {
    const bool across = GetDirection() == Direction::Horizontal;
    float length = 0;
    for (const auto& item : Current()) length += across ? BoxAtRest(*item.get()).w : BoxAtRest(*item.get()).h;
    length += margin_ * static_cast<float>(std::max(0, Items() - 1));
    // Cleared before the container changes, because that can call listeners: one that scrolls must
    // not start this layout again, and one that adds an item must be able to mark it stale.
    stale_ = false;
    SetContainerSize(across ? Vec2{length, Size().y} : Vec2{Size().x, length});

    // Read back, because the container is made at least as big as the view. Three items 50 high
    // with a margin of 10 need 170; in a view 200 high their lower edges come to 150, 90 and 30.
    const Vec2 content = ContainerSize();
    float used = 0;
    for (const auto& item : Current()) {  // a listener may have removed some when the container moved
        const Rect box = BoxAtRest(*item.get());
        const Vec2 corner = across ? Vec2{used, (content.y - box.h) / 2}
                                   : Vec2{(content.x - box.w) / 2, content.y - used - box.h};
        item->SetPosition(item->Position() + corner - box.Origin());
        used += (across ? box.w : box.h) + margin_;
    }
}

Ref<Node> ListView::Clone() const {
    const Ref<Node> copy = ScrollView::Clone();
    auto& list = static_cast<ListView&>(*copy);
    // `items_` has an order of its own; children are in drawing order.
    const auto &from = Children(), &to = list.Children();
    list.items_.clear();
    for (const auto& item : Current()) {
        // Finds the item's index among the children here and takes the same index in the copy, so
        // both must have their children in the same order.
        const auto at = std::ranges::find(from, item.get(), &Ref<Node>::get) - from.begin();
        list.items_.emplace_back(static_cast<Widget*>(to[static_cast<size_t>(at)].get()));
    }
    return copy;
}

void ListView::CopyFrom(const Node& from) {
    ScrollView::CopyFrom(from);
    margin_ = static_cast<const ListView&>(from).margin_;
}
