// The levels tab of the chapter screen.
#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/AniTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/View/Shown.h"
#include "tests/game/Screen/Map/InTheCity.h"

namespace {

using ChapterLevels = InTheCity;

TEST_F(ChapterLevels, ATapShowsALevelThatWasReachedAndItsTips) {
    WinKeys(2);
    // With no level remembered, the screen has to choose by itself, and after two keys that is
    // level 3.
    Runtime().ClearEnterChapterInfo();
    ASSERT_TRUE(OpenDiner());
    // The tap on a cell beyond the reached levels must leave "Level 3" in place, while the one on
    // "01" changes the level. Of the two tips only one stays: the tap on the limit takes away the
    // text of the objective.
    EXPECT_TRUE(Script(R"(expect Panel_grade "Level 3"
        expect Image_info/Text_limit "0:45"
        tap Panel_template[4]
        wait 0.5
        expect Panel_grade "Level 3"
        tap "01"
        wait for "Level 1"
        wait 0.7
        tap Image_info/Image_objective
        wait for "Serve 11 dishes"
        tap Image_info/Image_limit
        wait for no "Serve 11 dishes"
        back
        wait for no Panel_store)"));
    // The level that was chosen is remembered after the screen has closed.
    EXPECT_EQ(Runtime().enter_level_id_, 1);
}

TEST_F(ChapterLevels, TheChestWaitsForItsKeysAndThenOpensTheNextGroupWithItsReward) {
    WinKeys(3);
    // One win is not enough for level 4's key, so the chest stands at 3/4. The second Win(4)
    // further down brings the fourth key.
    Win(4);
    // The screen is to open on a level already passed, so that the chest's find button has
    // somewhere to lead: to level 4, the one whose key is missing.
    Runtime().SelectLevel(&LevelNo(1));
    ASSERT_TRUE(OpenDiner());
    ASSERT_TRUE(Script(R"(expect Text_limit "3/4"
        tap "01"
        tap Panel_add_template
        wait for Panel_level_key
        tap Image_add2/Panel_bg
        wait for Node_info/Image_info
        tap Panel_level_key/Button_find
        wait for "Level 4"
        wait for no Panel_level_key
        wait for no Panel_guard
        back
        wait for no Panel_store)"));
    EXPECT_TRUE(LevelNo(5).IsLevelClose()) << "looking at a passed level opens no group";

    Win(4);
    // Win only changes the data, so the flag is set by hand for the screen to show the new grade
    // as it does after a play. That is why the text reads "3/4" first and "4/4" only after the key
    // has come in.
    Runtime().new_grade_passed_ = true;
    const int coins = Wallet().coin();
    ASSERT_TRUE(Script(R"(tap Image_chapter1
        wait for "3/4"
        wait 1.3
        wait for "4/4"
        tap Panel_add_template
        wait 0.7
        wait 2)"));
    // The chest has been tapped but Button_get has not. Until then neither the next group nor the
    // coins may be touched, or a game that ends here would lose or double the reward.
    EXPECT_TRUE(LevelNo(5).IsLevelClose()) << "a game killed now still has the chest";
    EXPECT_EQ(Wallet().coin(), coins);
    ASSERT_TRUE(
        Script("tap Button_get\nwait for \"4/7\"\nwait for \"Level 5\"\nwait for no Panel_guard\nwait 1"));
    EXPECT_EQ(Wallet().coin(), coins + 60);
    // Of the new group only level 5 can be played, from grade 0; levels 6 and 7 stay at -1 until
    // their turn.
    EXPECT_THAT((std::vector{LevelNo(5).progress, LevelNo(6).progress, LevelNo(7).progress}),
                testing::ElementsAre(0, -1, -1));
}

TEST_F(ChapterLevels, EveryNewGradeIsShownWhateverTheFocusAndNothingIsPaidForIt) {
    // Unlike WinKeys, Win leaves its grade unshown, so the screen has two of them to play through
    // although the focus is on level 3.
    Win(1);
    Win(2);  // its reward has gems
    // The gems are read after the wins, which have paid their rewards already. Any later change
    // would mean that showing a grade pays a second time.
    const int gems = Wallet().gem();
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_Level, 3);
    // The start button is missing while the grades are being shown, and a back key in that time
    // must not close the screen.
    ASSERT_TRUE(Script(R"(wait 0.5
        expect no Node_level/Button_start
        back
        wait 0.5
        expect Panel_store
        wait for no Panel_guard
        wait for Node_level/Button_start
        expect Panel_grade "Level 3"
        expect Text_limit "2/4")"));
    // No level is left whose new grade still has to be shown.
    EXPECT_FALSE(Diner().GetChapterGradeUpLevel());
    EXPECT_EQ(Wallet().gem(), gems);
}

TEST_F(ChapterLevels, AMissingAnimationHoldsNoSequenceUp) {
    // A sequence that waited for the end of this animation would never lift Panel_guard. OpenDiner
    // waits for the guard to go, so it would fail on that.
    Modify(*AniTbl::SharedAniTbl(), R"([{"ID": 34, "Type": 3}])");
    Win(1);
    EXPECT_TRUE(OpenDiner());
    EXPECT_TRUE(Script("expect Node_level/Button_start"));
}

TEST_F(ChapterLevels, WithoutEnergyNoLevelStartsAndTheScreenComesBackWithTheBoostersChosen) {
    WinKeys(7);
    Player().SetCurEnergyNum(0);
    ASSERT_TRUE(OpenDiner());
    ASSERT_TRUE(Script("tap Node_level/Panel_prop1\ntap Node_level/Button_start\nwait 2"));
    // The offer may or may not have taken the place of the chapter screen. The back key is pressed
    // only if it has, since otherwise it would close the chapter screen itself.
    if (!Chapter().IsShown()) ASSERT_TRUE(Script("back"));  // closes the offer of energy
    EXPECT_TRUE(Script("wait for Node_level/Button_start\nexpect GameMap"));
    EXPECT_TRUE(Boosters().IsAttachProp(BoosterId::kNoBurn));
    // Goes to the kitchen tab and back to the levels, which must not take the chosen booster off.
    // Choosing another level afterwards must.
    EXPECT_TRUE(Script(R"(wait for no Panel_guard
        tap Image_machine
        wait for Image_kitchen
        wait for no Panel_guard
        tap Image_level
        wait for Node_level/Button_start
        wait for no Panel_guard)"));
    EXPECT_TRUE(Boosters().IsAttachProp(BoosterId::kNoBurn)) << "after a look at the upgrades";
    EXPECT_TRUE(Script("tap \"07\"\nwait 0.5"));
    EXPECT_FALSE(Boosters().IsAttachProp(BoosterId::kNoBurn)) << "they were for the other level";
}

TEST_F(ChapterLevels, ALockedBoosterNamesTheLevelThatHasToBePassed) {
    // The space after the number belongs to the check: without it "after level 80" would match as
    // well.
    constexpr struct {
        int booster;
        const char* level;
    } kCases[] = {{BoosterId::kDoubleIncome, "after level 8 "}, {BoosterId::kCake, "after level 8 "}};
    for (const auto& [id, level] : kCases) {
        const FunctionPropInfo& booster = *PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id);
        EXPECT_THAT(booster.GetPropLevelOpenStr(), testing::HasSubstr(level)) << id;
        EXPECT_FALSE(booster.CheckActive());
    }
    // Passing level 8 has to unlock both boosters, which were inactive just before.
    WinKeys(8);
    for (const auto& [id, level] : kCases)
        EXPECT_TRUE(PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id)->CheckActive()) << id;
}

TEST_F(ChapterLevels, AVideoStartsTheLevelWithABooster) {
    WinKeys(9);
    ASSERT_TRUE(OpenDiner());
    Chapter().FindWidget("Node_detail/Node_level/Button_free")->Show();  // as the growth engine would
    // Button_start is never tapped: once the video's Sheet has gone, the level has to start by
    // itself.
    EXPECT_TRUE(Script("tap Node_level/Button_free\nwait for Sheet\nwait for no Sheet\nwait for GamePlay"));
}

TEST_F(ChapterLevels, ALevelThatRefusesAfterTheDrawGivesTheScreenBack) {
    WinKeys(9);
    ASSERT_TRUE(OpenDiner());
    Chapter().FindWidget("Node_detail/Node_level/Button_free")->Show();
    ASSERT_TRUE(Script("tap Node_level/Button_free\nwait for Sheet\nwait for Panel_prop"));
    LevelInfo& level = *Runtime().GetEnterLevelInfo();
    // The level is closed between the draw of the booster and the start, so the start has to
    // refuse it. The old progress is kept to be put back below.
    const int progress = std::exchange(level.progress, LevelInfo::kClosed);
    ASSERT_TRUE(Script("wait for no Panel_prop\nexpect GameMap"));
    level.progress = progress;
    // With the progress restored, an ordinary start has to work. It could not if the refusal had
    // left the screen blocked.
    EXPECT_TRUE(Script("tap Node_level/Button_start\nwait for GamePlay"));
}

TEST_F(ChapterLevels, AFinishedLevelLeadsToOneThatIsNot) {
    WinKeys(1);
    // WinKeys stops at the grade that gives the key, so two more wins are needed to finish level
    // 1. TriggerNewGrade then marks them as shown, as WinKeys does for its own.
    Win(1);
    Win(1);
    LevelNo(1).TriggerNewGrade();
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_Level, 1);
    // A finished level has the replay icon and no start button. The find button leads on to level
    // 2, where the start button is back.
    EXPECT_TRUE(Script(R"(wait for Node_replay/Image_icon
        expect no Node_level/Button_start
        wait 1
        tap Node_level/Button_find
        wait for "Level 2"
        wait for Node_level/Button_start)"));
}

TEST_F(ChapterLevels, TheChaptersRewardBringsTheHardLevelWhoseCoolDownCanBeBought) {
    const int last = Diner().GetLevelSize();
    const std::string number = std::to_string(last);
    WinKeys(last);
    Win(last);
    LevelNo(last).TriggerNewGrade();
    // An empty wallet makes the sums below exact: 10 gems after the chapter's reward, and 5 after
    // the cool-down has been bought.
    Own(0, 0);
    Chapter().EnterChapterInfo(1, EChapterInfoSubType_Level, last);
    ASSERT_TRUE(Script("wait for \"" + number + "/" + number +
                       "\"\nwait 1\ntap Panel_add_template\ntap Button_get\nwait 5"));
    EXPECT_TRUE(Diner().is_reward_got);
    EXPECT_EQ(Wallet().gem(), 10);

    CurrentScreen()->CloseAllUI();
    // Playing the hard level starts its cool-down, during which the map shows the time and no
    // tips. The 3700 seconds in the background outlast it, and then the tips take the place of the
    // time.
    CityShown()->PlayHardLevel();
    Map().RefreshChapters();
    ASSERT_TRUE(Script(R"(wait for no Panel_lock_info
        wait 1
        expect Image_hardlevel_time
        expect no Image_hardlevel_tips
        background 3700
        wait 0.2
        expect Image_hardlevel_tips
        tap Image_hardlevel_tips
        wait for Node_hard/Image_info
        wait 1
        wait for Node_level/Button_start)"));
    CityShown()->PlayHardLevel();
    int started = 0;
    // Ends the second cool-down before the purchase is asked for. The callback still has to run
    // once, but the 10 gems stay, as there is nothing left to pay for.
    CityShown()->HardLevelCoollongDownFulfil(false);
    EXPECT_TRUE(Economy().ResetHardLevelCoollingDownForBuy(&Diner(), [&] { ++started; }, {}));
    EXPECT_EQ(started, 1);
    EXPECT_EQ(Wallet().gem(), 10) << "it had ended while the player was asked";
    // The third cool-down is still running when the player says yes, so this time the price is
    // taken: 10 - 5 = 5.
    CityShown()->PlayHardLevel();
    ASSERT_TRUE(Script("tap \"" + number +
                       "\"\ntap Panel_hard_temple\nwait 1\ntap Button_hard_level\ntap Button_yes\nwait 1"));
    EXPECT_EQ(Wallet().gem(), 5);
    EXPECT_TRUE(CityShown()->IsHardLevelCoollingDown()) << "it has started anew";
    // The hard level's id comes right after that of the last ordinary level.
    EXPECT_EQ(Runtime().enter_level_id_, last + 1);
}

}  // namespace
