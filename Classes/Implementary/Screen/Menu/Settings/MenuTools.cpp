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
    field->on_event = [=, lifted = false](TextField*, TextField::Event event) mutable {
        const bool opens = event == TextField::Event::FocusGained;
        if ((!opens && event != TextField::Event::FocusLost) || std::exchange(lifted, opens) == opens) return;
        board->SetY(board->Position().y + (opens ? lift : -lift));
        if (!opens) Run(keyboard_closed);
    };
}

std::string TypedWithoutSpaces(const TextField* field) {
    std::string typed = field ? field->String() : "";
    std::erase(typed, ' ');
    return typed;
}

}  // namespace MenuTools
