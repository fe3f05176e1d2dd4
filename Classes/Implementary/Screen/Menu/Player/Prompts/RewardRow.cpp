/*
 * Rebuilds the reward list from one pattern cell, makes the list as wide as its content up to a
 * limit, and lets a longer row scroll once.
 */
#include "Implementary/Screen/Menu/Player/Prompts/RewardRow.h"

#include <algorithm>

#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ScrollView.h"

void ShowRewardRow(Node* board, const Goods& goods) {
    constexpr float kMostInSight = 4.6f;  // a cell cut off at the edge shows that there are more
    constexpr float kBeforeScroll = 0.5f, kScrollSecs = 0.5f;
    ListView* row = Find<ListView>(board, "ListView_reward");
    const Widget* pattern = Find<Widget>(board, "Image_icon_template");
    if (!row || !pattern) return;
    // A scroll still waiting from an earlier call would otherwise run on the new cells.
    row->StopAllActions();
    row->RemoveItems();
    const RewardIcons icons = IconsOf(goods);
    for (const auto& icon : icons) {
        const Ref<Node> item = pattern->Clone();
        item->Show();
        FillRewardCell(Find(item.get(), "Image_gem"), icon);
        row->AddChild(item);
    }
    const auto count = static_cast<float>(icons.size());
    // Three icons make the row 3 cells wide; seven make it 4.6 cells wide, and it scrolls.
    row->SetSize({pattern->Size().x * std::min(count, kMostInSight), row->Size().y});
    if (count <= kMostInSight) return;
    // Starting away from {0, 0} gives the later scroll a distance to travel, and it ends at the
    // row's start.
    row->JumpTo({100, 0});
    ViewDelays::DelayTimeFunc(
        kBeforeScroll,
        [=] {
            row->ScrollTo({0, 0}, kScrollSecs, false);
        },
        row);
}
