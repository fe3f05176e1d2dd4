/*
 * Feeds a table with cards for chapter works and tells the diary when a reward is being collected.
 * RefreshListItems takes a snapshot of the works, and the table then asks for cells by index into
 * that snapshot. A press on a card goes out through the two calls given at construction, both of
 * which must be set.
 */
#include "Implementary/Screen/Menu/Player/Diary/AchievementCellDelegate.h"

#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/Menu/Player/Shared/WorkCard.h"

namespace {

constexpr char kCardName[] = "Image_template";

}  // namespace

AchievementCellDelegate::AchievementCellDelegate(TableView* table, Node* card, Calls calls)
    : table_(table), card_(card), calls_(std::move(calls)) {
    if (table && card) table->SetSource(this);
}

AchievementCellDelegate::~AchievementCellDelegate() {
    // The table holds a plain pointer to its source, so it is cleared here if the table is still
    // alive.
    if (table_) table_->SetSource(nullptr);
}

void AchievementCellDelegate::RefreshListItems() {
    const ChapterWorkList& list = ChapterWorks();
    ChapterWorkList::Works works;
    list.GetIndexWorks(works, 0, 0);
    // Works under index 0 come first, then those of the open main maps, gathered in the same
    // container.
    for (const auto& [id, city] : PlayerLists::GetMapList()->maps())
        if (city->is_open && city->static_map()->is_main_map()) list.GetIndexWorks(works, id, 0);
    works_.assign(works.begin(), works.end());
    if (!table_) return;
    table_->Reload();
    table_->JumpTo({0, 0});
}

void AchievementCellDelegate::SetActive(bool active) {
    if (table_) table_->SetTouchOn(active);
    calls_.collecting(!active);
}

Vec2 AchievementCellDelegate::CellSize(TableView* table, int) {
    constexpr float kGap = 12;
    // A card 100 high gets a cell 112 high, and CellAt places it at y = 56.
    return {table->Size().x, card_->Size().y + kGap};
}

Ref<TableCell> AchievementCellDelegate::CellAt(TableView* table, int index) {
    // A reused cell still holds its card, which is found again by kCardName; only a new cell
    // clones the template.
    Ref<TableCell> cell = table->FreeCell();
    if (!cell) {
        cell = Make<TableCell>();
        const Ref<Node> card = card_->Clone();
        card->Show();
        card->SetName(kCardName);
        card->SetPosition(Vec2{card_->Position().x, CellSize(table, index).y / 2});
        cell->AddChild(card);
    }
    ChapterWorkInfo& work = *works_[index];
    // Touches go off when the reward is paid and come back once it is collected. The weak table is
    // checked first, so a late `collected` doesn't reach into a delegate whose table is gone.
    FillWorkCard(cell->Child(kCardName), work,
                 {.go = [this, row = work.static_chapter_work()] { calls_.go(*row); },
                  .paid = [this] { SetActive(false); },
                  .collected =
                      [this, alive = table_] {
                          if (alive) SetActive(true);
                      }});
    return cell;
}
