/*
 * Checks the texts that the game shows: how they are looked up, filled with values and overridden,
 * and how a change of language swaps them. The fixture writes a table of languages and their files
 * into a fake world and loads it into the shared LanguesTbl, from which GameStringTbl learns the
 * file for a language. A language without a row there falls back to the file named in Load. The
 * shared table must be filled before texts are loaded and is emptied after each test.
 */
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "tests/game/Data/FakeTableWorld.h"

namespace {

// The first two are IDs in the table of languages below; 9 has no row there, which makes Load read
// the base file.
constexpr int kEnglish = 1, kThai = 22, kNone = 9;

class Texts : public testing::Test {
protected:
    Texts() {
        // Row 30 is switched off by its "Join": 1. It shares the currency THB with row 22 but has
        // no symbol, so an amount in THB must not be written by its rules.
        world_.Write(
            "langues.json",
            R"([{"ID": 1, "File": "en.json", "Suffix": "en", "CurrencyCode": "USD", "MoneySymbol": "$"},
                         {"ID": 22, "File": "th.json", "Suffix": "th", "CurrencyCode": "THB", "MoneySymbol": "฿",
                          "IsFront": 1},
                         {"ID": 30, "Join": 1, "File": "no.json", "CurrencyCode": "THB"}])");
        // The texts 500 to 503 are the letters for days, hours, minutes and seconds that time_str
        // puts behind its numbers.
        world_.Write("en.json",
                     R"([{"ID": 1, "Text": "# of ^, #"}, {"ID": 2, "Text": "a/b/c", "IsFit": 1},
                         {"ID": 500, "Text": "d"}, {"ID": 501, "Text": "h"}, {"ID": 502, "Text": "m"},
                         {"ID": 503, "Text": "s"}])");
        world_.Write("th.json", R"([{"ID": 1, "Text": "ก"}])");
        LanguesTbl::SharedLanguesTbl()->Load("langues.json");
    }
    ~Texts() override { LanguesTbl::SharedLanguesTbl()->Clear(); }

    FakeTableWorld world_;
    GameStringTbl texts_;
};

TEST_F(Texts, ValuesTakeThePlaceOfTheirSigns) {
    // There is no "base.json" in this test; the load succeeds because the row for English names
    // "en.json".
    ASSERT_TRUE(texts_.Load("base.json", kEnglish));
    // The first value goes to both "#" signs and the second to "^". They are filled one after the
    // other, so with "^" as the first value the text is "^ of ^, ^" for a moment, and then all
    // three become "x".
    EXPECT_EQ(texts_.sign2_str(1, 3, 5), "3 of 5, 3");
    EXPECT_EQ(texts_.sign2_str(1, "^", "x"), "x of x, x") << "a later sign in a value is filled as well";
    EXPECT_EQ(texts_.sign_str(1, 7, "# of"), "7 ^, #") << "a long sign goes whole";
    EXPECT_EQ(texts_.sign_str(1, "#"), "# of ^, #");
    // An empty value leaves the signs standing. To take a sign out there is str_without_sign,
    // which removes just the first one.
    EXPECT_EQ(texts_.sign_str(1, ""), "# of ^, #");
    EXPECT_EQ(texts_.str_without_sign(1, "#"), " of ^, #");
    EXPECT_EQ(texts_.str_line_feed(2), "a\nb\nc");
    EXPECT_TRUE(texts_.is_str_fit(1));
    EXPECT_FALSE(texts_.is_str_fit(2));
    EXPECT_EQ(texts_.str(77), "");
    EXPECT_FALSE(texts_.is_str_fit(77));
}

TEST_F(Texts, DurationsReadAsUnitsOrLikeAClock) {
    ASSERT_TRUE(texts_.Load("base.json", kEnglish));
    EXPECT_EQ(texts_.time_str(59, false), "00m 59s");
    EXPECT_EQ(texts_.time_str(60, false), "00h 01m");
    // 3725 seconds are 1 hour, 2 minutes and 5 seconds, and with true the hour is dropped. With
    // false the two largest units are shown: 90000 seconds are 25 hours, hence one day and one
    // hour.
    EXPECT_EQ(texts_.time_str(3725, true), "02m 05s");
    EXPECT_EQ(texts_.time_str(90000, false), "01d 01h");
    EXPECT_EQ(texts_.time_standard_str(45), "00:45");
    // From a minute on the clock form includes the hours, and days are added when there are any:
    // 90061 is 86400 + 3600 + 60 + 1.
    EXPECT_EQ(texts_.time_standard_str(75), "00:01:15");
    EXPECT_EQ(texts_.time_standard_str(36000), "10:00:00");
    EXPECT_EQ(texts_.time_standard_str(90061), "01:01:01:01");
}

TEST_F(Texts, AChangeOfLanguageReadsItsFile) {
    ASSERT_TRUE(texts_.Load("base.json", kEnglish));
    // ChangeLangue counts from 0 while the IDs count from 1, hence the minus one.
    texts_.ChangeLangue(kThai - 1);
    EXPECT_EQ(texts_.str(1), "ก");
    EXPECT_EQ(texts_.str(2), "");
    texts_.ChangeLangue(30 - 1);
    EXPECT_EQ(texts_.str(1), "ก") << "a language that isn't offered changes nothing";
    EXPECT_TRUE(texts_.Load("missing.json", kThai)) << "its texts are there already";
}

TEST_F(Texts, AFailedLoadIsTriedAgain) {
    EXPECT_FALSE(texts_.Load("base.json", kNone));
    // Asked twice, because a failure that was remembered as a finished load would make the second
    // call return true.
    EXPECT_FALSE(texts_.Load("base.json", kNone));
    world_.Write("base.json", R"([{"ID": 1, "Text": "here"}])");
    EXPECT_TRUE(texts_.Load("base.json", kNone));
    EXPECT_EQ(texts_.str(1), "here");
    texts_.Clear();
    EXPECT_TRUE(texts_.Load("base.json", kNone));
    EXPECT_EQ(texts_.str(1), "here") << "nothing is there after Clear";
}

TEST_F(Texts, OverridesCarryTextsOfSeveralLanguagesAndNewRows) {
    world_.channel = "_china";
    // The override's name comes from "base.json" even though the English texts were read from
    // "en.json". A suffix ties a cell to one language, so "Text_th" does nothing here, and the row
    // for "nobody" is passed over. Unlike the dish table, an override here may add a row, as 90
    // shows.
    world_.Write("base_china.json",
                 R"([{"ID": 1, "Text_th": "other"}, {"ID": 2, "Text_en": "own", "IsFit_en": 0},
                                        {"ID": 500, "Text": "days", "UIDs": "{nobody}"}, {"ID": 90, "Text": "new"}])");
    world_.online["string_name_tbl_online"] = R"([{"ID": 90, "Text": "online"}, {"ID": 2, "Text": 7}])";
    ASSERT_TRUE(texts_.Load("base.json", kEnglish));
    // This look at the rows doesn't fetch the online texts, so it has to come before the first
    // str.
    EXPECT_EQ(texts_.game_strings().Find(90)->text(), "new");
    EXPECT_EQ(texts_.str(90), "online") << "the first look brings the online texts in";
    EXPECT_EQ(texts_.str(1), "# of ^, #");
    EXPECT_EQ(texts_.str(2), "own") << "a number is no text";
    EXPECT_TRUE(texts_.is_str_fit(2));
    EXPECT_EQ(texts_.str(500), "d");
    // The online texts are removed before ForgetOnline, since the next look fetches them anew.
    world_.online.clear();
    texts_.ForgetOnline();
    EXPECT_EQ(texts_.str(90), "new") << "for the next player";
}

TEST_F(Texts, AnAmountIsWrittenAsItsCurrencyIs) {
    const LanguesTbl* langues = LanguesTbl::SharedLanguesTbl();
    // "IsFront": 1 puts the symbol behind the amount, while a row without the cell has it in
    // front. A currency that no row names, such as CHF, is written in the manner of the first row.
    EXPECT_EQ(langues->GetLangueMoneySymbol("THB"), "฿");
    EXPECT_FALSE(langues->IsLangueMoneySymbolFront("THB"));
    EXPECT_EQ(langues->GetLangueMoneySymbol("CHF"), "$");
    EXPECT_TRUE(langues->IsLangueMoneySymbolFront("CHF"));
    EXPECT_TRUE(langues->langue(1)->is_enabled());
    EXPECT_FALSE(langues->enabled_langue(30));
}

}  // namespace
