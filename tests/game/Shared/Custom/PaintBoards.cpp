// Tests painting on pictures by the pixels that the screen shows.
#include "Shared/Custom/BlendSprite.h"
#include "Shared/Custom/FragmentGraphicBoard.h"
#include "Shared/Custom/ImageDataSprite.h"
#include "Shared/Custom/OverlayGraphicsBoard.h"
#include "Shared/Custom/PaletteNodes.h"
#include "tests/TempFolder.h"
#include "tests/engine/render/Screen.h"

namespace {

// Half of full brightness, so that a picture multiplied by paint can be told from one covered by
// it.
constexpr Color kHalfGrey{128, 128, 128};

// Draws boards on a screen of 100 by 100 and reads pixels back. Points for brushes count y from
// the bottom, but rows of pixels count from the top, so a stroke at y 60 shows around row 39.
class PaintBoards : public testing::Test {
protected:
    // A picture whose left half has this colour. The right half is empty.
    static Ref<Sprite> HalfPicture(Color color) {
        Pixels pixels = Filled(40, 40, kNothing);
        for (int y = 0; y < 40; y++)
            for (int x = 0; x < 20; x++) pixels.Set(x, y, color);
        return Make<Sprite>(Picture::FromPixels(pixels));
    }
    static Ref<Sprite> Brush(int side = 8) { return Make<Sprite>(Plain(kWhite, side)); }
    // Draws the node in the middle of a blue screen.
    Pixels Show(Node* node) {
        // Strokes are given in screen points, so a test that paints before its first Show has to
        // place the node itself.
        node->SetPosition(50, 50);
        return screen.Show([&](Painter& painter) {
            // Blue stands behind the node, so a blue pixel means that the node draws nothing
            // there.
            painter.Quad(nullptr, {0, 0, 100, 100}, {}, kBlue, 1);
            node->Visit(painter, {}, 1);
        });
    }
    // Writes the picture into the fixture's temporary folder, for the boards that are created from
    // a path.
    std::string File(const std::string& name, const Pixels& pixels) {
        const std::string path = folder / name;
        EXPECT_TRUE(WritePng(path, pixels));
        return path;
    }

    Screen screen;
    TempFolder folder;
};

// A red stroke over the upper half of a picture that is half grey, half empty.
TEST_F(PaintBoards, EachModeSaysWhatPaintDoesToThePicture) {
    // Red multiplied by the half grey of the picture: 255 becomes 128, and the other channels stay
    // 0.
    const Color red_shade{128, 0, 0};
    const struct {
        int mode;
        Color painted, painted_beside, left, left_beside;
    } cases[] = {{kBoardColor, kRed, kRed, kHalfGrey, kBlue},
                 {kBoardColorWithPalette, kRed, kBlue, kHalfGrey, kBlue},
                 {kBoardColorWithStencil, red_shade, kBlue, kHalfGrey, kBlue},
                 {kBoardStencil, kHalfGrey, kBlue, kBlue, kBlue},
                 {kBoardEraserWithPalette, kBlue, kBlue, kHalfGrey, kBlue}};
    for (const auto& [mode, painted, painted_beside, left, left_beside] : cases) {
        const auto board = GraphicsBoard::Create(HalfPicture(kHalfGrey), Brush(20), mode, kRed);
        board->SetAnchor({0.5f, 0.5f});
        board->SetPosition(50, 50);
        // The picture covers 30 to 70 on both axes. The brush is 20 wide, so the stroke at y 60
        // covers y 50 to 70, the whole upper half.
        board->BrushMove({30, 60}, {72, 60});
        const Pixels shown = Show(board);
        // Columns 40 and 60 lie in the grey and the empty half. Row 38 is under the stroke and row
        // 62 is below it.
        EXPECT_EQ(shown.At(40, 38), painted) << mode;
        EXPECT_EQ(shown.At(60, 38), painted_beside) << mode;
        EXPECT_EQ(shown.At(40, 62), left) << mode;
        EXPECT_EQ(shown.At(60, 62), left_beside) << mode;
    }
}

TEST_F(PaintBoards, PaintLandsUnderTheFingerHoweverTheBoardIsTurned) {
    const auto board = GraphicsBoard::Create(HalfPicture(kWhite), Brush(4), kBoardColor, kRed);
    board->SetAnchor({0.5f, 0.5f});
    board->SetPosition(50, 50);
    board->SetScale(2);
    board->SetRotation(90);
    // Twice as large, the board covers 10 to 90. The point is off the centre on both axes, so a
    // turn or scale that was left out would put the paint elsewhere.
    board->BrushClick({70, 30});
    const Pixels shown = Show(board);
    EXPECT_EQ(shown.At(70, 69), kRed);
    // The brush of 4 shows as 8 points, so a place 29 rows higher stays clean.
    EXPECT_NE(shown.At(70, 40), kRed);
}

TEST_F(PaintBoards, UndoBringsEveryPixelBack) {
    const std::string dot = File("dot.png", Filled(8, 8, kWhite));
    // Runs once for a board made from a size and a brush file, and once for one made from a
    // picture.
    for (const bool on_paper : {false, true}) {
        const auto board = on_paper ? GraphicsBoard::Create(Vec2{60, 60}, dot, true, {255, 0, 0, 90})
                                    : GraphicsBoard::Create(HalfPicture(kWhite), Brush(), 0, {255, 0, 0, 90});
        // The paint is partly transparent and the second stroke crosses this one, so the mixed
        // pixels can be brought back just from a copy.
        board->BrushMove({5, 5}, {30, 30});
        const Pixels before = board->layer().Read();
        GraphicsBoardTool undo(board);
        undo.PushRender();
        board->BrushMove({30, 5}, {5, 30});
        // Makes sure that the second stroke changed something. Otherwise the last check would pass
        // even if PopRender did nothing.
        EXPECT_TRUE(board->layer().Read().rgba != before.rgba);
        undo.PopRender();
        EXPECT_TRUE(board->layer().Read().rgba == before.rgba) << on_paper;
    }
}

TEST_F(PaintBoards, ASlowClearTakesTheCornersAndWhatStillWaits) {
    const auto board = GraphicsBoard::Create(HalfPicture(kWhite), Brush(), kBoardColor, kRed);
    // Paints the whole layer, corners included, where a clear made of round strokes could leave
    // something.
    board->layer().Clear(kRed);
    // A stroke this long isn't finished within the call. The clear has to drop the waiting rest
    // too, or it would be painted afterwards.
    board->BrushMoveIntelligent({0, 0}, {600, 0});
    EXPECT_FALSE(board->IsBrushIntelligentDone());
    board->ClearRenderTextureSlowly(0);
    EXPECT_TRUE(board->IsBrushIntelligentDone());
    // ASSERT ends the test at the first byte left over, instead of reporting each one.
    for (const uint8_t part : board->layer().Read().rgba) ASSERT_EQ(part, 0);
}

TEST_F(PaintBoards, PalettesPaintWithTheirBrushAlone) {
    const auto colour = ColorPaletteNode::create(Make<Sprite>(Plain(kRed, 10)), HalfPicture(kHalfGrey));
    const auto stencil = StencilPaletteNode::create(Brush(10), HalfPicture(kGreen));
    const auto light =
        EraserPaletteNode::create(Make<Sprite>(Plain(kRed, 10)), HalfPicture(kGreen), Brush(10), true);
    // A palette's lower left corner is at its position, so the picture covers x 50 to 90 with its
    // filled half up to 70. Column 60 is on that half and column 80 beside it; row 30 is above the
    // stroke.
    const struct {
        BasePaletteNode* node;
        Color painted, beside, left;
    } cases[] = {{colour.get(), kRed, kBlue, kHalfGrey},
                 {stencil.get(), kGreen, kBlue, kBlue},
                 {light.get(), {255, 255, 0}, kRed, kGreen}};
    // Red light on green adds up to yellow, while on the empty half it shows as plain red.
    for (const auto& [node, painted, beside, left] : cases) {
        node->SetPosition(50, 50);
        node->BrushMove({50, 55}, {92, 55});
        const Pixels shown = Show(node);
        EXPECT_EQ(shown.At(60, 44), painted);
        EXPECT_EQ(shown.At(80, 44), beside);
        EXPECT_EQ(shown.At(60, 30), left);
    }
    // The same stroke with the inverted brush takes back what the first one uncovered.
    stencil->setBrushInverted(true);
    stencil->BrushMove({50, 55}, {92, 55});
    EXPECT_EQ(Show(stencil.get()).At(60, 44), kBlue) << "hidden again";
    // Cleaning removes the picture's green together with the light, so the blue screen shows.
    light->setCleaning(true);
    light->BrushMove({50, 55}, {92, 55});
    EXPECT_EQ(Show(light.get()).At(60, 44), kBlue) << "wiped";
}

TEST_F(PaintBoards, ABlendSpriteIsAsOpaqueAsItsPaint) {
    const std::string red = File("red.png", Filled(40, 40, kRed)),
                      dot = File("dot.png", Filled(8, 8, kWhite));
    const auto sprite = BlendSprite::Create(dot, red);
    EXPECT_EQ(Show(sprite.get()).At(50, 50), kBlue) << "nothing is painted yet";
    // An opacity of 128 lets 128 of the red through and leaves 255 - 128 = 127 of the blue behind
    // it.
    sprite->render_texture()->Clear({255, 255, 255, 128});
    EXPECT_EQ(Show(sprite.get()).At(50, 50), (Color{128, 0, 127}));
    // Shows the whole picture, so that the eraser has something to remove. Row 60, away from its
    // stroke, stays red.
    sprite->ShowStencil();
    sprite->SetEraser(Brush());
    sprite->BrushMove({35, 60}, {65, 60});
    const Pixels shown = Show(sprite.get());
    EXPECT_EQ(shown.At(50, 39), kBlue);
    EXPECT_EQ(shown.At(50, 60), kRed);
}

// A black ring in an empty picture.
TEST_F(PaintBoards, AFillGoesAsFarAsTheLines) {
    // The lines run along 5 and 24, so the inside reaches from 6 to 23 on both axes.
    Pixels ring = Filled(30, 30, kNothing);
    for (int i = 5; i <= 24; i++)
        for (const auto& [x, y] : {std::pair{i, 5}, {i, 24}, {5, i}, {24, i}}) ring.Set(x, y, kBlack);
    const std::string file = File("ring.png", ring);
    const auto picture = ImageDataGraphics::Create(file);
    const auto other = Make<Sprite>(file);
    // Reads the picture's own pixels, not the screen.
    const auto at = [&](int x, int y) { return *picture->shown()->GetPixelColor(x, y); };

    // The picture is centred on the origin, so {0, 0} is its pixel 15 and {-10, 0} falls on the
    // line at 5.
    EXPECT_TRUE(picture->FillColor({0, 0}, {0, 255, 0, 90})) << "inside, and pale";
    EXPECT_EQ(at(15, 15), (Color{0, 255, 0, 90}));
    EXPECT_EQ(at(6, 6), (Color{0, 255, 0, 90}));
    EXPECT_EQ(at(2, 2), kNothing);
    EXPECT_EQ(at(5, 15), kBlack);
    EXPECT_TRUE(picture->FillColor({0, 0}, kRed)) << "over the pale one";
    // False doesn't mean that nothing happened: over an opaque colour the fill is still done, as
    // the next check shows. On a line or outside the picture, false comes without a fill.
    EXPECT_FALSE(picture->FillColor({0, 0}, kGreen)) << "it had a colour, and has another";
    EXPECT_EQ(at(15, 15), kGreen);
    EXPECT_FALSE(picture->FillColor({-10, 0}, kRed)) << "on the line";
    EXPECT_FALSE(picture->FillColor({40, 0}, kRed)) << "outside";
    EXPECT_EQ(Show(other.get()).At(50, 50), kBlue) << "others show the file as it is";
    picture->CleanGraphics();
    EXPECT_EQ(at(15, 15), kNothing);
}

TEST_F(PaintBoards, TheFragmentUnderTheFingerTakesTheColour) {
    Pixels left = Filled(40, 40, kNothing), right = left;
    // The fragments take columns 4 to 15 and 24 to 35. With the board centred at 50, that is 34 to
    // 45 and 54 to 65 on the screen.
    for (int y = 10; y < 30; y++)
        for (int x = 4; x < 16; x++) left.Set(x, y, kWhite), right.Set(x + 20, y, kWhite);
    const std::string dot = File("dot.png", Filled(8, 8, kWhite));
    const auto board = FragmentGraphicBoard::Create(File("outline.png", Filled(4, 4, kBlack)));
    board->AddFragment(File("left.png", left), dot, kWhite);
    board->AddFragment(File("right.png", right), dot, kWhite);
    board->AddBackground({100, 100}, dot, kWhite);
    board->SetGraphicsColor(kRed);
    board->SetFragBrushMode(true);
    board->SetPosition(50, 50);
    // The selection comes first, because the click paints the board that is current at that
    // moment.
    const auto tap = [&](Vec2 place) {
        board->SelectCurGraphicsBoard(place);
        board->BrushClick(place);
    };
    tap({60, 50});
    const Pixels shown = Show(board.get());
    EXPECT_EQ(shown.At(60, 50), kRed);
    EXPECT_EQ(shown.At(40, 50), kWhite);
    // This point is above both fragments, so the background is chosen. Its paint must not reach
    // the fragments.
    tap({50, 80});
    EXPECT_EQ(board->cur_graphics_board(), board->bg_graphics_board());
    const Pixels after = Show(board.get());
    EXPECT_EQ(after.At(50, 20), kRed);
    EXPECT_EQ(after.At(40, 50), kWhite);
}

TEST_F(PaintBoards, AnOverlayPaintsItsLastPictureAndKeepsTheFirst) {
    const std::string green = File("green.png", Filled(40, 40, kGreen)),
                      red = File("red.png", Filled(40, 40, kRed)),
                      dot = File("dot.png", Filled(20, 20, kWhite));
    const auto overlay = OverlayGraphicsBoard::Create(green, dot, kWhite);
    overlay->SetPosition(50, 50);
    overlay->BrushMove({30, 60}, {72, 60});
    // The red picture is laid over the green one but shows just where it is painted, so the first
    // stroke stays green.
    overlay->ChangeGraphicsBoard(red, dot, kWhite);
    overlay->BrushMove({30, 40}, {72, 40});
    Pixels shown = Show(overlay.get());
    EXPECT_EQ(shown.At(50, 39), kGreen);
    EXPECT_EQ(shown.At(50, 60), kRed);
    // Drops the added picture and keeps the one from Create, which can be painted again at once.
    overlay->ClearPaint();
    EXPECT_EQ(overlay->size(), 1u);
    EXPECT_TRUE(overlay->IsCurrentNative(green));
    overlay->BrushMove({30, 60}, {72, 60});
    EXPECT_EQ(Show(overlay.get()).At(50, 39), kGreen);
}

}  // namespace
