#include "engine/widgets/TextField.h"

TextField::TextField() { SetTouchOn(true); }

void TextField::SetPlaceholder(std::string text, Color color) {
    if (text == placeholder_ && color == placeholder_color_) return;
    placeholder_ = std::move(text);
    placeholder_color_ = color;
    Changed();
}

void TextField::OnTouch(const Touch& touch, TouchPhase phase) {
    const Ref<TextField> alive(this);
    if (phase == TouchPhase::Ended) AttachKeyboard();
    Text::OnTouch(touch, phase);
}

void TextField::Insert(std::string_view chunk) {}
void TextField::DeleteBackward() {}
void TextField::Attached() { Raise(Event::FocusGained); }
void TextField::Detached() { Raise(Event::FocusLost); }

void TextField::Draw(Painter& painter, const Transform& world, float opacity) {
    Text::Draw(painter, world, opacity);
}

void TextField::Raise(Event event) {
    const Ref<TextField> alive(this);
    if (const auto run = on_event) run(this, event);
}

void TextField::CopyFrom(const Node& from) {
    const auto& field = static_cast<const TextField&>(from);
    placeholder_ = field.placeholder_;
    placeholder_color_ = field.placeholder_color_;
    max_length_ = field.max_length_;
    password_ = field.password_;
    Text::CopyFrom(from);
}
