// Shows one layout in place of the game, for those who draw it: ./play --layout layout/gallery.json. Its
// timeline runs when it has one.
#pragma once

#include <string>

#include "engine/run/App.h"

class LayoutApp : public App {
public:
    explicit LayoutApp(std::string file) : file_(std::move(file)) {}

    bool Launch() override;
    void EnterBackground() override {}
    void EnterForeground() override {}
    void SizeChanged(int width, int height) override;
    void Close() override {}

private:
    std::string file_;
};
