#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Tutor/TutorManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "Implementary/Screen/Menu/Hud/FrameMenuView.h"
#include "tests/game/Screen/Tutor/Taught.h"

struct MenuLesson {
    int tutor, levels_won;
};

class IntoMenus : public Taught, public testing::WithParamInterface<MenuLesson> {};

TEST_P(IntoMenus, TheMapGoesOnOnceWhenTheMenuIsClosed) {
    const auto [tutor, levels_won] = GetParam();
    PassAllBut({tutor});
    WinKeys(levels_won);
    Views().GetExistFrameMenuView()->RefreshData();
    int continued = 0;
    ASSERT_TRUE(Tutors().CheckProgressTutor([&] { ++continued; }));
    ASSERT_TRUE(UntilTip());
    do {
        EXPECT_TRUE(Overlay().tip()->hole.Box()) << Overlay().tip()->text;
        ASSERT_TRUE(Script("follow tutorial 1"));
    } while (Until([] { return Hand::TapOfTutorial().has_value(); }, 3));
    EXPECT_TRUE(CurrentScreen()->IsCurUIShow());
    EXPECT_EQ(continued, 0);

    for (int menus = 0; menus < 3 && CurrentScreen()->IsCurUIShow(); ++menus)
        ASSERT_TRUE(Script("back\nwait 2"));
    Play(1);
    EXPECT_EQ(continued, 1);
}

INSTANTIATE_TEST_SUITE_P(Tutorials, IntoMenus,
                         testing::Values(MenuLesson{TutorId::kDailyTasks, 7},
                                         MenuLesson{TutorId::kDressUp, 10},
                                         MenuLesson{TutorId::kCakeGet, 8}));
