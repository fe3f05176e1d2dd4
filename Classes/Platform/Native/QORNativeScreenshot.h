// Screenshots that the player takes with the device's keys.
#pragma once

#include <functional>
#include <string>

class QORNativeScreenshot {
public:
    // `taken` runs for each screenshot taken while `gate` returns true. Without a gate it never runs.
    static void SetScreenshotCallback(std::function<void(const std::string& path)> taken,
                                      std::function<bool()> gate) {
        taken_ = std::move(taken);
        gate_ = std::move(gate);
    }
    static void Handle(const std::string& path) {
        if (const auto hear = taken_; gate_ && gate_() && hear) hear(path);
    }

private:
    inline static std::function<void(const std::string&)> taken_;
    inline static std::function<bool()> gate_;
};
