/*
 * Splits bracketed texts into lists, rows and planes of strings or numbers, and joins them again.
 * The readers take their signs as optional arguments and return whether they found any items; the
 * writers use the default signs.
 */
#include "Shared/Tools/UtilsRecord.h"

using Texts = std::vector<std::string>;
using Ints = std::vector<int>;

TEST(UtilsRecord, ReadsWhatStandsBetweenTheSigns) {
    struct Case {
        const char* text;
        Texts items;  // empty: the reader returns false
    };
    // Text behind the closing sign is ignored and a missing closing sign is accepted, but the text
    // must begin with the opening sign. Spaces belong to the items, and a lone comma separates two
    // empty ones.
    for (const Case& c : std::vector<Case>{{"{a,b}tail", {"a", "b"}},
                                           {"{a, b}", {"a", " b"}},
                                           {"{a,}", {"a", ""}},
                                           {"{,}", {"", ""}},
                                           {"{a", {"a"}},
                                           {"", {}},
                                           {"{}", {}},
                                           {"null", {}},
                                           {" {a}", {}},
                                           {"[a]", {}}}) {
        // The reader appends, so an item put in beforehand must still be first; it is removed
        // before the comparison.
        Texts items = {"before"};
        EXPECT_EQ(Utils::SplitString(c.text, items), !c.items.empty()) << c.text;
        items.erase(items.begin());
        EXPECT_EQ(items, c.items) << c.text;
    }
}

TEST(UtilsRecord, NumbersAreReadAsFarAsTheyGo) {
    Ints ints;
    std::string seen;
    EXPECT_TRUE(
        Utils::SplitStringToInt("{1, 2,,x,7.9}tail", ints, "{", "}", ",",
                                [&](int i, const std::string& item) { seen += char('0' + i) + item; }));
    // Leading spaces are skipped, an empty or unreadable item counts as 0 and still takes its
    // place, and 7.9 is read up to the dot.
    EXPECT_EQ(ints, (Ints{1, 2, 0, 0, 7}));
    EXPECT_EQ(seen, "011 223x47.9") << "the callback sees the raw text";

    EXPECT_EQ(Utils::ToInt("+5"), 5);
    EXPECT_EQ(Utils::ToInt("-"), 0);
    // Values beyond the range of int stop at its limits instead of wrapping.
    EXPECT_EQ(Utils::ToInt("99999999999"), 2147483647);
    EXPECT_EQ(Utils::ToInt("-99999999999"), -2147483648);

    std::vector<float> floats;
    Utils::SplitStringToFloat("{1.5,-2e3,,.5x}", floats);
    EXPECT_EQ(floats, (std::vector<float>{1.5f, -2000, 0, 0.5f}));
}

TEST(UtilsRecord, RowsAndPlanesComeBack) {
    Utils::Rows<std::string> rows;
    EXPECT_TRUE(Utils::SplitString2d("[{}.{c}]", rows));
    // An empty row inside the list is kept, so the positions of later rows stay right.
    EXPECT_EQ(rows, (Utils::Rows<std::string>{{}, {"c"}}));
    // A failed read leaves the rows as they were, which the next check relies on.
    EXPECT_FALSE(Utils::SplitString2d("[]", rows));
    EXPECT_EQ(Utils::ToStringFromString2dArray(rows), "[{}.{c}]");
    EXPECT_EQ(Utils::ToStringFromString2dArray({}), "[]");

    Utils::Rows<int> numbers;
    // The signs are, in order, the outer pair, the one between rows, the pair around a row and the
    // one between items.
    EXPECT_TRUE(Utils::SplitStringTo2dInt("[<1^-2>*<3>]", numbers, "[", "]", "*", "<", ">", "^"));
    EXPECT_EQ(Utils::ToStringFromInt2dArray(numbers), "[{1,-2}.{3}]");

    const std::string planes = "[{(1;2),(3;4)}.{(5;6)}]";
    Utils::Planes<int> read;
    EXPECT_TRUE(Utils::SplitStringTo3dInt(planes, read));
    EXPECT_EQ(read, (Utils::Planes<int>{{{1, 2}, {3, 4}}, {{5, 6}}}));
    EXPECT_EQ(Utils::ToStringFromInt3dArray(read), planes);
}

TEST(UtilsRecord, FloatsKeepSixDigits) {
    EXPECT_EQ(Utils::ToStringFromFloatArray({1.5f, 2, 1234567, 0.00001f}), "{1.5,2,1.23457e+06,1e-05}");
    // The seventh digit was lost in writing: 1234567 comes back as 1234570.
    EXPECT_EQ(Utils::ToFloat("1.23457e+06"), 1234570);
}
