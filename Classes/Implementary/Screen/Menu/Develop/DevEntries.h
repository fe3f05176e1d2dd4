// What the developer menu lists beside switches and buttons: ways to the editors and lists, the mini-games,
// the log of this run, the account, and the assistant.
#pragma once

class DevelopMenuView;

namespace DevEntries {

void Refresh(DevelopMenuView& menu);
bool AnnounceMiniKitchen();  // false if no mini map has a level

}  // namespace DevEntries
