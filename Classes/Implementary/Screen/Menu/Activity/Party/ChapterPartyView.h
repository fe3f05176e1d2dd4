// A party of one chapter: its levels in their order, with a gift after each group of them.
#pragma once

#include "Implementary/Screen/Menu/Activity/Party/PartyMenuView.h"

class ChapterPartyView : public PartyMenuView {
public:
    using PartyMenuView::PartyMenuView;

protected:
    ChapterInfo* chapter() const;
    void Fill(int position, Widget* cell);
    Widget* CellOf(const LevelInfo& level) const override;
    void AfterWin(LevelInfo& won) override;
    virtual void TellGift(int position, int gift) = 0;  // that isn't taken yet

private:
    int PositionOf(const LevelInfo& level) const;
};
