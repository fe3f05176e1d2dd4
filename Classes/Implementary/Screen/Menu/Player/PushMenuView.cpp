/*
 * Asks about notifications and turns each of three answers into a stored state, a closed pop-up
 * and a report. The handlers are set anew at each successful opening.
 */
#include "Implementary/Screen/Menu/Player/PushMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(PushMenuView)

void PushMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_push"});
    Bind(panel(), {{"Button_yes", yes_}, {"Button_no", no_}, {"Image_close", close_}});
}

bool PushMenuView::EnterPushMenu(Callback close) {
    if (!ShowPopup("EnterPushMenu", std::move(close))) return false;
    // Builds one click handler from the UserInfo method that stores the answer and the number to
    // report.
    const auto answer = [this](void (UserInfo::*keep)(), int choice) -> Callback {
        return [=, this] {
            (UserInfo::SharedUserInfo()->*keep)();
            HidePopup();
            Growth().Report(FeatureId::kPushMenu, {{ParamId::kChoice, choice}});
        };
    };
    OnClick(yes_, answer(&UserInfo::PushGoto, 0));
    OnClick(no_, answer(&UserInfo::PushClose, 1));
    // Closing counts as a no in UserInfo; only the reported 2 tells it from the button's 1.
    OnPress(close_, answer(&UserInfo::PushClose, 2));
    PopIn({yes_, no_}, close_);
    return true;
}
