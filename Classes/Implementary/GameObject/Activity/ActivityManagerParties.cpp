// Opens a party's menu after its levels, and the party's photo, of which levels win pieces.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityContent.h"
#include "Implementary/GameObject/Activity/ActivityFlow.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/ScreenManager.h"

using namespace ActivityFlow;
using namespace ActivityKinds;

namespace {

// On false `close` hasn't run and is left to the caller. That's also the answer while the
// chapter's csb file is still to be fetched.
bool ShowPhoto(ActivityReason reason, ChapterInfo* chapter, const Callback& close) {
    if (!chapter) return false;
    if (chapter->CheckChapterCsbFile())
        return ActivityMenus::Open(
            {.reason = reason, .then = {close}, .menu = ActivityMenu::kPhotoAlbum, .chapter = chapter});
    ActivityContent::FetchForPhoto(*chapter, false);
    return false;
}

}  // namespace

void ActivityManager::HandlePartyLevelResult() {
    if (!IsCurPlayParty()) {
        // A player who comes from a party's own screen isn't led to the next key.
        if (Screens().GetPreviousSceneId() == EGameScreenID_SingleActivity) return;
        // After a level the next restaurant isn't offered: the player may be playing the old one for stars.
        const bool from_level = Screens().appoint_state_ != EScreenAppointStateType_Normal;
        Runtime().FindChapterLevelKey(false, false, !from_level);
        return;
    }
    const Ref<ActivityInfo> party = GetCurPlayParty();
    ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (party && IsCurPlayPartyExtraChance()) {
        // The current party is cleared in either case: when the photo closes, or at once if there
        // is no new chip or the photo can't open.
        if (!chapter || !chapter->HasNewUnlockChip() ||
            !ShowPhoto(ActivityReason::NewChip, chapter, ClearCurPlayParty))
            ClearCurPlayParty();
        return;
    }
    if (!party || !party->IsRunning()) return;
    if (!party->CheckActivityCsbFile()) return ActivityContent::Fetch(*party);

    // `in_branch` is worked out now, while `chapter` is the level just played, because `reopen`
    // may run only after the photo has closed. Menu 0 lets Open take the menu of the party's kind.
    const Callback reopen = [party, in_branch = party->IsBranchPartySubChapter(chapter)] {
        const EViewId menu = party->Is(kOwnScreenParties) ? ActivityMenu::kSingleParty : 0;
        ActivityMenus::Open(
            {.reason = ActivityReason::Info, .activity = party, .menu = menu, .in_branch = in_branch});
    };
    // The photo comes before the menu: if it opens, `reopen` waits for it to close, otherwise it
    // runs at once.
    if (!party->Is(kPhotoParties) || !CheckPhotoComplete(reopen)) reopen();
}

bool ActivityManager::CheckPhotoComplete(const Callback& close) {
    return ShowPhoto(ActivityReason::LastChip,
                     PlayerLists::GetChapterList()->GetPhotoNewUnlockLastChipChapter(), close);
}

// Parties with a screen of their own are turned down even if they are single parties. On false
// `close` hasn't run.
bool ActivityManager::EnterPartyMenu(ActivityInfo* party, const Callback& close) {
    if (!party || !party->Is({kSingleParties, kBranchParty}) || party->Is(kOwnScreenParties)) return false;
    return Show(ActivityReason::Info, party, {close});
}

// A chapter without a running party needs no check here, since EnterPartyMenu answers false for
// null.
bool ActivityManager::EnterPartyChapterMenu(const ChapterInfo* chapter, const Callback& close) {
    return EnterPartyMenu(Events().GetRunningChapterParty(chapter), close);
}
