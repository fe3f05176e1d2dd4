// What stands between the title and the game: tables, the player's records, and all lists of them. One step
// for each frame or so, so that the title stays alive.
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
    void Cancel();  // what is done stays done

private:
    using Work = std::function<std::string()>;  // answers what it did, for developers

    // Delays add up since the last `reset`, and count from now.
    void Step(const char* name, Work work, bool reset = false);
    std::string ListSteps();
    std::string InitializeGameList(float waited);
    void Leave(int screen);

    HomepageView& title_;
    Node* clock_;  // the steps are its actions
    Text* log_;
    int steps_ = 0;
    float delay_ = 0;
};
