/*
 * Gathers the ways from the player's menus into other views, so that the menus needn't know those
 * views. A door whose view can't be had does nothing.
 */
#include "Implementary/Screen/Menu/Player/Shared/PlayerDoors.h"

#include "Core/Shortcuts.h"
#include "HotUpdate/ZRHotUpdaterController.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/HotUpdate/PlayAssetManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/Screen/Menu/Gift/RewardPreviewMenuView.h"
#include "Implementary/Screen/Menu/Player/Photo/PhotoMenuView.h"
#include "Implementary/Screen/Menu/Social/MessageMenuView.h"
#include "engine/base/Log.h"

namespace PlayerDoors {

void Inbox() {
    constexpr int kOverEnergyMenu = 15;
    MessageMenuView* view = Views().GetMessageMenuView();
    if (!view) return;
    // The order is set at each opening, before the messages are entered, so that the inbox lies
    // above the energy menu.
    view->editor_root()->SetOrder(kOverEnergyMenu);
    view->EnterMessages(true);
}

void RewardPreview(const RewardInfo* reward, Vec2 world) {
    if (RewardPreviewMenuView* view = Views().GetRewardPreviewMenuView()) view->EnterPreview(reward, world);
}

// Asks whichever system delivers the extra content: the hot updater if it is enabled, otherwise
// the play asset manager.
bool HavePhotosOrFetch() {
    ZRHotUpdaterController& bundles = *ZRHotUpdaterController::SharedController();
    return bundles.IsEnabled() ? bundles.CheckExtendsInstalled(true)
                               : RuntimeManagers::SharedPlayAssetManager()->CheckExtendsInstalled(true);
}

void Photo(ChapterInfo& chapter) {
    if (PhotoMenuView* view = Views().GetPhotoMenuView()) view->EnterPhotoComplete(chapter);
}

}  // namespace PlayerDoors
