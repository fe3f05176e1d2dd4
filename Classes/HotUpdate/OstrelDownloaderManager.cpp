// Chooses which content servers are asked, and in which order.
#include "HotUpdate/OstrelDownloaderManager.h"

#include <algorithm>
#include <memory>

#include "Core/AreaCodeUtils.h"
#include "Core/Logger.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "HotUpdate/ZRHotUpdater.h"
#include "HotUpdate/ZRKVStore.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Growth/GrowthParamTbl.h"
#include "Implementary/Data/Static/System/ConfigBundleTbl.h"
#include "Platform/Native/QORFirebaseRemoteConfig.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

constexpr char kServerIndexKey[] = "OstrelDownloaderManager::CDNIndex";
constexpr char kRemoteRoot[] = "cn";  // the same in every area

// The first row whose test holds gives the channel.
const struct {
    bool (*is)();
    const char* channel;
} kAreas[] = {{AreaCodeUtils::IsCN, "cn"},    {AreaCodeUtils::IsID, "id"},     {AreaCodeUtils::IsIN, "in"},
              {AreaCodeUtils::IsPH_VN, "ph"}, {AreaCodeUtils::IsAsia, "asia"}, {[] { return true; }, "eu"}};

std::unique_ptr<OstrelDownloaderManager> manager;

ZRHotUpdater& Updater() { return *ZRHotUpdater::SharedUpdater(); }

std::string ChannelOfArea() {
    const auto* area = kAreas;
    while (!area->is()) ++area;
    return (User().is_dev_ ? "dev-" : "") + std::string(area->channel);
}

// Returns an empty row if the table has none for the channel: without a server each download fails.
const ConfigBundle& CurrentRow() {
    static const ConfigBundle none{};
    const ConfigBundle* row = Updater().GetCurrentConfigBundle();
    return row ? *row : none;
}

}  // namespace

OstrelDownloaderManager* OstrelDownloaderManager::GetInstance() {
    if (!manager) manager.reset(new OstrelDownloaderManager);
    return manager.get();
}

OstrelDownloaderManager* OstrelDownloaderManager::GetExistInstance() { return manager.get(); }
void OstrelDownloaderManager::Purge() { manager.reset(); }

void OstrelDownloaderManager::Init() {
    if (std::exchange(is_inited_, true)) return;
    Logger::Dev(kTag, "Init START");
    Logger::Dev(kTag, "Init areaCode = %s", AreaCodeUtils::GetAreaCode().c_str());
    if (!Updater().HasCurrentChannel()) {
        Updater().SetCurrentChannel(ChannelOfArea());
        Updater().SetRemoteRootName(kRemoteRoot);
    }
    Logger::Dev(kTag, "Init current_channel = %s, config_bundle.channel = %s",
                Updater().GetCurrentChannel().c_str(), CurrentRow().channel().c_str());
    cdn_index_ = Utils::ToInt(ZRKVStore::GetInstance()->GetValue(kServerIndexKey));
    Logger::Dev(kTag, "Init _cdnIndex = %d", cdn_index_);
    RebuildLists();
    InitSdk(CurrentRow().cdn_group_configs());
}

void OstrelDownloaderManager::RebuildLists() {
    SyncGrowthParamValues();
    ResetCDNList();
    GenCurrentCDNList();
}

void OstrelDownloaderManager::ResetCDNList() {
    const ConfigBundle& row = CurrentRow();
    Logger::Dev(kTag, "resetCDNList channel = %s", row.channel().c_str());
    cdns_.clear();
    for (const std::string& remote : row.remotes()) {
        const size_t at = cdns_.size();
        cdns_.push_back({remote, at < row.retry_counts().size() ? row.retry_counts()[at] : 1});
        report_indices_[remote] = at < row.names().size() ? static_cast<int>(at) : -1;
        Logger::Dev(kTag, "resetCDNList cdnList cdn = %s, count = %d", remote.c_str(), cdns_.back().count);
    }
}

void OstrelDownloaderManager::StoreCDNIndex(int index) {
    cdn_index_ = index;
    ZRKVStore::GetInstance()->SetValue(kServerIndexKey, std::to_string(index), true);
}

void OstrelDownloaderManager::CheckCDNIndex() {
    if (cdn_index_ < 0 || cdn_index_ >= std::ssize(cdns_)) StoreCDNIndex(0);
}

void OstrelDownloaderManager::GenCurrentCDNList() {
    CheckCDNIndex();
    current_cdns_ = cdns_;
    std::rotate(current_cdns_.begin(), current_cdns_.begin() + cdn_index_, current_cdns_.end());
    for (const Cdn& server : current_cdns_)
        Logger::Dev(kTag, "GenCurrentCDNList cdn = %s, count = %d", server.cdn.c_str(), server.count);
}

void OstrelDownloaderManager::ChangeCDNIndex() {
    is_cdn_changed_ = true;
    StoreCDNIndex(cdn_index_ + 1 < std::ssize(cdns_) ? cdn_index_ + 1 : 0);
    Logger::Dev(kTag, "ChangeCDNIndex _cdnIndex = %d", cdn_index_);
    GenCurrentCDNList();
}

int OstrelDownloaderManager::GetCDNServerGrowthParamIndex(const std::string& cdn) const {
    const auto found = report_indices_.find(cdn);
    return found == report_indices_.end() ? -1 : found->second;
}

void OstrelDownloaderManager::SyncGrowthParamValues() const {
    GrowthParam* param = GrowthParamTbl::SharedGrowthParamTbl()->growth_param_modify(ParamId::kCdn);
    if (!param) return;
    const ConfigBundle& row = CurrentRow();
    param->set_values(row.names());
    if (!User().is_dev_) return;
    std::string names;
    for (const std::string& name : row.names()) names += (names.empty() ? "" : ", ") + name;
    Logger::Dev(kTag, "SyncGrowthParamValues channel = %s, content = [%s]", row.channel().c_str(),
                names.c_str());
}

void OstrelDownloaderManager::FetchOnlineCDNList() {
    Logger::Dev(kTag, "FetchOnlineCDNList START");
    const auto ask = [](std::string key, auto take) {
        if (User().is_dev_) key += "_dev";
        QORFirebaseRemoteConfig::ConfigValueForKey(key, [key, take](const Value& answer) {
            const std::string text = answer.AsText();
            if (text.empty() || !manager) return;
            Logger::Dev(kTag, "FetchOnlineCDNList %s = %s", key.c_str(), text.c_str());
            take(text);
        });
    };
    ask("current_channel", [before = Updater().GetCurrentChannel()](const std::string& channel) {
        if (channel == before) return;
        Updater().SetCurrentChannel(channel);
        manager->RebuildLists();
    });
    ask("config_bundle_tbl_online", [](const std::string& rows) { manager->ApplyOnlineRows(rows); });
}

// `text` changes existing rows only, and its empty cells change nothing, unlike in the online rows that the
// table reads itself.
void OstrelDownloaderManager::ApplyOnlineRows(const std::string& text) {
    const auto rows = ZRJSONUtils::CreateDocumentForArrayWithString(text);
    if (!rows || rows->Empty()) return;
    Logger::Dev(kTag, "FetchOnlineCDNList current_channel = %s", Updater().GetCurrentChannel().c_str());
    ConfigBundleTbl& table = *ConfigBundleTbl::SharedConfigBundleTbl();
    for (const auto& row : rows->GetArray()) {
        const int id = ZRJSONUtils::GetInt(row, "ID", -1);
        if (!table.config_bundle(id)) continue;
        Value::Map changes;
        for (const char* key : {"Remotes", "RetryCounts", "CDNNames", "Names", "CDNGroupConfigs"})
            if (const std::string cell = ZRJSONUtils::GetString(row, key, ""); !cell.empty())
                changes[key] = cell;
        const std::string channel = ZRJSONUtils::GetString(row, "Channel", "");
        const bool changes_our_lists = !changes.empty() && channel == Updater().GetCurrentChannel();
        if (!channel.empty()) changes["Channel"] = channel;
        table.Change(id, *ZRJSONUtils::ValueMapToRapidDocument(changes));
        if (changes_our_lists) RebuildLists();
    }
}
