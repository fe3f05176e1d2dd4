// Shows the game's own documents (terms, privacy policy) as one long text to scroll through.
#pragma once

#include <string>

#include "Implementary/Screen/PopupView.h"

class ImageView;
class ScrollView;

class WebBoxView final : public PopupView {
public:
    using PopupView::PopupView;

    // `path`: a text file, or a document of several parts. With `can_close` false, only ExitMsg closes it.
    void EnterWebViewWithUrl(const std::string& path, bool can_close = true, bool mask_closes = true);
    void AddTextView(const std::string& text);  // below the texts that are there
    void ExitMsg();

    void InitView(Node* root) override;

private:
    ScrollView* pages_ = nullptr;
    ImageView* close_ = nullptr;
};
