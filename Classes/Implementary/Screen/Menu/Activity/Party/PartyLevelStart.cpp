/*
 * Takes a chosen party and level through the energy check, the button's ripple and the selection,
 * in that order, into the level or the menu with boosters. StartPartyLevel packs everything after
 * the energy check into one callback, so that it can run at once or be handed to StartOrRecover.
 * The selection lives in ActivityManager and Runtime, not here, and SelectPartyLevel is also used
 * by menus to mark a level before it is started.
 */
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"

#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/SingleEndlessList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Play/Game/GamePlayMenu.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/widgets/Text.h"

using namespace ActivityKinds;

namespace {

void GoToPartyLevel(const PartyStart& start) {
    SelectPartyLevel(*start.party, *start.level);
    // Runs after the selection, so the callback already finds this party and level set as the
    // current ones.
    Run(start.going);
    // Only the big single parties and the cat party go through the menu with boosters; all others
    // start the level directly.
    if (!start.party->Is({kBigSingleParties, kCatParty})) return Runtime().StartLevel(start.came_back);
    const bool is_free =
        start.party->Is(kAdventureParty) || start.party->GetActivityID() == ActivityInfo::kPartyOfEnergyType2;
    if (GamePlayMenu* menu = Views().GetGamePlayMenu())
        menu->EnterPropPlayMenu(start.level, start.level->next_progress(), start.came_back, true, is_free);
}

}  // namespace

LevelInfo* PartyLevelToPlay(const ActivityInfo& party) {
    LevelInfo* level =
        party.Is(kMultipleParty) ? party.GetMultiplePartyCurLevel(nullptr) : party.GetSinglePartyCurLevel();
    // The endless list is asked only when a big party has no level of its own left. For other
    // parties null is passed on, and ShowPartyLevel hides the button.
    return level || !party.Is(kBigSingleParties) ? level
                                                 : PlayerLists::GetSingleEndlessList()->GetCurLevelInfo();
}

void ShowPartyLevel(Node* start, const ActivityInfo& party, int number) {
    // With 30 levels in the party, number 30 still shows its words and 31 shows the endless sign.
    // A final reward that can be taken brings the sign as well, whatever the number.
    const bool is_endless = number > party.GetTotalProgress() || party.IsCanGetSingleFinalReward();
    SetShown(start, PartyLevelToPlay(party) != nullptr);
    SetShown(start, {"Image_endless"}, is_endless);
    SetShown(start, {"Text_words"}, !is_endless);
    ViewTexts::SetText(Find<Text>(start, "Text_words"), Texts().sign_str(TextId::kLevelNumber, number));
}

void SelectPartyLevel(const ActivityInfo& party, const LevelInfo& level) {
    ActivityManager::SetCurPlayParty(party.GetActivityID(), false);
    Runtime().SelectLevel(&level);
}

void StartPartyLevel(const PartyStart& start) {
    constexpr const char* kStartLock = "StartPartyLevel";
    if (!start.party || !start.level) return;
    const ActivityInfo& party = *start.party;
    // `start` holds the party by a plain pointer, so `held` keeps it alive until the ripple or the
    // energy detour is over.
    const Callback go = [start, held = Ref(start.party)] {
        if (!start.button) return GoToPartyLevel(start);
        // The lock lasts for the ripple, so a second press can't start the level twice. It is
        // lifted before going on, since the next menu needs input.
        CurrentScreen()->LockUi(kStartLock);
        LevelFlow::AfterClick(start.button, [start, held] {
            CurrentScreen()->UnlockUi(kStartLock);
            GoToPartyLevel(start);
        });
    };
    // These parties leave the energy check to StartOrRecover. Photo and dice parties are checked
    // below against the activity energy, and the remaining kinds start without a check here.
    if (party.Is({kLostEnergyParty, kMultipleParty})) return StartOrRecover(go, start.detour);
    const bool costs_party_energy = party.Is({kPhotoParty, kDiceParty});
    if (costs_party_energy && !Player().HasActivityEnergy())
        OpenPartyEnergy(start.refilled);
    else
        go();
}
