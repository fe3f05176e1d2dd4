/*
 * Shows a pop-up with two buttons and a close image, and turns each of them into a UserInfo call
 * and a report; if the pop-up doesn't open, EnterPushMenu returns false with no button wired.
 */
#include "Implementary/Screen/Menu/PushMenuView.h"

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(PushMenuView)

void PushMenuView::RefreshTexts() {
    SetText(panel(), "Image_tip_template", "Text_words", 30277);
    SetText(panel(), "Text_tips", 30278);
    SetText(panel(), "Button_yes", "Text_words", 30002);
    SetText(panel(), "Button_no", "Text_words", 30003);
}

bool PushMenuView::EnterPushMenu(Callback close) {
    if (!ShowPopup("EnterPushMenu", std::move(close))) return false;
    auto *yes = GetChild<Button>(panel(), "Button_yes"), *no = GetChild<Button>(panel(), "Button_no");
    auto* leave = GetChild<ImageView>(panel(), "Image_close");
    // Builds the handler that all three ways out share. It runs the chosen UserInfo method first,
    // then hides the pop-up, and reports last: yes sends 0, no sends 1, the close image 2.
    const auto answer = [this](void (UserInfo::*keep)(), int choice) -> Callback {
        return [=, this] {
            (UserInfo::SharedUserInfo()->*keep)();
            HidePopup();
            UserInfo::GetGrowthFeatureList()->Report(73, {{132, choice}});
        };
    };
    OnClick(yes, answer(&UserInfo::PushGoto, 0));
    OnClick(no, answer(&UserInfo::PushClose, 1));
    OnPress(leave, answer(&UserInfo::PushClose, 2));
    PopIn({yes, no}, leave);
    return true;
}
