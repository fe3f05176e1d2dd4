/*
 * Fixes the order in a stored list's life: empty it, mark it as loaded, then let the subclass
 * load. Writes pass only while the mark is set.
 */
#include "Implementary/Data/Dynamic/Core/StoredList.h"

#include "Core/Shortcuts.h"
#include "Implementary/SaveRecords/GameRecordManager.h"

void StoredList::Initialize() {
    Clear();
    // Set before Load, so that a subclass can already store something while it loads.
    is_loaded_ = true;
    Load();
}

void StoredList::Clear() {
    // Reset before Forget, so that emptying the list can't overwrite the record.
    is_loaded_ = false;
    Forget();
}

std::string StoredList::Stored(ERecordId record) { return Records().GetStringRecord(record); }

void StoredList::Store(ERecordId record, const std::string& text, bool at_once) const {
    if (is_loaded_) Records().SetStringRecord(record, text, at_once);
}
