// The game's command line.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct Arguments {
    bool headless = false, developer = false, help = false;
    int width = 1580, height = 720;
    double seconds = 0;  // 0: until the player leaves
    std::string shot, sound, script, data, services, time, layout, language, channel, delivery;
    std::vector<std::string> before;  // script lines that the host runs before the game starts
    std::optional<uint32_t> seed;

    static std::optional<Arguments> Read(int count, char** words);  // empty after a fault, which it prints
    static void PrintHelp();
};
