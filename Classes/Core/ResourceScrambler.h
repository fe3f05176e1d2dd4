// Hides resource files from curious players: a signature, then the scrambled content. Files without a
// signature are used as they are, so the package may scramble some, all or none.
#pragma once

#include <string>
#include <string_view>

class ResourceScrambler {
public:
    // Returns the content of a scrambled file, and any other unchanged. For Files::SetUnscrambler.
    static std::string signDecode(std::string bytes);
    static std::string signEncode(std::string_view bytes);

    static void encode(std::string& bytes);
    static void decode(std::string& bytes);

    // These four go through base64. encodeForUTF8String gives ASCII characters only.
    static std::string encodeAsText(std::string_view bytes);
    static std::string decodeFromText(std::string text);
    static std::string encodeForUTF8String(std::string_view bytes);
    static std::string decodeForUTF8String(std::string text);
};
