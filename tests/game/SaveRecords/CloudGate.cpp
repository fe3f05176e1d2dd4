/*
 * Checks which writes reach the fake cloud before any cloud check has been answered: unforced ones
 * stay on the device, forced numbers and texts go up, and a forced number doesn't while the cloud
 * is disabled or uploading is stopped.
 */
#include "tests/game/SaveRecords/RecordFixture.h"

namespace {

class CloudGate : public RecordFixture {
protected:
    std::string Keys() const {
        std::string keys;
        for (const auto& [key, value] : cloud_.records)
            if (key != "gi") keys += key + " ";
        return keys;
    }
};

TEST_F(CloudGate, BeforeTheCheckOnlyForcedNumbersAndTextsPass) {
    Guard().SetCurrentXorKey("u1001");
    Records().SetIntRecord(kGems, 1);
    Records().SetStringRecord(kInfo, "a");
    // Forced by its third argument, a bool still doesn't go up.
    Records().SetBoolRecord(9, true, true);
    EXPECT_EQ(Keys(), "");
    Records().SetIntRecord(kGems, 2, true);
    Records().SetStringRecord(kNotes, "b", true);
    EXPECT_EQ(Keys(), "g gc n ");
    EXPECT_EQ(Guard().GetOstrelRecord(kGems, 0, true), Value(2)) << "both copies are the new ones";

    cloud_.records.clear();
    cloud_.enabled = false;
    Records().SetIntRecord(kGems, 3, true);
    cloud_.enabled = true;
    UserInfo::SharedUserInfo()->is_stop_upload_ = true;
    Records().SetIntRecord(kGems, 4, true);
    EXPECT_EQ(Keys(), "");
}

}  // namespace
