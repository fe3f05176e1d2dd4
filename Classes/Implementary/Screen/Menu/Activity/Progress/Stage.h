// What the menus of events that grow with ordinary levels share.
#pragma once

#include <string>

class ActivityInfo;
class Node;
class PopupView;

// Widgets that stand in a row are named from 1.
inline std::string Numbered(const char* name, int index) { return name + std::to_string(index + 1); }

// The two halves of the lamps around a stage shine in turn, while it shows.
void ShineLamps(Node* stage);

// A bar with up to three rewards, the kit part "reward-track": each has an equal share of it.
class RewardTrack {
public:
    void Bind(Node* track);
    void Show(const ActivityInfo& event) const;
    Node* box(int reward) const;
    // What is in a reward, over its box; a second call hides that again.
    void ToggleTip(const ActivityInfo& event, int reward) const;

private:
    Node *track_ = nullptr, *tip_ = nullptr;  // owned by the layout
};
