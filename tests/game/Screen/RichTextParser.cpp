/*
 * Feeds markup to a RichTextParser and checks the labels it makes: their text, look, outline,
 * scale and place. The tests read the parser's elements back as Text widgets, and Shown() joins
 * them into one string so that a whole case is one comparison. The last test points the fixture's
 * parser at the one that ShowIn hangs under a Text, so the same helpers read that one.
 */
#include "Implementary/Screen/RichTextParser.h"

namespace {

class Markup : public testing::Test {
protected:
    // The text, size and colour of each label: "x 24 ffffff|y 30 00ff00".
    std::string Shown() {
        std::string all;
        for (int i = 0; i < text->Elements(); ++i) {
            const Text& label = Label(i);
            char look[40];
            const Color color = label.TextColor();
            std::snprintf(look, sizeof look, " %d %02x%02x%02x", static_cast<int>(label.Px()), color.r,
                          color.g, color.b);
            // The bar goes before each label but the first, so a parser without elements gives an
            // empty string.
            all += (i ? "|" : "") + label.String() + look;
        }
        return all;
    }
    // Needs i below Elements() and an element that shows a Text.
    Text& Label(int i) { return *dynamic_cast<Text*>(text->Element(i)->Shown()); }

    Ref<RichTextParser> text = RichTextParser::createEmpty();
};

TEST_F(Markup, TagsChangeTheLookUntilTheyClose) {
    // Any closing tag ends the newest open one, whatever its name: in the third case [/anything]
    // ends only the size, so c is back at 24 but still red. An unknown tag such as [b] opens a
    // level too, and values that can't be read leave the look as it was.
    const std::pair<const char*, const char*> kCases[] = {
        {"x[size=30 color=#00ff00]y[/]z[", "x 24 ffffff|y 30 00ff00|z 24 ffffff"},
        {"[/color]a[b]b[/][/]c", "a 24 ffffff|b 24 ffffff|c 24 ffffff"},
        {"[color=#ff0000]a[size=12]b[/anything]c", "a 24 ff0000|b 12 ff0000|c 24 ff0000"},
        {"[color=#oops size=x]a[size=-5]b", "a 24 ffffff|b 24 ffffff"},
        {"", ""},
    };
    for (const auto& [markup, shown] : kCases) {
        // Setting a text forgets the tags left open before: the third case leaves red open, yet
        // the fourth starts white.
        text->setFormattedText(markup);
        EXPECT_EQ(Shown(), shown) << markup;
    }
    text->setFormattedText("[color=#0000ff]a");
    text->appendFormattedText("b");
    EXPECT_EQ(Shown(), "a 24 0000ff|b 24 0000ff") << "appended texts continue what is open";
}

TEST_F(Markup, StrokesNeedTheirWidth) {
    text->setFormattedText("[stroke=#102030ff,2]a[/][stroke=#102030ff]b");
    EXPECT_EQ(Label(0).OutlineWidth(), 2);
    EXPECT_EQ(Label(0).OutlineColor(), (Color{0x10, 0x20, 0x30, 255}));
    EXPECT_EQ(Label(1).OutlineWidth(), 0);
}

TEST_F(Markup, RowsShrinkIntoTheirBox) {
    text->setFormattedText("one [size=40]two[/]");
    // Measured before the box is set. The box is then half as wide as the row, hence the scale of
    // 0.5.
    const float width = Label(0).Size().x + Label(1).Size().x;
    text->SetSize({width / 2, 100});
    EXPECT_FLOAT_EQ(Label(0).Scale().x, 0.5f);
    EXPECT_FLOAT_EQ(Label(1).Position().x, Label(0).Size().x / 2);
    // Size() is unscaled, so half of it is the height shown, and the label's top touches the box's
    // top at 100.
    EXPECT_FLOAT_EQ(Label(1).Position().y + Label(1).Size().y / 2, 100);
    text->setVerticalAlignment(Text::Align::Bottom);
    EXPECT_FLOAT_EQ(Label(1).Position().y, 0);

    text->setAutoScaleEnabled(false);
    text->setHorizontalAlignment(Text::Align::Center);
    // A row of width w centred in a box of w / 2 sticks out by w / 4 on either side.
    EXPECT_FLOAT_EQ(Label(0).Position().x, -width / 4) << "it reaches out on both sides";
}

TEST_F(Markup, StandsInATextOfTheLayoutWithItsLooks) {
    const auto place = Make<Text>("old", "fonts/font_ui.ttf", 26);
    place->SetSize({400, 40});
    place->SetTextColor(kBlack);
    // The second call replaces what the first one showed, so one child remains, with nothing left
    // of the green.
    for (const char* markup : {"a[color=#00ff00]b", "c"}) RichTextParser::ShowIn(place, markup);
    EXPECT_EQ(place->String(), "");
    ASSERT_EQ(place->Children().size(), 1u);
    text = Ref(dynamic_cast<RichTextParser*>(place->Children().front().get()));
    EXPECT_EQ(Shown(), "c 26 000000");
    EXPECT_FLOAT_EQ(Label(0).Position().x + Label(0).Size().x / 2, 200);
}

}  // namespace
