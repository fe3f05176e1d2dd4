// Textures that many small pictures share, so that one call can draw them all.
//
// A page is cut into shelves, a shelf into rooms. Rooms come and go (texts change all the time), and their
// space is used again. A page is deleted with its last room, unless it is the only one.
#pragma once

#include <memory>
#include <vector>

#include "engine/render/Texture.h"

class TexturePages {
public:
    static TexturePages& Get();

    static constexpr int kSide = 4096;    // one page holds all small pictures of a kitchen and the menus
    static constexpr int kLargest = 512;  // a picture with a longer side gets a texture of its own
    static constexpr int kBorder = 1;     // around each picture, in its edge's colours

    // Space for one picture with its border. It is free again when the last Ref goes.
    class Room : public Object {
    public:
        ~Room() override;
        Ref<Texture> texture;
        int x = 0, y = 0, width = 0, height = 0;

    private:
        friend class TexturePages;
        unsigned context_ = 0;
    };
    Ref<Room> Take(int width, int height);

    Texture* White();  // a page with a white place, for plain colours
    void Forget();     // the drawing context has gone, and all pages with it

private:
    struct Span {
        int x, width;
    };
    struct Shelf {
        int y, height, width;
        std::vector<Span> free;  // sorted by x
        bool Empty() const;
    };
    struct Page {
        Ref<Texture> texture;
        std::vector<Shelf> shelves;  // sorted by y
        int rooms = 0;
    };
    bool Place(Page& page, Room& room);
    void Release(const Room& room);
    Page& AddPage();

    std::vector<Page> pages_;
};
