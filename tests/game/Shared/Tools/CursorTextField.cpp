/*
 * Types into a text field through the receiver that holds the keyboard, then compares the field's
 * text, width and callbacks. The fixture loads one forbidden word and attaches the keyboard before
 * a test types.
 */
#include "Shared/Tools/CursorTextField.h"

#include <rapidjson/document.h>

#include "Implementary/Data/Static/System/SensitiveStringTbl.h"
#include "tests/engine/scene/OnStage.h"

namespace {

class ChatField : public OnStage {
protected:
    ChatField() {
        rapidjson::Document words;
        words.Parse(R"([{"ID": 1, "Text": "darn"}])");
        SensitiveStringTbl::SharedSensitiveStringTbl()->LoadTblFunc(words, false);
        scene->AddChild(field);
        field->addIMECallback(Say("open "), Say("closed "), Say("+"), Say("- "), Say("sent"));
        field->AttachKeyboard();
    }
    const std::string& Type(std::string_view chunk) {
        TextReceiver::Current()->Insert(chunk);
        return field->String();
    }

    // Member initializers run before the constructor body, so the field exists when the body adds
    // it to the scene.
    Ref<CursorTextField> field = CursorTextField::CreateWithFontInfo("", "", 40);
};

TEST_F(ChatField, TellsItsOwnerWhatIsTyped) {
    Type("a");
    const int width = field->GetShowStringWidth();
    EXPECT_GT(width, 10);
    TextReceiver::Current()->DeleteBackward();
    EXPECT_EQ(field->GetShowStringWidth(), 1);
    // A newline ends the input: the closing callback comes first, then the sending one.
    Type("\n");
    EXPECT_EQ(said, "open +- closed sent");
}

TEST_F(ChatField, TakesAPieceWholeOrNotAtAll) {
    field->SetTextLimitNum(7);
    // Each sign takes three bytes: six fit into seven, a third sign would make nine, and one more
    // letter makes exactly seven.
    EXPECT_EQ(Type("寿司"), "寿司");
    EXPECT_EQ(Type("寿"), "寿司") << "nine bytes";
    EXPECT_EQ(Type("a"), "寿司a");
}

TEST_F(ChatField, MasksForbiddenWordsOnly) {
    // Only the piece being inserted is masked, so letters accepted earlier stay.
    for (const char* letter : {"d", "a", "r"}) Type(letter);
    EXPECT_EQ(Type("n"), "dar*");
    field->Clear();
    EXPECT_EQ(Type("oh darn"), "oh *") << "what was pasted with it stays";
}

}  // namespace
