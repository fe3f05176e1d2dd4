// The player closes the window while a script plays a level.
#include <SDL.h>

#include "Shared/Tools/ActionCollection.h"
#include "tests/game/WholeGame.h"

namespace {

class ClosedWindow : public WholeGame, public testing::WithParamInterface<const char*> {
protected:
    ClosedWindow() { draws = true; }  // only then does it have a window
};

TEST_P(ClosedWindow, FailsTheLineThatPlays) {
    constexpr float kIntoTheLevel = 10;
    ASSERT_TRUE(StartToMap() && Script("tutorials off\nenter level 1 2 1"));
    Animations().DelayTimeFunc(Screens().current_scene(), kIntoTheLevel, [] {
        SDL_Event closed{.type = SDL_QUIT};
        SDL_PushEvent(&closed);
    });
    EXPECT_FALSE(Script(GetParam()));
    EXPECT_FALSE(runner->Frame());
}

// At this pace nearly all the time passes between two taps.
INSTANTIATE_TEST_SUITE_P(, ClosedWindow, testing::Values("play level 0.5", "play campaign 1 0.5"));

}  // namespace
