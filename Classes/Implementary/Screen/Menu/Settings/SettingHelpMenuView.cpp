#include "Implementary/Screen/Menu/Settings/SettingHelpMenuView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(SettingHelpMenuView)

namespace {

constexpr EViewId kFirstPage = 89;

// Each page's title, the name of its texts without their number, and what they say.
const struct {
    EStringId title;
    std::string text;
    std::vector<EStringId> strings;
} kPages[] = {
    {30244, "Text_help", {30239, 30240}},
    {30253, "Text_des", {30245, 30246, 30247, 30248, 30249, 30250, 30251, 30252, 30353, 12019}},
    {30258, "Text_des", {30254, 30255, 30256, 30257}},
    {30263, "Text_des", {30259, 30260, 30261, 30262}},
    {30266, "Text_des", {30264, 30265}},
    {30270, "Text_help", {30267, 30268, 30269}},
    {30273, "Text_help", {30271, 30272}},
};

}  // namespace

void SettingHelpMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_help",
                     .counts = false,
                     .closable = false,
                     .gives_up = false,
                     .shows_buttons = false,
                     .sound_out = 4});
    Bind(panel(), {{"Image_close", close_}});
}

void SettingHelpMenuView::RefreshTexts() {
    const auto& page = kPages[id() - kFirstPage];
    SetText(panel(), "Image_title/Text_title", page.title);
    for (size_t i = 0; i < page.strings.size(); ++i)
        SetText(panel(), page.text + std::to_string(i + 1), page.strings[i]);
    if (id() != kFirstPage) return;
    // The words for combos are pictures.
    const bool chinese = UserInfo::SharedUserInfo()->GetCurLangue() == UserInfo::ELangueType_Chinese;
    for (const char* number : {"1", "2", "3"}) {
        if (auto* image = GetChild<Node>(panel(), std::string("Image_combo") + number))
            image->SetVisible(!chinese);
        if (auto* image = GetChild<Node>(panel(), std::string("Image_combo_ch") + number))
            image->SetVisible(chinese);
    }
}

bool SettingHelpMenuView::EnterHelpMenu(int, Callback close) {
    if (!ShowPopup("EnterHelpMenu", std::move(close))) return false;
    OnMaskTap([this] { HidePopup(); });
    OnPress(close_, [this] { HidePopup(); });
    PopIn({}, close_);
    return true;
}
