/*
 * Lists the foods or the machines of a chapter and keeps their cells in step with the detail card.
 * Fill builds the cells, selects one item and then opens the locks of new items one by one. Select
 * marks a cell and passes its item to the card; after a purchase the card calls MoveOnFrom to pick
 * the next. Cells are found by item id, and the items are read from the chapter again for each
 * refresh, so no copy of their state is kept here.
 */
#include "Implementary/Screen/Menu/Map/Chapter/UpgradeTab.h"

#include <algorithm>

#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/AnimationTools.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/CellList.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/MapGuides.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/ScrollMoves.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Armature.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Values.h"
#include "engine/widgets/Widget.h"

UpgradeTab::UpgradeTab(GameChapterView& view, EChapterInfoSubType tab)
    : CellList(view, tab == EChapterInfoSubType_Machine ? "Node_machine" : "Node_basefoods",
               tab == EChapterInfoSubType_Machine ? "ScrollView_machines" : "ScrollView_basefoods"),
      tab_(tab) {}

void UpgradeTab::Fill(const ChapterInfo& chapter, int focus, const Callback& done) const {
    const KitchenUpgrades items(chapter, tab_);
    const auto fill = [=, this](int index, Widget* cell) {
        const KitchenUpgrade item = items[index];
        // There may be more cells than items, so a cell without an item is hidden.
        if (!item) return cell->Hide();
        cell->SetTag(item.id());
        RefreshCell(item, cell, index == items.Needed());
        const Callback release = [=, this] {
            // A tap on the item already shown does nothing, which spares its sound and a redraw.
            if (item.id() != parts().upgrade_detail.shown_id()) Select(item, true);
        };
        AddTouchListener(cell, {}, release, {}, {});
    };
    const auto complete = [=, this]() -> Node* {
        // The wanted item comes first, then the suggested one, then the first. If focus is not in
        // this chapter, IndexOf gives a negative index and the suggestion takes over.
        int index = items.IndexOf(focus);
        if (index < 0) index = items.Suggested();
        const KitchenUpgrade item = items[index < 0 ? items.First() : index];
        Select(item, false);
        UnlockNextNewItem();
        // The tutorial is about upgrading a machine, so it needs one that is open, not lent and
        // below its top level.
        if (tab_ == EChapterInfoSubType_Machine && item && item.IsUnlocked() && !item.IsAtTop() &&
            !item.IsLent())
            StartTutorAfterFailures();
        Run(done);
        return item ? Cell(item.id()) : nullptr;
    };
    FillCells(items.size(), nullptr, fill, complete);
}

void UpgradeTab::StartTutorAfterFailures() const {
    const LevelInfo* played = Level().level_info();
    // A reference, so that the assignments below change the flag shared by the chapter's parts.
    bool& shown = parts().failed_tutor_shown;
    if (!played || !User().IsPassTutor(TutorId::kUpgradeItem)) return;
    // A grade that isn't failed clears the flag, so a later run of failures can bring the tutorial
    // again.
    if (!played->IsCurGradeFailed()) shown = false;
    if (shown || !IsTutorDueAfterFailures(Chapter(), played)) return;
    // The tutorial counts for today even if it doesn't start, unlike the one on the levels tab.
    ++User().day_failed_tutor_times_;
    User().SaveUsrGameInfo();
    shown = MapGuides::StartTutor(TutorId::kUpgradeAfterFailures, 1,
                                  WhileAlive([this] { view_.UnlockMenuBtns(); }), true);
}

void UpgradeTab::Select(KitchenUpgrade item, bool with_sound) const {
    if (!item) return;
    // The cell is marked before the card changes; both must name the same item.
    SelectEffectCellItem(Cell(item.id()));
    parts().upgrade_detail.Show(item, with_sound);
}

void UpgradeTab::MoveOnFrom(KitchenUpgrade upgraded) const {
    if (!Chapter()) return;
    RefreshCells();
    const KitchenUpgrades items(*Chapter(), tab_);
    const KitchenUpgrade next = items[items.Suggested()];
    // Without a suggestion the upgraded item stays selected. The sound plays only when the
    // upgraded item is at its top and another takes over, not when the same one may be suggested
    // again.
    Select(next ? next : upgraded, next && upgraded.IsAtTop());
}

// --- Cells

void UpgradeTab::RefreshCells() const {
    if (!Chapter()) return;
    const KitchenUpgrades items(*Chapter(), tab_);
    // An item may have no cell, for instance before the list is filled, and is then passed over.
    for (int index = 0; index < items.size(); ++index)
        if (const KitchenUpgrade item = items[index]; Widget* cell = item ? Cell(item.id()) : nullptr)
            RefreshCell(item, cell, index == items.Needed());
}

void UpgradeTab::RefreshCell(KitchenUpgrade item, Widget* cell, bool is_needed) const {
    constexpr int kDotsOpen = 20057, kDotsLocked = 20058;
    ShowIconAndDots(cell, item);
    RefreshImageResId(Find<ImageView>(cell, "Image_lv"), item.IsUnlocked() ? kDotsOpen : kDotsLocked);
    const bool is_hidden = !item.IsUnlocked() || item.IsNew();  // new items too, until their lock opens
    SetShown(cell, {"Image_lock"}, is_hidden);
    SetShown(cell, {"Image_icon"}, !is_hidden);
    Node* mark = Find(cell, "Image_recommend");
    // Ends the breathing of an earlier refresh, which would otherwise go on or be doubled.
    mark->StopAllActions();
    mark->Hide();
    if (is_needed && !is_hidden) Breathe(mark);
}

// Static, because the detail card draws its icon and dots with it too.
void UpgradeTab::ShowIconAndDots(Node* holder, KitchenUpgrade item) {
    constexpr int kDots = 4;
    constexpr float kPitch = 25;
    FitPicture(Find<ImageView>(holder, "Image_icon"), item.icon());
    Node* strip = Find(holder, "Image_lv");
    // The last dot is always number 3; the dots in use stand in the middle.
    const int count = std::min(item.levels(), kDots);
    // With 3 levels, dot 0 gets index -1 and is hidden, while dots 1 to 3 get 0 to 2 and stand at
    // -25, 0 and 25 from the middle. With 4 levels they stand at -37.5, -12.5, 12.5 and 37.5.
    for (int number = 0; number < kDots; ++number) {
        CheckBox* dot = Find<CheckBox>(strip, "CheckBox_level" + std::to_string(number));
        const int index = number - (kDots - count);
        // The lent level is the one after those bought: with 1 bought, the dot with index 1 is lit
        // and blinks.
        const bool is_lent = item.IsLent() && index == item.bought_level();
        dot->StopAllActions();
        dot->SetOpacity(255);
        dot->SetVisible(index >= 0 && item.IsUnlocked());
        dot->SetSelected(index < item.bought_level() || is_lent);
        dot->SetX(strip->Size().x / 2 + kPitch * static_cast<float>(2 * index + 1 - count) / 2);
        if (is_lent) Animations().FadeFromTo(dot, 255, 120, true, -1, 0.5f);
    }
}

// Opens the locks of the new items one after the other, while the guard is held.
void UpgradeTab::UnlockNextNewItem() const {
    constexpr int kLockSprings = 29;
    constexpr float kPause = 0.5f, kUntilBurst = 0.4f;
    const KitchenUpgrades items(*Chapter(), tab_);
    // Leans on items giving an empty item when New finds none; the empty item then ends the chain.
    const KitchenUpgrade item = items[items.New()];
    Widget* cell = item ? Cell(item.id()) : nullptr;
    if (!cell) return parts().guard.Release(ChapterGuard::kNewItem);
    // Held again for each item, so there is no gap between two locks.
    parts().guard.Hold(ChapterGuard::kNewItem);
    After(kPause, [=, this] {
        ScrollMoves::ScrollToItem(list(), cell, false);
        Node* lock = Find(cell, "Image_lock");
        lock->Hide();
        // Has to come before the next round, or New would find this item again and its lock would
        // open without end.
        item.MarkSeen();
        // The lock is hidden by now but still gives the place for the burst.
        After(kUntilBurst, [lock] { ShowUnlockBurst(MiddleOf(lock)); });
        // The next lock starts when this effect has played. The refresh before it shows the icon,
        // as the item is no longer new.
        Armature* effect = PlayOnce(node(), kLockSprings, lock, WhileOnTab([this] {
                                        RefreshCells();
                                        UnlockNextNewItem();
                                    }));
        const ImageView* icon = Find<ImageView>(cell, "Image_icon");
        // The effect gets a sprite of its own with the item's picture, in the size the icon has in
        // the cell.
        const Ref<Sprite> picture = Make<Sprite>(icon->File());
        picture->SetSize(icon->Size());
        AnimationTools::SharedAnimationTools()->ChangeBoneSkin(effect, "gift_icon", picture);
    });
}
