/*
 * Plays a game of boxes on top of a MagicRun, which keeps the round, the prizes and the clown's
 * box, while the view keeps the contents shown and the step the player is at. A round goes from
 * StartRound through Pick and Reveal to TakeOut, which adds the prize and starts the next; a clown
 * leads to Caught, where the player goes on or gives up. SetState redraws the panel from both the
 * state and the run, so the run must be changed first. The steps follow one another by timers,
 * during which the state keeps picks out.
 */
#include "Implementary/Screen/Menu/Activity/Luck/MagicActivityMenuView.h"

#include <algorithm>
#include <string>

#include "Core/GameAudioManager.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Shop/Counter/ShopCards.h"
#include "Implementary/Screen/Menu/Tutor/RewardFlights.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

REGISTER_EVENT_MENU(MagicActivityMenuView, 288, EnterInfo)

void RefreshMagicEventGems() {
    if (MagicActivityMenuView* view = Views().GetExistMagicActivityMenuView()) view->RefreshGem();
}

namespace {

// The boxes have the same figure in all rounds; its skin changes every ten rounds.
enum : int { kLeaves = 20107, kAppears = 20104, kOpens = 20108, kCloses = 20109, kClownJumps = 20114 };
constexpr const char* kLooks[] = {"red", "blue", "purple"};
constexpr int kRoundsOfALook = 10, kStepsInSight = 7;
constexpr int kGemSource = 29;

// Rounds count from 1, so 1 to 10 give look 0, 11 to 20 give 1 and 21 to 30 give 2. The clamp
// keeps the result a valid index of `kLooks`: round 31 would give 3 without it.
int LookOf(int round) { return std::clamp((round - 1) / kRoundsOfALook, 0, 2); }

}  // namespace

void MagicActivityMenuView::InitView(Node* root) {
    BindPanel(root, {.mask = "Panel_info"}, {.play = ""});
    BindPopup(root, {.mask = "Panel_quit", .gives_up = false});
    BindPopup(root, {.mask = "Panel_rules", .gives_up = false});
    BindPopup(root, {.mask = "Panel_chances", .gives_up = false});
    // One figure serves a box for the whole game. StartRound and BringBack only change its skin
    // and animation, so `figures_` must be filled before either runs.
    for (int box = 0; box < MagicRun::kBoxes; ++box)
        figures_[static_cast<size_t>(box)] =
            SpineTools::SharedSpineTools()->AddAnimation(kAppears, Find(Box(box), "Node_figure"));
}

void MagicActivityMenuView::RefreshTexts() {
    const Goods grand(FindReward(MagicRun::GrandPrize()));
    Node* prize = Find(panel(), "Node_way/Node_prize");
    // A grand prize without gems leaves the text blank instead of showing a 0.
    SetText(Find<Text>(prize, "Text_grand"), grand.gems > 0 ? std::to_string(grand.gems) : "");
    SetText(Find<Text>(prize, "Image_round/Text_num"), std::to_string(MagicRun::kRounds));
}

// --- In and out

bool MagicActivityMenuView::EnterInfo(const ActivityCall& call) {
    // A second call while the game is shown must stop here, since the next line would replace the
    // run that is being played.
    if (!call.activity || IsPopupShown(kGame)) return false;
    run_.emplace(call.activity);  // before OpenPanel: the panel's clock asks `run_`
    if (!OpenPanel("EnterInfo", call, kGame)) return false;
    ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(), false);
    const auto on = [&](const char* button, void (MagicActivityMenuView::*run)()) {
        OnClick(Find<Button>(panel(), button), [this, run] { (this->*run)(); });
    };
    // The free and the paid button share one method, here and for playing on. SetState shows the
    // one that fits, and the method asks the run again whether a price is due.
    on("Panel_join/Button_join_free", &MagicActivityMenuView::Join);
    on("Panel_join/Button_join", &MagicActivityMenuView::Join);
    on("Panel_game/Panel_won/Button_take", &MagicActivityMenuView::AskToStop);
    on("Panel_game/Panel_won/Button_give_up", &MagicActivityMenuView::GiveUp);
    on("Panel_game/Panel_won/Button_play_on_free", &MagicActivityMenuView::PlayOn);
    on("Panel_game/Panel_won/Button_play_on", &MagicActivityMenuView::PlayOn);
    on("Button_chances", &MagicActivityMenuView::ShowChances);
    OnClick(Find<Button>(panel(), "Button_help"), [this] {
        if (!ShowPopup("EnterHelp", {}, kHelp)) return;
        const auto leave = [this] { HidePopup({}, kHelp); };
        OnMaskTap(leave, kHelp);
        OnPress(Find<Widget>(panel(kHelp), "Image_close"), leave);
    });
    // The boxes can be tapped in any state; Pick itself turns away the taps that come at the wrong
    // time.
    for (int box = 0; box < MagicRun::kBoxes; ++box)
        OnTap(static_cast<Widget*>(Box(box)), [this, box] { Pick(box); });
    OnPress(Find<Widget>(panel(), "Image_gem"),
            [this] { OpenRecommendedShop(WhileOpen([this] { RefreshGem(); }, kGame)); });
    RewardFlights::LendGemSign(Find(panel(), "Image_gem"));
    SetShown(panel(), {"Button_chances"}, Channel().IsHuaweiChannel());
    Animations().FadeInOut(Find(panel(), "Node_way/Node_prize/Image_lit"), -1, true, 0.4f);
    RefreshGem();
    // Comes last, because it may start a round at once, which needs the panel open and `run_` in
    // place.
    Resume();
    return true;
}

void MagicActivityMenuView::OnClose(Id id) {
    // ReportAction sends nothing without an event, so the report goes out before the base class
    // closes the panel.
    ReportAction(kClosed);
    EventView::OnClose(id);
}

// A run may be played to its end, even when the event's time is over.
bool MagicActivityMenuView::IsTimeOver(Id id) const {
    // `run_` is empty until EnterInfo has been called, hence the check before it is asked.
    return EventView::IsTimeOver(id) && !(run_ && run_->IsOn());
}

void MagicActivityMenuView::RefreshGem() { ShowGems(Find<Text>(panel(), "Image_gem/Text_gem")); }

void MagicActivityMenuView::ReportAction(Action action) const {
    // `run_` is read below without a check, so no action may be reported before EnterInfo has
    // filled it.
    if (!event()) return;
    Growth().Report(FeatureId::kMagicAction, {{ParamId::kActivity, event()->GetActivityID()},
                                              {ParamId::kMagicValue, run_->round()},
                                              {ParamId::kMagicAction, action}});
}

void MagicActivityMenuView::After(float secs, Callback run) {
    // A change of state doesn't cancel a waiting step. Whoever sets a timer therefore moves to a
    // state that refuses the taps which would cross it, usually Opening.
    DelayTimeFunc(secs, WhileOpen(std::move(run), kGame), panel());
}

// --- What shows in each state

void MagicActivityMenuView::Resume() {
    // Picks up a run where it stood, and the order of the questions matters: a run that isn't on
    // has no round to show, a won one needs no boxes, and without a clown the round simply starts
    // afresh. What remains is a round in which the clown was found.
    if (!run_->IsOn()) return SetState(State::Joining);
    if (run_->IsWon()) return SetState(State::Won);
    if (!run_->HasClown()) return StartRound();
    // The clown's box is settled by now, so `boxes_` is filled with contents that fit it before
    // the boxes are shown again.
    boxes_ = run_->DrawBesideClown();
    if (run_->PlaysOn()) return BringBack();
    SetState(State::Opening);
    // The clown's box is opened once more as if it had just been picked. As it holds no prize,
    // Reveal ends in Caught, and the player gets the same choice again.
    Reveal(run_->clown_box(), false);
}

void MagicActivityMenuView::SetState(State state) {
    // Set before the drawing below, because ShowPrizes reads `state_` to decide whether the prizes
    // look lost.
    state_ = state;
    const bool is_joining = state == State::Joining, is_caught = state == State::Caught,
               is_won = state == State::Won;
    // With no prizes there is nothing to take home, so the button is missing in the first round.
    // It is also hidden in Caught, where the prizes can't be taken.
    const bool can_stop =
        !run_->prizes().empty() && (state == State::Picking || state == State::Opening || is_won);
    SetShown(panel(), {"Panel_join", "Image_close"}, is_joining);
    SetShown(panel(), {"Panel_game"}, !is_joining);

    Node* join = Find(panel(), "Panel_join");
    SetShown(join, {"Button_join_free"}, run_->IsJoinFree());
    SetShown(join, {"Button_join"}, !run_->IsJoinFree());
    SetText(Find<Text>(join, "Button_join/Text_num"), std::to_string(MagicRun::JoinGems()));
    Animations().JeteNode(Find(join, "Image_arrow"), true);

    Node* game = Find(panel(), "Panel_game");
    constexpr EStringId kGrandPrize = 30602, kClown = 30601, kPickBox = 30599, kHeKeepsPrizes = 30613,
                        kMindClown = 30594;
    const EStringId title = is_won ? kGrandPrize : is_caught ? kClown : kPickBox;
    SetText(Find<Text>(game, "Text_title"), Texts().sign_str(title, std::to_string(run_->round())));
    SetText(Find<Text>(game, "Text_tips"), is_caught                 ? Texts().str(kHeKeepsPrizes)
                                           : state == State::Picking ? Texts().str(kMindClown)
                                                                     : "");
    SetShown(game, {"Image_light"}, is_caught || is_won);
    // A won game shows only its prizes. StartRound, Reveal and BringBack show the boxes again when
    // they are needed.
    if (is_won)
        for (int box = 0; box < MagicRun::kBoxes; ++box) Box(box)->Hide();

    Node* won = Find(game, "Panel_won");
    SetShown(won, {"Button_take"}, can_stop);
    // During Opening the button stays in sight but is disabled, so it doesn't vanish and return
    // between two rounds, and the player can't stop while a pick is being settled.
    Find<Widget>(won, "Button_take")->SetEnabled(state != State::Opening);
    SetShown(won, {"Button_give_up"}, is_caught);
    SetShown(won, {"Button_play_on_free"}, is_caught && run_->IsPlayingOnFree());
    SetShown(won, {"Button_play_on"}, is_caught && !run_->IsPlayingOnFree());
    SetText(Find<Text>(won, "Button_play_on/Text_num"), std::to_string(run_->PlayOnGems()));
    RefreshImageResFromFile(Find<ImageView>(panel(), "Image_host"), is_caught ? "scene/ringmaster-sorry.png"
                                                                    : is_won  ? "scene/ringmaster-proud.png"
                                                                              : "scene/ringmaster-glad.png");
    ShowWay();
    ShowPrizes();
}

// Seven steps are in sight; from the eighth round on they move instead of the marker.
void MagicActivityMenuView::ShowWay() {
    Node* way = Find(panel(), "Node_way");
    // Up to round 7 the first step is 1. In round 10 it is max(10 - 7, 0) + 1 = 4, so steps 4 to
    // 10 are shown and the current one is the last.
    const int round = run_->round(), first = std::max(round - kStepsInSight, 0) + 1;
    for (int step = 0; step < kStepsInSight; ++step) {
        const int shown = first + step;
        auto* image = Find<ImageView>(way, "Image_step" + std::to_string(step));
        // After the last win the current step counts as done too, although `shown` equals `round`.
        RefreshImageResFromFile(image, shown < round || run_->IsWon() ? "ui/round-step-done.png"
                                       : shown == round               ? "ui/round-step-now.png"
                                                                      : "ui/round-step-next.png");
        SetText(Find<Text>(image, "Text_num"), std::to_string(shown));
    }
    // The gap stands for rounds beyond the last step in sight. With thirty rounds it still shows
    // in round 29, where 23 + 7 = 30, and goes in round 30, where 24 + 7 = 31.
    SetShown(way, {"Node_gap"}, first + kStepsInSight <= MagicRun::kRounds);
    Node* marker = Find(way, "Image_marker");
    marker->SetVisible(run_->IsOn());
    // Before a run has begun the round may lie below the first step; the max then keeps to step 0,
    // which exists.
    const Node* now = Find(way, "Image_step" + std::to_string(std::max(round - first, 0)));
    Animations().MoveTo2(marker, {marker->Position().x, now->Position().y}, 0, 0.3f);
}

void MagicActivityMenuView::ShowPrizes() { ShowPrizes(Find(panel(), "Panel_game/Panel_won")); }

void MagicActivityMenuView::ShowPrizes(Node* won) {
    // The game panel and the quit popup name these nodes alike, so one method fills both lists. It
    // starts from an empty list and can be called as often as the prizes or the state change.
    auto* list = Find<ListView>(won, "ListView_won");
    const Node* cell = Find(won, "Panel_cell");
    list->RemoveItems();
    for (const RewardIcon& icon : IconsOf(EconomyManager::GemsOrCoins(run_->AllPrizes()))) {
        const Ref<Node> item = cell->Clone();
        item->Show();
        FillRewardCell(Find(item.get(), "Image_reward"), icon);
        // In Caught the prizes are marked and dimmed but still belong to the run, since playing on
        // brings them back.
        SetShown(item.get(), {"Image_lost"}, state_ == State::Caught);
        Find(item.get(), "Image_reward")->SetOpacity(state_ == State::Caught ? 150 : 255);
        list->AddChild(item);
    }
}

// --- A round

Node* MagicActivityMenuView::Box(int box) const {
    return Find(panel(), "Panel_game/Panel_box" + std::to_string(box));
}

void MagicActivityMenuView::Animate(int box, int animation) {
    SpineTools::SharedSpineTools()->PlayAnimation(figures_[static_cast<size_t>(box)], animation, {}, false);
}

void MagicActivityMenuView::Join() {
    // Both ways of joining end here. It must follow the run's own Join, because it reports the
    // round and then starts it.
    const auto begin = [this] {
        ReportAction(kJoined);
        RefreshGem();
        StartRound();
    };
    // The panel may have been open since before the event ended, so the time is checked again
    // before a new game or a payment.
    if (event()->IsTimeOut()) return Leave(Way::Next);
    if (run_->IsJoinFree()) {
        run_->Join(true);
        return begin();
    }
    Economy().ForGems(MagicRun::JoinGems(), kGemSource, [this] { run_->Join(false); }, begin, {});
}

void MagicActivityMenuView::StartRound() {
    constexpr float kNewLook = 1, kAppear = 0.7f;
    constexpr EAudioId kNewBoxes = 4008;
    constexpr EStringId kBetterPrizes = 30611;
    // TakeOut comes here after the last win as well, so this is where the game ends instead of
    // starting another round.
    if (run_->IsWon()) {
        Sounds().PlayEffect(kNewBoxes);
        return SetState(State::Won);
    }
    boxes_ = {};
    // Opening keeps Pick from acting until the boxes stand; the timer at the end of this method
    // sets Picking.
    SetState(State::Opening);
    const int look = LookOf(run_->round());
    // True in rounds 11 and 21, the first of a new look. Round 1 is left out, as no look came
    // before it.
    const bool is_new_look = run_->round() > 1 && look != LookOf(run_->round() - 1);
    // Must come after SetState, which has just emptied this text.
    SetText(Find<Text>(panel(), "Panel_game/Text_tips"), is_new_look ? Texts().str(kBetterPrizes) : "");
    if (is_new_look) Sounds().PlayEffect(kNewBoxes);
    for (int box = 0; box < MagicRun::kBoxes; ++box) {
        Box(box)->Hide();
        HideAll(Box(box), {"Image_reward", "Image_arrow"});
        figures_[static_cast<size_t>(box)]->SetSkin(kLooks[look]);
        // The boxes appear one after another: box 2 comes after 0.2 s, or after 1.2 s when a new
        // look is announced first. Picking follows at 0.7 s or 1.7 s, after they have begun to
        // appear.
        After((is_new_look ? kNewLook : 0) + 0.1f * static_cast<float>(box), [this, box] {
            Box(box)->Show();
            Animate(box, kAppears);
        });
    }
    After((is_new_look ? kNewLook : 0) + kAppear, [this] {
        SetState(State::Picking);
        for (int box = 0; box < MagicRun::kBoxes; ++box) {
            Node* arrow = Find(Box(box), "Image_arrow");
            // The arrows that invite a tap are for the first round only.
            arrow->SetVisible(run_->round() == 1);
            Animations().JeteNode(arrow, true);
        }
    });
}

void MagicActivityMenuView::Pick(int box) {
    // Once the player has played on, the clown's box stays known and can't be picked again.
    if (state_ != State::Picking || (run_->PlaysOn() && box == run_->clown_box())) return;
    const bool plays_on = run_->PlaysOn();
    // After playing on, the boxes keep what they held, and the player picks among the rest. A new
    // draw belongs only to a fresh round.
    if (!plays_on) boxes_ = run_->Draw(box);
    SetState(State::Opening);
    Reveal(box, plays_on);
}

// The picked box opens first, then the others show what was missed.
void MagicActivityMenuView::Reveal(int picked, bool keeps_clown) {
    constexpr float kOthers = 0.5f, kContent = 0.35f, kCaught = 1.8f, kWon = 1.4f;
    constexpr EStringId kWellDone = 30600;
    // A value for which no icon is found is shown as the clown. The icon is filled at once but
    // hidden, and appears after `kContent`, when the box has begun to open.
    const auto open = [this](int box, bool is_picked) {
        const RewardIcons reward = IconsOf(EconomyManager::GemsOrCoins({boxes_[static_cast<size_t>(box)]}));
        Animate(box, reward.empty() ? kClownJumps : kOpens);
        Node* cell = Find(Box(box), "Image_reward");
        FillRewardCell(cell, reward.empty() ? RewardIcon() : reward.front());
        cell->SetColor(is_picked ? Color{255, 255, 255, 255} : Color{180, 180, 180, 255});
        cell->Hide();
        if (!reward.empty())
            After(kContent, [=, this] {
                if (is_picked) SetText(Find<Text>(panel(), "Panel_game/Text_tips"), Texts().str(kWellDone));
                cell->Show();
                Animations().EaseBackOutScaleTo(cell, 0.2f, 1, 0, 0.25f);
            });
    };
    // With `keeps_clown` the clown's box is passed over, since BringBack has left it open.
    for (int box = 0; box < MagicRun::kBoxes; ++box) {
        Box(box)->Show();
        HideAll(Box(box), {"Image_arrow"});
        if (box == picked)
            open(box, true);
        else if (!(keeps_clown && box == run_->clown_box()))
            After(kOthers, [open, box] { open(box, false); });
    }
    // The waits leave time to see the other boxes: they open at 0.5 s and their contents start to
    // show at 0.85 s, before the prize leaves at 1.4 s or the clown takes over at 1.8 s.
    if (boxes_[static_cast<size_t>(picked)] > 0)
        After(kWon, [this, picked] { TakeOut(picked); });
    else
        After(kCaught, [this] { SetState(State::Caught); });
}

void MagicActivityMenuView::TakeOut(int box) {
    constexpr float kFlight = 0.5f, kClose = 0.4f;
    Node* cell = Find(Box(box), "Image_reward");
    // The flight moves and shrinks the very node that later rounds use again, so its place is kept
    // here and restored with its scale after landing.
    const Vec2 home = cell->Position();
    Node* list = Find(panel(), "Panel_game/Panel_won/ListView_won");
    // The middle of the list is turned into the box's own coordinates, because the cell moves
    // inside the box.
    Animations().ScaleToMove(cell, Box(box)->FromWorld(list->ToWorld(list->Size() / 2)), 0, kFlight, 0.6f);
    After(kFlight, [=, this] {
        cell->SetPosition(home);
        cell->SetScale(1);
        for (int each = 0; each < MagicRun::kBoxes; ++each) {
            HideAll(Box(each), {"Image_reward"});
            Animate(each, kLeaves);
        }
        // The prize joins the run before ShowPrizes reads it and before StartRound asks whether
        // the game is won.
        run_->Win(boxes_[static_cast<size_t>(box)]);
        if (!run_->IsWon()) event()->ReportProgress(run_->round());
        ShowPrizes();
        After(kClose, [this] { StartRound(); });
    });
}

// --- After the clown

void MagicActivityMenuView::PlayOn() {
    // BringBack leaves Caught at once, so a late second tap can't pay for the same clown twice.
    if (state_ != State::Caught) return;
    const auto go_on = [this] {
        ReportAction(kPlayedOn);
        RefreshGem();
        BringBack();
    };
    if (run_->IsPlayingOnFree()) {
        run_->PlayOn(true);
        return go_on();
    }
    Economy().ForGems(run_->PlayOnGems(), kGemSource, [this] { run_->PlayOn(false); }, go_on, {});
}

// The three other boxes close again over what they hold.
void MagicActivityMenuView::BringBack() {
    constexpr float kClose = 0.5f;
    SetState(State::Opening);
    // Resume can come here without a StartRound, so the skins have to be set here as well.
    const int look = LookOf(run_->round());
    for (int box = 0; box < MagicRun::kBoxes; ++box) {
        Box(box)->Show();
        HideAll(Box(box), {"Image_reward", "Image_arrow"});
        figures_[static_cast<size_t>(box)]->SetSkin(kLooks[look]);
        Animate(box, box == run_->clown_box() ? kClownJumps : kCloses);
    }
    After(kClose, [this] { SetState(State::Picking); });
}

void MagicActivityMenuView::GiveUp() {
    if (state_ != State::Caught) return;
    // Reported before End, so that the report carries the round in which the player gave up.
    ReportAction(kGaveUp);
    run_->End();
    event()->IsAlive() ? SetState(State::Joining) : Leave(Way::Next);
}

// --- Taking the prizes

void MagicActivityMenuView::AskToStop() {
    // A won game has nothing left to risk, so the prizes are taken without asking. Otherwise the
    // question is asked only in Picking, when no box is being opened.
    if (state_ == State::Won) return TakeAll();
    if (state_ != State::Picking || !ShowPopup("EnterQuit", {}, kQuit)) return;
    Node* won = Find(panel(kQuit), "Panel_won");
    auto* list = Find<ListView>(won, "ListView_won");
    ShowPrizes(won);
    // With cells 100 wide in a panel of 640, three prizes make a list of 300, while eight would
    // need 800 and are held to 600, where the list scrolls.
    const float prizes = static_cast<float>(list->Items()) * Find(won, "Panel_cell")->Size().x;
    list->SetSize({std::min(prizes, won->Size().x - 40), list->Size().y});  // a short list is centred
    const auto stay = [this] { HidePopup({}, kQuit); };
    OnPress(Find<Widget>(panel(kQuit), "Image_close"), stay);
    OnClick(Find<Button>(panel(kQuit), "Button_continue"), stay);
    OnClick(Find<Button>(panel(kQuit), "Button_take_home"), [this] {
        ReportAction(kTookPrizes);
        // Closes the boxes to taps before the popup goes, so that no pick can slip in before
        // TakeAll runs.
        SetState(State::Opening);
        HidePopup(WhileOpen([this] { TakeAll(); }, kGame), kQuit);
    });
}

void MagicActivityMenuView::TakeAll() {
    SetState(State::Opening);
    // `done` is tied to the open game because it touches the panel. `end` is not, since the run
    // has to end together with the payment even if nobody is looking.
    const auto done = [this] {
        RefreshGem();
        event()->IsAlive() ? SetState(State::Joining) : Leave(Way::Next);
    };
    const auto end = [this] { run_->End(); };
    if (Economy().GetMagicRewardAllByOnce(run_->AllPrizes(), WhileOpen(done, kGame),
                                          Find(panel(), "Panel_game/Panel_won/ListView_won"), end))
        return;
    end();  // the tables have none of these prizes any more
    done();
}

// --- What the boxes may hold: one store requires this list

void MagicActivityMenuView::ShowChances() {
    constexpr int kColumns = 4;
    if (!ShowPopup("EnterRewardHelp", {}, kChances)) return;
    OnPress(Find<Widget>(panel(kChances), "Image_close"), [this] { HidePopup({}, kChances); });
    IntList rewards, chances;
    Constants().constant_value_vector(ConstantId::kMagicBoxRewards, rewards);
    Constants().constant_value_vector(ConstantId::kMagicBoxProbabilities, chances);
    auto* view = Find<ScrollView>(panel(kChances), "ScrollView_rewards");
    const Node* cell = Find(panel(kChances), "Panel_cell");
    // Rounds up to full rows: nine rewards give (9 + 3) / 4 = 3 rows, the last with one cell.
    const int count = static_cast<int>(rewards.size()), rows = (count + kColumns - 1) / kColumns;
    const float width = view->Size().x / kColumns, height = cell->Size().y + 10;
    // At least as high as the view, so that a short list begins at the top. Heights count from the
    // bottom, so the rows below are placed downwards from `inner`: reward 5 stands in column 1,
    // row 1, at 1.5 cell heights under the top.
    const float inner = std::max(view->Size().y, height * static_cast<float>(rows));
    view->RemoveAllChildren();
    view->SetContainerSize({view->Size().x, inner});
    for (int at = 0; at < count; ++at) {
        const Ref<Node> item = cell->Clone();
        item->Show();
        item->SetPosition(width * (static_cast<float>(at % kColumns) + 0.5f),
                          inner - height * (static_cast<float>(at / kColumns) + 0.5f));
        const RewardIcons icons = IconsOf(EconomyManager::GemsOrCoins({rewards[static_cast<size_t>(at)]}));
        FillRewardCell(Find(item.get(), "Image_reward"), icons.empty() ? RewardIcon() : icons.front());
        SetText(Find<Text>(item.get(), "Text_chance"), std::to_string(EntryOr0(chances, at)) + "%");
        view->AddChild(item);
    }
}
