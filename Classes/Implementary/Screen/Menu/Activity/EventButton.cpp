/*
 * Lends one widget to other screens by moving it between parents. Borrow binds the tap and starts
 * the countdown, which calls Refresh for the time and progress. Hide and Adjust leave the button
 * alone while another screen has it. The event isn't stored but looked up by menu each time, so
 * the button follows whichever event is in progress.
 */
#include "Implementary/Screen/Menu/Activity/EventButton.h"

#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Countdown.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"

EventButton::EventButton(Widget* button, EViewId menu)
    : button_(button), menu_(menu), home_(button->Parent()), place_(button->Position()) {}

ActivityInfo* EventButton::Event() const {
    for (ActivityInfo* event : Events().GetProgressActivities(ActivityType::kAny))
        if (event->static_activity()->menu() == menu_) return event;
    return nullptr;
}

bool EventButton::IsAtHome() const { return button_->Parent() == home_; }

Node* EventButton::Borrow(Node* host) {
    // A node has one parent, so it leaves the old one first. `button_` holds a reference
    // meanwhile.
    button_->Remove();
    host->AddChild(button_);
    ClickListeners::AddTouchListener(
        button_, [this] { ActivityMenus::Open({.reason = ActivityReason::Entry, .activity = Event()}); });
    RunCountdown(Find(button_, "Image_time/Text_time"), [this] { return Refresh(); });
    return button_;
}

void EventButton::Return() {
    Borrow(home_);
    Adjust();
}

void EventButton::Hide() {
    if (!IsAtHome()) return;
    StopCountdown(Find(button_, "Image_time/Text_time"));
    button_->Hide();
}

void EventButton::Adjust() {
    constexpr float kCutOut = 80;
    if (!IsAtHome()) return;
    const int row = Event() ? Events().GetRunningActivitySortIndex(Event(), false) : 0;
    // Counts from the stored place, not the current one, so repeated calls don't add up. Row 2
    // beside a fringe gives 80 across and two distances along the other axis.
    button_->SetPosition(place_ + Vec2{ViewImages::HasCurLeftFringe() ? kCutOut : 0,
                                       ActivityInfo::GetUIDistance() * static_cast<float>(row)});
}

float EventButton::Refresh() {
    const ActivityInfo* event = Event();
    button_->SetVisible(event && event->IsRunning() && !event->IsTimeOut());
    // Past this line `event` isn't null, as the button is visible only with a running event.
    if (!button_->Visible()) return kCountdownOver;
    ViewTexts::SetText(Find<Text>(button_, "Image_time/Text_time"), event->GetCurLeftTimeStr());
    if (auto* bar = Find<LoadingBar>(button_, "Image_progress_bg/LoadingBar_progress"))
        bar->SetPercent(event->GetProgressPercent());
    return event->GetActivityTimeUpdateDelta();
}
