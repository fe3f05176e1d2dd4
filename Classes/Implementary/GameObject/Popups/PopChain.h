// Runs pop-ups one after the other. A chain is a list of stages, a stage a list of checks.
//
// A check returns true if it has opened a view and handed it one of its continuations. The chain goes on
// exactly once, even if a check calls back at once, twice, or after returning false. It ends with its screen;
// later calls are ignored.
#pragma once

#include <functional>
#include <vector>

#include "Core/Continuations.h"

struct PopCheck {
    const char* name;
    std::function<bool(const Continuations&)> ask;
    bool is_queue = false;  // asked again after it has shown; others show once in a chain
};

struct PopStage {
    const char* name;
    std::vector<PopCheck> checks;
    bool repeats = true;  // after a pop-up it begins anew; else the first pop-up ends it
    bool capped = false;  // left out once the player has seen enough offers
    bool counts = false;  // its pop-ups are offers
};

// Counts the offers that have popped up by themselves since the player arrived on the map.
class PopCap {
public:
    void ResetCurPopNum() { cur_pop_num_ = 0; }
    bool IsCurPopNumMax() const { return cur_pop_num_ >= kMost; }
    int GetCanPopNum() const { return IsCurPopNumMax() ? 0 : kMost - cur_pop_num_; }
    bool CountCurPopNum(int num) { return cur_pop_num_ += num, IsCurPopNumMax(); }

private:
    static constexpr int kMost = 2;
    int cur_pop_num_ = 0;
};

// `ends.next` runs after the last stage, `ends.finish` when a pop-up leads elsewhere.
void RunPopChain(std::vector<PopStage> stages, PopCap& cap, Continuations ends);
