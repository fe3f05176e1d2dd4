// What events tell the home HUD. Nothing happens on screens without one.
#pragma once

#include "Core/Callback.h"

class ActivityInfo;

namespace ActivityHud {

bool Exists();
void RefreshList();
void RefreshEnergy();
void RefreshDiceProgress(ActivityInfo& party);

// The bar of a long collect comes to the front, fills by a stage at a time, and goes back.
void RaiseCollectBar(ActivityInfo& event);
void FillCollectBar(ActivityInfo& event, const Callback& done);
void EndFillingCollectBar();
void LowerCollectBar(const ActivityInfo& event);

}  // namespace ActivityHud
