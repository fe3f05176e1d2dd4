// Records of the player's concerns. Each lists its fields once, see RecordFields.
#pragma once

#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"

template <class Run>
void StoreFields(ERecordId id, Run run, bool at_once = false) {
    GameRecordManager::SharedGameRecordManager()->SetStringRecord(id, RecordFields::Write(run), at_once);
}

// Fields that the record lacks keep their values.
template <class Run>
void ReadFields(ERecordId id, Run run) {
    RecordFields fields(GameRecordManager::SharedGameRecordManager()->GetStringRecord(id));
    run(fields);
}
