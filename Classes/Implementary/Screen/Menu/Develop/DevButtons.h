// The buttons of the developer menu: menus of the player out of turn, ads, shares and exports, the wallet,
// and what testers try on a device.
#pragma once

class DevelopMenuView;

namespace DevButtons {

void Refresh(DevelopMenuView& menu);

}  // namespace DevButtons
