/*
 * Writes records as text and reads them back through one shared field list. Card passes its
 * members to a RecordFields, which stores or fills them in the order of the calls.
 */
#include "Shared/Tools/RecordFields.h"

namespace {

struct Card {
    int level = 1;
    std::string date;
    bool open = false;
    float rate = 0;

    // The order of these calls is the text format; moving one makes stored texts fill the wrong
    // members.
    void Fields(RecordFields& fields) { fields.Int(level).Text(date).Flag(open).Float(rate); }
    bool operator==(const Card&) const = default;
};

const auto kFields = [](RecordFields& fields, Card& card) { card.Fields(fields); };

}  // namespace

TEST(RecordFields, OneListWritesAndReads) {
    Card card{3, "2024031090507", true, 0.5f};
    const std::string text = RecordFields::Write([&](auto& fields) { card.Fields(fields); });
    EXPECT_EQ(text, "{3,2024031090507,0,0.5}") << "flags are stored inverted";

    Card read;
    RecordFields fields(text);
    read.Fields(fields);
    EXPECT_EQ(read, card);
}

TEST(RecordFields, WhatAnOlderTextLacksKeepsItsValue) {
    Card card{3, "x", true, 0.5f};
    // The first item is present but empty, so level becomes 0; open and rate have no item and keep
    // their values.
    RecordFields fields("{,y}");
    card.Fields(fields);
    EXPECT_EQ(card, (Card{0, "y", true, 0.5f})) << "an empty item is 0";

    RecordFields none("{}");
    card.Fields(none);
    EXPECT_EQ(card, (Card{0, "y", true, 0.5f}));
}

TEST(RecordFields, OutsideTextsCannotShiftTheFieldsThatFollow) {
    Card card{1, "Net,A}.[b", true, 0};
    // In a single record a comma and a closing brace become spaces, while the dot and the bracket
    // stay.
    EXPECT_EQ(RecordFields::Write([&](auto& fields) { card.Fields(fields); }), "{1,Net A .[b,0,0}");

    std::vector<Card> cards = {card, {2, "b", false, 0}};
    const std::string rows = RecordFields::WriteRows(cards, kFields);
    // In rows the dot and the bracket are replaced too, one space for each sign.
    EXPECT_EQ(rows, "[{1,Net A   b,0,0}.{2,b,1,0}]");

    std::vector<Card> read;
    EXPECT_TRUE(RecordFields::ReadRows(rows, [&](auto& fields) { read.emplace_back().Fields(fields); }));
    // Replaced signs do not come back on reading, so the expected name must change as well.
    cards[0].date = "Net A   b";
    EXPECT_EQ(read, cards);
    EXPECT_FALSE(RecordFields::ReadRows("[]", [](auto&) { FAIL(); }));
}
