/*
 * Lends guests from a pool, chooses which role comes next and keeps one figure per role for reuse.
 * FindRandomGuest prefers a role marked as new and otherwise draws one; ActiveGuest then takes a
 * free guest, whose InitGuest comes back to AddGuestAni for the figure. RevocationActiveGuest
 * returns a guest by clearing its role. ClearGuests empties the pool and the record of new roles,
 * while the figures stay until ClearAllGuestsAni.
 */
#include "Implementary/GameObject/Role/RoleCollection.h"

#include "Core/Built.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Core/StaticRoleTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Role/GameGuest.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/animation/Skeleton.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

REGISTER_BUILT(RoleCollection)

namespace {

// 0 stands for no role, which FindRandomGuest relies on.
int AnyOf(const std::vector<int>& ids) {
    return ids.empty() ? 0 : ids[Random::Get().Int(0, static_cast<int>(ids.size()) - 1)];
}

Ref<Skeleton> NewFigure(int role_id) {
    const RoleList& roles = *PlayerLists::GetRoleList();
    const RoleInfo* role = roles.role(role_id);
    if (!role) return nullptr;
    const Ref<Skeleton> figure =
        SpineTools::SharedSpineTools()->CreateAnimation(role->ani_id(RoleAniIdle), true);
    // The skin is set as the figure is made. AddGuestAni doesn't set it again on a kept figure.
    if (const std::string skin = roles.GetRoleCurSkinName(role_id); figure && !skin.empty())
        figure->SetSkin(skin);
    return figure;
}

}  // namespace

RoleCollection::RoleCollection() = default;
RoleCollection::~RoleCollection() = default;

// --- The pool

void RoleCollection::EnterLevel() {
    constexpr size_t kMostInView = 8;
    while (guests_.size() < kMostInView) AddGuest();
}

void RoleCollection::ClearGuests() {
    // Clearing first takes each guest's panel and figure off their parents, which dropping the
    // pool's reference doesn't do by itself.
    for (const auto& guest : guests_) guest->Clear();
    guests_.clear();
    came_as_new_.clear();
}

void RoleCollection::ResetGameRoles() {
    for (const auto& guest : guests_) guest->GuestReset();
}

// The pool owns the guest. The pointer survives growth of the vector, as only the references move.
GameGuest* RoleCollection::AddGuest() { return guests_.emplace_back(GameGuest::Create()).get(); }

bool RoleCollection::RemoveGuest(GameGuest* guest) {
    return std::erase_if(guests_, [=](const Ref<GameGuest>& own) { return own == guest; }) > 0;
}

GameGuest* RoleCollection::GetFreeGuest() const {
    for (const auto& guest : guests_)
        if (guest->IsFreeGuest()) return guest;
    return nullptr;
}

GameGuest* RoleCollection::GetActiveGuest(int role_id) const {
    // `role_type` is the id less 1, hence the 1 added.
    for (const auto& guest : guests_)
        if (!guest->IsFreeGuest() && guest->role_type() + 1 == role_id) return guest;
    return nullptr;
}

// --- Who comes

void RoleCollection::GetMissionGuestIds(std::vector<int>& ids) const {
    ids.clear();
    if (const LevelInfo* level = Level().GetLevelInfo())
        level->GetGuestIds(Level().GetCurLevelPlayProgressType(), ids);
    Events().GetActivityRoleIds(ids);
    // Runs after both sources have been asked, so an unknown id from either is dropped.
    std::erase_if(ids, [](int id) { return !PlayerLists::GetRoleList()->role(id); });
}

void RoleCollection::GetMissionFreeGuestIds(std::vector<int>& ids) const {
    GetMissionGuestIds(ids);
    std::erase_if(ids, [this](int id) { return HasUsedRole(id); });
}

int RoleCollection::GetFreeNewRoleID(const std::vector<int>& ids) {
    for (const int id : ids) {
        RoleInfo* role = PlayerLists::GetRoleList()->role(id);
        if (!role || Utils::ExistVectorElement(came_as_new_, id)) continue;
        RoleClothInfo* cloth = role->GetCurClothInfo();
        // Recorded as it is returned, so a role gets this preference once until ClearGuests.
        // Calling this uses up the turn even if the caller then ignores the id.
        if (role->UseNewRolePriorityNum() || (cloth && cloth->UseNewClothPriorityNum()))
            return came_as_new_.emplace_back(id);
    }
    return 0;
}

int RoleCollection::GetFreeRandomRoleID() const {
    std::vector<int> ids;
    GetMissionFreeGuestIds(ids);
    // If each role is already in use, the draw falls back to the full list, so a level with few
    // roles can show one twice.
    if (ids.empty()) GetMissionGuestIds(ids);
    return AnyOf(ids);
}

GameGuest* RoleCollection::FindRandomGuest(Node* panel) {
    std::vector<int> ids;
    GetMissionFreeGuestIds(ids);
    int id = GetFreeNewRoleID(ids);
    if (id == 0) id = GetFreeRandomRoleID();
    if (id != 0) return ActiveGuest(id, panel);
    LogFault("FindRandomGuest: the level has no guests");
    // No guest will take the panel over, so it is removed here; the caller must expect null.
    if (panel) panel->Remove();
    return nullptr;
}

GameGuest* RoleCollection::ActiveGuest(int role_id, Node* panel) {
    GameGuest* guest = GetFreeGuest();
    // The pool grows beyond its first 8 guests when all are taken.
    if (!guest) guest = AddGuest();
    guest->InitGuest(role_id, panel);
    return guest;
}

bool RoleCollection::RevocationActiveGuest(GameGuest* guest) {
    // Without a role the guest counts as free again, and it stays in the pool.
    if (guest) guest->Clear();
    return guest != nullptr;
}

// --- Figures

void RoleCollection::InitAllGuestsAni() {
    std::vector<int> ids;
    GetMissionGuestIds(ids);
    // The returned figures aren't needed; the call fills `figures_` before the guests come.
    for (const int id : ids) AddGuestAni(id);
}

void RoleCollection::ClearAllGuestsAni() { figures_.clear(); }

Ref<Skeleton> RoleCollection::AddGuestAni(int role_id) {
    const auto [kept, is_new] = figures_.try_emplace(role_id);
    // A role without a figure leaves a null entry, so it isn't tried again until the figures are
    // cleared.
    if (is_new) kept->second = NewFigure(role_id);
    // A figure can have only one parent. If the kept one is in use, a second guest of the same
    // role gets a figure of its own, which isn't kept.
    return kept->second && kept->second->Parent() ? NewFigure(role_id) : kept->second;
}
