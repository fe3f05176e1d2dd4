// Loads what the game needs after the title: tables, the player's records, and the lists made of them. One
// step for each frame or so, so that the title doesn't freeze.
#pragma once

#include <functional>
#include <string>

class HomepageView;
class Node;
class Text;

class StartSteps {
public:
    StartSteps(HomepageView& title, Node* root);

    void GameSteps();
    void Cancel();  // steps already done aren't undone

private:
    using Work = std::function<std::string()>;  // answers what it did, for developers

    // Each step runs a little later than the one before. `reset` starts again from the shortest delay.
    void Step(const char* name, Work work, bool reset = false);
    std::string ListSteps();
    std::string InitializeGameList(float waited);
    void Leave(int screen);

    HomepageView& title_;
    Node* clock_;  // runs the steps as its actions
    Text* log_;
    int steps_ = 0;
    float delay_ = 0;
};
