// Where the level being played stands in its party. A won level is booked before its result shows, and a lost
// one may have cost levels already: so this comes from the level itself, not from the party's progress.
#pragma once

class ActivityInfo;
class ChapterInfo;
class RewardInfo;

struct PartyPlay {
    ActivityInfo* party = nullptr;  // null if no party is being played, or the table no longer lists it
    ChapterInfo* chapter = nullptr;
    int level = 0;                       // its index in the chapter
    int group = 0, first = 0, size = 0;  // of the group of levels that leads to the next gift
    bool is_won = false;
    bool is_endless = false;  // a level beyond the last one of its party
    bool is_extra = false;    // an extra chance, for a piece of the photo

    static PartyPlay Now();
    int LevelsWon() const { return level + is_won; }
    bool IsInBranch() const;
    RewardInfo* Gift() const;  // null once the gift is taken
};
