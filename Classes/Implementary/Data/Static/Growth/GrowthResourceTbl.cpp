/*
 * Turns the type numbers of resource rows into names for analytics, by their position in two fixed
 * lists.
 */
#include "Implementary/Data/Static/Growth/GrowthResourceTbl.h"

#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(GrowthResourceTbl)

namespace {

// Types count from 1: among the six resources, 1 gives "Coin", 6 gives "Stuff", and 0 or 7 gives
// "null".
std::string NameOf(const std::vector<std::string>& names, int type) {
    return type >= 1 && type <= static_cast<int>(names.size()) ? names[type - 1] : "null";
}

}  // namespace

const std::vector<std::string>& GrowthResourceTbl::GetResourceTypeList() {
    // The order is the numbering that the table uses, so a new name belongs at the end.
    static const std::vector<std::string> names = {"Coin", "Gem", "Exp", "Energy", "Prop", "Stuff"};
    return names;
}
// Positions matter here as well: type 8 is "GemCost" and type 12 is "LevelFailed".
const std::vector<std::string>& GrowthResourceTbl::GetAttributeTypeList() {
    // The services know the misspelt name.
    static const std::vector<std::string> names = {"LevelReward", "ChapterReward",    "SigninReward",
                                                   "ADReward",    "AchievemntReward", "PlayerGradeupReward",
                                                   "SystemGet",   "GemCost",          "Purchase",
                                                   "ItemGradeup", "PropUse",          "LevelFailed"};
    return names;
}

std::string GrowthResourceTbl::GetResourceTypeName(int type) { return NameOf(GetResourceTypeList(), type); }
std::string GrowthResourceTbl::GetAttributeTypeName(int type) { return NameOf(GetAttributeTypeList(), type); }
