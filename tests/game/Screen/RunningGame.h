// Frames and touches for tests of screens.
#pragma once

#include <map>

#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "engine/input/Touches.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Widget.h"

// Base for tests that run screens by hand: time passes only through Frames and Secs.
class RunningGame : public testing::Test {
protected:
    // The views go before the stage is reset, and the replaced classes come back last. A name that
    // had no class gets an empty one.
    ~RunningGame() override {
        ViewManager::SharedViewManager()->Clear();
        Stage::Get().Reset();
        for (const auto& [name, view] : replaced_) RegisterView(name.c_str(), view);
    }

    // While the test runs, `View` takes the place of the view's own class.
    template <class View>
    void StandFor(const char* name) {
        // emplace keeps the first entry, so standing in twice for a name still restores the class
        // from before the test.
        replaced_.emplace(name, FindView(name) ? *FindView(name) : ViewClass());
        RegisterView(name, {[](EViewId id) { return Ref<ViewLogic>(Make<View>(id)); },
                            [](ViewLogic* logic) -> void* { return dynamic_cast<View*>(logic); }});
    }

    static void Frames(int count) {
        for (int i = 0; i < count; ++i) Stage::Get().Frame(Stage::kInterval);
    }
    // Adding a half rounds to the nearest frame, so a product just below a whole number loses
    // none: 0.1 seconds are 6 frames.
    static void Secs(float secs) { Frames(static_cast<int>(secs * 60 + 0.5f)); }

    static GameScreen* Screen() { return ScreenManager::SharedSceneManager()->current_scene(); }

    static void Tap(Vec2 place) {
        Touches::Get().Begin(1, place);
        Touches::Get().End(1);
    }
    static Vec2 MiddleOf(const Widget* widget) { return widget->ToWorld(widget->Size() / 2); }

private:
    std::map<std::string, ViewClass> replaced_;
};
