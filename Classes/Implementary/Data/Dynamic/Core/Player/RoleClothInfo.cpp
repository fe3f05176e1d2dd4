#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"

#include "engine/base/Log.h"

bool RoleClothInfo::IsShowCloth() const {
    NOT_BUILT("the player's clothes");
    return false;
}
bool RoleClothInfo::is_new() const {
    NOT_BUILT("the player's clothes");
    return false;
}
void RoleClothInfo::SetClothRedMark(bool is_new) { NOT_BUILT("the player's clothes"); }
void RoleClothInfo::AddClothChips(int chips) { NOT_BUILT("the player's clothes"); }
