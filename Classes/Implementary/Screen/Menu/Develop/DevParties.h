// The list of party events, one of which a developer can start whatever its dates and limits say.
#pragma once

class DevelopMenuView;

namespace DevParties {

void Refresh(DevelopMenuView& menu);
void Turn(DevelopMenuView& menu, bool on);  // called by the switch; turning it off ends the party that runs

}  // namespace DevParties
