/*
 * Ties the assistant's widgets to the one shared ASTController, which holds the connection.
 * Listeners act on the controller and don't redraw: a timer asks once a second whether it is
 * connected and sets the mark and the button colours from the answer. The typed host reaches the
 * controller through Connect, from the link button or from ticking the box.
 */
#include "Implementary/Screen/Menu/Develop/AssistantPanel.h"

#include <string>

#include "Implementary/Screen/Msgbox/Say.h"
#include "Implementary/Screen/View/ClickListeners.h"
#include "Implementary/Screen/View/Shown.h"
#include "Platform/ASTController.h"
#include "engine/widgets/TextField.h"
#include "engine/widgets/Values.h"

namespace {

ASTController& Assistant() { return *ASTController::SharedController(); }

// Returns false if no host was typed.
bool Connect(const TextField* field) {
    std::string host = field->String();
    std::erase(host, ' ');
    if (host.empty()) return false;
    // Only a host for which Start returns true is stored. The result is true even if it isn't, as
    // it tells only that something was typed.
    if (Assistant().Start(host, false)) ASTController::SetStorageHost(host);
    return true;
}

}  // namespace

void AssistantPanel::Refresh(Widget* panel) {
    auto* field = Find<TextField>(panel, "TextField_assistant_host");
    auto* uses = Find<CheckBox>(panel, "CheckBox_use_assistant");
    auto* mark = Find<Node>(panel, "Image_assistant_connected");
    auto *link = Find<Widget>(panel, "Panel_assistant_link"),
         *unlink = Find<Widget>(panel, "Panel_assistant_paste");
    if (!field || !uses || !mark || !link || !unlink) return;

    field->SetString(ASTController::GetStorageHost());
    uses->SetSelected(Assistant().IsUseAssistantRes());
    uses->on_change = [field](CheckBox*, bool selected) {
        Assistant().SetUseAssistantRes(selected);
        // The cast gives both arms of the conditional the type void.
        selected ? void(Connect(field)) : ASTController::SetStorageHost("");
    };
    ClickListeners::AddTouchListener(link, [field] {
        if (!Assistant().IsConnected() && !Connect(field)) Say("Hi, Please input IP");
    });
    ClickListeners::AddTouchListener(unlink, [] {
        if (Assistant().IsConnected()) Assistant().Stop();
    });
    ClickListeners::AddTouchListener(Find<Widget>(panel, "Panel_assistant_delete"), [] {
        Assistant().DeleteCache();
        Say("Delete Cache Success, Restart to display");
    });

    const auto show = [mark, link, unlink](float) {
        constexpr Color kGrey{130, 130, 130, 255};
        const bool connected = Assistant().IsConnected();
        SetShown(mark, connected);
        // Grey marks the button whose listener would do nothing now: link while connected, unlink
        // while not.
        link->SetColor(connected ? kGrey : kWhite);
        unlink->SetColor(connected ? kWhite : kGrey);
    };
    // Sets the look now, without waiting for the timer.
    show(0);
    panel->Every("AssistantPanel", {.interval = 1}, show);
}
