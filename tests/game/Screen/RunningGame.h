// Frames and touches for tests of screens.
#pragma once

#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/input/Touches.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Widget.h"

class RunningGame : public testing::Test {
protected:
    ~RunningGame() override {
        ViewManager::SharedViewManager()->Clear();
        Stage::Get().Reset();
    }

    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Stage::Get().Frame(Stage::kInterval);
    }
    static void Secs(float secs) { Frames(static_cast<int>(secs * 60 + 0.5f)); }

    static GameScreen* Screen() { return ScreenManager::SharedSceneManager()->current_scene(); }

    static void Tap(Vec2 place) {
        Touches::Get().Begin(1, place);
        Touches::Get().End(1);
    }
    static Vec2 MiddleOf(const Widget* widget) { return widget->ToWorld(widget->Size() / 2); }
};
