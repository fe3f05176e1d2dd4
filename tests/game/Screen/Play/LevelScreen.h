// A level of the diner with its HUD and menus, entered from the map.
#pragma once

#include "Core/Names/BoosterIds.h"
#include "Core/Names/TutorIds.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/StaticActivityTbl.h"
#include "Implementary/Screen/Play/Game/GameMenu.h"
#include "engine/layout/TimelineData.h"
#include "engine/widgets/Text.h"
#include "tests/game/Level/PlayedLevel.h"

// Starts the game up to the map with a fixed clock and closed tutors, then gives the steps to
// enter a level and end it won or lost. A test calls Begin first and then Win or Lose, which come
// back once the next menu is up. A derived fixture chooses other events by overriding Events,
// whose rows go into the emptied table. The static helpers look up the game's own lists and views
// anew at each call.
class LevelScreen : public PlayedLevel {
protected:
    using Cells = std::map<std::string, int>;

    void SetUp() override {
        Clock::Get().Fix("2026-12-26 10:00:00");
        ASSERT_TRUE(StartToMap([this] {
            StaticActivityTbl& table = *StaticActivityTbl::SharedStaticActivityTbl();
            table.Clear();
            ActivityInfo::only_open.reset();
            SetRows(table, Events());
        }));
        User().is_close_tutors_ = true;
        PlayerLists::GetLevelList()->pass_num = 5;  // a beginner's guests would wait for ever
    }
    void TearDown() override {}
    virtual std::string Events() const { return "[]"; }

    // The cells have to be in place before the level is entered. A failed ASSERT in here ends just
    // this helper, and the calling test runs on.
    void Begin(const Cells& cells = {}, int id = kFirstLevel, int progress = 1) {
        Arrange(cells, id, progress);
        Runtime().GoToLevel();
        ASSERT_TRUE(Script("wait for Loading\nwait for Image_pause"));
    }
    void Win() {
        ASSERT_TRUE(PlayOut(true));
        ASSERT_TRUE(Script("wait for result_success/Button_continue\nwait 1"));
    }
    // Serves nobody, and waits for the menu that offers to go on.
    void Lose() {
        ASSERT_TRUE(PlayOut(false));
        ASSERT_TRUE(Script("wait for level_prop\nwait 1"));
    }

    static ActivityInfo* Running(int id, int progress) {
        ActivityInfo* event = PlayerLists::GetActivityList()->activity(id);
        // Life comes before the activity, and the progress is set once the event runs. The id
        // needs an entry in the list.
        if (!event->IsAlive()) event->StartLife();
        if (!event->IsRunning()) event->StartActivity();
        EXPECT_TRUE(event->IsRunning()) << id;
        event->SetProgress(progress);
        Runtime().FindActivityLevel(First().GetChapterInfo());
        return event;
    }

    // Null when the node is of another kind than asked for, so TextOf needs a path that leads to a
    // Text.
    template <class Kind = Node>
    static Kind* In(const ViewLogic* view, std::string_view path) {
        return dynamic_cast<Kind*>(FindBelow(view->editor_root(), path));
    }
    static std::string TextOf(const ViewLogic* view, std::string_view path) {
        return In<Text>(view, path)->String();
    }
    static int Gems() { return PlayerLists::GetEconomyList()->gem(); }
    static LevelInfo& First() { return *PlayerLists::GetLevelList()->level(kFirstLevel); }
};
