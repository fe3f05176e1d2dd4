// What the player has of one piece of clothing.
#pragma once

#include "engine/base/Object.h"

class StaticCloth;

class RoleClothInfo : public Object {
public:
    const StaticCloth* static_cloth() const { return static_cloth_; }

    bool IsShowCloth() const;  // released
    bool is_new() const;       // not looked at yet
    void SetClothRedMark(bool is_new);
    void AddClothChips(int chips);

private:
    const StaticCloth* static_cloth_ = nullptr;
};
