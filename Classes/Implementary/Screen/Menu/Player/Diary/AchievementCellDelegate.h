// The diary's table of chapter works: a card for each work that the player can see.
#pragma once

#include <functional>
#include <vector>

#include "engine/widgets/TableView.h"

class ChapterWorkInfo;
class StaticChapterWork;

class AchievementCellDelegate final : public CellSource {
public:
    struct Calls {
        std::function<void(const StaticChapterWork& work)> go;
        std::function<void(bool busy)> collecting;  // while `busy`, the table takes no touches
    };

    // `card` is copied for each cell.
    AchievementCellDelegate(TableView* table, Node* card, Calls calls);
    ~AchievementCellDelegate() override;

    void RefreshListItems();  // the cards keep their order until the next refresh
    int GetAchievementTotal() const { return static_cast<int>(works_.size()); }
    void SetActive(bool active);

    int Cells(TableView*) override { return GetAchievementTotal(); }
    Vec2 CellSize(TableView* table, int index) override;
    Ref<TableCell> CellAt(TableView* table, int index) override;

private:
    Weak<TableView> table_;
    Node* card_;  // owned by the layout
    Calls calls_;
    std::vector<Ref<ChapterWorkInfo>> works_;
};
