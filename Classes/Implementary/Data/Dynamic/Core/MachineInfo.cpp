/*
 * Answers each call with a constant, after passing a label to NOT_BUILT. There is no static row
 * and no shop item, the level is 1, costs and ids are 0, and yes-or-no questions get false.
 * Arguments aren't read and nothing is stored, so the order of calls makes no difference.
 */
#include "Implementary/Data/Dynamic/Core/MachineInfo.h"

#include "engine/base/Log.h"

const StaticMachine* MachineInfo::static_machine() const {
    NOT_BUILT("kitchen machines");
    return nullptr;
}

// Stays 1 after SetCurPartyLevel, which stores nothing.
int MachineInfo::level() const {
    NOT_BUILT("kitchen machines");
    return 1;
}

bool MachineInfo::is_level_up_free() const {
    NOT_BUILT("kitchen machines");
    return false;
}

// False here together with CanLevelUp, so a machine that can't level up isn't thereby at its top
// level.
bool MachineInfo::IsLevelMax() const {
    NOT_BUILT("kitchen machines");
    return false;
}

bool MachineInfo::IsPassConditionLevel() const {
    NOT_BUILT("kitchen machines");
    return false;
}

bool MachineInfo::CanLevelUp() const {
    NOT_BUILT("kitchen machines");
    return false;
}

bool MachineInfo::CheckUiNew() const {
    NOT_BUILT("kitchen machines");
    return false;
}

bool MachineInfo::CheckCondition(int level, int count) const {
    NOT_BUILT("kitchen machines");
    return false;
}

bool MachineInfo::IsCurShopItemLess(const ShopItemInfo* item) const {
    NOT_BUILT("kitchen machines");
    return false;
}

bool MachineInfo::IsCurShopItemLessLv(int level) const {
    NOT_BUILT("kitchen machines");
    return false;
}

int MachineInfo::GetNextCoinCost() const {
    NOT_BUILT("kitchen machines");
    return 0;
}

ShopItemInfo* MachineInfo::GetNextShopItem() const {
    NOT_BUILT("kitchen machines");
    return nullptr;
}

// The result is 0 for an empty list as well as a filled one, whatever `apply` is.
int MachineInfo::FindShopItemID(const std::vector<int>& ids, bool apply) {
    NOT_BUILT("kitchen machines");
    return 0;
}

void MachineInfo::SetCurPartyLevel(int level) { NOT_BUILT("kitchen machines"); }

void MachineInfo::ResetCurPartyLevel() { NOT_BUILT("kitchen machines"); }
