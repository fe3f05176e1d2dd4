// A new version of the game, a purchase that is looked up, and a level that was interrupted.
#include "Core/Common.h"
#include "Core/Logger.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Platform/PlatformInterface.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

const char kTag[] = "MsgBoxView";
constexpr int kNpcAnimation = 24;
constexpr EStringId kNewVersion = 30158, kVersion = 30371, kPleaseUpdate = 30647, kGo = 30172, kNews = 30646;
constexpr EStringId kReceived = 30022, kCancel = 30001;
constexpr EStringId kInterrupted = 60035, kLevelLost = 700129, kGotIt = 30004;

}  // namespace

void MsgBoxView::EnterUpdateMenu(Callback go, Callback close) {
    ShowPopup({}, {}, kUpdate);
    Common::SharedPlatform()->SetCrashlyStringValue("EnterView", "UpdateMenuView EnterInfo");
    Logger::Dev(kTag, "EnterUpdateMenu");
    Node* info = GetChild<Node>(panel(kUpdate), "Image_info");
    auto *go_button = GetChild<Button>(info, "Button_go"),
         *close_button = GetChild<Button>(info, "Button_close");
    OnClick(go_button, std::move(go));
    OnClick(close_button, [this, close = std::move(close)] { ExitUpdateMenu(close); });
    PopIn({go_button}, close_button);
    RefreshUpdatePanelShow();
}

void MsgBoxView::RefreshUpdatePanelShow() {
    Node* info = GetChild<Node>(panel(kUpdate), "Image_info");
    if (npc_) npc_->Show();
    RefreshNpcAni(GetChild<Node>(info, "Node_npc"), npc_, kNpcAnimation);
    SetText(info, "Text_title", kNewVersion);
    SetText(info, "Text_desc", kPleaseUpdate);
    SetText(info, "Button_go", "Text_words", kGo);

    Node* version = GetChild<Node>(info, "Panel_version_update");
    auto *label = GetChild<Text>(version, "Text_version_tips"),
         *number = GetChild<Text>(version, "Text_version");
    SetText(label, MsgText(kVersion, " ").words);
    SetText(number, UserInfo::SharedUserInfo()->GetLastVersionCode());
    if (label && number) number->SetPosition({label->Size().x, number->Position().y});
    auto* list = GetChild<ListView>(version, "ListView_content");
    FillList(list, GetChild<Text>(list, "Text_content"),
             GameStringTbl::SharedGameStringTbl()->str(kNews, true));
}

void MsgBoxView::ExitUpdateMenu(Callback done) {
    HidePopup(std::move(done), kUpdate);
    Logger::Dev(kTag, "ExitUpdateMenu");
}

void MsgBoxView::EnterGoogleTips(Callback cancelled) {
    ShowPopup({}, {}, kGoogleTips);
    Node* box = mask(kGoogleTips);
    auto *yes = GetChild<Button>(box, "Button_yes"), *no = GetChild<Button>(box, "Button_no");
    if (auto* loading = GetChild<ImageView>(box, "Image_loading")) {
        loading->StopAllActions();
        loading->Run(RepeatForever(RotateBy(360, 5)));
    }
    SetText(yes, "Text_words", kReceived);
    SetText(no, "Text_words", kCancel);
    // The panel stays until the store has answered.
    OnClick(yes, [yes, no] {
        yes->SetEnabled(false);
        if (no) no->SetEnabled(false);
    });
    OnTap(no, [this, cancelled = std::move(cancelled)] { ExitGoogleTips(cancelled); });
}

void MsgBoxView::ExitGoogleTips(Callback done) {
    if (IsPopupShown(kGoogleTips)) HidePopup(std::move(done), kGoogleTips);
}

void MsgBoxView::EnterLevelTaskkillerMenu(Callback done) {
    if (!ShowPopup({}, {}, kTaskkiller)) return;
    Widget* box = panel(kTaskkiller);
    OnClick(GetChild<Button>(box, "Button_ok"),
            [this, done = std::move(done)] { ExitLevelTaskkillerMenu(done); });
    SetText(box, "Image_title", "Text_title", kInterrupted);
    SetText(box, "Text_info", kLevelLost);
    SetText(box, "Button_ok", "Text_words", kGotIt);
}
