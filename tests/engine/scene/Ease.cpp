/*
 * Checks easing curves against known values, and the look-up of a curve by name. An ease takes the
 * share of time passed and gives the share of the way done; it has to start at 0 and end at 1
 * exactly, but may leave that range in between.
 */
#include "engine/scene/Ease.h"

namespace {

TEST(Ease, FollowsThePublishedCurves) {
    // The bounce changes parabola at 1/2.75, 2/2.75 and 2.5/2.75, so 0.2, 0.5, 0.9 and 0.95 fall
    // into its four pieces. RateOut(2) at 0.5 is the root of 0.5, while the mirror of RateIn(2)
    // would give 0.75.
    const struct {
        const char* name;
        Ease ease;
        float t, value;
    } cases[] = {
        {"sine in", SineIn, 0.5f, 0.292893f},
        {"sine out", SineOut, 0.5f, 0.707107f},
        {"sine in-out", SineInOut, 0.25f, 0.146447f},
        {"quad in", QuadIn, 0.5f, 0.25f},
        {"quad out", QuadOut, 0.5f, 0.75f},
        {"quad in-out, first half", QuadInOut, 0.25f, 0.125f},
        {"quad in-out, second half", QuadInOut, 0.75f, 0.875f},
        {"quart in", QuartIn, 0.5f, 0.0625f},
        {"expo in", ExpoIn, 0.5f, 0.03125f},
        {"expo out", ExpoOut, 0.5f, 0.96875f},
        {"circle in", CircleIn, 0.6f, 0.2f},
        {"circle out", CircleOut, 0.6f, 0.916515f},
        {"back in goes below 0", BackIn, 0.5f, -0.0876975f},
        {"back out goes beyond 1", BackOut, 0.5f, 1.0876975f},
        {"back in-out swings further", BackInOut, 0.25f, -0.0996818f},
        {"elastic in", ElasticIn(), 0.5f, -0.015625f},
        {"elastic out", ElasticOut(), 0.5f, 1.015625f},
        {"bounce out, first parabola", BounceOut, 0.2f, 0.3025f},
        {"bounce out, second", BounceOut, 0.5f, 0.765625f},
        {"bounce out, third", BounceOut, 0.9f, 0.988125f},
        {"bounce out, fourth", BounceOut, 0.95f, 0.984531f},
        {"rate in", RateIn(2), 0.5f, 0.25f},
        {"rate out is a root, not the mirror", RateOut(2), 0.5f, 0.707107f},
        {"rate in-out, first half", RateInOut(3), 0.25f, 0.0625f},
        {"rate in-out is mirrored", RateInOut(3), 0.75f, 0.9375f},
    };
    for (const auto& [name, ease, t, value] : cases) {
        EXPECT_NEAR(ease(t), value, 2e-6) << name;
        // Both ends are compared exactly: 1 - 2^(-10t), for one, gives 0.999 at 1 unless the end
        // is treated apart.
        EXPECT_EQ(ease(0), 0) << name;
        EXPECT_EQ(ease(1), 1) << name;
    }
}

TEST(Ease, IsFoundByItsNameInFiles) {
    EXPECT_EQ(EaseByName("backOut"), BackOut);
    EXPECT_EQ(EaseByName("sineInOut"), SineInOut);
    EXPECT_EQ(EaseByName("linear"), Linear);
    // An unknown name and a null both fall back to Linear.
    EXPECT_EQ(EaseByName("backwards"), Linear);
    EXPECT_EQ(EaseByName(nullptr), Linear);
}

}  // namespace
