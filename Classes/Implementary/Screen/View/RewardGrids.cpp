/*
 * Builds rows of reward items by copying a model node from the board's layout. Prepare hides the
 * model and empties the node for the copies, so it has to run before items are added.
 * RefreshRewardNodeEx and RefreshRewardWithScrollView then flatten the goods with Entries, turn
 * each entry into a node with MakeItem, and differ only in where they put it. RefreshRewardNodeNew
 * reads a RewardInfo instead, fills its copies itself, and fits its columns to the screen's width.
 */
#include "Implementary/Screen/View/RewardGrids.h"

#include <algorithm>
#include <string>

#include "Core/Common.h"
#include "Core/Names/TextIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/View/RewardBoards.h"
#include "Implementary/Screen/View/RewardProps.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Text.h"

namespace {

// One item to show. With a `prop` the tag is the prop's id; without one the tag alone tells gems,
// coupons and coins apart.
struct Entry {
    int tag, count;
    FunctionPropInfo* prop = nullptr;
};

// The order here is the order on the board: gems, coupons, coins, props. Counts of money that
// aren't above 0 get no item.
std::vector<Entry> Entries(const RewardGoods& goods) {
    std::vector<Entry> entries;
    if (goods.gems > 0) entries.push_back({RewardGrids::TAG_GEM, goods.gems});
    if (goods.coupons > 0) entries.push_back({RewardGrids::TAG_COUPON, goods.coupons});
    for (const auto& [city, coins] : goods.coins)
        if (coins > 0) entries.push_back({RewardGrids::GetCoinTag(city), coins});
    for (const auto& [prop, num] : RewardProps(goods.prop_ids, goods.prop_nums))
        entries.push_back({prop->function_prop()->id(), num, prop});
    return entries;
}

// The coin of `city`, or of the shown city if `city` isn't open.
const StaticRes* CoinIcon(int city) {
    MapList& cities = *PlayerLists::GetMapList();
    const MapInfo* map = cities.map(city);
    if (!map || !map->is_open) map = cities.GetCurMap();
    return map ? map->GetMapIcon() : nullptr;
}

// A `size` of 0 or less leaves the size alone. It is set after the picture, so it has the last
// word.
void SetIcon(ImageView* icon, const StaticRes* res, float size) {
    if (!icon) return;
    ViewImages::RefreshImageRes(icon, res);
    if (size > 0) icon->SetSize({size, size});
}

void Spin(Node* item) {
    Common::SharedActionCollection()->NodeRotate(WidgetLookup::GetChild<Node>(item, "Image_light"), 5);
}

// The model is hidden by then, so each copy has to be shown. The caller sets the position and adds
// the item to a parent.
Ref<Node> MakeItem(const Node& model, const Entry& entry) {
    const Ref<Node> item = model.Clone();
    item->Show();
    item->SetTag(entry.tag);
    auto* icon = WidgetLookup::GetChild<ImageView>(item, "Image_icon");
    auto* text = WidgetLookup::GetChild<Text>(item, "Text_num");
    if (entry.prop) {
        RewardBoards::RefreshPropNode(icon, text, entry.prop, entry.count);
        // Has to come after RefreshPropNode, so that this size is the one that stays.
        if (icon && entry.prop->IsEnergyProp()) icon->SetSize({105, 105});
    } else {
        // Coins are what remains after gems and coupons. City 2 has the tag -3 - 2 = -5, from
        // which GetCoinMapIdByTag gets -3 + 5 = 2 again; TAG_COIN gives 0.
        constexpr int kGem = 20001, kCoupon = 140005;
        if (entry.tag == RewardGrids::TAG_GEM)
            SetIcon(icon, FindRes(kGem), 95);
        else if (entry.tag == RewardGrids::TAG_COUPON)
            SetIcon(icon, FindRes(kCoupon), 148);
        else
            SetIcon(icon, CoinIcon(RewardGrids::GetCoinMapIdByTag(entry.tag)), 120);
        ViewTexts::SetText(text, std::to_string(entry.count));
    }
    // Only the icon eases in here, while RefreshRewardNodeNew eases in the whole item.
    Common::SharedActionCollection()->UIRewardBtnEaseIn(icon, 0.2f);
    Spin(item);
    return item;
}

// Hides the item to copy, and empties the node for the copies. Returns both, or two nulls if one is missing.
std::pair<Node*, Node*> Prepare(Node* board, const char* model_name, const char* content_name) {
    Node* model = WidgetLookup::GetChild<Node>(board, model_name);
    Node* content = WidgetLookup::GetChild<Node>(board, content_name);
    // Checked before anything changes, so a board that lacks one of the two stays as it was.
    if (!model || !content) return {};
    model->Hide();
    // Drops the copies of an earlier call, so that items don't pile up. The model must lie outside
    // this node, or it would go with them.
    content->RemoveAllChildren();
    return {model, content};
}

}  // namespace

void RewardGrids::RefreshRewardNodeEx(Node* board, const RewardGoods& goods) {
    constexpr int kColumns = 5;
    const auto [model, content] = Prepare(board, "Image_item", "Node_content");
    if (!content) return;
    const std::vector<Entry> entries = Entries(goods);
    const int count = static_cast<int>(entries.size());
    // Half of the 190 between columns is 95, so three items stand at -190, 0 and 190. With seven,
    // the first row runs from -380 to 380 at height 160, and the other two start at -380 again, at
    // height -20.
    const Vec2 first{-95.f * static_cast<float>(std::min(count, kColumns) - 1),
                     count <= kColumns ? 65.f : 160.f};
    for (int i = 0; i < count; ++i) {
        const Ref<Node> item = MakeItem(*model, entries[static_cast<size_t>(i)]);
        item->SetPosition(first + Vec2{190.f * static_cast<float>(i % kColumns),
                                       -180.f * static_cast<float>(i / kColumns)});
        content->AddChild(item);
    }
}

void RewardGrids::RefreshRewardWithScrollView(Node* board, const RewardGoods& goods) {
    constexpr Vec2 kView{840, 320};
    constexpr float kItem = 160;
    const auto [model, content] = Prepare(board, "Image_item", "Node_content");
    const std::vector<Entry> entries = Entries(goods);
    // Comes after Prepare on purpose of order: without goods the old items are gone and no scroll
    // view is made.
    if (!content || entries.empty()) return;

    // Up to five items make one row, more make two, the upper one taking the odd item: seven give
    // four columns, with four above and three below.
    const int count = static_cast<int>(entries.size()), rows = count > 5 ? 2 : 1;
    const int columns = (count + rows - 1) / rows;
    // Five items fit at 168 each, and six to eight at 210 in up to four columns. From nine on a
    // column is about 153 wide, so ten items still fit in five columns, while eleven need six,
    // about 916, and scroll.
    const float width = kView.x / (count <= 5 ? 5.f : count <= 8 ? 4.f : 5.5f);
    const float length = width * static_cast<float>(columns);
    const bool scrolls = length > kView.x;
    // The height left over is shared out above, between and below the rows: 80 for one row, 0 for
    // two, which fill the 320 exactly.
    const float gap = (kView.y - kItem * static_cast<float>(rows)) / static_cast<float>(rows + 1);

    auto view = Make<ScrollView>();
    view->SetDirection(ScrollView::Direction::Horizontal);
    view->SetBar(false);
    view->SetAnchor({0.5f, 0.5f});
    view->SetSize(kView);
    view->SetContainerSize({length, kView.y});
    view->SetTouchOn(scrolls);
    view->SetPosition(scrolls ? -width / 4 : 0, 20);
    content->AddChild(view);
    // Content shorter than the view is centred in it: three items in columns of 168 leave 336
    // free, so they stand at 252, 420 and 588. Longer content starts at the left edge.
    const Vec2 first{width / 2 + std::max(0.f, kView.x - length) / 2, 256 - gap};
    for (int i = 0; i < count; ++i) {
        const Ref<Node> item = MakeItem(*model, entries[static_cast<size_t>(i)]);
        item->SetScale(rows > 1 ? 0.85f : 1);
        item->SetPosition(first + Vec2{width * static_cast<float>(i % columns),
                                       -(gap + kItem) * static_cast<float>(i / columns)});
        view->AddChild(item);
    }
}

void RewardGrids::RefreshRewardNodeNew(Node* board, const RewardInfo* reward) {
    const auto [model, content] = Prepare(board, "Image_prop_t", "Node_prop");
    auto* suffix = WidgetLookup::GetChild<Text>(board, "Text_suffix");
    if (!content) return;
    if (suffix) suffix->Hide();

    // Items are collected first, since their places depend on how many there are in the end. The
    // list also keeps the copies alive until they have a parent.
    std::vector<Ref<Node>> items;
    // Returns the widgets to fill. They stay valid when the list grows, because growing moves the
    // references and not the nodes.
    const auto add = [&, model = model] {
        const Ref<Node>& item = items.emplace_back(model->Clone());
        item->Show();
        return std::pair{WidgetLookup::GetChild<ImageView>(item, "Image_icon"),
                         WidgetLookup::GetChild<Text>(item, "Text_num")};
    };
    for (const auto& [count, res] :
         {std::pair{reward->GetRewardCoin(), 20104}, std::pair{reward->GetRewardGem(), 20425}}) {
        if (count <= 0) continue;
        const auto [icon, text] = add();
        ViewImages::RefreshImageResId(icon, res);
        ViewTexts::SetText(text, "x" + std::to_string(count));
    }
    const StaticReward& row = *reward->static_reward();
    for (const auto& [prop, num] : RewardProps(row.reward_prop_ids(), row.reward_prop_nums())) {
        const auto [icon, text] = add();
        RefreshPropNodeNew(icon, text, prop, num, suffix);
    }

    // An item is as large as its light without the rays' ends.
    const Node* light = WidgetLookup::GetChild<Node>(model, "Image_light");
    // A light of 310 by 310 at scale 0.5 gives a cell of 100 by 100. Without a light the model's
    // own size counts.
    const Vec2 cell = light ? (light->Size() - Vec2{110, 110}) * light->Scale() : model->Size();
    const int count = static_cast<int>(items.size());
    // Items may take up 80% of the visible width: on 1280 that is 1024, room for five cells of
    // 200. A cell without width would divide by zero, so then all go in one row.
    const int fitting = cell.x > 0 ? static_cast<int>(Stage::Get().VisibleSize().x * 0.8f / cell.x) : count;
    // At least one column, even with no items or a cell wider than the room, because `columns` is
    // a divisor here and below.
    const int columns = std::max(1, std::min(count, fitting)), rows = (count + columns - 1) / columns;
    for (int i = 0; i < count; ++i) {
        // Each row is centred by itself. Seven items in five columns leave two for the last row,
        // at -0.5 and 0.5 cells from the middle, and the rows lie half a cell above and below it.
        const int row_number = i / columns, in_row = std::min(columns, count - row_number * columns);
        const Vec2 from_middle{static_cast<float>(i % columns) - static_cast<float>(in_row - 1) / 2,
                               static_cast<float>(rows - 1) / 2 - static_cast<float>(row_number)};
        const Ref<Node>& item = items[static_cast<size_t>(i)];
        item->SetPosition(from_middle * cell + Vec2{0, 45});
        content->AddChild(item);
        Spin(item);
        Common::SharedActionCollection()->UIRewardBtnEaseIn(item, 0.5f);
    }
}

void RewardGrids::RefreshPropNodeNew(ImageView* icon, Text* text, const FunctionPropInfo* prop, int num,
                                     const Text* suffix) {
    if (!prop) return;
    // Three props of 30 minutes show 90. Energy counts as at least one, so a count of 0 still
    // shows the time of a single one.
    const int minutes = prop->IsEnergyProp() ? std::max(1, num) * prop->GetEnergyMinutes()
                                             : num * prop->GetAttachKeepMinutes();
    // Props without a time, and callers without a `suffix`, get the usual text of RewardBoards.
    if (!minutes || !suffix) return RewardBoards::RefreshPropNode(icon, text, prop, num);
    ViewImages::RefreshImageRes(icon, prop->GetPropRes());
    if (!text) return;
    ViewTexts::SetText(text, std::to_string(minutes));

    // Number and unit stand in the middle together.
    constexpr float kSpace = 2;
    // The original stays hidden in the layout as a model, and each text gets a unit of its own.
    const Ref<Node> copy = suffix->Clone();
    auto* unit = static_cast<Text*>(copy.get());
    unit->Show();
    unit->SetName("suffix");
    unit->SetString(GameStringTbl::SharedGameStringTbl()->str(TextId::kMinutesSign));
    unit->SetAnchor({0, 0.5f});
    // Both texts must have their words by now, as their widths are measured. For a centred number
    // 40 wide at 100 and a unit 20 wide, the number moves to 88 and the unit starts at 110. The
    // shift starts from where the text stands, so the text should be at its layout place when this
    // is called.
    text->SetX(text->Position().x - unit->NaturalSize().x / 2 - kSpace);
    unit->SetPosition(text->Position() + Vec2{text->NaturalSize().x / 2 + kSpace, 3});
    text->Parent()->AddChild(copy);
}

void RewardGrids::RefreshPropKeepIcon(ImageView* icon, Text* text, int num, const FunctionPropInfo* prop) {
    constexpr int kTag = 74324234, kRes = 20207;
    if (!icon || !prop || !prop->IsAttachKeepProp()) return;
    // The badge is found again by its tag, so an icon that is refreshed many times keeps a single
    // one.
    auto* badge = dynamic_cast<Sprite*>(icon->ChildByTag(kTag));
    if (!badge) {
        const auto sprite = Make<Sprite>();
        ViewImages::RefreshSpriteResId(sprite, kRes);
        sprite->SetTag(kTag);
        icon->AddChild(sprite);
        badge = sprite.get();
    }
    // Scale and place follow the icon's size and are set on each call, since a reused badge may be
    // on an icon that has been resized. An icon 150 wide has the badge at its full size.
    badge->SetScale(icon->Size().x / 150);
    badge->SetPosition(icon->Size() * (128 / 155.f));
    if (!text) return;
    ViewTexts::SetText(text, "x" + std::to_string(num));
    text->SetTag(num);
}
