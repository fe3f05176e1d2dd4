/*
 * Draws quads, clips, masks and render targets into a Screen of 100 by 100 and compares pixels of
 * the captured frame with values worked out by hand. Each test makes its Screen first, as the
 * painter needs a drawing context. Boxes count y from the bottom but `At` counts rows from the
 * top, so a height y in a box is found in row 99 - y. Draw calls and the changed flag are read
 * from the shared painter after Show, so they tell of the last frame.
 */
#include "engine/render/Painter.h"

#include "engine/render/Effects.h"
#include "engine/render/Program.h"
#include "tests/engine/render/Screen.h"

namespace {

constexpr Rect kAll{0, 0, 100, 100};

void Fill(Painter& painter, Color color, const Rect& box = kAll, Blend blend = {}) {
    painter.Quad(nullptr, box, {}, color, 1, blend);
}

// The root of one half is both sine and cosine of 45 degrees, so the turn keeps lengths; the last
// two values move the box's origin to `around`.
Transform Turned45(Vec2 around) {
    const float c = std::sqrt(0.5f);
    return Transform{c, -c, c, c, around.x, around.y};
}

}  // namespace

TEST(Painter, ColoursMixByAlphaAndOpacity) {
    Screen screen;
    const auto half_red = Plain({255, 0, 0, 128}, 100);
    const Pixels shown = screen.Show([&](Painter& painter) {
        Fill(painter, kWhite);
        painter.Quad(half_red.get(), {0, 0, 50, 100}, {}, kWhite, 1);
        painter.Quad(half_red.get(), {50, 0, 50, 100}, {}, kWhite, 0.5f);
        Fill(painter, {0, 100, 0, 255}, {0, 0, 100, 10}, kAdd);
    });
    // An alpha of 128 lets 127 of the white's 255 through in green and blue. At opacity 0.5 the
    // alpha is about a quarter, which leaves 191. The added light makes 127 + 100 = 227 in green,
    // while red stays at its limit of 255.
    EXPECT_EQ(shown.At(25, 50), (Color{255, 127, 127}));
    EXPECT_EQ(shown.At(75, 50), (Color{255, 191, 191}));
    EXPECT_EQ(shown.At(25, 95), (Color{255, 227, 127})) << "added light";
    EXPECT_EQ(Painter::Get().DrawCalls(), 1) << "light takes no call of its own";
}

// The pictures have sides from 8 to 14 and fill six rows of ten cells, red for odd numbers and
// blue for even ones. Neighbours in a row thus differ in colour, and a wrong pixel at a cell's
// border shows that another picture bled in.
TEST(Painter, SmallPicturesAndPlainColoursShareOneCallWithoutBleeding) {
    Screen screen;
    std::vector<Ref<Picture>> pictures;
    for (int i = 0; i < 60; i++) pictures.push_back(Plain(i % 2 ? kRed : kBlue, 8 + i % 7));
    const Pixels shown = screen.Show([&](Painter& painter) {
        for (int i = 0; i < 60; i++) {
            const float x = static_cast<float>(i % 10) * 10, y = static_cast<float>(i / 10) * 10;
            // Stretched: the pixels at the border mix with what lies around the picture in the texture.
            painter.Quad(pictures[i].get(), {x, y, 10, 10}, {}, kWhite, 1);
            // A quad without a picture amid those with one: it must not split the batch either.
            if (i == 30) Fill(painter, kGreen, {0, 90, 100, 10});
        }
    });
    EXPECT_EQ(Painter::Get().DrawCalls(), 1);
    for (int y = 0; y < 60; y++)
        for (int x = 0; x < 100; x++)
            ASSERT_EQ(shown.At(x, 99 - y), (x / 10 + y / 10 * 10) % 2 ? kRed : kBlue) << x << " " << y;
    EXPECT_EQ(shown.At(50, 5), kGreen);
}

// One sample for each pixel would show only the white rows, or only the black ones.
TEST(Painter, APictureDrawnSmallIsAveraged) {
    // Each pixel on the screen covers four rows of the picture, two black and two white, so the
    // average is about 127.
    Screen screen;
    Pixels rows = Filled(400, 400, kWhite);
    for (int y = 0; y < 400; y++)
        if (y % 4 < 2)
            for (int x = 0; x < 400; x++) rows.Set(x, y, kBlack);
    const auto picture = Picture::FromPixels(rows);
    const Pixels shown = screen.Show([&](Painter& painter) {
        painter.Quad(picture.get(), {0, 0, 100, 100}, {}, kWhite, 1);
    });
    for (int y = 1; y < 99; y++) ASSERT_NEAR(shown.At(50, y).g, 127, 2) << y;
}

// The same picture is drawn shrunk to a quarter and at its own size in turn, so a switch between
// the two ways of sampling would cost a call each time.
TEST(Painter, PicturesOfAllSizesShareADrawCall) {
    Screen screen;
    Pixels columns = Filled(80, 80, kWhite);
    // 80 is a multiple of 4, so `i % 4` is also the column modulo 4, and the stripes stand
    // upright.
    for (int i = 0; i < 80 * 80; ++i)
        if (i % 4 < 2) columns.Set(i % 80, i / 80, kBlack);
    const auto picture = Picture::FromPixels(columns);
    const Pixels shown = screen.Show([&](Painter& painter) {
        for (float y : {0.f, 20.f}) {
            painter.Quad(picture.get(), {0, y, 20, 20}, {}, kWhite, 1);
            painter.Quad(picture.get(), {20, 0, 80, 80}, {}, kWhite, 1);
        }
    });
    EXPECT_EQ(Painter::Get().DrawCalls(), 1);
    EXPECT_NEAR(shown.At(10, 90).g, 127, 2) << "averaged";
    // The large copy starts at x = 20, so pixel 61 shows column 41, which is black (41 % 4 = 1),
    // and pixel 62 shows column 42, which is white.
    EXPECT_EQ(shown.At(61, 60).g, 0) << "as sharp as it is";
    EXPECT_EQ(shown.At(62, 60).g, 255);
}

TEST(Painter, ClipsNestUprightOrTurned) {
    Screen screen;
    const Pixels shown = screen.Show([&](Painter& painter) {
        painter.PushClip({20, 20, 60, 60}, {});
        // Moved by 50, 50 this box covers x from 0 to 100 and y from 0 to 50. Within the outer
        // clip, x from 20 to 80 and y from 20 to 50 are left.
        painter.PushClip({-50, -50, 100, 50}, Transform{1, 0, 0, 1, 50, 50});  // the lower half
        Fill(painter, kRed);
        painter.PopClip();
        painter.PushClip({-10, -10, 20, 20}, Turned45({50, 60}));
        Fill(painter, kGreen);
        painter.PopClip();
        // Only the outer clip holds here, so of this box x from 70 to 80 and y from 20 to 80
        // remain.
        Fill(painter, kBlue, {70, 0, 100, 100});
        painter.PopClip();
        Fill(painter, kWhite, {90, 0, 10, 100});
    });
    // Takes y from the bottom, as the boxes above do.
    const auto at = [&](int x, int y) { return shown.At(x, 99 - y); };
    EXPECT_EQ(at(30, 30), kRed);
    EXPECT_EQ(at(30, 55), kBlack);
    EXPECT_EQ(at(19, 30), kBlack);
    // Half the diagonal of a square of 20 is about 14.1, so the turned box reaches up to y = 74
    // above its centre at 50, 60. The point 58, 70 is 8 + 10 = 18 away along the axes and thus
    // outside, though a clip by the upright bounds would let it show.
    EXPECT_EQ(at(50, 72), kGreen) << "a corner of the turned box";
    EXPECT_EQ(at(58, 70), kBlack) << "beside the corner";
    EXPECT_EQ(at(75, 75), kBlue);
    EXPECT_EQ(at(75, 85), kBlack);
    EXPECT_EQ(at(95, 95), kWhite);
}

// The outer mask lets through the lower half of the screen, the inner one the parts whose alpha
// passes the threshold, or the others if inverted. Red is drawn under both, green after the inner
// one is popped and blue after both are, so each colour tells which masks still hold.
TEST(Painter, MasksGoByAlphaAndNest) {
    Screen screen;
    // The left half is fainter than a threshold of 0.48.
    Pixels mask = Filled(100, 100, kWhite);
    // An alpha of 110 is 110 / 255 = 0.43: below the threshold of 0.48, but above 0.4.
    for (int y = 0; y < 100; y++)
        for (int x = 0; x < 50; x++) mask.Set(x, y, {255, 255, 255, 110});
    auto right = Make<Sprite>(Picture::FromPixels(mask));
    right->SetAnchor({});
    auto low = Make<Shapes>();
    low->Polygon({{0, 0}, {100, 0}, {100, 50}, {0, 50}}, kWhite);

    const auto show = [&](float threshold, bool inverted) {
        return screen.Show([&](Painter& painter) {
            painter.PushStencil(low.get(), {}, 0, false);
            painter.PushStencil(right.get(), {}, threshold, inverted);
            Fill(painter, kRed);
            painter.PopStencil();
            Fill(painter, kGreen, {0, 0, 100, 10});
            painter.PopStencil();
            Fill(painter, kBlue, {0, 90, 100, 10});
        });
    };
    struct Case {
        float threshold;
        bool inverted;
        Color left, right;
    };
    // The first entry names its type for the whole list; the others are bare braces.
    for (const auto& [threshold, inverted, left_color, right_color] :
         {Case{0.48f, false, kBlack, kRed}, {0.4f, false, kRed, kRed}, {0.48f, true, kRed, kBlack}}) {
        SCOPED_TRACE(testing::Message() << threshold << inverted);
        const Pixels shown = show(threshold, inverted);
        EXPECT_EQ(shown.At(25, 70), left_color);
        EXPECT_EQ(shown.At(75, 70), right_color);
        EXPECT_EQ(shown.At(75, 30), kBlack) << "outside the outer mask";
        // At the left, where the inner mask hid the red in the first case, so this also shows that
        // the inner mask is gone.
        EXPECT_EQ(shown.At(25, 95), kGreen) << "the outer mask still holds";
        EXPECT_EQ(shown.At(25, 5), kBlue) << "no mask is left over";
    }
}

TEST(Painter, TargetsInTheMiddleOfAFrameLeaveItsClipAlone) {
    Screen screen;
    // Fractions of a pixel are cut off: 20.9 becomes 20.
    auto target = Make<RenderTarget>(Vec2{20.9f, 20});
    EXPECT_EQ(target->Size(), (Vec2{20, 20}));
    auto sprite = Make<Sprite>(Picture::FromPixels(Quarters(20)));
    sprite->SetAnchor({});
    const Pixels shown = screen.Show([&](Painter& painter) {
        painter.PushClip({0, 0, 50, 100}, {});
        Fill(painter, kRed);
        // The target is cleared and drawn to while the red quad and the clip of the screen are
        // pending. Afterwards the red must be on the screen, not in the target, and the green must
        // still end at x = 50.
        target->Clear({0, 0, 255, 128});
        target->Draw(sprite.get());
        Fill(painter, kGreen, {0, 0, 100, 50});
        painter.PopClip();
        painter.Quad(target->GetPicture(), {80, 0, 20, 20}, {}, kWhite, 1);
    });
    EXPECT_EQ(shown.At(10, 10), kRed);
    EXPECT_EQ(shown.At(10, 90), kGreen);
    EXPECT_EQ(shown.At(60, 90), kBlack);
    // The target's picture covers rows 80 to 99, so this point is near its upper left. The sprite
    // is red there, but drawn with a plain Quad its lower left, blue, comes out on top.
    EXPECT_EQ(shown.At(82, 82), kBlue) << "rows of a target lie upside down";
    EXPECT_EQ(target->Read().At(2, 2), kRed) << "but are read from the top";
}

TEST(Painter, ATextureThatGoesInMidFrameWasDrawnBefore) {
    Screen screen;
    auto red = Plain(kRed);
    const Pixels shown = screen.Show([&](Painter& painter) {
        painter.Quad(red.get(), {0, 0, 50, 100}, {}, kWhite, 1);
        red = Plain(kGreen);  // may get the red picture's place in the texture
        // The right side is made before the assignment lets go of the old picture, so the red one
        // still exists while the first green one is made. Only this second one can be made after
        // the red one is gone.
        red = Plain(kGreen);
        painter.Quad(red.get(), {50, 0, 50, 100}, {}, kWhite, 1);
    });
    EXPECT_EQ(shown.At(25, 50), kRed);
    EXPECT_EQ(shown.At(75, 50), kGreen);
}

TEST(Painter, AStillFrameIsNotDrawnAgain) {
    Screen screen;
    auto sprite = Make<Sprite>(Plain(kRed, 100));
    // Shows the sprite twice so that earlier changes are used up, then makes one change and tells
    // whether the next frame counted as changed. Even an unchanged frame must still show the
    // sprite.
    const auto changed_by = [&](auto change) {
        screen.Show(sprite.get());
        screen.Show(sprite.get());
        change();
        const Pixels shown = screen.Show(sprite.get());
        EXPECT_NE(shown.At(10, 90), kBlack);
        return Painter::Get().Changed();
    };
    auto program = ProgramState::FromSource("", "uniform float r; void main() { gl_FragColor = vec4(r); }");
    auto target = Make<RenderTarget>(Vec2{50, 50});
    EXPECT_FALSE(changed_by([] {}));
    EXPECT_TRUE(changed_by([&] { sprite->SetX(1); }));
    // One step in one channel is enough.
    EXPECT_TRUE(changed_by([&] { sprite->SetColor({254, 255, 255}); }));
    EXPECT_TRUE(changed_by([&] { sprite->SetPicture(Plain(kGreen, 100)); }));
    EXPECT_TRUE(changed_by([&] { target->Clear(kBlue); }));
    EXPECT_TRUE(changed_by([&] { Painter::Get().Redraw(); }));
    sprite->SetProgram(program);
    // Set before the check, so that its first two frames take in the new program and this value,
    // and only the step from 0.5 to 1 is left to notice.
    program->Set("r", 0.5f);
    EXPECT_TRUE(changed_by([&] { program->Set("r", 1.f); }));
}
