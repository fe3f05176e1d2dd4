// Notices of a new version of the game, a purchase that is looked up, and a level that was interrupted.
#include "Core/Common.h"
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/TextIds.h"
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

constexpr int kUpdateNpc = 24;
constexpr EStringId kNews = 30646;

}  // namespace

// Only the close button leaves through ExitUpdateMenu. `go` is attached bare, so pressing it runs
// the callback and hides nothing.
void MsgBoxView::EnterUpdateMenu(Callback go, Callback close) {
    ShowPopup({}, {}, kUpdate);
    Common::SharedPlatform()->SetCrashlyStringValue("EnterView", "UpdateMenuView EnterInfo");
    Logger::Dev(LogTag::kMsgBoxView, "EnterUpdateMenu");
    OnClick(update_.go, std::move(go));
    OnClick(update_.close, [this, close = std::move(close)] { ExitUpdateMenu(close); });
    PopIn({update_.go}, update_.close);
    RefreshUpdatePanelShow();
}

void MsgBoxView::RefreshUpdatePanelShow() {
    if (update_.npc) update_.npc->Show();
    RefreshNpcAni(update_.npc_place, update_.npc, kUpdateNpc);
    SetText(update_.version_tips, MsgText(TextId::kVersion, " ").words);
    SetText(update_.version, UserInfo::SharedUserInfo()->GetLastVersionCode());
    // The number stands right behind its label: a label 120 wide puts it at x = 120, while y stays
    // as the layout has it. Both texts must be set before this, or the width would be that of the
    // old words.
    if (update_.version_tips && update_.version)
        update_.version->SetPosition({update_.version_tips->Size().x, update_.version->Position().y});
    FillList(update_.list, update_.content, GameStringTbl::SharedGameStringTbl()->str(kNews, true));
}

void MsgBoxView::ExitUpdateMenu(Callback done) {
    HidePopup(std::move(done), kUpdate);
    Logger::Dev(LogTag::kMsgBoxView, "ExitUpdateMenu");
}

void MsgBoxView::EnterGoogleTips(Callback cancelled, Callback confirmed) {
    ShowPopup({}, {}, kGoogleTips);
    // The element type is spelled out because the list mixes an ImageView with Buttons, and a bare
    // brace list of different pointer types would not compile.
    for (Node* part : std::initializer_list<Node*>{google_.loading, google_.yes, google_.no})
        if (part) part->Show();
    if (google_.loading) {
        // The same widget is used each time the notice opens. Without the stop, a second opening
        // would add another endless turn to the first, and the picture would spin faster than once
        // in five seconds.
        google_.loading->StopAllActions();
        google_.loading->Run(RepeatForever(RotateBy(360, 5)));
    }
    // The panel stays until the store has answered.
    OnClick(google_.yes, [this, confirmed = std::move(confirmed)] {
        // Both buttons go dead before `confirmed` runs, so a second press can't start the lookup
        // again or cancel it halfway. UnlockBtns covers these two buttons as well.
        for (Button* button : {google_.yes, google_.no})
            if (button) button->SetEnabled(false);
        Run(confirmed);
    });
    OnTap(google_.no, [this, cancelled = std::move(cancelled)] { ExitGoogleTips(cancelled); });
    PopIn({google_.yes, google_.no});
}

void MsgBoxView::ExitGoogleTips(Callback done) {
    if (!IsPopupShown(kGoogleTips)) return;
    // These parts lie beside the board, not on it, and would stay behind when it goes.
    for (Node* part : std::initializer_list<Node*>{google_.loading, google_.yes, google_.no})
        if (part) part->Hide();
    HidePopup(std::move(done), kGoogleTips);
}

void MsgBoxView::EnterLevelTaskkillerMenu(Callback done) {
    // When ShowPopup returns false, the new `done` is dropped and the OK button keeps the handler
    // it had.
    if (!ShowPopup({}, {}, kTaskkiller)) return;
    OnClick(taskkiller_ok_, [this, done = std::move(done)] { ExitLevelTaskkillerMenu(done); });
}
