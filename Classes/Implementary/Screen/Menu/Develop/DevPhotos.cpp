/*
 * Sets the photos of every chapter to complete or empty, saves them once after the loop, and
 * brings the matching tutorial in line.
 */
#include "Implementary/Screen/Menu/Develop/DevPhotos.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

namespace {

constexpr int kPhotoLesson = 64;

void SetAll(bool complete) {
    for (const auto& [id, chapter] : PlayerLists::GetChapterList()->chapters()) {
        // Both ways start from an emptied photo with fresh chips, so the result doesn't depend on
        // what was won before.
        chapter->ClearChapterPhoto();
        chapter->InitialChapterPhotoChips();
        if (complete) chapter->ForceUnlockAllPhotoChips();
        // Only some chapters have a photo party; its reward progress must match the chips, so it
        // becomes the full objective or 0.
        if (const ActivityInfo* party = chapter->GetChapterPhotoParty())
            chapter->SynchChapterPhotoCurRewardInfo(complete ? party->GetObjectiveSize() : 0);
    }
    PlayerLists::GetChapterList()->SavePhotoInfo();
    if (complete)
        User().FulfilTutor(kPhotoLesson);
    else
        User().ResetTutor(kPhotoLesson);
}

}  // namespace

void DevPhotos::UnlockAll() { SetAll(true); }
void DevPhotos::LockAll() { SetAll(false); }
