/*
 * Shows on the two upgrade tabs where the selected level needs an upgrade. The constructor hangs a
 * named arrow on both tabs, and Refresh finds it by that name. Refresh may also show one bubble,
 * which holds the chapter guard until HideTips releases it after a moment or on an earlier call.
 */
#include "Implementary/Screen/Menu/Map/Chapter/TabMarks.h"

#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterGuard.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Node.h"

namespace {

enum { kArrowComes = 97, kArrowBobs };
constexpr char kArrow[] = "up_ani";
// Machines come first, because only one tab gets the bubble.
constexpr EChapterInfoSubType kTabs[] = {EChapterInfoSubType_Machine, EChapterInfoSubType_BaseFood};

}  // namespace

TabMarks::TabMarks(GameChapterView& view) : ChapterPart(view) {
    // If an arrow can't be made, the tab goes without, and Refresh copes with its absence.
    for (const EChapterInfoSubType tab : kTabs)
        if (Skeleton* arrow = SpineTools::SharedSpineTools()->AddAnimation(
                kArrowComes, Find(view.GetMenuIcon(tab), "Image_mark/Node_ani")))
            arrow->SetName(kArrow);
}

void TabMarks::Refresh() {
    if (!Chapter()) return;
    for (const EChapterInfoSubType tab : kTabs) {
        // Needed gives the index of an item, so 0 is a hit and a negative number means none.
        const bool is_needed = KitchenUpgrades(*Chapter(), tab).Needed() >= 0;
        Node* mark = Find(view_.GetMenuIcon(tab), "Image_mark");
        mark->SetVisible(is_needed);
        if (!is_needed) continue;
        // The arrow is hidden until it has played for the first time.
        if (Skeleton* arrow = Find(mark, "Node_ani")->ChildAs<Skeleton>(kArrow); arrow && !arrow->Visible())
            SpineTools::SharedSpineTools()->PlayAnimation(arrow, kArrowComes, kArrowBobs, -1);
        // The flag is set as soon as a bubble appears, so when both tabs need an upgrade, the food
        // tab finds it set and gets none.
        if (!is_tip_showing_ && Strategies().CanHandleStrategyTag(StrategyId::kUpgradeTip, false, false))
            RefreshChapterUpgradeTip(tab);
    }
}

void TabMarks::RefreshChapterUpgradeTip(EChapterInfoSubType tab) {
    constexpr float kTipSecs = 1.5f;
    is_tip_showing_ = true;
    // Must be matched by the release in HideTips, or the guard would stay held.
    parts().guard.Hold(ChapterGuard::kTip);
    ShowAll(view_.GetMenuBtn(tab), {"Image_tip"});
    Strategies().HandleStrategyTag(StrategyId::kUpgradeTip, {});
    After(kTipSecs, [this] { HideTips(); });
}

void TabMarks::HideTips() {
    is_tip_showing_ = false;
    parts().guard.Release(ChapterGuard::kTip);
    for (const EChapterInfoSubType tab : kTabs) HideAll(view_.GetMenuBtn(tab), {"Image_tip"});
}
