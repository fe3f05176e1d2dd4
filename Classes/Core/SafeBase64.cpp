#include "Core/SafeBase64.h"

namespace {

constexpr std::string_view kSafe = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
constexpr std::string_view kUsual = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";

void Pack(std::string_view bytes, std::string_view alphabet, std::string& out) {
    uint32_t bits = 0;
    int count = 0;
    for (const unsigned char byte : bytes) {
        bits = bits << 8 | byte;
        for (count += 8; count >= 6;) out += alphabet[bits >> (count -= 6) & 63];
    }
    if (count > 0) out += alphabet[bits << (6 - count) & 63];
}

bool Unpack(std::string_view text, std::string_view alphabet, std::string& out) {
    uint32_t bits = 0;
    int count = 0;
    for (const char c : text) {
        if (c == '=') return true;
        if (c == ' ' || c == '\t' || c == '\n' || c == '\r') continue;
        const size_t value = alphabet.find(c);
        if (value == alphabet.npos) return false;
        bits = bits << 6 | static_cast<uint32_t>(value);
        if ((count += 6) >= 8) out += static_cast<char>(bits >> (count -= 8));
    }
    return true;
}

}  // namespace

bool SafeBase64::Encode(std::string_view bytes, std::string& out) {
    Pack(bytes, kSafe, out);
    return true;
}

bool SafeBase64::Decode(std::string_view text, std::string& out) { return Unpack(text, kSafe, out); }

std::string base64::base64Encode(std::string_view bytes, bool lines) {
    std::string text;
    Pack(bytes, kUsual, text);
    text.append((4 - text.size() % 4) % 4, '=');
    if (lines)
        for (size_t at = 76; at < text.size(); at += 77) text.insert(at, 1, '\n');
    return text;
}

std::string base64::base64Decode(std::string_view text) {
    std::string bytes;
    return Unpack(text, kUsual, bytes) ? bytes : std::string();
}
