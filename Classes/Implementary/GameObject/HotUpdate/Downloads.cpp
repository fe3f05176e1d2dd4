/*
 * Holds the dialogs and small choices that the kinds of downloads share. Tell and Ask need a
 * message box and do nothing without one; the wait message and the player's answers are also
 * passed to User(). The other two functions derive from the player's progress and level what to
 * fetch.
 */
#include "Implementary/GameObject/HotUpdate/Downloads.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Screen/Msgbox/MsgBoxView.h"

namespace Downloads {

void Tell(EStringId text) {
    if (MsgBoxView* box = Views().GetMsgBoxView()) box->EnterMsgWithOk(text);
}

void TellToWait() {
    Tell(kStillDownloading);
    User().ResourceLoadingMenuPop();
}

void Ask(EStringId question, Callback agreed) {
    // The download is started before the answer is reported.
    const auto yes = [agreed = std::move(agreed)] {
        agreed();
        User().ResourceDownloadMenuHandle(true);
    };
    if (MsgBoxView* box = Views().GetMsgBoxView())
        box->EnterMsgWithYNForJustChoose(
            question, {.yes = yes, .no = [] { User().ResourceDownloadMenuHandle(false); }});
}

int ProgressCity() {
    const MapInfo* city = PlayerLists::GetMapList()->GetCurProgressMap();
    // Without a current map, or with an id below 1, the first city counts.
    return city ? std::max(city->id(), 1) : 1;
}

std::vector<int> PartiesToFetch() {
    constexpr int kLeastLevel = 3;
    std::vector<int> ids;
    // Level 2 gets an empty list, level 3 the running parties.
    if (Player().level() < kLeastLevel) return ids;
    for (const ActivityInfo* party : Events().GetRunningPartyActivities())
        ids.push_back(party->GetActivityID());
    return ids;
}

}  // namespace Downloads
