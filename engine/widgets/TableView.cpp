/*
 * Keeps widgets for just the cells that overlap the view, so a long list costs little. Reload()
 * turns the source's sizes into starts along the table, and each move or resize then leads to
 * ShowCellsInView(), which retires cells that left the view and asks the source for those that
 * came in. Retired cells wait in a pool, from which the source refills them through FreeCell().
 */
#include "engine/widgets/TableView.h"

TableCell::TableCell() { SetAnchor({}); }

void TableView::Reload() {
    if (!source_) return;
    for (const auto& cell : shown_) {
        cell->index_ = -1;
        cell->Remove();
        free_.push_back(cell);
    }
    shown_.clear();

    const bool across = GetDirection() == Direction::Horizontal;
    // Running sums, with one entry more than there are cells: lengths 50 and 70 give 0, 50, 120.
    starts_.assign(1, 0);
    const int cells = source_->Cells(this);
    for (int i = 0; i < cells; ++i) {
        const Vec2 size = source_->CellSize(this, i);
        starts_.push_back(starts_.back() + (across ? size.x : size.y));
    }
    const float length = starts_.back();
    SetContainerSize(across ? Vec2{length, Size().y} : Vec2{Size().x, length});
    if (!std::exchange(loaded_, true)) JumpTo({0, 0});
    ShowCellsInView();
}

Rect TableView::BoxOf(int index) const {
    const auto i = static_cast<size_t>(index);
    const float start = starts_[i], length = starts_[i + 1] - start;
    // Index 0 is at the top while y grows upwards, so starts are taken off the height. In a
    // container 120 high, a first cell 50 long gets y = 120 - 0 - 50 = 70.
    if (GetDirection() == Direction::Horizontal) return {start, 0, length, Size().y};
    return {0, ContainerSize().y - start - length, Size().x, length};
}

void TableView::ShowCellsInView() {
    if (!source_ || starts_.empty() || busy_) return;
    busy_ = true;  // the source may move the table while it fills a cell
    const Vec2 place = ContainerPosition();
    const Rect view{-place.x, -place.y, Size().x, Size().y};
    const int cells = static_cast<int>(starts_.size()) - 1;

    // Runs before new cells are requested, so that those leaving now can be reused in the same
    // pass.
    std::erase_if(shown_, [&](const Ref<TableCell>& cell) {
        if (cell->index_ < cells && BoxOf(cell->index_).Overlaps(view)) return false;
        cell->index_ = -1;
        cell->Remove();
        free_.push_back(cell);
        return true;
    });
    const bool across = GetDirection() == Direction::Horizontal;
    const float from = across ? view.x : ContainerSize().y - view.Top();
    // The last cell that starts at or before the view's edge: with starts 0, 50, 120 and an edge
    // at 60 it is cell 1. Beyond the first end this gives -1, hence the max() below.
    const auto first = std::upper_bound(starts_.begin(), starts_.end(), from) - starts_.begin() - 1;
    for (int i = std::max(0, static_cast<int>(first)); i < cells && BoxOf(i).Overlaps(view); ++i) {
        if (Cell(i)) continue;
        const Ref<TableCell> cell = source_->CellAt(this, i);
        if (!cell) continue;
        cell->index_ = i;
        cell->SetPosition(BoxOf(i).Origin());
        AddChild(Ref<Node>(cell.get()));
        shown_.push_back(cell);
    }
    busy_ = false;
}

Ref<TableCell> TableView::FreeCell() {
    if (free_.empty()) return nullptr;
    const Ref<TableCell> cell = free_.back();
    free_.pop_back();
    return cell;
}

TableCell* TableView::Cell(int index) const {
    for (const auto& cell : shown_)
        if (cell->index_ == index) return cell;
    return nullptr;
}

void TableView::OnTouch(const Touch& touch, TouchPhase phase) {
    const Ref<TableView> alive(this);
    // Read before the base class handles the lift, which may change the motion.
    const bool tapped = phase == TouchPhase::Ended && !Scrolling();
    ScrollView::OnTouch(touch, phase);
    if (!tapped || !source_) return;
    const std::vector<Ref<TableCell>> now = shown_;
    for (const auto& cell : now)
        if (cell->Hit(touch.now)) return source_->CellTouched(this, cell);
}

void TableView::OnSizeChanged(Vec2 old_size) {
    ScrollView::OnSizeChanged(old_size);
    ShowCellsInView();
}
