// A new player's map with the home HUD slid in, and events that run as a test says.
#pragma once

#include "Implementary/Data/Static/System/StaticRewardTbl.h"

#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "Implementary/Screen/Menu/Hud/HudParts.h"
#include "engine/widgets/Text.h"
#include "tests/game/WholeGame.h"

// Brings the whole game to the map at a fixed time, with event and reward tables written by the
// test, and gives short ways to the HUD and its widgets. Arrive comes first and leaves the HUD
// shown and unlocked; StartEvent then starts events from the rows that Arrive wrote. Watch runs
// frames itself and collects what a text shows, and count_end counts finished animations in ends.
class OnTheMap : public WholeGame {
protected:
    struct Event {
        int id, kind;
        std::string more = {};  // further columns of its row
    };

    // An event without further columns gets the stages 10, 30 and 60. One that brings its own
    // columns replaces that default and has to name its objectives itself. Each row begins with a
    // comma, and the first comma is cut off when the list is put together.
    void Arrive(const std::vector<Event>& events = {}, const std::string& rewards = "[]") {
        std::string rows;
        for (const Event& event : events)
            rows += R"(,{"ID": )" + std::to_string(event.id) + R"(, "Type": )" + std::to_string(event.kind) +
                    (event.more.empty() ? R"(, "Objectives": "{10,30,60}")" : ", " + event.more) +
                    R"(, "DateType": 4, "Date": "2026|12|26", "Duration": 172800, "IconID": 20370})";
        // The clock is set before the start and to the day that the rows name as their date.
        Clock::Get().Fix("2026-12-26 10:00:00");
        ASSERT_TRUE(StartToMap([&] {
            StaticActivityTbl& table = *StaticActivityTbl::SharedStaticActivityTbl();
            table.Clear();
            ActivityInfo::only_open.reset();
            SetRows(*StaticRewardTbl::SharedStaticRewardTbl(), rewards);
            SetRows(table, rows.empty() ? "[]" : "[" + rows.substr(1) + "]");
        }));
        ASSERT_TRUE(Script("back\nwait for no Panel_store\nwait 1"));  // the first restaurant opens by itself
        Hud().MenuUIShowAction(HudBlock::kAll, HudLayer::kUsual, true, true);
        Hud().UnlockUI();
    }
    static ActivityInfo& StartEvent(int id) {
        ActivityInfo& event = *Events().activity(id);
        // Each step is taken only if it is still needed, so an event that already lives or runs
        // can be passed too.
        if (!event.IsAlive()) event.StartLife();
        if (!event.IsRunning()) event.StartActivity();
        // An ASSERT cannot stand here, because it returns without a value and this method returns
        // a reference.
        EXPECT_TRUE(event.IsRunning()) << id;
        return event;
    }

    static FrameMenuView& Hud() { return *Views().GetExistFrameMenuView(); }
    static Node& At(std::string_view path) { return *Hud().FindWidget(path); }
    static std::string TextAt(std::string_view path) { return static_cast<Text&>(At(path)).String(); }

    // Every value that a text shows within `secs`.
    std::vector<std::string> Watch(std::string_view path, float secs) {
        // The text of the moment goes in first, so front and back are valid even if nothing
        // changes.
        std::vector<std::string> seen{TextAt(path)};
        for (int frame = 0; frame < secs * 60; ++frame) {
            runner->Frame();
            // Only changes are kept, at 60 frames a second. A value that comes back after another
            // one is listed again.
            if (seen.back() != TextAt(path)) seen.push_back(TextAt(path));
        }
        return seen;
    }

    int ends = 0;
    const Callback count_end = [this] { ++ends; };
};
