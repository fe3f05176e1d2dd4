/*
 * Lays out the levels and gifts of a single chapter in rows and uncovers the next dish after a
 * win. ServeInRows has the virtual Fill draw the cells, and Fill tags each with its position;
 * CellAt finds cells by that tag, so PositionOf must count the same way. While won_ is set, Fill
 * keeps the next level covered, and AfterWin then lifts the cover.
 */
#include "Implementary/Screen/Menu/Activity/Party/ChapterPartyView.h"

#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"
#include "engine/widgets/ScrollView.h"

ChapterInfo* ChapterPartyView::chapter() const { return event()->GetSinglePartyChapter(); }

int ChapterPartyView::PositionOf(const LevelInfo& level) const {
    return chapter()->GetPartyChapterLevelProgressIndex(event(), chapter()->GetLevelIndex(level.id()));
}

LevelInfo* ChapterPartyView::NextAfter(const LevelInfo&) const { return event()->GetSinglePartyCurLevel(); }

Widget* ChapterPartyView::CellAt(int position) const {
    return dynamic_cast<Widget*>(levels_->ChildByTag(position));
}

void ChapterPartyView::ServeInRows(int count) {
    const auto locate = [this]() -> Node* {
        Node* cell = AfterServing();
        return cell ? cell : CellAt(0);  // otherwise the list would stay at its old place
    };
    InitScrollItemsForSubstep(levels_, PartyGrid(board(), count, kColumns),
                              {.interval = 0.01f,
                               .fill = [this](int position, Widget* cell) { Fill(position, cell); },
                               .locate = locate});
}

// Shows only what is in the next gift and in the last one.
void ChapterPartyView::TellGift(int position, int gift) {
    const bool is_told = gift == event()->GetNextRewardIndex() || gift == event()->GetLastRewardIndex();
    if (!is_told) return tip_->Hide();
    PointAtGift(CellAt(position), gift, kColumns - position % kColumns);
}

void ChapterPartyView::Fill(int position, Widget* cell) {
    cell->SetTag(position);
    if (LevelInfo* level = chapter()->GetPartyChapterLevelInfo(event(), position)) {
        // With progress at 3, levels 0 to 2 are eaten and 3 is served. If won_ is set, 3 stays
        // covered and the won level is selected instead.
        const int index = chapter()->GetLevelIndex(level->id()), next = event()->progress();
        const bool is_served = index == next && !won_, is_selected = is_served || level == won_;
        ShowPartyDish(cell, *event(), *level,
                      index < next ? PartyDish::Eaten
                      : is_served  ? PartyDish::Served
                                   : PartyDish::Covered,
                      is_selected);
        if (is_selected) ShowCard(*level);
        // An empty handler replaces the one a gift may have left on this cell.
        OnPress(cell, {});
    } else if (const int gift = chapter()->GetPartyChapterGiftIndex(event(), position); gift >= 0) {
        OnPress(cell, [=, this] {
            if (is_ready_ && !event()->IsRewardGot(gift)) TellGift(position, gift);
        });
        ShowPartyGift(cell, BoxOf(*event(), gift));
    }
}

void ChapterPartyView::AfterWin(LevelInfo& won) {
    const LevelInfo* next = NextAfter(won);
    if (Widget* cell = CellOf(won)) Fill(PositionOf(won), cell);
    // There may be no next level, it may be the won one, or it may have no cell; the cover and the
    // scroll are then skipped, but GoOn still runs.
    if (Widget* cell = next && next != &won ? CellOf(*next) : nullptr) {
        Fill(PositionOf(*next), cell);
        LiftPartyCover(cell);
        ScrollToItem(levels_, cell, true);
    }
    GoOn();
}
