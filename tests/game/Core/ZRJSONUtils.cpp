/*
 * Checks the way between JSON texts and value maps or vectors, and the getters that read single
 * members. Round trips show what is changed or dropped on the way, and broken, endlessly nested or
 * wrongly typed input must end in an empty result or a fallback.
 */
#include "Core/ZRJSONUtils.h"

#include "Core/JSONUtil.h"
#include "Core/ValueMapUtils.h"

namespace {

std::string ThereAndBack(const std::string& text) {
    return ZRJSONUtils::ValueMapToJSONString(ZRJSONUtils::JSONStringToValueMap(text));
}

}  // namespace

TEST(ZRJSONUtils, MapsComeBackAsTheyWent) {
    // Above 2^24 a float holds only even numbers, so it would turn this one into 20000000.
    EXPECT_EQ(ThereAndBack(R"({"c":20000001})"), R"({"c":20000001})") << "more than a float holds";
    // Nulls are dropped from maps and vectors alike, and 0.1 shows the rounding of a float.
    EXPECT_EQ(ThereAndBack(R"({"a":{"b":[true,"x",null,-2]},"f":0.1,"n":null})"),
              R"({"a":{"b":[true,"x",-2]},"f":0.10000000149011612})");
    // Of two equal names the last one wins.
    EXPECT_EQ(ThereAndBack(R"({"a":1,"a":2})"), R"({"a":2})");
    EXPECT_EQ(ThereAndBack(R"({"big":4294967295000})"), R"({"big":4294967295000})");
}

TEST(ZRJSONUtils, NamesOfNumberedMapsDependOnTheirPlace) {
    const Value numbered(Value::IntMap{{7, "x"}});
    EXPECT_EQ(ZRJSONUtils::ValueMapToJSONString({{"k", numbered}}), R"({"k":{"7, ":"x"}})");
    EXPECT_EQ(ZRJSONUtils::ValueVectorToJSONString({numbered}), R"([{"7":"x"}])");
}

TEST(ZRJSONUtils, EndlessNestingIsRefusedButBracketsInTextsAreNot) {
    // Deep enough to exhaust the stack of a parser that calls itself for each bracket.
    const std::string open(200000, '[');
    EXPECT_TRUE(ZRJSONUtils::JSONStringToValueVector(open + std::string(open.size(), ']')).empty());
    // The text begins with an escaped quote. A count of brackets that took it for the end of the
    // text would refuse this harmless vector.
    EXPECT_EQ(ZRJSONUtils::JSONStringToValueVector(R"(["\")" + open + R"("])").size(), 1u);
}

TEST(ZRJSONUtils, BrokenTextsAndOtherKindsAreEmpty) {
    // "[]" and "5" are valid JSON but no objects; the others are empty, unfinished or followed by
    // something else.
    for (const char* text : {"", "[]", "5", "{", "{\"a\":1,}", "{} x"}) {
        EXPECT_TRUE(ZRJSONUtils::JSONStringToValueMap(text).empty()) << text;
        EXPECT_FALSE(ZRJSONUtils::CreateDocumentForObjectWithString(text)) << text;
    }
    EXPECT_EQ(ZRJSONUtils::JSONStringToValueVector("[1,null,2]"), (ValueVector{1.0, 2.0}));
    EXPECT_TRUE(ZRJSONUtils::JSONStringToValueVector("{}").empty());
    EXPECT_FALSE(ZRJSONUtils::CreateDocumentForObject("no such file"));
    EXPECT_EQ(ZRJSONUtils::ValueVectorToJSONString({1 / 0.0, 1}), "[1]") << "JSON knows no infinity";
}

TEST(ZRJSONUtils, GettersAnswerOnlyTheirKind) {
    const auto object = ZRJSONUtils::CreateDocumentForObjectWithString(
        R"({"t":"x","n":1,"d":1.5,"yes":true,"list":"{3,4,5}"})");
    ASSERT_TRUE(object);
    EXPECT_EQ(ZRJSONUtils::GetString(*object, "t", "-"), "x");
    EXPECT_EQ(ZRJSONUtils::GetString(*object, "n", "-"), "-");
    EXPECT_EQ(ZRJSONUtils::GetInt(*object, "n", 9), 1);
    EXPECT_EQ(ZRJSONUtils::GetInt(*object, "t", 9), 9);
    EXPECT_TRUE(ZRJSONUtils::GetBool(*object, "yes", false));
    // A number gives false here, not the default of true; the default is for missing names, as the
    // next line shows.
    EXPECT_FALSE(ZRJSONUtils::GetBool(*object, "n", true));
    EXPECT_TRUE(ZRJSONUtils::GetBool(*object, "none", true));
    EXPECT_FLOAT_EQ(JSONUtil::GetFloat(*object, "d", 0), 1.5f);
    EXPECT_EQ(JSONUtil::GetDouble(*object, "n", 0), 1);
    std::vector<int> numbers = {2};
    ZRJSONUtils::ParseIntegersWithString(*object, "list", numbers);
    // The numbers are appended, so the 2 that was there stays in front.
    EXPECT_EQ(numbers, (std::vector<int>{2, 3, 4, 5}));
}

TEST(ValueMapUtils, ConvertsOrFallsBack) {
    const Value::Map map = {{"n", "12"}, {"b", 1.0}};
    // Unlike the JSON getters above, this one converts: the text "12" becomes a number.
    EXPECT_EQ(ValueMapUtils::GetIntValue(map, "n", 0), 12);
    EXPECT_TRUE(ValueMapUtils::GetBoolValue(map, "b", false));
    EXPECT_EQ(ValueMapUtils::GetStringValue(map, "x", "default"), "default");
}
