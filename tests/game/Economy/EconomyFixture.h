// The whole game at its title, with a player who holds 100 coins and 10 gems, on a Saturday at 10:00.
#pragma once

#include <filesystem>

#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Menu/Gift/RewardMenuView.h"
#include "tests/game/WholeGame.h"

// Gives each test the same clock and wallet, and lets it kill the game: Snapshot copies the
// settings files as they are on the disk, and RestartFrom ends the game and starts it on such a
// copy.
class EconomyFixture : public WholeGame {
protected:
    EconomyFixture() { Clock::Get().Fix("2026-12-26 10:00:00"); }
    // Handlers left here by a test may refer to its local variables, so they must not outlive it.
    ~EconomyFixture() override { FeatureList::on_event = {}; }

    void SetUp() override {
        ASSERT_TRUE(StartToTitle());
        LoadPlayer();
        // Whatever a new player holds is taken away first, so tests can compare with fixed totals.
        Wallet().EconomyForceConsumeWithoutCheck({.coins = Wallet().coin(), .gems = Wallet().gem()}, false);
        Wallet().EconomyForceProduce({.coins = 100, .gems = 10}, false);
    }

    // Copies what a game killed now would leave on the disk, and returns the copy's folder.
    std::string Snapshot() {
        const std::string folder = disk / ("killed-" + std::to_string(++snapshots_));
        std::filesystem::create_directory(folder);
        // After a restart `folder_` is the copy the game runs on, so a further snapshot is taken
        // from there.
        for (const auto& file : std::filesystem::directory_iterator(folder_))
            if (file.is_regular_file() && file.path().filename().string().starts_with("settings"))
                std::filesystem::copy(file, folder);
        return folder;
    }
    void RestartFrom(const std::string& snapshot) {
        End();
        // The old settings are closed before others are opened, and these must be open before the
        // game starts and reads them.
        Settings::Get().Close();
        folder_ = snapshot;
        ASSERT_TRUE(Settings::Get().Open(snapshot + "/settings"));
        Start();
        ASSERT_TRUE(Script("wait for Button_start\nwait 2"));
        LoadPlayer();
    }
    void Restart() { RestartFrom(Snapshot()); }

    bool Collect() { return Script("tap Panel_reward/Button_get\nwait for no Panel_reward\nwait 0.1"); }
    static int Held(int prop) { return FindProp(prop)->GetProp(); }
    static Callback Count(int& calls) {
        // The counter is held by reference and has to outlive the callback.
        return [&calls] { ++calls; };
    }

private:
    static void LoadPlayer() {
        ConfigManager::SharedConfigManager()->LoadGame(User().cur_langue_id_);
        User().Clear();
        User().InitializeGame();
    }

    std::string folder_ = disk / "";
    int snapshots_ = 0;
};
