// A file that a download or a disk has spoilt closes the view that needs it, never the game.
#include "Implementary/Builder/SceneBuilder.h"
#include "engine/layout/Layout.h"
#include "tests/game/WholeGame.h"

namespace {

// One way to spoil one file, and which views must still open afterwards. By default both do.
struct Damage {
    const char *name, *file, *from, *to;  // without `from` the file is empty
    bool has_map = true, has_level = true;
};

// Each case runs in a whole game of its own with one file harmed.
class DamagedContent : public WholeGame, public testing::WithParamInterface<Damage> {
protected:
    // Writes a spoilt copy into a folder that is searched before the real one, so the original
    // stays as it is. Layouts read earlier are dropped, or the game would go on using the good
    // ones.
    void Harm(const Damage& damage) {
        std::string text = damage.from ? Files::Get().Read(damage.file) : std::string();
        if (damage.from) {
            const size_t at = text.find(damage.from);
            // If the content changes and the text is no longer in it, the case would harm nothing
            // and prove nothing.
            ASSERT_NE(at, text.npos);
            text.replace(at, std::string_view(damage.from).size(), damage.to);
        }
        disk.Put(std::string("harmed/") + damage.file, text);
        Files::Get().AddSearchPath(disk / "harmed", true);
        DropLayouts();
    }
    // Plays for `secs`, and returns whether the game still runs.
    bool Pass(float secs) {
        // Frames are 1/60 s long: 20 s are 1200 frames, and the first one that fails ends the
        // wait.
        for (int frame = 0; frame < secs * 60; ++frame)
            if (!runner->Frame()) return false;
        return true;
    }
};

TEST_P(DamagedContent, ClosesNoMoreThanItsView) {
    ASSERT_TRUE(StartToTitle());
    SkipFirstLevel();
    // The harm comes after the title is up, so the start itself runs on good files.
    Harm(GetParam());
    ASSERT_TRUE(Script("tap Button_start"));
    ASSERT_TRUE(Pass(20));
    EXPECT_EQ(Views().ExistCurMapView(), GetParam().has_map);
    // The script's result is left unchecked, because in some cases the level can't open. What
    // counts is that the frames go on and that the menu exists or not as the case says.
    Script("enter level 1 2 1");
    ASSERT_TRUE(Pass(20));
    EXPECT_EQ(Views().GetExistGameMenu() != nullptr, GetParam().has_level);
    // The search path is shared with later tests, which would otherwise read the harmed file.
    Files::Get().RemoveSearchPath(disk / "harmed");
}

// An empty kit costs the level but not the map, and a renamed widget on the map costs the map but
// not the level. An unknown kind of widget or a missing flourish costs neither.
INSTANTIATE_TEST_SUITE_P(, DamagedContent,
                         testing::Values(Damage{"NoKit", "layout/kit.json", nullptr, nullptr, true, false},
                                         Damage{"AnUnknownKind", "layout/kit.json", "\"kind\": \"button\"",
                                                "\"kind\": \"x\""},
                                         Damage{"AWidgetWithAnotherName", "layout/map/city_1.json",
                                                "Image_entrance", "Image_x", false},
                                         Damage{"NoFlourish", "ani/goal_reached.json", nullptr, nullptr}),
                         [](const auto& info) { return info.param.name; });

}  // namespace
