// Kitchen tennis: an opponent is drawn, both serve for an hour, then the result shows, with a prize for a
// win.
#include <algorithm>
#include <utility>

#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Activity/Rules/TennisMatch.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/Portrait.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Random.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

// Leads the player through a match on two panels, with a help page beside them. Enter picks the
// match panel or the result by whether the hour is over, and OnPlay draws a rival, begins the
// match and shows the scores. When the match clock runs out OnTimeOver turns to the result, and
// closing that settles the match and may lead back to a new one. The match is asked afresh through
// match() at each step, so the panels follow the event's state and keep no score of their own.
class TennisPKActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    // The reason for the call decides whether the menu may open: New needs a match that can begin
    // or has begun, Due needs a finished one, and Entry opens at any stage. Other reasons are
    // turned down.
    bool Enter(const ActivityCall& call) {
        const TennisMatch match(*call.activity);
        switch (call.reason) {
            case ActivityReason::New:
                if (!match.CanBegin() && !match.IsBegun()) return false;
                break;
            case ActivityReason::Due:
                if (!match.IsOver()) return false;
                break;
            case ActivityReason::Entry:
                break;
            default:
                return false;
        }
        const bool is_over = match.IsOver();
        // The state is read once for the animation, the panel and its content, so they agree even
        // if the hour ends in between.
        if (!OpenPanel(is_over ? "EnterEnd" : "EnterInfo", call, is_over ? kEnd : kMatch)) return false;
        ActivityList::HandleFeaturActivityMenuPop(event()->GetActivityType(), event()->GetActivityID(),
                                                  call.reason == ActivityReason::Entry);
        if (is_over) return ShowResult(), true;
        ShowMatch();
        // The help comes up by itself on top of the match until it has been read once.
        if (!event()->IsHelpRead()) EnterHelp();
        return true;
    }

    void InitView(Node* root) override {
        // These calls pass no Id. Their order is that of the enum below, so a panel added in one
        // place needs its match in the other.
        BindPanel(root, {.mask = "Panel_info"}, {.play = "Button_begin"});
        BindPanel(root, {.mask = "Panel_end", .panel = "Panel_gary"}, {.close = "Text_notice"});
        BindHelp(root, "Panel_help", "Panel_help_bg", "Text_notice");
        tip_ = Find(panel(kMatch), "Node_info");
    }

private:
    enum : Id { kMatch, kEnd, kHelp };
    static constexpr const char *kOwnFace = "Image_userHead0/Panel_head/Image_userHead",
                                *kRivalFace = "Image_userHead1/Panel_head/Image_userHead_1";

    // Builds a new object at each call. Begin and End are called on such temporaries too, so what
    // they change has to live outside the object.
    TennisMatch match() const { return TennisMatch(*event()); }

    // --- The clock, which shows the hour of the match once that has begun

    bool IsTimeOver(Id id) const override {
        // Once a match runs, its hour replaces the event's own clock, though only on the match
        // panel.
        return id == kMatch && match().IsBegun() ? match().IsOver() : EventView::IsTimeOver(id);
    }
    std::string TimeLeft(Id id) const override {
        return match().IsBegun() ? Texts().time_str(static_cast<float>(match().SecondsLeft()), true)
                                 : EventView::TimeLeft(id);
    }
    float SecondsToNextTime(Id id) const override {
        // The match clock shows seconds, so it's refreshed every second.
        return match().IsBegun() ? 1 : EventView::SecondsToNextTime(id);
    }
    void OnTimeOver(Id id) override {
        // Only the end of a match leads to the result. When the event itself runs out, or another
        // panel does, the base view handles it.
        if (id != kMatch || !match().IsOver()) return EventView::OnTimeOver(id);
        TurnTo(
            [this] {
                if (ShowNext("EnterEnd", kEnd)) ShowResult();
            },
            id);
    }

    // --- The match

    // Names what wins the match: it depends on the goods that the event counts.
    EStringId Goal() const {
        constexpr EStringId kGoals[] = {80074, 80075, 80076, 1056};  // combos, guests, dishes, drinks
        // The goods count from 1: 3 picks the third text, 80076. The clamp keeps other values
        // inside the table, so 0 reads as 1 and 9 as 4.
        return kGoals[std::clamp(event()->static_activity()->goods(), 1, 4) - 1];
    }

    // Draws one of three states. A running match shows the rival, the scores and the goal; if one
    // can begin, the rival stays a question mark and the button offers a draw; otherwise only the
    // notice about the time is left. It's called again whenever the state changes, so it sets each
    // part both ways.
    void ShowMatch() {
        constexpr EStringId kPlay = 80058, kFindMatch = 80072, kNoTime = 80073, kWinToGetPrize = 80068,
                            kGoal = 80065;
        const bool is_begun = match().IsBegun(), can_begin = match().CanBegin();
        Widget* box = Find<Widget>(panel(kMatch), "Image_reward");
        SetShown(panel(kMatch), {"Image_loadBg", "Image_tishi", kRivalFace}, is_begun);
        SetShown(panel(kMatch), {"Button_begin", "Image_userHead0", "Image_userHead1", "Image_reward"},
                 is_begun || can_begin);
        SetTexts(panel(kMatch), {{"Button_begin/Text_begin", is_begun ? kPlay : kFindMatch}});
        SetShown(panel(kMatch), {"Image_tishi_end"}, !is_begun);
        SetTexts(panel(kMatch), {{"Image_tishi_end/Text_tishi_end", can_begin ? kWinToGetPrize : kNoTime}});
        SetText(Find<Text>(panel(kMatch), "Image_tishi/Text_tishi"),
                Texts().sign_str(kGoal, Texts().str(Goal())));
        ShowOwnPortrait(Find<ImageView>(panel(kMatch), kOwnFace));
        SetText(Find<Text>(panel(kMatch), "Image_userHead1/Image_plate/Text_name"),
                is_begun ? Texts().str(match().rival_name()) : "?");
        OnPress(Find<Widget>(panel(kMatch), "Image_help"), [this] { EnterHelp(); });
        OnPress(box, [=, this] { TogglePrizeTip(tip_, box, match().Prize()); });
        tip_->Hide();
        ShowRival(match().rival_face());
        Countdown(
            Find<Text>(panel(kMatch), "Image_loadBg/Text_loading2"),
            [this, shown = -1]() mutable {
                // Without a match the scores are drawn once, with 0 for the rival, and the
                // countdown stops.
                if (!match().IsBegun()) return ShowScores(0), kCountdownOver;
                const int rival = match().rival_score();
                if (std::exchange(shown, rival) != rival) ShowScores(rival);
                return 1.f;
            },
            kMatch);
    }

    void ShowRival(int face) {
        ShowPortrait(Find<ImageView>(panel(kMatch), kRivalFace), HeadOfPicture(face), 0);
    }

    void ShowScores(int rival) {
        struct Lead {
            float percent, ball;
        };
        // The bar tells who leads and not by how much: 12 to 3 and 4 to 3 both give 60 percent,
        // with the ball 43 to the right of the middle.
        constexpr Lead kAhead{60, 43}, kLevel{50, 0}, kBehind{40, -43};
        const int own = match().score();
        const Lead& lead = own > rival ? kAhead : own < rival ? kBehind : kLevel;
        Node* bar = Find(panel(kMatch), "Image_loadBg");
        SetText(Find<Text>(bar, "Text_loading1"), std::to_string(own));
        SetText(Find<Text>(bar, "Text_loading2"), std::to_string(rival));
        Find<LoadingBar>(bar, "LoadingBar2")->SetPercent(lead.percent);
        Node* ball = Find(bar, "Image_VS");
        Animations().MoveTo2(ball, {bar->Size().x / 2 + lead.ball, ball->Position().y}, 0.3f, 0.4f);
        for (const char* icon : {"Image_icon1", "Image_icon2"})
            RefreshImageRes(Find<ImageView>(bar, icon), event()->GetElementRes());
        SetShown(Find(panel(kMatch), "Image_userHead0/Image_winner"), own > rival);
        SetShown(Find(panel(kMatch), "Image_userHead1/Image_winner"), own < rival);
        SetShown(Find(panel(kMatch), "Image_userHead0/Image_light"), own > rival);
        SetShown(Find(panel(kMatch), "Image_userHead1/Image_light"), own < rival);
    }

    void OnPlay(Id id) override {
        // In a running match the button does what the base view does for play, and no new rival is
        // drawn.
        if (match().IsBegun()) return EventView::OnPlay(id);
        if (!match().CanBegin()) return ShowMatch();  // too little time is left for a match
        // Holds the panel during the draw, so a second press can't start another. DrawFace unlocks
        // it at the end.
        Lock(kMatch);
        Node* face = Find(panel(kMatch), kRivalFace);
        // ShowMatch hides the rival's face until a match has begun, so the draw has to bring it
        // out.
        face->Show();
        constexpr float kLeastSecs = 2, kMoreSecs = 2.5f;
        // A fraction of 0.4 makes 3 seconds, about 25 faces at 0.12 seconds each.
        DrawFace(face, kLeastSecs + kMoreSecs * Random::Get().Fraction());
    }

    // Faces fly past until the draw stops at the opponent's.
    void DrawFace(Node* face, float secs) {
        // Each face starts the next when it has flown past, with 0.12 seconds less to go.
        // WhileOpen ties this chain to the panel, and the match begins only at its end, so a draw
        // that is broken off begins none.
        constexpr float kEach = 0.12f;
        const Vec2 middle = face->Parent()->Size() / 2;
        if (secs <= 0) {
            face->SetPosition(middle);
            // Begin comes before ShowMatch, which reads the begun state and the rival's face and
            // name. The clock is started again because its time now comes from the match.
            match().Begin();
            Unlock(kMatch);
            ShowMatch();
            RunClock(kMatch);
            return Animations().NodeCute(face);
        }
        ShowRival(RivalIdentities::GetRandomUserHeadIcon(0));
        // The face travels from 60 above the middle to 60 below it.
        Animations().MoveTo(face, middle + Vec2{0, 60}, middle - Vec2{0, 60}, 0,
                            WhileOpen([=, this] { DrawFace(face, secs - kEach); }, kMatch), kEach);
    }

    void EnterHelp() {
        // If the help can't be shown, it doesn't count as read and will be offered again.
        if (!ShowHelp(kHelp)) return;
        if (!event()->IsHelpRead()) event()->SetHelpRead();
        SetTexts(panel(kHelp), {{"Text_tips_3", Goal()}});
    }

    // --- The result

    // How a result looks to the player. The winner stands larger, with the crown.
    struct Outcome {
        EStringId words;
        const char* cook;
        float own_scale, rival_scale;
    };

    void ShowResult() {
        constexpr EStringId kRivalWins = 80070, kDraw = 80078;
        constexpr Outcome kOutcomes[] = {// in the order of TennisMatch::Result
                                         {TextId::kYouWin, "cheer", 1.2f, 0.9f},
                                         {kRivalWins, "unhappy", 0.9f, 1.2f},
                                         {kDraw, "wave", 1, 1}};
        const TennisMatch::Result result = match().GetResult();
        const Outcome& outcome = kOutcomes[result];
        // Sent whenever the result is shown, before the match is settled.
        Report(ParamId::kMatchGroup, match().strength());
        Report(ParamId::kMatchResult, result);
        SetTexts(panel(kEnd), {{"Text_you_win", outcome.words}});
        SetText(Find<Text>(panel(kEnd), "Text_win_name"),
                result == TennisMatch::kLost ? Texts().str(match().rival_name()) : "");
        Find<Skeleton>(panel(kEnd), "Panel_cook/Skeleton")->Play(outcome.cook, true);
        ShowOwnPortrait(Find<ImageView>(panel(kEnd), kOwnFace));
        // The rival's picture has another name here than on the match panel, so kRivalFace doesn't
        // fit.
        ShowPortrait(Find<ImageView>(panel(kEnd), "Image_userHead1/Panel_head/Image_userHead"),
                     HeadOfPicture(match().rival_face()), 0);
        // A draw is neither won nor lost, so both sides stay without a crown, at scale 1.
        ShowSide("Image_userHead0", match().score(), outcome.own_scale, result == TennisMatch::kWon);
        ShowSide("Image_userHead1", match().rival_score(), outcome.rival_scale, result == TennisMatch::kLost);
        OnTapAnywhere([this] { OnClose(kEnd); }, kEnd);
    }

    void ShowSide(const char* name, int score, float scale, bool has_won) {
        Node* side = Find(panel(kEnd), name);
        // On this panel the name plate carries the score.
        SetText(Find<Text>(side, "Image_plate/Text_name"), std::to_string(score));
        SetShown(side, {"Image_winner", "Image_light"}, has_won);
        Animations().ScaleTo(side, scale, 0.4f, 0.3f);
        if (has_won) Animations().NodeRotate(Find(side, "Image_light"), 6);
    }

    void OnClose(Id id) override {
        // The result closes only through Settle, so the match is ended and the prize paid before
        // the visit goes on.
        if (id == kEnd) return TurnTo([this] { Settle(); }, id);
        EventView::OnClose(id);
    }

    // If there's time left for another match, the menu offers one.
    void Settle() {
        // Read before End is called, and carried along by value, since ending the match may change
        // what GetResult says.
        const bool won = match().GetResult() == TennisMatch::kWon;
        const auto go_on = [this] {
            // Asked when the payment is done and not earlier, because the finished match has to be
            // ended before a new one can be offered.
            if (!match().CanBegin()) return EndVisit();
            if (ShowNext("EnterInfo", kMatch)) ShowMatch();
        };
        // A loss or a draw passes no prize, yet still brings the step that ends the match. The Ref
        // keeps the event alive for that step even if the view lets go of it.
        PayPrize(
            won ? match().Prize() : nullptr, RewardSource::kTennis,
            [event = Ref(event()), won] { TennisMatch(*event).End(won); }, go_on);
    }

    void Report(int parameter, int value) const {
        Growth().Report(FeatureId::kTennisMatch, {{ParamId::kActivityKind, event()->GetActivityType()},
                                                  {ParamId::kActivity, event()->GetActivityID()},
                                                  {parameter, value}});
    }

    Node* tip_ = nullptr;
};

REGISTER_VIEW(TennisPKActivityMenuView)
REGISTER_ACTIVITY_MENU(TennisPKActivityMenuView, 298, [](const ActivityCall& call) {
    TennisPKActivityMenuView* view = Views().GetTennisPKActivityMenuView();
    // The order matters: Enter reads the activity through the pointer, so both tests come first.
    return view && call.activity && view->Enter(call);
})
