// The checker of the game's content names each kind of fault.
#include <regex>
#include <span>

#include "engine/base/Files.h"
#include "engine/render/Picture.h"
#include "tests/TempFolder.h"
#include "tools/check-content/Content.h"

namespace {

// One change to the game's own tables, and the words by which its fault is named.
struct Case {
    // A file in the data folder. Cases with the same name change the same text, one after the
    // other.
    const char* file;
    // Blanks after colons and commas are dropped before the search, and without `everywhere` only
    // the first match is changed.
    const char* from;
    // Put in as it stands, blanks included, which JSON allows between cells.
    const char* to;
    const char* fault;
    // Replaces each match instead of the first. Then `from` is read as a regular expression and
    // `to` as its replacement format, so signs such as { or [ would need escaping.
    bool everywhere = false;
};

// All of these are made at once in one copy of the content, so no change may hide another's fault
// or take away the text that a later case looks for. The order counts within a file: row 99999
// goes behind the first "[" of reward_tbl.json, then the next case finds the same bracket and puts
// row 99998 before it. Numbers in a message follow from the change: with FoodsSize at 14, 10
// orders of one dish each leave 4 dishes over.
const Case kCases[] = {
    {"chapter_tbl.json", "\"IconID\": 1001", "\"IconID\": 1777",
     "\"IconID\" names 1777, which StaticResTbl lacks"},
    {"level_tbl.json", "{51022}", "{51029}", "\"TargetsIds\" names 51029"},
    {"machine_tbl.json", "{201,24,", "{101,24,", "\"FoodIds\" names 101, which StaticMainFoodTbl lacks"},
    {"shop_tbl.json", "\"ObjectID\": 301", "\"ObjectID\": 333", "\"ObjectID\" names 333"},
    {"day_sign_tbl.json", "314012", "314016", "its reward holds 4 things, its card shows 1"},
    {"machine_tbl.json", "\"ID\": 303, \"Type\": 4", "\"ID\": 303, \"Type\": 12",
     "wants drinks, and restaurant 1 pours none"},
    {"res_tbl.json", "food/bun.png", "food/bum.png", "there is no file \"food/bum.png\""},
    {"audio_tbl.json", "\"File\": \"city\"", "\"File\": \"town\"", "there is no file \"sound/ios/town.mp3\""},
    {"ani_tbl.json", "\"AniName\": \"walking\"", "\"AniName\": \"running\"", "has no movement \"running\""},
    {"machine_tbl.json", "{2,3,4}", "{2,3,3}", "sells a level that neither holds more nor is faster"},
    {"machine_tbl.json", "{4,3.5,3}", "{4,3.5}", "\"MakingTime\" has 2 entries, \"GetExp\" has 3"},
    {"role_tbl.json", "2018,2019}", "2018}", "\"AniIds\" has 9 entries where 10 are read"},
    {"level_tbl.json", "\"LevelReward\": \"{0,0,0}\"", "\"LevelReward\": \"{0,0}\"",
     "2 entries for 3 grades"},
    {"main_food_tbl.json", "{101,102,0,0}", "{101,105,0,0}", "no dish of machine 302 leads to dish 24"},
    {"main_food_tbl.json", "\"ReplaceID\": 201", "\"ReplaceID\": 0", "is ordered before level 3"},
    {"level_tbl.json", "\"FoodsSize\": \"{10,", "\"FoodsSize\": \"{14,",
     "14 dishes don't fill 10 orders of 1 to 1"},
    {"base_food_tbl.json", "\"ConditionLevelID\": 6", "\"ConditionLevelID\": 106",
     "\"ConditionLevelID\" is 106, but chapter 1 has"},
    {"reward_tbl.json", "[", "[{\"ID\": 99999, \"RewardPropIds\": \"{99}\"},", "\"RewardPropIds\" names 99"},
    {"reward_tbl.json", "[", "[{\"ID\": 99998, \"Type\": 14, \"ObjectId\": 9999},",
     "\"ObjectId\" names 9999, which StaticClothTbl lacks"},
    {"reward_tbl.json", "{4,29}", "{4,4}", "no reward gives it"},
    {"role_tbl.json", "\"ShopItemID\": 0", "\"ShopItemID\": 50003",
     "0 guests come to it from the start, 10 are needed", true},
    {"main_food_tbl.json", "\"ID\": 205,", "\"ID\": 205, \"MiniChapterID\": 1600,", "9 dishes name it"},
    {"level_tbl.json", "\"FoodsSize\": \"{30,30,30}", "\"FoodsSize\": \"{29,30,30}",
     "the tray wants orders of 3"},
    {"chapter_tbl.json", "\"ID\": 1362, \"Type\": 2", "\"ID\": 1362, \"Type\": 7",
     "wants 47 of objective 4, but its orders yield 0"},
    {"map_tbl.json", "\"ViewID\": 9", "\"ViewID\": 24", "view 24 shows no city"},
    {"chapter_tbl.json", "\"IsOpen\": 0", "\"IsOpen\": 1", "players start in chapter 1"},
    {"chapter_tbl.json", "\"MapID\": 3, \"ChapterID\": 4", "\"MapID\": 3, \"ChapterID\": 5",
     "leaves out whatever belongs to kitchens 5 to 7"},
    {"constant_tbl.json", "\"ID\": 3,", "\"ID\": 2,", "constant 3, the guests' speed, is missing"},
    {"record_tbl.json", "\"AllowUpload\": 1, ", "", "lacks \"AllowUpload\""},
    {"record_tbl.json", "\"ConfuseOstrelKey\": \"user_gem_c\"", "\"ConfuseOstrelKey\": \"null\"",
     "is guarded without"},
    {"record_tbl.json", "\"Name\": \"music\"", "\"Name\": \"effects\"", "the name \"effects\" of another"},
    {"record_tbl.json", "\"OstrelKey\": \"music\"", "\"OstrelKey\": \"effects\"",
     "the cloud key \"effects\" of another"},
    {"activity_tbl.json", "\"Type\": 19,", "\"Type\": 9,", "its kind has no menu"},
    {"activity_tbl.json", "\"ViewID\": 247", "\"ViewID\": 1", "is open, but its menu has no opener"},
    {"activity_tbl.json", "{10,20,40}", "{10,40,20}", "\"Objectives\" must ascend"},
    {"activity_tbl.json", "\"Type\": 13, \"SubType\": 1", "\"Type\": 1, \"SubType\": 5",
     "no level credits its"},
    {"activity_tbl.json", "\"Date\": \"1|25\"", "\"Date\": \"1|4\"",
     "beside 5, which it excludes or resembles"},
    {"activity_tbl.json", "\"DateType\": 2, \"Date\": \"1|24\"", "\"DateType\": 3, \"Date\": \"1|24\"",
     "its kind doesn't come for 8 weeks"},
    {"activity_tbl.json", "{3,6,9}", "{3,6,8}", "isn't the number of its levels"},
    {"robot_tbl.json", "[3,3]", "{3,3}", "needs \"TotalScore\""},
    {"levels_endless_tbl.json", "\"ChapterID\": 7001", "\"ChapterID\": 1", "needs a chapter of its own kind"},
    {"head_tbl.json", "\"ID\": 17,", "\"ID\": 999,", "ids run from 1 without gaps"},
    {"piggy_grade_tbl.json", "\"LimitGem\": 60", "\"LimitGem\": 100", "yields 100 gems"},
    {"day_work_tbl.json", "\"LogicType\": 4,", "\"LogicType\": 15,", "that counts levels needs the key 0"},
    {"chapter_work_tbl.json", "{0,50}", "{0,5}", "its totals must rise"},
    {"social_shared_tbl.json", "\"DataType\": 2", "\"DataType\": 1", "an earlier row takes all its shares"},
    {"purchase_tbl.json", "\"Discounts\": 33", "\"Discounts\": 34", "promises more than its prices give"},
    {"purchase_tbl.json", "\"OldPrice\": 4.99", "\"OldPrice\": 5.99",
     "it crosses out USD 5.99, but its content costs 5.00 in the shop"},
    {"constant_tbl.json", "\"ID\": 82, \"Type\": 0, \"Value\": 25", "\"ID\": 82, \"Type\": 0, \"Value\": 1",
     "its badges turn into only 90 coins"},
    {"economy_tbl.json", "\"ConsumeCostumeCoupon\"", "\"ConsumeGem\"", "so what it sells buys nothing", true},
    {"string_en.json", "\"ID\": 30373", "\"ID\": 930373", "says 30373, which GameStringTbl lacks"},
    {"string_zh.json", "花#金币购买吗", "花金币购买吗", "has the signs \"\", in the first language \"#\""},
    {"string_zh.json", "\"ID\": 30009,", "\"ID\": 930009,", "data/string_zh.json lacks the text 30009"},
    {"string_zh.json", "金币不够了", "金币不够了𠮷", "no font of the game has \"𠮷\""},
};

// Each of these is checked alone, since it would hide the others' faults.
const Case kLoneCases[] = {
    {"level_tbl.json", "\"Objective\": \"{60,", "\"Objective\": \"{190,",
     "wants 190 of objective 1, but its orders yield 165"},
    {"config.json", "\"ID\": 28,", "\"ID\": 27,", "names no file for StaticMapTbl"},
    {"config.json", "data/map_tbl.json", "./data/map_tbl.json", "is no plain path"},
};

// Tables that are merged from several files have no blanks between their cells.
std::string Tight(const std::string& json) { return std::regex_replace(json, std::regex("([:,]) "), "$1"); }

// Makes all changes of `cases` in the game's content, and expects the fault of each.
void ExpectFaults(std::span<const Case> cases) {
    std::map<std::string, std::string> files;
    for (const Case& c : cases) {
        // try_emplace leaves an existing entry alone, so a second case for a file goes on with the
        // changed text, although the file is read again for the argument.
        std::string& text =
            files.try_emplace(c.file, Tight(Files::Get().Read("data/" + std::string(c.file)))).first->second;
        // `from` gets the same treatment as the file: "ID": 303, "Type": 4 is looked for as
        // "ID":303,"Type":4. Otherwise a match would depend on how each file is spaced.
        const std::string from = Tight(c.from);
        const size_t at = text.find(from);
        // Returns before the search paths are changed, so a case that no longer fits the content
        // leaves them as they were.
        ASSERT_NE(at, std::string::npos) << c.file << " no longer has " << c.from;
        text = c.everywhere ? std::regex_replace(text, std::regex(from), c.to)
                            : text.replace(at, from.size(), c.to);
    }
    // Only the changed files go there; the checker has to find the others in the game's own data.
    // The folder must exist until CheckContent returns.
    const TempFolder folder;
    for (const auto& [file, text] : files) folder.Put("data/" + file, text);
    Files::Get().SetSearchPaths({folder.Path()});
    const std::vector<std::string> faults = CheckContent();
    // Set back before the expectations, so that the next check starts from the game's own files.
    Files::Get().SetSearchPaths({});
    // One matching message among all is enough, because the list also holds the faults of the
    // other cases.
    for (const Case& c : cases)
        EXPECT_THAT(faults, testing::Contains(testing::HasSubstr(c.fault))) << c.file << ": " << c.to;
}

TEST(ContentChecks, NameEachFaultAndNothingElse) {
    // The untouched content must give an empty list, which covers the "nothing else" of the test's
    // name. It comes first, since a fault that is already there would blur the cases below.
    EXPECT_EQ(CheckContent(), std::vector<std::string>()) << "the game's own content";

    ExpectFaults(kCases);
    // A span of one case, so each gets content with no other change.
    for (const Case& c : kLoneCases) ExpectFaults({&c, 1});

    const TempFolder folder;
    // 2 by 2 pixels of 4 bytes are 16, all zero and thus fully transparent. The file takes the
    // place of the game's own picture of that name, and ElementsAre demands that its fault is the
    // only one.
    folder.Put("food/bun.png", EncodePng({.width = 2, .height = 2, .rgba = std::vector<uint8_t>(16)}));
    Files::Get().SetSearchPaths({folder.Path()});
    EXPECT_THAT(CheckContent(),
                testing::ElementsAre(testing::HasSubstr("its picture \"food/bun.png\" is empty")));
    Files::Get().SetSearchPaths({});
}

}  // namespace
