/*
 * Shows one page of help as a popup, which a tap on its mask or on the close image hides again.
 * InitView has to bind close_ before EnterHelpMenu can attach the handler to it. On the one page
 * whose words are pictures, RefreshTexts swaps two sets of images by language.
 */
#include "Implementary/Screen/Menu/Settings/SettingHelpMenuView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(SettingHelpMenuView)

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
    constexpr EViewId kCombos = 89;  // the page whose words are pictures
    if (id() != kCombos) return;
    // One set shows at a time: Image_combo_ch1 to 3 for Chinese, Image_combo1 to 3 for any other
    // language.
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
