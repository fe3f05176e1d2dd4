// What a kind of event does when the game asks: a level is won or left, its progress grows or is lost, or the
// player arrives on the map.
//
// The defaults follow the kind's row in ActivityKinds. A kind with code of its own has one file below Rules,
// which no list names:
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

// The moments at which an event may pop up on the map, in their order. Within one, the kinds come in the
// order of their rows.
enum class Arrival {
    CutOff,    // the game ended in the middle of its menu
    Parties,   // parties with a ranking that are over
    Progress,  // what the last level has changed; rewards come before, for all kinds
    Ends,      // final standings, and what else is due
    Matches,   // after the events that begin
    Contests   // the player has moved up
};

// The player is about to leave a level before its end.
struct Leaving {
    Continuations then;  // `next` stays, `finish` leaves
    bool has_failed = false, from_pause = false;

    bool Leave() const;  // without a question; true
    bool Ask(ActivityReason reason, ActivityInfo* event, EViewId menu = ActivityMenu::kDetainment) const;
    bool AskForEvents() const;  // for all that ordinary levels count for
};

class EventRules {
public:
    explicit EventRules(EActivityType kind) : kind_(kind) {}
    virtual ~EventRules() = default;
    static const EventRules& Of(EActivityType kind);

    // The event of this kind that counts progress; else none.
    virtual ActivityInfo* Event() const;
    // The same for the chapter screen: one that needs a match has found it.
    virtual ActivityInfo* ShownEvent() const { return Event(); }

    // It was started, and its menu or its card on the notice board shows it for the first time. False: its
    // menu can't open yet.
    virtual bool OnBegin(ActivityInfo&) const { return true; }

    // Towards the next objective.
    virtual EventStanding StandingAt(const ActivityInfo& event, int progress) const;

    // --- The level being played, or just won
    virtual void OnStart() const {}                               // it begins
    virtual bool WantsMarkedLevel() const;                        // the chapter screen marks one for it
    virtual bool CountsLevel() const;                             // by the row's `levels`
    virtual bool IsBesideResult() const { return ShownEvent(); }  // if it has a place there
    int CollectedGoods() const;                                   // of a running event that counts them
    int GoodsAtStake() const;                                     // those that a win would still be paid for
    virtual void BeforeWin() const {}  // while the level still knows how often it failed
    virtual void OnWin() const;        // adds one, or the goods
    // It has boosters of its own for that level, so that the free one isn't offered. `at_start`: it would be
    // by itself, as the level starts.
    virtual bool LendsBoosters(const LevelInfo&, bool /*at_start*/) const { return false; }

    // --- What else changes with its progress, in the same write
    virtual void OnGain(ActivityInfo&, int /*amount*/) const {}
    virtual void OnLoss(ActivityInfo&, int /*before*/) const {}
    virtual void OnLevelPastEnd(ActivityInfo&) const {}  // won in a party that takes no more

    // --- Leaving it. Those at stake stand together in one question, and are then given up.
    virtual bool IsAtStake() const { return false; }
    virtual void GiveUp() const {}
    // Others ask by themselves, and so does who is alone at stake. True: a question is open, or the player
    // has left.
    virtual bool OnLeaving(const Leaving&) const { return false; }

    // Its menu opens by itself for a reward that is due. `is_last`: no further one can be reached.
    virtual bool OffersReward(bool is_last) const { return false; }

    // --- On the map. True: a menu is open, and will run one of the ways.
    virtual bool OnArrival(Arrival, const Continuations&) const { return false; }

    // --- What others show of it
    struct TimeShown {
        std::string left;
        float next_secs;  // until the text changes
    };
    virtual TimeShown TimeLeft(const ActivityInfo& event) const;
    // One that grows with it; 0: the event's icon.
    virtual int PictureAt(const ActivityInfo&, int /*progress*/) const { return 0; }
    virtual int StakePicture(const ActivityInfo& event) const;  // what a party's level puts at risk

    const char* name() const { return name_; }  // in the log
    using Maker = std::unique_ptr<EventRules> (*)(EActivityType kind);
    static bool Register(const char* name, KindSet kinds, Maker make);

protected:
    bool LosesProgress() const;  // by leaving this level now
    // None without its menu: then nothing of the event may change either.
    ActivityInfo* Showable(EViewId menu = 0) const;

    const EActivityType kind_;

private:
    const char* name_ = "EventRules";
};

#define REGISTER_EVENT_RULES(Class, ...)                         \
    static const bool Class##_registered = EventRules::Register( \
        #Class, {__VA_ARGS__},                                   \
        [](EActivityType kind) -> std::unique_ptr<EventRules> { return std::make_unique<Class>(kind); });
