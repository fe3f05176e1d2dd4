// Shows changes of events on the home HUD. Without a HUD on the screen, nothing happens.
#pragma once

#include "Core/Callback.h"

class ActivityInfo;

namespace ActivityHud {

bool Exists();
void RefreshList();
void RefreshEnergy();
void RefreshDiceProgress(ActivityInfo& party);

// The progress bar of a long collection comes to the front, fills one stage at a time, and goes back.
void RaiseCollectBar(ActivityInfo& event);
void FillCollectBar(ActivityInfo& event, const Callback& done);
void EndFillingCollectBar();
void LowerCollectBar(const ActivityInfo& event);

}  // namespace ActivityHud
