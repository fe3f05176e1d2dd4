/*
 * Encodes a text as the letter C, a digest of 32 characters and a Base64 body that holds the
 * encrypted value. Decoding goes the other way and compares the digest first, so a damaged body is
 * never decrypted.
 */
#include "Implementary/SaveRecords/RecordCipher.h"

#include "Core/SafeBase64.h"
#include "Core/ZRXORCipher.h"
#include "engine/base/Files.h"

namespace {

constexpr size_t kMarker = 1, kDigest = 32, kHead = kMarker + kDigest;

// The digest and the encrypted value both include the text's final NUL.
std::string_view WithEnd(const std::string& text) { return {text.c_str(), text.size() + 1}; }

}  // namespace

std::string RecordCipher::EncodeString(const std::string& value, const std::string& sign,
                                       const std::string& key) {
    if (value.empty()) return {};
    std::string body;
    SafeBase64::Encode(ZRXORCipher::Encrypt(WithEnd(value), sign, key), body);
    return "C" + Md5Hex(WithEnd(body)) + body;
}

std::optional<std::string> RecordCipher::DecodeString(const std::string& text, const std::string& sign,
                                                      const std::string& key) {
    if (text.empty()) return text;
    if (!IsEncoded(text)) return {};
    std::string bytes;
    if (!SafeBase64::Decode(std::string_view(text).substr(kHead), bytes)) return {};
    std::optional<std::string> value = ZRXORCipher::Decrypt(bytes, sign, key);
    // Drops the NUL that WithEnd() added. If nothing but NULs is left, npos + 1 is 0 and the value
    // becomes empty.
    if (value) value->erase(value->find_last_not_of('\0') + 1);
    return value;
}

bool RecordCipher::IsEncoded(const std::string& text) {
    if (text.size() <= kHead) return false;
    return Md5Hex(WithEnd(text.substr(kHead))) == text.substr(kMarker, kDigest);
}
