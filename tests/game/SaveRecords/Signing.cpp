/*
 * Signs a list of save keys with the cloud's answer faked, and checks the two records that signing
 * writes. An answer that doesn't pair its keys with values has to leave the records empty.
 */
#include "Implementary/SaveRecords/RecordSDKSecret.h"

#include "Platform/ChannelInterface.h"
#include "tests/game/SaveRecords/RecordFixture.h"

namespace {

class Signing : public RecordFixture {};

TEST_F(Signing, AnUploadCarriesACodeOfItsKeysAndADigestOfItsValues) {
    HostCalls::Get().Register("Common", "isGooglePlayChannel", [](const auto&) { return Value(true); });
    // Drops the shared channel object, so that the new one is checked against the host answer
    // registered above.
    ChannelInterface::PurgeChannelInterface();
    ChannelInterface::SharedChannelInterface()->InitCheckChannel();
    cloud_.sign_answer =
        R"({"keys": ["start_c", "user_gem_c", "map"], "values": ["12345", "abcdefghijklmnop"]})";
    RecordSDKSecret::SignSDKKeyValueData({"start_c"});
    EXPECT_EQ(cloud_.records["xkx"], Value("1s9f2hrs1-2plnb22-3icqmbsa"));
    EXPECT_EQ(cloud_.records["xsx"], Value("dad14bff769857a0ccc84f0a9021300ae1c4a318"));
    for (const char* answer : {"", "[]", R"({"keys": ["a"]})", R"({"keys": [], "values": ["1"]})"}) {
        // Cleared each time, or the records of an earlier answer would count against this one.
        cloud_.records.clear();
        cloud_.sign_answer = answer;
        RecordSDKSecret::SignSDKKeyValueData({"a"});
        EXPECT_TRUE(cloud_.records.empty()) << answer;
    }
    ChannelInterface::PurgeChannelInterface();
}

}  // namespace
