/*
 * Answers the upgrade tabs' questions about a whole list by passing each to the chapter's call for
 * foods or for machines, so that the tabs need not tell the two apart. Items are read through
 * operator[], which gives an empty one for an index out of range.
 */
#include "Implementary/Screen/Menu/Map/Chapter/KitchenUpgrade.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"

int KitchenUpgrades::size() const {
    return of_machines_ ? chapter_.GetMachinesNum(true) : chapter_.GetBaseFoodsNum();
}

// The flag `true` has to match the one in size(), so that the index and the count refer to the
// same list of machines.
KitchenUpgrade KitchenUpgrades::operator[](int index) const {
    if (index < 0 || index >= size()) return KitchenUpgrade();
    return of_machines_ ? KitchenUpgrade(nullptr, chapter_.GetMachine(index, true))
                        : KitchenUpgrade(chapter_.GetBaseFood(index));
}

int KitchenUpgrades::IndexOf(int id) const {
    for (int index = 0; index < size(); ++index)
        if (const KitchenUpgrade item = (*this)[index]; item && item.id() == id) return index;
    return -1;
}

int KitchenUpgrades::Needed() const {
    return of_machines_ ? chapter_.GetNeedLevelUpMachineIndex() : chapter_.GetNeedLevelUpBaseFoodIndex();
}

int KitchenUpgrades::Suggested() const {
    if (Needed() >= 0) return Needed();
    return of_machines_ ? chapter_.GetNeedRecommendMachineIndex() : chapter_.GetNeedRecommendBaseFoodIndex();
}

// Foods turn a missing default, -1, into 0. Machines are searched from the end for the last
// unlocked one: with five machines and the first three unlocked, 4 and 3 fail and 2 is returned.
// Index 0 is the fallback and is not tested, so an empty list gives 0 too.
int KitchenUpgrades::First() const {
    if (!of_machines_) return std::max(0, chapter_.GetSelectDefaultBaseFoodsIndex());
    for (int index = size() - 1; index > 0; --index)
        if (const KitchenUpgrade machine = (*this)[index]; machine && machine.IsUnlocked()) return index;
    return 0;
}

int KitchenUpgrades::New() const {
    return of_machines_ ? chapter_.GetUINewMachineIndex() : chapter_.GetUINewBaseFoodIndex();
}
