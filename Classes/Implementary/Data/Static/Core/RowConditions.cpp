// The conditions by which an override row picks its players.
#include <rapidjson/document.h>

#include <algorithm>
#include <regex>

#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/StaticData.h"
#include "Implementary/Data/Static/Core/TableWorld.h"
#include "Shared/Tools/UtilsSort.h"

namespace {

// A list with this number admits a player for whom IsChinaChannel() is true, whatever his
// PlatformType(): [3] lets in a China player of type 7, who fails the plain comparison.
constexpr int kAnyChinaChannel = 3;

// An absent cell is no condition. An unreadable one must not count as absent: it would let everybody in.
class Conditions {
public:
    // Only a reference to the row is kept, so the row must outlive this object.
    explicit Conditions(const rapidjson::Value& row) : row_(row) {}

    // Reads the cell. True if its list restricts who gets the row.
    template <class List>
    bool Name(const char* key, List& list) {
        // An empty list restricts nobody, so it counts like an absent cell.
        return Read(key, list) && !list.empty();
    }
    template <class Value>
    bool Read(const char* key, Value& value) {
        const auto cell = row_.FindMember(key);
        if (cell == row_.MemberEnd()) return false;
        if (ReadCell(cell->value, value)) return true;
        LogWrongCell("condition", row_, key);
        // The caller gets the same false as for an absent cell and goes on to the next condition.
        // This flag is what turns the row down in the end.
        are_readable_ = false;
        return false;
    }
    bool AreReadable() const { return are_readable_; }

private:
    const rapidjson::Value& row_;
    bool are_readable_ = true;
};

// A pattern may match anywhere in the version, since it is wrapped in ".*": "2.5" fits "1.2.5" as
// well as "2.5.0". An "all" in the list skips the patterns altogether.
bool MatchesVersion(const TextList& patterns, const std::string& version) {
    if (Utils::ExistVectorElement(patterns, "all")) return true;
    for (const std::string& pattern : patterns) {
        try {
            if (std::regex_match(version, std::regex(".*" + pattern + ".*"))) return true;
        } catch (const std::regex_error& error) {
            // A malformed pattern is passed over, and the rest of the list can still match.
            Logger::Dev("StaticData", "Regex error: %s", error.what());
        }
    }
    return false;
}

}  // namespace

// The conditions are joined by "and": the first one that fails ends the check, and a row that
// names none of them applies to everybody.
bool StaticData::CheckOnlineParamCondition(const rapidjson::Value& row) {
    const TableWorld& world = TableWorld::Get();
    Conditions conditions(row);
    TextList texts;
    IntList numbers;

    if (conditions.Name("UIDs", texts) && !Utils::ExistVectorElement(texts, world.UserId())) {
        Logger::Dev("StaticData", "CheckOnlineParamCondition UIDs return false");
        return false;
    }
    int version = 0;
    // A version of 0 or less is no condition.
    if (conditions.Read("StartVersion", version) && version >= 1 && !world.IsNewUserForVersion(version)) {
        Logger::Dev("StaticData", "StartVersion return false");
        return false;
    }
    if (conditions.Name("SpecifyVersion", texts) && !MatchesVersion(texts, world.GameVersion())) {
        Logger::Dev("StaticData", "SpecifyVersion return false");
        return false;
    }
    if (conditions.Name("StorePlatfromsType", numbers)) {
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
    if (conditions.Name("AreasGroupType", numbers) &&
        !Utils::ExistVectorElement(numbers, world.PlayerArea().group_type)) {
        Logger::Dev("StaticData", "AreasGroupType return false");
        return false;
    }
    if (conditions.Name("AreasCodeIds", numbers) &&
        !Utils::ExistVectorElement(numbers, world.PlayerArea().id)) {
        Logger::Dev("StaticData", "AreasCodeIds return false");
        return false;
    }
    // Reached when no readable condition has failed. A row with an unreadable one is still refused
    // here.
    return conditions.AreReadable();
}
