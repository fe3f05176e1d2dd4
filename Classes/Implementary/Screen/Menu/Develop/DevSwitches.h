// The check boxes of the developer menu. Each shows and stores a value of DevSettings. Most switches act at
// once, those for tables when the tables load next.
#pragma once

class DevelopMenuView;

namespace DevSwitches {

void Refresh(DevelopMenuView& menu);
void HideForDemonstrations(DevelopMenuView& menu);  // hides what people at a demonstration must not find

}  // namespace DevSwitches
