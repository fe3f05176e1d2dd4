/*
 * Draws one sprite with shader programs from files or from source and checks pixels and the log.
 * The fixture reads from the "content" folder, so the tests must run where that folder lies. The
 * sprite is 60 wide around the centre and thus covers pixels 20 to 79 both ways. Faults in a
 * program show as lines in `log_`, which is why tests of good programs expect it to be empty.
 */
#include "engine/render/Program.h"

#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/render/Sprite.h"
#include "tests/TempFolder.h"
#include "tests/engine/render/Screen.h"

namespace {

class Programs : public testing::Test {
protected:
    Programs() {
        Files::Get().SetRoot("content");
        SetLogSink([this](std::string_view line) { log_ += std::string(line) + "\n"; });
        sprite_->SetPosition(50, 50);
    }
    ~Programs() override { SetLogSink({}); }

    // Declared before the pictures, so the drawing context is there when they are made and is
    // destroyed after them.
    Screen screen_;
    std::string log_;
    // Small enough to share a texture with `neighbour_`.
    Ref<Sprite> sprite_ = Make<Sprite>(Picture::FromPixels(Quarters(60)));
    // Never drawn; it is there so that the sprite's picture need not have a texture to itself.
    Ref<Picture> neighbour_ = Plain(kRed);
};

}  // namespace

TEST_F(Programs, EveryShaderFileCompilesAndDraws) {
    int files = 0;
    for (const std::string& path : Files::Get().List("shaders")) {
        if (!path.ends_with(".fsh")) continue;
        files++;
        sprite_->SetProgram(ProgramState::FromFiles("shaders/Sprite.vsh", path));
        screen_.Show(sprite_.get());
    }
    // Without this the test would pass if the folder were not found and the loop never ran.
    EXPECT_GE(files, 20);
    EXPECT_EQ(log_, "");
}

TEST_F(Programs, SeeThePictureFrom0To1AndOtherPicturesBeside) {
    auto state = ProgramState::FromSource("", R"(
        uniform sampler2D other;
        void main() { gl_FragColor = v_uv.x < 0.5 ? vec4(v_uv, 0.0, 1.0) : texture2D(other, v_uv); })");
    state->Set("other", Picture::FromPixels(Quarters(30)));
    sprite_->SetProgram(state);
    const Pixels shown = screen_.Show(sprite_.get());
    // The sprite's lowest, leftmost pixel. Its centre is at 0.5 / 60 across and 59.5 / 60 down, so
    // red is about 2 and green about 253: v runs from the top down, over the picture alone and not
    // the shared texture.
    const Color corner = shown.At(20, 79);
    EXPECT_LT(corner.r, 5);
    EXPECT_GT(corner.g, 250);
    // About 0.68 across and 0.09 down, the upper right quarter of the other picture, which is
    // found by the same coordinates despite its different size.
    EXPECT_EQ(shown.At(60, 25), kGreen);
    EXPECT_EQ(shown.At(60, 75), kWhite);
    EXPECT_EQ(log_, "");
}

TEST_F(Programs, StatesOfOneProgramKeepTheirValuesApart) {
    const auto tinted = [] {
        return ProgramState::FromSource(
            "",
            "uniform float r; uniform int g; void main() { gl_FragColor = vec4(r, float(g), 0.0, 1.0); }");
    };
    auto first = tinted(), second = tinted();
    EXPECT_FALSE(first == second);
    // Two states, but the program itself is shared, so the values of the first must not carry over
    // to the second, which is drawn right after it.
    EXPECT_EQ(first->GetProgram(), second->GetProgram());
    first->Set("r", 1);  // a whole number for a float
    first->Set("g", 1.f);
    const Pixels shown = screen_.Show([&](Painter& painter) {
        painter.Quad(nullptr, {0, 0, 50, 100}, {}, kWhite, 1, {}, first.get());
        painter.Quad(nullptr, {50, 0, 50, 100}, {}, kWhite, 1, {}, second.get());
    });
    EXPECT_EQ(shown.At(25, 50), (Color{255, 255, 0}));
    EXPECT_EQ(shown.At(75, 50), kBlack) << "what a state doesn't set is 0";
}

TEST_F(Programs, AFaultyOneIsNamedOnceAndTheStandardOneDraws) {
    TempFolder folder;
    folder.Put("bad.fsh", "void main() {\n gl_FragColor = nonsense; }");
    folder.Put("Sprite.vsh", "void main() { Corner(); }");
    for (const char* file : {"bad.fsh", "missing.fsh"}) {
        // Cleared for each file, so the last check can tell that the first one isn't named again
        // later.
        log_.clear();
        sprite_->SetProgram(ProgramState::FromFiles(folder / "Sprite.vsh", folder / file));
        for (int i = 0; i < 2; i++) EXPECT_EQ(screen_.Show(sprite_.get()).At(30, 30), kRed) << file;
        EXPECT_THAT(log_, testing::HasSubstr(file));
    }
    EXPECT_THAT(log_, testing::Not(testing::HasSubstr("bad.fsh")));
}

TEST_F(Programs, PurgedOnesAreMadeAgain) {
    sprite_->SetProgram(ProgramState::FromFiles("shaders/Sprite.vsh", "shaders/SpriteGrey.fsh"));
    const Color grey = screen_.Show(sprite_.get()).At(30, 30);
    EXPECT_EQ(grey, (Color{76, 76, 76}));
    // The sprite keeps its program state; only what was built from it goes, and the next frame has
    // to build it again.
    PurgePrograms();
    EXPECT_EQ(screen_.Show(sprite_.get()).At(30, 30), grey);
}
