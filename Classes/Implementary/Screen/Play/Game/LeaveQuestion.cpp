#include "Implementary/Screen/Play/Game/LeaveQuestion.h"

#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/WidgetLookup.h"

void LeaveQuestion::Ask(Widget* panel, Hide hide, Continuations ways, Callback on_leave) {
    panel_ = panel;
    hide_ = std::move(hide);
    ways_ = std::move(ways);
    leaves_ = false;
    buttons_.Unlock();
    const auto offer = [&](std::initializer_list<const char*> names, const Callback& press) {
        for (const char* name : names)
            buttons_.OnPress(WidgetLookup::GetChild<Widget>(panel, name, false), press);
    };
    offer({"Button_keep", "Button_continue", "Image_close"}, [this] { Close(); });
    offer(
        {"Button_quit", "Button_back"}, on_leave ? std::move(on_leave) : [this] { Leave(); });
}

void LeaveQuestion::AskAgain() {
    if (IsAsked()) buttons_.Unlock();
}

void LeaveQuestion::Leave(float after_secs) {
    leaves_ = true;
    if (after_secs <= 0) {
        Close();
        return;
    }
    const auto leave = [this, turn = turn_] {
        if (turn == turn_) Close();
    };
    ViewDelays::DelayTimeFunc(after_secs, leave, panel_);
}

bool LeaveQuestion::Close() {
    if (!IsAsked()) return false;
    ++turn_;
    buttons_.Lock();
    const Hide hide = std::exchange(hide_, {});
    const Continuations ways = std::exchange(ways_, {});
    hide(leaves_ ? ways.finish : ways.next);
    return true;
}

void LeaveQuestion::Drop() {
    ++turn_;
    hide_ = {};
    ways_ = {};
}
