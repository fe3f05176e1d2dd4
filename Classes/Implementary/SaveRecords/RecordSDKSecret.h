// Signs the records that are uploaded to the cloud: adds a code of their keys and a digest of their values.
#pragma once

#include <string>
#include <vector>

class RecordSDKSecret {
public:
    // Adds a signature of the keys and one of the values to the records to upload. The cloud decides which of
    // `keys` it wants signed; nothing happens when it names none, or on a channel that doesn't sign.
    static void SignSDKKeyValueData(const std::vector<std::string>& keys);

    static std::string KeyCode(const std::vector<std::string>& keys);
    static std::string ValueDigest(const std::vector<std::string>& values, const std::string& signing_value);
};
