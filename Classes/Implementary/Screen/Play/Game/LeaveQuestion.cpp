/*
 * Runs a question of staying or leaving on a given panel. Ask stores how to hide the panel and the
 * two ways on, and binds the buttons; the answers end in Close, which hides the panel and hands
 * over the chosen way. A set `hide_` marks an open question, and `turn_` tells a delayed leave
 * whether its question is still the current one.
 */
#include "Implementary/Screen/Play/Game/LeaveQuestion.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/View/Placing.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/widgets/ImageView.h"

void ShowPlayEnergy(Node* leave) {
    constexpr int kEnergy = 31011, kPartyEnergy = 20619;
    if (!leave) return;
    const bool of_party = ActivityManager::IsCurPlayActivityEnergyParty();
    ViewImages::RefreshImageResId(Find<ImageView>(leave, "Image_icon"), of_party ? kPartyEnergy : kEnergy);
    // Ordinary energy is not shown as lost if the player's energy is unlimited.
    ShowButtonIcon(leave, of_party ? Runtime().CanConsumeActivityEnergy()
                                   : Runtime().CanConsumeEnergy() && !Player().IsEnergyNoLimit());
}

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
    for (const char* leave : {"Button_quit", "Button_back"})
        ShowPlayEnergy(WidgetLookup::GetChild<Widget>(panel, leave, false));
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
    // If `turn_` is 4 now and the question is closed or dropped meanwhile, the timer finds 5 and
    // does nothing. Otherwise it could close a question asked since.
    const auto leave = [this, turn = turn_] {
        if (turn == turn_) Close();
    };
    ViewDelays::DelayTimeFunc(after_secs, leave, panel_);
}

bool LeaveQuestion::Close() {
    if (!IsAsked()) return false;
    ++turn_;
    buttons_.Lock();
    // Both members are emptied before `hide` runs, so a new question asked from its callback isn't
    // wiped out.
    const Hide hide = std::exchange(hide_, {});
    const Continuations ways = std::exchange(ways_, {});
    hide(leaves_ ? ways.finish : ways.next);
    return true;
}

void LeaveQuestion::Drop() {
    // Makes a delayed leave that is still pending lapse.
    ++turn_;
    hide_ = {};
    ways_ = {};
}
