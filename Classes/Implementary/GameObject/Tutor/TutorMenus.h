// Functions of menus that only tutorials need. Widgets are null while their menu isn't shown.
#pragma once

#include <string_view>

#include "Core/Callback.h"

class FunctionPropInfo;
class Node;

namespace TutorMenus {

// --- A booster's page
void OpenBoosterTips(FunctionPropInfo& prop);
Node* BoosterButton();
void CloseBoosterTips(FunctionPropInfo& prop);  // brings the page up to date first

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
