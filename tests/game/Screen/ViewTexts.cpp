// Views shrink texts to fit their boxes, and show some texts word by word.
#include <rapidjson/document.h>

#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"
#include "tests/game/Screen/GameFixture.h"

namespace {

// The size given here is the designed one, which later fitting may go below but returns to when
// there is room.
Ref<Text> TextIn(Vec2 box, float px = 40) {
    auto text = Make<Text>("", "fonts/font_ui.ttf", px);
    text->SetSize(box);
    return text;
}

TEST(ViewTexts, AShorterTextGrowsBackToItsDesignedSize) {
    const Ref<Text> row = TextIn({200, 50});
    ViewLogic::SetText(row, "Serve the guest with the shortest patience first");
    const float shrunk = row->Px();
    EXPECT_LT(shrunk, 40);
    EXPECT_GE(shrunk, 10);
    // Fitting the same words again gives the same size. If it started from the shrunk size, a row
    // would get smaller with each refresh.
    ViewLogic::SetText(row, row->String());
    EXPECT_EQ(row->Px(), shrunk);
    const Ref<Node> clone = row->Clone();  // a list's rows are clones of a row that was filled before
    // The clone was made while the row was shrunk, so it must have taken over the designed 40 as
    // well as the current size.
    for (Text* text : {row.get(), static_cast<Text*>(clone.get())}) {
        ViewLogic::SetText(text, "Serve");
        EXPECT_EQ(text->Px(), 40);
    }
    // An explicit size becomes the new designed size: after the squeeze into a height of 10 below,
    // the text returns to 24 and not to 40.
    ViewLogic::SetText(row, "Serve", {.px = 24});
    EXPECT_EQ(row->Px(), 24);
    row->SetSize({200, 10});
    // The result tells whether the text is below its designed size: true in the low box, false
    // once the box is high enough again.
    EXPECT_TRUE(ViewLogic::AmendTextFontSize(row));
    row->SetSize({200, 50});
    EXPECT_FALSE(ViewLogic::AmendTextFontSize(row));
    EXPECT_EQ(row->Px(), 24);
}

TEST(ViewTexts, ATextThatNeverFitsEndsAtTheSmallestSize) {
    // The box is too small for any size, so shrinking from 12 stops at the lower limit of 10 and
    // still reports true.
    const Ref<Text> text = TextIn({30, 5}, 12);
    text->SetString("Serve the guest");
    EXPECT_TRUE(ViewLogic::AmendTextFontSize(text));
    EXPECT_EQ(text->Px(), 10);
}

TEST(ViewTexts, MostRowsOfTheTableAreFittedWhateverTheCallerSays) {
    GameStringTbl& strings = *GameStringTbl::SharedGameStringTbl();
    rapidjson::Document rows;
    // Row 7 has no IsFit, row 8 sets it to 1. The texts are equal, so a different size can come
    // just from the row.
    rows.Parse(R"([{"ID": 7, "Text": "Serve the guest/with the shortest patience"},
                   {"ID": 8, "Text": "Serve the guest/with the shortest patience", "IsFit": 1},
                   {"ID": 9, "Text": "Ok"}])");
    strings.LoadTblFunc(rows, false);
    const Ref<Text> text = TextIn({200, 50});
    // Here the caller's false is obeyed and the text stays at 40. The slash is shown as a line
    // break.
    ViewLogic::SetText(text, 8, false, true);
    EXPECT_EQ(text->Px(), 40);
    EXPECT_EQ(text->String(), "Serve the guest\nwith the shortest patience");
    // The caller says false again, but a row without IsFit is fitted all the same. The slash stays
    // as it is.
    ViewLogic::SetText(text, 7, false);
    EXPECT_LT(text->Px(), 40);
    EXPECT_EQ(text->String(), "Serve the guest/with the shortest patience");

    auto panel = Make<Node>(), button = Make<Node>();
    panel->AddChild(button, 0, "Button_ok");
    button->AddChild(text, 0, "Text_words");
    // The first two paths lead to no node and are passed over. The third goes through the button
    // to its text.
    ViewLogic::SetTexts(panel, {{"Text_none", 7}, {"Button_no/Text_words", 7}, {"Button_ok/Text_words", 9}});
    EXPECT_EQ(text->String(), "Ok");
    // The table is shared, so its rows must not stay for other tests.
    strings.Clear();
}

TEST(ViewTexts, BubblesGrowWithTheirTextWithinTheirLimits) {
    auto bubble = Make<ImageView>();
    bubble->SetSlice({20, 10, 30, 10});
    const Ref<Text> text = TextIn({300, 60});
    bubble->AddChild(text);
    // The width is the text's 300 plus the side borders of 20 and 30. The height is the text's 60
    // with no border added, and the text sits at half of 350.
    ViewLogic::SetTextWith9SpirteParent(text, "Tap here");
    EXPECT_EQ(bubble->Size(), (Vec2{350, 60}));
    EXPECT_EQ(text->Position(), (Vec2{175, 60 * 0.48f}));
    // An empty string keeps the words and just lays the bubble out again. A 0 in a limit means no
    // limit on that axis: 350 is cut to 320, and 60 is raised to 80.
    ViewLogic::SetTextWith9SpirteParent(text, "", {.max = {320, 0}, .min = {0, 80}});
    EXPECT_EQ(bubble->Size(), (Vec2{320, 80}));
    ViewLogic::SetTextWith9SpirteParent(text, "", {.max = {100, 0}, .min = {180, 0}});
    EXPECT_EQ(bubble->Size().x, 180) << "the smallest size wins";
    EXPECT_EQ(text->String(), "Tap here");
}

class Typing : public GameFixture {
protected:
    Typing() {
        AddView(1, "");
        ScreenManager::SharedSceneManager()->GoToLogoScreen();
        Frames(2);
        text = TextIn({600, 60});
        // The words appear through actions of the text, so it has to be on a screen that gets
        // frames.
        Screen()->AddChild(text);
    }
    std::vector<std::string> Type(const std::string& words) {
        ViewLogic::ProgressText(text, words);
        // The first entry is what shows right after the call, before a frame has run. Each further
        // entry is one frame.
        std::vector<std::string> shown{text->String()};
        while (text->RunningActions() > 0) {
            Frames(1);
            shown.push_back(text->String());
        }
        return shown;
    }
    using Steps = std::vector<std::string>;
    Ref<Text> text;
};

TEST_F(Typing, ShowsOneMoreWordInEachFrame) {
    EXPECT_EQ(Type("a b c"), Steps({"", "a ", "a b ", "a b c"}));
    // No frame runs between the two calls, so nothing of the first may turn up in the steps of the
    // second.
    ViewLogic::ProgressText(text, "never seen");
    EXPECT_EQ(Type("x"), Steps({"", "x"})) << "the last call wins";
}

TEST_F(Typing, NeverCutsACharacter) {
    // These characters take between two and four bytes in UTF-8, so a cut at a fixed number of
    // bytes could split one. The steps show that a character comes whole, and that two may come
    // together.
    ViewLogic::ProgressTextDelta(text, "早安é🍔店", 0);
    Steps shown{text->String()};
    while (text->RunningActions() > 0) {
        Frames(1);
        shown.push_back(text->String());
    }
    EXPECT_EQ(shown, Steps({"早", "早安", "早安é🍔", "早安é🍔店"}));
}

}  // namespace
