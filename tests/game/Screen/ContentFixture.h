// A running game with the tables and layouts that players get, on an empty screen.
#pragma once

#include "Core/Common.h"
#include "Core/FitResolution.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConfigManager.h"
#include "engine/base/Log.h"
#include "tests/game/Screen/RunningGame.h"

// Tests read `log` to learn what loading and opening views has reported, and clear it when they
// want the reports of one step alone.
class ContentFixture : public RunningGame {
protected:
    ContentFixture() {
        // Set first, so that reports from loading the tables are kept too.
        SetLogSink([this](std::string_view line) { log.append(line).append("\n"); });
        UserInfo::SharedUserInfo()->is_dev_ = true;  // missing widgets are reported
        ConfigManager::SharedConfigManager()->LoadConfig();
        ConfigManager::SharedConfigManager()->LoadGame(1);
        Common::SharedFitResolution()->SetEditorResolution({1580, 720});
        Common::SharedFitResolution()->InitResolutionInfo();
        ShowEmptyScreen();
    }
    // The sink holds a pointer to this fixture and must not outlive it.
    ~ContentFixture() override { SetLogSink({}); }

    // The two seconds let the change of screen finish before a test adds views.
    static void ShowEmptyScreen() {
        ScreenManager::SharedSceneManager()->Build(EGameScreenID_Homepage, {});
        Secs(2);
    }

    std::string log;
};
