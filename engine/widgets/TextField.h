// A line that the player types into.
#pragma once

#include "engine/input/Keys.h"
#include "engine/widgets/Text.h"

class TextField : public Text, public TextReceiver {
public:
    enum class Event { FocusGained, FocusLost, Inserted, Deleted };

    TextField();
    const std::string& Placeholder() const { return placeholder_; }
    void SetPlaceholder(std::string text, Color color);
    void SetMaxLength(int characters) { max_length_ = characters; }  // 0: any
    int MaxLength() const { return max_length_; }
    void SetPassword(bool on) { password_ = on; }
    std::function<void(TextField*, Event)> on_event;
    // May change the chunk, or refuse it by answering false. A null chunk is a deletion.
    std::function<bool(TextField*, std::string* chunk)> before_edit;

    void OnTouch(const Touch& touch, TouchPhase phase) override;  // touch off: read-only
    void Insert(std::string_view chunk) override;
    void DeleteBackward() override;
    void Attached() override;
    void Detached() override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<TextField>(); }
    void CopyFrom(const Node& from) override;

private:
    void Raise(Event event);
    std::string placeholder_;
    Color placeholder_color_{150, 100, 67, 255};
    int max_length_ = 0;
    bool password_ = false;
};
