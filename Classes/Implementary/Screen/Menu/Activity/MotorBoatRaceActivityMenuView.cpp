// The boat race: three rounds, each a race against others to a number of won levels, and a prize for each
// round won.
#include <algorithm>
#include <set>

#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZREventDispatcher.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/RobotList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Portrait.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/RichTextParser.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Leads the player through four panels: the rounds, the search for rivals, the race and its
// result, after which Settle stores the outcome and GoOn returns to the rounds. The event keeps
// the round and whether a race is matched, so a race once begun is opened again directly by Enter.
// `lanes_` has the same order as the racers of BoatRivals, and the player's own boat is number 0.
// A race moves on when `under_way_` has emptied: AllStand then looks for a winner.
class MotorBoatRaceActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    bool Enter(const ActivityCall& call) {
        // With no race matched, New and Entry open the rounds, while Info and Reward have nothing
        // to show and are refused. With a race matched, all four go straight to it.
        const bool is_on = call.activity->IsMotorBoatRaceMatched();
        switch (call.reason) {
            case ActivityReason::New:
            case ActivityReason::Entry:
                if (!is_on) return EnterStage(call);
                break;
            case ActivityReason::Info:
            case ActivityReason::Reward:
                if (!is_on) return false;
                break;
            default:
                return false;
        }
        if (!OpenPanel("EnterRace", call, kRace)) return false;
        ReportPanel(kRacePanel, call.reason != ActivityReason::Entry);
        ShowRace();
        return true;
    }

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_stage"},
                  {.title = "Node_board/Image_title/Text_title",
                   .time = "Node_board/Image_time/Text_time",
                   .play = "Node_board/Button_go",
                   .close = "Node_board/Image_close"});
        BindPanel(root, {.mask = "Panel_match", .panel = "Panel_match_bg", .on_back = Popup::Swallow},
                  {.play = "", .close = ""});
        BindPanel(root, {.mask = "Panel_race"}, {.play = "Button_begin", .time_out = EventPanel::Stays});
        BindPanel(root, {.mask = "Panel_result", .panel = "Panel_mask"},
                  {.play = "", .close = "Text_notice"});
        BindHelp(root, "Panel_help", "Panel_help_bg", "Text_notice");
        board_ = Find(panel(kRounds), "Node_board");
        // The template from which LayOutLanes makes the lanes. FitLane also measures from it, so
        // it must keep its own place and size.
        lane_ = Find<Widget>(panel(kRace), "Panel_player_template");
    }

    void AddListeners() override {
        AddListener(RobotList::kRobotScored, [this](void* boat) {
            // The lanes fit the racers only while the race is shown. A racer that isn't found is
            // turned away by Move, which checks the number.
            if (IsPopupShown(kRace))
                Move(BoatRivals().GetMotorBoatRaceRobotIdxByRobotInfo(static_cast<RobotInfo*>(boat)));
        });
    }

    void AdjustUI() override {
        constexpr float kBoardWidth = 1190;
        EventView::AdjustUI();
        // The board shrinks on narrow screens but never grows: a width of 952 gives 952 / 1190 =
        // 0.8, and 1400 gives 1.
        board_->SetScale(std::min(1.f, editor_root()->Size().x / kBoardWidth));
        if (!IsPopupShown(kRace)) return;
        // The lanes get their new width first, because the place of a boat is worked out from it.
        // Boats under way then start their move again towards the new goal, and the others are
        // simply put in place.
        for (const Ref<Widget>& lane : lanes_) FitLane(lane);
        for (int boat = 0; boat < static_cast<int>(lanes_.size()); ++boat)
            under_way_.contains(boat) ? Move(boat, true) : ShowAtRest(boat);
    }

    void RefreshData() override {
        EventView::RefreshData();
        // A boat left in the set from an earlier visit would keep it from emptying, and the race
        // would then stay locked without ever reaching AllStand.
        under_way_.clear();
    }

private:
    enum : Id { kRounds, kMatching, kRace, kResult, kHelp };
    // The panels' numbers in reports.
    enum { kRoundsPanel = 0, kMatchingPanel = 1, kRacePanel = 2, kWonPanel = 4, kLostPanel = 5 };
    // The pictures of a round lie four numbers apart: the closed boxes are 160013, 160017 and
    // 160021, and the open ones follow each by one.
    static constexpr int kClosedBox = 160013, kOpenBox = 160014, kBoxesOfRound = 4;

    // Counts from 0, so the texts add 1. It is also the number of rounds already won.
    int round() const { return event()->GetMotorBoatRaceCurStage(); }
    const RewardInfo* PrizeOf(int round) const {
        return PlayerLists::GetRewardList()->reward(event()->GetMotorBoatRaceRewardID(round));
    }

    void ReportPanel(int panel, bool has_popped) const {
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  has_popped, panel);
    }

    // --- The rounds

    bool EnterStage(const ActivityCall& call) {
        if (!OpenPanel("EnterStage", call, kRounds)) return false;
        ReportPanel(kRoundsPanel, call.reason != ActivityReason::Entry);
        ShowRounds();
        return true;
    }

    void ShowRounds() {
        for (int each = 0; each < ActivityInfo::GetMotorBoatRaceStageSize(); ++each) {
            const std::string number = std::to_string(each + 1);
            ShowRound(each, Find(board_, "Image_board/Image_stage" + number));
            auto* box = Find<ImageView>(board_, "Image_board/Image_reward" + number);
            const bool is_won = each < round();
            RefreshImageResId(box, (is_won ? kOpenBox : kClosedBox) + kBoxesOfRound * each);
            SetShown(Find(box, "Image_achieve"), is_won);
            // A round that is already won has no tip, as its box is shown open.
            OnPress(box, [=, this] {
                if (!is_won) TogglePrizeTip(Find(board_, "Node_reward"), box, PrizeOf(each));
            });
        }
        // Worked out in floats, since whole numbers would give 0 until the end: one round won of
        // three gives 33.3 percent.
        Find<LoadingBar>(board_, "Image_board/Image_progress_bg/LoadingBar_progress")
            ->SetPercent(100.f * static_cast<float>(round()) /
                         static_cast<float>(ActivityInfo::GetMotorBoatRaceStageSize()));
        OnPress(Find<Widget>(board_, "Image_help"), [this] { EnterHelp(); });
        // Opens by itself until it has been read once.
        if (!event()->IsMotorBoatRaceRead()) EnterHelp();
    }

    void ShowRound(int each, Node* card) {
        constexpr EStringId kRound = 100108, kLevels = 100118, kWon = 30022, kLater = 100119;
        SetText(Find<Text>(card, "Text_stage"), Texts().sign_str(kRound, each + 1));
        // The current round shows the levels it asks for; earlier ones show that they are won,
        // later ones that they must wait. The three images below follow the same comparison, so
        // exactly one is shown.
        SetText(Find<Text>(card, "Text_state"),
                each == round() ? Texts().sign_str(kLevels, event()->GetMotorBoatRaceCurStageLevelNum(each))
                                : Texts().str(each < round() ? kWon : kLater));
        SetShown(Find(card, "Image_won"), each < round());
        SetShown(Find(card, "Image_now"), each == round());
        SetShown(Find(card, "Image_later"), each > round());
    }

    void EnterHelp() {
        // Counts as read only if the help did open; otherwise ShowRounds offers it again next
        // time.
        if (ShowHelp(kHelp)) event()->SetMotorBoatRaceRead(true);
    }

    // --- Finding rivals

    void OnPlay(Id id) override {
        // Only the rounds' button starts the search for rivals; other panels keep the play action
        // of the base class.
        if (id != kRounds) return EventView::OnPlay(id);
        TurnTo([this] { EnterMatch(); }, id);
    }

    void EnterMatch() {
        constexpr float kSecs = 3;
        // The event may have ended while the rounds were on the screen, so this is checked again
        // before a race is begun.
        if (event()->IsTimeOut() || !event()->IsActivityProgress()) return EndVisit();
        if (!ShowNext("EnterMatch", kMatching)) return;
        ReportPanel(kMatchingPanel, false);
        {
            // The batch lasts to the end of this block and holds the three changes together: a
            // matched race needs cleared progress and its rivals.
            const Settings::Batch together;
            event()->SetMotorBoatRaceMatched(true);
            event()->CleanMotorBoatRaceCurStageProgress();
            DrawRivals();
        }
        ShowDots(1);
        // The rivals are drawn already, so this wait is only for show. If the player leaves during
        // it, the race counts as matched and Enter opens it directly.
        Animations().DelayTimeFunc(panel(kMatching), kSecs,
                                   WhileOpen(
                                       [this] {
                                           TurnTo(
                                               [this] {
                                                   if (!ShowNext("EnterRace", kRace)) return;
                                                   ReportPanel(kRacePanel, false);
                                                   ShowRace();
                                               },
                                               kMatching);
                                       },
                                       kMatching));
    }

    void DrawRivals() const {
        // The number of players includes the player, so one fewer rival is asked for.
        BoatRivals().InitMotorBoatRaceRobot(event()->GetMotorBoatRaceRobotActiveGrade(),
                                            event()->GetMotorBoatRaceCurStagePlayersNum() - 1);
        BoatRivals().ActiveMotorBoatRaceRobot();
    }

    void ShowDots(int count) {
        constexpr EStringId kLooking = 100110;
        constexpr int kMost = 3;
        Text* words = Find<Text>(panel(kMatching), "Text_tips");
        // Centred as if it had all its dots, so that the text doesn't move.
        words->SetString(Texts().sign_str(kLooking, std::string(kMost, '.')));
        words->SetX((panel(kMatching)->Size().x - words->NaturalSize().x) / 2);
        words->SetString(Texts().sign_str(kLooking, std::string(count, '.')));
        // The count goes 1, 2, 3 and back to 1, as 3 % 3 + 1 = 1. The chain ends when the panel
        // closes.
        Animations().DelayTimeFunc(words, 0.5f,
                                   WhileOpen([=, this] { ShowDots(count % kMost + 1); }, kMatching));
    }

    // --- The race

    void ShowRace() {
        constexpr EStringId kRoundOf = 100121;
        const int levels = event()->GetMotorBoatRaceCurStageLevelNum();
        // Read and cleared in one step, so that progress made since the last visit moves the boat
        // once and not again at the next opening.
        const bool has_moved = std::exchange(event()->progress_add, 0) > 0;
        // Draws the rivals anew if the stored racers don't match the number this round asks for,
        // since the lanes are laid out by that list.
        if (BoatRivals().GetMotorBoatRaceRobotNum() != event()->GetMotorBoatRaceCurStagePlayersNum())
            DrawRivals();
        // Must come before LayOutLanes, which places the boats by their scores.
        BoatRivals().UpdateMyMotorBoatRaceRobotScore();
        RichTextParser::ShowIn(Find<Text>(panel(kRace), "Image_note/Text_round"),
                               Texts().sign2_str(kRoundOf, round() + 1, levels, "*1", "*2"));
        SetText(Find<Text>(panel(kRace), "Image_goal/Text_level_num"), std::to_string(levels));
        auto* box = Find<ImageView>(panel(kRace), "Image_box1");
        RefreshImageResId(box, kClosedBox + kBoxesOfRound * round());
        OnPress(box, [=, this] { TogglePrizeTip(Find(panel(kRace), "Node_reward"), box, PrizeOf(round())); });
        OnPress(Find<Widget>(panel(kRace), "Image_help"), [this] { EnterHelp(); });
        LayOutLanes();
        const int winner = event()->CheckMotorBoatRaceRobotResultData();
        // If the player has moved on, that move is shown first, and AllStand looks for a winner
        // afterwards. Otherwise a race already decided still needs a move, the winner's, because
        // AllStand is the way to the result.
        if (has_moved) return Move(0);
        if (winner >= 0) Move(winner);
    }

    void LayOutLanes() {
        constexpr float kTop = 546, kHeight = 430;
        // Empties `lanes_` before the new copies are made, so that numbers and lanes agree from
        // the start.
        for (const Ref<Widget>& lane : std::exchange(lanes_, {})) lane->Remove();
        const int count = BoatRivals().GetMotorBoatRaceRobotNum();
        // The max guards against a division by zero when there are no racers. Five racers give a
        // pitch of 86, with the first lane at 546 - 43 = 503 and the last at 159.
        const float pitch = kHeight / static_cast<float>(std::max(count, 1));
        for (int boat = 0; boat < count; ++boat) {
            const Ref<Node> copy = lane_->Clone();
            auto* lane = static_cast<Widget*>(copy.get());
            lane_->Parent()->AddChild(copy, lane_->Order());
            lane->SetY(kTop - pitch * (static_cast<float>(boat) + 0.5f));
            FitLane(lane);
            lane->Show();
            // The lane must be in the list, and have its size, before ShowLane, which finds it by
            // number and places the boat by its width.
            lanes_.emplace_back(lane);
            ShowLane(boat);
        }
        ShowLeader();
    }

    // The lane begins beside the screen's cut-out, which would hide the racer's face.
    void FitLane(Widget* lane) const {
        constexpr float kCutOut = 60;
        // What the cut-out takes is added to the position and taken off the width. Both start from
        // the template, so calling this again doesn't shift the lane further.
        const float lost = HasCurLeftFringe() ? kCutOut : 0;
        lane->SetX(lane_->Position().x + lost);
        lane->SetSize(lane_->Size() - Vec2{lost, 0});
    }

    void ShowLane(int boat) {
        constexpr int kRope = 160025, kRivalBoats = 4;
        // The racer is used without a check, so `boat` must lie below the number of racers, as it
        // does in LayOutLanes.
        const RobotInfo& racer = *BoatRivals().FindMotorBoatRaceRobotByIdx(boat);
        Widget* lane = lanes_[boat];
        SetShown(lane, {"Panel_own", "Text_mark"}, racer.is_myself != 0);
        RefreshImageResId(Find<ImageView>(lane, "Image_rope"), kRope + round());
        auto* face = Find<ImageView>(lane, "Image_head");
        racer.is_myself ? ShowOwnPortrait(face) : ShowPortrait(face, racer.head_id, racer.head_frame_id);
        // Four rival boats are used in turn: racer 1 gets boat 2, racer 3 gets boat 4, and racer 4
        // begins again with boat 1.
        const std::string whose = racer.is_myself ? "you" : std::to_string(1 + boat % kRivalBoats);
        RefreshImageResFromFile(Find<ImageView>(lane, "Panel_boat/Image_boat"),
                                "map/race-boat-" + whose + ".png");
        ShowAtRest(boat);
        Animations().RockNode(Find(lane, "Panel_boat/Image_boat"), 2, true, 1.4f);
    }

    int ScoreOf(int boat) const {
        return event()->GetMotorBoatRaceRobotCurScore(BoatRivals().FindMotorBoatRaceRobotByIdx(boat));
    }
    float PlaceOf(int boat, int score) const {
        constexpr float kStart = 156, kFinish = 60;
        // On a lane 1016 wide the course is 800, so 5 of 10 levels put the boat at 156 + 400 = 556
        // and all 10 at 956, 60 before the end. The round must ask for at least one level, as the
        // number divides.
        const float course = lanes_[boat]->Size().x - kStart - kFinish;
        return kStart + course * static_cast<float>(score) /
                            static_cast<float>(event()->GetMotorBoatRaceCurStageLevelNum());
    }

    void ShowAtRest(int boat) {
        const int score = ScoreOf(boat);
        Find(lanes_[boat], "Panel_boat")->SetX(PlaceOf(boat, score));
        SetShown(lanes_[boat], {"Panel_boat/Image_wake"}, false);
        // A boat still at the start has no bubble, rather than one with a 0.
        SetShown(lanes_[boat], {"Panel_boat/Image_bubble"}, score > 0);
        SetText(Find<Text>(lanes_[boat], "Panel_boat/Image_bubble/Text_progress"), std::to_string(score));
    }

    // The prize waits at the leader's lane.
    void ShowLeader() {
        const int leader = BoatRivals().FindTheFirstMotorBoatRaceRobotIndex();
        // Without a leader, or with one that has no lane yet, the box stays where it is.
        if (leader >= 0 && leader < static_cast<int>(lanes_.size()))
            Animations().MoveTo2(
                Find(panel(kRace), "Image_box1"),
                {Find(panel(kRace), "Image_box1")->Position().x, lanes_[leader]->Position().y}, 0, 0.4f);
    }

    // Moves a boat on by one level. Several may move at once; the player can go on when all have stopped.
    // `anew`: starts again, since the lane's length has changed.
    void Move(int boat, bool anew = false) {
        constexpr float kWait = 0.2f, kSecs = 2;
        if (boat < 0 || boat >= static_cast<int>(lanes_.size())) return;
        Node* hull = Find(lanes_[boat], "Panel_boat");
        const int score = ScoreOf(boat);
        // A boat at rest is set one level back, though not before the start, so that the newest
        // level is seen being covered. One already under way keeps its place and only gets a new
        // goal.
        if (anew || !under_way_.contains(boat)) hull->SetX(PlaceOf(boat, std::max(score - 1, 0)));
        SetShown(lanes_[boat], {"Panel_boat/Image_bubble"}, false);
        SetShown(lanes_[boat], {"Panel_boat/Image_wake"}, true);
        // Only the first boat to set off locks the panel, so this has to be asked before the boat
        // is added. AllStand unlocks it once.
        if (under_way_.empty()) Lock(kRace);
        under_way_.insert(boat);
        // Drops the earlier move along with its callback, which would otherwise take the boat off
        // the list too soon. The rocking goes on, as it runs on the picture inside.
        hull->StopAllActions();
        Animations().MoveTo2(hull, {PlaceOf(boat, score), hull->Position().y}, kWait, kSecs, [=, this] {
            ShowAtRest(boat);
            // The boat that stops last finds the set empty and brings on AllStand; the others only
            // leave it.
            under_way_.erase(boat);
            if (under_way_.empty()) AllStand();
        });
    }

    void AllStand() {
        constexpr float kWait = 0.5f;
        Unlock(kRace);
        ShowLeader();
        // Below 0 means that nobody has finished, so the player stays in the race.
        if (event()->CheckMotorBoatRaceRobotResultData() < 0) return;
        Animations().DelayTimeFunc(panel(kRace), kWait,
                                   WhileOpen([this] { TurnTo([this] { EnterResult(); }, kRace); }, kRace));
    }

    // --- The result. The prize and the next round are stored in one write, after the tap.

    void EnterResult() {
        if (!ShowNext("EnterResult", kResult)) return;
        // The winner's number is compared with 0, the player's own boat.
        const bool has_won = event()->CheckMotorBoatRaceRobotResultData() == 0;
        ReportPanel(has_won ? kWonPanel : kLostPanel, true);
        event()->HandleRankTimeOut(true);
        constexpr int kLostPicture = 160033;
        constexpr EStringId kNotQuite = 30067, kFirstHome = 100115, kAnotherWasFaster = 100117,
                            kTapForPrize = 11008, kTapToGoOn = 100103;
        SetTexts(panel(kResult), {{"Text_title", has_won ? TextId::kYouWin : kNotQuite},
                                  {"Text_content", has_won ? kFirstHome : kAnotherWasFaster},
                                  {"Text_notice", has_won ? kTapForPrize : kTapToGoOn}});
        // round() still gives the round just raced, because it moves on only when Settle stores
        // the result.
        RefreshImageResId(Find<ImageView>(panel(kResult), "Image_icon"),
                          has_won ? kOpenBox + kBoxesOfRound * round() : kLostPicture);
        SetShown(panel(kResult), {"Image_rays"}, has_won);
        Find<Skeleton>(panel(kResult), "Panel_cook/Skeleton")->Play(has_won ? "cheer" : "unhappy", true);
        OnTapAnywhere([this] { OnClose(kResult); }, kResult);
    }

    void OnClose(Id id) override {
        // Closing the result leads to Settle in every case, so a finished race can't be left
        // without being stored.
        if (id == kResult) return TurnTo([this] { Settle(); }, id);
        EventView::OnClose(id);
    }

    void Settle() {
        const bool has_won = event()->CheckMotorBoatRaceRobotResultData() == 0;
        // A lost race passes no prize but takes the same way, so that its result is stored too.
        // The storing step holds its own reference to the event and a copy of `has_won`, and so
        // doesn't depend on this view.
        PayPrize(
            has_won ? PrizeOf(round()) : nullptr, RewardSource::kBoats,
            [race = Ref(event()), has_won] {
                has_won ? race->WinMotorBoatRaceStage() : race->LoseMotorBoatRaceStage();
            },
            [this] { GoOn(); });
    }

    // Shows the next round, or the same one again, unless the event is over or other rewards are due.
    void GoOn() {
        // Asked after the result is stored, as the event may have ended in the meantime or the
        // prize may have brought other rewards forward.
        if (!event()->IsActivityProgress() || event()->IsTimeOut() || OffersRewards()) return EndVisit();
        if (!ShowNext("EnterStage", kRounds)) return;
        ReportPanel(kRoundsPanel, false);
        ShowRounds();
    }

    Node* board_ = nullptr;
    Widget* lane_ = nullptr;
    // Indexed by racer, as in BoatRivals; LayOutLanes replaces them all together.
    std::vector<Ref<Widget>> lanes_;
    // The boats now moving. The race panel is locked from the first entry until the set is empty
    // again.
    std::set<int> under_way_;
};

REGISTER_VIEW(MotorBoatRaceActivityMenuView)
REGISTER_ACTIVITY_MENU(MotorBoatRaceActivityMenuView, 21002, [](const ActivityCall& call) {
    // Enter uses the activity without a check, so both pointers are tested here first.
    MotorBoatRaceActivityMenuView* view = Views().GetMotorBoatRaceActivityMenuView();
    return view && call.activity && view->Enter(call);
})
