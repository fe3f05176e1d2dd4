/*
 * Runs the end of a party's level: the boards for a win and a loss, and the question before the
 * level is left. OpenPartyResult and AskBeforeLeaving find the view through OpenedView and call
 * its Enter methods. Each of these takes a fresh PartyPlay::Now() and gives up if there is no
 * party. The play and the hearts are read before PartyRules books a loss, because the boards show
 * the state before it and then animate the change.
 */
#include "Implementary/Screen/Play/Party/PartyGameView.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Activity/Rules/PartyRules.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Play/Game/LevelFlow.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/base/Settings.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

// Each kind of party has a view of its own, which its levels open.
class SinglePartyGameView final : public PartyGameView {
    using PartyGameView::PartyGameView;
};
class BranchPartyGameView final : public PartyGameView {
    using PartyGameView::PartyGameView;
};
class MultiplePartyGameView final : public PartyGameView {
    using PartyGameView::PartyGameView;
};
class ExtraPartyGameView final : public PartyGameView {
    using PartyGameView::PartyGameView;
};

REGISTER_VIEW(SinglePartyGameView)
REGISTER_VIEW(BranchPartyGameView)
REGISTER_VIEW(MultiplePartyGameView)
REGISTER_VIEW(ExtraPartyGameView)

namespace {

using namespace ActivityKinds;

// A won level of these parties offers only the way back to their menu.
constexpr KindSet kBackToMenu{kSingleRanks, kPhotoResetParty, kDiningCarParty, kCatParty};
// On purpose, won levels of these parties aren't reported.
constexpr KindSet kUnreported{kSingleRanks, kPhotoResetParty, kDiningCarParty};

// Looks for a view that already exists, the extra chance first, and otherwise falls back on the
// single party's view. The callers still check the result for null.
PartyGameView* OpenedView() {
    PartyGameView* const opened[] = {
        Views().GetExistExtraPartyGameView(), Views().GetExistSinglePartyGameView(),
        Views().GetExistBranchPartyGameView(), Views().GetExistMultiplePartyGameView()};
    for (PartyGameView* view : opened)
        if (view) return view;
    return Views().GetSinglePartyGameView();
}

bool AskBeforeLeaving(const ActivityCall& call) {
    PartyGameView* view = OpenedView();
    return view && view->EnterQuit(call);
}

}  // namespace

// Both menus share one question, since OpenedView finds out which view is meant.
REGISTER_ACTIVITY_MENU(SinglePartyGameView, ActivityMenu::kSinglePartyInLevel, AskBeforeLeaving)
REGISTER_ACTIVITY_MENU(BranchPartyGameView, ActivityMenu::kBranchPartyInLevel, AskBeforeLeaving)

bool OpenPartyResult(bool won) {
    PartyGameView* view = OpenedView();
    return view && (won ? view->EnterSuccess() : view->EnterFailed());
}

void PartyGameView::InitView(Node* root) {
    constexpr int kCheeringCook = 23, kSadCook = 25;
    BindResults(
        root,
        {.mask = "result_faild", .closable = false, .gives_up = false, .sound_in = FailureBoard::kSound},
        kCheeringCook, kSadCook);
    BindPopup(root, {.mask = "Panel_quit", .gives_up = false});
    // The panels exist for these calls only once BindResults and BindPopup have run.
    won_.Bind(panel(kWon));
    lost_.Bind(panel(kLost));
    at_stake_.Bind(panel(kQuit));
}

bool PartyGameView::EnterSuccess() {
    const PartyPlay play = PartyPlay::Now();
    if (!play.party) return false;
    // A second call while a result is up counts as handled, and neither shows nor reports the win
    // again.
    if (IsShowResult()) return true;
    // An extra chance can go on even in a party whose won levels otherwise lead back to the menu.
    const bool goes_on = play.is_extra || !play.party->Is(kBackToMenu);
    const auto leave = [] { LevelFlow::LeaveFor(EScreenAppointStateType_WonQuit); };
    const auto go_on = [] {
        LevelFlow::LeaveFor(EScreenAppointStateType_WonContinue, Runtime().enter_level_id_);
    };
    ShowWin("EnterSuccess", goes_on ? Callback(go_on) : Callback(leave));
    auto* close = Find<Widget>(panel(kWon), "Image_close");
    // Without a next level the main button already leaves, so the close button would only repeat
    // it.
    close->SetVisible(goes_on);
    OnWinPress(close, leave);
    won_.ShowWon(play);
    ShowName(play, kWon);
    // The two sets differ: a won level of a cat party leads back to the menu, yet is reported. An
    // extra chance is reported whatever its party.
    if (play.is_extra || !play.party->Is(kUnreported)) LevelFlow::ReportWin();
    return true;
}

bool PartyGameView::EnterFailed() {
    const PartyPlay play = PartyPlay::Now();
    if (!play.party) return false;
    // If the loss board doesn't open, the method ends here, before anything is booked. It still
    // returns true, as a party is being played.
    if (!ShowLoss("EnterFailed", LevelFlow::HasSpentEnergy())) return true;
    const int hearts = std::max(play.party->GetLovePrograss(), 1);  // 0 would show no falling heart
    {
        // Gathers the settings changed by both calls into one write when the block ends, before
        // the board is shown.
        Settings::Batch one_write;
        PartyRules::BookLoss();
        LevelFlow::RecordFailure();
    }
    auto* back = Find<Button>(panel(kLost), "Button_keep");
    // Every way out of a lost level does the same: the area around the card, the close button and
    // the main button.
    for (Widget* way : std::initializer_list<Widget*>{mask(kLost), failure_.close(), back})
        OnLossPress(way, [] { LevelFlow::LeaveFor(EScreenAppointStateType_LostQuit); });
    PopIn({back});
    lost_.ShowLost(play, hearts);
    ShowName(play, kLost);
    return true;
}

// Parties with stalls show their name in place of the title.
void PartyGameView::ShowName(const PartyPlay& play, Id board) {
    if (play.party->Is(kMultipleParty))
        SetText(Find<Text>(panel(board), "Image_title/Text_title"), play.party->GetActivityName());
}

// --- Leaving the level

bool PartyGameView::EnterQuit(const ActivityCall& call) {
    const PartyPlay play = PartyPlay::Now();
    // ShowPopup comes last because it opens the panel: a question already asked mustn't open it
    // again.
    if (!play.party || question_.IsAsked() || !ShowPopup("EnterQuit", {}, kQuit)) return false;
    at_stake_.ShowAtStake(play, play.party->GetLovePrograss());
    question_.Ask(
        panel(kQuit), [this](Callback then) { HidePopup(std::move(then), kQuit); }, call.then,
        [this, has_failed = call.has_failed] { GiveUp(has_failed); });
    PopIn({Find<Widget>(panel(kQuit), "Button_keep"), Find<Widget>(panel(kQuit), "Button_quit")});
    return true;
}

void PartyGameView::GiveUp(bool has_failed) {
    constexpr float kBeforeHeart = 0.5f;
    // Asked anew, since the party may have ended while the question stood open; then the level is
    // left with nothing booked.
    const PartyPlay play = PartyPlay::Now();
    if (!play.party) return question_.Leave();
    // Like `play`, read before BookLeaving, which may change the hearts and the progress that
    // ShowLoss animates from.
    const int hearts = play.party->GetLovePrograss();
    PartyRules::BookLeaving(has_failed);
    // The result of a lost level shows what it costs.
    question_.Leave(has_failed ? 0 : at_stake_.ShowLoss(play, hearts, kBeforeHeart));
}
