/*
 * Checks how works and achievements count progress, keep it, pay for it and list it. Only loads a
 * small table and starts the profile on a saved record; the tests then report events through
 * UpdateChapterWorkInfo and collect with GetCurReward, which pays one step at a time. Calling
 * Start in between shows what survives a new start. A step reads {what,amount}, and a saved entry
 * begins with the step and its progress.
 */
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Level/StaticChapterTbl.h"
#include "Implementary/Data/Static/Player/StaticChapterWorkTbl.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

using namespace ChapterWorkKind;

class ChapterWorks : public Profile {
protected:
    static ChapterWorkInfo& Work(int index = 0) { return *::ChapterWorks().chapter_work_info(index); }

    struct Row {
        int kind;
        const char* steps;
        int chapter = 0;
    };
    // Numbers the rows from 1 in their order, while Work counts from 0. The record is read against
    // these rows, so the table has to be loaded first.
    static void Only(const std::vector<Row>& rows, const char* record = "") {
        std::string json;
        int id = 0;
        for (const Row& row : rows)
            json += ",{\"ID\":" + std::to_string(++id) + ",\"Type\":" + std::to_string(row.kind) +
                    ",\"ChapterID\":" + std::to_string(row.chapter) + ",\"Progress\":\"" + row.steps + "\"}";
        Read(*StaticChapterWorkTbl::SharedStaticChapterWorkTbl(), ("[" + json.substr(1) + "]").c_str());
        StartWith(RecordId::kChapterWork, record);
    }
};

TEST_F(ChapterWorks, WhatIsDoneWhileARewardWaitsCountsTowardsTheNext) {
    Only({{kWin, "[{0,2}.{0,5}.{0,9}]"}});
    EXPECT_FALSE(Work().GetCurReward());
    const auto win = [](int times) {
        while (times-- > 0) ::ChapterWorks().UpdateChapterWorkInfo(kWin, 0, 1, true);
    };
    win(2);
    EXPECT_EQ(::ChapterWorks().GetCompleteTipsChapterWork(), &Work());
    Work().TipsComplete();
    // These wins come while the first reward waits. The display stays at "2 / 2", but the count
    // goes on to 4, which shows as "4 / 5" once the reward is taken.
    win(2);
    EXPECT_EQ(Work().GetProgressStr(), "2 / 2");
    EXPECT_FALSE(::ChapterWorks().GetCompleteTipsChapterWork()) << "it was told once";
    Start();
    ASSERT_TRUE(Work().GetCurReward());
    EXPECT_EQ(Work().GetProgressStr(), "4 / 5");
}

TEST_F(ChapterWorks, ADamagedStepIsNotPaidForEver) {
    // The step lies far below the range and the progress far above it. The work must begin at its
    // first step, pay its two steps and end.
    Only({{kWin, "[{0,2}.{0,5}]"}}, "[{-2147483648,2147483647,1,0}]");
    int paid = 0;
    while (Work().GetCurReward()) ++paid;
    EXPECT_EQ(paid, 2);
    // A step beyond the last one counts as finished and pays nothing.
    Only({{kWin, "[{0,2}.{0,5}]"}}, "[{99,-5,1,1}]");
    EXPECT_FALSE(Work().GetCurReward());
}

TEST_F(ChapterWorks, AnUpgradeBoughtWhileARewardWaitsIsNotLost) {
    Only({{kMachineGrade, "[{301,2}.{301,3}.{303,2}]"}});
    EXPECT_FALSE(::ChapterWorks().UpdateChapterWorkInfo(kMachineGrade, kDrinks, 2, true));
    // Level 2 meets the first step, and level 3 the second while the first reward still waits. So
    // two rewards follow each other, and the third step stays open.
    for (int level : {2, 3}) {
        Machine(kGrill).SetLevel(level);
        ::ChapterWorks().UpdateChapterWorkInfo(kMachineGrade, kGrill, level, true);
    }
    EXPECT_TRUE(Work().GetCurReward());
    EXPECT_TRUE(Work().GetCurReward());
    EXPECT_FALSE(Work().GetCurReward());
}

TEST_F(ChapterWorks, AGradeThatNoLongerHoldsIsTakenBackAtTheStart) {
    // The record claims two finished steps, but the chapter in this profile does not have the
    // grade for even the first.
    Only({{kChapterGrade, "[{1,1}.{1,2}.{1,3}]", 1}}, "[{2,0,1,1}]");
    EXPECT_EQ(Work().step(), 0);
}

TEST_F(ChapterWorks, ANewDayCountsTheLoginAndForgetsYesterdaysWins) {
    User().continuous_login_days_ = 2;
    User().is_new_login_day_ = true;
    // The login goes from 1 to 2. The 5 wins of 8 earned nothing and fall to 0. The 7 wins had
    // reached the steps of 2 and 5, so 5 are kept for these two rewards.
    Only({{kLoginDays, "[{0,3}]"}, {kWinToday, "[{0,8}]"}, {kWinToday, "[{0,2}.{0,5}.{0,9}]"}},
         "[{0,1,1,1}.{0,5,1,1}.{0,7,1,1}]");
    Start();
    EXPECT_EQ(Stored(RecordId::kChapterWork), "[{0,2,1,1}.{0,0,1,1}.{0,5,1,1}]")
        << "two rewards wait, and only they are kept";
    ::ChapterWorks().UpdateChapterWorkInfo(kWinToday, 0, 1, true);
    // A second start on the same day must not clear the win just counted.
    Start();
    EXPECT_EQ(Work(1).GetCurProgress(), 1) << "of the same day";
}

TEST_F(ChapterWorks, AWinCountsOneForEachBoosterUsed) {
    Only({{kWinWithBooster, "[{3,2}]"}});
    // Both boosters are reported, but the step asks for booster 3, so only one of the two counts.
    for (int booster : {3, 4}) ::ChapterWorks().UpdateChapterWorkInfo(kWinWithBooster, booster, 0, true);
    EXPECT_EQ(Work().GetCurProgress(), 1);
}

TEST_F(ChapterWorks, RestoredProgressClosesTheWorksOfFinishedChaptersWithoutRewards) {
    const char* steps = "[{0,2}.{0,5}.{0,9}]";
    Only({{kOrder, steps, 1}, {kOrder, steps, 2}, {kWin, steps}});
    // The level before the last must leave the work open. The last one closes it as {3,9}: past
    // its three steps, at the highest amount. The works of chapter 2 and of the wins stay as they
    // were.
    const int last = PlayerLists::GetChapterList()->chapter(1)->GetLevelSize();
    ::ChapterWorks().ForceFinishLevelProgressChaterWorks(&Level(last - 1));
    EXPECT_FALSE(Work(0).IsCurIndexMax());
    ::ChapterWorks().ForceFinishLevelProgressChaterWorks(&Level(last));
    EXPECT_EQ(Stored(RecordId::kChapterWork), "[{3,9,0,1}.{0,0,1,1}.{0,0,1,1}]");
    EXPECT_FALSE(::ChapterWorks().GetCanGetRewardChapterWork());
}

TEST_F(ChapterWorks, ViewsListRewardsFirstAndFinishedWorksLast) {
    const char* steps = "[{0,10}]";
    // By ID: 1 is finished, 2 and 3 stand at 2 and 7 of 10, 4 has its reward waiting, 5 belongs to
    // chapter 1 and stands at 9, and 6 names chapter 999 and is left out of the lists.
    Only({{kWin, steps},
          {kWin, steps},
          {kWin, steps},
          {kWin, steps},
          {kOrder, steps, 1},
          {kOrder, steps, 999}},
         "[{1,10,1,1}.{0,2,1,1}.{0,7,1,1}.{0,10,1,1}.{0,9,1,1}]");
    const auto ids = [](auto fill) {
        ChapterWorkList::Works works;
        fill(works);
        std::vector<int> found;
        for (const ChapterWorkInfo* work : works) found.push_back(work->static_chapter_work()->id());
        return found;
    };
    // The waiting reward leads, then the general works with the most progress first. The chapter's
    // work follows them in spite of its 9, and the finished one is last.
    EXPECT_EQ(ids([](auto& out) { ::ChapterWorks().GetAllWorks(out, 0); }), (std::vector{4, 3, 2, 5, 1}));
    EXPECT_EQ(ids([](auto& out) { ::ChapterWorks().GetIndexWorks(out, 0, 0); }), (std::vector{4, 3, 2, 1}));
    EXPECT_EQ(ids([](auto& out) { ::ChapterWorks().GetIndexWorks(out, 1, 0); }), (std::vector{5}));
}

TEST_F(ChapterWorks, ACitysWorkWaitsForItsLastRestaurant) {
    Only({{kMapGrade, "[{3,1}.{3,2}.{3,3}]"}, {kWin, "[{0,2}]"}});
    MapInfo& city = *PlayerLists::GetMapList()->map(3);
    city.is_open = true;
    // Opens three restaurants of the city. Chapter 10 still holds back its work and its
    // achievement, but not its stars.
    for (const int chapter : {7, 8, 9}) city.GetChapterForClsID(chapter)->is_open = true;
    const auto listed = [] {
        ChapterWorkList::Works all, of_city;
        ::ChapterWorks().GetAllWorks(all, 0);
        ::ChapterWorks().GetIndexWorks(of_city, 3, 0);
        return std::pair(all.size(), of_city.size());
    };
    EXPECT_EQ(listed(), std::pair(size_t{1}, size_t{0})) << "one is still to come";
    EXPECT_FALSE(city.CheckMapAchievement());
    EXPECT_EQ(city.GetAllChapterPassNumGrade(), 3) << "its stars wait for nothing";
    rapidjson::Document open;
    // With this row the city no longer waits for chapter 10, and its work joins both lists.
    open.Parse(R"([{"ID": 10, "IsOpen": 0}])");
    StaticChapterTbl::SharedStaticChapterTbl()->LoadTblFunc(open, true);
    EXPECT_EQ(listed(), std::pair(size_t{2}, size_t{1}));
}

TEST_F(ChapterWorks, EveryDeliveredWorkReadsWellAtEachStep) {
    ChapterWorkList::Works works;
    ::ChapterWorks().GetAllWorks(works, 0);
    // Uses the delivered table, not rows from Only. An empty list would let the loops below pass
    // without checking a text.
    ASSERT_GT(works.size(), 20u);
    for (int step = 0; step < 3; ++step) {
        ::ChapterWorks().SetWorksPrograss(step);
        for (const ChapterWorkInfo* work : works) {
            const std::string text = work->GetName() + ": " + work->GetDescribe();
            // A '#', a double space or a space at the end hints at a part of the text that was not
            // filled in.
            EXPECT_TRUE(text.find('#') == text.npos && text.find("  ") == text.npos && !text.ends_with(' '))
                << text;
            EXPECT_TRUE(work->IsGemReward()) << text;
        }
    }
}

TEST_F(ChapterWorks, AnAchievementPaysEachStepOnceItIsMet) {
    constexpr EAchievementType kCoins = 1;
    AchievementList& list = *PlayerLists::GetAchievementList();
    EXPECT_EQ(list.GetAchievementReward(kCoins), 0);
    EXPECT_TRUE(list.UpdateAchievementProgress(kCoins, 1200));
    // While the reward waits, the display stops at the step's amount, and the plus stands for the
    // 200 above it.
    EXPECT_EQ(list.achievement_info(kCoins)->GetProgressStr(), "1,000+ / 1,000");
    list.UpdateAchievementProgress(kCoins, 100'000);
    // The coins now meet several steps. Each start pays the next one, and after the third nothing
    // is left, so 0 comes back.
    for (int reward : {2, 5, 10, 0}) {
        Start();
        EXPECT_EQ(list.GetAchievementReward(kCoins), reward);
    }
}

}  // namespace
