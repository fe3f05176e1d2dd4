// Levels won in a row lead to three prizes, of which the player gets one: at each mark they take its prize or
// play on for a better one, and a lost level costs everything.
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventLevel.h"
#include "Implementary/Screen/Menu/Activity/EventView.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/Menu/Gift/FireworksView.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"
#include "Implementary/Screen/Play/Share/GameShareView.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

// Four panels serve one event: help, the choice at a mark, the notice after a loss, and the prize.
// Enter picks the panel from the call's reason, and taking the prize in the choice panel turns to
// the prize panel within the same visit. Closing the loss notice is what gives up the progress.
// Apart from the panels, a strip beside the event's button shows the same kind of track; it looks
// its activity up by itself, so it works when no panel has been opened.
class LevelsActivityMenuView final : public EventView {
public:
    using EventView::EventView;

    void InitView(Node* root) override {
        BindPanel(root, {.mask = "Panel_help"},
                  {.title = "Image_board/Image_title/Text_title",
                   .time = "Image_board/Image_time/Text_time",
                   .play = "Image_board/Button_start",
                   .close = "Image_board/Image_close"});
        // Only this panel's two answers close it.
        BindPanel(root, {.mask = "Panel_keep", .on_back = Popup::Swallow, .closable = false}, {.title = ""});
        BindPanel(root, {.mask = "Panel_startover"}, {.title = "", .close = "Button_startover"});
        BindPanel(root, {.mask = "Panel_reward", .gives_up = false}, {.title = "", .close = "Button_get"});
        track_.Bind(Find(panel(), "Image_board/Image_reward"));
        tip_ = Find(panel(kKeep), "Node_info");
        button_ = Find(root, "Image_activity");
        strip_ = Find(root, "Image_info");
        strip_track_.Bind(Find(strip_, "Image_reward"));
    }
    void RefreshData() override {
        EventView::RefreshData();
        // The strip's track and handlers belong to the activity found when it was shown, so after
        // a refresh it stays hidden until ShowStrip fills it again.
        strip_->Hide();
    }
    void HideBtnsUI() override {
        EventView::HideBtnsUI();
        strip_->Hide();
    }
    bool CloseAllUI() override {
        // Closing goes in two steps. If the base class closes something, this method leaves the
        // strip for a later call; otherwise it hides the strip, and the result tells whether there
        // was one to hide.
        const bool had_strip = strip_->Visible();
        if (EventView::CloseAllUI()) return true;
        strip_->Hide();
        return had_strip;
    }

    // Shows the track beside the event's button, for screens that borrow the button.
    bool ShowStrip(bool with_buttons) {
        // The activity comes from the list and not from event(), which belongs to an opened panel.
        // With no such activity, or with another menu showing, the strip is left as it is and the
        // caller gets false.
        ActivityInfo* levels = Events().GetProgressActivity(ActivityType::kLevels);
        if (!levels || CurrentScreen()->IsCurUIShow()) return false;
        strip_->Show();
        FollowButton();
        strip_track_.Show(*levels);
        SetShown(strip_, {"Button_start", "Button_help"}, with_buttons);
        OnClick(Find<Button>(strip_, "Button_start"), [] { GoToEventLevel(); });
        OnClick(Find<Button>(strip_, "Button_help"), [levels = Ref(levels)] {
            ActivityMenus::Open({.reason = ActivityReason::Help, .activity = levels});
        });
        // Without buttons the boxes get an empty callback instead of being skipped, because the
        // same boxes may still hold the tip handler of an earlier call with buttons.
        for (int reward = 0; reward < levels->GetObjectiveSize(); ++reward)
            OnPress(dynamic_cast<Widget*>(strip_track_.box(reward)),
                    with_buttons ? Callback([=, this, levels = Ref(levels)] {
                        strip_track_.ToggleTip(*levels, reward);
                    })
                                 : Callback());
        return true;
    }
    void FollowButton() {
        // The button and the strip may hang under different parents, so the button's middle goes
        // through world coordinates. Only the height is taken over; the strip keeps its x.
        const Vec2 middle = button_->ToWorld(button_->Size() / 2);
        strip_->SetY(strip_->Parent()->FromWorld(middle).y);
    }

    bool Enter(const ActivityCall& call) {
        switch (call.reason) {
            case ActivityReason::Keep:
                return EnterKeep(call);
            case ActivityReason::Startover:
                return EnterStartover(call);
            case ActivityReason::Reward:
                // ShowPrize fills the panel only once it has opened; the comma then makes the
                // result true. If OpenPanel refuses, nothing is filled and Enter returns false.
                return OpenPanel("EnterReward", call, kReward) && (ShowPrize(), true);
            case ActivityReason::Close:
                return false;
            default:
                return EnterHelp(call);
        }
    }

private:
    // The values follow the order of the BindPanel calls in InitView, so a panel added there needs
    // its id at the same place here. A call without an id means the help panel.
    enum : Id { kHelp, kKeep, kStartover, kReward };

    bool EnterHelp(const ActivityCall& call) {
        if (!OpenPanel("EnterHelp", call)) return false;
        event()->TriggerDayPop();
        SetText(Find<Text>(panel(), "Image_board/Text_info"), event()->GetObjectiveTips());
        track_.Show(*event());
        for (int reward = 0; reward < event()->GetObjectiveSize(); ++reward) {
            // A prize that the player passed up isn't shown any more.
            if (reward < event()->GetLastRewardIndex())
                SetShown(track_.box(reward), event()->CanRewardShow(reward));
            OnPress(dynamic_cast<Widget*>(track_.box(reward)),
                    [=, this] { track_.ToggleTip(*event(), reward); });
        }
        WalkThrough(0);
        return true;
    }

    // Shows how level after level is won.
    void WalkThrough(int step) {
        // Each call draws one step and schedules the next. With three levels, step 0 marks the
        // first as current and moves the head to the second, step 2 leaves the head on the third,
        // and step 3 shows all three as won with the head hidden. Then it starts again at 0, so a
        // round takes four steps, or 4.8 seconds.
        constexpr int kWon = 134029, kNow = 134030, kAhead = 134031;
        constexpr float kStepSecs = 1.2f;
        Node* show = Find(panel(), "Image_board/Image_show");
        if (!show) return;
        int levels = 0;
        // The layout decides how many levels there are: the count ends at the first missing
        // Image_level number, so these must run from 1 without a gap.
        while (auto* level = show->ChildAs<ImageView>("Image_level" + std::to_string(levels + 1)))
            RefreshImageResId(level, levels < step ? kWon : levels == step ? kNow : kAhead), ++levels;
        if (Node* head = show->Child("Image_icon"); head && levels > 0) {
            const auto place = [&](int number) {
                return show->Child("Image_level" + std::to_string(number + 1))->Position().x;
            };
            // A move still running from the step before would go on pulling the head after SetX
            // has placed it.
            head->StopAllActions();
            SetShown(head, step < levels);
            if (step < levels) head->SetX(place(step));
            if (step + 1 < levels) head->Run(MoveTo({place(step + 1), head->Position().y}, kStepSecs));
        }
        // Drops a step still waiting from an earlier opening of the panel; otherwise a second
        // EnterHelp would leave two walks running on the same pictures.
        show->StopAllActions();
        DelayTimeFunc(
            kStepSecs, [=, this] { WalkThrough(step < levels ? step + 1 : 0); }, show);
    }

    // --- A prize now, or a better one later

    bool EnterKeep(const ActivityCall& call) {
        constexpr EStringId kEndsEvent = 60008;
        if (!OpenPanel("EnterKeep", call, kKeep)) return false;
        // The prize to take is the one at the mark just reached, and the one to play for is the
        // next. Neither index is checked here, so this panel is meant for marks that have another
        // prize after them.
        const int reached = event()->GetCurProgressOverIndex();
        Node* keep = panel(kKeep);
        SetText(Find<Text>(keep, "Image_end/Text_end"),
                Texts().sign_str(kEndsEvent, event()->GetActivityName()));
        SetShown(tip_, false);
        Animations().NodeRotate(Find(keep, "Image_keep/Image_light"), 5);
        ShowRewardCells(Find(keep, "Image_end/Panel_prize"),
                        Goods(event()->GetRewardInfo(reached), Goods::OfLastCity));
        ShowRewardCells(Find(keep, "Image_keep/Panel_prize"),
                        Goods(event()->GetRewardInfo(reached + 1), Goods::OfLastCity));
        OnPress(Find<Widget>(keep, "Image_end/Image_icon"),
                [=, this] { Tell("Image_end/Image_icon", reached); });
        OnPress(Find<Widget>(keep, "Image_keep/Image_icon"),
                [=, this] { Tell("Image_keep/Image_icon", reached + 1); });
        auto* take = Find<Button>(keep, "Image_end/Button_end");
        auto* go_on = Find<Button>(keep, "Image_keep/Button_keep");
        OnClick(take, [this] { AskBeforeEnd(); });
        OnClick(go_on, [this] { KeepOn(); });
        PopIn({take, go_on});
        return true;
    }

    bool EnterStartover(const ActivityCall& call) {
        constexpr EStringId kStartOver = 60016, kStartAgain = 30137, kStreakLost = 60018, kPrizeLost = 60015,
                            kTimeIsUp = 30055, kOk = 30004, kPrizeGone = 60017;
        if (!OpenPanel("EnterStartover", call, kStartover)) return false;
        // Running out of time outranks the other two cases: if the time is up, the texts say so
        // even when a prize was lost too. The choice is made once, at opening, while OnClose asks
        // the event again.
        const bool is_over = event()->IsRunningTimeOut();
        Node* board = panel(kStartover);
        SetTexts(board, {{"Image_title/Text_title", is_over ? kTimeIsUp : kStartOver},
                         {"Text_info", is_over                   ? kPrizeGone
                                       : event()->HasLostPrize() ? kPrizeLost
                                                                 : kStreakLost},
                         {"Button_startover/Text_words", is_over ? kOk : kStartAgain}});
        return true;
    }

    void Tell(const char* box, int reward) {
        // Both boxes share one tip, so the pressed box is passed along as the place where it has
        // to appear.
        TogglePrizeTip(tip_, Find(panel(kKeep), box), event()->GetRewardInfo(reward));
    }

    void AskBeforeEnd() {
        constexpr EStringId kSure = 60014, kKeepOn = 60009, kEnd = 60007;
        MsgBoxView* box = Views().GetMsgBoxView();
        // Without a message box the question can't be put, and the player's tap on the end button
        // counts as the answer.
        if (!box) return TakePrize();
        // "Yes" plays on and "no" takes the prize, so captions and callbacks must be changed
        // together. Both answers are bound to the choice panel and do nothing once it has closed.
        box->EnterMsgWithYN(kSure, {.yes = WhileOpen([this] { KeepOn(); }, kKeep),
                                    .no = WhileOpen([this] { TakePrize(); }, kKeep),
                                    .yes_caption = kKeepOn,
                                    .no_caption = kEnd});
    }

    void KeepOn() {
        if (event()->IsRunningTimeOut()) return TakePrize();  // no better prize can be won any more
        // Reported before ContinueRun, so that the life count and progress in the report are those
        // at which the player chose.
        ReportChoice(0);
        event()->ContinueRun();
        Leave(Way::Next, kKeep);
    }

    void TakePrize() {
        ReportChoice(1);
        TurnTo(
            [this] {
                if (ShowNext("EnterReward", kReward)) ShowPrize();
            },
            kKeep);
    }

    // The choice is 0 for playing on and 1 for taking the prize. If time has run out, KeepOn goes
    // to TakePrize before it reports, so that case counts as 1.
    void ReportChoice(int choice) const {
        Growth().Report(FeatureId::kKeepStreak,
                        {{ParamId::kActivity, event()->GetActivityID()},
                         {ParamId::kActivityStep, event()->life_count()},
                         {ParamId::kActivityValue, event()->GetProgress2FeatureParamIndexValue()},
                         {ParamId::kKeepStreakChoice, choice},
                         {ParamId::kActivityKind, event()->GetActivityType()}});
    }

    // --- The prize

    void ShowPrize() {
        // Both ways to the prize end here, directly from Enter or after TakePrize, and in both the
        // panel must be open already.
        Node* prize = panel(kReward);
        SetText(Find<Text>(prize, "Image_note/Text_info"), event()->GetCurRewardTips());
        ShowRewardCells(Find(prize, "Panel_rewards"), Goods(event()->GetCurRewardInfo(), Goods::OfLastCity));
        Animations().NodeRotate(Find(prize, "Image_light"), 12);
        auto* take = Find<Button>(prize, "Button_get");
        auto* share = Find<Button>(prize, "Button_facebook");
        const bool shares = GameShareView::IsRewardShareOffered();
        share->SetVisible(shares);
        PlaceAt(take, shares ? "Node_get_beside_share" : "Node_get_alone");
        OnClick(take, [=, this] {
            // The first tap locks the button, so that a second one during the payment can't ask
            // for the prize again.
            take->SetTouchOn(false);
            const Callback leave = WhileOpen(
                [this] {
                    ReportUnshared();
                    Leave(Way::Next, kReward);
                },
                kReward);
            // Leaving is handed over as the callback of the payment. A false result means that no
            // payment is under way to call it, so it's called here; otherwise the player would
            // stay on a panel with a locked button.
            if (!Economy().GetLevelsActivityProgressReward(event(), leave,
                                                           Find(panel(kReward), "Panel_rewards")))
                leave();
        });
        // The view outlives a visit, and a share from the last one would suppress the report in
        // ReportUnshared.
        is_share_clicked_ = false;
        OnClick(share, [this] {
            is_share_clicked_ = true;
            GameShareView::ShareDirectly(
                GameShareView::UsualTarget(),
                {.kind = kShareOfEvent, .value = event()->GetActivityID(), .scene = ShareScene::LevelsEvent});
        });
        PopIn({take, share});
        FireworksView::PlayFireworks();
    }

    void ReportUnshared() const {
        const int id = event()->GetActivityID();
        // Counts only an offer that the player saw and passed up: the button was showing, it
        // wasn't tapped, and there is a share item for this event.
        if (!is_share_clicked_ && IsShown(Find(panel(kReward), "Button_facebook")) &&
            SocialShares().GetSocialSharedItemWithType(kShareOfEvent, id))
            SocialSharedItemList::CollectSocialShareBtnFeature(false, kShareOfEvent, id);
    }

    void OnClose(Id id) override {
        // The loss is settled here and not in the button's handler. The progress is given up
        // first, and the event ends only if its time has run out as well.
        if (id == kStartover) {
            event()->GiveUpProgressComplete();
            if (event()->IsRunningTimeOut()) event()->EndActivity();
        }
        if (id != kReward) EventView::OnClose(id);
    }
    // Only the help panel may close because time is up. The others hold a choice, a notice or a
    // prize that the player still has to answer.
    bool IsTimeOver(Id id) const override { return id == kHelp && EventView::IsTimeOver(id); }

    static constexpr int kShareOfEvent = 2;
    bool is_share_clicked_ = false;
    RewardTrack track_, strip_track_;
    Node *tip_ = nullptr, *button_ = nullptr, *strip_ = nullptr;  // owned by the layout
};

void FollowActivityList() {
    // Before the view exists there is no strip to move, so nothing happens.
    if (LevelsActivityMenuView* view = Views().GetExistLevelsActivityMenuView()) view->FollowButton();
}
bool ShowLevelsStrip(bool with_buttons) {
    LevelsActivityMenuView* view = Views().GetLevelsActivityMenuView();
    return view && view->ShowStrip(with_buttons);
}

REGISTER_EVENT_MENU(LevelsActivityMenuView, 23, Enter)
