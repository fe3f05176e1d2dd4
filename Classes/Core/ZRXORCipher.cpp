#include "Core/ZRXORCipher.h"

namespace {

// Undoes itself: combining the result with `key` again gives `part`.
std::string Combine(std::string_view part, std::string_view key) {
    std::string combined(part);
    if (key.empty()) return combined;
    for (size_t i = 0; i < combined.size(); ++i) combined[i] ^= key[i % key.size()];
    return combined;
}

}  // namespace

std::string ZRXORCipher::Encrypt(std::string_view data, std::string_view sign, std::string_view key) {
    return Combine(sign, key) + Combine(data, key);
}

bool ZRXORCipher::Verify(std::string_view data, std::string_view sign, std::string_view key) {
    return data.starts_with(Combine(sign, key));
}

std::optional<std::string> ZRXORCipher::Decrypt(std::string_view data, std::string_view sign,
                                                std::string_view key) {
    if (!Verify(data, sign, key)) return {};
    return Combine(data.substr(sign.size()), key);
}
