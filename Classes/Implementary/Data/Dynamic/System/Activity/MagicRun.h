// A run of the magic boxes: thirty rounds of four boxes, behind one of which a clown may wait. He keeps all
// prizes unless the player pays to play on.
//
// The event stores the run, but not the boxes of the current round: a restart draws them again.
//     custom_data2_      the round; 0: no run
//     custom_data4_      the clown's chance in the last round won, in percent
//     reward_got_count_  1: all rounds are won
//     custom_data_       1: the free chance to play on is used up
//     day_pop_count      the clown's box; -1: none
//     is_continue_       the player goes on although the clown came
//     custom_list2       the prizes so far
//     time_stamp         when the player joined for free, in seconds since 1970; 0: not yet
#pragma once

#include <array>
#include <vector>

#include "engine/base/Object.h"

class ActivityInfo;

class MagicRun {
public:
    static constexpr int kRounds = 30, kBoxes = 4, kNone = -1;

    explicit MagicRun(ActivityInfo* event);
    ~MagicRun();

    int round() const;  // 0: no run
    bool IsOn() const { return round() > 0; }
    bool IsWon() const;  // all rounds: only the grand prize is left to take
    int clown_box() const;
    bool HasClown() const { return IsOn() && clown_box() != kNone; }
    bool PlaysOn() const;
    const std::vector<int>& prizes() const;
    std::vector<int> AllPrizes() const;  // with the grand prize, once it is won
    static int GrandPrize();             // a reward; 0: none

    // --- Once in each life of the event it is free to join, and to play on.
    bool IsJoinFree() const;
    bool IsPlayingOnFree() const;
    static int JoinGems();
    int PlayOnGems() const;
    void Join(bool for_free);  // the caller takes the gems, in the same Settings::Batch
    void PlayOn(bool for_free);

    // --- A round
    using Boxes = std::array<int, kBoxes>;  // rewards; 0: the clown, or nothing
    Boxes Draw(int box);                    // begins a round by opening `box`; a clown in it is stored
    Boxes DrawBesideClown() const;          // after a restart: the clown keeps his box
    void Win(int reward);                   // on to the next round
    void End();                             // call it when the prizes are paid or lost

private:
    int ClownChance();  // percent

    Ref<ActivityInfo> event_;
    int chance_ = 0;  // the clown's chance in this round
    // The round from which the clown's chance rises: the one after his last visit. On purpose, a restart
    // forgets it.
    int rises_from_ = 0;
};
