// The running stage on a surface of 1580 x 720 without a window, with the game's pictures.
#pragma once

#include "engine/base/Files.h"
#include "engine/run/Stage.h"
#include "tests/engine/render/Screen.h"

class Surface {
public:
    Surface() {
        Files::Get().SetRoot("build/content");
        Stage::Get().SetSurface({1580, 720});
        Stage::Get().Show(scene);
    }
    ~Surface() {
        scene = nullptr;
        Stage::Get().Reset();
    }
    Surface(const Surface&) = delete;

    Ref<Scene> scene = Make<Scene>();

private:
    Screen screen_{1580, 720};
};
