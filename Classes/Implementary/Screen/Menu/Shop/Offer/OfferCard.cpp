/*
 * Fills the card of one purchase and runs two endless effects, one for buttons and one for lamps.
 * FillGoods empties the card's area, clones the template cell once for each kind of money and each
 * prop, and leaves size and place to Arrange. Nothing is remembered between calls: what a card
 * shows follows from the arguments, so the caller fills it again when something changes.
 */
#include "Implementary/Screen/Menu/Shop/Offer/OfferCard.h"

#include <algorithm>
#include <span>

#include "Core/Names/PictureIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/RewardProps.h"
#include "Implementary/Screen/View/Shown.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/ShaderCollection.h"
#include "engine/scene/Action.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// The ids of the pictures follow one another, and each step reached moves one further. 150 gems
// reach 40 and 100, which gives 334003; fewer than 40 give 334001, and 700 or more give 334006.
int GemHeap(int gems) {
    constexpr int kSmallestGemHeap = 334001, kSteps[] = {40, 100, 200, 400, 700};
    return kSmallestGemHeap +
           static_cast<int>(std::ranges::count_if(kSteps, [=](int step) { return gems >= step; }));
}

// Arranges the cells in the number of columns that makes them largest.
void Arrange(std::span<Node*> cells, Vec2 corner, Vec2 room, float most_scale) {
    const int count = static_cast<int>(cells.size());
    if (count == 0) return;
    const Vec2 size = cells[0]->Size();
    // Rounds up, so 5 cells in 3 columns need 2 rows.
    const auto rows_of = [count](int columns) { return (count + columns - 1) / columns; };
    const auto scale_of = [&](int columns) {
        // The largest scale at which the columns fit the width and the rows fit the height, but no
        // more than `most_scale`.
        return std::min({most_scale, room.x / (size.x * columns), room.y / (size.y * rows_of(columns))});
    };
    // Starts from a single row and accepts fewer columns only for a strictly larger scale, so a
    // tie keeps the flatter layout.
    int columns = count;
    for (int fewer = count - 1; fewer >= 1; --fewer)
        if (scale_of(fewer) > scale_of(columns)) columns = fewer;
    // Drops columns that the same number of rows can do without. 5 cells in 4 columns take 2 rows
    // and would stand 4 and 1; this gives 3 columns, so they stand 3 and 2.
    columns = (count + rows_of(columns) - 1) / rows_of(columns);

    const float scale = scale_of(columns);
    // Columns may spread to 1.3 cell widths while the room allows it, and otherwise share the
    // width evenly. Rows are stacked without a gap around the middle.
    const Vec2 middle = corner + room / 2,
               step{std::min(room.x / columns, size.x * scale * 1.3f), size.y * scale};
    for (int index = 0; index < count; ++index) {
        // A short last row is centred by its own length. With 5 cells in 3 columns, the first row
        // lies at -1, 0 and 1 steps from the middle and the second at -0.5 and 0.5.
        const int row = index / columns, in_row = std::min(columns, count - row * columns);
        cells[index]->SetScale(scale);
        cells[index]->SetPosition(middle.x + step.x * (index % columns - (in_row - 1) / 2.f),
                                  middle.y - step.y * (row - (rows_of(columns) - 1) / 2.f));
    }
}

}  // namespace

void FillGoods(Node* card, const Node* cell, const Goods& goods) {
    Node* area = card ? card->Child("Node_prop") : nullptr;
    if (!area || !cell) return;
    // Cards are filled again at each opening, and without this the goods would pile up.
    area->RemoveAllChildren();

    std::vector<Node*> cells;
    const auto add = [&](const std::string& name) {
        // Once added, the copy belongs to the area, so the plain pointers in `cells` stay valid
        // after this reference is gone.
        const Ref<Node> copy = cell->Clone();
        copy->SetName(name);
        copy->Show();
        area->AddChild(copy);
        cells.push_back(copy.get());
        return std::pair(copy->ChildAs<ImageView>("Image_icon"), copy->ChildAs<Text>("Text_num"));
    };
    const auto add_money = [&](const char* name, int amount, const StaticRes* picture) {
        // An amount of zero gets no cell, so it takes no room in the layout either.
        if (amount <= 0) return;
        const auto [icon, count] = add(name);
        ViewLogic::RefreshImageRes(icon, picture);
        ViewLogic::SetText(count, "x" + std::to_string(amount));
    };
    add_money("gems", goods.gems, FindRes(GemHeap(goods.gems)));
    for (const auto& [city, coins] : goods.coins) add_money("coins", coins, CoinPicture(city));
    add_money("coupons", goods.coupons, FindRes(PictureId::kCoupon));
    // Marks where the props begin. The split below relies on money having been added before them.
    const size_t money = cells.size();
    for (const auto& [prop, num] : RewardProps(goods)) {
        const auto [icon, count] = add("prop" + std::to_string(prop->function_prop()->id()));
        ViewLogic::RefreshPropNode(icon, count, prop, num);
    }

    constexpr float kLarge = 1.8f, kPropsShare = 0.44f;
    const Vec2 room = area->Size();
    // Two blocks need both money and props, and an area at least 0.6 times as tall as it is wide.
    // An area of 300 by 200 is split, leaving 88 for the props below and 112 for the money above;
    // one of 300 by 150 stays a single block.
    if (money == 0 || money == cells.size() || room.y < room.x * 0.6f)
        return Arrange(cells, {}, room, kLarge);
    const float below = room.y * kPropsShare;
    Arrange(std::span(cells).first(money), {0, below}, {room.x, room.y - below}, kLarge);
    Arrange(std::span(cells).subspan(money), {}, {room.x, below}, 1);
}

void FillPrice(Button* button, const PurchaseInfo& purchase) {
    if (!button) return;
    Text* price = button->ChildAs<Text>("Text_pay");
    button->SetTag(purchase.static_purchase()->id());
    ViewLogic::SetText(price, purchase.GetPruchasePriceStr());
    ViewLogic::RefreshBtnCNMoneySymbolNew(price);
    ViewLogic::AddAmazonCost(button, purchase.static_purchase()->token_reward());
}

void FillDiscount(Node* card, const PurchaseInfo& purchase) {
    // An empty discount text hides the badge and the old price together, so an old price never
    // stands without its discount.
    const std::string off = purchase.GetPruchaseDiscountStrNum(false),
                      old = purchase.GetPruchaseOldPriceStr(false);
    if (Node* badge = card->Child("Image_discount")) {
        badge->SetVisible(!off.empty());
        ViewLogic::SetText(badge->ChildAs<Text>("Text_words"), off);
    }
    if (Text* old_price = card->ChildAs<Text>("Text_price_old")) {
        old_price->SetVisible(!off.empty());
        ViewLogic::SetText(old_price,
                           Channel().IsChinaChannel() ? Texts().sign_str(TextId::kInYuan, old) : old);
    }
}

void Shine(Node* button) {
    Shaders().SetCustomizeMoveBrightnessShader(button, {.loop = true,
                                                        .delay = 0.2f,
                                                        .run_secs = 0.8f,
                                                        .pause = 4,
                                                        .angle = 45,
                                                        .width = 1.2f,
                                                        .color = {255, 255, 255, 100},
                                                        .value = 0.2f,
                                                        .least_alpha = 0.5f,
                                                        .decay = 2});
}

void Twinkle(ImageView* lamps, int picture, int other) {
    if (!lamps) return;
    const auto show = [lamps](int id) { return Call([=] { ViewLogic::RefreshImageResId(lamps, id); }); };
    // A loop from an earlier opening would go on beside the new one, and the two would switch the
    // picture out of step.
    lamps->StopAllActions();
    lamps->Run(RepeatForever(Sequence({Wait(0.2f), show(picture), Wait(0.2f), show(other)})));
}
