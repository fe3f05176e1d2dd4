/*
 * Shows text files as one column in a scroll view. Opening turns the path into one or more files,
 * reads them in order and appends a text block for each, and every block added lays out the whole
 * column anew. The blocks live in the scroll view until the box has closed or another document is
 * opened.
 */
#include "Implementary/Screen/Msgbox/WebBoxView.h"

#include <algorithm>

#include "Implementary/Builder/ViewRegistry.h"
#include "engine/base/Files.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_VIEW(WebBoxView)

namespace {

constexpr Color kBrown{182, 99, 23, 255};
const char kFont[] = "fonts/font_ui_600.ttf";
constexpr float kParagraphPx = 20, kMargins = 50;

// Long documents come in parts: "html/terms_1.txt" and so on.
const struct {
    const char* document;
    int parts;
} kInParts[] = {{"html/tollbarrowprivacypolicy", 2},
                {"html/tollbarrowtermsofuse", 5},
                {"html/chinese_privacy_policy", 9},
                {"html/chinese_user_agreement", 5}};

// The path must match a whole name with its ending: the terms of use in five parts give the files
// `_1.txt` to `_5.txt`, in reading order. Any other path comes back as a single file.
std::vector<std::string> FilesOf(const std::string& path) {
    for (const auto& [document, parts] : kInParts) {
        if (path != document + std::string(".txt")) continue;
        std::vector<std::string> files;
        for (int part = 1; part <= parts; ++part)
            files.push_back(document + ("_" + std::to_string(part)) + ".txt");
        return files;
    }
    return {path};
}

}  // namespace

void WebBoxView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_bg",
                     .counts = false,
                     .closable = false,
                     .gives_up = false,
                     .shows_buttons = false,
                     .replaces = true,
                     .sound_out = 4});
    Bind(panel(), {{"Image_close", close_}, {"WebView", pages_}});
}

void WebBoxView::EnterWebViewWithUrl(const std::string& path, bool can_close, bool mask_closes) {
    ShowPopup({});
    // Set anew at each opening, as the handler holds this document's flags. With `can_close` false
    // a press does nothing.
    OnPress(close_, [=, this] {
        if (can_close) ExitMsg();
    });
    OnMaskTap([=, this] {
        if (can_close && mask_closes) ExitMsg();
    });
    PopIn({}, close_);
    if (!pages_) return;
    // The box may be opened again while it shows, without passing through ExitMsg, and the new
    // text would then land below the old one.
    pages_->RemoveAllChildren();
    for (const std::string& file : FilesOf(path)) AddTextView(Files::Get().Read(file));
    pages_->JumpTo({0, 0});
}

void WebBoxView::AddTextView(const std::string& text) {
    if (!pages_) return;
    const Ref<Text> block = Make<Text>();
    block->SetFont(kFont);
    block->SetPx(kParagraphPx);
    block->SetTextColor(kBrown);
    block->SetAnchor({0, 1});
    block->SetAlign(Text::Align::Center, Text::Align::Top);
    // The 50 of `kMargins` are both sides together: in a view 600 wide, a block is 550 wide and
    // stands at x = 25.
    block->SetArea({pages_->Size().x - kMargins, 0});
    block->SetEven(false);  // a short part fills its lines like a long one
    block->SetString(text);
    pages_->AddChild(block);

    float height = 0;
    for (const Ref<Node>& child : pages_->Children()) height += child->Size().y;
    pages_->SetContainerSize({pages_->Size().x, height});
    // Positions count up from the bottom, and a block hangs from its top left corner. Blocks of
    // 300 and 500 in a view 600 high make a container of 800, with tops at 800 and 500. A single
    // block of 200 starts at 600, so a short text stands at the top of the view. As the container
    // grows, all tops shift, and so every block is placed again.
    float top = std::max(height, pages_->Size().y);
    for (const Ref<Node>& child : pages_->Children()) {
        child->SetPosition({kMargins / 2, top});
        top -= child->Size().y;
    }
}

void WebBoxView::ExitMsg() {
    // The texts go once the box is hidden; removed earlier, they would vanish while it is still on
    // its way out.
    HidePopup([this] {
        if (pages_) pages_->RemoveAllChildren();
    });
}
