/*
 * Carries one visit to an event through its panels. OpenPanel stores the call and the event, Fill
 * binds the buttons and the clock, and the ways out hide the panel, which leads to EndVisit.
 * Several paths can reach EndVisit, so `is_visited_` lets only the first of them run a
 * continuation. Panel settings are looked up by pop-up id, so a panel must be bound before it is
 * opened.
 */
#include "Implementary/Screen/Menu/Activity/EventView.h"

#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityHud.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Activity/EventLevel.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Text.h"

EventView::~EventView() = default;

PopupView::Id EventView::BindPanel(Node* root, Popup popup, EventPanel panel) {
    // The first bound layout that has this widget supplies the button; later ones are no longer
    // searched.
    if (auto* button = button_ ? nullptr : GetChild<Widget>(root, "Image_activity", false))
        button_ = std::make_unique<EventButton>(button, this->id());
    popup.back_keys = {panel.close};
    const Id id = BindPopup(root, std::move(popup));
    // Pop-ups must be bound in rising order of id: a smaller id would cut off the entries after
    // it.
    panels_.resize(id + 1);
    panels_[id] = std::move(panel);
    return id;
}

// --- The help

PopupView::Id EventView::BindHelp(Node* root, std::string mask, std::string panel,
                                  const std::string& notice) {
    const Id id = BindPopup(root, {.mask = std::move(mask),
                                   .panel = std::move(panel),
                                   .back_keys = {notice},
                                   .gives_up = false,
                                   .shows_buttons = false,
                                   .sound_out = 4});
    panels_.resize(id + 1);
    panels_[id] = {.close = notice};
    return id;
}

bool EventView::ShowHelp(Id id) {
    // The callback is empty, unlike in OpenPanel, so closing the help doesn't end the visit
    // beneath it.
    if (!ShowPopup("EnterHelp", {}, id)) return false;
    if (event()) SetText(GetChild<Text>(panel(id), panels_[id].title, false), event()->GetActivityName());
    const auto close = [this, id] { HidePopup({}, id); };
    OnTapAnywhere(close, id);
    OnPress(GetChild<Widget>(panel(id), panels_[id].close, false), close);
    return true;
}

void EventView::OnTapAnywhere(const Callback& run, Id id) {
    for (Widget* area : {mask(id), panel(id)}) OnTap(area, run);
}

// --- The event's button

void EventView::AdjustUI() {
    if (button_) button_->Adjust();
}

void EventView::HideBtnsUI() {
    if (button_) button_->Hide();
}

Node* EventView::BorrowActivityBtn(Node* host) { return button_ ? button_->Borrow(host) : nullptr; }

void EventView::ReturnActivityBtn() {
    if (button_) button_->Return();
}

// --- A visit

bool EventView::OpenPanel(const char* operation, const ActivityCall& call, Id id) {
    // A refusal returns before anything is stored, so the caller's call and the menu's state stay
    // untouched. Fill comes last because it reads `event_`.
    if (!ShowPopup(
            operation, [this] { EndVisit(); }, id))
        return false;
    call_ = call;
    event_ = HeldEvent(call.activity);
    is_visited_ = true;
    Fill(id);
    return true;
}

void EventView::TurnTo(Callback open, Id from) {
    // The way on is set before the panel is hidden, so that it's in place when the panel goes.
    LeadTo(std::move(open), from);
    HidePopup({}, from);
}

bool EventView::ShowNext(const char* operation, Id id) {
    if (!ShowPopup(
            operation, [this] { EndVisit(); }, id)) {
        // The panel before this one has already gone, so no later closing would end the visit.
        EndVisit();
        return false;
    }
    Fill(id);
    return true;
}

void EventView::EndVisit(Way way) {
    // The first call wins. After LeaveFor has ended the visit with Finish, a further call from a
    // closing pop-up does nothing.
    if (!std::exchange(is_visited_, false)) return;
    // If the player goes on without a level, the party no longer counts as the one being played.
    const Ref<ActivityInfo> event = this->event();
    if (way == Way::Next && event && event->IsParty()) ActivityManager::ClearCurPlayParty();
    // The members are cleared before a continuation runs, since that may open this menu again and
    // start a new visit. The local reference keeps the event alive for the lines below.
    event_ = HeldEvent();
    if (event) event->CheckTime();
    const ActivityCall call = std::exchange(call_, {});
    if (way == Way::Finish) return Run(call.then.finish);
    // When the player arrives on the map, the map itself calls ShowLastWord for all events.
    const bool is_asked_here = call.reason == ActivityReason::Entry || call.reason == ActivityReason::New;
    // ShowLastWord gets the continuations and, if it returns true, takes over from here. Otherwise
    // `next` runs now.
    if (!is_asked_here || !event || !ActivityManager::ShowLastWord(*event, call.then)) Run(call.then.next);
}

void EventView::Leave(Way way, Id id) {
    if (way == Way::Next) return HidePopup({}, id);
    // A level can't be chosen without an event, so the visit then ends like Finish, with no
    // destination.
    if (way == Way::Finish || !event()) return LeaveFor({}, id);
    const ActivityKind& kind = event()->static_activity()->kind();
    // These kinds pass true, which makes GoToEventLevel skip its search for a city that still has
    // a new level.
    const bool counts_any = kind.needs == ActivityKind::kNoContent || kind.levels == ActivityKind::kByGoods;
    LeaveFor([=] { GoToEventLevel(false, counts_any); }, id);
}

void EventView::LeaveFor(Callback destination, Id id) {
    const auto go = [this, destination = std::move(destination)] {
        // Ends the visit first, so `finish` runs before the destination opens.
        EndVisit(Way::Finish);
        Run(destination);
    };
    LeadTo(go, id);
    HidePopup({}, id);
}

Callback EventView::AfterPrize(Callback then) {
    // The prize may finish after the view has gone, hence the weak reference. The list is
    // refreshed in either case, but the visit goes on only if the view still exists.
    return [view = Weak<EventView>(this), then = std::move(then)] {
        ActivityHud::RefreshList();
        if (view) then ? then() : view->EndVisit();
    };
}

void EventView::PayPrize(const RewardInfo* prize, const GrowthParamIndexPackage& sources, Callback mark,
                         Callback then) {
    Economy().GetCurrencyReward(event(), prize, sources, AfterPrize(std::move(then)), true, std::move(mark));
}

void EventView::PayPrize(Payout payout, Callback then) {
    // Needs a visit with an event, as the event is dereferenced here.
    payout.context = event()->GetActivityID();
    payout.exit_delay = 2;
    payout.done = AfterPrize(std::move(then));
    Economy().PayReward(std::move(payout));
}

bool EventView::OffersRewards() {
    if (!is_visited_ || !ActivityManager::CheckActivityReward({}, false)) return false;
    // Wraps the old `next`, which is copied before it's replaced. When the visit ends, rewards are
    // checked again, this time with the continuations. If none are due any more, the old `next`
    // runs directly.
    call_.then.next = [then = call_.then] {
        if (!ActivityManager::CheckActivityReward(then)) Run(then.next);
    };
    return true;
}

void EventView::RefreshData() {
    PopupView::RefreshData();
    // Drops the visit without running its continuations: a late EndVisit finds the flag false and
    // returns.
    is_visited_ = false;
    event_ = HeldEvent();
    call_ = {};
}

// --- A panel

void EventView::Fill(Id id) {
    const EventPanel& names = panels_[id];
    if (event()) SetText(GetChild<Text>(panel(id), names.title, false), event()->GetActivityName());
    Button* play = GetChild<Button>(panel(id), names.play, false);
    Widget* close = GetChild<Widget>(panel(id), names.close, false);
    OnClick(play, [this, id] { OnPlay(id); });
    OnPress(close, [this, id] { OnClose(id); });
    PopIn({play}, close);
    RunClock(id);
}

void EventView::RunClock(Id id) {
    Text* time = GetChild<Text>(panel(id), panels_[id].time, false);
    constexpr float kLookAgainSecs = 1;
    // The first call doesn't ask IsBusy: the panel is just opening, or what kept it open has ended.
    const auto refresh = [this, time, id, at_once = true]() mutable {
        const bool is_over = IsTimeOver(id);
        SetText(time, TimeLeft(id));
        // If time runs out while another window covers the panel, this returns 1 and asks again
        // each second. Once IsBusy is false, OnTimeOver runs and the clock stops.
        if (is_over && (std::exchange(at_once, false) || !IsBusy(id))) {
            OnTimeOver(id);
            return kCountdownOver;
        }
        at_once = false;
        return is_over ? kLookAgainSecs : SecondsToNextTime(id);
    };
    Countdown(time, refresh, id);
}

bool EventView::IsTimeOver(Id) const { return event() && (!event()->IsAlive() || event()->IsTimeOut()); }

bool EventView::IsBusy(Id id) const {
    GameScreen* screen = CurrentScreen();
    return IsCovered(id) || Tutors().IsTutorRunning(0) ||
           (screen && (screen->IsLock() || screen->IsWaitingShow()));
}

std::string EventView::TimeLeft(Id) const { return event() ? event()->GetCurLeftTimeStr() : ""; }

float EventView::SecondsToNextTime(Id) const {
    return event() ? event()->GetActivityTimeUpdateDelta() : kCountdownOver;
}

void EventView::OnTimeOver(Id id) {
    if (panels_[id].time_out == EventPanel::Stays) return;
    // Must come before HidePopup: it changes the `next` that EndVisit takes when the panel goes.
    if (panels_[id].time_out == EventPanel::AsksForRewards) OffersRewards();
    HidePopup({}, id);
}
