// The revenue page, to try milestones and attribution without real ads and purchases.
#include <string>
#include <vector>

#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Dynamic/Growth/RevenueStatisticsList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"
#include "Implementary/Screen/Menu/Develop/DevPages.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Platform/AnalyticController.h"
#include "Platform/QORAnalytics.h"
#include "engine/widgets/Text.h"

namespace {

// One sum at the top of the page. The cell's name is given to its widget when it is filled, and is
// how a later tap finds that widget again.
struct Total {
    const char *cell, *caption;
    double (*value)(const RevenueStatisticsList& revenue);
};
const Total kTotals[] = {
    {"ad_revenue", "ad: ", [](const RevenueStatisticsList& all) { return all.ad_revenue(); }},
    {"iap_revenue", "iap: ", [](const RevenueStatisticsList& all) { return all.iap_revenue(); }},
    {"adiap_revenue",
     "adiap: ", [](const RevenueStatisticsList& all) { return all.ad_revenue() + all.iap_revenue(); }}};

void ShowTotal(Widget* cell, const Total& total) {
    ViewTexts::SetText(Find<Text>(cell, "Text_map"),
                       total.caption + std::to_string(total.value(RevenueTotals())));
}

struct Cell {
    std::string caption;
    Callback run;
};

// Imitates the message about a shown ad. The revenue stays a text, as it serves both for the
// caption and in the JSON; the pointer is kept for later taps, so it must be a literal.
Cell Ad(const char* revenue) {
    return {"ad+" + std::string(revenue), [revenue] {
                std::string ad = ZRJSONUtils::ValueMapToJSONString({{"adPlatform", "DEBUG_PLATFORM"},
                                                                    {"adPage", "DEBUG_PAGE"},
                                                                    {"adType", "DEBUG_TYPE"},
                                                                    {"adId", "DEBUG_AD"},
                                                                    {"revenue", revenue}});
                // The event carries a pointer to a local string, which is valid only until this
                // call returns.
                ZREventDispatcher::DispatchEvent("OSTREL_AD_SHOWED", &ad);
            }};
}

// The price is just the caption; the event carries only the purchase's id.
Cell Purchase(const char* price, int purchase) {
    // Mutable, because the event is given a non-const pointer to the closure's own copy of the id.
    return {"iap+" + std::string(price),
            [purchase]() mutable { ZREventDispatcher::DispatchEvent("PURCHASE_SUCCESS", &purchase); }};
}

Cell Taichi(const char* event, double revenue) {
    return {"Ad_Impression_Revenue", [=] { QORAnalytics::PushFirebaseAdDataForTaichi(event, revenue); }};
}

// Events with consecutive ids from `first`. Each adds an end of its own to the caption.
struct Attribution {
    // Common start of the captions; the end at place i belongs to the id first + i, so the order
    // of the ends matters.
    const char* caption;
    int first;
    std::vector<const char*> ends;
};

std::vector<Cell> Cells() {
    std::vector<Cell> cells{Ad("0.002"),         Ad("0.005"),         Ad("0.01"),
                            Purchase("0.99", 1), Purchase("1.99", 7), Purchase("4.99", 2)};
    // Shared by four groups of 8 ids each, which follow one another without a gap: 660 to 667, 668
    // to 675, 676 to 683 and 684 to 691.
    const std::vector<const char*> steps{"05", "10", "15", "20", "25", "30", "40", "50"};
    // For "48TOP_AD" the third end, "15", gives the caption "Adjust:48TOP_AD15" and the id 660 + 2
    // = 662. "AD0" takes two groups because 653 is skipped: the first covers 650 to 652, the
    // second 654 to 659.
    for (const Attribution& group :
         {Attribution{"AD0", 650, {"09", "05", "07"}},
          Attribution{"AD0", 654, {"06", "01", "15", "17", "20", "24"}}, Attribution{"48TOP_AD", 660, steps},
          Attribution{"48TOP_ADIAP", 668, steps}, Attribution{"24TOP_AD", 676, steps},
          Attribution{"24TOP_ADIAP", 684, steps}})
        for (int i = 0; i < static_cast<int>(group.ends.size()); ++i)
            cells.push_back({std::string("Adjust:") + group.caption + group.ends[i], [id = group.first + i] {
                                 // Looked up by id on each tap; an id that the table lacks makes
                                 // the tap do nothing.
                                 const AttributionEvent* event =
                                     GrowthAdjustEventTbl::SharedGrowthAdjustEventTbl()->growth_adjust_event(
                                         id);
                                 if (event)
                                     AnalyticController::SharedAnalyticController()->AnalyticForAdjust(
                                         event->event_code());
                             }});
    cells.push_back(Taichi("Ad_Impression_Revenue", 0.001));
    cells.push_back(Taichi("Total_Ads_Revenue_001", 0.01));
    return cells;
}

}  // namespace

DevPage DevPages::Revenue() {
    const std::vector<Cell> cells = Cells();
    // The totals take the first 3 places, so index 3 is cells[0].
    constexpr int kFirst = std::size(kTotals);
    const auto fill = [cells](int index, Widget* widget) {
        if (index < kFirst) {
            // Every total needs its own name, since all cells come from the same template and
            // couldn't be told apart otherwise.
            widget->SetName(kTotals[index].cell);
            return ShowTotal(widget, kTotals[index]);
        }
        const Cell& cell = cells[index - kFirst];
        ViewTexts::SetText(Find<Text>(widget, "Text_map"), cell.caption);
        // The action runs first, so that the totals are read after the event was dispatched. They
        // are looked up among the siblings of the tapped cell, which works because cells in
        // columns are filled once and keep their names.
        ClickListeners::AddTouchListener(widget, [run = cell.run, widget] {
            run();
            for (const Total& total : kTotals) ShowTotal(Find<Widget>(widget->Parent(), total.cell), total);
        });
    };
    return {.row = "Panel_MapListItemTemplate",
            .count = kFirst + static_cast<int>(cells.size()),
            .fill = fill,
            .in_columns = true};
}
