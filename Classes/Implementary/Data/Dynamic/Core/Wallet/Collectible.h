// The role, cloth, head or head frame that a reward unlocks. Create it anew for each use: it points into
// lists that another save replaces.
#pragma once

#include "Core/Ids.h"

class HeadFrameInfo;
class HeadInfo;
class RoleClothInfo;
class RoleInfo;
class StaticReward;

class Collectible {
public:
    explicit Collectible(const StaticReward& reward);

    bool Exists() const { return role_ || cloth_ || head_ || frame_; }
    bool IsOwned() const;
    // `source` is reported to the growth engine. `wears`: the role stands for the player from now on, and
    // puts on the unlocked clothes.
    void Unlock(int source, bool wears) const;

    // --- How it looks
    bool is_head() const { return head_ != nullptr; }
    bool is_frame() const { return frame_ != nullptr; }
    int role_id() const;  // for clothes, the role that wears them; 0: no role
    int cloth_index() const;
    int icon_id() const;
    EStringId kind_name() const;

private:
    RoleInfo* role_ = nullptr;  // with a cloth: who wears it
    RoleClothInfo* cloth_ = nullptr;
    HeadInfo* head_ = nullptr;
    HeadFrameInfo* frame_ = nullptr;
};
