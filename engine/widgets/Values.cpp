/*
 * Widgets that show or set a value: a bar, a check box, a slider and a text made of character
 * pictures. Setters store the value and take sizes from the loaded pictures, and Draw() works out
 * the geometry anew from value and Size(). Touches change the value first, then call on_change,
 * and pass to Widget::OnTouch() last. A handler may drop the widget or replace itself, so
 * OnTouch() holds a reference to the widget and calls a copy of the handler.
 */
#include "engine/widgets/Values.h"

#include "engine/render/Program.h"
#include "engine/widgets/InnerSprite.h"

namespace {

constexpr float kGrip = 8;  // after so many units sideways, no list can take a slider's touch away

// NaN, as from 0 / 0, would pass through the clamp, since its comparisons are all false.
float AsPercent(float value) { return std::isnan(value) ? 0 : std::clamp(value, 0.f, 100.f); }

// Draws a part of a picture, stretched to the box. `from` and `to` are shares of the picture's width.
void DrawPart(Painter& painter, Picture* picture, const Rect& box, float from, float to,
              const Transform& world, Color color, float opacity, ProgramState* program) {
    // The box's y runs upwards and the picture's downwards, so the lower corners take 1 and the
    // upper ones 0.
    const Vertex corners[] = {{{box.x, box.y}, {from, 1}, color},
                              {{box.Right(), box.y}, {to, 1}, color},
                              {{box.Right(), box.Top()}, {to, 0}, color},
                              {{box.x, box.Top()}, {from, 0}, color}};
    static constexpr uint16_t kTwoTriangles[] = {0, 1, 2, 0, 2, 3};
    painter.Triangles(picture, corners, kTwoTriangles, world, opacity, {}, program);
}

}  // namespace

// --- LoadingBar

LoadingBar::LoadingBar() : sprite_(InnerSprite()) {}

void LoadingBar::SetPercent(float percent) { percent_ = AsPercent(percent); }

void LoadingBar::SetFile(const std::string& file) {
    // A file that gave no picture is tried again, even under the same name.
    if (file == file_ && sprite_->GetPicture()) return;
    file_ = file;
    sprite_->SetPicture(file.empty() ? nullptr : Pictures::Get().Load(file), true);
    // Applies the setting to the new picture, whose size may differ.
    SetAdapts(adapts_);
}

void LoadingBar::SetSlice(Sprite::Slice slice) { sprite_->SetSlice(slice); }

void LoadingBar::SetAdapts(bool adapts) {
    adapts_ = adapts;
    if (adapts_ && sprite_->GetPicture()) SetSize(sprite_->GetPicture()->Size());
}

void LoadingBar::SetColor(Color color) {
    Widget::SetColor(color);
    // Draw() uses Tint() and Program() for a plain bar, but a sliced one is drawn by the sprite
    // itself, which needs its own colour and program.
    sprite_->SetColor(color);
}

void LoadingBar::SetProgram(Ref<ProgramState> program) {
    Widget::SetProgram(program);
    sprite_->SetProgram(std::move(program));
}

void LoadingBar::Draw(Painter& painter, const Transform& world, float opacity) {
    const float share = percent_ / 100, width = Size().x * share;
    if (width <= 0 || !sprite_->GetPicture()) return;
    const float left = from_right_ ? Size().x - width : 0;
    const Slice& slice = sprite_->GetSlice();
    if (slice.Empty()) {
        // Cuts the picture instead of squeezing it: a bar of 200 at 25 percent from the right
        // fills 150 to 200 with the picture's last quarter.
        const float from = from_right_ ? 1 - share : 0;
        DrawPart(painter, sprite_->GetPicture(), {left, 0, width, Size().y}, from, from + share, world,
                 Tint(), opacity, Program());
        return;
    }
    // Keeps both ends round: a bar too short for them is drawn at its least width, and clipped.
    const float least = std::min(slice.left + slice.right, Size().x), drawn = std::max(width, least);
    // With ends of 20 each and a width of 200, 10 percent is 20 wide but drawn at 40. From the
    // right, the sprite stands at 160 and the clip starts at 180, so the outer end shows.
    sprite_->SetSize({drawn, Size().y});
    sprite_->SetPosition({from_right_ ? Size().x - drawn : 0, 0});
    if (drawn > width) painter.PushClip({left, 0, width, Size().y}, world);
    sprite_->Visit(painter, world, opacity);
    if (drawn > width) painter.PopClip();
}

void LoadingBar::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    // The cast is unchecked: `from` must be a LoadingBar. The other CopyFrom() methods here ask
    // the same of their own class.
    const auto& bar = static_cast<const LoadingBar&>(from);
    file_ = bar.file_;
    percent_ = bar.percent_;
    adapts_ = bar.adapts_;
    from_right_ = bar.from_right_;
    sprite_ = CloneInner(bar.sprite_);
}

// --- CheckBox

CheckBox::CheckBox() { SetTouchOn(true); }

// Doesn't call on_change; only a finished touch does.
void CheckBox::SetSelected(bool selected) { selected_ = selected; }

void CheckBox::SetFiles(const std::string& off, const std::string& on) {
    // The pairs hold references, so the loop fills the members off_ and on_ themselves.
    for (auto& [sprite, file] : {std::pair<Ref<Sprite>&, const std::string&>{off_, off}, {on_, on}}) {
        sprite = InnerSprite();
        sprite->SetFile(file);
    }
    // The box takes its size from the unselected picture; Draw() stretches either one to it.
    SetSize(off_->Size());
}

void CheckBox::OnTouch(const Touch& touch, TouchPhase phase) {
    const Ref<CheckBox> alive(this);
    if (phase == TouchPhase::Ended) {
        selected_ = !selected_;
        if (const auto changed = on_change) changed(this, selected_);
    }
    Widget::OnTouch(touch, phase);
}

void CheckBox::Draw(Painter& painter, const Transform& world, float opacity) {
    // Nothing is drawn before SetFiles(). Size and colour are handed on at each drawing, so the
    // setters needn't reach the sprites.
    if (const Ref<Sprite>& shown = selected_ ? on_ : off_) {
        shown->SetSize(Size());
        shown->SetColor(Tint());
        shown->Visit(painter, world, opacity);
    }
}

void CheckBox::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    const auto& box = static_cast<const CheckBox&>(from);
    selected_ = box.selected_;
    off_ = CloneInner(box.off_);
    on_ = CloneInner(box.on_);
}

// --- Slider

Slider::Slider() { SetTouchOn(true); }

void Slider::SetPercent(float percent) { percent_ = AsPercent(percent); }

void Slider::SetFiles(const std::string& track, const std::string& fill, const std::string& knob) {
    track_ = Pictures::Get().Load(track);
    fill_ = fill.empty() ? nullptr : Pictures::Get().Load(fill);
    knob_ = Pictures::Get().Load(knob);
    if (track_) SetSize(track_->Size());
}

void Slider::OnTouch(const Touch& touch, TouchPhase phase) {
    const Ref<Slider> alive(this);
    // Kept for a cancelled touch, since the touch moves the value from its very beginning.
    if (phase == TouchPhase::Began) before_ = percent_;
    if (phase == TouchPhase::Began || phase == TouchPhase::Moved) {
        // The knob's middle can travel this far. With a width of 200 and a knob of 40 it is 160,
        // and a touch at 100 gives (100 - 20) / 160, or 50 percent. A knob as wide as the slider
        // leaves no way, and the value is 0.
        const float way = Size().x - 2 * KnobRoom();
        SetPercent(way > 0 ? (FromWorld(touch.now).x - KnobRoom()) / way * 100 : 0);
    }
    // A sideways drag moves the slider, an upright one the list around the slider.
    const Vec2 moved = touch.now - touch.start;
    if (phase == TouchPhase::Moved && std::abs(moved.x) > kGrip && std::abs(moved.x) > std::abs(moved.y))
        Touches::Get().TakeOver(touch.id, this);

    // The beginning of a touch is reported as Moved too.
    Event event = Event::Moved;
    if (phase == TouchPhase::Ended || phase == TouchPhase::Cancelled) {
        // A cancelled touch with `lifted` set counts as a release and keeps its value. Any other
        // cancel restores the old one before on_change is called, so the handler already reads it.
        event = phase == TouchPhase::Ended || touch.lifted ? Event::Released : Event::Cancelled;
        if (event == Event::Cancelled) SetPercent(before_);
    }
    if (const auto changed = on_change) changed(this, event);
    Widget::OnTouch(touch, phase);
}

// The knob's middle keeps half its width from both ends.
float Slider::KnobRoom() const { return knob_ ? std::min(knob_->Size().x, Size().x) / 2 : 0; }

void Slider::Draw(Painter& painter, const Transform& world, float opacity) {
    const Vec2 size = Size();
    // The reverse of the sum in OnTouch(): 50 percent of the same slider puts the knob's middle at
    // 20 + 80 = 100.
    const float at = KnobRoom() + (size.x - 2 * KnobRoom()) * percent_ / 100;
    const PictureLook look{Tint(), opacity, {}, Program()};
    DrawPicture(painter, track_, {0, 0, size.x, size.y}, {}, world, look);
    // At 0 percent `at` is still half a knob from the end, and the fill would show as a stub.
    if (percent_ > 0) DrawPicture(painter, fill_, {0, 0, at, size.y}, {}, world, look);
    if (!knob_) return;
    const Vec2 knob = knob_->Size();
    DrawPicture(painter, knob_, {at - knob.x / 2, (size.y - knob.y) / 2, knob.x, knob.y}, {}, world, look);
}

void Slider::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    const auto& slider = static_cast<const Slider&>(from);
    track_ = slider.track_;
    fill_ = slider.fill_;
    knob_ = slider.knob_;
    percent_ = slider.percent_;
}

// --- NumberText

NumberText::NumberText() = default;

void NumberText::SetString(std::string text) {
    if (text == text_) return;
    text_ = std::move(text);
    // Each byte takes a cell, whether or not the picture has a character for it.
    SetSize({cell_.x * static_cast<float>(text_.size()), cell_.y});
}

void NumberText::SetCharacters(const std::string& file, Vec2 cell, char first) {
    file_ = file;
    cell_ = cell;
    first_ = first;
    picture_ = Pictures::Get().Load(file);
    SetSize({cell_.x * static_cast<float>(text_.size()), cell_.y});
}

void NumberText::Draw(Painter& painter, const Transform& world, float opacity) {
    // Also makes `across` at least 1, as it divides below.
    if (!picture_ || cell_.x <= 0 || picture_->Size().x < cell_.x) return;
    const int across = static_cast<int>(picture_->Size().x / cell_.x);
    // A picture of 160 by 32 with cells of 16 by 32 holds 10 across, each a share of 0.1 by 1. If
    // the first is '0', then '7' is at place 7 and begins at 0.7.
    const Vec2 share{cell_.x / picture_->Size().x, cell_.y / picture_->Size().y};
    std::vector<Vertex> corners;
    std::vector<uint16_t> triangles;
    float x = 0;
    for (const char c : text_) {
        const int place = static_cast<unsigned char>(c) - static_cast<unsigned char>(first_);
        // Characters before the first or below the last row are left out, but x still moves on, so
        // a space leaves a gap. The extra thousandth forgives rounding in the last row.
        if (place >= 0 && static_cast<float>(place / across + 1) * share.y <= 1.001f) {
            const Vec2 from{static_cast<float>(place % across) * share.x,
                            static_cast<float>(place / across) * share.y};
            const auto start = static_cast<uint16_t>(corners.size());
            corners.push_back({{x, 0}, {from.x, from.y + share.y}, Tint()});
            corners.push_back({{x + cell_.x, 0}, {from.x + share.x, from.y + share.y}, Tint()});
            corners.push_back({{x + cell_.x, cell_.y}, {from.x + share.x, from.y}, Tint()});
            corners.push_back({{x, cell_.y}, from, Tint()});
            for (const int i : {0, 1, 2, 0, 2, 3}) triangles.push_back(static_cast<uint16_t>(start + i));
        }
        x += cell_.x;
    }
    // The whole text goes out in one call; with nothing to show, there is none.
    if (!corners.empty()) painter.Triangles(picture_, corners, triangles, world, opacity, {}, Program());
}

void NumberText::CopyFrom(const Node& from) {
    Widget::CopyFrom(from);
    const auto& number = static_cast<const NumberText&>(from);
    text_ = number.text_;
    file_ = number.file_;
    cell_ = number.cell_;
    first_ = number.first_;
    // The copy shares the loaded picture; its size came with Widget::CopyFrom().
    picture_ = number.picture_;
}
