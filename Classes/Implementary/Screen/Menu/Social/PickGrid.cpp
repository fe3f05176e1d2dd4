/*
 * Lays out copies of a model cell in a scroll view and moves two marks onto chosen cells. Fill
 * comes first, because Select and MarkInUse find a cell by the shared name and the id that Fill
 * gives it as a tag. Refilling removes the old cells but leaves the marks.
 */
#include "Implementary/Screen/Menu/Social/PickGrid.h"

#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

namespace {

constexpr char kCell[] = "Cell";
enum { kBehindCells = -1, kCells, kOverCells };

void Mark(const ScrollView* view, Node* mark, int id, int order, Vec2 aside) {
    if (!view || !mark) return;
    for (const Ref<Node>& cell : view->Children()) {
        if (cell->Name() != kCell || cell->Tag() != id) continue;
        mark->Show();
        mark->SetPosition(cell->Position() + aside);
        return mark->SetOrder(order);
    }
}

}  // namespace

void PickGrid::Fill(const std::vector<int>& ids, const std::function<void(int, ImageView*)>& fill) const {
    if (!view || !model) return;
    // Walks a copy of the child list, because Remove changes the original.
    for (const Ref<Node>& child : std::vector(view->Children()))
        if (child->Name() == kCell) child->Remove();
    SetShown({model, selected, in_use}, false);

    const int count = static_cast<int>(ids.size());
    const float step = view->Size().x / columns, down = row > 0 ? row : step;
    // Rounds up to whole rows: 7 ids in 3 columns need (7 + 2) / 3 = 3.
    view->SetContainerSize({view->Size().x, (count + columns - 1) / columns * down});
    view->JumpTo({0, 0});
    for (int i = 0; i < count; ++i) {
        const Ref<Node> cell = model->Clone();
        view->AddChild(cell, kCells, kCell);
        cell->Show();
        cell->SetTag(ids[i]);
        // Centres the cell, with y counted up from the bottom. In 3 columns, index 4 lands in
        // column 1 of row 1.
        cell->SetPosition((i % columns + 0.5f) * step, view->ContainerSize().y - (i / columns + 0.5f) * down);
        fill(ids[i], static_cast<ImageView*>(cell.get()));
    }
}

void PickGrid::Select(int id) const { Mark(view, selected, id, kBehindCells, {}); }
void PickGrid::MarkInUse(int id) const { Mark(view, in_use, id, kOverCells, {45, -45}); }
