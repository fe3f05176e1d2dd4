// The calls from the views around a level into other menus. One that answers false has shown nothing and runs
// no callback.
#pragma once

#include <functional>

#include "Core/Callback.h"
#include "engine/base/Math.h"

namespace PlayOpeners {

// --- Results of other kinds of levels
bool PartyResult(bool won);

// --- From the pause, the revive and the menu before a level
void ThrowAwaySetting();
bool ChestQuit(const Callback& leave, bool costs_energy);
bool EnergyRecover(bool of_party, const Callback& regained, const Callback& closed);
void GemShop(int price);
void PiggyBank();
void ReplayGift(int gift);
void ShowPhotoJigsaws();

// --- Sharing
bool ShareStreak(int wins, const Callback& closed, bool by_player);
// With the stores of China. `done` runs when it is closed or has shared.
enum EShareCard { kLossCard = 3, kCloseCallCard = 4 };
bool ShareCard(EShareCard card, const Callback& done);
bool ShareForCoins(const std::function<void(bool shared)>& done);

// --- Tutorials
bool ClickEffect(Vec2 place, const Callback& then);
bool IsTutorTipShown();
bool CakeHint(Vec2 place);

void DeveloperCounter(const char* what, int value);

}  // namespace PlayOpeners
