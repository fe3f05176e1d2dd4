// A running game with the views that a test names: tables and layouts as texts, frames of 1/60 s.
#pragma once

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Builder/ViewRegistry.h"
#include "Implementary/Data/Static/Assets/LoadResTbl.h"
#include "Implementary/Data/Static/Assets/StaticViewTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "tests/game/Data/FakeTableWorld.h"
#include "tests/game/Screen/RunningGame.h"

// Lets a test make up its views one by one. Each gets a layout file and a row in two tables, and
// can then be opened by its ID like a real one.
class GameFixture : public RunningGame {
protected:
    // Adds a view whose layout has `children` below its root.
    void AddView(EViewId id, const std::string& children, bool can_keep = false) {
        // One number serves as the view's ID, the ID of its file and part of the file's name, so
        // IDs must differ within a test.
        const std::string number = std::to_string(id), file = "layout/view_" + number + ".json";
        world.Write(file, R"({"children": [)" + children + "]}");
        // The column is the reverse of its name: 0 marks a view that can be kept.
        views_ += (views_.empty() ? "" : ",") + (R"({"ID": )" + number) + R"(, "Name": "view )" + number +
                  R"(", "Edit": )" + number + R"(, "CanKeep": )" + (can_keep ? "0" : "1") +
                  R"(, "Load": "{}"})";
        files_ += (files_.empty() ? "" : ",") + (R"({"ID": )" + number) + R"(, "Type": 3, "File": ")" + file +
                  R"("})";
        // Both tables are written whole and loaded again at each call, so views added earlier stay
        // in them.
        world.Write("data/views.json", "[" + views_ + "]");
        world.Write("data/files.json", "[" + files_ + "]");
        StaticViewTbl::SharedStaticViewTbl()->Load("data/views.json");
        LoadResTbl::SharedLoadResTbl()->Load("data/files.json");
    }

    FakeTableWorld world;

private:
    // The rows so far, joined by commas but without the brackets around them.
    std::string views_, files_;
};
