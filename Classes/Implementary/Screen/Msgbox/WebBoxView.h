// Shows the game's own documents (terms, privacy policy) as one long text to scroll through.
#pragma once

#include <string>

#include "Implementary/Screen/PopupView.h"

class ImageView;
class ScrollView;

class WebBoxView final : public PopupView {
public:
    using PopupView::PopupView;

    // A text file, or a document of several parts. One that can't close ignores all ways out.
    void EnterWebViewWithUrl(const std::string& path, bool can_close = true, bool mask_closes = true);
    void AddTextView(const std::string& text);  // below those that are there
    void ExitMsg();

    void InitView(Node* root) override;

private:
    ScrollView* pages_ = nullptr;
    ImageView* close_ = nullptr;
};
