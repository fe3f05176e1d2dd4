/*
 * Sets up a dialog that neither a tap beside it nor the back key closes, and turns texts into
 * underlined links that call a plain function when pressed.
 */
#include "Implementary/Screen/Menu/Home/ConsentView.h"

#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

void ConsentView::InitView(Node* root) {
    // Leaves the back key to the title, which then quits the game.
    BindPopup(root, {.mask = "Panel_privacy_policy",
                     .on_back = Popup::Ignore,
                     .closable = false,
                     .gives_up = false,
                     .releases = true,
                     .sound_out = 4});
    // Only looked up here; this base attaches no click handler to the button.
    Bind(panel(), {{"Button_ok", agree_}});
}

void ConsentView::Link(Text* text, Color color, void (*open)()) {
    // A layout without this text simply gets no link.
    if (!text) return;
    text->SetTextColor(color);
    text->SetUnderline(2);
    OnPress(text, open);
}
