// Checks timed events with their parties, rivals and endless chapters.
#include <algorithm>
#include <set>

#include "Content.h"
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/StaticMachineTbl.h"
#include "Implementary/Data/Static/Function/ProbabilityTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Level/StaticMapTbl.h"
#include "Implementary/Data/Static/System/LevelsEndlessTbl.h"
#include "Implementary/Data/Static/System/RankGroupTbl.h"
#include "Implementary/Data/Static/System/RankPlayersTbl.h"
#include "Implementary/Data/Static/System/StaticRobotTbl.h"
#include "Implementary/GameObject/Activity/ActivityMenus.h"

using namespace ActivityKinds;
using ActivityCalendar::kDay;

namespace {

// Checks each row of the event table against what its kind demands, then the rows of rivals,
// robots and endless levels. CheckEvents makes a short-lived EventRules for each event; its Check
// looks at dates, drinks, objectives and rewards for each row, and at the party's map or the dice
// board for the kinds that have one. Typed values come from the tables' shared objects, raw cells
// by column name from Content. Faults gather in Content and stop nothing, so one row can bring
// several of them.
const char kEvents[] = "StaticActivityTbl";

const StaticActivityTbl::Rows& Events() {
    return StaticActivityTbl::SharedStaticActivityTbl()->static_activity_tbl();
}
// An id in a table may name no chapter, so callers test the result for null before they use it.
const StaticChapter* Chapter(int id) {
    return StaticChapterTbl::SharedStaticChapterTbl()->static_chapter(id);
}
// For a party "SubType" is the id of its map; for events that count goods it is what they count,
// as in kSubTypes.
const StaticMap* MapOf(const StaticActivity& party) {
    return StaticMapTbl::SharedStaticMapTbl()->static_map(party.sub_type());
}

// What events may count: the range of "SubType" for each kind. Contests whose rivals always earn the same
// goods may count only those goods.
const struct {
    KindSet kinds;
    // Both ends are allowed: 1, 4 takes 1, 2, 3 and 4, while 4, 4 takes just 4. Kinds without an
    // entry aren't limited here, and a kind in two entries would have to fit both.
    int first, last;
} kSubTypes[] = {
    {{kPlainGoods, kTennisPK}, 1, 4},
    {kRankChef, 1, 1},
    {kDrinkMaster, 4, 4},
    {kChefRace, 3, 3},
    {kDriveIn, 5, 5},
    {{kChefRoads, kCookingSkill}, 6, 6},
    {{kTreasureChest, kOvercomeDial}, 7, 7},
    {kTopService, 8, 8},
    {kColorfulParty, 4, 4},
    {kDinnerRush, 2, 2},
    {kCleanPlate, 3, 3},
};

// True if at least one pouring machine belongs to the restaurant, at whatever level it unlocks.
bool PoursDrinks(int restaurant) {
    return std::ranges::any_of(
        StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl(), [&](const auto& machine) {
            return machine.second->pours() && machine.second->chapter_id() == restaurant;
        });
}

// Holds references to the content and to one row, so it must not outlive either. CheckEvents uses
// it as a temporary within one statement.
class EventRules {
public:
    EventRules(Content& content, const StaticActivity& row) : content_(content), row_(row) {}

    // Each Expect states what must hold, and its text says what is wrong otherwise. A failed rule
    // doesn't end the method, so the later checks must cope with rows that broke an earlier one.
    void Check() {
        Expect(row_.kind().needs != ActivityKind::kImpossible, "its kind has no menu, and never gets a life");
        // A closed event, or one with menu 0, needs no opener.
        Expect(!row_.is_open() || row_.menu() == 0 || ActivityMenus::Has(row_.menu()),
               "is open, but its menu has no opener");
        constexpr int kDailyTasksTag = 7345;
        const int id = row_.id();
        Expect(id != ActivityInfo::kPartyOfEnergyType1 && id != ActivityInfo::kPartyOfEnergyType2 &&
                   id != kDailyTasksTag,
               "its id has rules of its own");
        Expect(row_.icon_id() != 0 && row_.activity_string_id() != 0, "the HUD needs its icon and name");
        // All entries are tried, and those of other kinds pass at once. A kChefRace with "SubType"
        // 2 is a fault, as its entry allows 3 to 3.
        for (const auto& [kinds, first, last] : kSubTypes)
            Expect(!row_.is(kinds) || (row_.sub_type() >= first && row_.sub_type() <= last),
                   "no level credits its \"SubType\"");
        CheckDates();
        CheckDrinks();
        CheckObjectives();
        CheckRewards();
        // The id alone is no fault. It clashes just when its row is a photo party, since both
        // would then keep their mark in one place.
        constexpr int kSharingParty = 3043;
        Expect(id != kSharingParty || !row_.is(kPhotoParties),
               "pays for a share, and a photo party marks its first showing in the same place");
        if (row_.is(kParties)) CheckParty();
        if (row_.is(kDiceParty)) CheckDiceBoard();
    }

private:
    // The text goes through "%s", so a percent sign in it would be printed and not read as a
    // format.
    void Expect(bool holds, const char* fault) {
        if (!holds) content_.Fault(kEvents, row_.id(), "%s", fault);
    }
    // Reports each missing id by itself. An id of 0 gets no exception here, unlike in the
    // reference check of the growth tables.
    void ExpectRows(const IntList& ids, const char* table) {
        for (const int id : ids)
            if (!content_.Has(table, id))
                content_.Fault(kEvents, row_.id(), "names %d, which %s lacks", id, table);
    }

    // The three numbers of a date change their meaning with the date type, so each type has a test
    // of its own.
    void CheckDates() {
        const auto [first, second, third] = row_.date_numbers();
        const auto within = [](int number, int last) { return number >= 1 && number <= last; };
        // The place in this list is the date type, so its order must follow the type's values.
        // Type 3 reads a month and a day: 12 and 25 fit, 13 and 1 don't. Type 4 has them one place
        // later, and type 1 wants a first number of 1 or more beside a second one from 1 to 7.
        const bool fits[] = {within(second, 7), first >= 1 && within(second, 7), within(second, 31),
                             within(first, 12) && within(second, 31),
                             within(second, 12) && within(third, 31)};
        const int type = row_.date_type();
        // The range test must come first: it keeps a type outside the list from indexing it.
        Expect(type >= 0 && type <= StaticActivity::kOnce && fits[type], "\"Date\" doesn't fit \"DateType\"");
        // Types up to kRota may last 7 * kDay at most, a full week included. Later types need just
        // a duration above 0.
        Expect(row_.duration() > 0 && (type > StaticActivity::kRota || row_.duration() <= 7 * kDay),
               "\"Duration\" is 0, or longer than its week");
        // "TimeData" is a number of hours here, and 23 is the largest that passes.
        for (const int id : row_.notify_ids())
            Expect(content_.Row("NotificationTbl", id)["TimeData"].Int() < 24,
                   "its notifications count in hours");
    }

    // An event that counts drinks can't be advanced in a restaurant that pours none. So each
    // restaurant with levels on an open main map needs a pouring machine, and each one without
    // gets its own fault.
    void CheckDrinks() {
        if (row_.kind().levels != ActivityKind::kByGoods || row_.sub_type() != ActivitySubType::kDrinks)
            return;
        // Maps that are closed or aren't main maps yield an empty list, so their restaurants are
        // passed over.
        for (const auto& [id, city] : StaticMapTbl::SharedStaticMapTbl()->static_maps())
            for (const int place : city->is_main_map() && city->is_open() ? city->chapter_ids() : IntList())
                if (Chapter(place) && Chapter(place)->level_size() > 0 && !PoursDrinks(place))
                    content_.Fault(kEvents, row_.id(), "wants drinks, and restaurant %d pours none", place);
    }

    // "Objectives", "RewardIds" and "Values" are read side by side. This compares their lengths,
    // which depend on the kind, and leaves the number of steps to CheckSteps.
    void CheckObjectives() {
        const IntList& objectives = row_.objectives();
        // For the other kinds objectives are amounts to reach one after the other. The search
        // finds the first pair whose left number isn't smaller, so equal neighbours fail too:
        // {5,10,20} passes, {5,10,10} doesn't.
        const bool are_thresholds = !row_.is({kOvercomeDial, kCityTea, kDriveIn});
        Expect(!are_thresholds ||
                   std::ranges::adjacent_find(objectives, std::greater_equal()) == objectives.end(),
               "\"Objectives\" must ascend");
        // A chef road has a grade before its first objective, and each grade a reward on each track.
        const size_t tracks = row_.is(kChefRoad3) ? 3 : 2;
        constexpr size_t kDialSlots = 8;
        // With 10 objectives a chef road of two tracks needs 2 * 11 = 22 rewards, and one of three
        // tracks 33. Dials with 4 objectives need 8 * 4 = 32. Other kinds have one reward for each
        // objective.
        const size_t rewards = row_.is(kChefRoads)      ? tracks * (objectives.size() + 1)
                               : row_.is(kOvercomeDial) ? kDialSlots * objectives.size()
                                                        : objectives.size();
        // These three kinds don't pair rewards with objectives. CheckDiceBoard counts the rewards
        // of a dice party, and CheckSteps wants a single one for a drive-in.
        Expect(row_.is({kDiceParty, kChefRace, kDriveIn}) || row_.reward_ids().size() == rewards,
               "\"RewardIds\" doesn't fit \"Objectives\"");
        CheckSteps();
        const size_t values = row_.values().size();
        // A range takes two numbers, so the count is odd: 11 values are three ranges and five
        // more.
        if (row_.is(kPondTreasure))
            Expect(values >= 5 && values % 2 == 1,
                   "\"Values\" needs a range for each game, and five numbers more");
        else if (row_.is(kChefRoads))
            Expect(values >= 1, "\"Values\" needs the points of a further grade");
        else if (!row_.is(kOvercomeDial))
            Expect(values == row_.reward_ids().size(), "\"Values\" isn't as long as \"RewardIds\"");
    }

    // Events that the player advances in levels must have as many steps as their menus have room for.
    void CheckSteps() {
        const size_t steps = row_.objectives().size();
        Expect(!row_.is({kLevels, kFastCooking, kFlowerMaster}) || steps == 3, "needs three \"Objectives\"");
        Expect(!row_.is(kPropLevels) || row_.objectives() == IntList{1, 2, 3},
               "lends a booster for each of {1,2,3}");
        Expect(!row_.is(kTreasureChest) || steps <= 3, "has three chests at most");
        // That leaves 3, 6 or 9 steps.
        Expect(!row_.is(kPerfectColoring) || (steps >= 3 && steps <= 9 && steps % 3 == 0),
               "its picture has up to nine parts, in threes");
        if (row_.is(kWinningStreak)) {
            Expect(steps >= 2 && steps <= 8 && steps % 2 == 0,
                   "its track has two equal halves of up to four steps");
            // "CustomRecord" holds question ids for this kind. CheckParty reads the same column as
            // a chapter and a reward, so its meaning hangs on the kind.
            Expect(row_.custom_record().size() == steps, "\"CustomRecord\" needs a question for each reward");
            ExpectRows(row_.custom_record(), "StaticQuestionTbl");
        }
        if (row_.is(kOvercomeDial)) CheckDial();
        if (!row_.is(kDriveIn)) return;
        // The first half holds minutes and the second half sizes, in the same order: {3,5,2,4} is
        // an order of size 2 in 3 minutes, then one of size 4 in 5.
        const bool fits = steps >= 2 && steps % 2 == 0 && row_.reward_size() == 1 &&
                          std::ranges::none_of(row_.objectives(), [](int value) { return value < 1; });
        Expect(fits, "\"Objectives\" are the orders' minutes, then their sizes; the last one pays");
    }

    // Objective number n stands for dial level n, counted from 1. Four objectives thus look up the
    // weights of levels 1 to 4.
    void CheckDial() {
        Expect(row_.objectives().size() >= 4, "there are four dials");
        for (int level = 1; level <= row_.objectives_size(); ++level)
            Expect(ProbabilityTbl::SharedProbabilityTbl()->static_level_probabilitys(level).size() == 8,
                   "each of its dials needs eight weights");
        for (const int id : row_.reward_ids()) {
            const Json reward = content_.Row("StaticRewardTbl", id);
            const Json yield = content_.Row("StaticEconomyTbl", reward["EconomyID"].Int());
            // Adds up three yes-or-no tests. Coins of 500 with no gems and "{}" for props give 1
            // and pass; coins together with gems give 2, and a prize with nothing gives 0.
            const int kinds = (reward["RewardPropIds"].Text() != "{}") + (yield["ProduceCoin"].Int() > 0) +
                              (yield["ProduceGem"].Int() > 0);
            Expect(kinds == 1, "a prize of a dial is one kind of prop, coins or gems");
        }
    }

    // For kPropStreaks the ids are props, for other kinds they are rewards. The same column must
    // therefore be looked up in a different table.
    void CheckRewards() {
        ExpectRows(row_.reward_ids(), row_.is(kPropStreaks) ? "FunctionPropTbl" : "StaticRewardTbl");
        for (const int id : row_.reward_ids()) {
            const Json reward = content_.Row("StaticRewardTbl", id);
            // A reward with an "ObjectId" unlocks something, and the event can come again when the
            // player already has it. Such a reward also needs an economy row or props: "ObjectId"
            // 12 with "EconomyID" 0 and "{}" is a fault.
            Expect(row_.is(kPropStreaks) || reward["ObjectId"].Int() == 0 || reward["EconomyID"].Int() != 0 ||
                       reward["RewardPropIds"].Text() != "{}",
                   "comes again, but has a reward with nothing for whoever owns what it unlocks");
        }
        // The coin rule below holds for levels and parties, but not for a dice party.
        if (row_.is(kDiceParty) || !row_.is({kLevels, kParties})) return;
        for (const int id : row_.reward_ids()) {
            // Coins are two steps away: the reward names an economy row, and that row has
            // "ProduceCoin".
            const int yield = content_.Row("StaticRewardTbl", id)["EconomyID"].Int();
            Expect(content_.Row("StaticEconomyTbl", yield)["ProduceCoin"].Int() == 0,
                   "its kind's menu pays no coins");
        }
    }

    // Leaves at the first fault in the map or its chapters, because the sums that follow would
    // mean nothing without them.
    void CheckParty() {
        const StaticMap* map = MapOf(row_);
        if (!map || !map->is_party_map() || map->id() >= 999)
            return Expect(false, "\"SubType\" names no party's map below 999");
        // `levels` is what the last objective must equal: the first chapter's levels, or those of
        // all chapters in a kMultipleParty. Chapters of 20, 5, 5 and 5 levels give 20 for a branch
        // party and 35 for a multiple one.
        int levels = 0, all_levels = 0, side_paths = 0, length = 0;
        for (int index = 0; index < map->chapter_size(); ++index) {
            const StaticChapter* chapter = Chapter(map->chapter_id(index));
            if (!chapter || !chapter->is_party_chapter())
                return Expect(false, "its map has other chapters than a party's");
            if (index == 0 || row_.is(kMultipleParty)) levels += chapter->level_size();
            all_levels += chapter->level_size();
            // Chapters after the first are side paths. The first of them has no other to match;
            // each later one is compared with the path before it. The count rises just for paths
            // with a limit and a reward, so a path that lacks one also brings the fault about
            // three side paths.
            if (index > 0 && row_.is(kBranchParty))
                Expect(chapter->open_limit() > 0 && chapter->reward_id() != 0 &&
                           (++side_paths == 1 || chapter->level_size() == length),
                       "a side path needs \"OpenLimit\", a reward, and as many levels as the others");
            // Must be set after the comparison above, which needs the length of the previous
            // chapter.
            length = chapter->level_size();
        }
        Expect(row_.objective_final() == levels, "its last objective isn't the number of its levels");
        Expect(!row_.is(kBranchParty) || side_paths == 3,
               "its menu has a column for each of three side paths");
        Expect(!row_.is(kCatParty) || row_.objectives() == IntList{5},
               "its cat has five steps to a single reward");
        // A kMultipleParty isn't big, however many levels it has. For the others all chapters
        // count, side paths too.
        const bool is_big = !row_.is(kMultipleParty) && all_levels > ActivityInfo::kBigPartyLevels;
        Expect(is_big || !row_.is(kBigSingleParties), "is too short for a big party");
        Expect(!is_big || row_.date_type() >= StaticActivity::kYearly, "a big party needs a calendar date");
        if (!row_.is(kSingleRanks)) return;
        const IntList& ranking = row_.custom_record();
        // The size is tested first, as the two places are read right after it: the endless
        // chapter, then the reward.
        Expect(ranking.size() == 2 && Chapter(ranking[0]) &&
                   Chapter(ranking[0])->is_single_endless_chapter() &&
                   content_.Has("StaticRewardTbl", ranking[1]),
               "\"CustomRecord\" needs its endless chapter and its first prize");
    }

    void CheckDiceBoard() {
        using Board = SinglePhotoZillionaireList;
        Expect(row_.reward_size() == Board::kCells, "the board has 30 cells");
        int cell = 0;
        for (const int value : row_.values()) {
            // Cells count from 0. The last face in kFaces is the gift, and must stand on these
            // three cells and on no other: it is a fault on cell 8, and so is any other face on
            // cell 7.
            const bool is_gift = cell == 7 || cell == 17 || cell == 26;
            Expect(
                std::ranges::count(Board::kFaces, value) == 1 && (value == Board::kFaces.back()) == is_gift,
                "a cell's value is no face of the die, or the gifts aren't on 7, 17 and 26");
            ++cell;
        }
    }

    Content& content_;
    const StaticActivity& row_;
};

// Counts the rows of each group, collects how many each group needs, and compares the two at the
// end. More rows than needed are no fault.
void CheckRivals(Content& content) {
    std::map<int, int> sizes;
    for (const auto& [id, row] : RankPlayersTbl::SharedRankPlayersTbl()->rank_players_tbl()) {
        ++sizes[row->group_type()];
        // A rival online for less than one interval finishes no level: 300 online with an interval
        // of 400 is a fault.
        if (row->level_interval_time() <= 0 || row->online_time() < row->level_interval_time() ||
            row->level_success_rate() <= 0)
            content.Fault("RankPlayersTbl", id, "never passes a level");
    }
    // Rank levels join this map below under their own numbers, so the RivalGroup values must
    // differ from those, or one need would replace the other.
    std::map<int, int> wanted = {
        {RivalGroup::kSingleParty, 39}, {RivalGroup::kChefRace, 49}, {RivalGroup::kTennis, 1}};
    IntList counts;
    ConstantTbl::SharedConstantTbl()->constant_value_vector(ConstantId::kCookingSkillRivals, counts);
    // Each number in the constant is the need of one group, counted on from kCookingSkill: {5,7}
    // wants 5 rows in that group and 7 in the next.
    for (size_t group = 0; group < counts.size(); ++group)
        wanted[RivalGroup::kCookingSkill + static_cast<int>(group)] = counts[group];
    for (int level = 0; level <= ConstantValue(ConstantId::kRankLevels); ++level) {
        // 39 rivals leave one of the 40 places for the player.
        wanted[level] = 39;
        for (int place = 1; place <= 40; ++place)
            if (!RankGroupTbl::SharedRankGroupTbl()->FindRankGroup(RankGroup::kContests, place, level))
                content.Fault("RankGroupTbl", 0, "rank level %d has no bracket for place %d", level, place);
    }
    // Looking up a group without rows gives 0, so a group that is missing altogether is reported
    // as well.
    for (const auto& [group, count] : wanted)
        if (sizes[group] < count)
            content.Fault("RankPlayersTbl", 0, "group %d has %d rows of %d", group, sizes[group], count);
}

// Counts the lanes that the race's robots can fill in each grade, and compares them with what each
// race event asks for.
void CheckRobots(Content& content) {
    const StaticRobotTbl& robots = *StaticRobotTbl::SharedStaticRobotTbl();
    const StaticRobot* player = robots.static_robot(StaticRobot::kPlayer);
    if (!player || player->is_motor_boat_race_robot())
        content.Fault("StaticRobotTbl", StaticRobot::kPlayer,
                      "must stand for the player, outside the race's group");
    std::map<int, std::set<int>> lanes;  // by grade; robots of one fill group share a lane
    for (const auto& [id, row] : robots.static_robot_tbl()) {
        if (!row->is_motor_boat_race_robot()) continue;
        // A fill group is stored as a negative number so that it can't equal a robot's id. Robots
        // 11 and 12 of fill group 3 both give -3, and robot 13 without a group gives 13: two
        // lanes.
        lanes[row->active_grade()].insert(row->fill_group() != 0 ? -row->fill_group() : id);
        if (row->totalScore_size() != 2 || row->active_time() <= 0 || row->refresh_score_time() <= 0)
            content.Fault("StaticRobotTbl", id, "needs \"TotalScore\" as \"[low,high]\", and times above 0");
    }
    // The kind and the three values are tested in the loop's condition, so other events get no
    // pass. Grade / 2 picks the value: grade 1 takes the first, 2 and 3 the second, 4 and 5 the
    // third. One lane is the player's, so a value of 6 needs 5 lanes of robots.
    for (const auto& [id, race] : Events())
        for (int grade = 1; race->is(kMotorBoatRace) && race->values().size() == 3 && grade <= 5; ++grade)
            if (static_cast<int>(lanes[grade].size()) < race->value(grade / 2) - 1)
                content.Fault(kEvents, id, "grade %d has too few robots", grade);
}

// Tests each endless row against its chapter, and gathers the sub-types of each chapter to test
// them together afterwards.
void CheckEndless(Content& content) {
    const char table[] = "LevelsEndlessTbl";
    std::map<int, std::set<int>> sub_types;
    int last_chapter = 0;
    for (const auto& [id, row] : LevelsEndlessTbl::SharedLevelsEndlessTbl()->levels_endless_tbl()) {
        const StaticChapter* chapter = Chapter(row->chapter_id());
        if (!chapter ||
            !(row->is_of_party() ? chapter->is_single_endless_chapter() : chapter->is_endless_chapter()))
            content.Fault(table, id,
                          "the mode overwrites its levels' progress, and needs a chapter of its own kind");
        else if (row->level_id() < 1 || row->level_id() > chapter->level_size() || row->level_index() < 1 ||
                 row->level_index() > 3)
            content.Fault(table, id, "its chapter has no such level or grade");
        // The exchange gives the previous row's chapter and stores this one's. A chapter that
        // differs from the previous but was seen before is split: in 5, 5, 6, 5 the last row is
        // the fault.
        if (std::exchange(last_chapter, row->chapter_id()) != row->chapter_id() &&
            sub_types.contains(last_chapter))
            content.Fault(table, id, "stands apart from the other rows of its chapter");
        // Must follow the test above, which would otherwise find each new chapter already there.
        sub_types[row->chapter_id()].insert(row->sub_type());
    }
    // The set must match exactly, so a sub-type 4 is as much a fault as a missing 2.
    for (const auto& [chapter, types] : sub_types)
        if (types != std::set{1, 2, 3})
            content.Fault("StaticChapterTbl", chapter, "its endless rows need the sub-types 1 to 3");
    // The value of each constant is a reward's id, while the fault is noted at the constant's own
    // row.
    for (const EConstantID gift : {ConstantId::kEndlessGiftReward1, ConstantId::kEndlessGiftReward2,
                                   ConstantId::kEndlessGiftReward3, ConstantId::kDiceBoardFinalReward})
        if (!content.Has("StaticRewardTbl", ConstantValue(gift)))
            content.Fault("ConstantTbl", gift, "names no reward");
}

}  // namespace

// The four parts don't depend on each other; their order is just that of the faults.
void CheckEvents(Content& content) {
    for (const auto& [id, row] : Events()) EventRules(content, *row).Check();
    CheckRivals(content);
    CheckRobots(content);
    CheckEndless(content);
}
