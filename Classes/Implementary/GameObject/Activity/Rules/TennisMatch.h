// The tennis event's match: an hour from its start, against one opponent, who gets stronger with the player's
// wins. What the player serves during the match is the event's progress. The match is stored with the event
// until its result was shown.
#pragma once

#include <algorithm>

class ActivityInfo;
class RewardInfo;

class TennisMatch {
public:
    static constexpr int kSecs = 3600;
    enum Result { kWon, kLost, kDrawn };

    explicit TennisMatch(ActivityInfo& event) : event_(event) {}

    bool CanBegin() const;  // no match is on, and the event lasts for another hour
    void Begin();
    bool IsBegun() const;
    int SecondsLeft() const;
    bool IsOver() const { return IsBegun() && SecondsLeft() <= 0; }
    void CountLevel() const;  // a level that starts within the hour counts in full, a later one not at all
    void End(bool won);       // call it after showing the result; counts a win

    int rival_face() const;  // a picture
    int rival_name() const;  // a text
    int rival_score() const;
    int score() const;
    Result GetResult() const;

    int strength() const { return std::min(wins(), 2); }
    const RewardInfo* Prize() const;  // of this match; null if the row has no prizes

private:
    int wins() const;
    int Stored(int index) const;

    ActivityInfo& event_;
};
