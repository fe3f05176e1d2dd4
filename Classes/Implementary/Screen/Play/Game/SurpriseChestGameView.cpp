/*
 * Asks the player to confirm leaving a level and shows the chest at stake. InitView finds the
 * three buttons; EnterQuit then opens the popup, picks which of two quit buttons appears and wires
 * the presses, and RefreshQuit chooses the picture from the level's chest type. OpenChestQuit is
 * the way in for callers that don't hold the view.
 */
#include "Implementary/Screen/Play/Game/SurpriseChestGameView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(SurpriseChestGameView)

namespace {

int ChestOfPlay() {
    const LevelInfo* level = Level().level_info();
    return level ? level->surprise_chest_type : 0;
}

}  // namespace

void SurpriseChestGameView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_energy_lost", .back_keys = {"Button_continue"}, .gives_up = false});
    Bind(panel(), {{"Button_continue", continue_}, {"Button_quit", quit_}, {"Button_back", back_}});
}

bool SurpriseChestGameView::EnterQuit(Callback on_continue, Callback on_quit, bool costs_energy) {
    // When the popup refuses, the buttons keep the callbacks of the question that is already open.
    if (!ShowPopup("EnterQuit", std::move(on_continue))) return false;
    Button* quit = costs_energy ? back_ : quit_;
    // Hides both first, since an earlier question may have shown the other one.
    SetShown({quit_, back_}, false);
    SetShown(quit, true);
    ShowPlayEnergy(back_);
    OnClick(continue_, [this] { HidePopup(); });
    OnClick(quit, [this, on_quit] {
        // LeadTo sets what follows the popup, so it comes before the popup is told to close.
        LeadTo(on_quit);
        HidePopup();
    });
    RefreshQuit();
    PopIn({continue_, quit});
    return true;
}

void SurpriseChestGameView::RefreshQuit() {
    const int type = ChestOfPlay();
    // Below the ordinary type there is no chest to show and the picture stays as it was; types
    // above it get the gold chest's icon.
    if (type < ESurpriseChestType_Ordinary) return;
    SurpriseChestList& chests = Chests();
    const SurpriseChestInfo* chest =
        type == ESurpriseChestType_Ordinary ? chests.ordinary_chest() : chests.gold_chest();
    RefreshImageRes(Find<ImageView>(panel(), "Image_add2"), chest->GetChestIcon(false));
}

bool OpenChestQuit(const Callback& leave, bool costs_energy) {
    SurpriseChestGameView* view = Views().GetSurpriseChestGameView();
    return view && view->EnterQuit({}, leave, costs_energy);
}
