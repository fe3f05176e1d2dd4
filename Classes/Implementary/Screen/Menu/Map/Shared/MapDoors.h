// The menus of others that the maps and the chapter screen lead to. False: there is no such menu, and no
// callback runs.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "engine/base/Math.h"

namespace MapDoors {

bool OpenEnergyRecover(const Callback& refilled, const Callback& closed);
bool OpenMysticShop();
bool HasMonthCard();
bool OpenMonthCard(const Callback& closed);
void ShowWaitingJigsaw();  // of the photo album, if that is on the screen
void ShareScreenshot(const std::string& path);
void ShowUnlockBurst(Vec2 world);
void RecheckTennisMatch();

}  // namespace MapDoors
