#include "Implementary/Screen/Menu/Player/Shared/PlayerDoors.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Screen/Menu/Gift/RewardPreviewMenuView.h"
#include "Implementary/Screen/Menu/Player/Photo/PhotoMenuView.h"
#include "engine/base/Log.h"

namespace PlayerDoors {

void Inbox() { NOT_BUILT("guilds: MessageMenuView::EnterMessages(true), above the energy menu"); }

void RewardPreview(const RewardInfo* reward, Vec2 world) {
    if (RewardPreviewMenuView* view = Views().GetRewardPreviewMenuView()) view->EnterPreview(reward, world);
}

bool HavePhotosOrFetch() {
    NOT_BUILT("CheckExtendsInstalled(true) of ZRHotUpdaterController, or else of PlayAssetManager");
    return true;
}

void Photo(ChapterInfo& chapter) {
    if (PhotoMenuView* view = Views().GetPhotoMenuView()) view->EnterPhotoComplete(chapter);
}

}  // namespace PlayerDoors
