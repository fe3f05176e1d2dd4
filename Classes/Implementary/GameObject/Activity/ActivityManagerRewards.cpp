// Offers the player each event reward that waits to be collected.
#include <algorithm>
#include <set>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/View/ViewDelays.h"

using namespace ActivityFlow;
using namespace ActivityKinds;

namespace {

constexpr float kBarSlideSecs = 0.3f, kSecsBetweenStages = 0.1f, kSecsBeforeAdventure = 1.4f;
const char kBarLock[] = "HandleLongCollectActivityProgress";

enum class Due { Nothing, AfterTheEnd, Final, Normal };

// The order decides when several apply: an event past its time with a reward left is AfterTheEnd
// even if its final reward is due, and Final goes before Normal.
Due DueOf(const ActivityInfo& event) {
    if (event.IsTimeOut() && event.CanGetReward()) return Due::AfterTheEnd;
    return event.CanGetFinalReward() ? Due::Final : event.CanGetNormalReward() ? Due::Normal : Due::Nothing;
}

// --- Parties

// The party's information panel closes first.
bool ShowPartyReward(const Ref<ActivityInfo>& party, const Callback& close, bool open, EViewId menu = 0) {
    if (menu == 0) menu = party->static_activity()->menu();
    // Without `open` this only answers whether the menu exists, and neither closes a panel nor
    // runs `close`.
    if (!open) return ActivityMenus::Has(menu);
    const auto reward = [=] { return Show(ActivityReason::Reward, party, {close}, menu); };
    // By the time this runs the caller has been told true and won't go on by itself, so `close`
    // must run here if the reward doesn't open.
    const auto after_panel = [=] {
        if (!reward()) Run(close);
    };
    // The first Show is false if no panel is open; then the reward opens directly, and a false
    // from it leaves `close` to the caller.
    return Show(ActivityReason::Close, party, {after_panel}, menu) || reward();
}

// The adventure gives the rewards along its path on its own screen. The player is taken there, so no other
// reward follows.
bool GoToAdventure(const ActivityInfo* party, bool open) {
    if (!ActivityMenus::Has(party) || IsOnPartyScreen()) return false;
    if (open) ViewDelays::DelayTimeFunc(kSecsBeforeAdventure, GoToPartyScreen);
    return true;
}

// --- All kinds of events

// The events whose reward was offered, each with the number of rewards it had paid. A reward that the player
// leaves uncollected isn't offered again before the next CheckActivityReward().
using Offered = std::set<std::pair<int, int>>;

// As much of the pending progress as fits into the stage of the next reward.
int NextStepOfBar(const ActivityInfo& event) {
    // With objectives 10, 30 and 60, one reward paid, progress 35 and 10 of it pending, the stage
    // is 1 and the bar stands at 25. The step is min(10, 30 - 25) = 5, and the other 5 belong to
    // the next stage. The result can be zero or less, which callers take as no step.
    const int pending = event.IsActivityProgress() ? event.GetCurProgressAdd() : 0;
    const int stage = std::min(event.reward_got_count(), event.GetLastRewardIndex());
    // After the last objective there is no further stage to stop at, so all that is pending goes
    // in one step.
    if (stage == event.GetLastRewardIndex() && event.IsCurProgressFinalFulfil()) return pending;
    const StaticActivity& row = *event.static_activity();
    const int shown = std::max(event.progress() - pending, row.objective(stage - 1));
    return std::min(pending, row.objective(stage) - shown);
}

// Raises the bar, fills it stage by stage, lowers it and then runs `close`. Without the HUD the
// slides take no time and the filling ends at once, but `close` still runs.
bool ShowCollectBar(const Ref<ActivityInfo>& event, const Callback& close) {
    const float slide = ActivityHud::Exists() ? kBarSlideSecs : 0;
    ActivityHud::RaiseCollectBar(*event);
    ViewDelays::DelayTimeFunc(slide, [=] {
        ActivityManager::HandleLongCollectActivityProgress(event, [=] {
            ActivityHud::LowerCollectBar(*event);
            ViewDelays::DelayTimeFunc(slide, close);
        });
    });
    return true;
}

bool HasPanelFor(const ActivityInfo& event, Due due) {
    // The rules are told true for a last reward, final or after the end, and false for a normal
    // one.
    return due != Due::Nothing && ActivityMenus::Has(&event) &&
           EventRules::Of(event.GetActivityType()).OffersReward(due != Due::Normal);
}

// Changes whenever an event of `kinds` has paid a reward.
int PaidBy(KindSet kinds) {
    int rewards = 0;
    for (const ActivityInfo* event : Events().GetActivities(kinds)) rewards += event->reward_got_count();
    return rewards;
}

bool CheckRewards(const Continuations& then, bool open, Offered offered) {
    // These keys stand in for an event ID in Offered, since the two checks don't tell which event
    // they offered. If parties have paid 3 rewards, (-1, 3) is entered. Once one is collected the
    // sum is 4 and parties are checked again; if the player just closes the menu, (-1, 3) is found
    // and they are skipped.
    constexpr int kOfAnyParty = -1, kOfTheBoats = -2;
    // The returned callback owns copies of `then` and `offered`, because it runs after this call
    // has ended. It runs `next` itself when nothing more is found.
    const auto look_again = [&then](const Offered& offered) {
        return [then, offered] {
            if (!CheckRewards(then, true, offered)) Run(then.next);
        };
    };
    // The entry is made before the check and stays even if that finds nothing.
    if (offered.emplace(kOfAnyParty, PaidBy(kParties)).second &&
        ActivityManager::CheckPartyReward(look_again(offered), open))
        return true;
    if (offered.emplace(kOfTheBoats, PaidBy(kMotorBoatRace)).second &&
        ActivityManager::CheckMotorBoatRaceReward({look_again(offered), then.finish}, open))
        return true;
    for (ActivityInfo* event : Events().GetCanRewardActivities(kAny)) {
        const Due due = DueOf(*event);
        // The panel is tested first, so an event without one isn't marked as offered.
        if (!HasPanelFor(*event, due) ||
            !offered.emplace(event->GetActivityID(), event->reward_got_count()).second)
            continue;
        // Everything below shows something, so a mere question ends here.
        if (!open) return true;
        const Callback again = look_again(offered);
        if (event->Is(kLongCollects) && NextStepOfBar(*event) > 0) return ShowCollectBar(event, again);
        // With the next objective at 10 and progress at 7, the event must have 3 more levels ahead
        // for the player to be offered to play on. Last rewards are never offered that way.
        const int next = event->static_activity()->objective(event->GetCurProgressRunningIndex());
        const bool can_play_on =
            event->Is(kLevels) && due == Due::Normal && event->HasLevelsAhead(next - event->progress());
        if (Show(can_play_on ? ActivityReason::Keep : ActivityReason::Reward, event, {again, then.finish}))
            return true;
    }
    return false;
}

}  // namespace

bool ActivityManager::CheckActivityReward(const Continuations& then, bool open) {
    return CheckRewards(then, open, {});
}

// For an event that is over but still alive. True means that a menu has the continuations; false
// means that neither has run and the caller goes on.
bool ActivityManager::ShowLastWord(ActivityInfo& event, const Continuations& then) {
    if (!event.IsAlive() || !event.IsTimeOut()) return false;
    const auto without_it = [](Callback way) {
        return [way = std::move(way)] {
            ActivityHud::RefreshList();
            Run(way);
        };
    };
    const Continuations ways{without_it(then.next), without_it(then.finish)};
    // The time is checked again because this may run only after reward menus have closed.
    const auto say = [event = Ref(&event), ways] {
        const EventRules& rules = EventRules::Of(event->GetActivityType());
        return event->IsTimeOut() &&
               (rules.OnArrival(Arrival::Parties, ways) || rules.OnArrival(Arrival::Ends, ways));
    };
    const auto say_then = [=] {
        if (!say()) Run(ways.next);
    };
    // CheckActivityReward skips the dining car and the dice board, so the event is checked by itself first.
    if (CheckOneSinglePartyReward(&event, say_then, true) || CheckActivityReward({say_then, ways.finish}) ||
        say())
        return true;
    event.CheckLifeEnd();  // also ends the event before its date, if nothing is left to play for
    ActivityHud::RefreshList();
    return false;
}

bool ActivityManager::CheckMotorBoatRaceReward(const Continuations& then, bool open) {
    ActivityInfo* race = Events().GetProgressActivity(kMotorBoatRace);
    // The race's current stage is already paid once more rewards were given than its number: at
    // stage 2, two paid rewards let the check go on and three end it.
    if (!ActivityMenus::Has(race) || race->reward_got_count() > race->GetMotorBoatRaceCurStage())
        return false;
    const int winner = race->CheckMotorBoatRaceRobotResultData();
    // A negative result means that there is no winner to show yet.
    if (winner < 0) return false;
    return !open || ActivityMenus::Open({.reason = ActivityReason::Reward, .activity = race, .then = then});
}

// Each round fills one stage, books it and calls itself, until no step is left; then the screen is
// unlocked and `done` runs. A null activity or a missing HUD ends it in the first round.
void ActivityManager::HandleLongCollectActivityProgress(ActivityInfo* activity, const Callback& done) {
    const int step = activity && ActivityHud::Exists() ? NextStepOfBar(*activity) : 0;
    if (step <= 0) {
        ActivityHud::EndFillingCollectBar();
        if (CurrentScreen()) CurrentScreen()->UnlockUi(kBarLock);
        return Run(done);
    }
    CurrentScreen()->LockUi(kBarLock);
    ActivityHud::FillCollectBar(*activity, [event = Ref<ActivityInfo>(activity), step, done] {
        ViewDelays::DelayTimeFunc(kSecsBetweenStages, [=] {
            // The step must be booked before the next round, which works out its own step from
            // what is still pending; otherwise the same step would come again.
            event->ConsumeCurProgressAdd(step, true);
            HandleLongCollectActivityProgress(event, done);
        });
    });
}

// --- Parties

bool ActivityManager::CheckPartyReward(const Callback& close, bool open) {
    // After a party's own level, the party's menu gives the reward.
    if (Screens().appoint_state_ != EScreenAppointStateType_Normal && IsCurPlayParty()) return false;
    return CheckSinglePartyReward(close, open) || CheckMultiplePartyReward(close, open) ||
           CheckBranchPartyReward(close, open);
}

// The dining car and the dice board aren't listed: they check for their rewards themselves.
bool ActivityManager::CheckSinglePartyReward(const Callback& close, bool open) {
    // The order of the kinds is the order in which their rewards are offered, one at a time.
    for (const EActivityType kind : {kDiningParty, kLostEnergyParty, kHeartParty, kPhotoParty,
                                     kPhotoResetParty, kAdventureParty, kCatParty})
        for (ActivityInfo* party : Events().GetCanRewardActivities(kind))
            if (CheckOneSinglePartyReward(party, close, open)) return true;
    return false;
}

bool ActivityManager::CheckOneSinglePartyReward(ActivityInfo* party, const Callback& close, bool open) {
    const Due due = party && party->IsSingleParty() ? DueOf(*party) : Due::Nothing;
    if (due == Due::Nothing) return false;
    if (party->Is(kBigSingleParties)) {
        // Only the normal rewards of the adventure lie on its path; its final one and those after
        // the end use the menu below, like the other big parties.
        if (due == Due::Normal && party->Is(kAdventureParty)) return GoToAdventure(party, open);
        const ChapterInfo* chapter = party->GetSinglePartyChapter();
        // A normal reward of a big party needs a chapter with a photo; last rewards don't.
        if (due == Due::Normal && !(chapter && chapter->HasChapterPhoto())) return false;
        return ShowPartyReward(party, close, open, ActivityMenu::kSubsidiary);
    }
    if (!party->Is(kCatParty)) return ShowPartyReward(party, close, open);
    if (due == Due::Normal) return ShowPartyReward(party, close, open, ActivityMenu::kSingleParty);
    return party->cat_action() == kCatRests &&
           ShowPartyReward(party, close, open);  // not before the menu has shown the cat's last step
}

bool ActivityManager::CheckMultiplePartyReward(const Callback& close, bool open) {
    ActivityInfo* party = Events().GetCanRewardActivity(kMultipleParty);
    if (!party) return false;
    // Only a running party offers its reward. One that no longer runs has its life ended here
    // instead.
    if (party->IsRunning()) return ShowPartyReward(party, close, open);
    party->EndLife(true);
    return false;
}

bool ActivityManager::CheckBranchPartyReward(const Callback& close, bool open) {
    ActivityInfo* party = Events().GetCanRewardActivity(kBranchParty);
    // Unlike a multiple party, a branch party isn't asked whether it still runs.
    return party && ShowPartyReward(party, close, open);
}
