// Scrambles the values of guarded records: a sign text that tells whose value it is, then the data, both
// combined with the key byte by byte. It hides values from curious players, no more.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class ZRXORCipher {
public:
    static std::string Encrypt(std::string_view data, std::string_view sign, std::string_view key);
    // Empty if `data` wasn't encrypted with this sign and key.
    static std::optional<std::string> Decrypt(std::string_view data, std::string_view sign,
                                              std::string_view key);
    static bool Verify(std::string_view data, std::string_view sign, std::string_view key);
};
