// Helpers for the menus of events that the player advances in ordinary levels.
#pragma once

#include <string>

class ActivityInfo;
class Node;
class PopupView;

// The name of a widget in a row: index 0 of "Node_gift" is "Node_gift1".
inline std::string Numbered(const char* name, int index) { return name + std::to_string(index + 1); }

// Makes the two halves of the lamps around `stage` shine in turn.
void ShineLamps(Node* stage);

// A bar with up to three rewards at equal distances: the part "reward-track" of the layout kit.
class RewardTrack {
public:
    void Bind(Node* track);
    void Show(const ActivityInfo& event) const;
    Node* box(int reward) const;
    // Shows what a reward holds in a bubble over its box; a second call hides the bubble.
    void ToggleTip(const ActivityInfo& event, int reward) const;

private:
    Node *track_ = nullptr, *tip_ = nullptr;  // owned by the layout
};
