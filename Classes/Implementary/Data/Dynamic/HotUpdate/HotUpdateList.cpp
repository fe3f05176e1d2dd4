/*
 * Works out which resource packs belong to the running version and which of them are still to be
 * fetched. Initialize takes the table's rows, merges in the stored record of installed packs,
 * drops superseded revisions and writes the result back. Along the way, the folders of installed
 * packs join the search paths. The lookups afterwards read items_, whose order decides which
 * revision they find.
 */
#include "Implementary/Data/Dynamic/HotUpdate/HotUpdateList.h"

#include <algorithm>
#include <functional>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Files.h"

REGISTER_BUILT(HotUpdateList)

namespace {

// A pack's name becomes a folder's name and a field of the record.
bool IsFitName(const std::string& key) { return key != ".." && key.find_first_of("/,|{}[]") == key.npos; }

void FindFolder(HotUpdateInfo& item) {
    if (!Files::Get().FolderExists(item.path_)) {
        // Some systems move an application's folders when they update it.
        constexpr std::string_view kMoved = "/Library/";
        // Keeps what follows the marker and puts it behind today's writable path:
        // /a/Library/p/assets/ contributes p/assets/. A path without the marker can't be carried
        // over, so the pack must be fetched again.
        const size_t at = item.path_.find(kMoved);
        if (at == std::string::npos) return item.Reset();
        item.path_ = Platform().GetHotContentWritablePath() + item.path_.substr(at + kMoved.size());
        if (!Files::Get().FolderExists(item.path_)) return item.Reset();
        // The files were found in the new place, so nothing has to be fetched.
        item.need_update_ = false;
    }
    HotUpdateInfo::SetGameSearchPath(item.path_);
}

}  // namespace

void HotUpdateList::Initialize() {
    Clear();
    if (const StaticHotUpdateTbl& table = *StaticHotUpdateTbl::SharedStaticHotUpdateTbl(); table.loaded())
        for (const auto& [key, row] : table.static_hot_update())
            if (row->version == User().hot_game_version_ && IsFitName(key))
                items_.push_back(Make<HotUpdateInfo>(row));
    // Puts the newest revision of a pack first, so that searches find it.
    std::ranges::stable_sort(items_, std::greater(),
                             [](const auto& item) { return item->static_hot_update()->revision; });
    // The order matters: reading looks packs up in the list just built, dropping needs to know
    // which are installed, and saving comes last so that the record matches the list.
    ReadHotUpdateInfos();
    DropOutdated();
    SaveHotUpdateInfos();
}

void HotUpdateList::ReadHotUpdateInfos() {
    Utils::Rows<std::string> rows;
    Utils::SplitString2dForHttpData(Records().GetStringRecord(RecordId::kHotContents), rows, "[", "]", "|",
                                    "{", "}", ",");
    for (const auto& fields : rows) {
        // The name must be checked here too, since it comes from the record and not from the
        // table.
        if (fields.size() < 2 || !IsFitName(fields[0])) continue;
        // With a loaded table this is the entry in items_ itself, so the lines below change the
        // list directly. Otherwise it is a new item made from the key alone.
        const Ref<HotUpdateInfo> item = hot_content(fields[0]);
        if (!item) continue;
        item->path_ = fields[1];
        if (fields.size() < 3) continue;
        // The third field is 1 for an installed pack, as SaveHotUpdateInfos writes it; 0 means it
        // must be fetched.
        item->need_update_ = Utils::ToInt(fields[2]) == 0;
        // An item of the loaded table is already listed and fails this check, so only items made
        // from a key are added.
        if (CheckStaticHotUpdateContent(*item)) items_.push_back(item);
    }
    // Goes backwards: each folder is put in front of the others, and the first pack's must end up in front.
    for (auto item = items_.rbegin(); item != items_.rend(); ++item)
        if (!(*item)->path_.empty()) FindFolder(**item);
}

// Drops packs that aren't installed if there is a newer revision.
void HotUpdateList::DropOutdated() {
    // Compares with a copy, because erase_if moves the entries while it is still asking about
    // them.
    const std::vector all = items_;
    std::erase_if(items_, [&](const auto& item) {
        // With revision 1 installed and 2 and 3 not, only 2 goes. Revision 1 stays usable until 3
        // has been fetched.
        return item->need_update_ && std::ranges::any_of(all, [&](const auto& other) {
                   const StaticHotUpdate &row = *item->static_hot_update(),
                                         &its = *other->static_hot_update();
                   return its.version == row.version && its.type == row.type && its.number == row.number &&
                          its.revision > row.revision;
               });
    });
}

// Stores packs that aren't installed as well, with an empty path if they have none.
void HotUpdateList::SaveHotUpdateInfos() const {
    Utils::Rows<std::string> rows;
    for (const auto& item : items_)
        rows.push_back({item->static_hot_update()->key, item->path_, item->need_update_ ? "0" : "1"});
    Records().SetStringRecord(RecordId::kHotContents,
                              Utils::ToStringFromString2dArrayForHttpData(rows, "[", "]", "|", "{", "}", ","),
                              true);
}

// Null if a loaded table has no such pack in the list. Without the table, the result is a separate
// item that isn't part of the list.
Ref<HotUpdateInfo> HotUpdateList::hot_content(const std::string& key) const {
    if (StaticHotUpdateTbl::SharedStaticHotUpdateTbl()->loaded())
        return Ref<HotUpdateInfo>(GetHotUpdateItemWithKey(key));
    return Make<HotUpdateInfo>(Ref<StaticHotUpdate>(StaticHotUpdateTbl::ParserStaticHotUpdateKey(key)));
}

HotUpdateInfo* HotUpdateList::GetHotUpdateItemWithKey(const std::string& key) const {
    for (const auto& item : items_)
        if (item->static_hot_update()->key == key) return item.get();
    return nullptr;
}

// Returns the first match. Initialize sorts by falling revision, so among the table's packs that
// is the newest one, installed or not.
HotUpdateInfo* HotUpdateList::GetHotUpdateItemWithSubType(int build, EHotContentSubType type,
                                                          int number) const {
    for (const auto& item : items_) {
        const StaticHotUpdate& row = *item->static_hot_update();
        if (row.version == build && row.type == type && row.number == number) return item.get();
    }
    return nullptr;
}

bool HotUpdateList::IsNeedHotUpdateWithType(EHotContentSubType type, int number) const {
    const HotUpdateInfo* item = GetHotUpdateItemWithSubType(User().hot_game_version_, type, number);
    // A pack that isn't listed counts as needing nothing.
    return item && item->need_update_;
}

bool HotUpdateList::isCurHotGameVersion(const HotUpdateInfo& item) {
    return item.static_hot_update()->version == User().hot_game_version_;
}

// Does more than check: a true answer may already have removed an older revision, so the caller
// has to add the item.
bool HotUpdateList::CheckStaticHotUpdateContent(const HotUpdateInfo& item) {
    if (!isCurHotGameVersion(item)) return false;
    const StaticHotUpdate& row = *item.static_hot_update();
    // The table may list several revisions of a pack. A revision that is in the list already must not join
    // twice.
    if (GetHotUpdateItemWithKey(row.key)) return false;
    const HotUpdateInfo* known = GetHotUpdateItemWithSubType(row.version, row.type, row.number);
    if (!known) return true;
    // If revision 2 is listed, a 1 or another 2 is turned away, while a 3 replaces it.
    if (known->static_hot_update()->revision >= row.revision) return false;
    DeleteExistHotUpdateContent(known->static_hot_update()->key);
    return true;
}

// Takes the key by value, because the caller passes the key of a listed item, and a reference to
// it could dangle once that item is erased.
void HotUpdateList::DeleteExistHotUpdateContent(std::string key) {
    std::erase_if(items_, [&](const auto& item) { return item->static_hot_update()->key == key; });
}
