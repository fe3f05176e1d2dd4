// A box for other widgets, with a colour or a picture behind them.
#pragma once

#include "engine/render/Sprite.h"
#include "engine/widgets/Widget.h"

class Panel : public Widget {
public:
    Panel();

    // A mask behind a pop-up darkens by this colour's opacity, not by the node's.
    void SetBack(std::optional<Color> color);
    std::optional<Color> Back() const { return back_; }
    void SetBackOpacity(int opacity);
    int BackOpacity() const { return back_ ? back_->a : 0; }
    void SetBackPicture(const std::string& file, Sprite::Slice slice = {});
    void SetClips(bool clips) { clips_ = clips; }
    bool ClipsTouches() const override { return clips_; }

    void Visit(Painter& painter, const Transform& parent, float opacity) override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;
    void SetProgram(Ref<ProgramState> program) override;
    Node* DrawnNode() override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Panel>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;

private:
    std::optional<Color> back_;
    Ref<Sprite> picture_;
    bool clips_ = false;
};
