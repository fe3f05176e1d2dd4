/*
 * Checks how text is measured, broken into lines and drawn, in many scripts. Measuring gives sizes
 * and line counts without drawing, while drawing gives a picture and the box it belongs in, and
 * many tests hold one against the other. Pictures are examined pixel by pixel, with row 0 at the
 * top, whereas boxes count upwards. The last test puts a text on a screen and compares it with the
 * picture drawn directly.
 */
#include "engine/widgets/Text.h"

#include "engine/widgets/TextPicture.h"
#include "tests/engine/render/Screen.h"

namespace {

constexpr const char* kFont = "fonts/font_ui.ttf";
// Covers marks stacked on letters, text running from right to left, scripts without spaces between
// words, and emoji. The tests for shrinking and for cut edges go through all of them.
constexpr const char* kScripts[] = {"Jigsaw Ågrén", "今天的特别菜单",  "ที่นี่ น้ำผึ้ง ปู่",   "قائمة اليوم",
                                    "Đặc biệt Ẫ",   "特別メニュー ガ", "한국어 메뉴", "Yum 😋🍔"};

class TextTest : public testing::Test {
protected:
    TextTest() { PurgeFonts(); }  // other tests used broken fonts
};

TEST_F(TextTest, MeasuresAreRightAtOnce) {
    // The text is in no scene and no frame runs, so every size here has to be worked out when it
    // is asked for.
    Text text("One line", kFont, 30);
    const Vec2 one = text.Size();
    EXPECT_EQ(text.Lines(), 1);
    EXPECT_EQ(one.y, text.LineHeight());
    text.SetPx(60);
    EXPECT_NEAR(text.Size().x, one.x * 2, 0.5f);
    EXPECT_NEAR(text.Size().y, one.y * 2, 0.01f);
    text.SetString("One line\nand another");
    // Two lines at twice the size are four times as high as the one line measured first.
    EXPECT_EQ(text.Lines(), 2);
    EXPECT_NEAR(text.Size().y, one.y * 4, 0.01f);

    text.SetPx(30);
    text.SetString("One line");
    // The width measured for a line is given back as its limit. A rounding error between measuring
    // and breaking would wrap the last word here.
    text.SetArea({one.x, 0});
    EXPECT_EQ(text.Lines(), 1) << "fits the width measured for it";
    text.SetArea({one.x * 0.8f, 300});
    EXPECT_EQ(text.Lines(), 2);
    EXPECT_EQ(text.Size(), (Vec2{one.x * 0.8f, 300})) << "the box is the area";
    // The natural size ignores the area: it is still that of the unbroken line.
    EXPECT_EQ(text.NaturalSize(), one);
    // With no place to break, the word itself is split, or it would run out of the area.
    text.SetString("Onelongwordwithoutanyplacetobreak");
    EXPECT_GT(text.Lines(), 2);
}

TEST_F(TextTest, ACopysBoxGoesOnFollowingItsText) {
    const Text text("short", kFont, 30);
    const Ref<Node> copy = text.Clone();
    EXPECT_EQ(copy->Size(), text.Size());
    // The copy must not take the size it was cloned with for an area. Then the longer text would
    // be wrapped at the width of the short one, instead of widening the box on a single line.
    static_cast<Text*>(copy.get())->SetString("no longer short");
    EXPECT_GT(copy->Size().x, text.Size().x * 2);
    EXPECT_EQ(static_cast<Text*>(copy.get())->Lines(), 1);
}

// The game lowers the size by one until the lines fit the height.
TEST_F(TextTest, EveryScriptCanBeShrunkToItsBox) {
    for (const char* script : kScripts) {
        const std::string words = std::string(script) + " " + script + " " + script + " " + script;
        Text text(words, kFont, 40);
        text.SetArea({260, 100});
        // The floor of 10 ends the loop even if the text never fits. The checks below demand that
        // it had to shrink from 40 and that it fitted well before the floor.
        while (static_cast<float>(text.Lines()) * text.LineHeight() > 100 && text.Px() > 10)
            text.SetPx(text.Px() - 1);
        EXPECT_LT(text.Px(), 40) << script;
        EXPECT_GT(text.Px(), 15) << script;
        const TextImage image =
            DrawText({.text = words, .font = kFont, .px = text.Px(), .area = {260, 100}}, 1);
        // Ten more than the area, as ink may reach a little beyond the measured width.
        EXPECT_LE(image.box.w, 270) << script;
    }
}

TEST_F(TextTest, ACutCharacterFallsAway) {
    const std::string whole = "汉堡";
    // Both characters take three bytes, so the cut leaves one or two bytes of the second. That
    // remainder has to vanish from the string as well as from the measured size.
    for (size_t cut = 1; cut < 3; ++cut) {
        EXPECT_EQ(WholeCharacters(whole.substr(0, 3 + cut)), "汉");
        EXPECT_EQ(Text(whole.substr(0, 3 + cut), kFont, 30).Size(), Text("汉", kFont, 30).Size());
    }
    // The bytes ff and fe never occur in UTF-8, and 80 can only continue a character that has
    // begun. All three go, and the rest stays.
    EXPECT_EQ(WholeCharacters("a\xff\xfe b\x80"), "a b");
    // Four characters in 1 + 3 + 3 + 4 = 11 bytes.
    EXPECT_EQ(CountCharacters("a汉堡😋"), 4);
}

// Adds up the opacity along the four borders. Corners count twice, which does no harm because the
// sum is only compared with 0.
int EdgeInk(const Pixels& pixels) {
    int ink = 0;
    for (int x = 0; x < pixels.width; ++x) ink += pixels.At(x, 0).a + pixels.At(x, pixels.height - 1).a;
    for (int y = 0; y < pixels.height; ++y) ink += pixels.At(0, y).a + pixels.At(pixels.width - 1, y).a;
    return ink;
}

TEST_F(TextTest, NoGlyphIsCutAtThePicturesEdge) {
    for (const char* script : kScripts) {
        // Uneven scales put glyph edges between pixels, where a margin rounded down would cut
        // them.
        for (const float scale : {0.7f, 1.f, 1.6f}) {
            TextStyle style{.text = script, .font = kFont, .px = 34};
            EXPECT_EQ(EdgeInk(DrawText(style, scale).pixels), 0) << script;
            // The outline grows to all sides, while the shadow is pushed to one side across and
            // one way up or down, so the margins differ from edge to edge.
            style.underline = 3;
            style.outline = 5;
            style.shadow_color = kBlack;
            style.shadow_offset = {-7, 6};
            EXPECT_EQ(EdgeInk(DrawText(style, scale).pixels), 0) << script << ", outlined";
        }
    }
}

TEST_F(TextTest, TheOutlineLiesOutsideTheGlyphs) {
    const TextStyle plain{.text = "Go", .font = kFont, .px = 60, .color = kWhite};
    TextStyle outlined = plain;
    outlined.outline = 6;
    outlined.outline_color = {200, 0, 0, 255};
    // Counts exact matches only, so blended pixels at the rims of the glyphs belong to neither
    // colour.
    const auto count = [](const Pixels& pixels, Color color) {
        int found = 0;
        for (int y = 0; y < pixels.height; ++y)
            for (int x = 0; x < pixels.width; ++x) found += pixels.At(x, y) == color;
        return found;
    };
    const int white = count(DrawText(plain, 1).pixels, kWhite);
    const Pixels pixels = DrawText(outlined, 1).pixels;
    EXPECT_GT(white, 500);
    // The same number of pure white pixels means that the outline takes nothing away from the
    // glyphs. The check above makes sure that this does not compare nothing with nothing.
    EXPECT_EQ(count(pixels, kWhite), white);
    EXPECT_GT(count(pixels, outlined.outline_color), white / 2);
}

TEST_F(TextTest, ATextLongerThanAnyTextureIsDrawnCoarser) {
    // Both the length and the absurd outline would burst a picture of 4096 pixels. It has to come
    // out with fewer pixels, while its box keeps about the full measured width.
    const TextStyle style{.text = std::string(3000, 'x'), .font = kFont, .px = 60, .outline = 1e9f};
    const TextImage image = DrawText(style, 2);
    ASSERT_FALSE(image.pixels.Empty());
    EXPECT_LE(image.pixels.width, 4096);
    EXPECT_GT(image.box.w, MeasureText(style).size.x - 60);
}

TEST_F(TextTest, EmojiKeepTheirColours) {
    const Pixels pixels = DrawText({.text = "🍅", .font = kFont, .px = 60, .color = kWhite}, 1).pixels;
    // Two thirds down the middle lies the red of the tomato. Painted in the text's white, it would
    // have as much blue as red.
    const Color middle = pixels.At(pixels.width / 2, pixels.height * 2 / 3);
    EXPECT_GT(middle.r, middle.b + 80);
}

// The lowest row with ink in the last few columns.
float FootOfLastGlyph(const std::string& text) {
    // Searches upwards from the bottom row, in the last 15 columns, where the final letter stands.
    // The row is turned into a height through the top of the box, because other scripts in the
    // line can make the picture taller. Without ink the result is -1.
    const TextImage image = DrawText({.text = text, .font = kFont, .px = 60}, 1);
    for (int y = image.pixels.height - 1; y >= 0; --y)
        for (int x = image.pixels.width - 15; x < image.pixels.width; ++x)
            if (image.pixels.At(x, y).a > 100) return image.box.Top() - static_cast<float>(y);
    return -1;
}

TEST_F(TextTest, AllScriptsOfALineStandOnOneBaseline) {
    for (const char* before : {"", "中", "ที่", "中ที่"})
        EXPECT_NEAR(FootOfLastGlyph(before + std::string("x")), FootOfLastGlyph("x"), 1) << before;
}

TEST_F(TextTest, EqualTextsShareAPicture) {
    const TextStyle style{.text = "x12", .font = kFont, .px = 30};
    Ref<TextPicture> one = TextPicture::Of(style, 1), two = TextPicture::Of(style, 1);
    EXPECT_EQ(one.get(), two.get());
    TextStyle other = style;
    // Colour and scale both count towards equality, as each changes the pixels.
    other.color = kBlack;
    EXPECT_NE(TextPicture::Of(other, 1).get(), one.get());
    EXPECT_NE(TextPicture::Of(style, 2).get(), one.get());
    const Weak<TextPicture> life(one);
    // Sharing must not keep a picture alive: it goes with its last user.
    one = two = nullptr;
    EXPECT_FALSE(life);
}

TEST_F(TextTest, NoWordStandsAlone) {
    using Align = TextStyle::Align;
    const struct {
        const char* words;
        Align across;
        float side;  // where the lines stand: 0 at the left, 1 at the right
    } cases[] = {{"Guests show what they want.", Align::Start, 0},
                 {"Guests show what they want.", Align::Middle, 0.5f},
                 {"Guests show what they want.", Align::End, 1},
                 {"خبز طازج كل صباح في المدينة", Align::Start, 1}};
    for (const auto& [words, across, side] : cases) {
        TextStyle style{.text = words, .font = kFont, .px = 30, .across = across};
        // Nine tenths of the natural width forces a second line, which plain breaking leaves with
        // little on it. Evened out, both lines are of similar length and the box gets much
        // narrower.
        style.area.x = MeasureText(style).natural.x * 0.9f;
        const float uneven = DrawText(style, 1).box.w;
        style.even = true;
        const Rect even = DrawText(style, 1).box;
        EXPECT_EQ(MeasureText(style).lines, 2) << words;
        EXPECT_LT(even.w, uneven * 0.85f) << words;
        // The space left over is shared out by `side`. With an area of 90 and a box of 50, the
        // lines start at 0, 20 or 40. Arabic starts at the right, hence 1 for the same alignment.
        EXPECT_NEAR(even.x, (style.area.x - even.w) * side, 8) << words;
    }
    // Here one word is far longer than half the text. Evening out may not make the lines narrower
    // than that word, or it would be split.
    const TextStyle long_word{
        .text = "ok Internationalization", .font = kFont, .px = 30, .area = {250, 0}, .even = true};
    TextStyle word = long_word;
    word.text = "Internationalization";
    EXPECT_GE(DrawText(long_word, 1).box.w, DrawText(word, 1).box.w - 1) << "it stays whole";
}

// The last line begins as a Chinese reader expects: never with a stop, nor inside a number or behind it.
TEST_F(TextTest, ChineseLinesBreakBetweenWords) {
    const struct {
        const char *words, *last_line;
    } cases[] = {{"今天的菜单。", "单。"},
                 {"一共赚了12345", "12345"},
                 {"马上通过第12关", "第12关"},
                 {"现在下载吗？请稍等", "请稍等"}};
    for (const auto& [words, last_line] : cases) {
        TextStyle style{.text = words, .font = kFont, .px = 30};
        // Three units too narrow for one line, so the end has to wrap. In the first case just the
        // stop would not fit, but it may not begin a line and takes the character before it along.
        style.area.x = MeasureText(style).natural.x - 3;
        // Only the text with the question mark is evened out, and it has to break right behind
        // that mark.
        style.even = std::string_view(words).find("？") != std::string_view::npos;
        const TextStyle rest{.text = last_line, .font = kFont, .px = 30};
        EXPECT_EQ(MeasureText(style).lines, 2) << words;
        // The end of the last line lies as far from the left as its expected words are wide, which
        // shows where the break fell.
        EXPECT_NEAR(EndOfText(style).x, MeasureText(rest).natural.x, 1) << words;
    }
}

// Blurred text would have other pixels than the image that was drawn.
TEST_F(TextTest, GlyphsReachTheScreenPixelForPixel) {
    Screen screen(200, 60);
    Text text("Crisp", kFont, 30);
    text.SetTextColor(kWhite);
    text.SetAnchor({});
    // The fractions are there on purpose: the text has to be moved to whole pixels, 20 and 10, or
    // its edges would blur.
    text.SetPosition(Vec2{20.4f, 10.3f});
    const Pixels shown = screen.Show(&text);
    const TextImage drawn = DrawText({.text = "Crisp", .font = kFont, .px = 30, .color = kWhite}, 1);
    // Finds the picture's upper left corner on the screen. Rows count from the top and positions
    // from the bottom, hence 60 - 10 less the top of the box.
    const int left = 20 + static_cast<int>(drawn.box.x), top = 60 - 10 - static_cast<int>(drawn.box.Top());
    int different = 0;
    for (int y = 0; y < drawn.pixels.height; ++y)
        for (int x = 0; x < drawn.pixels.width; ++x)
            different += std::abs(shown.At(left + x, top + y).g - drawn.pixels.At(x, y).g) > 2;
    EXPECT_EQ(different, 0);
}

}  // namespace
