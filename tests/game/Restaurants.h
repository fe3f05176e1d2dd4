#pragma once

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <string>

// The chapters of the diner and of each file in content/kitchens that names its own. Reads the files, since
// test parameters are needed before any table is loaded.
inline std::set<int> Restaurants() {
    std::set<int> chapters{1};
    for (const auto& file : std::filesystem::directory_iterator("content/kitchens")) {
        std::ifstream lines(file.path());
        int chapter = 0;
        for (std::string line; std::getline(lines, line);)
            if (std::sscanf(line.c_str(), " chapter: %d", &chapter) == 1) chapters.insert(chapter);
    }
    return chapters;
}
