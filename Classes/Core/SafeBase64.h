// Bytes as text, in the alphabet that is safe in keys, addresses and JSON ("-" and "_", nothing at the end),
// and in the usual one ("+" and "/", filled up with "=").
#pragma once

#include <string>
#include <string_view>

class SafeBase64 {
public:
    // Both append to what `out` holds.
    static bool Encode(std::string_view bytes, std::string& out);
    // Skips blanks and line ends; "=" ends the text. False at any other character, with the bytes before it.
    static bool Decode(std::string_view text, std::string& out);
};

namespace base64 {

// With `lines`, a line feed after each 76 characters that others follow.
std::string base64Encode(std::string_view bytes, bool lines = false);
// Empty when the text holds a character that doesn't belong there.
std::string base64Decode(std::string_view text);

}  // namespace base64
