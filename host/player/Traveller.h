// The automatic player outside the kitchen: it runs its errands through real touches, pays no money, watches
// no video, waits for the content that it needs, and closes whatever else pops up.
#pragma once

#include <functional>
#include <string>

#include "host/player/Errand.h"

class Node;
class Session;

class Traveller {
public:
    explicit Traveller(Session& session) : session_(session) {}

    // Goes on from any screen until a level runs, or nothing is left to play (`done()`). Returns what went
    // wrong.
    std::string GoToLevel(const LevelInfo* stuck);
    void ClearTheWay(int tries);  // closes a pop-up; after a dozen failed `tries` by other means, too
    // Goes on until a level runs, the map shows without pop-ups, or `is_there` holds. Returns what went
    // wrong.
    std::string Settle(const std::function<bool()>& is_there = {});
    static bool LevelRuns();
    bool done() const { return done_; }
    const Errand& errand() const { return errand_; }  // the latest errand
    int upgrades() const { return upgrades_; }        // bought so far

private:
    bool Pursue();  // does the errand's next step; false if it found none
    bool PursueOnChapterScreen();
    bool FetchContent();
    bool FollowTutorial();
    bool Approach(const Node* target);

    Session& session_;
    Errand errand_;
    std::string last_deed_;
    int upgrades_ = 0;
    int waits_ = 0;  // for downloads, on the way to this level
    bool done_ = false;
};
