// The whole game on one of the desktop's channels, on a Saturday at 10:00. The host's sheets take their first
// choice by themselves.
#pragma once

#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "tests/game/WholeGame.h"

class OnChannel : public WholeGame {
protected:
    OnChannel() { Clock::Get().Fix("2026-12-26 10:00:00"); }

    // Ends a running game, and changes to `device`. All devices share the services.
    void TakeDevice(const std::string& channel, const std::string& device = "first") {
        End();
        Settings::Get().Close();
        Settings::Get().Open(disk / (device + ".db"));
        RegisterHost({.headless = true,
                      .channel = channel,
                      .device_folder = disk / device,
                      .services_folder = disk / "services",
                      .confirms = true});
        ChannelInterface::PurgeChannelInterface();
    }
    bool StartOn(const std::string& channel, const std::string& device = "first") {
        TakeDevice(channel, device);
        Start();
        // Stores of China ask for the consent themselves.
        if (device == "first" && !Channel().IsChinaChannel() && !Script("tap Panel_privacy_policy/Button_ok"))
            return false;
        return PressPlay();
    }
    bool Restart() {
        End();
        Start();
        return PressPlay();
    }
    bool PressPlay() {
        if (!Script("wait for Button_start\nwait 2")) return false;
        SkipFirstLevel();
        // After a certification the start button has to be pressed again.
        if (Channel().IsChinaChannel() && !Platform().IsMerrowRealNameCertification() &&
            !Script("tap Button_start\nwait 2"))
            return false;
        return Script("tap Button_start\nwait for GameMap\nwait for no Loading\nwait 2");
    }

    static void Tell(const std::string& line) { ASSERT_EQ(TellHost(line), "") << line; }
    static bool IsWaiting() { return CurrentScreen()->IsWaitingShow(); }
    // Takes the place of a host's method, and collects what the game sends to it.
    static std::shared_ptr<std::vector<Value::List>> Overhear(const std::string& class_path,
                                                              const std::string& method) {
        const auto calls = std::make_shared<std::vector<Value::List>>();
        HostCalls::Get().Register(class_path, method, [calls](const Value::List& arguments) {
            return calls->push_back(arguments), Value();
        });
        return calls;
    }
};

// Names the cases of a suite whose parameter is a text.
inline std::string NameOfCase(const testing::TestParamInfo<std::string>& info) {
    std::string name = info.param.empty() ? "none" : info.param;
    std::replace_if(
        name.begin(), name.end(), [](unsigned char letter) { return !std::isalnum(letter); }, '_');
    return name;
}
