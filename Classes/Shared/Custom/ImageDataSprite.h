// A picture whose pixels can be read and written. It has a texture of its own: other sprites of the same file
// don't change with it.
//
// Pixels count from the lower left corner.
#pragma once

#include <optional>
#include <string>

#include "engine/render/Sprite.h"

class ImageDataSprite final : public Sprite {
public:
    static Ref<ImageDataSprite> Create(const std::string& file);  // null if it can't be read

    std::optional<Color> GetPixelColor(int x, int y) const;  // empty outside the picture
    std::optional<Color> GetPixelColor(Vec2 world) const;
    struct Spot {
        int x, y;
    };
    Spot SpotAt(Vec2 world) const;
    // Sets the pixel to `base` with `paint` mixed in by its alpha; base's alpha stays. UpdateTex shows it.
    void SetPixelColor(int x, int y, Color paint, Color base);
    void CopyFromImage(const ImageDataSprite& other, bool update_texture);  // `other` has the same size
    void UpdateTex();
    bool SaveImage(const std::string& path) const { return WritePng(path, pixels_); }
    const Pixels& pixels() const { return pixels_; }

private:
    Pixels pixels_;
};

// A picture of lines to colour in: a tap fills the area around it, as far as the lines.
class ImageDataGraphics final : public Node {
public:
    // `shown`: another picture of the same size that takes the colours; empty: a copy of `lines` takes them.
    static Ref<ImageDataGraphics> Create(const std::string& lines, const std::string& shown = {});

    // False on a line and outside the picture. Also false if the area had an opaque colour already, though
    // it's filled again.
    bool FillColor(Vec2 world, Color color);
    void FillAreaColor(int x, int y, Color color);
    void CleanGraphics();
    bool SaveGraphics(const std::string& path) const { return shown_->SaveImage(path); }
    ImageDataSprite* shown() const { return shown_.get(); }

private:
    bool IsInArea(int x, int y) const;

    Ref<ImageDataSprite> shown_, lines_;
};
