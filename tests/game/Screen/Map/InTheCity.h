// The whole game on the first city's map, and short ways to the progress that a test needs.
#pragma once

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/TableLoader.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Map/Chapter/ChapterParts.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "tests/game/WholeGame.h"

class InTheCity : public WholeGame {
protected:
    void SetUp() override {
        ASSERT_TRUE(StartToMap([this] {
            User().is_close_tutors_ = true;
            ChangeTables();
        }));
        Runtime().CountNexChapterTips();
        CurrentScreen()->CloseAllUI();  // closes whatever greets a player
        ASSERT_TRUE(Script("wait 1"));
    }
    virtual void ChangeTables() {}
    static void Modify(TableLoader& table, const std::string& json) {
        rapidjson::Document rows;
        ASSERT_FALSE(rows.Parse(json.c_str()).HasParseError()) << json;
        table.LoadTblFunc(rows, true);
    }

    static ChapterInfo& Diner() { return *PlayerLists::GetChapterList()->chapter(1); }
    static LevelInfo& LevelNo(int number) { return *PlayerLists::GetLevelList()->level(1, number); }
    static GameChapterView& Chapter() { return *Views().GetGameChapterView(); }
    static GameMapView& Map() { return *Views().GetCurMapView(); }
    static void Own(int coins, int gems) {
        Wallet().AddCoin(coins - Wallet().coin());
        Wallet().AddGem(gems - Wallet().gem());
    }

    // Wins the level's next grade as a play would. The chapter screen has yet to show it.
    static void Win(int number) {
        LevelList& levels = *PlayerLists::GetLevelList();
        const int id = LevelNo(number).id(), grade = LevelNo(number).next_progress();
        ASSERT_TRUE(levels.EnterLevel(id, grade, true)) << number;
        levels.PassLevel(id, grade, 0, true);
        levels.ExitLevel();
    }
    // Wins the levels up to `last`, each up to its key, as if already shown. The next group stays closed.
    static void WinKeys(int last) {
        for (int number = 1; number <= last; ++number) {
            if (LevelNo(number).IsLevelClose()) Diner().OpenChapterLevels();
            for (int grade = LevelNo(number).progress; grade < LevelNo(number).GetLevelKeyProgress(); ++grade)
                Win(number);
            LevelNo(number).TriggerNewGrade();
        }
        Runtime().new_grade_passed_ = false;
    }
    // Opens the diner, and waits until nothing moves on its screen any more.
    bool OpenDiner() {
        return Script("tap Image_chapter1\nwait for Panel_store\nwait for no Panel_guard\nwait 0.7");
    }
};
