/*
 * Checks how the visible width follows the shape of the screen at a fixed height of 720, and how
 * nodes placed for a width of 1580 are moved or scaled to fit it. The stage is shared, so the
 * fixture resets it after each test.
 */
#include "Core/FitResolution.h"

#include "engine/run/Stage.h"
#include "engine/scene/Node.h"

namespace {

struct FitResolutionTest : testing::Test {
    ~FitResolutionTest() override { Stage::Get().Reset(); }
};

}  // namespace

TEST_F(FitResolutionTest, TheWidthFollowsTheScreen) {
    FitResolution& fit = *FitResolution::SharedFitResolution();
    fit.InitResolutionInfo();
    const auto width_on = [&](float w, float h) {
        Stage::Get().SetSurface({w, h});
        EXPECT_EQ(fit.GetResolutionSize().y, 720);
        return fit.GetResolutionSize().x;
    };
    EXPECT_FLOAT_EQ(width_on(2160, 1080), 1440);
    EXPECT_FLOAT_EQ(width_on(2048, 1536), 960);
    EXPECT_FLOAT_EQ(width_on(1760, 720), 1760);
    // A height of 720 would need a width of 2560, which is cut to 1760. At 1.5 pixels a unit that
    // fills 2640 of 3840 pixels and leaves 600 on either side.
    EXPECT_FLOAT_EQ(width_on(3840, 1080), 1760) << "wider than all that is drawn";
    EXPECT_FLOAT_EQ(Stage::Get().FromPixels({600, 1080}).x, 0) << "behind a black bar of that width";
    EXPECT_NEAR(width_on(1280, 1024), 1309.09, 0.01) << "squarer than 4:3";
    EXPECT_NEAR(width_on(0, 0), 1309.09, 0.01) << "a minimised window";
}

TEST_F(FitResolutionTest, NodesKeepTheirPlace) {
    FitResolution& fit = *FitResolution::SharedFitResolution();
    fit.InitResolutionInfo();
    Stage::Get().SetSurface({1280, 720});
    const Ref<Node> parent = Make<Node>(), node = Make<Node>();
    const auto x_with = [&](int type) {
        fit.FitNodeRelativeEditor(node, type, 0, {1500, 100});
        return node->Position().x;
    };
    // The screen is 300 narrower than 1580: Right takes off all of that, Middle half of it.
    EXPECT_FLOAT_EQ(x_with(FitResolution::Right), 1200);
    EXPECT_FLOAT_EQ(x_with(FitResolution::Middle), 1350);
    EXPECT_FLOAT_EQ(x_with(FitResolution::Scaled), 1500 * 1280 / 1580.f);
    EXPECT_FLOAT_EQ(x_with(0), 1500);

    fit.FitNodeRelativeEditorInWorld(node, FitResolution::Right, 0);
    EXPECT_FLOAT_EQ(node->Position().x, 1500) << "without a parent";
    parent->SetPosition(100, 0);
    parent->AddChild(node);
    // The shift is made in the scene, then the parent's 100 is taken off again: 1300 - 100.
    fit.FitNodeRelativeEditorInWorld(node, FitResolution::Right, 0);
    EXPECT_FLOAT_EQ(node->Position().x, 1200) << "in the scene 1600, then 1300";

    // 1280 / 1580 is below 1, and nodes are only enlarged, so the scale stays.
    fit.FitNodeScaleForEdit(node);
    EXPECT_EQ(node->Scale().x, 1);
    Stage::Get().SetSurface({1600, 720});
    fit.FitNodeScaleForEdit(node);
    EXPECT_FLOAT_EQ(node->Scale().x, 1600 / 1580.f);
}
