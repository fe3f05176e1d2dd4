// The package's list of bundles, "manifest.json".
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "HotUpdate/ZRBundle.h"

class ZRBundlesManifest {
public:
    // False, with no bundles, when the text or one of its bundles is refused.
    bool Init(const std::string& path);
    bool InitWithString(const std::string& text);

    const std::map<int, ZRBundle>& bundles() const { return bundles_; }
    const ZRBundle* bundle(int id) const;
    // An installed record takes its entry's place; digests that it lacks stay the entry's.
    void ReplaceBundle(ZRBundle record);
    // The bundle's id after those of all that it needs. None when one is unknown or they form a circle.
    std::optional<std::vector<int>> WithDependencies(int id) const;

    std::string timestamp, platform, channel, appversion;

private:
    bool Collect(int id, std::vector<int>& trail, std::vector<int>& found) const;

    std::map<int, ZRBundle> bundles_;
};
