// Gives progress and money back to players who have lost them. Support publishes a row for each such player,
// which applies once and takes nothing away.
#pragma once

#include <vector>

class LostRecord;

class Recovery {
public:
    void ReadRecoverRecordInfos();
    void SaveRecoverRecordInfos();
    const LostRecord* FindLostRecord();
    const LostRecord* FindLostRecordForEmail();
    bool CheckLostRecord(bool by_email, bool reload);
    void RecoverLostRecord(const LostRecord* row, bool reload);
    void RecoverLostRecordForLevelProgress(const LostRecord* row);

    std::vector<int> recover_record_infos_;  // the versions of the rows that were applied
};
