#include "HotUpdate/ZRBundlesManifest.h"

#include <algorithm>
#include <cstdlib>

#include "Core/ZRJSONUtils.h"
#include "engine/base/Files.h"

bool ZRBundlesManifest::Init(const std::string& path) { return InitWithString(Files::Get().Read(path)); }

bool ZRBundlesManifest::InitWithString(const std::string& text) {
    bundles_.clear();
    const auto root = ZRJSONUtils::CreateDocumentForObjectWithString(text);
    if (!root) return false;
    timestamp = ZRJSONUtils::GetString(*root, "timestamp", "");
    platform = ZRJSONUtils::GetString(*root, "platform", "");
    channel = ZRJSONUtils::GetString(*root, "channel", "");
    appversion = ZRJSONUtils::GetString(*root, "appversion", "");

    const auto listed = root->FindMember("bundles");
    if (listed == root->MemberEnd()) return true;
    if (!listed->value.IsObject()) return false;
    std::map<int, ZRBundle> read;
    for (const auto& entry : listed->value.GetObject()) {
        const std::string key = entry.name.GetString();
        if (key != "#comment" && !read[std::atoi(key.c_str())].Init(entry.value)) return false;
    }
    for (const auto& [id, entry] : read)
        for (int needed : entry.dependOn)
            if (const auto found = read.find(needed); found != read.end())
                found->second.dependents.push_back(entry.id);
    bundles_ = std::move(read);
    return true;
}

const ZRBundle* ZRBundlesManifest::bundle(int id) const {
    const auto found = bundles_.find(id);
    return found == bundles_.end() ? nullptr : &found->second;
}

void ZRBundlesManifest::ReplaceBundle(ZRBundle record) {
    ZRBundle& entry = bundles_[record.id];
    if (record.md5.empty()) record.md5 = entry.md5;
    if (record.sum_md5.empty()) record.sum_md5 = entry.sum_md5;
    record.dependents = entry.dependents;
    entry = std::move(record);
}

std::optional<std::vector<int>> ZRBundlesManifest::WithDependencies(int id) const {
    std::vector<int> trail, found;
    if (!Collect(id, trail, found)) return {};
    return found;
}

bool ZRBundlesManifest::Collect(int id, std::vector<int>& trail, std::vector<int>& found) const {
    if (std::count(found.begin(), found.end(), id)) return true;
    const ZRBundle* entry = bundle(id);
    if (!entry || std::count(trail.begin(), trail.end(), id)) return false;
    trail.push_back(id);
    for (int needed : entry->dependOn)
        if (!Collect(needed, trail, found)) return false;
    trail.pop_back();
    found.push_back(id);
    return true;
}
