// Helpers that the menus for settings, guilds and friends share.
#pragma once

#include "Implementary/Screen/Msgbox/Say.h"

class TextField;

namespace MenuTools {

// The player must type this word before a save is lost. It shows beside the text field, so it is no secret.
inline constexpr char kConfirmationWord[] = "61621";

void SetWaiting(bool shown);

// Moves `board` up by `lift` while the keyboard is open.
void LiftForKeyboard(TextField* field, Node* board, float lift, Callback keyboard_closed = {});
std::string TypedWithoutSpaces(const TextField* field);

}  // namespace MenuTools
