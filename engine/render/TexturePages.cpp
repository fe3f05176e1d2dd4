/*
 * Packs small pictures into large square textures. Take offers the request to the pages in order,
 * and Place cuts a span out of the best shelf; if no page has space, AddPage makes another. When a
 * room is destroyed, Release puts its span back and joins it with free neighbours. A room finds
 * its page again by the texture and its shelf by y, so neither may change while the room lives.
 */
#include "engine/render/TexturePages.h"

#include "engine/render/Painter.h"

namespace {
// The corner of each page where x and y are 0 is white.
constexpr int kWhiteSide = 4;
// Shelves have heights in these steps, so that pictures of about one height share them.
constexpr int kStep = 16;
}  // namespace

TexturePages& TexturePages::Get() {
    static auto* pages = new TexturePages;  // outlives every picture
    return *pages;
}

TexturePages::Room::~Room() {
    // A room that Place refused has no texture, and one from an earlier drawing context lost its
    // page with that context. Neither has space to give back.
    if (texture && context_ == GraphicsContext()) Get().Release(*this);
}

Ref<TexturePages::Room> TexturePages::Take(int width, int height) {
    auto room = Make<Room>();
    room->context_ = GraphicsContext();
    room->width = width, room->height = height;
    for (Page& page : pages_)
        if (Place(page, *room)) return room;
    if (!Place(AddPage(), *room)) return {};
    return room;
}

bool TexturePages::Shelf::Empty() const {
    return free.size() == 1 && free[0].x == 0 && free[0].width == width;
}

bool TexturePages::Place(Page& page, Room& room) {
    // Rounds up to whole steps: 16 stays 16, 17 becomes 32.
    const int height = (room.height + kStep - 1) / kStep * kStep;
    // Prefers a shelf of about this height, then a part of an empty one, then a place on a much higher one.
    auto worth = [&](const Shelf& shelf) {
        if (shelf.height < room.height) return 0;
        if (std::ranges::none_of(shelf.free, [&](const Span& s) { return s.width >= room.width; })) return 0;
        // For a picture 20 high, rounded to 32, a used shelf of up to 64 scores 3, an empty one 2,
        // and a used one of 80 scores 1. Equal scores go to the lower shelf.
        return shelf.Empty() ? 2 : shelf.height <= height * 2 ? 3 : 1;
    };
    Shelf* best = nullptr;
    int best_worth = 0;
    for (Shelf& shelf : page.shelves) {
        const int here = worth(shelf);
        if (here > best_worth || (here && here == best_worth && shelf.height < best->height))
            best = &shelf, best_worth = here;
    }
    if (!best) return false;
    if (best->Empty() && best->height > height) {
        const Shelf rest{best->y + height, best->height - height, best->width, {{0, best->width}}};
        best->height = height;
        const auto at = page.shelves.begin() + (best - page.shelves.data());
        // The insertion may move all shelves to other memory, so `best` is found again as the
        // neighbour before the inserted rest.
        best = &*(page.shelves.insert(at + 1, rest) - 1);
    }
    const auto span = std::ranges::find_if(best->free, [&](const Span& s) { return s.width >= room.width; });
    room.texture = page.texture;
    room.x = span->x, room.y = best->y;
    span->x += room.width, span->width -= room.width;
    // Spans of no width must not stay, since Empty expects a single span over the whole width.
    if (span->width == 0) best->free.erase(span);
    page.rooms++;
    return true;
}

void TexturePages::Release(const Room& room) {
    Painter::Get().Flush();  // what was drawn from the room must not show its next picture
    const auto page = std::ranges::find(pages_, room.texture, &Page::texture);
    if (--page->rooms == 0 && pages_.size() > 1) {
        pages_.erase(page);
        return;
    }
    const auto shelf = std::ranges::find(page->shelves, room.y, &Shelf::y);
    auto& free = shelf->free;
    auto span = free.insert(std::ranges::lower_bound(free, room.x, {}, &Span::x), {room.x, room.width});
    // The right neighbour is joined first, then the left. Freeing 40 to 60 between free spans 0 to
    // 40 and 60 to 100 gives 40 to 100, then 0 to 100.
    if (span + 1 != free.end() && span->x + span->width == (span + 1)->x) {
        span->width += (span + 1)->width;
        free.erase(span + 1);
    }
    if (span != free.begin() && (span - 1)->x + (span - 1)->width == span->x) {
        (span - 1)->width += span->width;
        free.erase(span);
    }
    // Empty neighbours become one shelf, which other heights can use.
    auto& shelves = page->shelves;
    // After a join `i` stays, so that the grown shelf is compared with its next neighbour, too.
    for (size_t i = 0; i + 1 < shelves.size();) {
        if (shelves[i].Empty() && shelves[i + 1].Empty()) {
            shelves[i].height += shelves[i + 1].height;
            shelves.erase(shelves.begin() + static_cast<long>(i) + 1);
        } else {
            i++;
        }
    }
}

TexturePages::Page& TexturePages::AddPage() {
    const int side = std::min(kSide, LargestTexture());
    Page page;
    page.texture = Make<Texture>(side, side, nullptr);
    const std::vector<uint8_t> white(kWhiteSide * kWhiteSide * 4, 255);
    page.texture->Write(0, 0, kWhiteSide, kWhiteSide, white.data());
    const float middle = kWhiteSide / 2.f / static_cast<float>(side);
    page.texture->white = {middle, middle};
    // The first shelf's free span starts behind the white corner, so the shelf never counts as
    // empty and is neither split nor joined. The second one takes all the remaining height and is
    // cut up as needed.
    page.shelves = {{0, kStep, side, {{kWhiteSide, side - kWhiteSide}}},
                    {kStep, side - kStep, side, {{0, side}}}};
    pages_.push_back(std::move(page));
    return pages_.back();
}

Texture* TexturePages::White() {
    return pages_.empty() ? AddPage().texture.get() : pages_.front().texture.get();
}

void TexturePages::Forget() { pages_.clear(); }
