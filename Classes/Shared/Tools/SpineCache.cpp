/*
 * Keeps one entry for each pair of json and atlas file and builds every new Skeleton on the shared
 * data. A failed load stays in the map as null, so IsPreLoad is true for it and AddSpineAni
 * doesn't read the broken files again until the entry is removed. The plain pointers that AddData
 * and GetData return hold no reference of their own.
 */
#include "Shared/Tools/SpineCache.h"

#include "Core/Logger.h"
#include "Core/Singleton.h"

SpineCache* SpineCache::SharedSpineCache() { return Singleton<SpineCache>::Get(); }

void SpineCache::PurgeSpineCache() { Singleton<SpineCache>::Purge(); }

SkeletonData* SpineCache::AddData(const std::string& json, const std::string& atlas) {
    Ref<SkeletonData>& entry = data_[{json, atlas}];
    entry = SkeletonData::Load(json, atlas);
    if (!entry) Logger::Event("Spine", "SpineCache::AddData json_file %s read fail", json.c_str());
    return entry.get();
}

SkeletonData* SpineCache::GetData(const std::string& json, const std::string& atlas) const {
    // Null both for a pair that was never loaded and for one whose files are broken.
    auto found = data_.find({json, atlas});
    return found == data_.end() ? nullptr : found->second.get();
}

bool SpineCache::IsPreLoad(const std::string& json, const std::string& atlas) const {
    return data_.contains({json, atlas});
}

bool SpineCache::PreloadSpineAni(const std::string& json, const std::string& atlas) {
    return !IsPreLoad(json, atlas) && AddData(json, atlas);
}

Ref<Skeleton> SpineCache::AddSpineAni(const std::string& json, const std::string& atlas) {
    SkeletonData* data = IsPreLoad(json, atlas) ? GetData(json, atlas) : AddData(json, atlas);
    return data ? Make<Skeleton>(data) : nullptr;
}

bool SpineCache::IsAniWithData(const Skeleton* ani, const std::string& json, const std::string& atlas) const {
    const SkeletonData* data = GetData(json, atlas);
    return ani && data && ani->Data() == data;
}
