// The chef race, won by whoever serves the most dishes. Its help opens by itself once in each race.
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/Ranking.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyScreens.h"
#include "Implementary/Screen/Menu/Activity/RankingView.h"

class ChefRaceActivityMenuView final : public RankingView {
public:
    explicit ChefRaceActivityMenuView(EViewId id) : RankingView(id, RewardSource::kChefRace) {}

    bool Enter(const ActivityCall& call) {
        if (!EnterInfoRank(call)) return false;
        // Comes after the panel has opened, since the help lies over it. A race whose time is over
        // goes without.
        if (!event()->IsHelpRead() && !event()->IsRunningTimeOut()) EnterHelp();
        return true;
    }

    void InitView(Node* root) override {
        RankingView::InitView(root);
        BindHelp(root);
    }

private:
    // BindHelp comes after the base class has bound its own panel, which makes the help number 1.
    static constexpr Id kHelp = 1;

    void ShowResult() override {
        constexpr EStringId kOver = 80086;
        // The index counts from 0, so 0 becomes place 1. An index of -1 gives 0: the player has no
        // place, and the race is settled without a message.
        const int place = event()->GetRanking()->GetRankingUserInfoIndex() + 1;
        if (place < 1) return Settle();
        EconomyScreens::Say(Texts().sign_str(kOver, std::to_string(place)),
                            WhileAlive(this, [this] { Settle(); }));
    }
    void EnterHelp() override {
        // Marked as read only if it did open; otherwise the next visit tries again.
        if (ShowHelp(kHelp)) event()->SetHelpRead();
    }
};

REGISTER_EVENT_MENU(ChefRaceActivityMenuView, 294, Enter)
