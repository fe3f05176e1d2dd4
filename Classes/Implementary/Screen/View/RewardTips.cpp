/*
 * Fills a bubble with copies of one item and fits it to the screen. The three public methods
 * differ only in the BubbleStyle they pass to Refresh, which adds money, props, heads and energy
 * to a Bubble in this order and then calls Show. The items share one running position, `at_`: each
 * Add puts a copy there and moves it on, and Show takes the bubble's width from it, so Show has to
 * come last.
 */
#include "Implementary/Screen/View/RewardTips.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <vector>

#include "Core/Names/PictureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/StaticHeadTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/SpineTools.h"
#include "Implementary/Screen/View/RewardCells.h"
#include "Implementary/Screen/View/RewardProps.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "engine/run/Stage.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

struct BubbleStyle {
    float after_keep_prop = 20;  // extra room beside props that last for a time
    bool even = false;           // no extra room beside any item
    // `heads` adds the heads among the rewards and puts items at the height of the bubble's anchor
    // instead of its middle. `flags` shows the "Image_flag" of props that last a time.
    bool heads = false, flags = false;
};

// Lives for one refresh. It keeps references to the parts and the style, so both must outlive it.
class Bubble {
public:
    Bubble(const RewardTipsParts& parts, const BubbleStyle& style)
        : parts_(parts), style_(style), at_(parts.item->Size().x / 2 + 30) {
        parts_.bubble->RemoveAllChildren();
        parts_.item->Hide();
    }

    void AddMoney(const Goods& goods) {
        constexpr int kGem = 20425;
        for (const auto& [city, coins] : goods.coins) AddMoney(coins, CoinPicture(city), 35);
        AddMoney(goods.gems, FindRes(kGem), 20);
        AddMoney(goods.coupons, FindRes(PictureId::kCoupon), 20);
    }

    void AddProp(const RewardProp& prop) {
        const bool is_badge = prop.prop->IsElementBadge(), keeps = prop.prop->IsAttachKeepProp();
        // A badge comes first in the choice: it gets 20 even if it also lasts a time.
        ImageView* item = Add(is_badge ? 20 : keeps ? style_.after_keep_prop : 0);
        ViewImages::RefreshImageRes(item, prop.prop->GetPropRes());
        if (keeps) {
            Count(item, prop.prop->GetAttachKeepTimeStr(prop.num));
            // Add has hidden the flag, so other props never show one.
            if (Node* flag = item->Child("Image_flag")) flag->SetVisible(style_.flags);
            return;
        }
        Count(item, std::to_string(prop.num));
    }

    void AddEnergy(const RewardProp& energy) {
        // TakeEnergy gives a null prop when there is no energy.
        if (!energy.prop) return;
        ImageView* item = Add(40);
        ViewImages::RefreshImageRes(item, energy.prop->GetPropRes());
        Count(item, energy.prop->GetEnergyTimeStr(energy.num));
    }

    void AddHead(const StaticHead* head) {
        if (!head) return;
        // A head gets its extra room in front, unlike the other items, which pass theirs to Add
        // for behind.
        at_ += 20;
        ImageView* item = Add(0);
        item->SetName("spaine_head");
        item->SetScale(0.5f);
        // A head has no amount, so the field for it goes.
        if (Node* count = item->Child("Image_num")) count->Hide();
        ViewImages::RefreshImageResId(item, head->icon_id(), true);
        if (head->IsSpineHead()) SpineTools::SharedSpineTools()->AddAnimationAndPlay(head->icon_id(), item);
    }

    void Show(Vec2 place, ERewardTipsPosType type) {
        ImageView& bubble = *parts_.bubble;
        // The last Add left a gap for an item that doesn't come. With items 80 wide and no extra
        // room, `at_` goes from 70 to 155 and 240, so two items make a bubble 235 wide.
        const float width = at_ - kGap;
        bubble.SetSize({width, bubble.Size().y});
        // A single item has nothing to choose between, so its bubble is centred whatever the type.
        // With several, a bubble 400 wide moves 140 to the left for type 1 and 140 to the right
        // for type 3.
        const bool several = bubble.Children().size() > 1;
        if (!several || type == 2) bubble.SetX(0);
        if (several && type == 1) bubble.SetX(-0.35f * width);
        if (several && type == 3) bubble.SetX(0.35f * width);
        parts_.tips->SetPosition(place);
        // An earlier call may have left the bubble turned under its place. It has to hang above
        // before HasRoom measures it.
        Turn(1);
        if (parts_.below && !HasRoom()) {
            parts_.tips->SetPosition(*parts_.below);
            Turn(-1);
        }

        const float left = bubble.ToWorld(Vec2{}).x, right = bubble.ToWorld(Vec2{width, 0}).x;
        if (right <= left) return;  // an animation holds the bubble at scale 0
        // If the bubble sticks out on both sides, the left edge wins.
        const float beyond = left < 0 ? left : std::max(0.f, right - Stage::Get().VisibleSize().x);
        // Turns the distance on the screen back into the layout's units: if a width of 300 covers
        // 150 on the screen, 60 beyond the edge move the bubble by 120.
        bubble.SetX(bubble.Position().x - beyond * width / (right - left));
    }

private:
    static constexpr float kGap = 5;

    bool HasRoom() const {
        constexpr float kTitles = 90;  // along the screen's upper edge
        // Measures the bubble's upper right corner, so size and position must be set before. On a
        // screen 720 high it may reach up to 630.
        return parts_.bubble->ToWorld(parts_.bubble->Size()).y <= Stage::Get().VisibleSize().y - kTitles;
    }
    // `up` 1: the bubble hangs over its place, -1: under it.
    void Turn(float up) {
        Node* tail = parts_.tips->Child("Image_tail");
        // Taking the absolute height first makes this repeatable: a part at 50 or -50 ends at 50
        // for 1 and at -50 for -1, however often it is turned.
        for (Node* part : {static_cast<Node*>(parts_.bubble), tail})
            if (part) part->SetY(up * std::abs(part->Position().y));
        if (tail) tail->SetScale({1, up});
    }

    void AddMoney(int count, const StaticRes* picture, float room) {
        if (count <= 0) return;
        ImageView* item = Add(room);
        ViewImages::RefreshImageRes(item, picture);
        Count(item, std::to_string(count));
    }

    // `room`: extra room before the next item.
    ImageView* Add(float room) {
        const Ref<Node> copy = parts_.item->Clone();
        auto* item = static_cast<ImageView*>(copy.get());
        item->Show();
        item->SetPins({});  // stays where it is while the bubble grows
        if (Node* flag = copy->Child("Image_flag")) flag->Hide();
        // In a bubble 100 high, items stand at 50, unless the style has heads.
        copy->SetPosition(at_, parts_.bubble->Size().y * (style_.heads ? parts_.bubble->Anchor().y : 0.5f));
        parts_.bubble->AddChild(copy);
        // An item 80 wide with a room of 20 moves the next one on by 105, or by 85 in an even
        // style. The model's width counts, so a head at half scale takes up a full place.
        at_ += parts_.item->Size().x + kGap + (style_.even ? 0 : room);
        return item;
    }

    static void Count(ImageView* item, const std::string& words) {
        Text* text = WidgetLookup::GetChild<Text>(item, "Image_num/Text_num");
        if (text) ViewTexts::SetTextWith9SpirteParent(text, words);
    }

    const RewardTipsParts& parts_;
    const BubbleStyle& style_;
    float at_;  // of the next item
};

void Refresh(const Goods& goods, const RewardTipsParts& parts, Vec2 place, ERewardTipsPosType type,
             const BubbleStyle& style) {
    // Has to come before the Bubble is made, since its constructor already clears the old items.
    if (goods.IsEmpty() || !parts.tips || !parts.bubble || !parts.item) return;
    std::vector<RewardProp> props = RewardProps(goods);
    // Energy leaves the list here, so that the loop doesn't show it as a plain prop and it can
    // stand last with its time.
    const RewardProp energy = TakeEnergy(props);
    Bubble bubble(parts, style);
    bubble.AddMoney(goods);
    for (const RewardProp& prop : props) bubble.AddProp(prop);
    // Rewards that aren't heads get no item, and neither do heads in a style without them.
    for (const Ref<const RewardInfo>& reward : goods.rewards)
        if (const StaticReward& row = *reward->static_reward(); style.heads && row.is_Reward_Type_Head())
            bubble.AddHead(StaticHeadTbl::SharedStaticHeadTbl()->static_head(row.object_id()));
    bubble.AddEnergy(energy);
    bubble.Show(place, type);
}

}  // namespace

void RewardTips::RefreshRewardTips(const Goods& goods, const RewardTipsParts& parts, Vec2 place,
                                   ERewardTipsPosType type) {
    Refresh(goods, parts, place, type, {});
}

void RewardTips::RefreshRewardTips2(const Goods& goods, const RewardTipsParts& parts, Vec2 place,
                                    ERewardTipsPosType type) {
    Refresh(goods, parts, place, type, {.even = true});
}

void RewardTips::RefreshRewardTips3(const Goods& goods, const RewardTipsParts& parts, Vec2 place,
                                    ERewardTipsPosType type) {
    Refresh(goods, parts, place, type, {.after_keep_prop = 38, .heads = true, .flags = true});
}
