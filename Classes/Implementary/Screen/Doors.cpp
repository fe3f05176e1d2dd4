// Stands in for views that aren't built yet. Whoever builds one moves its doors there.
#include "Implementary/Screen/Doors.h"

#include "engine/base/Log.h"

GuildState GetGuildState() {
    NOT_BUILT("the guild service");
    return {};
}
bool OpenGuild(int) {
    NOT_BUILT("the guild's menu");
    return false;
}
bool OpenGuildInvitation(const Callback&) {
    NOT_BUILT("GuildPopMenuView::EnterGuildMenu(close)");
    return false;
}

void FollowActivityList() { NOT_BUILT("the levels event's menu"); }
bool LeaveSpentEnergyToPhotoParty() {
    NOT_BUILT("the photo party's menu");
    return false;
}

bool OpenPartyResult(bool) {
    NOT_BUILT(
        "the results of ExtraPartyGameView, SinglePartyGameView, MultiplePartyGameView, BranchPartyGameView");
    return false;
}
