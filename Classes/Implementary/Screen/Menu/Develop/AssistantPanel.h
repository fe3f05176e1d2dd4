// The developer menu's block for the assistant, a desktop program that sends the game changed files: its
// address, whether its files are used, and the connection.
#pragma once

class Widget;

namespace AssistantPanel {

void Refresh(Widget* panel);

}  // namespace AssistantPanel
