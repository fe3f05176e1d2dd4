// A button, with a picture for each of its three states. Its caption is a child text.
#pragma once

#include <array>

#include "engine/render/Sprite.h"
#include "engine/widgets/Widget.h"

class Button : public Widget {
public:
    enum class State { Normal, Pressed, Disabled };

    Button();

    void SetFiles(const std::string& normal, const std::string& pressed = {},
                  const std::string& disabled = {});
    void SetFile(State state, const std::string& file);
    const std::string& File(State state) const { return files_[static_cast<size_t>(state)]; }
    void SetAdapts(bool adapts);  // the widget takes the normal picture's size
    void SetSlice(Sprite::Slice slice);
    const Sprite::Slice& GetSlice() const { return sprites_[0] ? sprites_[0]->GetSlice() : slice_; }
    Sprite* Inner(State state) const;
    State CurrentState() const;

    void SetFlip(bool x, bool y) override;
    void SetColor(Color color) override;
    void SetProgram(Ref<ProgramState> program) override;  // for all three states
    Node* DrawnNode() override;                           // the picture of the current state
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Button>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;

private:
    void FitPicture(Sprite* sprite);

    std::array<Ref<Sprite>, 3> sprites_;
    std::array<std::string, 3> files_;
    Sprite::Slice slice_;
    bool adapts_ = true;
};
