// A party with several stalls: the levels of all go side by side, and share one bar with three gifts.
#include <algorithm>

#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyMenuView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// The list runs on one position across all stalls, which the event turns into a stall, a level and
// the level's index within its stall. ShowInfo fills a cell for each position and hands over to
// AfterServing in the base class, which leads to AfterWin here if a win is waiting, or else
// straight to GoOn. AfterWin refills the cells of the won and the next level, brings the held-back
// bar up to date and ends in GoOn.
class MultiplePartyMenuView final : public PartyMenuView {
public:
    using PartyMenuView::PartyMenuView;

    void InitView(Node* root) override {
        BindMenu(root, {.mask = "Panel_info"}, kPartyBoard, ShareScene::MultipleParty);
        BindPanel(root, {.mask = "Panel_help"}, kPartyHelp);
        // Both nodes are looked up on the board of the levels' panel, so BindMenu has to come
        // first.
        column_ = Find(board(), "Image_progress");
        flight_ = Find<ImageView>(board(), "Image_flight");
    }
    void AdjustUI() override {
        for (const Id id : {kInfo, kHelp}) FitPartyBoard(board(id));
    }

private:
    static constexpr int kGifts = 3;

    Widget* CellOf(const LevelInfo& level) const override {
        // Finds the cell by the tag that Fill gives it; a cell that isn't filled yet can't be
        // found, and the result is then null.
        return dynamic_cast<Widget*>(levels_->ChildByTag(level.id()));
    }
    int PositionOf(const LevelInfo& level) const {
        return event()->GetMultiplePartyLevelProgressIndex(&level);
    }

    void ShowInfo() override {
        DressPartyBoard(board(), *event());
        card_->Hide();
        flight_->Hide();
        LevelInfo* current = event()->GetMultiplePartyCurLevel(nullptr);
        won_ = current && current->new_grade_mark ? current : nullptr;
        // The bar starts one win short while a win waits to be shown; AfterWin calls
        // ShowProgress(0) when the flying picture arrives.
        ShowProgress(won_ ? 1 : 0);
        constexpr int kMostColumns = 3;  // on a shelf; the levels of further stalls go on below
        // No stall still gives one column, and five stalls give three.
        const int columns = std::clamp(event()->GetMultiplePartyChapterNum(), 1, kMostColumns);
        // AfterServing looks up the cell to scroll to by its tag, so it is passed as `locate` and
        // not called here, before the cells exist.
        InitScrollItemsForSubstep(
            levels_, PartyGrid(board(), event()->GetTotalProgress(), columns),
            {.interval = 0.01f,
             .fill = [=, this](int position, Widget* cell) { Fill(position, cell, current); },
             .locate = [this] { return AfterServing(); }});
    }

    // Also refills a single cell after a win. With `selected` null the cell loses its mark and the
    // card stays as it is.
    void Fill(int position, Widget* cell, const LevelInfo* selected) {
        const ChapterInfo* stall = event()->GetMultiplePartyChapterForProgressIndex(position);
        LevelInfo* level = event()->GetMultiplePartyLevelForProgressIndex(position);
        if (!stall || !level) return;
        const int index = event()->GetMultiplePartyLevelIndexForProgressIndex(position),
                  next = stall->cur_level_index;
        // The stall's own index decides: at 2, the levels 0 and 1 are eaten, 2 is served and 3 is
        // covered. A negative index means that the whole stall is eaten.
        const bool is_eaten = next < 0 || index < next, is_served = index == next;
        cell->SetTag(level->id());
        ShowPartyDish(cell, *event(), *level,
                      is_eaten    ? PartyDish::Eaten
                      : is_served ? PartyDish::Served
                                  : PartyDish::Covered,
                      level == selected);
        // A press on any dish selects the level that its stall has reached, not the pressed one.
        // The list scrolls only if the pressed dish wasn't the served one, as the selected cell
        // may then be out of sight.
        OnPress(cell, [=, this] {
            if (LevelInfo* playable = stall->GetCurLevel(); is_ready_ && playable)
                Select(*playable, !is_served);
        });
        if (level == selected) ShowCard(*level);
    }

    // `less`: how many wins are still to be shown.
    void ShowProgress(int less) {
        // Without an event there is neither progress nor gifts to read.
        if (!event()) return;
        auto* bar = Find<LoadingBar>(column_, "Image_bar/LoadingBar_progress");
        bar->SetPercent(event()->GetProgressPercent(less));
        RefreshImageRes(Find<ImageView>(column_, "Image_icon"), event()->GetElementRes());
        for (int gift = 0; gift < kGifts; ++gift) {
            auto* box = Find<ImageView>(column_, "Image_gift" + std::to_string(gift + 1));
            box->SetVisible(gift < event()->GetObjectiveSize());
            if (!box->Visible()) continue;
            // The boxes stand at even steps along the bar: with a ratio of 0.3 they are at 0.3,
            // 0.6 and 0.9 of its width, at half its height. The point goes through world
            // coordinates because the bar and the column measure from different origins.
            const float share = static_cast<float>(gift + 1) * event()->GetReward1Ratio();
            box->SetPosition(column_->FromWorld(bar->ToWorld(bar->Size() * Vec2{share, 0.5f})));
            OnPress(box, [=, this] {
                if (is_ready_ && !event()->IsRewardGot(gift)) PointAtGift(box, gift, kTipToTheLeft);
            });
            ShowPartyBox(box, *event(), gift);
            SetShown(box, {"Image_num"}, !event()->IsRewardGot(gift));
            SetText(Find<Text>(box, "Image_num/Text_num"),
                    std::to_string(event()->static_activity()->objective(gift)));
        }
    }

    // What was cooked flies to the bar, which then advances. The next dish is served meanwhile.
    void AfterWin(LevelInfo& won) override {
        // The last step runs 0.5 + 0.5 + 25/45, or about 1.56 seconds after this call. Change
        // these together, or the bar advances before the picture arrives.
        constexpr float kHover = 0.5f, kUntilFlight = 0.5f, kFlight = 25 / 45.f;
        constexpr EAudioId kFly = 13, kArrive = 122;
        LevelInfo* next = event()->GetMultiplePartyNextLevel(&won);
        if (Widget* cell = CellOf(won)) {
            Fill(PositionOf(won), cell, nullptr);
            RefreshImageRes(flight_, event()->GetElementRes());
            flight_->Show();
            flight_->SetPosition(MiddleOf(cell, flight_->Parent()));
            Animations().ScaleNode(flight_, 1.3f, 1, 0.3f);
            Sounds().PlayEffect(kFly);
        }
        // There may be no next level, or it may be the won one again; then no new dish is served.
        // Otherwise Fill also puts the next level on the card, whose start button stays hidden
        // until GoOn.
        if (Widget* cell = next && next != &won ? CellOf(*next) : nullptr) {
            Fill(PositionOf(*next), cell, next);
            ScrollToItem(levels_, cell, true);
        }
        After(kHover, [this] { Animations().FlyToNode(flight_, Find(column_, "Image_icon"), kUntilFlight); });
        // This runs even if the won level has no cell, since GoOn is what unlocks the list. The
        // bar is updated first, so that it is right before a reward covers or replaces the levels.
        After(kHover + kUntilFlight + kFlight, [this] {
            Node* icon = Find(column_, "Image_icon");
            flight_->Hide();
            Sounds().PlayEffect(kArrive);
            Animations().PulseNode(icon, 1.1f, 1, 0.5f);
            ShowProgress(0);
            GoOn();
        });
    }

    void ShowHow() override { FillPartyHelp(board(kHelp), *event(), nullptr); }

    static constexpr int kTipToTheLeft = 3;
    Node* column_ = nullptr;
    ImageView* flight_ = nullptr;
};

// PartyMenus.cpp lists the same 54 among the menus that close for the shop and come back, so the
// two numbers must agree.
REGISTER_EVENT_MENU(MultiplePartyMenuView, 54, Enter)
