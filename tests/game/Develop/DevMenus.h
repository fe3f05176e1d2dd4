// The whole game as a developer starts it, on a new player's map.
#pragma once

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Screen/Menu/Develop/DevelopMenuView.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/base/Log.h"
#include "engine/widgets/Text.h"
#include "engine/widgets/Values.h"
#include "tests/game/WholeGame.h"

// Developer mode outlasts a single test, so the constructor switches it on and the destructor
// switches it off again for whatever runs next.
class DevMenus : public WholeGame {
protected:
    DevMenus() {
        SetDeveloperMode(true);
        RegisterHost({.headless = true, .device_folder = Files::Get().WritablePath() + "device"});
    }
    ~DevMenus() override { SetDeveloperMode(false); }

    static DevelopMenuView& Menu() { return *Views().GetDevelopMenuView(); }
    // Changes cells of existing rows.
    static void SetCells(TableLoader& table, const std::string& json) {
        rapidjson::Document rows;
        // A failed assertion returns from this function, so text that doesn't parse leaves the
        // table as it was.
        ASSERT_FALSE(rows.Parse(json.c_str()).HasParseError()) << json;
        table.LoadTblFunc(rows, true);
    }
    static std::string Read(Node* parent, std::string_view path) {
        const Text* text = Find<Text>(parent, path);
        // The substitute text tells a widget that isn't there from one whose text is empty.
        return text ? text->String() : "(missing)";
    }
};
