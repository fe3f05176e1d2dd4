// The conditions by which an override row picks its players.
#include <rapidjson/document.h>

#include <algorithm>
#include <regex>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/Cells.h"
#include "Implementary/Data/Static/Core/StaticData.h"
#include "Implementary/Data/Static/Core/TableWorld.h"

namespace {

constexpr int kAnyChinaChannel = 3;

// Absent cells and empty lists name nobody in particular.
template <class List>
bool Names(const rapidjson::Value& row, const char* key, List& list) {
    auto cell = row.FindMember(key);
    return cell != row.MemberEnd() && ReadCell(cell->value, list) && !list.empty();
}

template <class List, class Item>
bool Has(const List& list, const Item& item) {
    return std::find(list.begin(), list.end(), item) != list.end();
}

bool MatchesVersion(const TextList& patterns, const std::string& version) {
    if (Has(patterns, "all")) return true;
    for (const std::string& pattern : patterns) {
        try {
            if (std::regex_match(version, std::regex(".*" + pattern + ".*"))) return true;
        } catch (const std::regex_error& error) {
            Logger::Dev("StaticData", "Regex error: %s", error.what());
        }
    }
    return false;
}

}  // namespace

bool StaticData::CheckOnlineParamCondition(const rapidjson::Value& row) {
    const TableWorld& world = TableWorld::Get();
    TextList texts;
    IntList numbers;

    if (Names(row, "UIDs", texts) && !Has(texts, world.UserId())) {
        Logger::Dev("StaticData", "CheckOnlineParamCondition UIDs return false");
        return false;
    }
    int version = 0;
    if (auto cell = row.FindMember("StartVersion"); cell != row.MemberEnd()) ReadCell(cell->value, version);
    if (version >= 1 && !world.IsNewUserForVersion(version)) {
        Logger::Dev("StaticData", "StartVersion return false");
        return false;
    }
    if (Names(row, "SpecifyVersion", texts) && !MatchesVersion(texts, world.GameVersion())) {
        Logger::Dev("StaticData", "SpecifyVersion return false");
        return false;
    }
    if (Names(row, "StorePlatfromsType", numbers)) {
        const int type = world.PlatformType();
        const bool china = world.IsChinaChannel();
        if (!Has(numbers, type) && !(china && Has(numbers, kAnyChinaChannel))) {
            if (china)
                Logger::Dev("StaticData", "StorePlatfromsType china channel return false, platform_type = %d",
                            type);
            else
                Logger::Dev("StaticData", "StorePlatfromsType return false");
            return false;
        }
    }
    if (Names(row, "AreasGroupType", numbers) && !Has(numbers, world.PlayerArea().group_type)) {
        Logger::Dev("StaticData", "AreasGroupType return false");
        return false;
    }
    if (Names(row, "AreasCodeIds", numbers) && !Has(numbers, world.PlayerArea().id)) {
        Logger::Dev("StaticData", "AreasCodeIds return false");
        return false;
    }
    return true;
}
