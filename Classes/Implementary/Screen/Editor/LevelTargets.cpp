/*
 * Lets the designer pick upgrades in a grid and stores the choice only when it's confirmed. Enter
 * sets which of the two lists is edited; the transition it starts then runs Fill, which collects
 * the offered ids and copies the stored choice into `chosen_`. Taps change that copy and the marks
 * on the cells, while Apply writes it to the draft and reports the change. Leaving in another way
 * drops the copy.
 */
#include "Implementary/Screen/Editor/LevelTargets.h"

#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Screen/Editor/LevelDraft.h"
#include "Implementary/Screen/Menu/Develop/DevColors.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/MenuTransitions.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/StagedFills.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

using namespace LevelColumns;

const ShopItemInfo* Item(int id) { return ShopItems().shopitem_info(id); }

// Compares type and object but not the level, so level 2 and level 3 of one machine count as the
// same thing. Both ids must have an item, as neither is checked here.
bool UpgradesTheSame(int a, int b) {
    const StaticShopItem *first = Item(a)->static_shop_item(), *second = Item(b)->static_shop_item();
    return first->object_type() == second->object_type() && first->object_id() == second->object_id();
}

}  // namespace

LevelTargets::LevelTargets(Widget* panel, LevelDraft& draft, LevelChanged changed)
    : panel_(panel),
      grid_(Find<ScrollView>(panel, "ScrollView_targets")),
      draft_(draft),
      changed_(std::move(changed)) {
    ClickListeners::AddTouchListenerNormal(panel_, [this] { Exit(); });
    ClickListeners::AddTouchListener(Find<Widget>(panel_, "Image_ok"), [this] { Apply(); });
}

void LevelTargets::Enter(bool preferred) {
    preferred_ = preferred;
    // The old cells have to go before the transition, because `items_` and `chosen_` still belong
    // to the previous visit until Fill runs.
    grid_->Clear();
    MenuTransitions::MenuIn(panel_, grid_, [this] { Fill(); }, {.gives_up = false});
}

void LevelTargets::Exit() { MenuTransitions::MenuOut(panel_, grid_); }

void LevelTargets::Fill() {
    const StaticLevel& level = draft_.level();
    const int grade = draft_.grade();
    items_.clear();
    if (preferred_) {
        draft_.info().GetBaseFoodTargetIds(grade, items_);
    } else {
        // Offers the upgrades from item level 2 on, of all foods and machines that the chapter has by this
        // level. Shelves of type 27 are left out: they have no level of their own.
        constexpr int kFromLevel = 2;
        const std::vector<EMachineSubType> excluded{EMachineSubType(27)};
        const int reached = draft_.content().editor_progress_id;
        PlayerLists::GetBaseFoodList()->GetChapterItems(level.chapter_id(), items_, kFromLevel,
                                                        level.level_id(), reached);
        PlayerLists::GetMachineList()->GetChapterItems(level.chapter_id(), items_, kFromLevel,
                                                       level.level_id(), reached, &excluded);
    }
    std::set<int> seen;  // `items_` may hold an upgrade several times
    // Keeps the first of equal ids and drops those without an item, which FillCell couldn't show.
    // Equal ids would also give two cells the same tag, and Toggle finds cells by tag.
    std::erase_if(items_, [&](int id) { return !Item(id) || !seen.insert(id).second; });
    const IntList& chosen = preferred_ ? level.prefer_ids(grade) : level.target_ids(grade);
    chosen_ = {chosen.begin(), chosen.end()};
    // Drops upgrades that no grade has as a target any more. The next OK stores the rest for all grades.
    if (preferred_)
        std::erase_if(chosen_, [&](int id) {
            // Looks through the targets of all grades, not just the current one, because the
            // preferred list is shared by them all.
            return std::ranges::none_of(level.targets_ids(), [id](const IntList& targets) {
                return Utils::ExistVectorElement(targets, id);
            });
        });
    // The cells are filled in steps, five at a time, and each looks up its id by index. `items_`
    // must therefore stay unchanged until the grid is complete.
    StagedFills::InitScrollItemsForSubstep(
        grid_,
        {.cell = Find<Widget>(panel_, "Image_template_target"),
         .count = static_cast<int>(items_.size()),
         .least = 15,
         .columns = 5,
         .margin = 20,
         .spacing = {20, 20},
         .per_step = 5},
        {.interval = 0.01f, .fill = [this](int index, Widget* cell) { FillCell(items_[index], cell); }});
}

void LevelTargets::FillCell(int id, Widget* cell) {
    const ShopItemInfo* item = Item(id);
    const EconomyInfo* price = item->GetEconomyInfo();
    // Toggle uses this tag to find the cell of an id.
    cell->SetTag(id);
    SetShown(cell, {"Image_select"}, chosen_.contains(id));
    ViewImages::RefreshImageRes(Find<ImageView>(cell, "Image_icon"), item->GetIconStaticRes());
    ViewTexts::SetText(
        Find<Text>(cell, "Text_id"),
        "id:" + std::to_string(id) + ", $:" + std::to_string(price ? price->GetConsume(kWealthCoin) : 0));
    Text* name = Find<Text>(cell, "Text_info");
    // The index counts from 0, the shown level from 1: index 1 reads "lv.2".
    ViewTexts::SetText(
        name, item->GetItemName() + " lv." + std::to_string(item->static_shop_item()->object_index() + 1));
    if (draft_.level().exist_prefer_id(draft_.grade(), id)) name->SetTextColor(DevColors::kPending);
    ClickListeners::AddTouchListener(cell, [this, id] { Toggle(id); });
}

// A level has at most one upgrade of each thing among its targets, but may prefer several.
void LevelTargets::Toggle(int id) {
    if (!chosen_.erase(id)) {
        // Choosing level 3 of a machine thus removes its level 2 from the targets. `chosen_` comes
        // from the stored list and may hold ids without an item, which have to be skipped before
        // the comparison.
        if (!preferred_)
            std::erase_if(chosen_, [id](int other) { return Item(other) && UpgradesTheSame(id, other); });
        chosen_.insert(id);
    }
    // Goes over all cells, since the tap may have unmarked another one. A cell that isn't there
    // yet is passed over and gets its mark from `chosen_` in FillCell.
    for (const int each : items_)
        if (Node* cell = grid_->ChildByTag(each)) SetShown(cell, {"Image_select"}, chosen_.contains(each));
}

void LevelTargets::Apply() {
    // Upgrades that the grid doesn't offer stay in the list.
    const IntList& before =
        preferred_ ? draft_.level().prefer_ids(draft_.grade()) : draft_.level().target_ids(draft_.grade());
    IntList kept;
    // Stored ids come first and keep their order; new ones follow in the order of the grid. With 5
    // and 9 stored, a grid of 7, 9, 5 and all three chosen, the result is 5, 9, 7.
    for (const IntList& ids : {before, items_})
        for (const int id : ids)
            if (chosen_.contains(id) && !Utils::ExistVectorElement(kept, id)) kept.push_back(id);
    // Preferences are written to every grade, targets only to the current one.
    preferred_ ? draft_.SetInAllGrades(kPreferred, kept) : draft_.Set(kTargets, kept);
    Exit();
    changed_(LevelDraft::kAll, true);
}
