// Secret texts of the build's configuration, which show that stored records weren't altered. Builds that
// share players' data need the same texts; cmake/Keys.cmake tells where they come from. Never write one to a
// log.
#pragma once

#include <string>
#include <vector>

class RecordKeys {
public:
    // For the records that are encoded alike for every player, such as RecordGuard's own.
    static std::string Sign();
    static std::string Key();

    // Empty: the channel doesn't sign its uploads.
    static std::string SigningValue(const std::string& channel);
    static std::vector<std::string> UploadKeySuffixes();
};
