/*
 * Tests the developer menu's switches and level sliders, and the jump to a level. A switch is
 * checked in the saved record and a slider in the value it leaves in the level list. A jump is
 * checked in the player's progress and gems, after a script has gone from the home page back to
 * the map.
 */
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Develop/LevelJump.h"
#include "tests/game/Develop/DevMenus.h"

namespace {

TEST_F(DevMenus, SwitchesAreStoredAsTheyStand) {
    ASSERT_TRUE(StartToMap());
    Menu().EnterDevMenu();
    ASSERT_TRUE(Script("tap CheckBox_free\ntap CheckBox_ad"));
    // The whole record is compared, so a switch that changed without being tapped would show too.
    EXPECT_EQ(Records().GetStringRecord(RecordId::kDevData),
              "{0,1,1,1,1,1,1,0,1,0,(100.000000|100.000000),1,1,1,1,1,,,1,1,1,,1,1,0,1,1,1}");
}

// The slider shifts the level's objective between the two ends in its row, here -4 and 4.
TEST_F(DevMenus, ASliderStandsForTheValueBetweenItsEnds) {
    ASSERT_TRUE(StartToMap());
    User().is_all_maps_open_ = true;
    LevelList& levels = *PlayerLists::GetLevelList();
    LevelInfo* level = levels.level(1, 2);
    SetCells(
        *StaticLevelTbl::SharedStaticLevelTbl(),
        R"([{"ID": 102, "LevelsKParams": "[{-4,4,0,0,0,0,0,0}.{-4,4,0,0,0,0,0,0}.{-4,4,0,0,0,0,0,0}]"}])");
    Runtime().SelectLevel(level);
    Menu().StartLevel();
    auto* slider = Find<Slider>(Menu().editor_root(), "Panel_level_process_select/Slider_objective");
    ASSERT_TRUE(slider);
    // 30 percent of the way from -4 to 4 is -4 + 0.3 * 8 = -1.6. The -1 expected below is that
    // value cut towards zero; rounding would give -2.
    slider->SetPercent(30);
    // The test calls the handler itself, once for each event, so that moving and releasing can be
    // told apart.
    slider->on_change(slider, Slider::Event::Moved);
    EXPECT_EQ(levels.test_objective_k, 0) << "only the released thumb counts";
    slider->on_change(slider, Slider::Event::Released);
    EXPECT_EQ(levels.test_objective_k, -1);
    EXPECT_EQ(Read(slider, "Text_objective"), "objective : -1");
    auto* fixed = Find<Slider>(Menu().editor_root(), "Panel_level_process_select/Slider_limit");
    EXPECT_EQ(fixed->Percent(), 0) << "both ends are the same";
}

TEST_F(DevMenus, GoingBackToAnEarlierLevelClosesTheLaterOnes) {
    ASSERT_TRUE(StartToMap());
    const auto passed = [](int level) {
        // The list is asked anew at each call, so no pointer to a level is kept across a jump.
        return PlayerLists::GetLevelList()->level(level)->IsLevelOncePass();
    };
    LevelJump::To(112, 5000);
    ASSERT_TRUE(Script("wait for Homepage\ntap Button_start\nwait for GameMap\nwait 2"));
    EXPECT_TRUE(passed(111));
    EXPECT_EQ(Wallet().gem(), 5000);

    LevelJump::To(103, 100);
    ASSERT_TRUE(Script("wait for Homepage\ntap Button_start\nwait for GameMap\nwait 2"));
    EXPECT_TRUE(passed(102));
    EXPECT_FALSE(passed(104));
    EXPECT_FALSE(passed(111));
    // The jump sets the gems and doesn't add them: 100 are left, not 5100.
    EXPECT_EQ(Wallet().gem(), 100);
}

TEST_F(DevMenus, AnIdThatIsNoMainLevelKeepsTheSave) {
    ASSERT_TRUE(StartToMap());
    const std::string levels = Records().GetStringRecord(RecordId::kLevel);
    LevelJump::To(0, 100);
    ASSERT_TRUE(Script("wait for \"No main level has the id 0.\""));
    // The saved levels must equal the copy taken before the jump, so the refusal has to come
    // before anything is written.
    EXPECT_EQ(Records().GetStringRecord(RecordId::kLevel), levels);
}

}  // namespace
