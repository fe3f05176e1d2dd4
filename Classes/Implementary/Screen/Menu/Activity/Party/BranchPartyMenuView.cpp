// A party with a main path, and side paths that keys open. Each level brings a key, once, and each side path
// ends with a gift of its own.
#include "Core/GameAudioManager.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Activity/Party/ChapterPartyView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyDishes.h"
#include "Implementary/Screen/Menu/Activity/Party/PartySkin.h"
#include "Implementary/Screen/View/Motion.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

// Shows a party board whose two tabs share one list of cells, one card and one won level. The tab
// in tab_ decides where the data comes from: ShowInfo works out won_ and beside_ for it, and
// ServeInRows then has Fill draw the cells from them, so both must be set first. A win runs
// through AfterWin and, if it brought a key, FlyKey, before the base class moves on to the next
// level. A closed path runs through AskToOpen, OpenPath and DropIn. Taps on tabs and cells check
// is_ready_, which OpenPath clears before its animations.
class BranchPartyMenuView final : public ChapterPartyView {
public:
    using ChapterPartyView::ChapterPartyView;

    void InitView(Node* root) override {
        BindMenu(root, {.mask = "Panel_info"}, kPartyBoard, ShareScene::BranchParty);
        BindPanel(root, {.mask = "Panel_help"}, kPartyHelp);
        BindPopup(root, {.mask = "Panel_branch", .gives_up = false, .shows_buttons = false});
        Bind(board(), {{"Image_level", tabs_[kMainPath]},
                       {"Image_branch", tabs_[kSidePaths]},
                       {"Image_flight", flight_},
                       {"Node_unlock", no_level_}});
    }
    void AdjustUI() override {
        ChapterPartyView::AdjustUI();
        for (const Id id : {kInfo, kHelp}) FitPartyBoard(board(id));
    }
    bool ShowsSidePaths() const override { return tab_ == kSidePaths; }

    // Picks the tab only while no event is set yet, so a later call keeps the tab the player was
    // on. A call for info says itself which tab it wants. Any other call starts on the side paths
    // only if the final reward is taken and a side path can still be played or opened.
    bool EnterParty(const ActivityCall& call) {
        if (!event() && call.activity) {
            const bool is_beside = call.reason == ActivityReason::Info
                                       ? call.in_branch
                                       : call.activity->IsGotFinalReward() && GoesOnBeside(*call.activity);
            tab_ = is_beside ? kSidePaths : kMainPath;
        }
        return Enter(call);
    }

private:
    enum : Id { kAsk = kHelp + 1 };  // asks whether to open a side path
    enum Tab { kMainPath, kSidePaths };
    static constexpr EActivityResIndex kMainIcon = 26, kSideIcon = 27, kKey = 28;

    // Static, with the party passed in, because EnterParty asks before event() is set.
    static bool GoesOnBeside(const ActivityInfo& party) {
        return party.HasBranchPartyCanPlaySubChapter() || party.CanBranchPartySubChapterOpen();
    }
    void AfterReward() override { tab_ = GoesOnBeside(*event()) ? kSidePaths : kMainPath; }
    // The board does not report its time as over while is_ready_ is false, so the end cannot cut
    // into the opening of a path. Other panels are not held back.
    bool IsTimeOver(Id id) const override {
        return (id != kInfo || is_ready_) && ChapterPartyView::IsTimeOver(id);
    }
    // The question popup is closed before the board ends, since it lies over the board and its
    // button would still open a path.
    void OnTimeOver(Id id) override {
        if (id != kInfo) return ChapterPartyView::OnTimeOver(id);
        if (IsPopupShown(kAsk)) HidePopup({}, kAsk);
        EndInTime();
    }

    // --- The board

    void ShowInfo() override {
        DressPartyBoard(board(), *event());
        HideAll(board(), {"Node_detail", "Image_flight"});
        if (!chapter()) return;
        const bool is_beside = ShowsSidePaths();
        // Each tab has its own idea of the level just won. Fill and ShowKeys read won_, so it is
        // settled before either runs.
        won_ = is_beside ? event()->GetBranchPartySubChaptersFinishLevel(nullptr)
                         : chapter()->GetChapterGradeUpLevel();
        // After a win nothing is picked here: won_ is the selected level, and AfterWin sets
        // beside_ to the one that follows.
        beside_ = is_beside && !won_ ? LevelBeside() : nullptr;
        SetShown(no_level_, !won_ && !(is_beside ? beside_ : event()->GetBranchPartyMainChapterCurLevel()));
        ShowTabs();
        // A key just won is already in branch_keys() but has not reached the tab yet. With 3 keys,
        // one of them new, the tab shows 2 until FlyKey calls ShowKeys(0).
        ShowKeys(won_ && won_->key_got ? 1 : 0);
        // The side paths need a cell for each level and one more per path for its gift: 3 paths
        // with 12 levels in all make 15 cells.
        ServeInRows(is_beside ? event()->GetBranchPartySubChaptersLevelsNum() +
                                    event()->GetBranchPartySubChapterNum()
                              : chapter()->GetPartyChapterProgressSize(event()));
    }

    void ShowTabs() {
        for (const Tab tab : {kMainPath, kSidePaths}) {
            SetShown(tabs_[tab], {"Image_select"}, tab == tab_);
            RefreshImageResId(
                Find<ImageView>(tabs_[tab], "Image_icon"),
                event()->static_activity()->get_activity_ui_res(tab == kMainPath ? kMainIcon : kSideIcon));
            OnPress(tabs_[tab], [=, this] {
                if (!is_ready_ || tab == tab_) return;
                tab_ = tab;
                ShowLevels();
            });
        }
    }

    // `flying`: keys that were won and still fly to their counter.
    void ShowKeys(int flying) {
        ShowPicture(kKey, Find<ImageView>(tabs_[kSidePaths], "Image_cur/Image_key"));
        // Clamped, so that a flying key can never bring the counter below 0.
        SetText(Find<Text>(tabs_[kSidePaths], "Image_cur/Text_cur"),
                std::to_string(std::max(event()->branch_keys() - flying, 0)));
        SetShown(tabs_[kSidePaths], {"Image_mark"}, event()->CanBranchPartySubChapterOpen());
    }

    void ShowPicture(EActivityResIndex index, ImageView* image) const {
        RefreshImageResId(image, event()->static_activity()->get_activity_ui_res(index));
    }

    void ShowHow() override { FillPartyHelp(board(kHelp), *event(), chapter()); }

    // --- The cells. Among the side paths, each column is one path.

    int PositionOf(const LevelInfo& level) const override {
        return ShowsSidePaths() ? event()->GetBranchPartySubChapterLevelProgressIndex(&level, false)
                                : ChapterPartyView::PositionOf(level);
    }
    LevelInfo* NextAfter(const LevelInfo& won) const override {
        return ShowsSidePaths() ? PartyChapters::GetBranchPartySubChapterNextLevel(&won)
                                : ChapterPartyView::NextAfter(won);
    }

    // The current level of the side path played last, or else of the open one with the fewest levels won.
    LevelInfo* LevelBeside() const {
        ChapterInfo* path = Runtime().GetSelectChapterInfo();
        // The path played last counts only if it belongs to this party, is open and has a level
        // left. Otherwise the event proposes a path; if it has none the result is null, and
        // ShowInfo then shows no_level_.
        if (!path || !event()->IsBranchPartySubChapter(path) || !path->is_open || !path->GetCurLevel())
            path = event()->GetBranchPartyCanPlaySubChapter();
        return path ? path->GetCurLevel() : nullptr;
    }

    void Fill(int position, Widget* cell) override {
        const LevelInfo* level = nullptr;
        if (ShowsSidePaths()) {
            level = FillBeside(position, cell);
        } else {
            // FillBeside sets this tag for its own cells; a dish or gift of the main path must not
            // keep the price of a chest.
            HideAll(cell, {"Image_limit"});
            ChapterPartyView::Fill(position, cell);
            level = chapter()->GetPartyChapterLevelInfo(event(), position);
        }
        ShowPicture(kKey, Find<ImageView>(cell, "Image_key"));
        // The won level shows the key it has just given, because FlyKey lifts it from this very
        // cell. Without a win, won_ is null and equals the null level of a gift or chest, hence
        // the check of level. Image_pass is read from the cell, so this has to follow the drawing
        // of the dish.
        const bool has_key = level == won_ ? level && level->key_got
                                           : !IsShown(Find(cell, "Image_pass")) &&
                                                 event()->CanCollectBranchPartyLevelKey(level);
        SetShown(cell, {"Image_key"}, has_key);
    }

    // Returns the level drawn, or null if the cell holds a chest, a gift or nothing.
    const LevelInfo* FillBeside(int position, Widget* cell) {
        cell->SetTag(position);
        ChapterInfo* path = event()->GetBranchPartySubChapterForSubProgressIndex(position, false);
        // A closed path shows one chest, in the first row, and hides the rest of its column. With
        // 3 paths, only positions 0 to 2 can be chests.
        const bool is_chest = path && !path->is_open && position < event()->GetBranchPartySubChapterNum();
        cell->SetVisible(path && (path->is_open || is_chest));
        SetShown(cell, {"Image_limit"}, is_chest);
        // ShowChest may have left this icon rocking, so it is stopped and set straight before
        // anything new is drawn.
        Find(cell, "Image_icon")->StopAllActions();
        Find(cell, "Image_icon")->SetRotation(0);
        if (is_chest) ShowChest(*path, cell);
        if (!path || !path->is_open) return nullptr;
        const int index = event()->GetBranchPartySubChapterLevelIndexForProgressIndex(position, false);
        LevelInfo* level = path->GetLevel(index);
        // The position below the last level of a path has no level, and holds its gift.
        if (!level) {
            ShowGift(*path, position, cell);
            return nullptr;
        }
        const int next = path->cur_level_index;
        // With next at 2, levels 0 and 1 are eaten, 2 is served and the rest are covered; a
        // negative next means that all are eaten. While won_ lies on this path, level 2 stays
        // covered too, so that AfterWin has a cover to lift.
        const bool is_eaten = next < 0 || index < next,
                   is_served = index == next && !(won_ && won_->GetChapterInfo() == path),
                   is_selected = level == won_ || level == beside_;
        ShowPartyDish(cell, *event(), *level,
                      is_eaten    ? PartyDish::Eaten
                      : is_served ? PartyDish::Served
                                  : PartyDish::Covered,
                      is_selected);
        if (is_selected) ShowCard(*level);
        OnPress(cell, [=, this] {
            // Any dish of the column selects the path's current level, looked up at the tap rather
            // than when the cell was drawn. A finished path has none, and the tap does nothing.
            if (LevelInfo* playable = path->GetCurLevel(); is_ready_ && playable)
                Select(*playable, !is_served);
        });
        return level;
    }

    void ShowGift(const ChapterInfo& path, int position, Widget* cell) {
        // The path is held by reference and is_reward_got is read at the tap, so a gift taken
        // since the drawing no longer answers. The last argument runs from kColumns in the first
        // column down to 1 in the last.
        OnPress(cell, [=, this, &path] {
            if (is_ready_ && !path.is_reward_got)
                PointAtPrize(cell, path.GetRewardInfo(), kColumns - position % kColumns);
        });
        ShowPartyGift(cell, {.closed = event()->GetBranchRewardBoxRes(),
                             .open = event()->GetBranchRewardBoxOpenRes(),
                             .is_taken = path.is_reward_got,
                             .is_due = PartyChapters::CanGetBranchPartySubChapterGift(&path)});
    }

    // --- A closed path waits in a chest

    void ShowPrice(const ChapterInfo& path, Node* tag) const {
        ShowPicture(kKey, Find<ImageView>(tag, "Image_key"));
        SetText(Find<Text>(tag, "Text_limit"), event()->GetBranchPartySubChapterOpenLimitStr(&path));
    }

    void ShowChest(ChapterInfo& path, Widget* cell) {
        constexpr float kAngle = 5, kSwing = 0.1f;
        constexpr int kChest = 20093;
        constexpr Vec2 kChestScale{0.9f, 0.8f};  // it is wider than a dish
        const bool is_short = event()->IsBranchPartySubChapterOpenLimit(&path);
        ClearPartyCell(cell);
        auto *chest = Find<ImageView>(cell, "Image_icon"), *tag = Find<ImageView>(cell, "Image_limit");
        RefreshImageResId(chest, kChest);
        chest->Show(kChestScale, 255);
        ShowPrice(path, tag);
        // Both cases set a shader, so a tag that was grey gets its colours back once the keys
        // suffice.
        for (ImageView* picture : {tag, Find<ImageView>(tag, "Image_key")})
            is_short ? Shaders().SetGreyShader(picture) : Shaders().SetSpriteShader(picture);
        // A chest can be tapped even when keys are short: the popup then shows the price with its
        // button disabled.
        OnPress(cell, [this, &path] {
            if (is_ready_) AskToOpen(path);
        });
        if (!is_short) Animations().RockNode(chest, kAngle, true, kSwing);
    }

    void AskToOpen(ChapterInfo& path) {
        constexpr float kTurnSecs = 5;
        if (!ShowPopup("EnterBranch", {}, kAsk)) return;
        const auto close = [this] { HidePopup({}, kAsk); };
        auto* open = Find<Button>(panel(kAsk), "Button_unlock");
        ShowPicture(kKey, Find<ImageView>(panel(kAsk), "Image_icon"));
        ShowPrice(path, Find(panel(kAsk), "Image_limit"));
        Animations().NodeRotate(Find(panel(kAsk), "Image_light"), kTurnSecs);
        OnClick(open, [this, &path] { OpenPath(path); });
        OnPress(Find<Widget>(panel(kAsk), "Image_close"), close);
        OnMaskTap(close, kAsk);
        PopIn({open}, Find<Widget>(panel(kAsk), "Image_close"));
        open->SetEnabled(!event()->IsBranchPartySubChapterOpenLimit(&path));
    }

    // Spends the keys and opens the path at once; everything after that is animation.
    void OpenPath(ChapterInfo& path) {
        constexpr EAudioId kChestOpens = 119;
        constexpr int kOpening = 33;
        // If the event refuses, only the popup closes; the board and its chest stay as they were.
        if (!event()->OpenBranchPartySubChpater(&path)) return HidePopup({}, kAsk);
        is_ready_ = false;
        levels_->SetEnabled(false);
        HideAll(card_, {"Button_start"});
        const auto show = [this, &path] {
            // The index of a path is also its position in the first row, where its chest stands.
            Widget* chest = CellAt(event()->GetBranchPartySubChapterIndex(&path));
            SetShown(chest, false);
            Sounds().PlayEffect(kChestOpens);
            PlayOnce(Find(board(), "Node_levels"), kOpening, chest,
                     WhileOpen([this, &path] { DropIn(path); }, kInfo));
        };
        HidePopup(WhileOpen(show, kInfo), kAsk);
    }

    void DropIn(const ChapterInfo& path) {
        constexpr float kBetween = 0.2f;
        constexpr EAudioId kLands = 121;
        const int paths = event()->GetBranchPartySubChapterNum(),
                  column = event()->GetBranchPartySubChapterIndex(&path);
        // Cleared so that the fills below do not select the former level again and put it on the
        // card.
        beside_ = nullptr;
        ShowKeys(0);
        // Spending keys can leave too few for the other chests, so the whole first row is drawn
        // anew.
        for (int other = 0; other < paths; ++other)
            if (Widget* cell = CellAt(other)) Fill(other, cell);
        float delay = 0;
        Widget* last = nullptr;
        // One row more than there are levels, for the gift. With 3 paths, column 1 and 4 levels,
        // the positions are 1, 4, 7, 10 and 13. Their delays run from 0 to 0.8, delay ends at 1.0,
        // and the first level is selected at 1.2.
        for (int row = 0; row <= path.GetLevelSize(); ++row, delay += kBetween) {
            const int position = column + row * paths;
            Widget* cell = CellAt(position);
            if (!cell) continue;
            Fill(position, cell);
            Animations().UIRewardBtnEaseIn(cell, delay, false, [] { Sounds().PlayEffect(kLands); });
            last = cell;
        }
        ScrollToItem(levels_, last, true, kBetween, delay - kBetween);
        After(delay + kBetween, [this, &path] {
            no_level_->Hide();
            if (LevelInfo* first = path.GetCurLevel()) Select(*first, true);
            GoOn();
        });
    }

    // --- A key

    // A key that was won shines over its level, and flies to the tab of the side paths, which counts it from
    // then on.
    void AfterWin(LevelInfo& won) override {
        constexpr EAudioId kShines = 120;
        constexpr int kShining = 34;
        // Set before the base class refills the next cell, so that Fill selects that level and
        // puts it on the card.
        beside_ = ShowsSidePaths() ? NextAfter(won) : nullptr;
        const Callback go_on = [this, &won] { ChapterPartyView::AfterWin(won); };
        if (!won.key_got) return go_on();
        won.TriggerGetKey();
        // The won level may have no cell in the list. The key is then null, and FlyKey skips the
        // flight but still counts the key and goes on.
        Node* cell = CellOf(won);
        Node* key = cell ? Find(cell, "Image_key") : nullptr;
        Sounds().PlayEffect(kShines);
        PlayOnce(Find(board(), "Node_levels"), kShining, key,
                 WhileOpen([=, this] { FlyKey(key, go_on); }, kInfo));
    }

    void FlyKey(Node* from, const Callback& done) {
        constexpr float kGrowSecs = 0.3f, kHover = 0.4f, kFlight = 25 / 45.f, kPulse = 0.5f;
        constexpr EAudioId kArrives = 122;
        Node* icon = Find(tabs_[kSidePaths], "Image_icon");
        if (from) {
            from->Hide();
            ShowPicture(kKey, flight_);
            flight_->Show();
            flight_->SetPosition(MiddleOf(from, flight_->Parent()));
            Animations().ScaleNode(flight_, 1.5f, 1.2f, kGrowSecs);
            After(kHover, [=, this] { Animations().FlyToNode(flight_, icon); });
        }
        // Waits for the hover and the flight, about 0.96 seconds, whether or not a key flies. The
        // counter is raised before done, which hands over to the base class.
        After(kHover + kFlight, [=, this] {
            flight_->Hide();
            Sounds().PlayEffect(kArrives);
            Animations().PulseNode(icon, 1.3f, 1, kPulse);
            ShowKeys(0);
            done();
        });
    }

    Tab tab_ = kMainPath;
    LevelInfo* beside_ = nullptr;  // the level to select on the side paths
    // Owned by the layout.
    Widget* tabs_[2] = {};
    ImageView* flight_ = nullptr;
    Node* no_level_ = nullptr;
};

// EnterParty is registered rather than Enter, so that the tab is chosen first.
REGISTER_EVENT_MENU(BranchPartyMenuView, 79, EnterParty)
