// Warnings before a level is left with something at stake.
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/EventRules.h"

bool ActivityManager::CheckActivityQuit(const Callback& stay, const Callback& quit, bool has_failed,
                                        bool from_pause) {
    const Leaving leaving{{stay, quit}, has_failed, from_pause};
    const ActivityInfo* party = GetCurPlayParty({ActivityKinds::kSingleParties, ActivityType::kBranchParty});
    if (!party) return leaving.AskForEvents();
    if (party->GetActivityID() == ActivityInfo::kPartyOfEnergyType2) return leaving.Leave();
    if (EventRules::Of(party->GetActivityType()).OnLeaving(leaving)) return true;
    // The energy of parties is worth nothing after their end.
    return party->IsTimeOut() && IsCurPlayActivityEnergyParty() && leaving.Leave();
}

bool ActivityManager::CheckLevelsActivityStartover(const Callback& close) {
    return EventRules::Of(ActivityType::kLevels).OnArrival(Arrival::Ends, {close});
}
