/*
 * Shows one of up to three inner sprites, chosen by the button's state at the moment it is drawn.
 * The sprites aren't children, so the button hands its size, flip, colour, program and slice on to
 * those that exist, and SetFile fits later ones with FitPicture. A new kind of look has to go both
 * ways too, or sprites made before or after the change would miss it.
 */
#include "engine/widgets/Button.h"

#include "engine/render/Program.h"
#include "engine/widgets/InnerSprite.h"

Button::Button() { SetTouchOn(true); }

void Button::SetFiles(const std::string& normal, const std::string& pressed, const std::string& disabled) {
    SetFile(State::Normal, normal);
    SetFile(State::Pressed, pressed);
    SetFile(State::Disabled, disabled);
}

void Button::SetFile(State state, const std::string& file) {
    const auto i = static_cast<size_t>(state);
    Ref<Sprite>& sprite = sprites_[i];
    // The name alone doesn't settle it: if Pictures no longer finds the picture that this sprite
    // holds, the file is loaded again.
    if (file == files_[i] && (file.empty() || (sprite && sprite->GetPicture() &&
                                               Pictures::Get().Find(file).get() == sprite->GetPicture())))
        return;
    files_[i] = file;
    if (file.empty()) {
        sprite = nullptr;
        return;
    }
    if (!sprite) sprite = InnerSprite();
    sprite->SetPicture(Pictures::Get().Load(file), true);
    // A new sprite has missed earlier changes to the button's looks, so it gets them here.
    FitPicture(sprite);
    if (state == State::Normal && adapts_ && sprite->GetPicture()) SetSize(sprite->GetPicture()->Size());
}

void Button::FitPicture(Sprite* sprite) {
    sprite->SetSlice(slice_);
    sprite->SetSize(Size());
    sprite->SetFlip(FlipX(), FlipY());
    sprite->SetColor(Tint());
    sprite->SetProgram(Ref<ProgramState>(Program()));
}

void Button::SetAdapts(bool adapts) {
    adapts_ = adapts;
    const Sprite* normal = sprites_[0];
    if (adapts_ && normal && normal->GetPicture()) SetSize(normal->GetPicture()->Size());
}

void Button::SetSlice(Sprite::Slice slice) {
    slice_ = slice;
    for (const auto& sprite : sprites_)
        if (sprite) sprite->SetSlice(slice);
}

Sprite* Button::Inner(State state) const { return sprites_[static_cast<size_t>(state)]; }

Button::State Button::CurrentState() const {
    // A button that is disabled while held goes on showing pressed or normal for as long as it is
    // held.
    if (!Enabled() && !Held()) return State::Disabled;
    return Highlighted() ? State::Pressed : State::Normal;
}

void Button::SetFlip(bool x, bool y) {
    Widget::SetFlip(x, y);
    for (const auto& sprite : sprites_)
        if (sprite) sprite->SetFlip(x, y);
}

void Button::SetColor(Color color) {
    Widget::SetColor(color);
    for (const auto& sprite : sprites_)
        if (sprite) sprite->SetColor(color);
}

void Button::SetProgram(Ref<ProgramState> program) {
    Widget::SetProgram(program);
    for (const auto& sprite : sprites_)
        if (sprite) sprite->SetProgram(program);
}

Node* Button::DrawnNode() {
    Sprite* shown = Inner(CurrentState());
    // A state with no file or no picture falls back to the normal sprite. If the button itself is
    // returned, there is no sprite, and Draw paints nothing.
    if (!shown || !shown->GetPicture()) shown = Inner(State::Normal);
    return shown ? shown : static_cast<Node*>(this);
}

void Button::Draw(Painter& painter, const Transform& world, float opacity) {
    if (Node* shown = DrawnNode(); shown != this) shown->Visit(painter, world, opacity);
}

void Button::OnSizeChanged(Vec2 old_size) {
    for (const auto& sprite : sprites_)
        if (sprite) sprite->SetSize(Size());
    Widget::OnSizeChanged(old_size);
}

void Button::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    const auto& button = static_cast<const Button&>(from);
    files_ = button.files_;
    slice_ = button.slice_;
    adapts_ = button.adapts_;
    // Clones, because a shared sprite would take on the size and colour of whichever button
    // changed last.
    for (size_t i = 0; i < sprites_.size(); ++i) sprites_[i] = CloneInner(button.sprites_[i]);
}
