/*
 * Checks encoders against their decoders: bytes are hidden or turned into text and must come back
 * unchanged. Fixed examples pin the text itself, and faulty input shows what is left when decoding
 * fails. AllBytes makes the input for the round trips.
 */
#include "Core/QNMath.h"
#include "Core/ResourceScrambler.h"
#include "Core/SafeBase64.h"
#include "Core/ZRXORCipher.h"

namespace {

std::string AllBytes(int count) {
    std::string bytes;
    // The cast keeps the low eight bits. As 37 is odd, 256 steps in a row give 256 different
    // bytes, so a count of 300 covers every byte value.
    for (int i = 0; i < count; ++i) bytes += static_cast<char>(i * 37);
    return bytes;
}

std::string Decoded(std::string_view text, bool expected = true) {
    std::string bytes;
    EXPECT_EQ(SafeBase64::Decode(text, bytes), expected) << text;
    return bytes;
}

}  // namespace

TEST(SafeBase64, TurnsBytesIntoSafeText) {
    std::string text = "in front ";
    SafeBase64::Encode("\xfb\xff\xfe?", text);
    // Encode appends, and leaves out the padding: plain Base64 would give "+//+Pw==".
    EXPECT_EQ(text, "in front -__-Pw");
    EXPECT_EQ(Decoded("-_ _-\nPw==ignored"), "\xfb\xff\xfe?");
    EXPECT_EQ(Decoded("TWFu+", false), "Man") << "the bytes before the fault stay";
    // Steps of 7 leave the remainders 0, 1 and 2 by 3 in turn, so each length of the last group
    // occurs.
    for (int size = 0; size < 300; size += 7) {
        std::string safe;
        SafeBase64::Encode(AllBytes(size), safe);
        EXPECT_EQ(Decoded(safe), AllBytes(size));
        EXPECT_EQ(base64::base64Decode(base64::base64Encode(AllBytes(size), true)), AllBytes(size));
    }
    EXPECT_EQ(base64::base64Encode("M"), "TQ==");
    // 58 bytes make 80 characters, so the line breaks after 76.
    EXPECT_EQ(base64::base64Encode(AllBytes(58), true).find('\n'), 76u);
    EXPECT_EQ(base64::base64Decode("TWFu-"), "");
}

TEST(QNMath, NumberBases) {
    EXPECT_EQ(QNMath::Base36ToDecimal("zz"), 1295);
    // The capital adds nothing; as a digit of 35 it would make 1269.
    EXPECT_EQ(QNMath::Base36ToDecimal("Z9"), 9);
    EXPECT_EQ(QNMath::Base36ToDecimal(""), 0);
    // For example 1295 = 1 * 841 + 15 * 29 + 19, and the digits 15 and 19 are written f and j.
    for (const auto& [number, text] :
         std::map<uint64_t, std::string>{{0, "0"}, {28, "s"}, {29, "10"}, {841, "100"}, {1295, "1fj"}})
        EXPECT_EQ(QNMath::DecimalToBase29(number), text);
    EXPECT_EQ(QNMath::DecimalToBase29(~0ull).size(), 14u);
}

TEST(ZRXORCipher, OnlyTheSameSignAndKeyOpen) {
    const std::string data = AllBytes(100), hidden = ZRXORCipher::Encrypt(data, "sign", "key");
    EXPECT_EQ(hidden.size(), 104u);
    EXPECT_EQ(ZRXORCipher::Decrypt(hidden, "sign", "key"), data);
    EXPECT_FALSE(ZRXORCipher::Decrypt(hidden, "sign", "other"));
    EXPECT_FALSE(ZRXORCipher::Decrypt("si", "sign", "key"));
    // Empty data is a success with an empty result, unlike the failures above, which hold no
    // value.
    EXPECT_EQ(ZRXORCipher::Decrypt(ZRXORCipher::Encrypt("", "sign", "key"), "sign", "key"), "");
}

TEST(ResourceScrambler, OpensWhatItHidAndNothingElse) {
    const std::string bytes = AllBytes(300);
    EXPECT_EQ(ResourceScrambler::signDecode(ResourceScrambler::signEncode(bytes)), bytes);
    EXPECT_EQ(ResourceScrambler::signDecode(ResourceScrambler::signEncode("")), "");
    // Bytes that signEncode didn't make come back as they are.
    EXPECT_EQ(ResourceScrambler::signDecode(bytes), bytes);
    EXPECT_EQ(ResourceScrambler::decodeFromText(ResourceScrambler::encodeAsText(bytes)), bytes);
    const std::string text = ResourceScrambler::encodeForUTF8String(bytes);
    EXPECT_TRUE(std::all_of(text.begin(), text.end(), [](char c) { return c >= ' '; })) << text;
    EXPECT_EQ(ResourceScrambler::decodeForUTF8String(text), bytes);
}
