// Bytes as text, in the alphabet that is safe in keys, addresses and JSON ("-" and "_", no padding), and in
// the usual one ("+" and "/", padded with "=").
#pragma once

#include <string>
#include <string_view>

class SafeBase64 {
public:
    // Both append to what `out` holds.
    static bool Encode(std::string_view bytes, std::string& out);
    // Skips blanks and line ends; "=" ends the text. At a character outside the alphabet it returns false,
    // and `out` has the bytes before it.
    static bool Decode(std::string_view text, std::string& out);
};

namespace base64 {

// With `lines`, the text is broken into lines of 76 characters.
std::string base64Encode(std::string_view bytes, bool lines = false);
// Returns an empty text if `text` holds a character outside the alphabet.
std::string base64Decode(std::string_view text);

}  // namespace base64
