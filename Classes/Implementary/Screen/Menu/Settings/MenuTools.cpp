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

void Arrange(Node* holder, int columns, int rows) {
    if (!holder) return;
    std::vector<Node*> shown;
    for (const Ref<Node>& child : holder->Children())
        if (child->Visible()) shown.push_back(child.get());
    const int count = static_cast<int>(shown.size()), used_rows = (count + columns - 1) / columns;
    const Vec2 middle = holder->Size() / 2, cell{holder->Size().x / columns, holder->Size().y / rows};
    for (int i = 0; i < count; ++i) {
        const int row = i / columns, in_row = std::min(columns, count - row * columns);
        shown[i]->SetPosition(middle.x + cell.x * (i % columns - (in_row - 1) / 2.f),
                              middle.y - cell.y * (row - (used_rows - 1) / 2.f));
    }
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
