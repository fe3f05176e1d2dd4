/*
 * Opens menus that the shops lead to, and updates others after a purchase. An opener answers false
 * both when the view can't be had and when it refuses to enter, so callers have one case to handle
 * and go on by themselves.
 */
#include "Implementary/Screen/Menu/Shop/Counter/ShopDoors.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"
#include "Implementary/Screen/Menu/Shop/Offer/PiggyMenuView.h"
#include "Implementary/Screen/Menu/Social/MessageMenuView.h"

namespace ShopDoors {

bool PiggyBank(const Callback& closed) {
    PiggyMenuView* view = Views().GetPiggyMenuView();
    return view && view->EnterPiggyMenu(true, closed);
}

bool Messages(const Callback& closed) {
    MessageMenuView* view = Views().GetMessageMenuView();
    return view && view->EnterMessages(false, closed);
}

void RefreshWardrobeMoney() {
    // Only a wardrobe that exists already is refreshed; none is created for this.
    if (DressUpMenuView* view = Views().GetExistDressUpMenuView()) view->RefreshMoney();
}
void RefreshMagicEventGems() { NOT_BUILT("MagicActivityMenuView::RefreshGem, if that view is open"); }

}  // namespace ShopDoors
