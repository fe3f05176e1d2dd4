// The whole game without a window, on the tables and layouts that it is delivered with, played from scripts.
#pragma once

#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "Platform/ChannelInterface.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/HostCalls.h"
#include "engine/base/Settings.h"
#include "engine/run/App.h"
#include "engine/run/Runner.h"
#include "engine/run/Session.h"
#include "host/Answers.h"
#include "tests/TempFolder.h"

class WholeGame : public testing::Test {
protected:
    WholeGame() {
        // Otherwise the day could end in the middle of a test that lets hours pass.
        Clock::Get().Fix("2026-12-26 10:00:00");
        Settings::Get().Open(disk / "settings");
        TutorManager::is_switched_off = true;  // unless the test switches them on
        ActivityInfo::only_open.emplace();     // only the events that the test opens
        RegisterHost({.headless = true});
    }
    ~WholeGame() override {
        End();
        Settings::Get().Close();
        TutorManager::is_switched_off = false;
        ActivityInfo::only_open.reset();
        Clock::Get().Release();
        Logger::SetEnabled(true);  // the launch has set the log as for players
        Logger::SetEnabledFileLog(true);
        Logger::level_ = 2;
    }

    // Call it before Start. The game gets a slim package, and the rest by "bundles", "packs" or "hot".
    static void Deliver(const std::string& way) {
        Files::Get().SetRoot(std::filesystem::absolute("build/delivery/" + way));
        RegisterHost({.headless = true, .channel = way == "packs" ? "GooglePlay" : "", .delivery = way});
    }
    void Start() {
        runner = std::make_unique<Runner>(*CreateApp(), Runner::Options{.headless = true, .draws = draws});
        ASSERT_TRUE(runner->Start());
    }
    void End() {
        if (runner) runner->Close();
        runner.reset();
    }
    // Lets the game run. Returns the ids of the screens that came, in order.
    std::string Play(float secs) {
        std::string met;
        for (int frame = 0; frame < secs * 60; ++frame) {
            EXPECT_TRUE(runner->Frame());
            const std::string id = std::to_string(Screens().current_scene()->screen_id());
            if (!met.ends_with(id)) met += id;
        }
        return met;
    }
    // Lines as in tests/session.
    bool Script(std::string_view lines) { return Session(*runner).PlayText(lines, "the test's script"); }
    bool StartToTitle() {
        Start();
        return Script("tap Panel_privacy_policy/Button_ok\nwait for no Panel_privacy_policy\nwait 2");
    }
    // A new player's map, without the level that comes before it. `at_title` may change tables.
    bool StartToMap(const Callback& at_title = {}) {
        if (!StartToTitle()) return false;
        SkipFirstLevel();
        ::Run(at_title);
        return Script("tap Button_start\nwait for GameMap\nwait for no Loading\nwait 2");
    }
    static void SkipFirstLevel() {
        ConfigManager::SharedConfigManager()->LoadGame(User().cur_langue_id_);
        SetRows(Constants(),
                R"([{"Type": 0, "Value": 0, "ID": )" + std::to_string(ConstantId::kPassesBeforeMap) + "}]");
    }
    static void SetRows(TableLoader& table, const std::string& json) {
        rapidjson::Document rows;
        ASSERT_FALSE(rows.Parse(json.c_str()).HasParseError()) << json;
        table.LoadTblFunc(rows, false);
    }

    bool draws = false;  // a script's "shot" needs it
    TempFolder disk;
    std::unique_ptr<Runner> runner;
};
