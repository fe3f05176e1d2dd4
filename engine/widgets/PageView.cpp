/*
 * Shows a list's items as pages, each as big as the view, and comes to rest on one of them.
 * OnLetGo turns a drag into a page index, ScrollToPage records it in current_ and scrolls there,
 * and LayOutNow puts the container back at that page unless a scroll is running.
 */
#include "engine/widgets/ScrollView.h"

namespace {

constexpr float kTurnShare = 0.2f;  // a drag over more than this share of the view turns the page

}  // namespace

PageView::PageView() {
    SetDirection(Direction::Horizontal);
    SetBar(false);
}

// Clamped on reading, since pages may have been removed after current_ was set. With no pages it
// is 0.
int PageView::CurrentPage() const { return std::clamp(current_, 0, std::max(0, Pages() - 1)); }

void PageView::LayOutNow() {
    for (int i = 0; i < Pages(); ++i) Page(i)->SetSize(Size());
    ListView::LayOutNow();
    const Vec2 place = Place(PercentOf(CurrentPage()));
    if (!Scrolling() && place != ContainerPosition()) SetContainerPosition(place);
}

Vec2 PageView::PercentOf(int page) const {
    // Pages of equal size make equal steps: the second of three is at 50 percent.
    const float share = Pages() > 1 ? 100.f * static_cast<float>(page) / static_cast<float>(Pages() - 1) : 0;
    return {share, share};
}

bool PageView::Turn(int index) {
    if (index < 0 || index >= Pages()) return false;
    const bool turned = index != CurrentPage();
    current_ = index;
    return turned;
}

void PageView::ScrollToPage(int index, float secs) {
    if (index < 0 || index >= Pages()) return;
    const Ref<PageView> alive(this);
    const bool turned = Turn(index);
    // The page is recorded before this, so listeners called during the scroll already see the new
    // one.
    ScrollTo(PercentOf(index), secs);
    if (const auto run = on_turn; run && turned) run(this);
}

void PageView::JumpToPage(int index) { ScrollToPage(index, 0); }

void PageView::OnLetGo(Vec2 way) {
    const bool across = GetDirection() == Direction::Horizontal;
    // A drag to the left or up brings the next page.
    const float along = across ? -way.x / std::max(1.f, Size().x) : way.y / std::max(1.f, Size().y);
    // In a view 400 wide, a drag of 100 to the left gives 0.25 and turns the page; one of 60 gives
    // 0.15 and scrolls back to the same page.
    const int page = CurrentPage() + (along > kTurnShare ? 1 : along < -kTurnShare ? -1 : 0);
    ScrollToPage(std::clamp(page, 0, std::max(0, Pages() - 1)));
}

void PageView::CopyFrom(const Node& from) {
    ListView::CopyFrom(from);
    current_ = static_cast<const PageView&>(from).current_;
}
