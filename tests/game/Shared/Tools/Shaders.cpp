// Shaders on nodes, and the clock that drives them.
#include "Shared/Tools/JigsawNode.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/render/Program.h"
#include "engine/render/Sprite.h"
#include "engine/run/Stage.h"
#include "engine/widgets/Button.h"
#include "tests/engine/scene/OnStage.h"

namespace {

// Gives the tests the shared shader collection and a way to read what a node's program would send.
class Shaders : public OnStage {
protected:
    template <class T>
    static T Sent(const Node* node, const char* uniform) {
        // The node must have a program with this uniform, and T must be the stored type; otherwise
        // at() or std::get throws.
        return std::get<T>(node->Program()->Uniforms().at(uniform));
    }
    ShaderCollection& shaders = *ShaderCollection::SharedShaderCollection();
};

TEST_F(Shaders, TheClockEndsWithTheShaderItWasStartedFor) {
    shaders.SetExposureShader(node, {.delay = 0.5f, .value = 1, .run_secs = 2});
    // The reference keeps the old program state alive after the node drops it, so that its clock
    // can still be read below.
    const Ref<ProgramState> first = node->Program();
    const float start = Sent<float>(node, "u_Brightness_StartTime");
    EXPECT_FLOAT_EQ(start, static_cast<float>(ShaderCollection::Clock()) + 0.5f);
    EXPECT_FLOAT_EQ(Sent<float>(node, "u_Brightness_EndTime"), start + 2);
    EXPECT_EQ(Sent<int>(node, "u_isLoop_FrontBrightness"), 1) << "0 means on";
    // Thirty frames make up the delay of 0.5 seconds, so iTime has just reached the start time.
    Frames(30);
    EXPECT_NEAR(Sent<float>(node, "iTime"), start, 1e-3f);

    shaders.SetSpriteShader(node);
    EXPECT_EQ(node->Program(), nullptr);
    Frames(30);
    // Another thirty frames have passed, yet the old state's iTime has not moved: its clock
    // stopped with the change of shader.
    EXPECT_NEAR(std::get<float>(first->Uniforms().at("iTime")), start, 1e-3f);
}

TEST_F(Shaders, ALateSweepWaitsThenRunsInStepWithAllOthers) {
    // The delay of 2 seconds is 120 frames: after 118 the node has no program yet, after 122 it
    // has one. The interval of 4 is one second of running plus three of pause, and a start time of
    // 0 gives all sweeps the same phase.
    shaders.SetCustomizeMoveBrightnessShader(node, {.loop = true, .delay = 2, .run_secs = 1, .pause = 3});
    Frames(118);
    EXPECT_EQ(node->Program(), nullptr);
    Frames(4);
    ASSERT_NE(node->Program(), nullptr);
    EXPECT_FLOAT_EQ(Sent<float>(node, "u_Brightness_Interval"), 4);
    EXPECT_FLOAT_EQ(Sent<float>(node, "u_Brightness_StartTime"), 0);
}

TEST(Jigsaw, CutsChipsWithTheirOverlap) {
    // A cell is 1200 / 4 = 300 wide and overlaps its neighbours by 50, so an inner chip measures
    // 400 and one at the border 350. Across the sheet that makes 350 + 400 + 400 + 350 = 1500, and
    // down it 350 + 400 + 350 = 1100.
    const JigsawCut cut{{1200, 900}, {1500, 1100}, 4, 3};
    // Rows count from the top but y grows upwards, hence the subtraction from the height.
    EXPECT_EQ(cut.InPhoto(2, 2), (Rect{250, 900 - 250 - 400, 400, 400}));
    EXPECT_EQ(cut.InSheet(2, 2), (Rect{350, 1100 - 350 - 400, 400, 400}));
    EXPECT_EQ(cut.Centre(2, 2), (Vec2{450, 450}));
    EXPECT_EQ(cut.InPhoto(1, 1), (Rect{0, 550, 350, 350}));
    // This is the middle of the chip's own rectangle, 350 / 2 = 175, not the middle of its cell at
    // 150.
    EXPECT_EQ(cut.Centre(1, 1), (Vec2{175, 725}));
    const Rect last = cut.InSheet(4, 3);
    EXPECT_EQ((Vec2{last.x + last.w, last.y}), (Vec2{1500, 0})) << "the outlines fill their sheet";
}

class PhotoJigsaw : public Shaders {
protected:
    PhotoJigsaw() {
        Pixels white;
        white.width = 75, white.height = 75;
        white.rgba.assign(75 * 75 * 4, 255);
        // Both pictures must be registered before Create asks for them by name.
        Pictures::Get().Add("photo.png", Picture::FromPixels(white)->Part({0, 0, 50, 50}));
        Pictures::Get().Add("outlines.png", Picture::FromPixels(white));
        jigsaw = JigsawNode::Create("photo.png", "outlines.png", 5, 5);
        scene->AddChild(jigsaw);
    }
    Ref<JigsawNode> jigsaw;
};

TEST_F(PhotoJigsaw, AWaveReachesThirteenChipsInThreeRings) {
    std::map<int, int> reached;  // number of chips by brightness in percent
    jigsaw->EffectJigsawChipBrightDiffuse(3, 3, 0.9f, 1, {}, [&](int column, int row) {
        const float value = Sent<float>(jigsaw->GetJigsawChip(column, row), "u_Brightness_Value");
        // Rounding gives whole keys, as a float such as 0.6 times 100 may lie just below 60.
        ++reached[static_cast<int>(std::lround(value * 100))];
    });
    EXPECT_TRUE(reached.empty()) << "callers hear of the first chip, too, once they have gone on";
    Frames(1);
    EXPECT_EQ(reached.size(), 1u);
    Frames(6);
    // Brightness drops by 0.3 with each ring: one chip at 0.9, eight at 0.6 and four at 0.3.
    EXPECT_EQ(reached, (std::map<int, int>{{90, 1}, {60, 8}, {30, 4}}));
}

TEST_F(PhotoJigsaw, SlowFramesDontStopAnEffectHalfWay) {
    jigsaw->EffectJigsawChipGrey(1, 1, 0.6f, 1, 0);
    // Sixteen long frames add up to 1.12 seconds in coarse steps; still iTime must stop at the end
    // time itself, neither short of it nor beyond.
    for (int i = 0; i < 16; ++i) Stage::Get().Frame(0.07f);
    const Node* chip = jigsaw->GetJigsawChip(1, 1);
    EXPECT_FLOAT_EQ(Sent<float>(chip, "iTime"), Sent<float>(chip, "u_Grey_EndTime"));
}

TEST_F(PhotoJigsaw, KnowsNoChipsBesideTheGrid) {
    EXPECT_EQ(jigsaw->GetJigsawChip(6, 1), nullptr);
    EXPECT_EQ(jigsaw->GetJigsawChip(0, 2), nullptr);
    // Counted row by row, column 6 of row 1 would be column 1 of row 2, so that chip must stay
    // untouched.
    jigsaw->SetJigsawChipGrey(6, 1, true);
    EXPECT_EQ(jigsaw->GetJigsawChip(1, 2)->Program(), nullptr);
}

}  // namespace
