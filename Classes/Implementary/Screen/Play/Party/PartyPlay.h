// Tells where the level being played stands in its party. Asks the level itself: the party's progress may
// have changed before the result shows, since a win moves it on, and a loss may set it back.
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
