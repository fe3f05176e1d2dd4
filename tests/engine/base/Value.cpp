/*
 * Checks how a Value converts between numbers and text, and what it answers for numbers out of
 * range and missing keys.
 */
#include "engine/base/Value.h"

TEST(Value, ConvertsBetweenNumbersAndText) {
    EXPECT_EQ(Value("12.7").AsInt(), 12);
    EXPECT_EQ(Value(1e12).AsInt(), 2147483647) << "out of range is held, not undefined";
    // An unsigned number wraps instead of being held: 4000000000 - 4294967296 = -294967296.
    EXPECT_EQ(Value(4000000000u).AsInt(), -294967296);
    EXPECT_EQ(Value(0.1f).AsText(), "0.1");
    EXPECT_TRUE(Value("true").AsBool());
    EXPECT_FALSE(Value("0").AsBool());
    const Value map(Value::Map{{"a", 1}, {"list", Value::List{"x", 2}}});
    EXPECT_EQ(map["a"].AsInt(), 1);
    EXPECT_TRUE(map["b"].IsNone());
    EXPECT_EQ(map["list"].AsList()[1].AsInt(), 2);
}
