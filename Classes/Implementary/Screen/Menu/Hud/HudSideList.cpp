/*
 * Wraps a list view of the layout and the two arrows that scroll it. Entries are added, removed
 * and sorted without touching the arrows or the layout, so a caller follows up with RefreshArrows
 * and LayOut. Scroll events pale the arrows in between. If the layout lacks the list, the methods
 * do nothing or return empty results.
 */
#include "Implementary/Screen/Menu/Hud/HudSideList.h"

#include <cmath>

#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ScrollView.h"

HudSideList::HudSideList(Node* block, const char* list, const std::string& arrows, int scrolls_from)
    : block_(block),
      view_(WidgetLookup::GetChild<ListView>(block, list)),
      up_(WidgetLookup::GetChild<Widget>(block, arrows + "_up")),
      down_(WidgetLookup::GetChild<Widget>(block, arrows + "_down")),
      scrolls_from_(scrolls_from) {
    ShowArrows(false);
    if (!view_) return;
    // The handler keeps `this`, so the object must stay at its address while the view can still
    // send events.
    view_->on_event = [this](ScrollView*, ScrollView::Event) { PaleArrows(); };
    ClickListeners::AddTouchListenerNormal(up_, [view = view_] { view->ScrollTo({0, 0}, 0.2f); });
    ClickListeners::AddTouchListenerNormal(down_, [view = view_] { view->ScrollTo({0, 100}, 0.2f); });
}

std::vector<Ref<Widget>> HudSideList::Items() const {
    std::vector<Ref<Widget>> items;
    for (int i = 0; view_ && i < view_->Items(); ++i) items.push_back(view_->Item(i));
    return items;
}

Widget* HudSideList::Find(int tag) const {
    return view_ ? dynamic_cast<Widget*>(view_->ChildByTag(tag)) : nullptr;
}

bool HudSideList::IsFew() const { return !view_ || view_->Items() <= 3; }

void HudSideList::Add(Ref<Widget> entry, bool first) {
    if (!view_ || !entry) return;
    entry->SetPins({});
    view_->Insert(entry, first ? 0 : view_->Items());
}

bool HudSideList::Remove(int tag) {
    Widget* entry = Find(tag);
    if (entry) entry->Remove();
    return entry != nullptr;
}

void HudSideList::Sort() {
    // These references keep the entries alive while they are detached below.
    std::vector<Ref<Widget>> items = Items();
    const auto order = [](const Ref<Widget>& item) { return item->Order(); };
    // Spares a sorted list the detaching and inserting.
    if (std::ranges::is_sorted(items, {}, order)) return;
    std::ranges::stable_sort(items, {}, order);
    // Each entry moves to the end in its turn, so after the last one the list stands in sorted
    // order: from orders 3, 1, 2 it becomes 3, 2, 1, then 3, 1, 2, then 1, 2, 3.
    for (const Ref<Widget>& item : items) {
        item->Remove(false);  // its count-down goes on
        view_->Push(item);
    }
}

void HudSideList::ShowArrows(bool shown) { SetShown({up_, down_}, shown); }

void HudSideList::RefreshArrows() {
    // If scrolls_from_ is 5, four entries hide the arrows and switch off touch scrolling, and a
    // fifth brings both back.
    const bool scrolls = view_ && view_->Items() >= scrolls_from_;
    ShowArrows(scrolls);
    if (view_) view_->SetTouchOn(scrolls);
    PaleArrows();
}

void HudSideList::PaleArrows() {
    constexpr float kStep = 2;
    constexpr int kPale = 90;
    if (!view_) return;
    const float now = view_->ContainerPosition().y;
    const auto pale = [&](Widget* arrow, float step) {
        // Tries a step of 2 and sees how much of it the ends allow. At an end the position is
        // clamped back to `now`, the difference is 0, and the arrow turns pale. The threshold of
        // half a step absorbs rounding.
        const bool leads_on = std::abs(view_->WithinEnds({0, now + step}).y - now) > kStep / 2;
        if (arrow) arrow->SetOpacity(leads_on ? 255 : kPale);
    };
    pale(up_, -kStep);
    pale(down_, kStep);
}

void HudSideList::LayOut(float margin) {
    if (!view_) return;
    view_->SetMargin(margin);
    view_->LayOutNow();
    // The new margin can shorten the content, which would leave the old position beyond an end.
    view_->SetContainerPosition(view_->WithinEnds(view_->ContainerPosition()));
    PaleArrows();
}
