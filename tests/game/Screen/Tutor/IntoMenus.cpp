/*
 * Walks the tutorials that lead from the map into a menu and checks that the map's own flow
 * resumes once, after those menus are closed. A MenuLesson row names the tutorial left to teach,
 * the levels won beforehand and the preparation it needs, by function or by script line. The
 * parameterised test follows the tips to their end, backs out of the menus and counts the calls of
 * the callback it gave to the tutorial manager. The endless levels have a test of their own, as
 * they are opened directly.
 */
#include "Core/Names/TutorIds.h"
#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "tests/game/Screen/Tutor/Taught.h"

namespace {

struct MenuLesson {
    int tutor, levels_won;
    void (*prepare)() = [] {};
    const char* event = "";  // the script line that starts it
};

void StartPiggy() {
    constexpr int kItsEvent = 400;
    Events().activity(kItsEvent)->StartLife();
    ASSERT_TRUE(PlayerInfo::CheckPiggyActive());
}

void FillPiggy() {
    StartPiggy();
    for (int win = 0; win < 6; ++win) Player().AddCurPiggyProgress();
}

void FinishAWork() { ChapterWorks().UpdateChapterWorkInfo(ChapterWorkKind::kWin, 0, 1000, true); }

}  // namespace

class IntoMenus : public Taught, public testing::WithParamInterface<MenuLesson> {
protected:
    // Runs before SetUp, so whatever the fixture starts there already sees this fixed time.
    IntoMenus() { Clock::Get().Fix("2026-12-26 10:00:00"); }
};

TEST_P(IntoMenus, TheMapGoesOnOnceWhenTheMenuIsClosed) {
    const auto [tutor, levels_won, prepare, event] = GetParam();
    PassAllBut({tutor});
    WinKeys(levels_won);
    Views().GetExistFrameMenuView()->RefreshData();
    prepare();  // on the map, where events begin
    ASSERT_TRUE(Script(event));
    int continued = 0;
    ASSERT_TRUE(Tutors().CheckProgressTutor([&] { ++continued; }));
    ASSERT_TRUE(UntilTip());
    bool greets = *event != 0;  // an event is explained first
    do {
        // The exchange excuses the first tip of an event lesson from having a hole and clears the
        // flag at once, so later tips need one. Without an event even the first tip needs it.
        EXPECT_TRUE(std::exchange(greets, false) || Overlay().tip()->hole.Box()) << Overlay().tip()->text;
        ASSERT_TRUE(Script("follow tutorial 1"));
    } while (Until([] { return Hand::TapOfTutorial().has_value(); }, 3));
    EXPECT_TRUE(CurrentScreen()->IsCurUIShow());
    EXPECT_EQ(continued, 0);

    // The bound keeps a menu that won't close from looping forever, and the test of the UI avoids
    // a back key pressed on the bare map.
    for (int menus = 0; menus < 3 && CurrentScreen()->IsCurUIShow(); ++menus)
        ASSERT_TRUE(Script("back\nwait 2"));
    Play(1);
    EXPECT_EQ(continued, 1);
}

TEST_F(IntoMenus, TheEndlessLevelsAreExplainedAtTheFirstVisit) {
    PassAllBut({TutorId::kEndlessLevels});
    Endless().StartLife();
    OpenEndlessLevels();
    ASSERT_TRUE(UntilTip() && Script("follow tutorial"));
    EXPECT_TRUE(IsStored(TutorId::kEndlessLevels));
    EXPECT_TRUE(Script("tap Panel_info/Button_start\nwait for GamePlay"));
}

// The test names are built from the tutorial ids and must be unique, so two rows can't share a
// tutorial.
INSTANTIATE_TEST_SUITE_P(Tutorials, IntoMenus,
                         testing::Values(MenuLesson{TutorId::kDailyTasks, 7},
                                         MenuLesson{TutorId::kDressUp, 10}, MenuLesson{TutorId::kCakeGet, 8},
                                         MenuLesson{TutorId::kPiggyWalkthrough, 12, StartPiggy},
                                         MenuLesson{TutorId::kPiggy, 12, FillPiggy},
                                         MenuLesson{TutorId::kChapterWorks, 10, FinishAWork},
                                         MenuLesson{TutorId::kChefRoad, 10, [] {}, "event 25"},
                                         MenuLesson{TutorId::kChefRoad3, 10, [] {}, "event 26"}),
                         [](const auto& info) { return "Tutorial" + std::to_string(info.param.tutor); });
