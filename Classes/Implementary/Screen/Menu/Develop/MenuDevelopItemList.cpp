/*
 * Fills the scroll view with the page that EnterList is given. PageOf turns the list into a
 * DevPage, whose row name, count and fill function describe the rows, and whose in_columns flag
 * chooses between one centred column and a grid of three. InitView has to run first: it finds the
 * panel and the scroll view and hides the row templates.
 */
#include "Implementary/Screen/Menu/Develop/MenuDevelopItemList.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/ScrollView.h"

REGISTER_VIEW(MenuDevelopItemList)

namespace {

// A DevList value without a case of its own opens the Adjust events.
DevPage PageOf(DevList list) {
    switch (list) {
        case DevList::OnlineParams:
            return DevPages::OnlineParams();
        case DevList::Revenue:
            return DevPages::Revenue();
        case DevList::Records:
            return DevPages::Records();
        case DevList::Maps:
            return DevPages::Maps();
        default:
            return DevPages::AdjustEvents();
    }
}

}  // namespace

void MenuDevelopItemList::InitView(Node* root) {
    Bind(root, {{"Panel", panel_}, {"Panel/ScrollView", lines_}});
    HideAll(panel_,
            {"Panel_MapListItemTemplate", "Panel_OnlineParamItemTemplate", "Panel_GrowthAdjustEvent"});
    AddTouchListener(Find<Widget>(panel_, "Image_close"), [this] { ExitMenu(); });
}

void MenuDevelopItemList::EnterList(DevList list) {
    if (!lines_) return;
    const DevPage page = PageOf(list);
    auto* row = Find<Widget>(panel_, page.row);
    const float width = lines_->Size().x;
    if (!page.in_columns)
        return InitScrollDynamicItemsList(
            lines_, row,
            {.count = page.count, .fill = page.fill, .gap = 16, .indent = (width - row->Size().x) / 2});
    // With rows 200 wide, the columns take 3 * 200 + 2 * 24 = 648, so a view 1000 wide gets a
    // margin of 176.
    constexpr int kColumns = 3, kGap = 24;
    const float columns = kColumns * row->Size().x + (kColumns - 1) * kGap;
    InitScrollItemsForSubstep(lines_,
                              {.cell = row,
                               .count = page.count,
                               .columns = kColumns,
                               .margin = static_cast<int>((width - columns) / 2),
                               .spacing = {kGap, kGap},
                               .per_step = 12},
                              {.fill = page.fill});
}
