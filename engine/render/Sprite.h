// A picture on a node.
#pragma once

#include <string>

#include "engine/render/Painter.h"
#include "engine/render/Picture.h"
#include "engine/scene/Node.h"

class Sprite : public Node {
public:
    Sprite();
    explicit Sprite(const std::string& file);  // a file or a sheet's picture
    explicit Sprite(Ref<Picture> picture);

    Picture* GetPicture() const { return picture_.get(); }
    // The node takes the picture's size, unless `keep_size`.
    virtual void SetPicture(Ref<Picture> picture, bool keep_size = false);
    bool SetFile(const std::string& file, bool keep_size = false);

    // Borders that don't stretch. An empty slice stands for the picture's own.
    using Slice = ::Slice;
    void SetSlice(Slice slice) { slice_ = slice; }
    const Slice& GetSlice() const { return slice_.Empty() && picture_ ? picture_->OwnSlice() : slice_; }
    void SetFlip(bool x, bool y) { flip_x_ = x, flip_y_ = y; }
    bool FlipX() const { return flip_x_; }
    bool FlipY() const { return flip_y_; }
    void SetBlend(Blend blend) { blend_ = blend; }
    Blend GetBlend() const { return blend_; }

    void Draw(Painter& painter, const Transform& world, float opacity) override;

protected:
    Ref<Node> NewLikeThis() const override { return Make<Sprite>(); }
    void CopyFrom(const Node& from) override;

private:
    Ref<Picture> picture_;
    Slice slice_;
    Blend blend_;
    bool flip_x_ = false, flip_y_ = false;
};

struct PictureLook {
    Color color;
    float opacity = 1;
    Blend blend;
    ProgramState* program = nullptr;
    bool flip_x = false, flip_y = false;
};
// Draws a picture into a box: its borders keep their size, and its shadow lies around the box. An empty slice
// stands for the picture's own.
void DrawPicture(Painter& painter, Picture* picture, const Rect& box, const Slice& slice,
                 const Transform& world, const PictureLook& look);
