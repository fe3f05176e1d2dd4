// A gift code of the support team, which repairs one player's save. Its JSON may hold balances and props to
// reach
// ("CurCoins", "CurGems"), others to add ("AddCoins", "AddGems", "Props" of "Id", "Cur" and "Add"), the level
// up to which progress returns ("LevelProgress", "IsFullGrade") and the version that he began with
// ("Version").
#pragma once

#include <string>

#include "Core/Callback.h"

class FetchCustomRewardsByCDKey {
public:
    // Grants all of it in one write, and shows what was added. After progress or a version the game starts
    // anew from its title, and `done` doesn't run. A text that can't be read is answered with a message.
    static void Handle(const std::string& json, Callback done);

    // Which cities and chapters there are depends on it.
    static void SetStartVersion(int version);
    static void SaveAndReload();
};
