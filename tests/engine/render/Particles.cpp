/*
 * Runs particle effects from small JSON files through whole frames of the stage, then counts the
 * living particles or looks at the pixels. The fixture writes the files to a temporary folder and
 * shows one scene, to which Add hangs each effect; Pass then moves time on. Tests that look at
 * pixels make a Screen before the frames they capture, while those that only count do without a
 * drawing context.
 */
#include "engine/render/Particles.h"

#include "engine/base/Log.h"
#include "engine/render/Effects.h"
#include "engine/run/Stage.h"
#include "tests/TempRoot.h"
#include "tests/engine/render/Screen.h"

namespace {

class Fountain : public testing::Test {
protected:
    Fountain() {
        folder_.Put("red.png", EncodePng(Filled(10, 10, kRed)));
        // Scene units are pixels, and the surface is as large as a Screen by default, so positions
        // can be compared with pixels directly.
        Stage::Get().SetFitRule([](Vec2 pixels) { return pixels; });
        Stage::Get().SetSurface({100, 100});
        Stage::Get().Show(scene_);
        Pass(0);
    }
    ~Fountain() override {
        // The stage and the log sink are shared by all tests, so both are put back for the next
        // one.
        Stage::Get().Reset();
        SetLogSink({});
    }
    // Each test needs a `name` of its own: files once loaded stay in memory.
    Ref<Particles> Add(const std::string& name, const std::string& json) {
        folder_.Put("particles/" + name + ".json", json);
        // The effect is asked for as "burst.plist", say, though the file is
        // "particles/burst.json"; Particles finds the one by the other.
        auto particles = Make<Particles>(name + ".plist");
        scene_->AddChild(particles);
        return particles;
    }
    // Runs at least one frame, so Pass(0) is a single step. The margin of 0.001 keeps rounding
    // from adding a frame: with an interval of 1/60, say, 0.1 takes six frames, though the
    // remainder may end just above 0.
    void Pass(double secs) {
        do {
            Stage::Get().Frame(Stage::kInterval);
        } while ((secs -= Stage::kInterval) > 0.001);
    }

    TempRoot folder_;
    Ref<Scene> scene_ = Make<Scene>();
};

}  // namespace

TEST_F(Fountain, ABurstEndsAndStartsAgainEvenHidden) {
    auto burst = Add("burst", R"({"picture": "red.png", "count": 10, "duration": 0.1, "life": 0.5})");
    Pass(0.2);
    EXPECT_FALSE(burst->Emitting());
    EXPECT_EQ(burst->Alive(), 10);
    // 0.7 seconds have gone by, and the last particle, born at 0.1 at the latest, lived until 0.6.
    Pass(0.5);
    EXPECT_EQ(burst->Alive(), 0);

    burst->Hide();
    burst->Restart();
    Pass(0.2);
    EXPECT_EQ(burst->Alive(), 10);
    burst->SetRemovesItself(true);
    Pass(0.5);
    // The scene has let go of it, but `burst` still holds a reference, so it can be asked.
    EXPECT_FALSE(burst->Parent());
}

TEST_F(Fountain, AnEndlessOneKeepsItsCountUntilStopped) {
    auto steam = Add("steam", R"({"picture": "red.png", "count": 10, "life": [0.5, 0.1]})");
    Pass(2);
    EXPECT_GE(steam->Alive(), 8);
    EXPECT_LE(steam->Alive(), 10);
    steam->StopEmission();
    Pass(0.1);
    EXPECT_GT(steam->Alive(), 0) << "what flies goes on";
    // 0.7 seconds after the stop, even a life of 0.5 + 0.1 is over.
    Pass(0.6);
    EXPECT_EQ(steam->Alive(), 0);
    EXPECT_TRUE(steam->Parent());
}

// Ten particles in 1e-9 seconds make ten billion a second, and ten in 1e-40 seconds are more than
// a float can hold. Neither may lead to more than ten alive.
TEST_F(Fountain, TinyTimesOweNoMoreThanItsCount) {
    auto brief = Add("brief", R"({"picture": "red.png", "count": 10, "life": 1e-9})");
    auto sudden = Add("sudden", R"({"picture": "red.png", "count": 10, "duration": 1e-40, "life": 1})");
    Pass(0.1);
    EXPECT_LE(brief->Alive(), 10);
    EXPECT_EQ(sudden->Alive(), 10);
}

TEST_F(Fountain, FreeParticlesStayWhereTheyWereBorn) {
    Screen screen;
    auto still =
        Add("still", R"({"picture": "red.png", "count": 1, "duration": 0, "life": 5, "speed": 0, "size": 10,
                                  "end_size": 10, "end_color": [255, 255, 255, 255]})");
    still->SetPosition(20, 50);
    Pass(0.05);
    // The one particle was born at x = 20. Set free it must stay there, otherwise it goes with its
    // node to x = 80; the flag may change while it lives.
    still->SetPosition(80, 50);
    for (const bool free : {true, false}) {
        still->SetFree(free);
        Pass(0);
        const Pixels shown = Painter::Get().Capture();
        EXPECT_EQ(shown.At(20, 50), free ? kRed : kBlack);
        EXPECT_EQ(shown.At(80, 50), free ? kBlack : kRed);
    }
}

// 1e308 fits a double but not a float. Held to the range from 0 to 255 the colour becomes 255, 0,
// 0, the same as at the end, so the particle's age doesn't matter.
TEST_F(Fountain, AColourBeyondItsRangeIsTheNearestOne) {
    Screen screen;
    Add("glaring", R"({"picture": "red.png", "count": 1, "duration": 0, "life": 5, "speed": 0, "size": 10,
                       "end_size": 10, "color": [1e308, -1e308, 0, 255], "end_color": [255, 0, 0, 255]})")
        ->SetPosition(50, 50);
    Pass(0.05);
    EXPECT_EQ(Painter::Get().Capture().At(50, 50), kRed);
}

TEST_F(Fountain, FaultsAreNamedAndTheRestHolds) {
    std::vector<std::string> log;
    SetLogSink([&](std::string_view line) { log.emplace_back(line); });
    auto faulty =
        Add("faulty", R"({"picture": "red.png", "count": 5, "duration": 0, "lief": 1, "size": "big"})");
    auto broken = Add("broken", R"({"picture": )");
    Pass(0.05);
    EXPECT_EQ(faulty->Alive(), 5);
    // Exactly three lines in this order: the unknown key, the value of the wrong type and the file
    // that ends too early.
    EXPECT_THAT(log, testing::ElementsAre(
                         testing::AllOf(testing::HasSubstr("faulty.json"), testing::HasSubstr("lief")),
                         testing::HasSubstr("\"size\""), testing::HasSubstr("broken.json")));
}

TEST_F(Fountain, AStreakTrailsWhatItHangsOnAndFades) {
    Screen screen;
    auto holder = Make<Node>();
    holder->AddChild(Make<Streak>(0.3f, 5.f, 10.f, kRed, nullptr));
    scene_->AddChild(holder);
    // Ten steps of one frame each lay a trail from left to right, oldest at the left, so x = 30
    // must be fainter than x = 85.
    for (int x = 0; x <= 90; x += 10) {
        holder->SetPosition(static_cast<float>(x), 50);
        Pass(0);
    }
    Pixels shown = Painter::Get().Capture();
    EXPECT_GT(shown.At(85, 50).r, 200);
    EXPECT_GT(shown.At(30, 50).r, 50);
    EXPECT_LT(shown.At(30, 50).r, shown.At(85, 50).r);
    EXPECT_EQ(shown.At(85, 40), kBlack);
    // Longer than the streak's 0.3 seconds, so nothing of it may be left though its holder still
    // exists.
    Pass(0.4);
    shown = Painter::Get().Capture();
    EXPECT_EQ(shown.At(50, 50), kBlack);
}
