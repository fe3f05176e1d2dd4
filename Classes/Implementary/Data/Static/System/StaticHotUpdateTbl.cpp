/*
 * Asks the platform which resource packs it has and keeps one parsed record for each name. Load
 * sends the request; the answer goes to Read, which parses the names and sets loaded_, and only
 * then does the caller's callback run.
 */
#include "Implementary/Data/Static/System/StaticHotUpdateTbl.h"

#include <algorithm>
#include <cctype>
#include <string_view>

#include "Core/ZRJSONUtils.h"
#include "Implementary/GameObject/HotUpdate/HotContentManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

const struct {
    std::string_view prefix;
    EHotContentSubType type;
} kContentKinds[] = {{"asset-pack-map", HotContentMap},
                     {"asset-pack-global", HotContentGlobal},
                     {"asset-pack-data", HotContentData},
                     {"asset-pack-chapter", HotContentChapter},
                     {"asset-pack-activity", HotContentActivity}};

// Only `text` is lowered before comparing, so `lower` must already be in lower case.
bool StartsWith(std::string_view text, std::string_view lower) {
    return text.size() >= lower.size() &&
           std::equal(lower.begin(), lower.end(), text.begin(),
                      [](char a, char b) { return a == std::tolower(static_cast<unsigned char>(b)); });
}

}  // namespace

StaticHotUpdateTbl* StaticHotUpdateTbl::SharedStaticHotUpdateTbl() {
    static StaticHotUpdateTbl table;
    return &table;
}

// The version must come first, as the first underscore ends it. "12_asset-pack-map3_2" gives
// version 12, then revision 2, and what is left, "asset-pack-map3", gives the type and number 3. A
// name that matches no prefix keeps HotContentNone and number 0.
StaticHotUpdate* StaticHotUpdateTbl::ParserStaticHotUpdateKey(const std::string& key) {
    StaticHotUpdate* pack = Pooled(Make<StaticHotUpdate>());
    pack->key = key;
    std::string_view name = key;
    if (const size_t end = name.find('_'); end != name.npos) {
        pack->version = Utils::ToInt(name.substr(0, end));
        name.remove_prefix(end + 1);
    }
    if (const size_t end = name.find('_'); end != name.npos) {
        pack->revision = Utils::ToInt(name.substr(end + 1));
        name = name.substr(0, end);
    }
    for (const auto& kind : kContentKinds) {
        if (!StartsWith(name, kind.prefix)) continue;
        pack->type = kind.type;
        pack->number = Utils::ToInt(name.substr(kind.prefix.size()));
        break;
    }
    return pack;
}

void StaticHotUpdateTbl::Load(Callback listed) {
    if (!HotContentManager::IsOn()) return;
    // Reset first, so that a failed or unreadable answer leaves it false and `listed` doesn't run.
    // Packs from an earlier answer stay in the map.
    loaded_ = false;
    PlatformInterface::SharedPlatformInterface()->RemoteResources(
        [this, listed](bool success, const std::string& keys) {
            if (success) Read(keys);
            if (loaded_) Run(listed);
        });
}

void StaticHotUpdateTbl::Read(const std::string& keys) {
    const auto json = ZRJSONUtils::CreateDocumentForArrayWithString(keys);
    if (!json) return;
    // A key that is already there keeps its old record, so pointers to it stay good; packs that
    // are no longer offered go only with Clear().
    for (const auto& key : json->GetArray())
        if (key.IsString()) packs_.try_emplace(key.GetString(), ParserStaticHotUpdateKey(key.GetString()));
    loaded_ = true;
}

const StaticHotUpdate* StaticHotUpdateTbl::static_hot_update(const std::string& key) const {
    const auto found = packs_.find(key);
    return found == packs_.end() ? nullptr : found->second.get();
}
