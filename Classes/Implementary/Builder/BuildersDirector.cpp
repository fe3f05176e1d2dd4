#include "Implementary/Builder/BuildersDirector.h"

#include "Implementary/Builder/DataBuilder.h"
#include "Implementary/Builder/RuntimeBuilder.h"
#include "Implementary/Builder/SceneBuilder.h"

namespace {

std::unique_ptr<BuildersDirector>& Shared() {
    static std::unique_ptr<BuildersDirector> shared;
    return shared;
}

template <class T>
T* Made(std::unique_ptr<T>& builder) {
    if (!builder) builder = std::make_unique<T>();
    return builder.get();
}

}  // namespace

BuildersDirector* BuildersDirector::SharedBuildersDirector() { return Made(Shared()); }
void BuildersDirector::PurgeBuildersDirector() { Shared().reset(); }

BuildersDirector::BuildersDirector() = default;
BuildersDirector::~BuildersDirector() = default;

void BuildersDirector::AppStart() {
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
