#include "HotUpdate/ZRBundlesManifest.h"

#include <algorithm>

#include "Core/ZRJSONUtils.h"
#include "HotUpdate/ZRStringUtils.h"
#include "engine/base/Files.h"

namespace {

constexpr int kShortVersionLength = 3;

std::vector<std::string> Components(const std::string& version) {
    std::vector<std::string> components;
    ZRStringUtils::Split(version, ".", components);
    return components;
}

}  // namespace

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
        if (key != "#comment" && !read[ZRStringUtils::ToInt(key)].Init(entry.value)) return false;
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

void ZRBundlesManifest::ReplaceBundle(int id, ZRBundle record) {
    ZRBundle& entry = bundles_[id];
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

void ZRBundlesManifest::CollectParents(int id, std::set<const ZRBundle*>& parents, bool exclude_self) const {
    const ZRBundle* entry = bundle(id);
    if (!entry || (!exclude_self && !parents.insert(entry).second)) return;
    for (int dependent : entry->dependents) CollectParents(dependent, parents, false);
}

std::string ZRBundlesManifest::GetShortVersion() const {
    std::vector<std::string> components = Components(appversion);
    if (components.size() > kShortVersionLength) components.resize(kShortVersionLength);
    return ZRVectorUtils::Join(components, ".");
}

int ZRBundlesManifest::Compare(const ZRBundlesManifest* other) const {
    if (!other) return 1;
    if (platform != other->platform) return 0;
    if (timestamp == other->timestamp) return CompareFullVersion(appversion, other->appversion, 0);
    return timestamp > other->timestamp ? 1 : -1;
}

int ZRBundlesManifest::CompareShortVersion(const ZRBundlesManifest* other) const {
    return other ? CompareFullVersion(appversion, other->appversion, kShortVersionLength) : 1;
}

int ZRBundlesManifest::CompareFullVersion(const std::string& left, const std::string& right, int count) {
    std::vector<std::string> ours = Components(left), theirs = Components(right);
    if (count > 0) ours.resize(count);
    theirs.resize(ours.size());
    for (size_t i = 0; i < ours.size(); ++i) {
        const int our = ZRStringUtils::ToInt(ours[i]), their = ZRStringUtils::ToInt(theirs[i]);
        if (our != their) return our > their ? 1 : -1;
    }
    return 0;
}

void ZRBundlesManifest::GetDiffFiles(const ZRBundlesManifest& other, FilesByBundle& added,
                                     FilesByBundle& changed, FilesByBundle& removed) const {
    const auto find = [](const ZRBundlesManifest& manifest, int id, const std::string& path) {
        return manifest.bundle(id) ? manifest.bundle(id)->bundle_file(path) : nullptr;
    };
    for (const auto& [id, entry] : bundles_)
        for (const auto& [path, file] : entry.files) {
            const ZRBundleFile* theirs = find(other, id, path);
            if (!theirs)
                removed[id].push_back(&file);
            else if (theirs->md5 != file.md5)
                changed[id].push_back(theirs);
        }
    for (const auto& [id, entry] : other.bundles_)
        for (const auto& [path, file] : entry.files)
            if (!find(*this, id, path)) added[id].push_back(&file);
}
