/*
 * Checks how points, cakes and the piggy bank move the player's standing and how each survives the
 * save. Most tests write a player record, let a restart read it, act on the player and compare the
 * standing or the stored text. Time moves by hand, so a batch ripens exactly when a test lets it.
 * A restart in the middle of a test proves that a state comes from the record and not from memory.
 */
#include "Core/Names/FeatureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Screen/RedDot/RedDotKeys.h"
#include "Implementary/Screen/RedDot/RedDotMgr.h"
#include "tests/game/Profile/ProfileFixture.h"

namespace {

class PlayerProfile : public Profile {
protected:
    // Level and points are compared as one pair, since points mean nothing without the level they
    // count towards.
    static std::pair<int, int> Standing() { return {Player().level(), Player().exp()}; }
};

// The first levels need 25, 35 and 45 points.
TEST_F(PlayerProfile, AGainRaisesOneLevelAndTheNextGoesOn) {
    // 20 + 45 makes 65; level 1 takes 25, which leaves 40 at level 2. That is over the 35 needed
    // there, but one gain raises one level, so the next point moves on: 41 - 35 = 6 at level 3.
    // The 4 points asked about first would reach just 24 of 25.
    StartWith(RecordId::kPlayerInfo, "{1,20}");
    EXPECT_FALSE(Player().IsPlayerNearlyLevelUp(4));
    EXPECT_TRUE(Player().AddPlayerExp(45));
    EXPECT_EQ(Standing(), std::pair(2, 40));
    EXPECT_TRUE(Player().AddPlayerExp(1));
    EXPECT_EQ(Stored(RecordId::kPlayerInfo), "{3,6,1,5,,1,,,0,1,0,5,}");
    EXPECT_EQ(reports.count(FeatureId::kPlayerLevelUp), 2u);

    User().is_enable_player_level_ = true;
    // 6 + 39 makes exactly the 45 points that level 3 needs, and the pending reward is read after
    // a restart, so it has to outlive one.
    Player().AddPlayerExp(39);
    Start();
    EXPECT_TRUE(Player().is_grade_reward_pending());
}

TEST_F(PlayerProfile, TheAnimationOfAGainWalksBackThroughLevels) {
    StartWith(RecordId::kPlayerInfo, "{3,10}");
    // Level 3 with 10 points is a total of 25 + 35 + 10 = 70, so a gain of 40 began at 30, or 5
    // points into level 2. Four steps of 10 follow. The third shows level 2 with a full 35 and not
    // level 3 with 0.
    const std::pair<int, int> kSteps[] = {{2, 15}, {2, 25}, {2, 35}, {3, 10}};
    for (int step = 0; step < 4; ++step) {
        const std::pair shown(Player().GetPlayerTempLv(40, 4, step), Player().GetPlayerTempExp(40, 4, step));
        EXPECT_EQ(shown, kSteps[step]) << step;
    }
}

TEST_F(PlayerProfile, AForcedTotalOnlyMovesForwardAndStopsAtTheTop) {
    EXPECT_FALSE(Player().MinusLevelDev());
    // A total of 70 is 25 + 35 + 10, hence 10/45 at level 3. The lower 65 that follows must change
    // nothing.
    Player().ForceUpdatePlayerTotalExp(70);
    Player().ForceUpdatePlayerTotalExp(65);
    EXPECT_EQ(Player().GetPlayerExpStr(), "10/45");

    Player().ForceUpdatePlayerTotalExp(10'000'000);
    const std::pair top = Standing();
    EXPECT_EQ(Player().GetPlayerExpPercent(), 100);
    // At the top a gain still reports success but leaves level and points alone.
    EXPECT_TRUE(Player().AddPlayerExp(50));
    EXPECT_EQ(Standing(), top);
}

TEST_F(PlayerProfile, AnotherSaveIsAheadByLevelCakeOrPiggy) {
    Store(RecordId::kPlayerInfo, "{4,10,1,5,,2,,,0,2,30,5,}");
    // Level decides first, then points, so {3,40} is behind {4,10}. A higher cake grade, or more
    // gems at the same piggy grade, also puts a save ahead. 99 gems at piggy grade 1 don't beat 30
    // at grade 2, and an equal save isn't ahead.
    const std::pair<const char*, bool> kCases[] = {{"", false},
                                                   {"{4,10,1,5,,2,,,0,2,30,5,}", false},
                                                   {"{3,40}", false},
                                                   {"{4,11}", true},
                                                   {"{1,0,1,5,,3}", true},
                                                   {"{1,0,1,5,,1,,,0,2,31}", true},
                                                   {"{1,0,1,5,,1,,,0,1,99}", false}};
    for (const auto& [cloud, is_ahead] : kCases)
        EXPECT_EQ(Player().CheckPlayerNeedDiscover(cloud), is_ahead) << cloud;
}

TEST_F(PlayerProfile, TheCakeRipensIsCollectedAndUpgraded) {
    RedDotConstructor::GetInstance()->Initialize();
    RedDotMgr& badges = *RedDotMgr::GetInstance();
    // The badge starts at zero, so the 1 counted later comes from the batch that ripens.
    badges.ResetRedDotState(red_dot::kShopFreeCake, 0);
    EXPECT_FALSE(Player().CanGetFreeCake(false)) << "only while a batch bakes";
    ASSERT_TRUE(Player().GetCurCakeReward());
    EXPECT_FALSE(Player().GetCurCakeReward());

    EXPECT_EQ(Player().GetNextCakeGradeUpCost(), 10);
    for (int grade = 1; grade < 4; ++grade) Player().LevelUpCurCake();
    EXPECT_EQ(Player().GetCakeSecsLeft(), kHour) << "the faster oven begins with the next batch";
    Pass(kHour);
    EXPECT_EQ(badges.CountOf(red_dot::kShopFreeCake), 1);

    // The room left is smaller than a batch, which is reported as a short reward; collecting is
    // still allowed and stops at 12.
    Player().GetCurCakeProp()->RecoverProp(11);
    EXPECT_TRUE(Player().IsCurCakeRewardLess());
    ASSERT_TRUE(Player().GetCurCakeReward());
    Pass(100);
    Start();
    EXPECT_EQ(Player().GetCurCakeNumStr(), "12/12");
    EXPECT_FALSE(User().CheckCakeRewardNotification()) << "there is no room for the next batch";
    // The batch begun at collection takes 2700 seconds at the new grade, and the 100 that passed
    // are still counted after the restart.
    EXPECT_EQ(Player().GetCakeSecsLeft(), 2600);
    Player().FinishCakeTime();
    Start();
    EXPECT_TRUE(Player().IsCurCakeGetRewardTimeOut());
}

TEST_F(PlayerProfile, ThePiggyBreaksFromItsLimitOnAndStaysAtTheTopGrade) {
    const struct {
        const char* grade_and_gems;
        bool breaks;
        int grade;
    } kCases[] = {{"1,59", false, 1}, {"1,60", true, 2}, {"9,600", true, 4}};
    for (const auto& given : kCases) {
        StartWith(RecordId::kPlayerInfo, std::string("{1,0,1,5,,1,,,0,") + given.grade_and_gems + "}");
        EXPECT_EQ(Player().GetCurPiggyReward(), given.breaks);
        Start();
        EXPECT_EQ(Player().piggy_grade(), given.grade);
        EXPECT_EQ(Player().piggy_gems() == 0, given.breaks);
    }
}

}  // namespace
