// Animated figures, read once and shared by all that show them. Whoever draws one keeps its data alive, so
// the cache may drop it at any moment.
#pragma once

#include <map>
#include <string>
#include <utility>

#include "engine/animation/Skeleton.h"

class SpineCache {
public:
    static SpineCache* SharedSpineCache();
    static void PurgeSpineCache();

    // Reads both files again, even if the cache has them. Null if they are missing or broken.
    SkeletonData* AddData(const std::string& json, const std::string& atlas);
    SkeletonData* GetData(const std::string& json, const std::string& atlas) const;
    // False if the figure is loaded already, or broken.
    bool PreloadSpineAni(const std::string& json, const std::string& atlas);
    bool IsPreLoad(const std::string& json, const std::string& atlas) const;
    Ref<Skeleton> AddSpineAni(const std::string& json, const std::string& atlas);
    bool IsAniWithData(const Skeleton* ani, const std::string& json, const std::string& atlas) const;
    void RemoveData(const std::string& json, const std::string& atlas) { data_.erase({json, atlas}); }
    void RemoveAllData() { data_.clear(); }

private:
    std::map<std::pair<std::string, std::string>, Ref<SkeletonData>> data_;  // null if the files are broken
};
