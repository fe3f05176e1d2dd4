// The guests of the running level: chooses who comes for each order, and keeps one figure for each role.
#pragma once

#include <map>
#include <vector>

#include "engine/base/Object.h"

class GameGuest;
class Node;
class Skeleton;

class RoleCollection : public Object {
public:
    RoleCollection();
    ~RoleCollection() override;

    // --- The pool of guests; it grows when all are in use
    void EnterLevel();
    void ExitLevel() { ClearGuests(); }
    void ClearGuests();
    void ResetGameRoles();
    GameGuest* AddGuest();
    bool RemoveGuest(GameGuest* guest);
    GameGuest* GetFreeGuest() const;
    GameGuest* GetActiveGuest(int role_id) const;
    bool HasUsedRole(int role_id) const { return GetActiveGuest(role_id) != nullptr; }

    // --- Who comes: a new role or one in new clothes first, else any that isn't in use, else any
    GameGuest* FindRandomGuest(Node* panel);  // null: the level has no roles
    GameGuest* ActiveGuest(int role_id, Node* panel);
    bool RevocationActiveGuest(GameGuest* guest);
    bool RevocationActiveGuest(int role_id) { return RevocationActiveGuest(GetActiveGuest(role_id)); }
    void GetMissionGuestIds(std::vector<int>& ids) const;
    void GetMissionFreeGuestIds(std::vector<int>& ids) const;
    // Finds a role that is new or in new clothes, and uses up one of the times that it comes first. 0: none.
    int GetFreeNewRoleID(const std::vector<int>& ids);
    int GetFreeRandomRoleID() const;

    // --- Figures
    void InitAllGuestsAni();
    void ClearAllGuestsAni();
    Ref<Skeleton> AddGuestAni(int role_id);  // the kept figure, or another while that is on the screen

private:
    std::vector<Ref<GameGuest>> guests_;
    std::map<int, Ref<Skeleton>> figures_;
    std::vector<int> came_as_new_;  // in this level
};
