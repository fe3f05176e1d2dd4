// What spending and granting ask of the views around them. Each does without its view, and a continuation
// then runs at once.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Core/Ids.h"

class FrameMenuView;
class Node;

namespace EconomyScreens {

inline constexpr EStringId kTooFewCoins = 10, kTooFewGems = 11, kTooFewCrystals = 12;

void After(float secs, Callback run);  // on the screen, with which it ends; at once for no time
void Say(const std::string& words, Callback closed = {});
void Say(EStringId text, Callback closed = {});
void Tip(EStringId text);  // goes by itself
void HideWaiting();

void BurstUnlock(Node* place, Callback done);

}  // namespace EconomyScreens
