/*
 * Small helpers without state of their own, which do nothing, or return an empty text, when the
 * screen, field or board is null.
 */
#include "Implementary/Screen/Menu/Settings/MenuTools.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/GameScreen.h"
#include "engine/widgets/TextField.h"

namespace MenuTools {

void SetWaiting(bool shown) {
    GameScreen* screen = CurrentScreen();
    if (screen) shown ? screen->ShowWaiting(0, false) : screen->HideWaiting();
}

void LiftForKeyboard(TextField* field, Node* board, float lift, Callback keyboard_closed) {
    if (!field || !board) return;
    // Replaces the field's earlier handler. It moves by a difference, so each gain of focus needs
    // its loss: with a lift of 110, y goes from 340 to 450 and back.
    field->on_event = [=](TextField*, TextField::Event event) {
        if (event == TextField::Event::FocusGained) board->SetY(board->Position().y + lift);
        if (event != TextField::Event::FocusLost) return;
        board->SetY(board->Position().y - lift);
        Run(keyboard_closed);
    };
}

std::string TypedWithoutSpaces(const TextField* field) {
    std::string typed = field ? field->String() : "";
    std::erase(typed, ' ');
    return typed;
}

}  // namespace MenuTools
