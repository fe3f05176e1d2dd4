#include "Core/ResourceScrambler.h"

#include "Core/SafeBase64.h"

namespace {

constexpr std::string_view kSignature = "LARDERFELL1";

// Swaps the halves of the byte and flips some bits, so neither text nor runs of zeros stay readable.
char Scramble(unsigned char c) { return static_cast<char>((c << 4 | c >> 4) ^ 0xA7); }
char Unscramble(unsigned char c) {
    c ^= 0xA7;
    return static_cast<char>(c << 4 | c >> 4);
}
// Its own inverse; turns base64 into characters from 32 to 127.
char ScrambleText(char c) { return static_cast<char>(c ^ 0x15); }

template <class Change>
std::string Changed(std::string bytes, Change change) {
    for (char& c : bytes) c = change(c);
    return bytes;
}

}  // namespace

std::string ResourceScrambler::signDecode(std::string bytes) {
    if (!bytes.starts_with(kSignature)) return bytes;
    return Changed(bytes.substr(kSignature.size()), Unscramble);
}

std::string ResourceScrambler::signEncode(std::string_view bytes) {
    return std::string(kSignature) + Changed(std::string(bytes), Scramble);
}

void ResourceScrambler::encode(std::string& bytes) { bytes = Changed(std::move(bytes), Scramble); }
void ResourceScrambler::decode(std::string& bytes) { bytes = Changed(std::move(bytes), Unscramble); }

std::string ResourceScrambler::encodeAsText(std::string_view bytes) {
    return Changed(base64::base64Encode(bytes), Scramble);
}

std::string ResourceScrambler::decodeFromText(std::string text) {
    return base64::base64Decode(Changed(std::move(text), Unscramble));
}

std::string ResourceScrambler::encodeForUTF8String(std::string_view bytes) {
    return Changed(base64::base64Encode(bytes), ScrambleText);
}

std::string ResourceScrambler::decodeForUTF8String(std::string text) {
    return base64::base64Decode(Changed(std::move(text), ScrambleText));
}
