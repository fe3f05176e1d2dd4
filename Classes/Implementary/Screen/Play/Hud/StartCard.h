// The card before a level: the cook names goal, limit and rule, and their icons fly to their places in the
// HUD.
#pragma once

#include <array>

#include "Core/Callback.h"

class ImageView;
class Node;
class StaticRes;
class Text;

class StartCard {
public:
    using Targets = std::array<Node*, 3>;  // of goal, limit and rule; each shows when its icon arrives

    void Bind(Node* root);
    void Reset();
    // `done` runs once: when the first icon has arrived, or after 8 seconds whatever happens.
    void Play(const Targets& targets, Callback done);

private:
    struct Line {
        Node* node = nullptr;
        Text *words = nullptr, *amount = nullptr;
        ImageView* icon = nullptr;
        const StaticRes* picture = nullptr;
        Node* target = nullptr;  // null: the line is left out
    };
    void Fill(const Targets& targets);
    void ShowLines();
    void PopIcons();
    void FlyIcons();
    void HandOver();

    Node *root_ = nullptr, *panel_ = nullptr, *card_ = nullptr, *cook_ = nullptr;
    std::array<Line, 3> lines_;
    Callback done_;
};
