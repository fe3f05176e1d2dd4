// Boosters and other props.
#include "Core/ZREventDispatcher.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "tests/game/Kitchen/StarterKitchen.h"

using testing::ElementsAre;

namespace {

// Checks how props are unlocked, given, used and bought, and how those that work for a time run
// down. Progress comes from PlayUpTo, logins and the place in the game are set by hand, and Start
// shows what a restart makes of the records. Prop counts aren't part of the record kProps, which
// can be emptied without losing them. Time moves only through Clock and Tick, so the minutes left
// can be compared exactly.
constexpr ERecordId kProps = 10;

FunctionPropList& Props() { return *PlayerLists::GetFunctionPropList(); }
FunctionPropInfo& Prop(int id) { return *Props().function_prop_info_for_id(id); }

// The quick flame opens with level 4, the candy jar once level 6 is passed.
TEST_F(StarterKitchen, BoostersComeWithTheirLevels) {
    // PlayUpTo(6) wins levels 1 to 5, which leaves the candy jar locked; with 7, level 6 is won as
    // well.
    const struct {
        int level;
        bool flame, candy;
    } cases[] = {{3, false, false}, {4, true, false}, {6, true, false}, {7, true, true}};
    for (const auto& [level, flame, candy] : cases) {
        // Both records are emptied before Start reads them, so no case inherits what the one
        // before it stored there.
        Store(22, "");
        Store(21, "");
        Start();
        PlayUpTo(level);
        Props().CheckFunctionPropsLockInfo();
        EXPECT_EQ(Prop(3).is_unlocked(), flame) << level;
        EXPECT_EQ(Prop(6).is_unlocked(), candy) << level;
        Store(kProps, "");
    }
}

TEST_F(StarterKitchen, TheFirstLoginGivesBoostersOnce) {
    EXPECT_EQ(Prop(3).GetProp(), 0);
    UserInfo::SharedUserInfo()->game_login_days_ = UserInfo::SharedUserInfo()->today_login_times_ = 1;
    Store(kProps, "");
    Start();
    EXPECT_EQ(Prop(3).GetProp(), 3);
    EXPECT_TRUE(Prop(3).ConsumeProp(1));
    Start();
    EXPECT_EQ(Prop(3).GetProp(), 2) << "back from the title in the same login";

    UserInfo::SharedUserInfo()->today_login_times_ = 2;
    // The empty record brings the gift again, although this is the second login of the day. The
    // count is kept elsewhere, so the 2 that are left and 3 new ones make 5.
    Store(kProps, "");
    Start();
    EXPECT_EQ(Prop(3).GetProp(), 5) << "the first start was killed before it came to them";
}

TEST_F(StarterKitchen, ABoosterIsFreeOnTheLevelThatOpensIt) {
    PlayUpTo(4);
    FunctionPropInfo& flame = Prop(3);
    std::vector<int> told;
    const auto listener = ZREventDispatcher::AddEventListener(
        "PROP_COUNT_CHANGE", [&told](void* id) { told.push_back(*static_cast<int*>(id)); });
    // Tells the prop which level is being played, here the one that opens it.
    RuntimeInfo::SharedRuntimeInfo()->select_chapter_id_ = 1;
    RuntimeInfo::SharedRuntimeInfo()->enter_level_id_ = 4;
    flame.ClearProp();
    EXPECT_TRUE(flame.UseProp()) << "also for a player who has none left";
    flame.AddProp(2);
    EXPECT_TRUE(flame.UseProp());
    EXPECT_EQ(flame.GetProp(), 2);
    // With level 4 won, a use is no longer free: 2 becomes 1, and the chapter counts its first
    // consumed prop.
    PlayUpTo(5);
    EXPECT_TRUE(flame.UseProp());
    EXPECT_EQ(flame.GetProp(), 1);
    EXPECT_EQ(Chapter().prop_consume_total, 1);
    // ClearProp and the two free uses send nothing; AddProp and the paid use send the id once
    // each.
    EXPECT_THAT(told, ElementsAre(3, 3)) << "got and used";
    ZREventDispatcher::RemoveEventListener(listener);
}

TEST_F(StarterKitchen, BoostersAreBoughtForGems) {
    std::map<int, GrowthTexts> told;
    FeatureList::on_event = [&told](int feature, const GrowthTexts& values) { told[feature] = values; };
    EXPECT_FALSE(Prop(3).BuyProp(7, 3));
    EXPECT_TRUE(told.empty());
    Wallet().AddGem(10);
    EXPECT_TRUE(Prop(3).BuyProp(7, 3));
    // The handler is static and holds a reference to the local map, so it has to go before the
    // test ends.
    FeatureList::on_event = {};
    EXPECT_EQ(Wallet().gem(), 6) << "one price for all three";
    EXPECT_EQ(Prop(3).GetProp(), 3);
    EXPECT_EQ(told[15][59], "7") << "where it was bought";
    EXPECT_EQ(told[42][62], "3");
}

// Props 19 and 33 have the same effect: 19 for 30 minutes, 33 for 5.
class KeepProps : public StarterKitchen {
protected:
    KeepProps() {
        Read(*StaticShopTbl::SharedStaticShopTbl(),
             R"([{"ID":19,"ObjectOverlap":99},{"ID":33,"ObjectOverlap":99}])");
        Read(*FunctionPropTbl::SharedFunctionPropTbl(),
             R"([{"ID":19,"SubType":5,"BuyNum":30,"ShopItemID":19},
                 {"ID":33,"SubType":5,"BuyNum":5,"ShopItemID":33}])");
        Read(*GameStringTbl::SharedGameStringTbl(),
             R"([{"ID":500,"Text":"d"},{"ID":501,"Text":"h"},{"ID":502,"Text":"m"},{"ID":503,"Text":"s"}])");
        Start();
    }
    static void Get(int id, int count) { Prop(id).RewardProp(count, false, 0, -1, 0, false); }
};

TEST_F(KeepProps, WorkForATimeThatGoesOnWhileThePlayerIsAway) {
    Get(19, 1);
    EXPECT_EQ(Prop(19).GetProp(), 0) << "used at once";
    Start();
    EXPECT_EQ(Prop(19).GetCurLeftAttachKeepTimeStr(), "30m") << "in the second in which it was got";
    Clock::Get().Advance(60);
    // Two of 33 are worth 10 minutes. They go to 19, which has the same effect and is running
    // already: 30 - 1 + 10 = 39.
    Get(33, 2);
    EXPECT_FALSE(Prop(33).IsAttachKeepTime());
    Start();
    EXPECT_EQ(Prop(19).GetCurLeftAttachKeepTimeStr(), "39m");
    // Tick counts down within the running game while the clock stands still.
    Props().Tick(60);
    EXPECT_EQ(Prop(19).GetCurLeftAttachKeepTimeStr(), "38m");

    Clock::Get().Advance(40 * 60);
    Start();
    EXPECT_FALSE(Prop(19).IsAttachKeepTime());
    EXPECT_EQ(Stored(kProps), "[{0,,0}.{0,,0}]");
}

TEST_F(KeepProps, ComeWithOnAFlightWestwards) {
    Get(19, 1);
    // Sets the clock back by 8 hours, as a new time zone would. The time left must not grow by
    // them, and the 31 minutes that follow count from the new time.
    Clock::Get().Advance(-8 * 3600);
    Start();
    EXPECT_EQ(Prop(19).GetCurLeftAttachKeepTimeStr(), "30m");
    Clock::Get().Advance(31 * 60);
    Start();
    EXPECT_FALSE(Prop(19).IsAttachKeepTime());
}

TEST_F(KeepProps, TellTheTimeLeftInItsLargestUnit) {
    // Minutes are rounded down, as 3599 seconds give 59m, but days are rounded up, as one second
    // more than a day gives 2d.
    const struct {
        int seconds;
        const char* text;
    } cases[] = {{59, "59s"}, {3599, "59m"}, {3600, "1h"}, {86400, "1d"}, {86401, "2d"}};
    for (const auto& [seconds, text] : cases) {
        // Time is added to what is left, so without this 59 and 3599 seconds would make 3658, more
        // than an hour.
        Prop(19).ClearAttachKeepTime();
        Prop(19).AddAttachKeepTime(seconds);
        EXPECT_EQ(Prop(19).GetCurLeftAttachKeepTimeStr(), text);
    }
}

}  // namespace
