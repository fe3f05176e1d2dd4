// The photo, the dice board and the adventure: parties with many levels, two of them with a ranking.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"

namespace {

ActivityInfo* PartyOfLevel(EActivityType kind) {
    const ChapterInfo* chapter = Level().chapter_info();
    ActivityInfo* party = chapter->IsPartyChapter() ? Events().GetChapterParty(chapter) : nullptr;
    return party && party->Is(kind) ? party : nullptr;
}

class DicePartyRules : public PartyRules {
    using PartyRules::PartyRules;

    void BeforeWin() const override {
        if (PartyOfLevel(kind_)) PlayerLists::GetZillionaireList()->board_flag = false;
    }
    bool OnLeaving(const Leaving& leaving) const override { return leaving.AskForEvents(); }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* party = Event();
        if (!party) return false;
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

class PhotoPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    bool OnLeaving(const Leaving& leaving) const override { return leaving.AskForEvents(); }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        ActivityInfo* party = Event();
        if (!party) return false;
        if (at == Arrival::Parties)
            return ActivityMenus::Has(party) && party->IsTimeOut() && party->CheckActivityCsbFile() &&
                   ActivityMenus::Open(
                       {.reason = ActivityReason::Info, .activity = party, .then = {ways.next}});
        return at == Arrival::Contests && !ActivityFlow::IsOnPartyScreen() &&
               PlayerLists::GetSinglePlayerList()->IsUserRankChange(false) &&
               ActivityMenus::Open({.reason = ActivityReason::Rank, .activity = party, .then = ways});
    }
};
REGISTER_EVENT_RULES(PhotoPartyRules, ActivityType::kPhotoParty)

class PhotoResetPartyRules : public PartyRules {
    using PartyRules::PartyRules;

    bool OnLeaving(const Leaving& leaving) const override {
        return PlayedLevelIndex() >= 1 &&
               leaving.Ask(ActivityReason::QuitLosesParty, Played(), ActivityMenu::kSinglePartyInLevel);
    }
};
REGISTER_EVENT_RULES(PhotoResetPartyRules, ActivityType::kPhotoResetParty)

class AdventurePartyRules : public PartyRules {
    using PartyRules::PartyRules;

    void BeforeWin() const override {
        if (ActivityInfo* party = PartyOfLevel(kind_)) party->progress_before = party->progress() + 1;
    }
    bool OnLeaving(const Leaving& leaving) const override {
        if (Played()->IsGotAllReward()) return leaving.Leave();
        return PlayedLevelIndex() >= 0 && leaving.Ask(ActivityReason::QuitLosesParty, Played());
    }
    bool OnArrival(Arrival at, const Continuations& ways) const override {
        return at == Arrival::Parties && ShowRankAtEnd(ways);
    }
};
REGISTER_EVENT_RULES(AdventurePartyRules, ActivityType::kAdventureParty)

}  // namespace
