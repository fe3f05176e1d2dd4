// The chapter screen's tab for upgrades of foods or of machines. Each cell's tag is the id of its item.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/CellList.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"

class UpgradeTab final : public CellList {
public:
    UpgradeTab(GameChapterView& view, EChapterInfoSubType tab);

    void Fill(const ChapterInfo& chapter, int focus, const Callback& done) const;
    void Select(KitchenUpgrade item, bool with_sound) const;  // also shows `item` on the card
    void RefreshCells() const;
    void MoveOnFrom(KitchenUpgrade upgraded) const;  // selects the item to upgrade next

    // `holder`: a cell of the list, or the picture on the card.
    static void ShowIconAndDots(Node* holder, KitchenUpgrade item);

private:
    void RefreshCell(KitchenUpgrade item, Widget* cell, bool is_needed) const;
    void StartTutorAfterFailures() const;
    void UnlockNextNewItem() const;

    EChapterInfoSubType tab_;
};
