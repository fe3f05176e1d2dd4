/*
 * Holds what the chapter screen's lists have in common: finding a cell by its tag, marking one as
 * selected, scrolling to it and filling the list in stages. FillCells holds the guard, hands the
 * grid and the callbacks to StagedFills, and at the end adds the missing shelves before it
 * releases the guard. Stop ends the list's actions and clears the effects that play on the node
 * around it.
 */
#include "Implementary/Screen/Menu/Map/Chapter/CellList.h"

#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/StagedSteps.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/animation/Armature.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"

CellList::CellList(GameChapterView& view, std::string_view node, std::string_view list)
    : ChapterPart(view), node_(view.FindWidget(node)), list_(Find<ScrollView>(node_, list)) {}

Widget* CellList::Cell(int tag) const {
    // Tags of 0 or less never name a cell, so callers can pass them for "none".
    return tag > 0 ? dynamic_cast<Widget*>(list_->ChildByTag(tag)) : nullptr;
}

void CellList::Stop() const {
    list_->StopAllActions();
    // Goes through a copy, because Remove changes the children during the loop.
    for (const Ref<Node>& child : std::vector(node_->Children())) {
        if (dynamic_cast<Armature*>(child.get()) || dynamic_cast<Sprite*>(child.get())) child->Remove();
        if (dynamic_cast<Particles*>(child.get())) child->Hide();
    }
}

void CellList::SelectEffectCellItem(const Widget* cell) const {
    // Goes through a copy, because SetOrder sorts the children.
    for (const Ref<Node>& each : std::vector(list_->Children())) {
        Node* mark = each->Child("Image_select");
        // Children without a mark, such as the shelves' backdrops, keep their order.
        if (!mark) continue;
        mark->SetVisible(each.get() == cell);
        // The doubled order draws the selected cell over its neighbours. A null `cell` matches no
        // child and so clears the selection.
        each->SetOrder(each.get() == cell ? 2 * kCellOrder : kCellOrder);
    }
}

void CellList::StopEffectCellItem(Widget* cell) {
    Node* icon = Find(cell, "Image_icon");
    if (!icon) return;
    icon->StopAllActions();
    icon->SetRotation(0);
    icon->SetScale(1);
}

void CellList::ScrollToCell(Widget* cell, float secs, Callback done) const {
    // `done` runs even without a cell, so that a sequence waiting for the scroll goes on.
    if (!cell) return Run(done);
    ScrollMoves::ScrollToItem(list_, cell, true, 0, secs, std::move(done));
}

// Three cells are filled per step, so 30 cells take ten steps.
CellGrid CellList::Grid(int count) const {
    return {.cell = Find<Widget>(node_, "Panel_template"),
            .count = count,
            .least = 9,
            .columns = 3,
            .margin = 15,
            .spacing = {19, 13},
            .per_step = 3,
            .backdrop = dynamic_cast<Widget*>(view_.FindWidget("Image_board_template")),
            .backdrop_offset = {0, -48}};
}

void CellList::AddEmptyShelves() const {
    const CellGrid grid = Grid(0);
    const Node* first = list_->ChildByTag(kBackdropTag);
    // Fills up to the shelves of nine cells: with four cells, the shelves at 0 and 3 exist, and
    // the one at 6 is added. Taking the backdrop's offset from the first shelf's position gives
    // the first cell's place, from which the way to the others is measured. Without a first shelf
    // there is nothing to measure from, and none is added.
    for (int index = grid.columns; first && index < grid.least; index += grid.columns)
        if (!list_->ChildByTag(kBackdropTag + index))
            AddBackdrop(list_, grid, index,
                        first->Position() - grid.backdrop_offset + WayToCell(grid, index, grid.cell->Size()));
}

void CellList::FillCells(int count, Widget* extra, FillCell fill, std::function<Node*()> complete) const {
    // Held before the first step, so that no touch reaches a half-filled list.
    parts().guard.Hold(ChapterGuard::kFill);
    const auto locate = [this, complete = std::move(complete)] {
        AddEmptyShelves();
        // Released before `complete` runs, so that `complete` may hold the guard for reasons of
        // its own and finds the fill's hold gone.
        parts().guard.Release(ChapterGuard::kFill);
        return complete();
    };
    StagedFills::InitScrollItemsForSubstep(list_, Grid(count),
                                           {.interval = kStepSecs,
                                            .fill = std::move(fill),
                                            .locate = locate,
                                            .animated = false,
                                            .extra = extra});
}
