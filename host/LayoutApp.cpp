#include "host/LayoutApp.h"

#include "engine/layout/Layout.h"
#include "engine/run/Stage.h"

bool LayoutApp::Launch() {
    const Ref<Node> root = BuildLayout(file_);
    if (!root) return false;
    auto scene = Make<Scene>();
    scene->AddChild(root);
    FitLayout(root, Stage::Get().DesignSize());
    if (const auto timeline = BuildTimeline(file_); timeline->Frames() > 0) {
        timeline->RunOn(root);
        timeline->PlayFrom(0, true);
    }
    Stage::Get().Show(scene);
    return true;
}

void LayoutApp::SizeChanged(int, int) {
    if (Scene* scene = Stage::Get().Current())
        for (const Ref<Node>& root : scene->Children()) FitLayout(root, Stage::Get().DesignSize());
}
