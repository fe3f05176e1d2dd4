// Closes the menus of parties while the shop takes their place, and opens them again.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"

namespace {

// Party menus that close for the shop. The adventure's and the dice board's stay: they are part of a screen.
constexpr EViewId kClosingMenus[] = {ActivityMenu::kSingleParty, 54, 79, 141, 179};

struct CoveredParties {
    struct Menu {
        Ref<ActivityInfo> party;
        bool on_side_paths = false;
    };
    std::vector<Menu> parties;
    Weak<GameScreen> screen;  // on another screen the menus are forgotten
} covered;

EventView* PartyMenu(EViewId menu) { return dynamic_cast<EventView*>(Views().GetViewNow(menu)); }

}  // namespace

bool TellPartyMenus(PartyMenus what) {
    if (covered.screen.get() != CurrentScreen()) covered = {};
    switch (what) {
        case PartyMenus::AnyWaits:
            return !covered.parties.empty();
        case PartyMenus::Cover:
            covered = {.screen = Weak<GameScreen>(CurrentScreen())};
            for (const EViewId menu : kClosingMenus)
                if (EventView* view = PartyMenu(menu);
                    ActivityInfo* party = view ? view->ShownEvent() : nullptr)
                    covered.parties.push_back({Ref(party), view->ShowsSidePaths()});
            return !covered.parties.empty();
        case PartyMenus::Uncover: {
            const std::vector<CoveredParties::Menu> parties = std::exchange(covered.parties, {});
            if (Runtime().IsGamePlayMenuShow()) return false;
            for (const auto& [party, on_side_paths] : parties)
                if (party->IsRunning())
                    ActivityMenus::Open({.reason = ActivityReason::Info,
                                         .activity = party.get(),
                                         .in_branch = on_side_paths});
            return !parties.empty();
        }
        case PartyMenus::Close: {
            bool closed = false;
            for (const EViewId menu : kClosingMenus)
                if (EventView* view = PartyMenu(menu)) closed |= view->CloseAllUI();
            return closed;
        }
    }
    return false;
}
