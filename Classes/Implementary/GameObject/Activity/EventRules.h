// What a kind of event does when the game asks: a level is won or left, its progress grows or is lost, or the
// player arrives on the map.
//
// The defaults follow the kind's row in ActivityKinds. A kind with code of its own has one file in Rules/,
// which registers itself:
//
//     class MagicRules : public EventRules {
//         using EventRules::EventRules;
//         bool OnArrival(Arrival at, const Continuations& ways) const override { ... }
//     };
//     REGISTER_EVENT_RULES(MagicRules, ActivityType::kMagic)
#pragma once

#include <memory>
#include <string>

#include "Core/Continuations.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"

// The moments at which an event may pop up on the map, in their order. At each moment, the kinds come in the
// order of their rows in ActivityKinds.cpp.
enum class Arrival {
    CutOff,    // the game was closed in the middle of the event's menu
    Parties,   // parties with a ranking that are over
    Progress,  // what the last level has changed; due rewards of all kinds were shown before
    Ends,      // final standings, results and rewards that are due
    Matches,   // matches in progress; new events were shown before
    Contests   // the player has moved up
};

// The player is about to leave a level before its end.
struct Leaving {
    Continuations then;  // `next` stays, `finish` leaves
    bool has_failed = false, from_pause = false;

    bool Leave() const;  // leaves without a question; always true
    bool Ask(ActivityReason reason, ActivityInfo* event, EViewId menu = ActivityMenu::kDetainment) const;
    bool AskForEvents() const;  // asks about all events for which ordinary levels count
};

class EventRules {
public:
    explicit EventRules(EActivityType kind) : kind_(kind) {}
    virtual ~EventRules() = default;
    static const EventRules& Of(EActivityType kind);

    // The event of this kind that counts progress, or null.
    virtual ActivityInfo* Event() const;
    // The event to show on the chapter screen; null as long as it still waits for a match.
    virtual ActivityInfo* ShownEvent() const { return Event(); }

    // Called when the event has started, before its menu or its card on the notice board first shows it.
    // False: the menu can't open yet.
    virtual bool OnBegin(ActivityInfo&) const { return true; }

    // The progress towards the next objective.
    virtual EventStanding StandingAt(const ActivityInfo& event, int progress) const;

    // --- The level being played, or just won
    virtual void OnStart() const {}         // the level begins
    virtual bool WantsMarkedLevel() const;  // the chapter screen marks a level for the event
    virtual bool CountsLevel() const;       // whether the level counts, as ActivityKind::levels asks
    virtual bool IsBesideResult() const { return ShownEvent(); }  // shown beside the result
    int CollectedGoods() const;                                   // 0 unless a running event counts them
    int GoodsAtStake() const;          // CollectedGoods(), but 0 if a win would earn nothing
    virtual void BeforeWin() const {}  // before the win resets the level's count of failures
    virtual void OnWin() const;        // adds 1 or the goods to the progress
    // Whether the event lends boosters for the level: then no free booster is offered. `at_start`: the offer
    // would open by itself as the level starts.
    virtual bool LendsBoosters(const LevelInfo&, bool /*at_start*/) const { return false; }

    // --- What else changes with the event's progress. All is saved in one write.
    virtual void OnGain(ActivityInfo&, int /*amount*/) const {}
    virtual void OnLoss(ActivityInfo&, int /*before*/) const {}
    virtual void OnLevelPastEnd(ActivityInfo&) const {}  // a level was won after the party's last objective

    // --- Leaving the level. One question names all events at stake. GiveUp follows if the player leaves.
    virtual bool IsAtStake() const { return false; }
    virtual void GiveUp() const {}
    // Asks the event's own question. Called if no other event is at stake, or if IsAtStake is false for this
    // one. True: the question is open, or the player has left.
    virtual bool OnLeaving(const Leaving&) const { return false; }

    // Whether the event's menu opens by itself for a reward that is due. `is_last`: no further reward can be
    // reached.
    virtual bool OffersReward(bool is_last) const { return false; }

    // --- On the map. True: a menu is open, and will run one of the continuations.
    virtual bool OnArrival(Arrival, const Continuations&) const { return false; }

    // --- What other screens show of the event
    struct TimeShown {
        std::string left;
        float next_secs;  // until `left` changes
    };
    virtual TimeShown TimeLeft(const ActivityInfo& event) const;
    // A picture that changes with the progress; 0: the event's icon.
    virtual int PictureAt(const ActivityInfo&, int /*progress*/) const { return 0; }
    virtual int StakePicture(const ActivityInfo& event) const;  // what a party's level puts at risk

    const char* name() const { return name_; }  // in the log
    using Maker = std::unique_ptr<EventRules> (*)(EActivityType kind);
    static bool Register(const char* name, KindSet kinds, Maker make);

protected:
    bool LosesProgress() const;  // by leaving this level now
    // Event(), or null if its menu is missing: without the menu, nothing of the event may change.
    ActivityInfo* Showable(EViewId menu = 0) const;

    const EActivityType kind_;

private:
    const char* name_ = "EventRules";
};

#define REGISTER_EVENT_RULES(Class, ...)                         \
    static const bool Class##_registered = EventRules::Register( \
        #Class, {__VA_ARGS__},                                   \
        [](EActivityType kind) -> std::unique_ptr<EventRules> { return std::make_unique<Class>(kind); });
