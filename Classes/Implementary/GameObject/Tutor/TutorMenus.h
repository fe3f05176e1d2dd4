// What tutorials ask of the menus that they lead through, beyond opening them as the HUD does. Widgets are
// null while their menu isn't shown.
#pragma once

#include <string_view>

#include "Core/Callback.h"

class FunctionPropInfo;
class Node;

namespace TutorMenus {

// --- A booster's page
void OpenBoosterTips(FunctionPropInfo& prop);
Node* BoosterButton();
void CloseBoosterTips(FunctionPropInfo& prop);  // and goes on to the lesson of its use

// --- The cake
Node* CakeInShop();
Node* CakeButton();
void TakeCake();

// --- Others
Node* InPiggyBank(std::string_view path);
Node* FirstPhoto();
Node* InVoucherMachine(std::string_view path);
void RefreshVoucherMachine();
void DrawFromVoucherMachine(const Callback& done);

// --- Events
void OpenChefRoad();
Node* InChefRoad(std::string_view path);
Node* FirstChefRoadReward();
void ScrollChefRoadToEnd();
enum class PartyPlace { Piece, Cell, NextReward };
Node* InAdventureParty(PartyPlace place);

}  // namespace TutorMenus
