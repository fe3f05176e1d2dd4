// Ties the player to their records in the cloud: whether these were ever posted, and from which device.
#pragma once

#include <cstdint>
#include <string>

class CloudAccount {
public:
    void ReadPostedDatabase();
    void PostDatabase();
    void ResetPostedDatabase();
    void SaveCheckingDatabase();
    bool IsPostedDatabase() const { return is_posted_database_; }

    // The attribution id of this device, or the store's user id on China channels, goes to the cloud with the
    // records. It isn't stored before the records have been compared with the cloud's.
    void ReadAdjustID();
    void SaveAdjustID();
    bool IsSameAdjustUserID(const std::string& id) const;
    void ReadMerrowID();
    void SaveMerrowID();
    bool IsSameMerrowUserID(const std::string& id) const;

    bool is_enable_cloud_records_ = true;  // true on every channel
    int64_t last_cloud_save_secs_ = 0;     // wall clock; 0: nothing was saved in this run

private:
    bool is_posted_database_ = false;
};
