// The row in which the boards of orders, or the guests, stand and walk: a node of the layout with a pattern
// for their panels, and a way out at each side.
#pragma once

#include <array>
#include <string_view>

#include "Implementary/GameObject/Level/LevelStage.h"

struct Lane {
    void BindCounter(Node* lane, float first_shift);  // with a place for each position
    // Binds a lane with one place only, where the pattern stands.
    void BindHatch(Node* lane, std::string_view pattern_name);
    // Moves `node` to where it is shown: layouts draw the four places further apart.
    static void Shift(Node* node, EFoodMissionPosType pos, float first_shift = 0);

    Node* Place(EFoodMissionPosType pos) const;
    Node* NewPanel(EFoodMissionPosType pos) const;
    Vec2 Exit(bool right) const;

    Node *node = nullptr, *pattern = nullptr, *left = nullptr, *right = nullptr;
    std::array<Node*, kMissionPositions> places{};
};
