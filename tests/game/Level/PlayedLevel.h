// A level of the diner in its kitchen, without the HUD: the test starts it, serves, and revives.
#pragma once

#include <rapidjson/document.h>

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/FunctionProp/FunctionPropCollection.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/MakingFood/MakingFoodCollection.h"
#include "Implementary/GameObject/Mission/FoodMissionCollection.h"
#include "Implementary/GameObject/Mission/GameFoodMission.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "tests/game/WholeGame.h"

// Plays a level through the game's own screens and objects, with the test acting as the player.
// Enter() writes the level's table row, loads the play screen and starts the level; the test then
// lets frames pass with Until() or PlayOut(), finds guests with Waiting() or NextGuest() and feeds
// them with Serve() or ServeAll(). Enter() may be called again within a test, since Arrange()
// leaves the current level before it selects the next. Level, orders and wallet are shared game
// state, not members, so coins earned in one play still count in the next.
class PlayedLevel : public WholeGame {
protected:
    static constexpr int kFirstLevel = 101, kBurger = 201, kCola = 205;
    using Missions = FoodMissionCollection::Missions;

    // Puts an empty view in place of the registered "GameMenu", so the play screen comes up
    // without it. The real one is copied to hud_ first, because the registry outlives this test.
    // TearDown() puts it back even if an assertion here fails.
    void SetUp() override {
        if (const ViewClass* hud = FindView("GameMenu")) hud_ = *hud;
        RegisterView("GameMenu", {});
        ASSERT_TRUE(StartToTitle());
        ASSERT_TRUE(Script("tap Button_start\nwait for Loading\nwait for no Loading\nwait 1"));
        User().is_close_tutors_ = true;
        PlayerLists::GetLevelList()->pass_num = 5;  // a beginner's guests would wait for ever
    }
    void TearDown() override { RegisterView("GameMenu", hud_); }

    // A fatal assertion leaves just this function, so after a row that does not parse the caller
    // goes on with the table unchanged.
    static void Change(TableLoader& table, const std::string& rows) {
        rapidjson::Document json;
        json.Parse(rows.c_str());
        ASSERT_FALSE(json.HasParseError()) << rows;
        table.LoadTblFunc(json, true);
    }
    // Prepares a level with cells like {"Limit", 5}. At `progress` 1, its second grade, no dish is new.
    static LevelInfo* Arrange(const std::map<std::string, int>& cells, int id, int progress) {
        std::map<std::string, int> all = cells;
        // insert() keeps keys that are already there, so the caller's cells win over these
        // defaults: with {"Limit", 2} passed in, the 5 below is dropped.
        all.insert({{"ObjectiveType", kObjectiveTurnover},
                    {"Objective", 10},
                    {"LimitType", kLimitGuests},
                    {"Limit", 5},
                    {"ConditionType", 0},
                    {"MissionsSize", 5},
                    {"FoodsSize", 5},
                    {"CellMaxSize", 1},
                    {"Appear", 3},
                    {"WaitingTime", 44},
                    {"StartTime", 0}});
        std::string row = "[{\"ID\": " + std::to_string(id);
        // The value is written three times, so 5 becomes "{5,5,5}" and the level plays alike
        // whichever entry its progress picks.
        for (const auto& [key, value] : all) {
            const std::string text = std::to_string(value);
            row += ", \"" + key + "\": \"{" + text + "," + text + "," + text + "}\"";
        }
        Change(*StaticLevelTbl::SharedStaticLevelTbl(), row + "}]");

        LevelInfo* level = PlayerLists::GetLevelList()->level(id);
        level->progress = progress;
        Level().ExitLevel();
        Runtime().SelectLevel(level);
        return level;
    }
    void Enter(const std::map<std::string, int>& cells = {}, int id = kFirstLevel, int progress = 1) {
        const LevelInfo* level = Arrange(cells, id, progress);
        Level().EnterLevel(level->static_level()->chapter_id(), level->GetLevelId(), progress, true);
        Screens().LoadingAndGoToScreen(EGameScreenID_GamePlay);
        ASSERT_TRUE(Script("wait for Loading\nwait for no Loading\nwait 1"));
        Boosters().UseAttachProps(true);
        Level().LevelStart(true);
        Play(0.05f);
    }

    bool Until(const std::function<bool()>& is_so, float most_secs = 120) {
        // Counts 60 frames to a second, so the default of 120 lets at most 7200 pass. The
        // condition is asked before each frame and again for the result, so one with side effects,
        // like PlayOut()'s, runs once more there.
        for (int frame = 0; frame < most_secs * 60 && !is_so(); ++frame) runner->Frame();
        return is_so();
    }
    static Missions Waiting() {
        Missions waiting;
        Orders().GetRunningWaitingMissions(waiting);
        return waiting;
    }
    // Returns null, with a failure recorded, if nobody waits within 120 seconds.
    GameFoodMission* NextGuest() {
        EXPECT_TRUE(Until([] { return !Waiting().empty(); }));
        return Waiting().empty() ? nullptr : Waiting().front();
    }

    static GameFoodMission* Serve(const MainFoodInfo* dish) {
        return Level().SubmitFood(Slots().GetMainFoodFromInfo(dish, 0), dish->static_mainfood()->id(), {},
                                  {});
    }
    static void ServeAll(const GameFoodMission* order) {
        for (const MainFoodInfo* dish : order->OfferedFoods(true)) Serve(dish);
    }
    // Plays until the result, and serves every guest at once or nobody.
    bool PlayOut(bool serving) {
        // Serving happens inside the condition, so the guest at the front is fed once per frame.
        return Until(
            [=] {
                if (serving && !Waiting().empty()) ServeAll(Waiting().front());
                return Level().is_level_state_success() || Level().is_level_state_faild();
            },
            300);
    }

    static int Coins() { return PlayerLists::GetEconomyList()->coin(); }
    static GameFunctionProp* Stocked(int id) {
        User().is_all_maps_open_ = true;
        GameFunctionProp* booster = Boosters().game_prop(id);
        booster->prop_info()->Unlock();
        booster->prop_info()->RecoverProp(3);
        return booster;
    }

private:
    ViewClass hud_;
};
