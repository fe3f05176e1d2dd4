// The conditions by which an override row picks its players.
#include <rapidjson/document.h>

#include <algorithm>
#include <regex>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/Cells.h"
#include "Implementary/Data/Static/Core/StaticData.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

constexpr int kAnyChinaChannel = 3;

// Absent cells and empty lists name nobody in particular.
template <class List>
bool Names(const rapidjson::Value& row, const char* key, List& list) {
    auto cell = row.FindMember(key);
    return cell != row.MemberEnd() && ReadCell(cell->value, list) && !list.empty();
}

bool MatchesVersion(const TextList& patterns, const std::string& version) {
    if (Utils::ExistVectorElement(patterns, "all")) return true;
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

    if (Names(row, "UIDs", texts) && !Utils::ExistVectorElement(texts, world.UserId())) {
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
        if (!Utils::ExistVectorElement(numbers, type) &&
            !(china && Utils::ExistVectorElement(numbers, kAnyChinaChannel))) {
            if (china)
                Logger::Dev("StaticData", "StorePlatfromsType china channel return false, platform_type = %d",
                            type);
            else
                Logger::Dev("StaticData", "StorePlatfromsType return false");
            return false;
        }
    }
    if (Names(row, "AreasGroupType", numbers) &&
        !Utils::ExistVectorElement(numbers, world.PlayerArea().group_type)) {
        Logger::Dev("StaticData", "AreasGroupType return false");
        return false;
    }
    if (Names(row, "AreasCodeIds", numbers) && !Utils::ExistVectorElement(numbers, world.PlayerArea().id)) {
        Logger::Dev("StaticData", "AreasCodeIds return false");
        return false;
    }
    return true;
}
