// What the three lists of the chapter screen share: cells on shelves, found by their tags, one of them
// selected.
#pragma once

#include <functional>

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class CellList : public ChapterPart {
public:
    Node* node() const { return node_; }  // holds the list; effects play on it
    ScrollView* list() const { return list_; }
    Widget* Cell(int tag) const;
    void Stop() const;  // ends a running fill, and the effects

    void SelectEffectCellItem(const Widget* cell) const;  // selects this cell alone
    static void StopEffectCellItem(Widget* cell);
    void ScrollToCell(Widget* cell, float secs = 0.2f, Callback done = {}) const;

protected:
    CellList(GameChapterView& view, std::string_view node, std::string_view list);

    CellGrid Grid(int count) const;
    // Blocks the screen's touches until all cells are filled. `complete` returns the cell to scroll to.
    using FillCell = std::function<void(int index, Widget* cell)>;
    void FillCells(int count, Widget* extra, FillCell fill, std::function<Node*()> complete) const;
    static constexpr float kStepSecs = 0.01f;

private:
    void AddEmptyShelves() const;

    Node* node_;
    ScrollView* list_;
};
