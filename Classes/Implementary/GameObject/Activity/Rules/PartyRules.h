// What parties share. Their levels are their own, so that a warning before leaving comes from the party being
// played, and no other event is asked.
#pragma once

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

class PartyRules : public EventRules {
public:
    using EventRules::EventRules;

    bool OnLeaving(const Leaving& leaving) const override;

    // Also outside of parties. In one that has ended meanwhile, only a gift in reach or a ranking is.
    static bool IsWorthPlayingOn();

    // What the party being played loses by a level that is left or lost, each in one write. A spare heart
    // saves the way to the next gift; that of a lost level goes with its loss, not when the player gives it
    // up. The last one goes with the way.
    static void BookLeaving(bool has_failed);
    static void BookLoss();

protected:
    static ActivityInfo* Played();  // the party
    // After the party's end only the level being played can still complete one.
    static bool IsGiftInReach();
    // Not at the start of a group of levels, where nothing is lost.
    static bool IsInsideGroup();
    // A party with a ranking that is over ends with it. One that has none just ends.
    bool ShowRankAtEnd(const Continuations& ways, bool before_its_end = false) const;
};
