// Shows messages and effects for EconomyManager. If a message's view is missing, its callback runs at once.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Core/Ids.h"

class FrameMenuView;
class Node;

namespace EconomyScreens {

inline constexpr EStringId kTooFewCoins = 10, kTooFewGems = 11, kTooFewCrystals = 12;

void After(float secs, Callback run);  // runs at once if `secs` is 0; leaving the screen cancels it
void Say(const std::string& words, Callback closed = {});
void Say(EStringId text, Callback closed = {});
void Tip(EStringId text);  // disappears by itself
void HideWaiting();

void BurstUnlock(Node* place, Callback done);

}  // namespace EconomyScreens
