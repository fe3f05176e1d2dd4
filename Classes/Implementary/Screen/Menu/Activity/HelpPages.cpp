#include "Implementary/Screen/Menu/Activity/HelpPages.h"

#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"

namespace {

void ShowDots(Node* panel, int page) {
    constexpr int kDotOn = 20496, kDotOff = 20497;
    ViewImages::RefreshImageResId(Find<ImageView>(panel, "Image_dot_1"), page == 0 ? kDotOn : kDotOff);
    ViewImages::RefreshImageResId(Find<ImageView>(panel, "Image_dot_2"), page == 1 ? kDotOn : kDotOff);
}

}  // namespace

void HelpPages::Show(Node* panel, PageView* pages, int page, const Callback& close) {
    for (int each = 0; each < pages->Pages(); ++each)
        ClickListeners::AddTouchListenerNormal(pages->Page(each), close, false);
    ClickListeners::AddTouchListener(Find<Widget>(panel, "Image_left"), [pages] { pages->ScrollToPage(0); });
    ClickListeners::AddTouchListener(Find<Widget>(panel, "Image_right"), [pages] { pages->ScrollToPage(1); });
    pages->LayOutNow();
    pages->JumpToPage(page);
    pages->on_turn = [panel](PageView* turned) { ShowDots(panel, turned->CurrentPage()); };
    ShowDots(panel, page);
}
