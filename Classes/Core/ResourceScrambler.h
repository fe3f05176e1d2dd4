// Hides resource files from curious players: a signature, then the scrambled content. What has no signature
// is used as it is, so packing the resources is free to scramble some, all or none of them.
#pragma once

#include <string>
#include <string_view>

class ResourceScrambler {
public:
    // The content of a scrambled file; any other comes back unchanged. Goes with Files::SetUnscrambler.
    static std::string signDecode(std::string bytes);
    static std::string signEncode(std::string_view bytes);

    static void encode(std::string& bytes);
    static void decode(std::string& bytes);

    // By way of base64. The second pair yields text of plain characters only.
    static std::string encodeAsText(std::string_view bytes);
    static std::string decodeFromText(std::string text);
    static std::string encodeForUTF8String(std::string_view bytes);
    static std::string decodeForUTF8String(std::string text);
};
