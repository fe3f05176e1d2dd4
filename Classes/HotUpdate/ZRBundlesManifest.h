// The package's list of bundles, "manifest.json".
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "HotUpdate/ZRBundle.h"

class ZRBundlesManifest {
public:
    // Return false, and leave no bundles, if the text or one of its bundles is invalid.
    bool Init(const std::string& path);
    bool InitWithString(const std::string& text);

    const std::map<int, ZRBundle>& bundles() const { return bundles_; }
    const ZRBundle* bundle(int id) const;
    // Replaces a bundle's entry with its installed record. Digests that the record lacks are kept.
    void ReplaceBundle(int id, ZRBundle record);
    void ReplaceBundle(const ZRBundle& record) { ReplaceBundle(record.id, record); }
    // The ids of all bundles that bundle `id` needs, then `id`. Empty if a bundle is unknown or needs itself.
    std::optional<std::vector<int>> WithDependencies(int id) const;

    // The bundle and all that need it, directly or not.
    void CollectParents(int id, std::set<const ZRBundle*>& parents, bool exclude_self) const;

    // Comparisons return 1 if this manifest, or `left`, is newer. A component that a version lacks is 0.
    std::string GetShortVersion() const;
    int Compare(const ZRBundlesManifest* other) const;  // 0 if the platforms differ
    int CompareShortVersion(const ZRBundlesManifest* other) const;
    // `count`: how many components to compare; 0: all that `left` has.
    static int CompareFullVersion(const std::string& left, const std::string& right, int count);

    // What an update to the other manifest would change. The files belong to the manifests.
    using FilesByBundle = std::map<int, std::vector<const ZRBundleFile*>>;
    void GetDiffFiles(const ZRBundlesManifest& other, FilesByBundle& added, FilesByBundle& changed,
                      FilesByBundle& removed) const;

    std::string timestamp, platform, channel, appversion;

private:
    bool Collect(int id, std::vector<int>& trail, std::vector<int>& found) const;

    std::map<int, ZRBundle> bundles_;
};
