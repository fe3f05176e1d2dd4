/*
 * Each test gives one table a few rows and checks its lookups and its odd cases. Rows come through
 * ReadRows, from a file of FakeTableWorld or as an online answer, which the world keeps by table
 * name in `online` and by number in `online_tables`. Most tables are local to their test. The
 * emoji and text tables, the host calls, the log sink and the scripted random numbers are shared,
 * so a test that touches them puts them back.
 */
#include <rapidjson/document.h>

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/FramesEventTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"
#include "Implementary/Data/Static/Function/MagicalBoxTbl.h"
#include "Implementary/Data/Static/Function/ProbabilityTbl.h"
#include "Implementary/Data/Static/System/ConfigBundleTbl.h"
#include "Implementary/Data/Static/System/EmojiTbl.h"
#include "Implementary/Data/Static/System/LostOrderTbl.h"
#include "Implementary/Data/Static/System/LostRecordTbl.h"
#include "Implementary/Data/Static/System/NotificationTbl.h"
#include "Implementary/Data/Static/System/ResOperateTbl.h"
#include "Implementary/Data/Static/System/SensitiveStringTbl.h"
#include "Implementary/Data/Static/System/StaticHotUpdateTbl.h"
#include "engine/base/HostAnswers.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/scene/Scheduler.h"
#include "tests/game/Data/FakeTableWorld.h"
#include "tests/game/Data/ReadRows.h"

namespace {

// The order of the rows is kept, so comparing ids checks the sorting too.
template <class Row>
IntList Ids(const std::vector<const Row*>& rows) {
    IntList ids;
    for (const Row* row : rows) ids.push_back(row->id());
    return ids;
}

// The new text comes first and the text before it second. "g" after "a do" completes "dog", while
// "s" after "a dog" makes "a dogs", which no longer ends in the word. Case matters.
TEST(SensitiveStringTbl, FindsAWordWhereTypingEnds) {
    SensitiveStringTbl words;
    EXPECT_FALSE(words.IsSensitiveTextWord("dog", ""));
    ReadRows(words, R"([{"ID": 1, "Text": "dog"}])");
    EXPECT_TRUE(words.IsSensitiveTextWord("hotdog", "a "));
    EXPECT_TRUE(words.IsSensitiveTextWord("g", "a do"));
    EXPECT_FALSE(words.IsSensitiveTextWord("s", "a dog"));
    EXPECT_FALSE(words.IsSensitiveTextWord("Dog", ""));
}

TEST(LostOrderTbl, KnowsItsPlayersByTheirExactAddress) {
    FakeTableWorld world;
    world.online_tables[19] = R"([{"ID": 8, "Email": "a@b.c", "PurchaseIds": "{}"},
                                  {"ID": 3, "Email": "a@b.c", "PurchaseIds": "{3,7}"}, {"ID": 4, "Email": "A@b.c"}])";
    LostOrderTbl table;
    ASSERT_TRUE(table.ReplaceOnlineParam());
    std::vector<const LostOrder*> orders;
    EXPECT_TRUE(table.GetLostOrdersForEmail("a@b.c", orders));
    // The answer lists 8 before 3, but orders come out by id. Neither the capital "A" nor a space
    // at the end matches.
    EXPECT_EQ(Ids(orders), (IntList{3, 8}));
    EXPECT_EQ(orders[0]->purchase_ids(), (IntList{3, 7}));
    EXPECT_FALSE(table.GetLostOrdersForEmail("a@b.c ", orders));

    world.online_tables[19] = R"([{"ID": 9}])";
    table.ReplaceOnlineParam();
    // The three rows of the first answer and the new one make 4.
    EXPECT_EQ(table.lost_orders_size(), 4) << "rows of an earlier answer stay";
}

// A record fits when its version isn't above the one asked for and isn't in the list of versions
// already given. For 377 that passes over row 1 with 378, gives row 2, then row 3 with 300, and
// then nothing.
TEST(LostRecordTbl, GivesEachRowOnceAndKeepsItsPlayersOutOfTheLog) {
    FakeTableWorld world;
    world.online_tables[26] =
        R"([{"ID": 1, "UID": "u", "Version": 378}, {"ID": 2, "UID": "u", "Version": 377},
                                  {"ID": 3, "UID": "u", "Version": 300, "StartVersion": 5, "IsFullGrade": 0}])";
    std::string log;
    SetLogSink([&](std::string_view line) { log += line; });
    LostRecordTbl table;
    ASSERT_TRUE(table.ReplaceOnlineParam());
    SetLogSink({});
    EXPECT_EQ(log.find("\"u\""), std::string::npos) << log;

    EXPECT_EQ(table.CheckLostRecord("u", 377, {})->id(), 2);
    EXPECT_EQ(table.CheckLostRecord("u", 377, {377})->id(), 3);
    EXPECT_FALSE(table.CheckLostRecord("u", 377, {377, 300}));
    // 176 is the start version of a row that names none.
    EXPECT_EQ(table.lost_record(1)->start_version(), 176);
    EXPECT_FALSE(table.lost_record(1)->is_full_grade());
    // IsFullGrade 0 reads as true, and a row without the field as false.
    EXPECT_TRUE(table.lost_record(3)->is_full_grade());

    // Unlike lost orders, these rows are replaced as a whole by the next answer.
    world.online_tables[26] = R"([{"ID": 9, "UID": "v"}])";
    table.ReplaceOnlineParam();
    EXPECT_EQ(table.lost_records_size(), 1) << "the last answer alone counts";
}

TEST(ResOperateTbl, ARowReplacesTheWholeOneBeforeIt) {
    FakeTableWorld world;
    world.Write(
        "operations.json",
        R"([{"ID": 1, "Gem": 5, "AccountID": "a", "Props": "[{9,1}.{13,2}.{2}]"}, {"ID": 2, "Gem": -5},
                    {"Gem": 7}, {"ID": 3, "Coin": 1, "AccountID": "a"}, {"ID": 4, "Coin": 9, "AccountID": "ab"}])");
    world.online["res_operate_tbl_online"] = R"([{"ID": 3}, {"ID": 4, "Gem": 1}])";
    ResOperateTbl table;
    ASSERT_TRUE(table.Load("operations.json"));
    std::vector<const ResOperateTbl::Item*> items;
    table.GetItemsByUid("a", items);
    EXPECT_EQ(Ids(items), (IntList{1, 3}));
    // Of the three props, {9,1} is no booster and {2} lacks a count, so {13,2} alone is left.
    EXPECT_EQ(items[0]->props(), (std::vector<std::pair<int, int>>{{13, 2}}))
        << "boosters alone, with a count";
    EXPECT_FALSE(table.GetItemById(2)) << "it gives nothing";

    // Nothing is merged. Online row 3 gives nothing and so removes the item, and row 4 loses its
    // coins and its account because the new row doesn't repeat them.
    table.ReplaceOnlineParam();
    EXPECT_FALSE(table.GetItemById(3));
    EXPECT_EQ(table.GetItemById(4)->coin(), 0);
    EXPECT_EQ(table.GetItemById(4)->account_id(), "");
}

// Here rows are merged: the online row changes the remotes of bundle 3 and leaves its channel and
// retry counts as the file set them.
TEST(ConfigBundleTbl, OnlineRowsChangeAndAddBundles) {
    FakeTableWorld world;
    world.Write("bundles.json",
                R"([{"ID": 3, "Channel": "google_play", "Remotes": "{a,b}", "RetryCounts": "{1,2}"},
                                    {"ID": 5, "Channel": "google_play"}])");
    world.online["config_bundle_tbl_online"] =
        R"([{"ID": 3, "Remotes": "{c}"}, {"ID": 7, "Channel": "amazon"}])";
    ConfigBundleTbl table;
    ASSERT_TRUE(table.Load("bundles.json"));
    // Both rows of the file name this channel, and the lookup gives bundle 3.
    EXPECT_EQ(table.config_bundle("google_play"), table.config_bundle(3));
    EXPECT_EQ(table.config_bundle(3)->remotes(), TextList{"c"});
    EXPECT_EQ(table.config_bundle(3)->retry_counts(), (IntList{1, 2}));
    EXPECT_EQ(table.config_bundle("amazon")->id(), 7);
    EXPECT_FALSE(table.Load("missing.json"));
    EXPECT_TRUE(table.config_bundle("amazon")) << "online rows come without the file";
}

// The number in front is the version, the one right after the kind is the pack's number, and the
// next one after an underscore is the revision. So "5_asset-pack-data2_1_9" gives 5, 2 and 1, and
// the 9 is ignored. Parts that are absent read as 0, and the case of the letters doesn't matter.
TEST(StaticHotUpdateTbl, ReadsWhatAPackIsFromItsName) {
    struct Case {
        const char* key;
        int version;
        EHotContentSubType type;
        int number, revision;
    };
    const Case cases[] = {{"12_asset-pack-map3_2", 12, HotContentMap, 3, 2},
                          {"7_Asset-Pack-Chapter15", 7, HotContentChapter, 15, 0},
                          {"asset-pack-global", 0, HotContentGlobal, 0, 0},
                          {"5_asset-pack-data2_1_9", 5, HotContentData, 2, 1},
                          {"5_textures_3", 5, HotContentNone, 0, 3}};
    for (const Case& c : cases) {
        const StaticHotUpdate* pack = StaticHotUpdateTbl::ParserStaticHotUpdateKey(c.key);
        EXPECT_EQ(pack->version, c.version) << c.key;
        EXPECT_EQ(pack->type, c.type) << c.key;
        EXPECT_EQ(pack->number, c.number) << c.key;
        EXPECT_EQ(pack->revision, c.revision) << c.key;
    }
}

TEST(StaticHotUpdateTbl, AsksThePlatformUnlessTheGameUpdatesItself) {
    HostCalls::Get().Register("HotUpdate", "RemoteResources", [](const auto&) {
        // The list holds a number, which isn't a name, and the same name twice, so one pack
        // remains.
        HostAnswers::Get().Answer("HotUpdate", "onRemoteResources",
                                  {true, R"(["5_asset-pack-map3", 7, "5_asset-pack-map3"])"});
        return Value();
    });
    bool& updates_itself = UserInfo::SharedUserInfo()->are_hot_contents_off_;
    StaticHotUpdateTbl table;
    // The round in which the game updates itself comes first, while nothing has been loaded yet.
    // Ending with false also leaves the shared flag off.
    for (bool itself : {true, false}) {
        updates_itself = itself;
        table.Load();
        // The platform's answer is taken up on the main thread, so the queue has to run before the
        // check.
        RunMainThreadQueue();
        EXPECT_EQ(table.loaded(), !itself);
    }
    EXPECT_EQ(table.static_hot_update().size(), 1u);
    EXPECT_EQ(table.static_hot_update("5_asset-pack-map3")->number, 3);
    HostCalls::Get().Clear();
    HostAnswers::Get().Clear();
}

// A code is "^" and the two characters after it: "^05" gives emoji 5 and "^7x" emoji 7, while
// "^99" and the lone "^" at the end give nothing. The "^" inside emoji 5 is left as it is.
TEST(Notification, DrawsATextAndShowsItsEmoji) {
    const FakeTableWorld world;
    EmojiTbl* emojis = EmojiTbl::SharedEmojiTbl();
    GameStringTbl* texts = GameStringTbl::SharedGameStringTbl();
    ReadRows(*emojis, R"([{"ID": 5, "Android": "*^"}, {"ID": 7, "Android": "+"}])");
    ReadRows(
        *texts,
        R"([{"ID": 1, "Text": "first"}, {"ID": 2, "Text": "# left"}, {"ID": 3, "Text": "^05 # of #^7x^99^"}])");
    NotificationTbl table;
    ReadRows(
        table,
        R"([{"ID": 1, "TitleIds": "{1,2}", "TextIds": "{1,3}"}, {"ID": 2, "TextIds": "{1,2,3}"}, {"ID": 3}])");

    // The first text is never drawn, so of two texts the second is certain, and the title at the
    // same place goes with it. The "#" is filled in the text but not in the title.
    const auto [title, text] = table.notification(1)->text("#", "12");
    EXPECT_EQ(title, "# left");
    EXPECT_EQ(text, "*^ 12 of 12+") << "codes without a row vanish";

    // Eight different numbers are drawn from, and none of them may lead to the first text.
    Random::Get().Script({0, 1, 2, 3, 4, 5, 6, 7});
    for (int i = 0; i < 8; ++i) EXPECT_NE(table.notification(2)->text_index(), 0);
    Random::Get().Script({});
    EXPECT_EQ(table.notification(2)->text("", "").first, "") << "there are fewer titles than texts";
    // Without texts there is no place to draw, which -1 says, and the text is empty.
    EXPECT_EQ(table.notification(3)->text_index(), -1);
    EXPECT_EQ(table.notification(3)->text("", "").second, "");
    emojis->Clear();
    texts->Clear();
}

TEST(ActiveRewardTbl, LongerAbsenceReachesHigherRows) {
    FakeTableWorld world;
    world.online_tables[45] =
        R"([{"ID": 1}, {"ID": 2}, {"ID": 3, "IsOpen": 1}, {"ID": 4}, {"ID": 5, "IsOpen": 1},
                                  {"ID": 7, "IsOpen": 1}])";
    ActiveRewardTbl table;
    // There is no such file, so the online rows are enough for Load to succeed.
    ASSERT_TRUE(table.Load("no file.json"));
    // Rows 3 and 5 are marked IsOpen and are passed over, so 11 and 25 days both give row 4. Row 7
    // is marked too, yet 30 days reach it.
    const std::pair<int, int> cases[] = {{2, 1}, {4, 2}, {6, 2}, {11, 4}, {25, 4}, {30, 7}};
    EXPECT_FALSE(table.GetActiveRewardForDays(0));
    for (auto [days, id] : cases) EXPECT_EQ(table.GetActiveRewardForDays(days)->id(), id) << days;

    // When the online answer can't be parsed, the file is used instead, and the rows from before
    // are gone: 25 days now give row 6.
    world.online_tables[45] = "[{";
    world.Write("rewards.json", R"([{"ID": 6}])");
    EXPECT_TRUE(table.Load("rewards.json"));
    EXPECT_EQ(table.GetActiveRewardForDays(25)->id(), 6);
}

TEST(ProbabilityTbl, LaysTheWeightsOfAGroupEndToEnd) {
    ProbabilityTbl table;
    ReadRows(table, R"([{"ID": 3, "Group": 1, "Probability": 70}, {"ID": 1, "Group": 1, "Probability": 10},
                    {"ID": 4, "Group": 2, "Probability": 5}, {"ID": 2, "Group": 1, "Probability": 20}])");
    // Rows are taken by id, not in the order of the file, so the weights 10, 20 and 70 add up to
    // the bounds 10, 30 and 100. A group without rows keeps the leading 0.
    EXPECT_EQ(table.GetProbabilityNumArea(1), (IntList{0, 10, 30, 100}));
    EXPECT_EQ(table.GetProbabilityNumArea(9), IntList{0});
}

TEST(MagicalBoxTbl, KnowsWhereTheChanceBeginsToGrow) {
    MagicalBoxTbl table;
    EXPECT_EQ(table.getBeginAddRateIndex(), 0);
    ReadRows(table, R"([{"ID": 1, "Clown_rate": 10, "reward_id": "{7}"}, {"ID": 3, "Clown_rate": -1},
                    {"ID": 5, "Clown_rate": -1}])");
    // The result is the id of the first row with a rate of -1, not its position. An empty table
    // gives 0.
    EXPECT_EQ(table.getBeginAddRateIndex(), 3);
    EXPECT_EQ(table.magical_reward(1)->getRewardIdByIndex(0), 7);
    EXPECT_EQ(table.magical_reward(1)->getRewardIdByIndex(1), 0) << "nothing lies behind a box too many";
}

TEST(FramesEventTbl, TheLowestIdOfANameCounts) {
    FramesEventTbl table;
    ReadRows(table, R"([{"ID": 4, "FrameName": "hit"}, {"ID": 2, "FrameName": "hit"}])");
    // Id 4 comes first in the rows, but 2 is lower. A name that isn't there, such as one in
    // another case, gives 0.
    EXPECT_EQ(table.frame_event_id("hit"), 2);
    EXPECT_EQ(table.frame_event_id("Hit"), 0);
}

}  // namespace
