// Widgets that show or take a value: loading bar, check box, slider, digits.
#pragma once

#include "engine/render/Sprite.h"
#include "engine/widgets/Widget.h"

class LoadingBar : public Widget {
public:
    LoadingBar();
    float Percent() const { return percent_; }  // 0..100, fractions kept
    void SetPercent(float percent);
    void SetFile(const std::string& file);
    const std::string& File() const { return file_; }
    // With a slice the shown part is drawn with both ends whole; without one the picture is cut off.
    void SetSlice(Sprite::Slice slice);
    void SetAdapts(bool adapts);  // the widget takes the picture's size
    void SetFromRight(bool from_right) { from_right_ = from_right; }
    Node* DrawnNode() override { return sprite_; }
    void SetColor(Color color) override;
    void SetProgram(Ref<ProgramState> program) override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<LoadingBar>(); }
    void CopyFrom(const Node& from) override;

private:
    Ref<Sprite> sprite_;
    std::string file_;
    float percent_ = 100;
    bool adapts_ = true, from_right_ = false;
};

class CheckBox : public Widget {
public:
    CheckBox();
    bool Selected() const { return selected_; }
    void SetSelected(bool selected);  // doesn't call `on_change`
    void SetFiles(const std::string& off, const std::string& on);
    std::function<void(CheckBox*, bool selected)> on_change;  // only when the player changes it

    void OnTouch(const Touch& touch, TouchPhase phase) override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<CheckBox>(); }
    void CopyFrom(const Node& from) override;

private:
    Ref<Sprite> off_, on_;
    bool selected_ = false;
};

class Slider : public Widget {
public:
    enum class Event { Moved, Released, Cancelled };

    Slider();
    float Percent() const { return percent_; }
    void SetPercent(float percent);  // doesn't call `on_change`
    void SetFiles(const std::string& track, const std::string& fill, const std::string& knob);
    std::function<void(Slider*, Event)> on_change;  // may be replaced or removed inside its own call

    void OnTouch(const Touch& touch, TouchPhase phase) override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Slider>(); }
    void CopyFrom(const Node& from) override;

private:
    float KnobRoom() const;
    Ref<Picture> track_, fill_, knob_;
    float percent_ = 0, before_ = 0;  // now, and when the finger came down
};

// Digits and a few signs from one picture that holds them side by side.
class NumberText : public Widget {
public:
    NumberText();
    const std::string& String() const { return text_; }
    void SetString(std::string text);
    // The picture `file` holds the characters from `first` on, each `cell` in size.
    void SetCharacters(const std::string& file, Vec2 cell, char first);
    float LineHeight() const { return cell_.y; }
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<NumberText>(); }
    void CopyFrom(const Node& from) override;

private:
    std::string text_, file_;
    Vec2 cell_;
    char first_ = '0';
    Ref<Picture> picture_;
};
