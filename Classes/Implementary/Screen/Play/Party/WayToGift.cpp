/*
 * Draws a party's bar between two gifts: the fill and the moving marker both follow one clamped
 * share, while the two numbers are written as they are and the ticks are built anew for the span.
 */
#include "Implementary/Screen/Play/Party/WayToGift.h"

#include <algorithm>
#include <string>

#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

// Ticks stand between the levels; only some tracks have them.
void ShowTicks(Node* track, int levels) {
    const Node* pattern = WidgetLookup::GetChild<Node>(track, "Image_tick", false);
    if (!pattern) return;
    Node* ticks = Find(track, "Node_ticks");
    // The old ticks go first, since a later call would otherwise add its own on top of them.
    ticks->RemoveAllChildren();
    for (int level = 1; level < levels; ++level) {
        const Ref<Node> tick = pattern->Clone();
        tick->Show();
        tick->SetX(track->Size().x * static_cast<float>(level) / static_cast<float>(levels));
        ticks->AddChild(tick);
    }
}

}  // namespace

void ShowWayToGift(Node* track, const GiftWay& way) {
    const int levels = way.to - way.from;
    // With from 10, to 15 and at 12 the share is 2 / 5 = 0.4, or 40 percent. An empty or negative
    // span gives 0 instead of a division by zero.
    const float share =
        levels > 0 ? std::clamp(static_cast<float>(way.at - way.from) / static_cast<float>(levels), 0.f, 1.f)
                   : 0;
    Find<LoadingBar>(track, "LoadingBar_progress")->SetPercent(share * 100);
    Node* won = Find(track, "Image_progress");
    won->SetVisible(share > 0 && share < 1);
    won->SetX(share * track->Size().x);
    ViewTexts::SetText(Find<Text>(won, "Text_num"), std::to_string(way.at));
    ViewTexts::SetText(Find<Text>(track, "Image_gift/Text_num"), std::to_string(way.to));
    ShowTicks(track, levels);
}
