/*
 * Shows a bubble with the contents of a reward at a point of the screen. The bubble is filled and
 * placed first and only then shown as a popup; a tap on the mask or the back key hides it again.
 */
#include "Implementary/Screen/Menu/Gift/RewardPreviewMenuView.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/Doors.h"
#include "engine/widgets/ImageView.h"

REGISTER_VIEW(RewardPreviewMenuView)

void RewardPreviewMenuView::InitView(Node* root) {
    BindPopup(root, {.mask = "Panel_reward_preview", .panel = "Node_reward", .gives_up = false});
    tips_.tips = panel();
    Bind(panel(), {{"Image_info", tips_.bubble}, {"Image_template", tips_.item}});
}

bool RewardPreviewMenuView::EnterPreview(const RewardInfo* reward, Vec2 world, ERewardTipsPosType place) {
    // Checked before anything is placed, because a second call would otherwise move and refill the
    // bubble that is on show.
    if (!reward || !panel() || IsPopupShown()) return false;
    // Places the bubble at its full size, before it grows, so that it ends up inside the screen.
    panel()->SetScale(1);
    // The point comes in world coordinates and is turned into those of the mask.
    RefreshRewardTips(Goods(reward), tips_, mask()->FromWorld(world), place);
    if (!ShowPopup("EnterPreview")) return false;
    OnMaskTap([this] { ExitPreview(); });
    return true;
}

// Returns false when no bubble shows, so that the key is left for others to handle.
bool RewardPreviewMenuView::OnBackKeyPressed() {
    if (!IsPopupShown()) return false;
    ExitPreview();
    return true;
}

bool OpenRewardPreview(const RewardInfo* reward, Vec2 world) {
    RewardPreviewMenuView* view = Views().GetRewardPreviewMenuView();
    return view && view->EnterPreview(reward, world);
}
