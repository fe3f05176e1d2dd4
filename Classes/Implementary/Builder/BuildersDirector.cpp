/*
 * Creates, hands out and destroys the builders, which a singleton director holds in unique_ptrs.
 * AppStart() makes them in the order data, runtime, scene, and AppEnd() destroys them in that same
 * order. A Get call after a purge makes a new builder with none of the old one's state.
 */
#include "Implementary/Builder/BuildersDirector.h"

#include "Core/Singleton.h"
#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Builder/RuntimeBuilder.h"
#include "Implementary/Builder/SceneBuilder.h"

namespace {

template <class T>
T* Made(std::unique_ptr<T>& builder) {
    if (!builder) builder = std::make_unique<T>();
    return builder.get();
}

}  // namespace

BuildersDirector* BuildersDirector::SharedBuildersDirector() { return Singleton<BuildersDirector>::Get(); }
void BuildersDirector::PurgeBuildersDirector() { Singleton<BuildersDirector>::Purge(); }

// Defined here because unique_ptr needs the complete builder types to delete them, and the header
// only declares those.
BuildersDirector::BuildersDirector() = default;
BuildersDirector::~BuildersDirector() = default;

void BuildersDirector::AppStart() {
    // The results are dropped: the calls serve to make the builders now rather than at first use.
    GetDataBuilder();
    GetRuntimeBuilder();
    GetSceneBuilder();
}

void BuildersDirector::AppEnd() {
    PurgeDataBuilder();
    PurgeRuntimeBuilder();
    PurgeSceneBuilder();
}

DataBuilder* BuildersDirector::GetDataBuilder() { return Made(data_); }
RuntimeBuilder* BuildersDirector::GetRuntimeBuilder() { return Made(runtime_); }
SceneBuilder* BuildersDirector::GetSceneBuilder() { return Made(scene_); }
void BuildersDirector::PurgeDataBuilder() { data_.reset(); }
void BuildersDirector::PurgeRuntimeBuilder() { runtime_.reset(); }
void BuildersDirector::PurgeSceneBuilder() { scene_.reset(); }
