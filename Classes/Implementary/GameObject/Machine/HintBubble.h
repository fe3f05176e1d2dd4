// The bubble over a dish whose toppings can't be seen: it names up to four of them by their icons.
#pragma once

#include "Implementary/GameObject/GameObject.h"

class MainFoodInfo;

class HintBubble : public GameObject {
public:
    explicit HintBubble(Node* panel);     // hidden at first; does nothing if `panel` is null
    void Show(const MainFoodInfo* dish);  // hides the bubble if `dish` is null or has no tips
};
