/*
 * Answers questions about one base food with fixed results: the methods pass "base foods" to
 * NOT_BUILT and, where they have a result, return a constant whatever the arguments. They read and
 * change no state, so their order doesn't matter.
 */
#include "Implementary/Data/Dynamic/Core/BaseFoodInfo.h"

#include "engine/base/Log.h"

const StaticBaseFood* BaseFoodInfo::static_basefood() const {
    NOT_BUILT("base foods");
    return nullptr;
}

// The level is 1 while IsLevelMax and CanLevelUp are both false, so a caller can't take either
// flag as the opposite of the other.
int BaseFoodInfo::level() const {
    NOT_BUILT("base foods");
    return 1;
}

bool BaseFoodInfo::is_level_up_free() const {
    NOT_BUILT("base foods");
    return false;
}

bool BaseFoodInfo::IsLevelMax() const {
    NOT_BUILT("base foods");
    return false;
}

bool BaseFoodInfo::IsPassConditionLevel() const {
    NOT_BUILT("base foods");
    return false;
}

bool BaseFoodInfo::CanLevelUp() const {
    NOT_BUILT("base foods");
    return false;
}

bool BaseFoodInfo::CheckUiNew() const {
    NOT_BUILT("base foods");
    return false;
}

bool BaseFoodInfo::CheckCondition(int level, int count) const {
    NOT_BUILT("base foods");
    return false;
}

bool BaseFoodInfo::IsCurShopItemLess(const ShopItemInfo* item) const {
    NOT_BUILT("base foods");
    return false;
}

int BaseFoodInfo::GetNextCoinCost() const {
    NOT_BUILT("base foods");
    return 0;
}

int BaseFoodInfo::GetNextAttrubutionDiff() const {
    NOT_BUILT("base foods");
    return 0;
}

// The result is null, so callers have to test it before they read the item.
ShopItemInfo* BaseFoodInfo::GetNextShopItem() const {
    NOT_BUILT("base foods");
    return nullptr;
}

int BaseFoodInfo::FindShopItemID(const std::vector<int>& ids, bool apply) {
    NOT_BUILT("base foods");
    return 0;
}

void BaseFoodInfo::SetCurPartyLevel(int level) { NOT_BUILT("base foods"); }

void BaseFoodInfo::ResetCurPartyLevel() { NOT_BUILT("base foods"); }
