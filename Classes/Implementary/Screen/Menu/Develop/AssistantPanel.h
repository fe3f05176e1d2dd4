// The developer menu's block for the assistant: where it is, whether its files are used, and the connection.
#pragma once

class Widget;

namespace AssistantPanel {

void Refresh(Widget* panel);

}  // namespace AssistantPanel
