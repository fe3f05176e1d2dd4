/*
 * Places and sizes widgets by markers, by the room in the layout, or by cells of a holder. Most
 * functions find their siblings or children by name and work in the space of the parent.
 */
#include "Implementary/Screen/View/Placing.h"

#include <algorithm>

#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/scene/Node.h"
#include "engine/widgets/ImageView.h"

void PlaceAt(Node* node, std::string_view marker) {
    const Node* place = node ? Find(node->Parent(), marker) : nullptr;
    if (!place) return;
    node->SetPosition(place->Position());
    if (place->Size().x > 0) node->SetSize(place->Size());
}

void ShowButtonIcon(Node* button, bool shown, float room) {
    if (!button) return;
    Find(button, "Image_icon")->SetVisible(shown);
    Find(button, "Text_words")->SetX(button->Size().x / 2 + (shown ? room : 0));
}

void FitPicture(ImageView* image, const StaticRes* res) {
    const Node* room = Find(image->Parent(), "Panel_picture");
    // Without a "Panel_picture" the image only gets its picture, and its size isn't fitted.
    room ? FitPicture(image, res, room->Size()) : ViewImages::RefreshImageRes(image, res);
}

void FitPicture(ImageView* image, const StaticRes* res, Vec2 room) {
    constexpr float kMostGrowth = 1.5f;  // beyond it a picture blurs
    ViewImages::RefreshImageRes(image, res);
    const Vec2 own = image->PictureSize();
    if (own.x <= 0 || own.y <= 0) return;
    image->SetAdapts(false);
    // The smallest factor wins: a 100 x 100 picture in a room of 200 x 100 gets min(2, 1, 1.5) =
    // 1.
    image->SetSize(own * std::min({room.x / own.x, room.y / own.y, kMostGrowth}));
}

void Arrange(Node* holder, int columns, int rows) {
    if (!holder) return;
    std::vector<Node*> shown;
    for (const Ref<Node>& child : holder->Children())
        if (child->Visible()) shown.push_back(child.get());
    // Rounds up: 7 children in 3 columns use (7 + 2) / 3 = 3 rows. `rows` only sets the height of
    // a cell.
    const int count = static_cast<int>(shown.size()), used_rows = (count + columns - 1) / columns;
    const Vec2 middle = holder->Size() / 2, cell{holder->Size().x / columns, holder->Size().y / rows};
    for (int i = 0; i < count; ++i) {
        const int row = i / columns, in_row = std::min(columns, count - row * columns);
        // The seventh of those children is alone in its row, so its offset across is 0. Rows go
        // downwards, hence the minus.
        shown[i]->SetPosition(middle.x + cell.x * (i % columns - (in_row - 1) / 2.f),
                              middle.y - cell.y * (row - (used_rows - 1) / 2.f));
    }
}

Vec2 MiddleOf(const Node* node, const Node* host) {
    const Vec2 world = node->ToWorld(node->Size() / 2);
    return host ? host->FromWorld(world) : world;
}
