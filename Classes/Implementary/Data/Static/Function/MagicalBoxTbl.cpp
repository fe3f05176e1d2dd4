/*
 * Reads a step's rewards and finds the first step with a negative clown rate; as 0 stands for
 * none, such a step can't use 0 as its id.
 */
#include "Implementary/Data/Static/Function/MagicalBoxTbl.h"

#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(MagicalBoxTbl)

int MagicalBox::getRewardIdByIndex(int index) const {
    return EntryAt(reward_ids(), index, "MagicalBox getRewardIdByIndex");
}

int MagicalBoxTbl::getBeginAddRateIndex() const {
    for (const auto& [id, box] : rows())
        if (box->clown_rate() < 0) return id;
    return 0;
}
