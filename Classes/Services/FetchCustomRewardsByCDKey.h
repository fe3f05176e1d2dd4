// A gift code of the support team, which repairs one player's save. Its JSON may hold:
//   "CurCoins", "CurGems"           a lower balance rises to this
//   "AddCoins", "AddGems"           added to the balance
//   "Props"                         a list of "Id", "Cur" and "Add": the same for props
//   "LevelProgress", "IsFullGrade"  progress returns up to this level, with every grade passed if true;
//                                   "CurCoins" then sets the coins of the level's city, also to less
//   "Version"                       the version that the player began with
#pragma once

#include <string>

#include "Core/Callback.h"

class FetchCustomRewardsByCDKey {
public:
    // Grants everything in one write, and shows what was added. If the code sets progress or a version, the
    // game starts again from its title, and `done` doesn't run. JSON that can't be read brings up a message.
    static void Handle(const std::string& json, Callback done);

    // Loads the cities and chapters again: which ones exist depends on this version.
    static void SetStartVersion(int version);
    static void SaveAndReload();
};
