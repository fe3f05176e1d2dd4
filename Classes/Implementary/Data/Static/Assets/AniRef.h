// One animation of a figure: by its name in the figure's file, or by its number in the animation table.
#pragma once

#include <string>

struct AniRef {
    AniRef(std::string name) : name(std::move(name)), known(true) {}
    AniRef(const char* name) : AniRef(std::string(name)) {}
    AniRef(int id);  // unknown if the animation table has no such row

    std::string name;
    int id = 0;
    bool known = false;
};
