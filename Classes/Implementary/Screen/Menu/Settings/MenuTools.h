// What the system menus have in common.
#pragma once

#include "Implementary/Screen/Msgbox/Say.h"

class TextField;

namespace MenuTools {

// The player types it before a save is lost. It is shown beside the field, so it is no secret.
inline constexpr char kConfirmationWord[] = "61621";

void SetWaiting(bool shown);

// The children that show take the cells of the holder's box, in their order. Rows that aren't full, and a
// grid that isn't, stand in the middle.
void Arrange(Node* holder, int columns, int rows);

// The board makes room while the keyboard is open.
void LiftForKeyboard(TextField* field, Node* board, float lift, Callback keyboard_closed = {});
std::string TypedWithoutSpaces(const TextField* field);

}  // namespace MenuTools
