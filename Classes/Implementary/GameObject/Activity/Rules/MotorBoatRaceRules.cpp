// Three races against robots, each over some levels: see MotorBoatRace.
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/EventRules.h"

namespace {

class MotorBoatRaceRules : public EventRules {
    using EventRules::EventRules;

    // Until the race has been matched with its rivals there is nothing to show, so this returns
    // null although the event exists.
    ActivityInfo* ShownEvent() const override {
        ActivityInfo* race = Event();
        return race && race->IsMotorBoatRaceMatched() ? race : nullptr;
    }
    // The standing is that of the current stage, not of the whole event: the levels done in it,
    // out of those it has.
    EventStanding StandingAt(const ActivityInfo& race, int progress) const override {
        return {race.GetMotorBoatRaceCurStageProgress(progress), race.GetMotorBoatRaceCurStageLevelNum()};
    }
    bool IsBesideResult() const override { return CountsLevel() && ShownEvent(); }
    // The score is updated before the result is checked, so that the check sees this win. A result
    // of -1 means that the stage is still open; with any other the robots' race ends. The amount
    // is ignored: progress_add becomes 1.
    void OnGain(ActivityInfo& race, int) const override {
        RobotList& boats = BoatRivals();
        race.progress_add = 1;
        boats.UpdateMyMotorBoatRaceRobotScore();
        if (race.CheckMotorBoatRaceRobotResultData() != -1) boats.EndActiveMotorBoatRaceRobot();
        race.HandleFeatureActivtyProgress(false, true);
    }
    // Opens the menu only after a gain, which OnGain marks in progress_add, and while the race has
    // no result yet.
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* race = at == Arrival::Matches ? Showable() : nullptr;
        return race && race->progress_add > 0 && race->IsMotorBoatRaceMatched() &&
               race->CheckMotorBoatRaceRobotResultData() < 0 &&
               ActivityMenus::Open({.reason = ActivityReason::Info, .activity = race, .then = ways});
    }
};
REGISTER_EVENT_RULES(MotorBoatRaceRules, ActivityType::kMotorBoatRace)

}  // namespace
