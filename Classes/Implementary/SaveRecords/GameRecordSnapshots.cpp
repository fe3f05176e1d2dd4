// Summaries of saves: the one on this device, the cloud's, and downloaded ones.
#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/SaveRecords/RecordLists.h"
#include "Implementary/SaveRecords/RecordSnapshot.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

// Stands in when a save holds no start version, so ReadLevels() gets 177 for it.
constexpr int kOldestStartVersion = 177;

// `read` takes an id and a fallback and hides where the save lies. The device's, the cloud's and a
// downloaded save all pass through the same steps here, so Compare() can set their fields side by
// side.
template <class Read>
RecordSnapshot Summarise(Read read) {
    RecordSnapshot snapshot;
    RecordLists& lists = RecordLists::Get();
    // Has to come before the reads below: PaidGoods::In() relies on it too.
    lists.PrepareSnapshots();
    snapshot.gem_ = read(RecordId::kUserGem, 0).AsInt();
    snapshot.coin_ = read(RecordId::kUserCoin, 0).AsInt();
    lists.ReadLevels(snapshot, read(RecordId::kLevel, "").AsText(),
                     read(RecordId::kStartVersion, kOldestStartVersion).AsInt());
    lists.ReadMap(snapshot, read(RecordId::kMap, "").AsText());  // needs the map id that ReadLevels() sets
    snapshot.last_time_ = read(RecordId::kLastPlayed, "").AsText();
    std::vector<std::string> info;  // earlier versions only noted the last login
    // The old record is split only if the newer one is empty. With fewer than two parts the time
    // stays empty.
    if (snapshot.last_time_.empty() && Utils::SplitString(read(RecordId::kUserGameInfo, "").AsText(), info) &&
        info.size() >= 2)
        snapshot.last_time_ = info[1];
    snapshot.paid_ = PaidGoods::In([&](ERecordId id) { return read(id, "").AsText(); });
    return snapshot;
}

}  // namespace

RecordSnapshot GameRecordManager::CreateSnapshotWithValueMap(const Value::Map& map,
                                                             bool by_cloud_keys) const {
    // The key comes from the map itself, since each archive names its own. A wrong key can go
    // unnoticed and yield rubbish.
    const std::string key = record_guard_.GetXORKeyFromValueMap(map, by_cloud_keys);
    return Summarise([&](ERecordId id, const Value& fallback) {
        return record_guard_.GetRecordFromValueMap(map, id, key, by_cloud_keys, fallback);
    });
}

void GameRecordManager::GetOstrelDiscoverRecordSnapshot(RecordSnapshot& local, RecordSnapshot& cloud) const {
    // In China all players count as if they had begun with the oldest version.
    const bool is_china = ChannelInterface::SharedChannelInterface()->IsChinaChannel();
    local = Summarise([=, this](ERecordId id, const Value& fallback) {
        return is_china && id == RecordId::kStartVersion ? fallback : Get(id, fallback);
    });
    // The cloud's texts are checked before they count. A text that fails the check, or a level
    // record in the old form with a '|', gives way to the fallback, so a level of "3|2" reads as
    // empty. Values that aren't texts pass as they are.
    cloud = Summarise([=, this](ERecordId id, const Value& fallback) {
        if (is_china && id == RecordId::kStartVersion) return fallback;
        const Value value = record_guard_.GetOstrelRecord(id, fallback, true);
        const bool is_text = value.GetKind() == Value::Kind::Text;
        const bool is_old_form =
            id == RecordId::kLevel && is_text && value.AsText().find('|') != std::string::npos;
        return is_text && (is_old_form || !CheckStringRecordValue(id, value.AsText())) ? fallback : value;
    });
}

// Returns 2 if `a` is ahead, 0 if `b` is, else 1. The first difference decides: map 3 against 2
// gives 2, however many gems `b` has. If all four pairs are equal, the time can only turn 1 into
// 2, never into 0.
int GameRecordManager::Compare(const RecordSnapshot& a, const RecordSnapshot& b) {
    const std::pair<int, int> progress[] = {
        {a.map_id_, b.map_id_}, {a.level_id_, b.level_id_}, {a.gem_, b.gem_}, {a.map_coin_, b.map_coin_}};
    for (const auto& [ours, theirs] : progress)
        if (ours != theirs) return ours > theirs ? 2 : 0;
    return Utils::compareTwoSystemTime(a.last_time_, b.last_time_) ? 2 : 1;
}

bool GameRecordManager::CheckIfLocaltorageIsNew() const {
    Logger::Dev(LogTag::kGameRecordManager, "CheckIfLocaltorageIsNew");
    RecordSnapshot local, cloud;
    GetOstrelDiscoverRecordSnapshot(local, cloud);
    // The level must be strictly higher: on the same map 15 against 12 passes, 12 against 12
    // doesn't. A cloud save without a valid map and level never passes.
    const bool is_new = local.map_id_ >= cloud.map_id_ && cloud.map_id_ >= 1 && cloud.level_id_ >= 1 &&
                        local.level_id_ > cloud.level_id_;
    // Even if this device is further, the player decides before anything is lost that only the cloud's save
    // has. Different amounts of coins don't matter.
    const auto has_more = [this](ERecordId id) {
        // A cloud text that fails the check counts as nothing to lose.
        const std::string theirs = record_guard_.GetOstrelRecord(id, "", true).AsText();
        return CheckStringRecordValue(id, theirs) && RecordLists::Get().NeedsDiscover(id, theirs);
    };
    if (!is_new || cloud.gem_ > local.gem_ || cloud.paid_.HasMoreThan(local.paid_) ||
        has_more(RecordId::kLevel) || has_more(RecordId::kShopItemStack) || has_more(RecordId::kPlayerInfo))
        return false;
    Logger::Dev(LogTag::kGameRecordManager, "CheckIfLocaltorageIsNew true");
    RuntimeInfo::SharedRuntimeInfo()->CollectStorageWorkflow(24);
    return true;
}
