#include "engine/animation/SkeletonData.h"

#include "engine/base/Log.h"

struct SkeletonData::Model {};

SkeletonData::~SkeletonData() = default;
Ref<SkeletonData> SkeletonData::Load(const std::string& data_file, const std::string& atlas_file,
                                     float scale) {
    NOT_BUILT("skeleton files");
    return {};
}
bool SkeletonData::HasAnimation(const std::string& name) const { return false; }
float SkeletonData::Duration(const std::string& animation) const { return 0; }
std::vector<std::string> SkeletonData::Animations() const { return {}; }
bool SkeletonData::HasSlot(const std::string& name) const { return false; }
bool SkeletonData::HasBone(const std::string& name) const { return false; }
bool SkeletonData::HasSkin(const std::string& name) const { return false; }
std::vector<std::string> SkeletonData::Skins() const { return {}; }
