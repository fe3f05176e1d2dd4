// A party of one chapter: its levels in their order, with a gift after each group of them.
#pragma once

#include "Implementary/Screen/Menu/Activity/Party/PartyMenuView.h"

class ChapterPartyView : public PartyMenuView {
public:
    using PartyMenuView::PartyMenuView;

protected:
    static constexpr int kColumns = 3;

    ChapterInfo* chapter() const;
    void ServeInRows(int count);  // fills the shelves with levels and gifts
    virtual void Fill(int position, Widget* cell);
    virtual int PositionOf(const LevelInfo& level) const;
    virtual LevelInfo* NextAfter(const LevelInfo& won) const;
    Widget* CellAt(int position) const;
    Widget* CellOf(const LevelInfo& level) const override { return CellAt(PositionOf(level)); }
    void AfterWin(LevelInfo& won) override;
    virtual void TellGift(int position, int gift);  // says what is in a gift that isn't taken yet
};
