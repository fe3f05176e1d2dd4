// Scrambles the values of guarded records: a sign text that tells whose value it is, then the data, both
// combined with the key byte by byte. It hides values from curious players, no more.
#pragma once

#include <optional>
#include <string>
#include <string_view>

class ZRXORCipher {
public:
    static std::string Encrypt(std::string_view data, std::string_view sign, std::string_view key);
    // None when the data doesn't begin with this sign under this key.
    static std::optional<std::string> Decrypt(std::string_view data, std::string_view sign,
                                              std::string_view key);
    static bool Verify(std::string_view data, std::string_view sign, std::string_view key);
};
