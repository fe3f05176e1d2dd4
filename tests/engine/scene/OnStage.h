// A running scene for tests, with one node in it.
#pragma once

#include "engine/run/Stage.h"
#include "engine/scene/Action.h"
#include "engine/scene/ActionRunner.h"
#include "engine/scene/Scene.h"

class OnStage : public testing::Test {
protected:
    OnStage() {
        Stage::Get().Reset();
        Stage::Get().Show(scene);
        Stage::Get().Frame(0);
        scene->AddChild(node);
    }
    ~OnStage() override { Stage::Get().Reset(); }

    // Runs the actions once, with `secs` as the frame's length.
    static void Act(float secs) { ActionRunner::Get().Tick(secs); }
    static void Frames(int count) {
        while (count-- > 0) Stage::Get().Frame(Stage::kInterval);
    }
    std::function<void()> Say(const char* word) {
        return [this, word] { said += word; };
    }

    Ref<Scene> scene = Make<Scene>();
    Ref<Node> node = Make<Node>();
    std::string said;
};
