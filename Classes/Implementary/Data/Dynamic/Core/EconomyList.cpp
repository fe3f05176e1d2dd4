#include "Implementary/Data/Dynamic/Core/EconomyList.h"

#include "Implementary/Builder/Built.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "engine/base/Log.h"

REGISTER_BUILT(EconomyList)

void EconomyList::Reset() { NOT_BUILT("the wallet"); }

void EconomyList::SaveRecordUserEconomy(bool at_once) { NOT_BUILT("the list's records"); }

bool EconomyList::CheckUserGemNeedDiscover(int gems) const {
    return gems != GameRecordManager::SharedGameRecordManager()->GetIntRecord(7);
}
