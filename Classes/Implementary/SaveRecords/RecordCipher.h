// The form of guarded texts: scrambled, with a digest in front that shows a change made by hand. It stops
// casual edits and proves nothing, since whoever reads this can make the digest too.
#pragma once

#include <optional>
#include <string>

class RecordCipher {
public:
    // An empty value stays empty.
    static std::string EncodeString(const std::string& value, const std::string& sign,
                                    const std::string& key);
    // Empty: `text` is damaged, or was encoded with another sign or key. A key that differs only after the
    // sign's length isn't noticed, and the result is rubbish. So never try one key after another: each
    // archive names its own key.
    static std::optional<std::string> DecodeString(const std::string& text, const std::string& sign,
                                                   const std::string& key);
    static bool IsEncoded(const std::string& text);  // with whatever sign and key
};
