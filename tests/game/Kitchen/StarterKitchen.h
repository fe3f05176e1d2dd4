// The starter content as a new player finds it: chapter 1 with its kitchen, 100 coins, no gems.
#pragma once

#include <rapidjson/document.h>

#include "Implementary/Builder/BuildersDirector.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Settings.h"
#include "tests/TempFolder.h"

// Gives each test a game of its own without screens: a fixed clock, settings in a temporary
// folder, loaded tables and lists built from them. Tests change tables with Read or records with
// Store, then call Start to have the lists take them up. The accessors look entries up anew on
// each call and dereference them at once, so an id must exist. The singletons outlive a test, so
// the destructor empties them again.
class StarterKitchen : public testing::Test {
protected:
    // Ids count up from the first of each row, so kCola is 105 and kDrinks 303.
    enum { kBun = 101, kPatty, kLettuce, kTomato, kCola };
    enum { kGrill = 301, kPlates, kDrinks };
    static constexpr ERecordId kFoods = 24, kMachines = 25;

    StarterKitchen() {
        // Time stands still until a test calls Advance, so durations come out exact.
        Clock::Get().Fix("2024-02-20 12:00:00");
        Settings::Get().Open(disk_ / "settings");
        ConfigManager::SharedConfigManager()->LoadConfig();
        ConfigManager::SharedConfigManager()->LoadGame(1);
        // Has to come last, as the lists are built from the tables loaded above.
        Start();
    }
    ~StarterKitchen() override {
        // The lists go before the tables whose rows they refer to.
        BuildersDirector::PurgeBuildersDirector();
        ConfigManager::SharedConfigManager()->Clear();
        Settings::Get().Close();
        *UserInfo::SharedUserInfo() = UserInfo();
        Clock::Get().Release();
    }

    // Rebuilds all lists from tables and records, as a restart does.
    static void Start() {
        // Don't keep references to list entries across this; look them up again.
        DataBuilder& data = *BuildersDirector::SharedBuildersDirector()->GetDataBuilder();
        data.ClearListInfo();
        data.InitializeGameList();
    }
    static std::string Stored(ERecordId id) {
        return GameRecordManager::SharedGameRecordManager()->GetStringRecord(id);
    }
    static void Store(ERecordId id, const std::string& text) {
        GameRecordManager::SharedGameRecordManager()->SetStringRecord(id, text);
    }
    template <class Table>
    static void Read(Table& table, const char* rows) {
        rapidjson::Document json;
        json.Parse(rows);
        // On a parse error this leaves only Read, with the table untouched, and the test goes on
        // with the failure noted.
        ASSERT_FALSE(json.HasParseError()) << rows;
        // The new rows replace the old ones instead of joining them.
        table.Clear();
        table.LoadTblFunc(json, false);
    }

    static EconomyList& Wallet() { return *PlayerLists::GetEconomyList(); }
    static ShopItemList& Items() { return *PlayerLists::GetShopItemList(); }
    static BaseFoodInfo& Food(int id) { return *PlayerLists::GetBaseFoodList()->basefood_info(id); }
    static MachineInfo& Machine(int id) { return *PlayerLists::GetMachineList()->machine_info(id); }
    static MainFoodInfo& Dish(int id) { return *PlayerLists::GetMainFoodList()->mainfood_info(id); }
    static ChapterInfo& Chapter() { return *PlayerLists::GetChapterList()->chapter(1); }
    static LevelInfo& Level(int number) { return *Chapter().GetLevelForID(number); }

    // Wins every level before `number`, up to the grade that brings its key.
    static void PlayUpTo(int number) {
        // Starts from level 1 on each call, so levels won earlier are played again.
        for (int before = 1; before < number; ++before) {
            for (int grade = 1; grade <= Level(before).GetLevelKeyProgress(); ++grade) {
                PlayerLists::GetLevelList()->EnterLevel(Level(before).id(), grade, true);
                PlayerLists::GetLevelList()->PassLevel(Level(before).id(), grade, 0, true);
                PlayerLists::GetLevelList()->ExitLevel();
            }
            // The next level may be among those opened here, so this comes before the loop moves
            // on.
            if (Chapter().CheckChapterLevelsOpen()) Chapter().OpenChapterLevels();
        }
    }

private:
    // Destroyed after the destructor's body, so the settings are closed before their folder goes.
    TempFolder disk_;
};
