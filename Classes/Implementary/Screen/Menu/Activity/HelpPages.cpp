/*
 * Binds closing to the pages and turning to the arrows, opens the wanted page, and then redraws
 * the dots from the page view's state on each turn.
 */
#include "Implementary/Screen/Menu/Activity/HelpPages.h"

#include <string>

#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

namespace {

void ShowDots(Node* panel, const PageView& pages) {
    constexpr int kDotOn = 20496, kDotOff = 20497;
    // Pages count from 0 but dots from 1, so page 0 lights "Image_dot_1".
    for (int page = 0; page < pages.Pages(); ++page)
        ViewImages::RefreshImageResId(Find<ImageView>(panel, "Image_dot_" + std::to_string(page + 1)),
                                      page == pages.CurrentPage() ? kDotOn : kDotOff);
}

}  // namespace

void HelpPages::Show(Node* panel, PageView* pages, int page, const Callback& close) {
    for (int each = 0; each < pages->Pages(); ++each) {
        pages->Page(each)->SetTouchOn(true);
        ClickListeners::AddTouchListenerNormal(pages->Page(each), close, false);
    }
    ClickListeners::AddTouchListener(Find<Widget>(panel, "Image_left"),
                                     [pages] { pages->ScrollToPage(pages->CurrentPage() - 1); });
    ClickListeners::AddTouchListener(Find<Widget>(panel, "Image_right"),
                                     [pages] { pages->ScrollToPage(pages->CurrentPage() + 1); });
    // Laid out first, so that the jump has placed pages to go by.
    pages->LayOutNow();
    pages->JumpToPage(page);
    // Set after the jump, so the first dots are drawn by the direct call below.
    pages->on_turn = [panel](PageView* turned) { ShowDots(panel, *turned); };
    ShowDots(panel, *pages);
}
