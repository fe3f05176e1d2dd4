// The dice board: thirty prizes round a cake. Won levels bring dice, and each throw moves the player's piece
// on to a prize. Die, place and prize are stored at once; all that follows only shows them.
#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "Core/GameAudioManager.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Core/WhileAlive.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Menu/Activity/Board/DiceThrow.h"
#include "Implementary/Screen/Menu/Activity/Board/PartyScreenView.h"
#include "Implementary/Screen/Menu/Activity/Party/PartyLevelStart.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

// One throw runs through Roll, Spin, Hop, Land and ShowPrize, each started by the end of the one
// before. Roll makes the board unready and ShowPrize makes it ready again, so the touch listeners
// wrapped in WhenReady rest in between.
class SingleZillionairePartyMenuView final : public PartyScreenView {
public:
    explicit SingleZillionairePartyMenuView(EViewId id)
        : PartyScreenView(id, ActivityType::kDiceParty, "Panel_zillionaire") {}

    void InitView(Node* root) override {
        PartyScreenView::InitView(root);
        table_ = Find<ScrollView>(board(), "ScrollView_zillionaire");
        cake_ = Find(table_, "Panel_content");
        // Piece and glow are looked up in the cake like the cells, so a position from PlaceOf can
        // be given to them as it is.
        Bind(cake_, {{"Node_head", piece_}, {"Image_glow", glow_}});
        Bind(board(), {{"Image_process_touzi", roll_},
                       {"Node_reward", tip_},
                       {"Panel_veil", veil_},
                       {"Panel_veil/Image_die", die_}});
        for (int cell = 0; cell < SinglePhotoZillionaireList::kCells; ++cell) {
            // Cells count from 0 and pictures from 1: cell 0 is Image_cell_1. The index in cells_
            // is the cell number used by DiceBoard and DiceThrow.
            cells_.push_back(Find<ImageView>(cake_, "Image_cell_" + std::to_string(cell + 1)));
            // A gift hides its prize, so a touch shows it in a tip. The other cells show theirs
            // openly, see Draw.
            if (DiceThrow::IsGift(cell))
                AddTouchListener(cells_[cell], WhenReady([=, this] {
                                     TogglePrizeTip(tip_, cells_[cell], DiceBoard().GetRewardInfo(cell));
                                 }));
        }
        // The die lies on the roll sign and takes touches itself, so both get the same listener.
        for (Widget* area : {roll_, Find<Widget>(roll_, "Image_sezi")})
            AddTouchListener(area, WhenReady([this] { Roll(); }));
        AddTouchListener(Find<Widget>(roll_, "Image_sezi_add"), WhenReady([this] { BuyDice(); }));
        table_->on_event = [this](ScrollView*, ScrollView::Event event) {
            // The tip belongs to one cell's place, so it goes as soon as the table moves, also
            // when a throw scrolls it.
            if (event == ScrollView::Event::ContainerMoved) tip_->Hide();
        };
    }

    void AdjustUI() override {
        PartyScreenView::AdjustUI();
        // A board that scrolls begins beside the HUD's entries, which are scaled like the signs.
        constexpr float kEntries = 136, kCake = 96;  // kCake: where the cake begins in its picture
        const Node* signs = Find(board(), "Panel_left");
        const float cut_out = signs->Position().x;
        const Vec2 window = board()->Size();
        // The board scrolls if the width right of the cut-out can't hold the cake. With a window
        // of 1000, a cut-out of 40 and a cake of 1100, 960 < 1100, so it does.
        const bool scrolls = window.x - cut_out < cake_->Size().x;
        // At a sign scale of 1 the same numbers give left = 40 + 136 = 176 and a table 1000 - 176
        // = 824 wide.
        const float left = cut_out + (scrolls ? kEntries * signs->Scale().x : 0);
        const float before = scrolls ? kCake : 0;
        table_->SetSize({window.x - left, window.y});
        // A position refers to the anchor, so the anchor's share of the width is added: with 0.5,
        // 176 + 412 = 588.
        table_->SetX(left + table_->Size().x * table_->Anchor().x);
        // The empty edge is taken off the container and the cake moved left by as much: 1100 - 96
        // = 1004 wide, with the cake at -96.
        table_->SetContainerSize(cake_->Size() - Vec2{before, 0});
        // A cake that fits is centred in the container, whose size is read back after it was set
        // above.
        cake_->SetX(scrolls ? -before : (table_->ContainerSize().x - cake_->Size().x) / 2);
    }

    void RefreshDataOnScreenSizeChanged(Vec2 old_size) override {
        PartyScreenView::RefreshDataOnScreenSizeChanged(old_size);
        ScrollToPos(table_, piece_->Position(), false);  // a narrower window would hide the piece
    }

protected:
    void Draw() override {
        Dress();
        // Stands before everything below that reads DiceBoard(): prizes, level and position.
        DiceThrow::TakeBoard(*party());
        for (int cell = 0; cell < static_cast<int>(cells_.size()); ++cell)
            if (!DiceThrow::IsGift(cell)) ShowReward(Find(cells_[cell], "Image_icon"), PrizeOf(cell));
        tip_->Hide();
        veil_->Hide();
        ShowDice();
        // On purpose: while the last win isn't counted yet, the button already shows the level after it.
        Node* start = Find(board(), "Button_start");
        // With progress 4, the button gets level 5 if board_flag is set and 6 if not.
        ShowPartyLevel(start, *party(), party()->progress() + (DiceBoard().board_flag ? 1 : 2));
        // Looks at Image_endless, so it must follow ShowPartyLevel, which draws the button.
        SetShown(start, {"Image_sezi"}, !IsShown(Find(start, "Image_endless")));  // no dice in endless levels
        // Below 0 the piece hasn't left the start. The glow is then hidden, though it is placed
        // there too.
        const int at = DiceBoard().position();
        SetShown(glow_, at >= 0);
        piece_->SetPosition(PlaceOf(at));
        glow_->SetPosition(PlaceOf(at));
        ScrollToPos(table_, PlaceOf(at), false);
    }

private:
    static constexpr EAudioId kRolling = 4003;

    // Shows the party's own pictures, where its row has any.
    void Dress() {
        constexpr EActivityResIndex kCake = 1, kClose = 2, kTitle = 3, kPiece = 7, kPieceInChina = 8,
                                    kCell = 17, kGiftCell = 18, kStart = 32;
        const auto own = [this](EActivityResIndex index) {
            return party()->static_activity()->get_activity_ui_res(index);
        };
        RefreshImageResId(Find<ImageView>(cake_, "Image_bg"), own(kCake));
        RefreshImageResId(Find<ImageView>(cake_, "Image_start_cell"), own(kStart));
        RefreshImageResId(Find<ImageView>(board(), "Panel_right/Image_close"), own(kClose));
        RefreshImageResId(Find<ImageView>(board(), "Image_title"), own(kTitle));
        RefreshNpcImg(Find<ImageView>(piece_, "Image_head"), own(kPiece), own(kPieceInChina));
        for (int cell = 0; cell < static_cast<int>(cells_.size()); ++cell)
            RefreshImageResId(cells_[cell], own(DiceThrow::IsGift(cell) ? kGiftCell : kCell));
    }

    // Any negative cell means the start; other values must be valid indexes into cells_.
    Vec2 PlaceOf(int cell) const {
        return cell < 0 ? Find(cake_, "Image_start_cell")->Position() : cells_[cell]->Position();
    }

    // Either the count or the plus sign shows, never both: the two tests exclude each other.
    // Called on drawing, after a throw and from the dice purchase.
    void ShowDice() {
        const int dice = FindProp(BoosterId::kDice)->GetProp();
        SetShown(roll_, {"Image_sezi_bg"}, dice > 0);
        SetShown(roll_, {"Image_sezi_add"}, dice < 1);
        SetText(Find<Text>(roll_, "Image_sezi_bg/Text_process"), std::to_string(dice));
        RefreshImageResFromFile(Find<ImageView>(roll_, "Image_sezi"),
                                dice > 0 ? "ui/dice-5.png" : "ui/dice-none.png");
    }

    void BuyDice() {
        if (GamePropMenu* menu = Views().GetGamePropMenu())
            menu->EnterLevelProp(BoosterId::kDice, [this] { ShowDice(); });
    }

    // --- A throw

    void Roll() {
        // `from` has to be read first, because Throw already stores the new position. The two are
        // initialised in the order written.
        const int from = DiceBoard().position(), steps = DiceThrow::Throw(*party());
        // Without a throw the board stays ready, as nothing would make it so again.
        if (steps <= 0) return;
        SetReady(false);
        tip_->Hide();
        ShowDice();
        veil_->Show();
        Sounds().PlayEffect(kRolling);
        Spin(steps, 0, [=, this] {
            Sounds().StopEffect(kRolling);
            veil_->Hide();
            // The player may have scrolled away, so the table first returns to where the piece
            // still stands.
            ScrollToPos(table_, PlaceOf(from), true, 0.1f, 0.8f, [=, this] { Hop(from, steps); });
        });
    }

    // Shows all faces in turn, and at last the one that was thrown.
    void Spin(int face, int turn, const Callback& done) {
        // Calls itself once for each turn. Turns 0 to 13 show faces 1 to 6 in a circle for 0.08 s
        // each, about 1.1 s; turn 14 shows the thrown face for 0.7 s and then calls `done`.
        constexpr int kTurns = 14, kFaces = 6;
        constexpr float kTurnSecs = 0.08f, kFaceSecs = 0.7f;
        const bool is_last = turn == kTurns;
        const int shown = is_last ? face : turn % kFaces + 1;
        RefreshImageResFromFile(die_, "ui/dice-" + std::to_string(shown) + ".png");
        // Tilts right and left by turns, then stands straight for the result.
        die_->SetRotation(is_last ? 0 : turn % 2 ? 14.f : -14.f);
        if (is_last) Animations().BulgeNode(die_, 1.8f, 1.6f);
        // `done` comes by reference, but the lambda copies it, so it outlives this call.
        DelayTimeFunc(
            is_last ? kFaceSecs : kTurnSecs, [=, this] { is_last ? done() : Spin(face, turn + 1, done); },
            veil_->Parent());
    }

    void Hop(int from, int steps) {
        constexpr float kHeight = 40, kSecs = 0.5f;
        Actions hops;
        // One jump per step, round past the last cell: from 28 with 4 steps on 30 cells the piece
        // visits 29, 0, 1 and 2. From the start, -1, the first jump lands on cell 0.
        for (int step = 1; step <= steps; ++step)
            hops.push_back(
                JumpTo(PlaceOf((from + step) % static_cast<int>(cells_.size())), kHeight, 1, kSecs));
        hops.push_back(Call([this] { Land(); }));
        // An action still running would pull at the piece during the jumps.
        piece_->StopAllActions();
        piece_->Run(Sequence(std::move(hops)));
    }

    void Land() {
        constexpr float kFadeSecs = 0.3f;
        // Read from the stored board, not handed on by Hop, so glow and prize follow what was
        // saved.
        const int at = DiceBoard().position();
        glow_->SetPosition(PlaceOf(at));
        glow_->Show();
        Animations().FadeInNode(glow_, true, kFadeSecs);
        ScrollToPos(table_, PlaceOf(at), true, 0.5f, 1);
        DelayTimeFunc(
            kFadeSecs, [=, this] { ShowPrize(at); }, cake_);
    }

    static Goods PrizeOf(int cell) { return Goods(DiceBoard().GetRewardInfo(cell), Goods::OfLastCity); }

    // Pays nothing, since the throw has stored the prize. Each way out must pass on `ready`, or
    // the board would stay locked.
    void ShowPrize(int cell) {
        // The shows end at a time of their own, so WhileAlive ties this callback to the view.
        const Callback ready = WhileAlive(this, [this] {
            SetReady(true);
            ActivityHud::RefreshEnergy();
        });
        const Goods goods = PrizeOf(cell);
        if (DiceThrow::IsGift(cell))
            return Economy().PayReward({.goods = goods, .way = Payout::Shown, .done = ready});
        Node* icon = Find(cells_[cell], "Image_icon");
        // A cell shows one thing: its first prop if it has any, otherwise its money.
        if (!goods.props.empty())
            return EconomyManager::GetPropRewardTips(goods.props.front().first, goods.props.front().second,
                                                     ready, icon);
        Economy().GetTokenRewardTips(goods.Money(), ready, icon);
    }

    ScrollView* table_ = nullptr;
    Node *cake_ = nullptr, *piece_ = nullptr, *glow_ = nullptr, *tip_ = nullptr;
    Widget *roll_ = nullptr, *veil_ = nullptr;
    ImageView* die_ = nullptr;
    std::vector<ImageView*> cells_;
};

REGISTER_VIEW(SingleZillionairePartyMenuView)
REGISTER_ACTIVITY_MENU(SingleZillionairePartyMenuView, 225, OpenPartyScreen)
