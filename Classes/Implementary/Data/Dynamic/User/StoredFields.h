// Stores and reads records of the player's data. `run` lists a record's fields, see RecordFields.h.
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
