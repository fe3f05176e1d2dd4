/*
 * Replays on a track what has happened to a streak of wins since the last visit, and pays the
 * gifts of its steps. EnterInfo draws the old state and then starts one of Fall, Grow or OpenGift.
 * Grow ends in Arrive, which opens a gift, lets the cook hop or frees the buttons. OpenGift leads
 * to TakeGift, and Hop leads to Cheer on the last step. The main buttons are off during these
 * moves, so a path that stays in the menu must end with SetBusy(false).
 */
#include "Implementary/Screen/Menu/Activity/Progress/WinningStreakActivityMenuView.h"

#include "Core/GameAudioManager.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"
#include "Implementary/Screen/Menu/Activity/Progress/Stage.h"
#include "Implementary/Screen/View/Shown.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/animation/Skeleton.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

namespace {

constexpr float kRunSecs = 0.3f;

}  // namespace

void WinningStreakActivityMenuView::InitView(Node* root) {
    BindPanel(root, {.mask = "Panel_info"});
    BindHelp(root, "Panel_help", "Image_bg", "Text_notice");
    // The next three panels open over the menu, and closing them leads back to it.
    BindPopup(root,
              {.mask = "Panel_reward", .on_back = Popup::Swallow, .closable = false, .gives_up = false});
    BindPopup(root, {.mask = "Panel_question", .gives_up = false});
    BindPopup(root, {.mask = "Panel_question_over", .gives_up = false});
    Node* track = Find(panel(), "Image_progress_bg");
    Bind(panel(), {{"Image_progress_bg/LoadingBar_progress", bar_},
                   {"Image_progress_bg/Image_progress", flame_},
                   {"Image_progress_bg/Node_info", tip_},
                   {"Node_ani_main/Skeleton_cook", cook_}});
    // The answers lie in the question panel, so this has to follow its BindPopup.
    for (int step = 0; step < kSteps; ++step) {
        gifts_[step] = Find(track, Numbered("Node_gift", step));
        answers_[step] = Find(panel(kQuestion), Numbered("Panel_question_select/Image_question_", step));
    }
    // OpenGift throws the lid away and needs this place to put it back. It is read from the first
    // gift and used for the lids of the others too.
    if (const Node* lid = Find(panel(kGift), "Node_gift1/Image_lid")) lid_place_ = lid->Position();
    // ShowButtons moves the offer's icon between these two places, so both are remembered from the
    // layout.
    if (const Node* offer = Find(panel(), "Image_gift_icon")) offer_place_ = offer->Position();
    if (const Node* quiz = Find(panel(), "Image_gift_icon_2")) quiz_place_ = quiz->Position();
}

void WinningStreakActivityMenuView::InitQiXiInfo() {
    SetShown(Find(panel(), "Node_hearts"), true);
    SetShown(Find(panel(), "Image_trophy"), false);
}

bool WinningStreakActivityMenuView::EnterInfo(const ActivityCall& call) {
    constexpr float kBeforeMoves = 1, kBeforeGift = 0.8f;
    if (!OpenPanel("EnterInfo", call)) return false;
    ShineLamps(panel());
    OnPress(Find<Widget>(panel(), "Image_help"), [this] { ShowHelp(kHelp); });
    OnPress(Find<Widget>(panel(), "Image_gift_icon"), [this] { EnterOffer(); });
    OnPress(Find<Widget>(panel(), "Image_gift_icon_2"), [this] { EnterQuestion(); });
    ShowButtons();
    // With all gifts collected, or all levels won, only the questions are left.
    SetShown(panel(), {"Text_describe_tips", "Text_describe_tips_1", "Button_start"},
             !event()->IsGotFinalReward() && event()->HasLevelsAhead());

    // Limited to the streak, so the state drawn first can't be negative. A streak of 5 with 2
    // gained is drawn as 3 and then grows to 5.
    const int streak = event()->progress(), gained = std::clamp(event()->progress_add, 0, streak);
    // A loss that hasn't been shown yet is left out when a win has followed it.
    const int lost_from = std::exchange(event()->progress_before, 0);
    const bool has_fallen = gained == 0 && lost_from > streak;
    // After a fall from 6 to 0, the track is first drawn with 6, and Fall then brings it down.
    const int shown = has_fallen ? lost_from : streak - gained;
    ShowTrack(shown, true);
    // Unlike the track, the steps are drawn with the current progress from the start.
    ShowSteps();
    Play("idle", true);
    if (cook_) cook_->SetX(PlaceAfter(event()->static_activity()->objective_index(shown) + 1));

    const bool is_due = event()->CanGetReward();
    // Also switches the buttons on again if an earlier visit left them off and there is nothing to
    // replay.
    SetBusy(has_fallen || gained > 0 || is_due);
    if (has_fallen)
        DelayTimeFunc(kBeforeMoves, WhileOpen([=, this] { Fall(shown); }), panel());
    else if (gained > 0)
        DelayTimeFunc(kBeforeMoves, WhileOpen([=, this] { Grow(shown); }), panel());
    else if (is_due)
        DelayTimeFunc(kBeforeGift, WhileOpen([this] { OpenGift(); }), panel());
    return true;
}

// A gift that is due is still paid after the event's end.
bool WinningStreakActivityMenuView::IsTimeOver(Id id) const {
    return EventView::IsTimeOver(id) && !event()->CanGetReward();
}

void WinningStreakActivityMenuView::SetBusy(bool is_busy) {
    // The gifts on the track aren't in this list, so their bubbles can still be opened during the
    // moves.
    for (const char* button :
         {"Image_close", "Image_help", "Button_start", "Image_gift_icon", "Image_gift_icon_2"})
        if (auto* widget = Find<Widget>(panel(), button)) widget->SetTouchOn(!is_busy);
}

// --- The track

WinningStreakActivityMenuView::Half WinningStreakActivityMenuView::HalfOf(int streak) const {
    // Needs an even number of objectives, at least two. With 1, 3, 5, 8, 10 and 15 the middle is
    // 5: a streak of 4 gives steps 0 to 2 and the range 0 to 5, while 5 already gives steps 3 to 5
    // and the range 5 to 15.
    const StaticActivity& row = *event()->static_activity();
    const int steps = row.objectives_size() / 2, middle = row.objective(steps - 1);
    return streak < middle ? Half{0, steps, 0, middle} : Half{steps, steps, middle, row.objective_final()};
}

// Where the cook stands after `steps` steps, which are all equally long.
float WinningStreakActivityMenuView::PlaceAfter(int steps) const {
    // With six steps, none gives -270, three give -270 + 387.1 * 3 / 6 = -76.45, and all give
    // 117.1.
    constexpr float kStart = -270, kWay = 387.1f;
    return kStart + kWay * static_cast<float>(steps) / static_cast<float>(event()->GetObjectiveSize());
}

void WinningStreakActivityMenuView::ShowTrack(int streak, bool slides_in) {
    constexpr float kPast = 8, kFrom = 400, kFirstAfter = 0.3f, kNextAfter = 0.15f, kFadeSecs = 0.05f;
    constexpr float kRockAfter = 2;
    // Only the half that holds the streak is drawn, so `place` counts within that half and `step`
    // over the whole event.
    const Half half = HalfOf(streak);
    const float width = bar_ ? bar_->Parent()->Size().x : 0;
    bool is_next = true;
    SetShown(tip_, false);
    for (int place = 0; place < kSteps; ++place) {
        auto* gift = dynamic_cast<Widget*>(gifts_[place]);
        if (!gift) continue;
        const int step = half.first + place;
        // Places beyond the half get 0, which no streak is below. They are therefore hidden, and
        // IsRewardGot isn't asked about their step.
        const int objective = place < half.steps ? event()->static_activity()->objective(step) : 0;
        // An earlier call may have left the gift rocking, tilted or still transparent from sliding
        // in, so all three are reset.
        gift->StopAllActions();
        gift->SetRotation(0);
        gift->SetOpacity(255);
        // A streak that was lost and grows again passes steps whose gifts are already taken; those
        // stay hidden.
        gift->SetVisible(streak < objective && !event()->IsRewardGot(step));
        if (!gift->Visible()) continue;
        SetText(Find<Text>(gift, "Image_num/Text_num"), std::to_string(objective));
        OnPress(gift, [=, this] { TogglePrizeTip(tip_, gift, event()->GetRewardInfo(step)); });
        const Vec2 target{width * half.Share(objective) + kPast, gift->Position().y};
        gift->SetPosition(target);
        if (slides_in) {
            // The gift starts unseen at x 400 and slides to its target. The first waits 0.3 s, the
            // second 0.45 s and the third 0.6 s, so they arrive one after another.
            gift->SetPosition({kFrom, target.y});
            gift->SetOpacity(0);
            gift->Run(Sequence({Wait(kFirstAfter + kNextAfter * static_cast<float>(place)),
                                FadeTo(255, kFadeSecs), MoveTo(target, kRunSecs, BackOut)}));
        }
        // True just for the first visible gift, the next one to win. It rocks after 2 s, when its
        // slide is over: even the third gift arrives after 0.95 s.
        if (std::exchange(is_next, false))
            DelayTimeFunc(
                kRockAfter, [gift] { Animations().RockNode(gift, 4, true, 0.1f, false); }, gift);
    }
    ShowStreak(half, streak);
}

void WinningStreakActivityMenuView::ShowStreak(const Half& half, int streak) {
    if (!bar_ || !flame_) return;
    bar_->SetPercent(half.Share(streak) * 100);
    flame_->SetX(bar_->Parent()->Size().x * half.Share(streak));
    SetText(Find<Text>(flame_, "Text_num"), std::to_string(streak));
}

void WinningStreakActivityMenuView::ShowSteps() {
    constexpr int kWon = 0, kSafe = 1, kLast = 2, kAhead = 3;
    static constexpr const char* kPictures[] = {"ui/streak-step-won.png", "ui/streak-step-safe.png",
                                                "ui/streak-step-last.png", "ui/streak-step-ahead.png"};
    const int steps = event()->GetObjectiveSize();
    for (int step = 0; step < 2 * kSteps; ++step) {
        auto* stone = Find<ImageView>(panel(), Numbered("Node_steps/Image_step", step));
        // The layout has room for two full halves; stones beyond the event's steps are hidden.
        SetShown(stone, step < steps);
        if (!stone || step >= steps) continue;
        const int objective = event()->static_activity()->objective(step);
        // The order matters: the last step and the end of the first half keep their own pictures
        // even when the streak has reached them. With six steps these are indexes 5 and 2.
        const int look = step == steps - 1                  ? kLast
                         : step == steps / 2 - 1            ? kSafe
                         : objective <= event()->progress() ? kWon
                                                            : kAhead;
        RefreshImageResFromFile(stone, kPictures[look]);
        stone->SetX(stone->Parent()->Size().x * static_cast<float>(step + 1) / static_cast<float>(steps));
        SetText(Find<Text>(stone, "Text_num"), std::to_string(objective));
    }
}

void WinningStreakActivityMenuView::Play(const char* move, bool loop) {
    if (cook_) cook_->Play(move, loop);
}

// --- What has happened since the last visit

// A streak that grows past the middle fills the bar, which then starts again with the second half.
void WinningStreakActivityMenuView::Grow(int streak) {
    const Half half = HalfOf(streak);
    // Goes no further than the end of this half. With a middle of 5, growing from 3 to 7 stops at
    // 5, and `arrive` calls Grow again for the way from 5 to 7.
    const int stop = std::min(event()->progress(), half.to);
    if (flame_)
        flame_->Run(MoveTo({bar_->Parent()->Size().x * half.Share(stop), flame_->Position().y}, kRunSecs));
    const auto arrive = [=, this] {
        // HalfOf counts the middle as part of the second half, so this redraws the track with the
        // later gifts and an empty bar.
        if (stop == half.to && half.first == 0) ShowTrack(stop, true);
        SetText(Find<Text>(flame_, "Text_num"), std::to_string(stop));
        stop < event()->progress() ? Grow(stop) : Arrive();
    };
    RunFromToLoadingBarTimer(bar_, half.Share(streak) * 100, half.Share(stop) * 100, kRunSecs,
                             WhileOpen(arrive));
}

void WinningStreakActivityMenuView::Fall(int streak) {
    const Half half = HalfOf(streak);
    if (flame_) flame_->Run(MoveTo({0, flame_->Position().y}, kRunSecs));
    const auto land = [this] {
        // Until here the bar has run to 0 in the old half, whatever the new streak is. This draws
        // the half and the value that now apply, with the gifts in place at once.
        ShowTrack(event()->progress(), false);
        const float place = PlaceAfter(event()->static_activity()->objective_index(event()->progress()) + 1);
        if (cook_) cook_->Run(MoveTo({place, cook_->Position().y}, kRunSecs));
        // Waits for the cook's walk, which takes the same time, before the buttons react again.
        DelayTimeFunc(kRunSecs, WhileOpen([this] { SetBusy(false); }), panel());
    };
    RunFromToLoadingBarTimer(bar_, half.Share(streak) * 100, 0, kRunSecs, WhileOpen(land));
}

void WinningStreakActivityMenuView::Arrive() {
    // The gain has now been shown; left in place, it would be replayed on the next visit.
    event()->progress_add = 0;
    if (event()->CanGetReward())
        OpenGift();
    else if (event()->static_activity()->objective_index_equal(event()->progress()) >= 0)
        Hop();
    else
        SetBusy(false);
}

void WinningStreakActivityMenuView::Hop() {
    constexpr float kCrouchSecs = 0.5f, kLeapSecs = 0.5f, kLeap = 30;
    // The number of steps reached, which is the index of the last one plus 1.
    const int steps = event()->static_activity()->objective_index(event()->progress()) + 1;
    if (cook_)
        cook_->Run(Sequence(
            {Wait(kCrouchSecs), JumpTo({PlaceAfter(steps), cook_->Position().y}, kLeap, 1, kLeapSecs)}));
    const auto land = [=, this] {
        // On the last step the buttons stay off, because Cheer leaves the menu by itself.
        if (steps == event()->GetObjectiveSize()) return Cheer();
        Play("idle", true);
        SetBusy(false);
    };
    // Equals the wait plus the jump, 1 s together, so `land` runs as the cook comes down. It runs
    // without a cook too, which keeps the buttons from staying off.
    DelayTimeFunc(kCrouchSecs + kLeapSecs, WhileOpen(land), panel());
}

// Runs when the player reaches the last step again, after its gift was taken. The event then ends, unless a
// quiz question can be answered now.
void WinningStreakActivityMenuView::Cheer() {
    constexpr float kSecs = 2;
    Play("cheer", true);
    const auto leave = [this] {
        TurnTo([this] {
            // The event is ended before the list is refreshed, so that the list is built from the
            // new state.
            if (event()->IsGotFinalReward() && !CanAsk()) event()->EndActivity();
            ActivityHud::RefreshList();
            EndVisit();
        });
    };
    DelayTimeFunc(kSecs, WhileOpen(leave), panel());
}

// --- The gift of a step: it hops until it is tapped

void WinningStreakActivityMenuView::OpenGift() {
    // The landing sound repeats every 3 * 0.35 = 1.05 s: it waits 0.84 s, plays, and waits the
    // other 0.21 s.
    constexpr float kHopSecs = 0.35f, kHopHeight = 40, kUntilLanding = 2.4f * kHopSecs;
    constexpr EAudioId kLands = 113;
    // If the popup can't open, the gift is still paid, just without the tapping.
    if (!ShowPopup("EnterReward", {}, kGift)) return TakeGift();
    const int steps = std::max(event()->GetObjectiveSize() / 2, 1);
    // Both halves share the same pictures: with six steps and four gifts taken, 4 % 3 = 1 shows
    // the second. The lower limit of 1 above prevents a division by zero.
    const int look = event()->reward_got_count() % steps;
    for (int place = 0; place < kSteps; ++place)
        SetShown(Find(panel(kGift), Numbered("Node_gift", place)), place == look);
    Node* gift = Find(panel(kGift), Numbered("Node_gift", look));
    Node* lid = Find(gift, "Image_lid");
    const auto open = [=, this] {
        constexpr float kFlightSecs = 0.4f;
        // Touches go off first, since a second tap would throw the lid again and start a second
        // TakeGift.
        for (Widget* area : {mask(kGift), panel(kGift), Find<Widget>(panel(kGift), "Text_notice")})
            if (area) area->SetTouchOn(false);
        // Ends the hopping and also the repeated landing sound, which runs on the same node.
        if (gift) gift->StopAllActions();
        if (lid) lid->Run(Together({MoveBy({260, 240}, kFlightSecs), RotateBy(70, kFlightSecs)}));
        // The popup closes after the lid's flight, and the gift is paid once it is hidden.
        DelayTimeFunc(kFlightSecs, WhileOpen([this] { HidePopup([this] { TakeGift(); }, kGift); }, kGift),
                      panel(kGift));
    };
    // Takes back the flight and the turn that the last opening left behind.
    if (lid) lid->SetPosition(lid_place_), lid->SetRotation(0);
    // `open` switched the mask off the last time.
    mask(kGift)->SetTouchOn(true);
    OnMaskTap(open, kGift);
    OnTap(panel(kGift), open);
    OnPress(Find<Widget>(panel(kGift), "Text_notice"), open);
    Animations().JeteNode3(gift, kHopHeight, kHopSecs, true, kHopSecs);
    if (gift)
        gift->Run(RepeatForever(Sequence({Wait(kUntilLanding), Call([] { Sounds().PlayEffect(kLands); }),
                                          Wait(3 * kHopSecs - kUntilLanding)})));
}

// One write stores the reward and a chance at the quiz. The chance comes first: with one left, the last
// reward doesn't end the event.
void WinningStreakActivityMenuView::TakeGift() {
    // Holds the event itself and not the view, so it doesn't depend on the view when it runs.
    const auto mark = [event = Ref(event())] {
        event->AddQuizChance();
        // GetReward itself reports the progress that brings the final gift.
        if (!event->CanGetFinalReward()) event->HandleFeatureActivtyProgress();
        event->GetReward();
    };
    // The reward is read here, before `mark` calls GetReward and changes which one is current.
    TurnTo([=, this] { PayPrize(event()->GetCurRewardInfoExt(), RewardSource::kWinningStreak, mark); });
}

// --- Beside the track

GiftInfo* WinningStreakActivityMenuView::Offer() const {
    // Null if there is no gift, if it has another template or if everything in it is bought.
    // ShowButtons uses the result as a yes or no.
    GiftInfo* offer = event()->GetGift(0);
    return offer && offer->static_gift()->is(StaticGift::kTemplateA) && !offer->IsGiftsAllPurchased()
               ? offer
               : nullptr;
}

void WinningStreakActivityMenuView::ShowButtons() {
    Node *offer = Find(panel(), "Image_gift_icon"), *quiz = Find(panel(), "Image_gift_icon_2");
    SetShown(offer, Offer());
    SetShown(quiz, Question());
    // Without a question, the offer moves into the quiz icon's place, so no gap is left.
    if (offer) offer->SetPosition(Question() ? offer_place_ : quiz_place_);
    Node* mark = Find(quiz, "Image_mark");
    SetShown(mark, CanAsk());
    if (!mark) return;
    // Stops the hopping from an earlier call, which would otherwise overlap with a new one or go
    // on while the mark is hidden.
    mark->StopAllActions();
    if (CanAsk()) Animations().JeteNode3(mark, 10, 0.35f, true, 2);
}

void WinningStreakActivityMenuView::EnterOffer() {
    TurnTo([this] {
        // The callback is handed to another menu, so it holds the view weakly and does nothing if
        // the view has gone.
        const auto back = [view = Weak<WinningStreakActivityMenuView>(this)] {
            if (view) view->EndVisit();
        };
        // If the offer can't open, nothing will call `back`, so the visit is ended here.
        if (!ActivityMenus::OpenGift({event(), Offer(), back, true})) EndVisit();
    });
}

REGISTER_EVENT_MENU(WinningStreakActivityMenuView, 195, EnterInfo)
