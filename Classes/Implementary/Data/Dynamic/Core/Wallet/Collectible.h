// The role, cloth, head or head frame that a reward unlocks. Create a new one for each use: it points into
// lists that are replaced when another save is loaded.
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
    // `source` is reported to the growth engine. With `wears`, the role becomes the player's figure and wears
    // the unlocked clothes.
    void Unlock(int source, bool wears) const;

    // --- How it looks
    bool is_head() const { return head_ != nullptr; }
    bool is_frame() const { return frame_ != nullptr; }
    int role_id() const;  // for clothes, the role that wears them; 0: no role
    int cloth_index() const;
    int icon_id() const;
    EStringId kind_name() const;

private:
    RoleInfo* role_ = nullptr;  // if `cloth_` is set, the role that wears it
    RoleClothInfo* cloth_ = nullptr;
    HeadInfo* head_ = nullptr;
    HeadFrameInfo* frame_ = nullptr;
};
