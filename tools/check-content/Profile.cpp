// Checks boosters, tasks, works and collections: lists stored by position, and rows that code counts on.
#include <algorithm>
#include <set>

#include "Content.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/WorkKinds.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"

namespace {

// Runs eight checks, listed in CheckProfile at the end, and reports what they find through
// Content::Fault; none of them uses a result of another. Most columns are read raw through
// Content, with ItemOf and EconomyOf following the links to shop items and their money. Daily
// tasks, chapter works, chapters and one constant come from the typed tables instead, whose
// objects offer kinds, steps and lists ready to compare. The check of numbered tables comes first
// and walks each table once, comparing every id with the one expected next.
void CheckNumbered(Content& content) {
    struct Numbered {
        const char* table;
        int rows = 0;  // 0: any number
    };
    // Only the last two tables have a fixed length; the others may grow at their end.
    const Numbered kTables[] = {
        {"FunctionPropTbl"}, {"StaticChapterWorkTbl"}, {"SocialSharedTbl"},         {"StaticClothTbl"},
        {"StaticHeadTbl"},   {"StaticMiniEscapeTbl"},  {"PlayerGradeTbl"},          {"CakeGradeTbl"},
        {"PiggyGradeTbl"},   {"DaySignTbl", 7},        {"StaticAchievementTbl", 12}};
    for (const auto& [table, wanted] : kTables) {
        int next = 1;
        for (const auto& [id, row] : content.Table(table)) {
            // Ids 1, 2, 5 give one fault, at 5, which names 3 as missing. The count then goes on
            // from 6, so a gap isn't reported again for each later row.
            if (id != next) content.Fault(table, id, "ids run from 1 without gaps, and %d is missing", next);
            next = id + 1;
        }
        // This is the last id, or 0 for an empty table, and equals the number of rows only if
        // there are no gaps.
        if (wanted != 0 && next - 1 != wanted)
            content.Fault(table, next - 1, "it has exactly %d rows", wanted);
    }
}

// Works for any row with a "ShopItemID": here props, purchases, heads and clothes.
const Json& ItemOf(const Content& content, const Json& row) {
    return content.Row("StaticShopTbl", row["ShopItemID"].Int());
}

const Json& EconomyOf(const Content& content, const Json& row) {
    return content.Row("StaticEconomyTbl", row["EconomyID"].Int());
}

void CheckCakeAndPiggy(Content& content) {
    const int stack =
        ItemOf(content, content.Row("FunctionPropTbl", BoosterId::kCake))["ObjectOverlap"].Int();
    for (const auto& [id, row] : content.Table("CakeGradeTbl")) {
        if ((*row)["Max"].Int() > stack)
            content.Fault("CakeGradeTbl", id, "only %d cakes can be held", stack);
        // The first grade may be free, the later ones must cost gems.
        if (id > 1 && EconomyOf(content, *row)["ConsumeGem"].Int() <= 0)
            content.Fault("CakeGradeTbl", id, "costs no gems");
    }
    for (const auto& [id, row] : content.Table("PiggyGradeTbl")) {
        const Json& purchase = content.Row("StaticPurchaseTbl", (*row)["PurchaseId"].Int());
        // The gems lie three links away: purchase, shop item, economy row. They must exceed the
        // limit, so a "LimitGem" of 100 needs a yield of at least 101.
        const int capacity = EconomyOf(content, ItemOf(content, purchase))["ProduceGem"].Int();
        if (capacity <= (*row)["LimitGem"].Int())
            content.Fault("PiggyGradeTbl", id, "its purchase yields %d gems, not above \"LimitGem\"",
                          capacity);
    }
}

// A new chef road empties this item's stack by its id.
void CheckBadges(Content& content) {
    constexpr int kBadgesItem = 21023;
    // If the prop led to another item, its badges would outlast the emptied stack.
    if (content.Row("FunctionPropTbl", BoosterId::kChefRoadBadge)["ShopItemID"].Int() != kBadgesItem)
        content.Fault("FunctionPropTbl", BoosterId::kChefRoadBadge, "its shop item must be %d", kBadgesItem);
}

// Tells whether a task can go to everybody. Kinds from kOrder upwards count by their order, so a
// new kind with a higher number is included without a change here; tasks that count levels pass
// only with the key 0.
bool IsAlwaysDealt(const StaticDayWork* work) {
    using namespace DayWorkKind;
    const EDayWorkLogicType kind = work->logic_type();
    return kind == kDish || kind == kLove || kind == kCombo || kind >= kOrder ||
           (kind == kLevelPassed && work->progress_id() == 0);
}

void CheckDailyTasks(Content& content) {
    constexpr int kLeastChoice = 5;  // three are dealt, and some may be exchanged
    const char* table = "StaticDayWorkTbl";
    for (EDayWorkGradeType grade : {DayWorkGrade::kEasy, DayWorkGrade::kMedium, DayWorkGrade::kHard}) {
        const auto works = StaticDayWorkTbl::SharedStaticDayWorkTbl()->OfGrade(grade);
        // Finds the first such task in the order of OfGrade, so the order of the rows matters: a
        // later one with the key 0 doesn't help.
        const auto levels = std::ranges::find(works, DayWorkKind::kLevelPassed, &StaticDayWork::logic_type);
        if (levels == works.end() || (*levels)->progress_id() != 0)
            content.Fault(table, 0, "the first task of grade %d that counts levels needs the key 0", grade);
        if (std::ranges::count_if(works, IsAlwaysDealt) < kLeastChoice)
            content.Fault(table, 0, "grade %d has fewer than %d tasks for everybody", grade, kLeastChoice);
    }
    for (const auto& [id, work] : StaticDayWorkTbl::SharedStaticDayWorkTbl()->static_day_works()) {
        if (work->progress_param() < 1 || work->reward_ids().empty())
            content.Fault(table, id, "needs a goal and a reward");
        if (work->logic_type() == DayWorkKind::kAutoServe || work->logic_type() == DayWorkKind::kSlowCombo)
            content.Fault(table, id, "nothing reports kind %d", work->logic_type());
        for (int reward : work->reward_ids())
            if (!content.Has("StaticRewardTbl", reward))
                content.Fault(table, id, "there is no reward %d", reward);
    }
}

void CheckChapterWorks(Content& content) {
    constexpr size_t kSteps = 3;
    const char* table = "StaticChapterWorkTbl";
    std::set<int> graded_chapters;
    for (const auto& [id, work] :
         StaticChapterWorkTbl::SharedStaticChapterWorkTbl()->static_chapter_works()) {
        // The steps below are read by index from all three lists, so a work with other lengths is
        // reported once and skipped.
        if (work->progress().size() != kSteps || work->name_ids().size() != kSteps ||
            work->reward_economies().size() != kSteps) {
            content.Fault(table, id, "needs %zu steps, each with a name and a reward", kSteps);
            continue;
        }
        const bool of_chapter = work->type() == ChapterWorkKind::kChapterGrade;
        if (of_chapter) graded_chapters.insert(work->progress_id(0));
        for (int step = 0; step < work->progress_size(); ++step) {
            if (!content.Has("GameStringTbl", work->name_id(step)) ||
                !content.Has("StaticEconomyTbl", work->reward_economy_for_index(step)))
                content.Fault(table, id, "the name or the reward of step %d is missing", step + 1);
            // Each total must exceed the one before, and the first must exceed 0: 10, 20, 20 is
            // faulted at the third step.
            if (work->is_number_work() &&
                work->progress_parm(step) <= (step ? work->progress_parm(step - 1) : 0))
                content.Fault(table, id, "its totals must rise");
            if ((of_chapter || work->type() == ChapterWorkKind::kMapGrade) &&
                work->progress_parm(step) != step + 1)
                content.Fault(table, id, "its steps are the grades 1, 2 and 3");
        }
    }
    // Uses the chapters gathered above, so this loop must come last. A work skipped for its
    // lengths isn't among them, and its chapter may be reported here as well.
    for (const auto& [id, chapter] : StaticChapterTbl::SharedStaticChapterTbl()->static_chapters())
        if (chapter->is_open() && chapter->is_main_chapter() && !graded_chapters.contains(id))
            content.Fault("StaticChapterTbl", id, "no chapter work of kind 4 follows its grades");
}

void CheckRewardLists(Content& content) {
    const ConstantTbl& constants = *ConstantTbl::SharedConstantTbl();
    // The text goes through "%s", so that a percent sign in it isn't taken for a format.
    const auto fault = [&](EConstantID id, const char* text) {
        content.Fault("ConstantTbl", id, "%s", text);
    };
    const auto numbers = [&](EConstantID id) {
        return Content::Numbers(content.Row("ConstantTbl", id)["Value"]);
    };
    for (EConstantID id :
         {ConstantId::kLongSignRewards, ConstantId::kDailyTaskRewards, ConstantId::kChefRoadBoxRewards})
        for (int reward : numbers(id)) {
            const Json& row = content.Row("StaticRewardTbl", reward);
            if (!row) fault(id, "names a reward that there isn't");
            if (id == ConstantId::kChefRoadBoxRewards && EconomyOf(content, row)["ProduceCoin"].Int() > 0)
                fault(id, "rewards with coins are never drawn");
        }
    if (numbers(ConstantId::kLongSignDays).size() != 4 || numbers(ConstantId::kLongSignRewards).size() != 4)
        fault(ConstantId::kLongSignDays, "the sign-in has four milestones, each with a reward");
    // Looks for a neighbour that isn't larger: 7, 14, 14, 28 is faulted at the second pair.
    if (const IntList days = numbers(ConstantId::kLongSignDays);
        std::ranges::adjacent_find(days, std::greater_equal()) != days.end())
        fault(ConstantId::kLongSignDays, "each milestone lies after the one before");
    // The flat numbers don't show where one track ends, so the lists are counted in the typed
    // constant.
    const Constant* boxes = constants.constant(ConstantId::kChefRoadBoxRewards);
    if (!boxes || boxes->lists().size() != 3)
        fault(ConstantId::kChefRoadBoxRewards, "needs a list for each of three tracks");
    for (const auto& [id, row] : content.Table("DaySignTbl")) {
        const Json& reward = content.Row("StaticRewardTbl", (*row)["RewardID"].Int());
        const Json& money = EconomyOf(content, reward);
        // Counts kinds, not pieces: one prop and some coins make 2 things, too many for day 3 but
        // fine for day 7, which has room for 4.
        const int things = static_cast<int>(Content::Numbers(reward["RewardPropIds"]).size()) +
                           (money["ProduceCoin"].Int() > 0) + (money["ProduceGem"].Int() > 0);
        const int room = id == 7 ? 4 : 1;
        if ((*row)["RewardID"].Int() <= 0) content.Fault("DaySignTbl", id, "has no reward");
        if (things > room)
            content.Fault("DaySignTbl", id, "its reward holds %d things, its card shows %d", things, room);
    }
}

void CheckCollections(Content& content) {
    constexpr int kForGems = 2;
    for (const char* table : {"StaticHeadTbl", "StaticClothTbl"})
        for (const auto& [id, row] : content.Table(table)) {
            const Json& item = ItemOf(content, *row);
            // Applies to what no event gives; rows without a shop item are passed over.
            if (item && (*row)["Obtain_Way"].Int() <= 0 && item["UnlockType"].Int() != kForGems)
                content.Fault(table, id, "can't be bought: its shop item needs \"UnlockType\" 2");
        }
    for (const char* table : {"StaticHeadTbl", "StaticHeadFrameTbl"})
        for (const auto& [id, row] : content.Table(table))
            if ((*row)["Obtain_Way"].Int() > 0 && (*row)["ShopItemID"].Int() == 0)
                content.Fault(table, id,
                              "an event gives it, but without a shop item all own it from the start");
    for (const auto& [id, row] : content.Table("StaticRoleTbl")) {
        const IntList clothes = Content::Numbers((*row)["ClothIds"]);
        // The empty list is tested first, since the first cloth is read by index.
        if ((*row)["IsOpenDressUp"].Int() == 0 &&
            (clothes.empty() || content.Row("StaticClothTbl", clothes[0])["SkinName"].View() != "skin1"))
            content.Fault("StaticRoleTbl", id, "its first cloth is its own, with the skin \"skin1\"");
    }
}

void CheckNoticesAndShares(Content& content) {
    std::set<IntList> texts;
    // Two notices clash only if all three texts are the same. The insert both tests and remembers
    // them.
    for (const auto& [id, row] : content.Table("StaticGameNoticeTbl"))
        if (id <= 0 ||
            !texts.insert({(*row)["Title"].Int(), (*row)["SubTitle1"].Int(), (*row)["SubDesc1"].Int()})
                 .second)
            content.Fault("StaticGameNoticeTbl", id, "needs an id above 0 and texts of its own");
    std::set<int> covered;
    for (const auto& [id, row] : content.Table("SocialSharedTbl")) {
        const int type = (*row)["DataType"].Int();
        if (covered.contains(type))
            content.Fault("SocialSharedTbl", id, "an earlier row takes all its shares");
        // A row without "DataID" takes every share of its type, so it must come after the rows for
        // single ids. The type is added after the test, or the row would fault itself.
        if (Content::Numbers((*row)["DataID"]).empty()) covered.insert(type);
    }
}

}  // namespace

void CheckProfile(Content& content) {
    // All checks share one signature, which lets them stand in a list; a new one has to be added
    // here to run.
    for (auto check : {CheckNumbered, CheckCakeAndPiggy, CheckBadges, CheckDailyTasks, CheckChapterWorks,
                       CheckRewardLists, CheckCollections, CheckNoticesAndShares})
        check(content);
}
