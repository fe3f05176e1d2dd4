/*
 * Edits a text from keyboard input and draws it with a cursor, a placeholder or password bullets.
 * A lifted finger attaches the keyboard, whose input arrives in Insert() and DeleteBackward();
 * both ask before_edit, change the string and then raise an event. Style() swaps in what is to be
 * seen, so measuring and drawing in the base class follow it while String() keeps the typed text.
 * Handlers may release the field, so methods that go on after calling them hold a reference to it.
 */
#include "engine/widgets/TextField.h"

#include "engine/base/Clock.h"
#include "engine/render/Painter.h"
#include "engine/widgets/InnerSprite.h"

namespace {

constexpr float kCursorWidth = 3;
constexpr double kBlinkSecs = 0.5;

size_t LengthOfLast(std::string_view text) {
    size_t length = 0;
    // Walks back over UTF-8 continuation bytes (10xxxxxx) to the byte that begins the character:
    // for a text ending in the euro sign, E2 82 AC, the result is 3. An empty text gives 0.
    while (length < text.size())
        if ((static_cast<unsigned char>(text[text.size() - ++length]) & 0xc0) != 0x80) break;
    return length;
}

}  // namespace

TextField::TextField() {
    SetTouchOn(true);
    SetEven(false);
}

void TextField::SetPlaceholder(std::string text, Color color) {
    if (text == placeholder_ && color == placeholder_color_) return;
    placeholder_ = std::move(text);
    placeholder_color_ = color;
    // The placeholder is what gets measured while the string is empty, so the box may need a new
    // size.
    Changed();
}

void TextField::SetPassword(bool on) {
    if (on == password_) return;
    password_ = on;
    Changed();
}

void TextField::OnTouch(const Touch& touch, TouchPhase phase) {
    const Ref<TextField> alive(this);
    if (phase == TouchPhase::Ended && TouchOn()) AttachKeyboard();
    Text::OnTouch(touch, phase);
}

void TextField::Insert(std::string_view chunk) {
    const Ref<TextField> alive(this);
    std::string text(chunk);
    // A copy is called, so the handler may replace before_edit while it runs. It sees the whole
    // chunk, line feed included, and refusing it also leaves the keyboard open.
    if (const auto judge = before_edit; judge && !judge(this, &text)) return;
    // A line feed is the return key: only the text before it is inserted, and the keyboard closes.
    const size_t line_end = text.find('\n');
    std::string added = text.substr(0, line_end);
    // Drops whole characters from the end until the rest fits: with a limit of 5, "abc" and the
    // chunk "defg" become "abcde". If nothing fits, no event is raised.
    if (max_length_ > 0)
        while (!added.empty() && CountCharacters(String()) + CountCharacters(added) > max_length_)
            added.resize(added.size() - LengthOfLast(added));
    if (!added.empty()) {
        SetString(String() + added);
        Raise(Event::Inserted);
    }
    if (line_end != std::string::npos) DetachKeyboard();
}

void TextField::DeleteBackward() {
    const Ref<TextField> alive(this);
    if (String().empty()) return;
    if (const auto judge = before_edit; judge && !judge(this, nullptr)) return;
    SetString(String().substr(0, String().size() - LengthOfLast(String())));
    Raise(Event::Deleted);
}

void TextField::Attached() { Raise(Event::FocusGained); }
void TextField::Detached() { Raise(Event::FocusLost); }

void TextField::OnExit() {
    DetachKeyboard();
    Text::OnExit();
}

void TextField::Raise(Event event) {
    const Ref<TextField> alive(this);
    if (const auto run = on_event) run(this, event);
}

// Most boxes hold one line, which scrolls with the cursor. In boxes with room for three, the text wraps.
bool TextField::OneLine() const { return Area().x > 0 && Area().y - 2 * Inset() < 3 * 1.2f * Px(); }

TextStyle TextField::Style() const {
    TextStyle style = Text::Style();
    if (style.text.empty()) {
        style.text = placeholder_;
        style.color = placeholder_color_;
    } else if (password_) {
        const int count = CountCharacters(style.text);
        style.text.clear();
        for (int i = 0; i < count; ++i) style.text += "\u2022";
    }
    // An area of 0 means free on that axis, so a box smaller than its insets gets 1 instead, while
    // an axis that was free stays free.
    const auto within = [this](float length) { return length > 0 ? std::max(1.f, length - 2 * Inset()) : 0; };
    // One line is left free across, so that it doesn't wrap and Measure() gives its full width. A
    // box of 200 by 40 with an inset of 12 and 30 px text gets {0, 16}.
    style.area = {OneLine() ? 0 : within(Area().x), within(Area().y)};
    return style;
}

void TextField::Draw(Painter& painter, const Transform& world, float opacity) {
    const bool typing = Current() == this;
    const Vec2 room = Size() - Vec2{2 * Inset(), 2 * Inset()};
    const Vec2 text = Measure().size;
    const bool too_long = OneLine() && text.x > room.x;
    // Align counts 0, 1, 2 for left, centre and right: in a room of 200, a text of 120 starts at
    // 0, 40 or 80.
    float x = OneLine() ? (room.x - text.x) * static_cast<float>(AlignAcross()) / 2 : 0;
    // In a room of 176, a text of 300 starts at -127 and ends at 173, which leaves the last 3
    // units for the cursor.
    if (too_long) x = typing ? room.x - text.x - kCursorWidth : 0;  // shows the end while typing

    const Transform inside = world * Transform{.tx = Inset() + x, .ty = Inset()};
    if (too_long) painter.PushClip({Inset(), 0, room.x, Size().y}, world);
    Text::Draw(painter, inside, opacity);
    if (typing && cursor_ && std::fmod(Clock::Get().Steady(), 2 * kBlinkSecs) < kBlinkSecs) {
        TextStyle typed = Style();
        if (String().empty()) typed.text.clear();  // the cursor stands before the placeholder
        const Vec2 end = EndOfText(typed);
        // The upper edge of the text, with y growing upwards: for a room of 40 and a text of 30 it
        // is 40, 35 or 30 when aligned to top, centre or bottom.
        const float top = room.y - (room.y - text.y) * static_cast<float>(AlignDown()) / 2;
        painter.Quad(nullptr, {end.x, top - end.y - Px() * 0.15f, kCursorWidth, Px()}, inside, TextColor(),
                     opacity);
    }
    // Popped only after the cursor, which has to stay within the clip too.
    if (too_long) painter.PopClip();
}

void TextField::CopyFrom(const Node& from) {
    Text::CopyFrom(from);
    const auto& field = static_cast<const TextField&>(from);
    placeholder_ = field.placeholder_;
    placeholder_color_ = field.placeholder_color_;
    max_length_ = field.max_length_;
    password_ = field.password_;
    cursor_ = field.cursor_;
}

void EditBox::SetBack(const std::string& file, Sprite::Slice slice) {
    if (!back_) back_ = InnerSprite();
    back_->SetFile(file, true);
    back_->SetSlice(slice);
}

void EditBox::Draw(Painter& painter, const Transform& world, float opacity) {
    if (back_) {
        // Set in each frame, since the box can change its size with the text. The back is drawn
        // first, to lie behind the text.
        back_->SetSize(Size());
        back_->Visit(painter, world, opacity);
    }
    TextField::Draw(painter, world, opacity);
}

void EditBox::CopyFrom(const Node& from) {
    TextField::CopyFrom(from);
    const auto& box = static_cast<const EditBox&>(from);
    // The copy gets a back of its own, because Draw() resizes it to its box.
    back_ = CloneInner(box.back_);
    inset_ = box.inset_;
}
