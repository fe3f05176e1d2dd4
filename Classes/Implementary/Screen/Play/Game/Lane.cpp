/*
 * Finds the nodes of a lane in its layout, works out its places, and clones panels onto them from
 * a hidden pattern. BindHatch sets the pattern, the exits and a single place; BindCounter builds
 * on it and then replaces the places with the numbered nodes.
 */
#include "Implementary/Screen/Play/Game/Lane.h"

#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Log.h"

void Lane::BindHatch(Node* lane, std::string_view pattern_name) {
    node = lane;
    WidgetLookup::Bind(
        lane, {{pattern_name, pattern}, {"Node_left_initial_pos", left}, {"Node_right_initial_pos", right}});
    // The remaining places become null, so NewPanel returns null for them.
    places = {pattern};
    SetShown(pattern, false);
}

void Lane::BindCounter(Node* lane, float first_shift) {
    BindHatch(lane, "Panel_template");
    for (int i = 0; i < kMissionPositions; ++i) {
        places[i] = WidgetLookup::GetChild<Node>(lane, "Node_pos" + std::to_string(i + 1));
        Shift(places[i], i, first_shift);
    }
}

void Lane::Shift(Node* node, EFoodMissionPosType pos, float first_shift) {
    constexpr float kShiftPerPlace = -25;
    // With a `first_shift` of 0, position 0 stays, position 1 moves 25 to the left and position 3
    // moves 75. The shift is relative, so a second call moves the node again.
    if (node) node->SetX(node->Position().x + first_shift + kShiftPerPlace * static_cast<float>(pos));
}

Node* Lane::Place(EFoodMissionPosType pos) const {
    if (pos >= 0 && pos < kMissionPositions) return places[pos];
    LogFault("the counter has no position %d", pos);
    return nullptr;
}

Node* Lane::NewPanel(EFoodMissionPosType pos) const {
    const Node* place = Place(pos);
    if (!pattern || !place) return nullptr;
    const Ref<Node> panel = pattern->Clone();
    panel->SetName("Panel_pos" + std::to_string(pos + 1));
    panel->SetPosition(place->Position());
    // The clone is hidden like its pattern.
    panel->Show();
    node->AddChild(panel);
    return panel.get();
}

Vec2 Lane::Exit(bool to_right) const {
    const Node* door = to_right ? right : left;
    return door ? door->Position() : Vec2{};
}
