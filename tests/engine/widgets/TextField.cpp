/*
 * Types into a text field on a running scene and checks its string, its events and who holds the
 * keyboard. One receiver at a time has the keyboard; a tap on a field or AttachKeyboard() hands it
 * over, and a tap elsewhere, a return, or the field's removal or end gives it up. The fixture
 * collects events, and reading them empties the list, so each check sees what happened since the
 * last one. At the end, the back key is tested during a change of scenes.
 */
#include "engine/widgets/TextField.h"

#include "engine/base/Clock.h"
#include "engine/base/Events.h"
#include "tests/engine/render/Screen.h"
#include "tests/engine/widgets/Fingers.h"

using testing::ElementsAre;
using testing::IsEmpty;
using Event = TextField::Event;

namespace {

class TextFieldTest : public Fingers {
protected:
    TextFieldTest() {
        field_->SetAnchor({});
        field_->SetSize({300, 50});
        field_->on_event = [this](TextField*, Event event) { events_.push_back(event); };
        scene->AddChild(field_);
    }
    // The handler writes to `events_`, which is destroyed before `field_` and before the scene
    // that also holds the field. A focus lost during that teardown would be noted in a dead list.
    ~TextFieldTest() override { field_->on_event = nullptr; }
    std::vector<Event> Events() { return std::exchange(events_, {}); }

    Ref<TextField> field_ = Make<TextField>();
    std::vector<Event> events_;
};

TEST_F(TextFieldTest, ATapOpensTheKeyboardAndOneBesideClosesIt) {
    int shown = 0;
    const ScopedListener show(EventDispatcher::OfEngine(), "keyboard_show", [&](void*) { ++shown; });
    const ScopedListener hide(EventDispatcher::OfEngine(), "keyboard_hide", [&](void*) { --shown; });
    Widget* button = Add({400, 0, 100, 50}, "ok");
    Tap({100, 20});
    EXPECT_EQ(TextReceiver::Current(), field_.get());
    EXPECT_EQ(shown, 1);
    // A second tap on a field that has the keyboard already must not report or show anything
    // again.
    Tap({100, 20});
    EXPECT_THAT(Events(), ElementsAre(Event::FocusGained));

    // Closing the keyboard moves the button back into its place; the tap has to reach it before that.
    field_->on_event = [&](TextField*, Event event) {
        events_.push_back(event);
        button->SetPosition(Vec2{400, 300});
    };
    Tap({450, 20});
    EXPECT_THAT(Log(), ElementsAre("ok began", "ok ended"));
    EXPECT_THAT(Events(), ElementsAre(Event::FocusLost));
    EXPECT_EQ(shown, 0);

    field_->SetTouchOn(false);  // read-only
    Tap({100, 20});
    EXPECT_FALSE(field_->Press() && TextReceiver::Current());
}

TEST_F(TextFieldTest, TheCursorStandsBehindTheLastCharacter) {
    Screen screen(300, 50);
    field_->SetTextColor(kRed);
    // The rightmost red column in the middle row, or 0 if there is none. Text and cursor are both
    // red, so this is the cursor while it shows and the end of the text while it doesn't.
    const auto last_red = [&] {
        const Pixels shown = screen.Show(field_.get());
        int column = 299;
        while (column > 0 && shown.At(column, 25).r < 200) --column;
        return column;
    };
    // Time stands still at 0, where the cursor is visible, so that the pictures don't depend on
    // when they are taken.
    Clock::Get().Fix(int64_t{0});  // the cursor blinks
    field_->AttachKeyboard();
    EXPECT_LT(last_red(), 5) << "in front of the placeholder";
    for (const char* text : {"Ham", "burger", " with everything on it, please"}) {
        field_->Insert(text);
        // The cursor stands just behind the text. Once the text is wider than the field, it has to
        // stay at the right edge, 300, with the text pushed to the left.
        const float end = std::min(300.f, field_->NaturalSize().x + 3);
        EXPECT_NEAR(static_cast<float>(last_red()), end, 2) << field_->String();
    }
    Clock::Get().Advance(0.7);
    EXPECT_LT(last_red(), 298) << "off";
    // The clock is shared, so it has to run again for the tests that follow.
    Clock::Get().Release();
}

TEST_F(TextFieldTest, ChunksArriveWholeAndCharactersGoWhole) {
    field_->AttachKeyboard();
    // Throws away the event for the focus just gained.
    Events();
    field_->Insert("Gift 汉");
    field_->Insert("堡");
    EXPECT_EQ(field_->String(), "Gift 汉堡");
    // One event for a chunk, however many characters it has.
    EXPECT_THAT(Events(), ElementsAre(Event::Inserted, Event::Inserted));
    field_->DeleteBackward();
    EXPECT_EQ(field_->String(), "Gift 汉");

    // The string has six characters, so two of the next three fit and the third is dropped.
    // Counted in bytes, it would be over the limit already.
    field_->SetMaxLength(8);
    field_->Insert("味道好");
    EXPECT_EQ(field_->String(), "Gift 汉味道") << "counted in characters";
    Events();
    // The field is full. Nothing gets in, so nothing may be told.
    field_->Insert("x");
    EXPECT_THAT(Events(), IsEmpty());

    field_->SetString("");
    field_->DeleteBackward();
    EXPECT_THAT(Events(), IsEmpty());
    field_->Insert("a\n");
    EXPECT_EQ(field_->String(), "a");
    EXPECT_THAT(Events(), ElementsAre(Event::Inserted, Event::FocusLost)) << "return closes the keyboard";
}

TEST_F(TextFieldTest, TheOwnerMayChangeOrRefuseAnEdit) {
    field_->AttachKeyboard();
    field_->SetString("ab");
    // A chunk of null stands for a deletion. Returning false refuses the edit, and changing the
    // chunk changes what is inserted. So "rude" arrives as a star, while "no" and the deletion are
    // refused, which leaves "ab*".
    field_->before_edit = [](TextField*, std::string* chunk) {
        if (!chunk) return false;
        if (*chunk == "rude") *chunk = "*";
        return *chunk != "no";
    };
    for (const char* chunk : {"rude", "no"}) field_->Insert(chunk);
    field_->DeleteBackward();
    EXPECT_EQ(field_->String(), "ab*");
}

TEST_F(TextFieldTest, AFieldThatDiesClosesItsKeyboard) {
    field_->AttachKeyboard();
    auto other = Make<TextField>();
    other->AttachKeyboard();
    EXPECT_THAT(Events(), ElementsAre(Event::FocusGained, Event::FocusLost));
    // The last reference goes while this field has the keyboard, and no pointer to it may stay
    // behind as the receiver.
    other = nullptr;
    EXPECT_EQ(TextReceiver::Current(), nullptr);

    field_->AttachKeyboard();
    // The fixture still holds the field, so this is removal without destruction, and it has to
    // close the keyboard just the same.
    field_->Remove();
    EXPECT_EQ(TextReceiver::Current(), nullptr) << "nobody sees what is typed";
}

// --- Keys

using KeysTest = Fingers;

TEST_F(KeysTest, OnlyTheSceneOnTheStageHearsTheBackKey) {
    std::string heard;
    auto next = Make<Scene>();
    Keys::Get().Listen(scene, [&](Key key) { heard += key == Key::Back ? "old " : "?"; });
    Keys::Get().Listen(next, [&](Key) { heard += "new "; });
    Keys::Get().Release(Key::Back);
    // For half a second both scenes are alive, and both still listen. The key must reach the new
    // one alone.
    Stage::Get().Show(next, 0.5f);
    Frames(1);
    Keys::Get().Release(Key::Back);  // the old scene is still fading
    EXPECT_EQ(heard, "old new ");
    // With its listener gone the new scene hears nothing, and the key must not fall back to the
    // old one.
    Keys::Get().Remove(next);
    Keys::Get().Release(Key::Back);
    EXPECT_EQ(heard, "old new ");
}

}  // namespace
