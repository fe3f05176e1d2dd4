// The base of both dialogs about the terms: a board that only an answer closes, and links to the documents.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ConsentView : public PopupView {
public:
    using PopupView::PopupView;

    void InitView(Node* root) override;
    void ExitMenu() { HidePopup(); }

protected:
    void Link(Text* text, Color color, void (*open)());

    Button* agree_ = nullptr;
};
