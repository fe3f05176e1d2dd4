// What ties the player to the records in the cloud: whether they were ever posted, and from which device.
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
    // records. It is written only once they are checked.
    void ReadAdjustID();
    void SaveAdjustID();
    bool IsSameAdjustUserID(const std::string& id) const;
    void ReadMerrowID();
    void SaveMerrowID();
    bool IsSameMerrowUserID(const std::string& id) const;

    bool is_enable_cloud_records_ = true;  // by channel
    int64_t last_cloud_save_secs_ = 0;     // wall clock; 0: not in this run

private:
    bool is_posted_database_ = false;
};
