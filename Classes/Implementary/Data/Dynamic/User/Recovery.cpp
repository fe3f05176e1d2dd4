#include "Implementary/Data/Dynamic/User/Recovery.h"

#include "engine/base/Log.h"

void Recovery::ReadRecoverRecordInfos() { NOT_BUILT("Recovery"); }

void Recovery::SaveRecoverRecordInfos() { NOT_BUILT("Recovery"); }

const LostRecord* Recovery::FindLostRecord() {
    NOT_BUILT("Recovery");
    return {};
}

const LostRecord* Recovery::FindLostRecordForEmail() {
    NOT_BUILT("Recovery");
    return {};
}

bool Recovery::CheckLostRecord(bool by_email, bool reload) {
    NOT_BUILT("Recovery");
    return false;
}

void Recovery::RecoverLostRecord(const LostRecord* row, bool reload) { NOT_BUILT("Recovery"); }

void Recovery::RecoverLostRecordForLevelProgress(const LostRecord* row) { NOT_BUILT("Recovery"); }
