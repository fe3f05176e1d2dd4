// Parties with a warning of their own before the player leaves a level.
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"

namespace {

class LostEnergyPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    // After a failed level this neither asks nor leaves, and returns false. With unlimited energy
    // there is none to lose, so the player leaves without a question.
    bool OnLeaving(const Leaving& leaving) const override {
        if (leaving.has_failed) return false;
        return Player().IsEnergyNoLimit() ? leaving.Leave()
                                          : leaving.Ask(ActivityReason::QuitLosesEnergy, Played());
    }
};
REGISTER_EVENT_RULES(LostEnergyPartyRules, ActivityType::kLostEnergyParty)

class DiningCarPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    // Between two groups of levels the player loses nothing, so only inside a group does the
    // warning appear.
    bool OnLeaving(const Leaving& leaving) const override {
        return IsInsideGroup() ? leaving.Ask(ActivityReason::QuitLosesParty, Played()) : leaving.Leave();
    }
};
REGISTER_EVENT_RULES(DiningCarPartyRules, ActivityType::kDiningCarParty)

class CatPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    // The picture is the same whatever the event's state, so the event isn't looked at.
    int StakePicture(const ActivityInfo&) const override {
        constexpr int kCat = 20585;
        return kCat;
    }

    // Leave() is also the way out when the question can't be asked, so the player isn't held in
    // the level.
    bool OnLeaving(const Leaving& leaving) const override {
        return (IsInsideGroup() && leaving.Ask(ActivityReason::QuitLosesParty, Played())) || leaving.Leave();
    }
    // Gains and losses each set the cat's action: it walks after a gain and falls after a loss.
    void OnGain(ActivityInfo& party, int) const override { party.SetCatAction(kCatWalks); }
    void OnLoss(ActivityInfo& party, int before) const override {
        // Keeps the progress from before the loss, as by now the party's own progress may have
        // dropped.
        party.progress_before = before;
        party.SetCatAction(kCatFalls);
    }
};
REGISTER_EVENT_RULES(CatPartyRules, ActivityType::kCatParty)

}  // namespace
