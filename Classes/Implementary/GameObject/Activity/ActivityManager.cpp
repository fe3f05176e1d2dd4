// The party being played, and the menus of events that are under way.
#include "Implementary/GameObject/Activity/ActivityManager.h"

#include "Core/Built.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/EventRules.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"

REGISTER_BUILT(ActivityManager)

using namespace ActivityFlow;
using namespace ActivityKinds;

namespace {

// False when no party of `kinds` is being played, as well as for the one party id that is excepted
// here.
bool PaysWithEnergy(KindSet kinds) {
    const ActivityInfo* party = Events().GetCurPlayParty(kinds);
    return party && party->GetActivityID() != ActivityInfo::kPartyOfEnergyType2;
}

// Takes the result of a lookup as it is: null answers false. CanDayPop() matters only when
// `once_a_day` is set.
bool MayPop(const ActivityInfo* event, bool once_a_day) {
    return event && (!once_a_day || event->CanDayPop());
}

}  // namespace

LevelInfo* ActivityFlow::EnteredLevel() { return Runtime().GetEnterLevelInfo(); }

bool ActivityFlow::IsOnPartyScreen() { return Screens().IsCurSingleActivityScreen(); }

void ActivityFlow::GoToPartyScreen() { Screens().LoadingAndGoToScreen(EGameScreenID_SingleActivity); }

bool ActivityManager::HasActivity(KindSet kinds) { return Events().HasLife(kinds, true); }

ActivityInfo* ActivityManager::GetActivityWithId(int id) { return Events().activity(id); }

bool ActivityManager::IsCurPlayLevelsActivity() {
    const LevelInfo* level = EnteredLevel();
    // Both the level and its chapter may be null, so each is tested before the next step uses it;
    // outside of levels the answer is false.
    const ChapterInfo* chapter = level ? level->GetChapterInfo() : nullptr;
    return chapter && chapter->IsActivityLevel(level);
}

bool ActivityManager::IsCurPlayPropLevelsActivity() {
    // The first call guards the second, since there is no entered level outside of levels.
    return EnteredLevel() && EnteredLevel()->IsActivityPropLevel();
}

// --- The party being played

void ActivityManager::SetCurPlayParty(int id, bool extra_chance) {
    // The choice is kept in the events' list, not here; ClearCurPlayParty comes through here with
    // id 0.
    Events().SetCurPlayParty(id, extra_chance);
}
bool ActivityManager::IsCurPlayParty() { return Events().IsCurPlayParty(); }
ActivityInfo* ActivityManager::GetCurPlayParty(KindSet kinds) { return Events().GetCurPlayParty(kinds); }
bool ActivityManager::IsCurPlayPartyExtraChance() { return Events().cur_play_party_extra_chance(); }
bool ActivityManager::IsCurPlayActivityEnergyParty() { return Events().IsCurPlayActivityEnergyParty(); }
// The same test as in IsCurPlayPartyNeedEnergy, for other kinds of party.
bool ActivityManager::IsCurPlayPartyNeedActivityEnergy() { return PaysWithEnergy(kSingleRanks); }

bool ActivityManager::IsCurPlayPartyNeedEnergy() {
    return PaysWithEnergy({kMultipleParty, kLostEnergyParty, kPhotoParty, kDiceParty});
}

// --- Menus of events in progress

bool ActivityManager::CheckActivityMenu(EActivityType kind, const Continuations& then, bool once_a_day) {
    // Prop levels differ twice: their event comes from a lookup of its own, and it may open even
    // if CanAddProgress() is false.
    const bool lends_props = kind == kPropLevels;
    ActivityInfo* event =
        lends_props ? Events().GetRunningPropLevelsActivity() : Events().GetProgressActivity(kind);
    // MayPop must stay first, as it turns away a null event before CanAddProgress() is called on
    // it. Returning here runs no continuation, so the caller goes on by itself.
    if (!MayPop(event, once_a_day) || (!lends_props && !event->CanAddProgress())) return false;
    // Plain goods and the dining-car party open with the reason Info, the other kinds with Help.
    return Show(event->Is({kPlainGoods, kDiningCarParty}) ? ActivityReason::Info : ActivityReason::Help,
                event, then);
}

bool ActivityManager::CheckSinglePartyMenu(const Continuations& then, bool once_a_day) {
    const ActivityInfo* party = Events().GetProgressSingleParty();
    // Only the party's kind is passed on: CheckActivityMenu looks the event up again by that kind,
    // and makes the daily and progress tests itself.
    return party && CheckActivityMenu(party->GetActivityType(), then, once_a_day);
}

// --- Rankings

bool ActivityManager::CheckRankActivityMenu(EActivityType kind, const Continuations& then, bool once_a_day) {
    const EventRules& rules = EventRules::Of(kind);
    // The daily test comes before OnArrival, which may open something. If the test fails,
    // OnArrival isn't called and `then` stays unused.
    return MayPop(rules.Event(), once_a_day) && rules.OnArrival(Arrival::Contests, then);
}

bool ActivityManager::CheckSingleRankActivityMenu(const Continuations& then) {
    // Goes straight to the dice party's rules, without the MayPop test that CheckRankActivityMenu
    // makes, so neither a missing event nor the daily limit is checked here.
    return EventRules::Of(kDiceParty).OnArrival(Arrival::Contests, then);
}

bool ActivityManager::CheckRankActivityShow(EActivityType kind, const Callback& close) {
    // Arrival::Ends asks for the final standings, where the menu checks above pass
    // Arrival::Contests. The braces make Continuations out of the single callback.
    return EventRules::Of(kind).OnArrival(Arrival::Ends, {close});
}

bool ActivityManager::CheckTennisPKActivityShow(const Continuations& then) {
    // The same route as CheckRankActivityShow with the kind fixed, but the caller's Continuations
    // are handed on whole.
    return EventRules::Of(kTennisPK).OnArrival(Arrival::Ends, then);
}

bool ActivityManager::CheckDriveInActivityShow(const Continuations& then) {
    // Like the tennis check, this leaves it to the kind's rules whether anything opens, and
    // returns their answer unchanged.
    return EventRules::Of(kDriveIn).OnArrival(Arrival::Ends, then);
}
