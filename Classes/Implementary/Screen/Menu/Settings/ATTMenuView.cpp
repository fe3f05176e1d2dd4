/*
 * Shows one of two dialogs and, if the player taps its button, opens the system's settings once
 * the dialog has closed. A `kind` of 1 or 2 becomes id 0 or 1, which picks the row of kDialogs,
 * the panel and the cook. ExitAttMenu only notes the answer in goes_to_settings_; the closing
 * callback made in EnterAttMenu acts on it.
 */
#include "Implementary/Screen/Menu/Settings/ATTMenuView.h"

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/PlatformInterface.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"

REGISTER_VIEW(ATTMenuView)

namespace {

constexpr struct {
    const char* mask;
    int cook;  // the cook's animation
    int UserInfo::*shown_today;
} kDialogs[] = {{"Panel_dialog1", 64, &UserInfo::day_att_first_menu_times_},
                {"Panel_dialog2", 25, &UserInfo::day_att_menu_times_}};

constexpr int kStatusAskedByGame = 4;

}  // namespace

void ATTMenuView::InitView(Node* root) {
    for (const auto& dialog : kDialogs) {
        const Id id = BindPopup(root, {.mask = dialog.mask});
        cooks_[id] = RefreshNpcAni(GetChild<Node>(panel(id), "Node_npc"), nullptr, dialog.cook);
    }
}

void ATTMenuView::EnterAttMenu(int kind, Callback done) {
    const Id id = kind - 1;
    const auto closed = [this, kind, done] {
        // Read and cleared before `done` runs, so a dialog that `done` opens starts with false.
        const bool goes = std::exchange(goes_to_settings_, false);
        Run(done);
        if (!goes) return;
        User().att_choice_ = Runtime().att_setting_kind_ = kind;
        User().SaveUsrGameInfo();
        Platform().GoToAppSystemSetting();
    };
    // Kind 0 gives id -1 and kind 3 gives id 2: both only run `done`, with nothing counted or
    // saved.
    if (id < 0 || id >= std::ssize(kDialogs) || !ShowPopup("EnterAttMenu", closed, id)) return Run(done);
    ++(User().*kDialogs[id].shown_today);
    User().SaveUsrGameInfo();

    SetShown(cooks_[id], true);
    RefreshNpcAni(GetChild<Node>(panel(id), "Node_npc"), cooks_[id], kDialogs[id].cook);
    Button* go = GetChild<Button>(panel(id), "Button_go");
    OnClick(go, [this, kind] { ExitAttMenu(kind, true); });
    OnPress(GetChild<Widget>(panel(id), "Image_close"), [this, kind] { ExitAttMenu(kind, false); });
    PopIn({go});
}

void ATTMenuView::ExitAttMenu(int kind, bool goes) {
    // Kind 1 reports 0 for closing and 1 for going; kind 2 reports 2 and 3.
    Growth().Report(FeatureId::kAttMenu, {{ParamId::kAttChoice, (kind - 1) * 2 + goes},
                                          {ParamId::kAttStatus, kStatusAskedByGame}});
    // Set before hiding, because the closing callback reads it.
    goes_to_settings_ = goes;
    HidePopup({}, kind - 1);
}
