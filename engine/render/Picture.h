// Pictures that nodes draw.
//
// A Texture is memory of the graphics card; small pictures share textures, packed at run time. A Picture
// is one picture in a texture, whatever its size. Pictures come from the cache by file, or by name once the
// sheet they belong to is loaded. Without a graphics context (most tests) pictures have sizes and no texture.
#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Object.h"

class Texture;

// Decoded pixels, RGBA, rows from the top. `premultiplied`: colours are multiplied by their alpha already.
struct Pixels {
    int width = 0, height = 0;
    std::vector<uint8_t> rgba;
    bool premultiplied = false;
    float density = 1;  // pixels for a unit

    bool Empty() const { return rgba.empty(); }
    Color At(int x, int y) const;
    void Set(int x, int y, Color color);
};
Pixels DecodePicture(std::string_view bytes);  // PNG or JPEG by content; empty when broken
std::string EncodePng(const Pixels& pixels);
bool WritePng(const std::string& path, const Pixels& pixels);  // to any path; game files go through Files

// Left, top, right, bottom in units: borders that don't stretch. All 0: the whole picture stretches.
struct Slice {
    float left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Slice&) const = default;
    bool Empty() const { return *this == Slice{}; }
};

class Picture : public Object {
public:
    Picture();
    ~Picture() override;
    // `again` makes the same pixels once more, for another drawing context or another density.
    using MakePixels = std::function<Pixels()>;
    static Ref<Picture> FromPixels(const Pixels& pixels, std::string name = {}, MakePixels again = {});

    const std::string& Name() const { return name_; }
    Vec2 Size() const { return size_; }  // in units
    // A kit.json beside a picture may say that its shadow reaches beyond its box by Pad(), and which borders
    // don't stretch. Size() and Uv() are those of the box.
    float Pad() const { return pad_; }
    const Slice& OwnSlice() const { return slice_; }
    Texture* GetTexture() const { return texture_.get(); }
    const Rect& Uv() const { return uv_; }  // in the texture, 0..1, y from the top row down
    // Gives the picture a texture of its own, for shaders that also read neighbouring pixels.
    void StandAlone();
    // The part of a picture, in units from its lower left corner.
    Ref<Picture> Part(const Rect& part);
    // Makes its texture anew after Outdate(). The painter calls it for each picture that it draws.
    void Refresh() {
        if (made_ != newest_) MakeAgain();
    }
    static void Outdate() { ++newest_; }

private:
    friend class Pictures;
    friend class RenderTarget;
    void SetFrame(float pad, const Slice& slice);  // both measured from the edge of the whole picture
    void Fill(const Pixels& pixels);
    void TakePart();
    void MakeAgain();

    std::string name_;
    Vec2 size_;
    float pad_ = 0;
    Slice slice_;
    Ref<Texture> texture_;
    Ref<Object> room_;  // its place in a shared texture, free again when no picture uses it
    Rect uv_{0, 0, 1, 1};

    inline static unsigned newest_ = 0;
    unsigned made_ = newest_;
    MakePixels again_;
    Ref<Picture> whole_;  // what this picture is a part of, or null
    Rect part_;
};

// The cache of pictures.
class Pictures {
public:
    static Pictures& Get();
    Pictures();
    ~Pictures();

    // A missing or broken file is logged, and gives null, or in developer mode a visible placeholder.
    Ref<Picture> Load(const std::string& file);
    // Pixels of the surface for a unit. Above 1.2, pictures come from drawings of twice the size where there
    // are such: "board@2x.png" beside "board.png".
    void SetDensity(float density);
    // A sheet is a JSON list of regions (name, x, y, w, h in pixels from the top left) beside its picture.
    // Once it is loaded, its regions are found by name alone, also by Load().
    bool LoadSheet(const std::string& file);
    void DropSheet(const std::string& file);
    // By file, or by name in a sheet. Null if it isn't loaded yet.
    Ref<Picture> Find(const std::string& name) const;
    void Add(const std::string& name, Ref<Picture> picture);
    Ref<Picture> Missing();  // stands in for what can't be loaded: visible in developer mode, else null

    void Drop(const std::string& file);
    void DropUnused();  // cheap when nothing became unused
    void DropAll();
    std::string Summary() const;  // one line for each texture, and the total

private:
    struct State;
    std::unique_ptr<State> state_;
};
