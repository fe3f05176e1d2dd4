// A picture as a widget.
#pragma once

#include "engine/render/Sprite.h"
#include "engine/widgets/Widget.h"

class ImageView : public Widget {
public:
    ImageView();
    explicit ImageView(const std::string& file);

    // `file` may also name a sheet's picture. Resets the slice: callers that need one set it again.
    void SetFile(const std::string& file);
    const std::string& File() const { return file_; }
    void SetPicture(Ref<Picture> picture);
    // On (the default): the widget takes the picture's size. Off: the picture stretches to the widget.
    void SetAdapts(bool adapts);
    bool Adapts() const { return adapts_; }
    void SetSlice(Sprite::Slice slice);
    const Sprite::Slice& GetSlice() const;
    Vec2 PictureSize() const;
    Sprite* Inner() const { return sprite_.get(); }

    void SetFlip(bool x, bool y) override;
    void SetColor(Color color) override;
    void SetProgram(Ref<ProgramState> program) override;
    Node* DrawnNode() override;
    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<ImageView>(); }
    void CopyFrom(const Node& from) override;
    void OnSizeChanged(Vec2 old_size) override;

private:
    Ref<Sprite> sprite_;
    std::string file_;
    bool adapts_ = true;
};
