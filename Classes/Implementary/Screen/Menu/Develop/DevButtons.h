// The buttons of the developer menu: they open players' menus at any time, show ads, share and export, change
// the wallet, and run what testers try on a device.
#pragma once

class DevelopMenuView;

namespace DevButtons {

void Refresh(DevelopMenuView& menu);

}  // namespace DevButtons
