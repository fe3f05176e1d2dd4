/*
 * Fills a ready-made panel with the icons of a dish's tips and fits its width to them. Show can be
 * called again for another dish: it sets each icon anew, then the panel's size, then the
 * positions.
 */
#include "Implementary/GameObject/Machine/HintBubble.h"

#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/GameObject/Machine/Kitchen.h"
#include "Implementary/GameObject/MakingFood/Plate.h"
#include "engine/widgets/ImageView.h"

HintBubble::HintBubble(Node* panel) {
    constexpr int kOverClock = 999;
    if (panel) panel->SetOrder(kOverClock);
    InitObj(panel);
    SetVisible(false);
}

void HintBubble::Show(const MainFoodInfo* dish) {
    constexpr float kGap = 4;
    std::vector<int> tips;
    if (dish && node()) dish->CollectBubbleTipsIds(tips);
    SetVisible(!tips.empty());
    if (tips.empty()) return;

    const std::vector<ImageView*> icons = LayerImages(node());
    float edge = kGap;
    std::vector<float> places;
    for (size_t i = 0; i < icons.size(); ++i) {
        // Icons beyond the tips, or whose food isn't found, get no picture and are hidden.
        const BaseFoodInfo* food = i < tips.size() ? Kitchen::Food(tips[i]) : nullptr;
        Kitchen::ShowPicture(icons[i], food ? food->GetCurIconRes() : nullptr);
        const float width = icons[i]->Size().x * icons[i]->Scale().x;
        places.push_back(edge + width / 2);
        // Only visible icons take up room. Two of width 40 get their centres at 24 and 68, and the
        // panel becomes 96 wide.
        if (icons[i]->Visible()) edge += width + kGap;
    }
    node()->SetSize({edge + kGap, node()->Size().y});  // resized first, since that moves the icons
    for (size_t i = 0; i < icons.size(); ++i) icons[i]->SetX(places[i]);
}
