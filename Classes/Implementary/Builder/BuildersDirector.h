// Owns the three builders. Nobody else keeps a pointer to one: each use asks this class, so a builder that
// was made anew is found at the next call.
#pragma once

#include <memory>

#include "engine/base/Object.h"

class DataBuilder;
class RuntimeBuilder;
class SceneBuilder;

class BuildersDirector : public Object {
public:
    static BuildersDirector* SharedBuildersDirector();
    static void PurgeBuildersDirector();

    BuildersDirector();
    ~BuildersDirector() override;

    void AppStart();
    void AppEnd();

    // Made on first use.
    DataBuilder* GetDataBuilder();
    RuntimeBuilder* GetRuntimeBuilder();
    SceneBuilder* GetSceneBuilder();
    void PurgeDataBuilder();
    void PurgeRuntimeBuilder();
    void PurgeSceneBuilder();

private:
    std::unique_ptr<DataBuilder> data_;
    std::unique_ptr<RuntimeBuilder> runtime_;
    std::unique_ptr<SceneBuilder> scene_;
};
