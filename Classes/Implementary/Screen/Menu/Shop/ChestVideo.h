// The video that shortens the wait for the gold chest, as the chest's pop-up and the shop offer it.
#pragma once

#include "Core/Callback.h"

// Exactly one of the two callbacks runs, once.
void WatchChestVideo(Callback hurried, Callback not_hurried);
void ReportChestVideoPassedOver();
