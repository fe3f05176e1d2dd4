// Texts of the build's configuration that show stored records untouched. Every build that shares players'
// data has the same ones; cmake/Keys.cmake tells where they come from. Never write one to a log.
#pragma once

#include <string>
#include <vector>

class RecordKeys {
public:
    // Of the records whose code doesn't depend on the player, the guard's own among them.
    static std::string Sign();
    static std::string Key();

    // Empty: the channel doesn't sign its uploads.
    static std::string SigningValue(const std::string& channel);
    static std::vector<std::string> UploadKeySuffixes();
};
