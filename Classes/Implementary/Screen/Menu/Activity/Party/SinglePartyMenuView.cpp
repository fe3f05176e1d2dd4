// A party of one chapter: its levels come one after the other, with a gift after each group.
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyMenuView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

class SinglePartyMenuView final : public PartyMenuView {
public:
    using PartyMenuView::PartyMenuView;

    void InitView(Node* root) override {
        BindMenu(root, {.mask = "Panel_info"}, kPartyBoard, ShareScene::SingleParty);
        BindPanel(root, {.mask = "Panel_help"}, kPartyHelp);
    }
    void AdjustUI() override {
        for (const Id id : {kInfo, kHelp}) FitPartyBoard(board(id));
    }

private:
    static constexpr int kColumns = 3;

    ChapterInfo* chapter() const { return event()->GetSinglePartyChapter(); }
    int PositionOf(const LevelInfo& level) const {
        return chapter()->GetPartyChapterLevelProgressIndex(event(), chapter()->GetLevelIndex(level.id()));
    }
    Widget* CellOf(const LevelInfo& level) const override {
        return dynamic_cast<Widget*>(levels_->ChildByTag(PositionOf(level)));
    }

    void ShowInfo() override {
        DressPartyBoard(board(), *event());
        card_->Hide();
        ShowHearts();
        if (!chapter()) return;
        won_ = chapter()->GetChapterGradeUpLevel();
        const int count = chapter()->GetPartyChapterProgressSize(event());
        InitScrollItemsForSubstep(levels_, PartyGrid(board(), count, kColumns),
                                  {.interval = 0.01f,
                                   .fill = [this](int position, Widget* cell) { Fill(position, cell); },
                                   .locate = [this] { return AfterServing(); }});
    }

    void Fill(int position, Widget* cell) {
        cell->SetTag(position);
        if (LevelInfo* level = chapter()->GetPartyChapterLevelInfo(event(), position)) {
            const int index = chapter()->GetLevelIndex(level->id()), next = event()->progress();
            const bool is_served = index == next && !won_;
            ShowPartyDish(cell, *event(), *level,
                          index < next ? PartyDish::Eaten
                          : is_served  ? PartyDish::Served
                                       : PartyDish::Covered,
                          is_served || level == won_);
            if (is_served || level == won_) ShowCard(*level);
            OnPress(cell, {});
        } else if (const int gift = chapter()->GetPartyChapterGiftIndex(event(), position); gift >= 0) {
            OnPress(cell, [=, this] { TellGift(position, gift); });
            ShowPartyGift(cell, *event(), gift);
        }
    }

    // Only of the next gift and of the last.
    void TellGift(int position, int gift) {
        const bool is_told = gift == event()->GetNextRewardIndex() || gift == event()->GetLastRewardIndex();
        if (!is_ready_ || event()->IsRewardGot(gift) || !is_told) return tip_->Hide();
        PointAtGift(levels_->ChildByTag(position), gift, kColumns - position % kColumns);
    }

    void AfterWin(LevelInfo& won) override {
        LevelInfo* next = event()->GetSinglePartyCurLevel();
        if (Widget* cell = CellOf(won)) Fill(PositionOf(won), cell);
        if (Widget* cell = next && next != &won ? CellOf(*next) : nullptr) {
            Fill(PositionOf(*next), cell);
            LiftPartyCover(cell);
            ScrollToItem(levels_, cell, true);
        }
        GoOn();
    }

    void ShowHow() override { FillPartyHelp(board(kHelp), *event(), chapter()); }
};

REGISTER_VIEW(SinglePartyMenuView)
REGISTER_ACTIVITY_MENU(SinglePartyMenuView, ActivityMenu::kSingleParty, [](const ActivityCall& call) {
    // Those with screens of their own show their levels there.
    if (!call.activity || call.activity->Is(ActivityKinds::kOwnScreenParties)) return false;
    SinglePartyMenuView* view = Views().GetSinglePartyMenuView();
    return view && view->Enter(call);
})
