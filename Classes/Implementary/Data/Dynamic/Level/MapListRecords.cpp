// How cities are stored, and what saves of other devices hold of them.
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

constexpr int kOldMapValues = 5;  // rows of old saves have no more, and no ID: the first row is city 1's

// The values of a city's row that are needed to compare saves, or to show them.
struct MapRow {
    MapRow(const std::vector<std::string>& fields, int place) {
        const size_t first = fields.size() > kOldMapValues ? 1 : 0;
        id = first ? Utils::ToInt(fields[0]) : place + 1;
        has_coin = fields.size() > first + 4;
        if (!has_coin) return;
        keys = Utils::ToInt(fields[first]);
        is_open = Utils::ToInt(fields[first + 1]) == 0;
        coin = Utils::ToInt(fields[first + 4]);
    }
    int id = 0, keys = 0, coin = 0;
    bool is_open = false, has_coin = false;
};

Utils::Rows<std::string> SplitMaps(const std::string& text) {
    Utils::Rows<std::string> rows;
    Utils::SplitString2d(text, rows);
    return rows;
}

}  // namespace

// Saves nothing before Initialize: cities made by CheckMapVersion don't have their stored values yet.
void MapList::SaveMapInfo() {
    if (!is_initialized_ || maps_.empty()) return;
    Records().SetStringRecord(RecordId::kMap,
                              RecordFields::WriteRows(maps_, [](RecordFields& fields, const auto& entry) {
                                  entry.second->Write(fields);
                              }));
}

void MapList::ReadMapInfo() {
    const std::string text = Records().GetStringRecord(RecordId::kMap);
    if (text.empty()) return;
    bool has_coin = false, write_again = false;
    int place = 0;
    RecordFields::ReadRows(text, [&](RecordFields& fields) {
        ++place;
        if (!fields.HasMore()) return;
        MapInfo* stored = map(fields.Left() > kOldMapValues ? fields.NextInt() : place);
        if (stored) write_again |= stored->Read(fields, has_coin);
    });
    // Old saves have one balance of coins for all cities.
    if (!has_coin) {
        if (MapInfo* shown = GetCurMap()) shown->coin = EconomyList::GetRecordUserEconomy(kWealthCoin);
        write_again = true;
    }
    if (write_again) SaveMapInfo();
}

// Compares the rows by position: saves list the cities in the same order.
bool MapList::CheckMapInfoNeedDiscover(const std::string& cloud) const {
    if (cloud.empty()) return false;
    const std::string local = Records().GetStringRecord(RecordId::kMap);
    if (local.empty()) return true;
    const Utils::Rows<std::string> ours = SplitMaps(local), theirs = SplitMaps(cloud);
    if (ours.size() < theirs.size()) return true;
    for (size_t place = 0; place < theirs.size(); ++place) {
        if (ours[place].size() < theirs[place].size()) return true;
        const MapRow our(ours[place], static_cast<int>(place)), their(theirs[place], static_cast<int>(place));
        if (!our.has_coin || !their.has_coin) continue;
        if (our.keys < their.keys || our.coin != their.coin || (their.is_open && !our.is_open)) return true;
    }
    return false;
}

void MapList::GetCurMapSnapshot(RecordSnapshot& snapshot, const std::string& maps) const {
    const StaticMap* row = StaticMapTbl::SharedStaticMapTbl()->static_map(snapshot.map_id_);
    if (!row) return;
    snapshot.map_icon_ = FindRes(row->coin_icon_id());
    snapshot.map_name_ = GameStringTbl::SharedGameStringTbl()->str(row->map_name_id());
    const Utils::Rows<std::string> rows = SplitMaps(maps);
    for (size_t place = 0; place < rows.size(); ++place) {
        const MapRow stored(rows[place], static_cast<int>(place));
        if (stored.id != snapshot.map_id_ || !stored.has_coin) continue;
        snapshot.map_coin_ = stored.coin;
        return;
    }
}
