// The check boxes of the developer menu. Each shows and stores a value of DevSettings, which the game reads
// where the switch acts: at once, or for tables when they load next.
#pragma once

class DevelopMenuView;

namespace DevSwitches {

void Refresh(DevelopMenuView& menu);
void HideForDemonstrations(DevelopMenuView& menu);  // what players who only look around must not find

}  // namespace DevSwitches
