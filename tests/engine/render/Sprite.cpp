/*
 * Draws sprites and progress displays on a 100 by 100 screen and looks at single pixels to see
 * which part of the picture landed where. The four colours of Quarters tell the corners apart, so
 * a wrong flip, turn or cut shows as a wrong colour. Positions count y from the bottom, but `At`
 * counts rows from the top.
 */
#include "engine/render/Sprite.h"

#include "engine/render/Effects.h"
#include "tests/engine/render/Screen.h"

TEST(Sprite, FlipsAndTurnsClockwise) {
    Screen screen;
    auto sprite = Make<Sprite>(Picture::FromPixels(Quarters(40)));
    sprite->SetPosition(50, 50);
    struct Case {
        bool flip_x, flip_y;
        float rotation;
        Color top_left;
    };
    // The sprite covers 30 to 70, so the point looked at is in its upper left quarter. A quarter
    // turn clockwise brings the lower left there, which is blue, just as the vertical flip does.
    for (const auto& [flip_x, flip_y, rotation, top_left] : {Case{false, false, 0, kRed},
                                                             {true, false, 0, kGreen},
                                                             {false, true, 0, kBlue},
                                                             {false, false, 90, kBlue}}) {
        sprite->SetFlip(flip_x, flip_y);
        sprite->SetRotation(rotation);
        EXPECT_EQ(screen.Show(sprite.get()).At(35, 35), top_left) << flip_x << flip_y << rotation;
    }
}

// A frame of 10 red pixels around green, in a picture of 30.
TEST(Sprite, SlicedBordersKeepTheirWidthAndShrinkOnlyWhenTheyMust) {
    Screen screen;
    Pixels frame = Filled(30, 30, kRed);
    for (int y = 10; y < 20; y++)
        for (int x = 10; x < 20; x++) frame.Set(x, y, kGreen);
    auto sprite = Make<Sprite>(Picture::FromPixels(frame));
    sprite->SetAnchor({});
    sprite->SetSlice({10, 10, 10, 10});

    // Anchored at the lower left, it covers rows 40 to 99. The borders stay 10 wide: row 48 is
    // still red and row 52 green, though plain stretching would make the upper border 20 high.
    sprite->SetSize({100, 60});
    Pixels shown = screen.Show(sprite.get());
    for (const int x : {20, 50, 80}) EXPECT_EQ(shown.At(x, 70), kGreen) << x;
    for (const int x : {8, 91}) EXPECT_EQ(shown.At(x, 70), kRed) << x;
    EXPECT_EQ(shown.At(50, 48), kRed);
    EXPECT_EQ(shown.At(50, 52), kGreen);

    // It now covers rows 90 to 99 only, so row 85 above it must stay black.
    sprite->SetSize({100, 10});  // half of what the borders need: all of them are 5 wide
    shown = screen.Show(sprite.get());
    EXPECT_EQ(shown.At(2, 95), kRed);
    EXPECT_EQ(shown.At(50, 99), kRed);
    EXPECT_EQ(shown.At(50, 91), kRed);
    EXPECT_EQ(shown.At(50, 85), kBlack);
}

TEST(Progress, ClockRunsFromTheTopClockwise) {
    Screen screen;
    auto progress = Make<Progress>(Make<Sprite>(Plain(kRed, 100)));
    progress->SetPosition(50, 50);
    struct Case {
        float percent;
        bool reversed;
        std::array<Color, 4> clockwise;  // quarters of the clock from the top
    };
    // At 60 percent the hand stands at 216 degrees. The place in the third quarter is at about
    // 228, so it is still black. Reversed, 75 percent runs from the top the other way round and
    // leaves just the upper right empty.
    for (const auto& [percent, reversed, clockwise] : {Case{0, false, {kBlack, kBlack, kBlack, kBlack}},
                                                       {25, false, {kRed, kBlack, kBlack, kBlack}},
                                                       {60, false, {kRed, kRed, kBlack, kBlack}},
                                                       {75, true, {kBlack, kRed, kRed, kRed}},
                                                       {100, false, {kRed, kRed, kRed, kRed}}}) {
        progress->SetPercent(percent);
        progress->SetReversed(reversed);
        const Pixels shown = screen.Show(progress.get());
        // One place in each quarter, clockwise from the upper right.
        constexpr int kPlaces[][2] = {{90, 10}, {90, 90}, {10, 85}, {10, 10}};
        for (int i = 0; i < 4; i++)
            EXPECT_EQ(shown.At(kPlaces[i][0], kPlaces[i][1]), clockwise[i]) << percent << " % " << i;
    }
}

TEST(Progress, BarsGrowFromTheirMidpointAlongTheirAxes) {
    Screen screen;
    auto progress = Make<Progress>(Make<Sprite>(Picture::FromPixels(Quarters(100))));
    progress->SetPosition(50, 50);
    progress->SetKind(Progress::Kind::Bar);
    progress->SetPercent(40);
    progress->SetMidpoint({0, 0});
    // Only the width follows the percentage; the height stays whole, so both the upper and the
    // lower colour show.
    progress->SetChangeRate({1, 0});
    Pixels shown = screen.Show(progress.get());
    // The bar ends at 40. The picture is cut, not squeezed: squeezed, 38 of 40 would be far in its
    // right half and green.
    EXPECT_EQ(shown.At(38, 10), kRed);
    EXPECT_EQ(shown.At(38, 90), kBlue);
    EXPECT_EQ(shown.At(42, 10), kBlack);

    // Now it grows to both sides from the middle, so 40 percent reach from 30 to 70.
    progress->SetMidpoint({0.5f, 0.5f});
    shown = screen.Show(progress.get());
    EXPECT_EQ(shown.At(28, 50), kBlack);
    EXPECT_EQ(shown.At(32, 20), kRed);
    EXPECT_EQ(shown.At(68, 20), kGreen);
}
