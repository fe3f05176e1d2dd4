// A text that the player edits with the keyboard.
#pragma once

#include "engine/input/Keys.h"
#include "engine/render/Sprite.h"
#include "engine/widgets/Text.h"

class TextField : public Text, public TextReceiver {
public:
    enum class Event { FocusGained, FocusLost, Inserted, Deleted };

    TextField();
    const std::string& Placeholder() const { return placeholder_; }
    void SetPlaceholder(std::string text, Color color);
    void SetMaxLength(int characters) { max_length_ = characters; }  // 0: any
    int MaxLength() const { return max_length_; }
    void SetPassword(bool on);
    void SetCursor(bool shown) { cursor_ = shown; }
    std::function<void(TextField*, Event)> on_event;
    // May change the chunk, or refuse it by answering false. A null chunk is a deletion.
    std::function<bool(TextField*, std::string* chunk)> before_edit;

    void OnTouch(const Touch& touch, TouchPhase phase) override;  // with touch off, the field is read-only
    void Insert(std::string_view chunk) override;
    void DeleteBackward() override;
    void Attached() override;
    void Detached() override;
    void OnExit() override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<TextField>(); }
    void CopyFrom(const Node& from) override;
    TextStyle Style() const override;
    virtual float Inset() const { return 0; }  // between the box and the text, on all sides

private:
    bool OneLine() const;
    void Raise(Event event);

    std::string placeholder_;
    Color placeholder_color_{150, 100, 67, 255};
    int max_length_ = 0;
    bool password_ = false, cursor_ = true;
};

// A text field on a picture of its own.
class EditBox : public TextField {
public:
    void SetBack(const std::string& file, Sprite::Slice slice);
    void SetInset(float inset) { inset_ = inset; }
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<EditBox>(); }
    void CopyFrom(const Node& from) override;
    float Inset() const override { return inset_; }

private:
    Ref<Sprite> back_;
    float inset_ = 12;
};
