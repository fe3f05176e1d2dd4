/*
 * Checks text helpers for trimming, replacing, filling placeholders and picking fields. Some
 * return a new text and others change the one they are given.
 */
#include "Shared/Tools/UtilsText.h"

using namespace Utils;

TEST(UtilsText, WhiteSpaceGoes) {
    std::string text = " a\t b ";
    EXPECT_EQ(trim_all(text), "a\t b");
    EXPECT_EQ(trim_end(text), " a\t b");
    EXPECT_EQ(trim_all(" \n") + trim_end(" \n"), "");
    // Unlike the two above, this changes the text itself and removes white space inside it too.
    trim(text);
    EXPECT_EQ(text, "ab");
}

TEST(UtilsText, ReplacesAgainOrOnce) {
    std::string text = "aab", once = text, grows = "a-a";
    // The result is searched again: aab becomes ab, and that becomes b.
    EXPECT_EQ(replace_all_str(text, "ab", "b"), "b");
    EXPECT_EQ(replace_all_distinct_str(once, "ab", "b"), "ab");
    EXPECT_EQ(replace_all_str(grows, "a", "aa"), "aa-aa") << "would never end";
}

TEST(UtilsText, PlaceholdersAreFilledOnce) {
    const auto filled = [](std::string text, const char* sign, const char* with, int count) {
        replaceSignString(text, sign, with, count);
        return text;
    };
    EXPECT_EQ(filled("#/#", "#", "5", 1), "5/5");
    // An empty replacement leaves the placeholders standing.
    EXPECT_EQ(filled("#/#", "#", "", 1), "#/#");
    EXPECT_EQ(filled("x#y", "#", "a#b", 1), "xa#by") << "a player's name may hold the sign";
    // The count equals the length of the sign, here two characters.
    EXPECT_EQ(filled("#1 of #2", "#2", "9", 2), "#1 of 9");
    std::string text = "a#b#";
    removeSignString(text, "#", 1);
    // Only the first sign is removed.
    EXPECT_EQ(text, "ab#");
}

TEST(UtilsText, FieldsOfAText) {
    EXPECT_EQ(GetStringSub("3.77.5086", 1, "."), "77");
    EXPECT_EQ(GetStringSub("3.77.5086", 2, "."), "5086");
    EXPECT_EQ(GetStringSub("3.77.5086", 3, "."), "");
    // Fields count from 0 and may be empty: field 1 is the empty one, and field 2 begins at
    // position 3.
    EXPECT_EQ(GetStringSignIndexPos("a,,b,c", 2, ","), 3);
    EXPECT_EQ(GetStringSignIndexPos("a,b,c", 5, ","), -1);
    EXPECT_EQ(JsonStr("ID", "12"), "\"ID\":\"12\"");
}
