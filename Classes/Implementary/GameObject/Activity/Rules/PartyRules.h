// The rules that parties share. Most parties' levels count for no other event, so only the party being played
// warns before the player leaves a level.
#pragma once

#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/EventRules.h"

class PartyRules : public EventRules {
public:
    using EventRules::EventRules;

    bool OnLeaving(const Leaving& leaving) const override;

    // True outside of parties and while the party runs. After its end, only if it has a ranking, or this
    // level can complete a gift.
    static bool IsWorthPlayingOn();

    // BookLoss takes a heart from the party being played for a lost level, BookLeaving for a level left
    // before its end. Without a spare heart, BookLeaving takes the last heart and the progress towards the
    // next gift, also after a lost level. Each function saves in one write.
    static void BookLeaving(bool has_failed);
    static void BookLoss();

protected:
    static ActivityInfo* Played();  // the party being played
    // Whether a gift can still be won. After the party's end, that's only a gift that this level completes.
    static bool IsGiftInReach();
    // Whether leaving loses progress: at the start of a group of levels it doesn't.
    static bool IsInsideGroup();
    // Opens the ranking of a party that is over. If there's nothing to show, the party just ends.
    bool ShowRankAtEnd(const Continuations& ways, bool before_its_end = false) const;
};
