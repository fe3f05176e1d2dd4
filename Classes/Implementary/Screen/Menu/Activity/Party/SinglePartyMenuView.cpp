// A party of one chapter: its levels come one after the other, with a gift after each group.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/ChapterPartyView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"

// InitView gives the menu its board and the help its own panel. ShowInfo fills the first from the
// event and its chapter, ShowHow the second.
class SinglePartyMenuView final : public ChapterPartyView {
public:
    using ChapterPartyView::ChapterPartyView;

    void InitView(Node* root) override {
        BindMenu(root, {.mask = "Panel_info"}, kPartyBoard, ShareScene::SingleParty);
        BindPanel(root, {.mask = "Panel_help"}, kPartyHelp);
    }
    void AdjustUI() override {
        // The help board is fitted along with the info board, whichever of them is showing.
        for (const Id id : {kInfo, kHelp}) FitPartyBoard(board(id));
    }

private:
    void ShowInfo() override {
        DressPartyBoard(board(), *event());
        // The card is hidden and the hearts are shown before the chapter is looked at, so an event
        // without a chapter still gets a dressed board, just no rows of levels.
        card_->Hide();
        ShowHearts();
        if (!chapter()) return;
        won_ = chapter()->GetChapterGradeUpLevel();
        ServeInRows(chapter()->GetPartyChapterProgressSize(event()));
    }

    void ShowHow() override { FillPartyHelp(board(kHelp), *event(), chapter()); }
};

REGISTER_VIEW(SinglePartyMenuView)
REGISTER_ACTIVITY_MENU(SinglePartyMenuView, ActivityMenu::kSingleParty, [](const ActivityCall& call) {
    // Parties with a screen of their own show their levels there.
    if (!call.activity || call.activity->Is(ActivityKinds::kOwnScreenParties)) return false;
    // A call without an activity has returned false by now, and this view is not asked for.
    SinglePartyMenuView* view = Views().GetSinglePartyMenuView();
    return view && view->Enter(call);
})
