#include "Implementary/Screen/Menu/Shop/Counter/ShopDoors.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Player/Wardrobe/DressUpMenuView.h"

namespace ShopDoors {

bool PiggyBank(const Callback& closed) {
    NOT_BUILT("PiggyMenuView::EnterPiggyMenu(true, closed)");
    return false;
}

bool Messages(const Callback& closed) {
    NOT_BUILT("MessageMenuView::EnterMessages(false, closed)");
    return false;
}

void RefreshWardrobeMoney() {
    if (DressUpMenuView* view = Views().GetExistDressUpMenuView()) view->RefreshMoney();
}
void RefreshMagicEventGems() { NOT_BUILT("MagicActivityMenuView::RefreshGem, if that view is open"); }

}  // namespace ShopDoors
