// What both dialogs about the terms have: a board that only an answer closes, and links to the documents.
#pragma once

#include "Implementary/Screen/PopupView.h"

class ConsentView : public PopupView {
public:
    using PopupView::PopupView;

    void InitView(Node* root) override;
    void ExitMenu() { HidePopup(); }

protected:
    // `path`: of the document at the publisher's site.
    void Link(Text* text, Color color, const char* path);

    Button* agree_ = nullptr;
};
