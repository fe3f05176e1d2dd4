/*
 * Resolves a reward row to the player's entry for the thing it unlocks, and answers questions
 * through that entry. The constructor looks the object id up in the list that fits the reward's
 * type; for other types the pointers stay null. The methods test head, frame and clothes before
 * the role, because clothes also set role_, to their wearer.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"

#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothList.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticClothTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadFrameTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"

Collectible::Collectible(const StaticReward& reward) {
    const int id = reward.object_id();
    if (reward.is_Reward_Type_Role()) role_ = PlayerLists::GetRoleList()->role(id);
    if (reward.is_Reward_Type_Cloth()) cloth_ = Clothes().role_cloth_infos(id);
    if (reward.is_Reward_Type_Head()) head_ = Heads().head_infos(id);
    if (reward.is_Reward_Type_Head_Frame()) frame_ = HeadFrames().head_frame_infos(id);
    // From here on, a set role_ alone doesn't mean that the reward is a role: cloth_ must be
    // tested first.
    if (cloth_) role_ = PlayerLists::GetRoleList()->role(cloth_->static_cloth()->role_id());
}

bool Collectible::IsOwned() const {
    if (head_) return head_->IsPurchase();
    if (frame_) return frame_->IsPurchase();
    // Owning the wearer says nothing about the clothes, so cloth_ decides if it is set. Without an
    // entry the answer is false.
    return cloth_ ? cloth_->is_status_purchase() : role_ && role_->IsPurchase();
}

void Collectible::Unlock(int source, bool wears) const {
    if (head_) head_->PurchaseHead(source);
    if (frame_) frame_->PurchaseHeadFrame(source);
    if (cloth_)
        cloth_->PurchaseCloth(source);
    else if (role_)
        role_->PurchaseRole(source);
    // Heads and frames end here, since they set no role_.
    if (!wears || !role_) return;
    // The role's SetCurRoleId gets a place in its list of clothes, while the list's gets a role
    // id. An index below 0 leaves the role in what it wears.
    if (cloth_ && cloth_index() >= 0) role_->SetCurRoleId(cloth_index());
    PlayerLists::GetRoleList()->SetCurRoleId(role_id());
}

int Collectible::role_id() const { return role_ ? role_->static_role()->id() : 0; }

// For a plain role this is the place of the clothes it wears now; without a role it is -1.
int Collectible::cloth_index() const {
    if (!role_) return -1;
    return cloth_ ? role_->GetClothIndex(cloth_) : role_->worn_cloth();
}

int Collectible::icon_id() const {
    if (head_) return head_->static_head()->icon_id();
    if (frame_) return frame_->static_head_frame()->icon_id();
    if (cloth_) return cloth_->static_cloth()->icon_id();
    return role_ ? role_->static_role()->head_icon_id() : 0;
}

// Without an entry this still gives the name for a role, so Exists() should be asked first.
EStringId Collectible::kind_name() const {
    constexpr EStringId kRole = 100081, kCloth = 100137, kHead = 332002, kFrame = 332003;
    return head_ ? kHead : frame_ ? kFrame : cloth_ ? kCloth : kRole;
}
