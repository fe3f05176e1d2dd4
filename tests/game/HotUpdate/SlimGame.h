// Runs the whole game from a package with the first city only, and notes its reports to the growth engine.
#pragma once

#include "HotUpdate/SilenceWatch.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "tests/game/WholeGame.h"

class SlimGame : public WholeGame {
protected:
    static constexpr int kParty = 3001;
    // Ways for the host to leave the game without a usable answer.
    static constexpr const char* kSilences[] = {"never", "missing", "wrong values", "wrong ids"};

    SlimGame() {
        Files::Get().SetWritablePath(disk / "records");
        FeatureList::on_event = [this](int feature, const GrowthTexts& values) {
            std::string& heard = reports[feature];
            for (const auto& [param, value] : values) heard += std::to_string(param) + "=" + value + " ";
            heard += ";";
        };
    }
    ~SlimGame() override { FeatureList::on_event = {}; }

    bool Until(const std::function<bool()>& is_true) { return Session(*runner).Until(100, is_true); }
    void Skip(float secs) {
        Play(0.2f);
        Scheduler::Get().Tick(secs);
        Play(0.2f);
    }
    void OutwaitSilence() { Skip(SilenceWatch::kPatienceSecs + 1); }
    bool Arrive() { return StartToMap() && Script("ledger"); }
    static bool HasCity(int id) { return PlayerLists::GetMapList()->map(id)->CheckMapCsbFileIsExist(true); }
    static bool HasParty() { return ActivityManager::GetActivityWithId(kParty)->CheckActivityCsbFile(); }
    static void ReachLevel(int level) {
        PlayerInfo& player = *PlayerLists::GetPlayerInfo();
        while (player.level() < level) player.AddPlayerExp(player.GetPlayerExpMax());
    }
    static void BeginTheParty() {
        Clock::Get().Fix("2027-08-18 10:00:00");
        ActivityInfo::only_open.reset();
        User().is_all_maps_open_ = true;  // also opens events whose row has "IsOpen": 0
    }

    std::map<int, std::string> reports;  // by feature; each report adds its values: "21=5 45=0 ;"
};
