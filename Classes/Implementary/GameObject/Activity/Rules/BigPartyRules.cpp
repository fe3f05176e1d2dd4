// The photo, the dice board and the adventure: parties with many levels, two of them with a ranking.
#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

// Finds the party that owns the level's chapter, or null if the chapter belongs to no party or to
// one of another kind. BeforeWin uses it so that wins elsewhere leave a party's state alone. The
// level must have a chapter, as the pointer isn't tested.
ActivityInfo* PartyOfLevel(EActivityType kind) {
    const ChapterInfo* chapter = Level().chapter_info();
    ActivityInfo* party = chapter->IsPartyChapter() ? Events().GetChapterParty(chapter) : nullptr;
    return party && party->Is(kind) ? party : nullptr;
}

// Parties that are ranked by the income of all their levels, also of those after the last gift.
class RankedPartyRules : public PartyRules {
    using PartyRules::PartyRules;

protected:
    // Income grows with each gain, but the count of endless levels only once the final reward has
    // been received.
    void OnGain(ActivityInfo& party, int) const override {
        AddIncome(party);
        if (party.IsGotFinalReward()) PlayerLists::GetSingleEndlessList()->AddLevelCount();
    }
    // The last objective is behind the player here, so the level is counted without asking about
    // the final reward.
    void OnLevelPastEnd(ActivityInfo& party) const override {
        AddIncome(party);
        PlayerLists::GetSingleEndlessList()->AddLevelCount();
    }

private:
    static void AddIncome(ActivityInfo& party) {
        constexpr int kInFreePlay = 20000;
        // With the free economy a level adds a flat 20000 instead of its recorded income: a party
        // at 50000 goes to 70000 whatever was earned.
        party.SetPartyIncome(party.party_income() + (User().is_economy_free_
                                                         ? kInFreePlay
                                                         : Level().GetLevelFinalIncomeActivityRecord()));
    }
};

class DicePartyRules : public RankedPartyRules {
    using RankedPartyRules::RankedPartyRules;

    void OnGain(ActivityInfo& party, int amount) const override {
        RankedPartyRules::OnGain(party, amount);
        // BeforeWin clears this flag and only a gain sets it again, so after a win in the party's
        // chapter it tells whether the progress has moved.
        DiceBoard().board_flag = true;
        GrantDice(party);
        ActivityHud::RefreshDiceProgress(party);
    }
    // The flag on the board isn't set here, since a level past the end brings no progress. The
    // dice are still granted, unless the level is an endless one.
    void OnLevelPastEnd(ActivityInfo& party) const override {
        GrantDice(party);
        RankedPartyRules::OnLevelPastEnd(party);
    }
    static void GrantDice(const ActivityInfo& party) {
        FunctionPropInfo* dice =
            PlayerLists::GetFunctionPropList()->function_prop_info_for_id(BoosterId::kDice);
        // The lookup can return null, and endless levels give no dice even though their income
        // still counts.
        if (dice && !Level().IsZillionaireEndless()) dice->AddProp(party.GetZillionaireDiceCount());
    }
    void BeforeWin() const override {
        if (PartyOfLevel(kind_)) DiceBoard().board_flag = false;
    }
    // The party asks nothing about itself, only about the other events that would lose something.
    bool OnLeaving(const Leaving& leaving) const override { return leaving.AskForEvents(); }
    // Serves two moments. When parties that are over are shown, the final ranking may open; at
    // Contests, a rise in the ranking opens the subsidiary menu, but only on the party screen. At
    // the other moments it returns false, so the arrival goes on.
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* party = Event();
        if (!party) return false;
        // The second argument is true only if no reward has been received yet and the single final
        // reward can be had.
        if (at == Arrival::Parties)
            return ShowRankAtEnd(ways, !party->IsAnyRewardGot() && party->IsCanGetSingleFinalReward());
        SinglePlayerList& ranking = *PlayerLists::GetSinglePlayerList();
        if (at != Arrival::Contests || !ActivityFlow::IsOnPartyScreen() || !ranking.IsUserRankChange(false) ||
            !party->IsCanShowSubsidiaryRank())
            return false;
        ranking.PostActivityRankingInfos();
        return ActivityMenus::Open({.reason = ActivityReason::Rank,
                                    .activity = party,
                                    .then = {ways.next},
                                    .menu = ActivityMenu::kSubsidiary});
    }
};
REGISTER_EVENT_RULES(DicePartyRules, ActivityType::kDiceParty)

class PhotoPartyRules : public RankedPartyRules {
    using RankedPartyRules::RankedPartyRules;

    bool OnLeaving(const Leaving& leaving) const override { return leaving.AskForEvents(); }
    // On purpose nothing opens for a rise in the ranking: the menu follows each of the party's levels anyway,
    // and opened earlier it would leave a photo that is complete without its celebration.
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        // At any other moment the party stays null, and the checks below end at once.
        ActivityInfo* party = at == Arrival::Parties ? Event() : nullptr;
        // The menu opens only for a party that has run out of time and whose menu and layout file
        // are both present. The checks come before Open, so a missing file means no menu rather
        // than a broken one.
        return party && ActivityMenus::Has(party) && party->IsTimeOut() && party->CheckActivityCsbFile() &&
               ActivityMenus::Open({.reason = ActivityReason::Info, .activity = party, .then = {ways.next}});
    }
};
REGISTER_EVENT_RULES(PhotoPartyRules, ActivityType::kPhotoParty)

class PhotoResetPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    // This party isn't ranked, so unlike the ranked ones it counts the level without adding
    // income.
    void OnLevelPastEnd(ActivityInfo&) const override {
        PlayerLists::GetSingleEndlessList()->AddLevelCount();
    }
    // True in every case: either the question is open or Leave has already run finish. The caller
    // must not leave a second time.
    bool OnLeaving(const Leaving& leaving) const override {
        return (IsInsideGroup() &&
                leaving.Ask(ActivityReason::QuitLosesParty, Played(), ActivityMenu::kSinglePartyInLevel)) ||
               leaving.Leave();
    }
};
REGISTER_EVENT_RULES(PhotoResetPartyRules, ActivityType::kPhotoResetParty)

class AdventurePartyRules : public RankedPartyRules {
    using RankedPartyRules::RankedPartyRules;

    void BeforeWin() const override {
        // Runs ahead of the win and stores the progress plus one: a party at 4 stores 5. Moved
        // after the win's gain, the same line would store a step too many.
        if (ActivityInfo* party = PartyOfLevel(kind_)) party->progress_before = party->progress() + 1;
    }
    bool OnLeaving(const Leaving& leaving) const override {
        // With all rewards received there is nothing left to lose, so the player leaves at once.
        // Played() must not be null here.
        if (Played()->IsGotAllReward()) return leaving.Leave();
        // False if the player isn't inside a group or the menu can't open. Nothing has run finish
        // in that case, unlike in PhotoResetPartyRules.
        return IsInsideGroup() && leaving.Ask(ActivityReason::QuitLosesParty, Played());
    }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        return at == Arrival::Parties && ShowRankAtEnd(ways);
    }
};
REGISTER_EVENT_RULES(AdventurePartyRules, ActivityType::kAdventureParty)

}  // namespace
