// The window of a role, cloth, head or head frame that was just unlocked.
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "Implementary/Screen/Menu/Player/Shared/RoleFigure.h"
#include "Implementary/Screen/View/ViewDelays.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"

// The common part of the three unlock windows. `closed` is handed to the popup, so it belongs to
// this showing. If the popup is refused, nothing in a window already on show is changed.
bool RewardMenuView::EnterUnlock(const char* operation, ImageView* picture, Callback closed) {
    if (!ShowPopup(operation, std::move(closed), kUnlock)) return false;
    PlayEnterEffect(unlock_.effect);
    // Removes the figure of the last unlock; the head and frame windows would otherwise show it
    // too.
    if (unlock_.role) unlock_.role->RemoveAllChildren();
    // Shows only the image that was asked for. For a head the frame is hidden; for a cloth
    // `picture` is null, so both are.
    for (ImageView* image : {unlock_.head, unlock_.frame})
        if (image) image->SetVisible(image == picture);
    Animations().NodeRotate(unlock_.light, 5);
    OnClick(unlock_.get, [this] { ExitClothRewards(); });
    PopIn({unlock_.get});
    return true;
}

// The role is looked up before the window opens, so an unknown id shows nothing. The figure has to
// come after EnterUnlock, which empties the node it stands in.
bool RewardMenuView::EnterClothRewards(int role_id, int cloth_index, Callback closed) {
    const RoleInfo* role = PlayerLists::GetRoleList()->role(role_id);
    if (!role || !EnterUnlock("EnterClothRewards", nullptr, std::move(closed))) return false;
    ShowRoleFigure(unlock_.role, *role, cloth_index);
    return true;
}

bool RewardMenuView::EnterHeadRewards(int icon, Callback closed) {
    if (!EnterUnlock("EnterHeadRewards", unlock_.head, std::move(closed))) return false;
    if (const HeadInfo* head = Heads().GetHeadInfoForIconId(icon))
        Heads().RefreshHeadRes(unlock_.head, head->id());
    return true;
}

// Unlike a head's icon, `picture` needs no lookup in a list: it is used directly as the id of the
// image resource.
bool RewardMenuView::EnterHeadFrameRewards(int picture, Callback closed) {
    if (!EnterUnlock("EnterHeadRewards", unlock_.frame, std::move(closed))) return false;
    RefreshImageResId(unlock_.frame, picture);
    return true;
}

// Hides only the unlock window; a reward panel in the same view is not affected.
void RewardMenuView::ExitClothRewards(Callback gone) { HidePopup(std::move(gone), kUnlock); }
