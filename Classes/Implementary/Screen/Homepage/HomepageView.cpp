#include "Implementary/Screen/Homepage/HomepageView.h"

#include "Core/Common.h"
#include "Core/FitResolution.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/Menu/Player/PushMenuView.h"
#include "Implementary/Screen/Menu/Settings/SettingHelpMenuView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Msgbox/WebBoxView.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(HomepageView)

namespace {

template <class Run>
Callback WithBox(Run run) {
    return [run] {
        if (MsgBoxView* box = Views().GetMsgBoxView()) run(*box);
    };
}

void OpenDocument() {
    if (WebBoxView* box = Views().GetWebBoxView()) box->EnterWebViewWithUrl("html/tollbarrowtermsofuse.txt");
}
void OpenHelp() {
    if (SettingHelpMenuView* help = Views().GetSettingHelpMenuView(1)) help->EnterHelpMenu(1);
}
void AskForNotifications() {
    if (PushMenuView* push = Views().GetPushMenuView()) push->EnterPushMenu({});
}

}  // namespace

void HomepageView::InitView(Node* root) {
    bg_ = GetChild<ImageView>(root, "Image_bg");
    Common::SharedFitResolution()->FitBackdrop(bg_);
    const std::pair<const char*, Callback> buttons[] = {
        {"Button_play", [this] { GameSteps(); }},
        {"Button_Ok", WithBox([](auto& box) { box.EnterMsgWithOk(30278, {.npc = MsgNpc::Waves}); })},
        {"Button_Ok2", WithBox([](auto& box) { box.EnterMsgWithOk2(17); })},
        {"Button_YesNo", WithBox([](auto& box) {
             box.EnterMsgWithYN({30165, 5}, {.npc = MsgNpc::ThumbUp});
         })},
        {"Button_Choose", WithBox([](auto& box) { box.EnterMsgWithYNForJustChoose(13058); })},
        {"Button_Free", WithBox([](auto& box) {
             box.EnterMsgWithFree({30165, 5}, {.yes_obvious = false});
         })},
        {"Button_Continue", WithBox([](auto& box) {
             box.EnterMsgWithContinue(500010, {.npc = MsgNpc::Waves},
                                      {.background = 20145, .decoration = 20144, .close = 20146});
         })},
        {"Button_Dialog", WithBox([](auto& box) {
             box.EnterDialogWithOkCancel(30214, {30213, "3 tokens", "a party hat"});
         })},
        {"Button_Tips", WithBox([](auto& box) { box.EnterTips(700052, 700053); })},
        {"Button_Note", [] { MsgBoxView::ShowTextMsgBox(13027); }},
        {"Button_Update", WithBox([](auto& box) { box.EnterUpdateMenu({}, {}); })},
        {"Button_Store", WithBox([](auto& box) { box.EnterGoogleTips({}); })},
        {"Button_Level", WithBox([](auto& box) { box.EnterLevelTaskkillerMenu({}); })},
        {"Button_Code", WithBox([](auto& box) { box.EnterCodeMenu(); })},
        {"Button_Document", OpenDocument},
        {"Button_Help", OpenHelp},
        {"Button_Push", AskForNotifications}};
    Node* board = GetChild<Node>(root, "Image_boxes");
    for (const auto& [name, open] : buttons) AddClickListener(GetChild<Button>(board, name), open);
}

void HomepageView::RefreshDataOnScreenSizeChanged(Vec2) { Common::SharedFitResolution()->FitBackdrop(bg_); }
