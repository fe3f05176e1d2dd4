/*
 * Shows coins, gems, energy and props on the images that a board's layout holds for them. Board
 * hides these images, Fill shows and fills the ones it needs and notes them in `used_`, and
 * Arrange brings them into an order from `kRows` and puts them on the spots of a Style. Fill must
 * run first, since the number of places in use decides which spots apply. The public functions
 * differ mainly in the Style they choose, and RefreshPropNode fills the icon and text of one prop.
 */
#include "Implementary/Screen/View/RewardBoards.h"

#include <algorithm>
#include <string>

#include "Core/Common.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/Screen/View/RewardProps.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "Implementary/Screen/View/WidgetLookup.h"
#include "Shared/Tools/ActionCollection.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

// The order matters: `kNames` follows it, comparisons with Gem tell money from the rest, and Fill
// counts upwards from Prop1.
enum Place { Coin, Gem, Energy, Panel, Prop1, Prop2, Prop3, kPlaces };
const char* const kNames[kPlaces] = {"Image_coin",  "Image_gem",   "Image_energy", "Image_props",
                                     "Image_prop1", "Image_prop2", "Image_prop3"};

// Places that are in use together, from left to right.
const std::vector<Place> kRows[] = {{Gem, Panel, Coin},
                                    {Gem, Panel, Energy},
                                    {Coin, Gem, Energy},
                                    {Coin, Panel, Energy},
                                    {Gem, Prop1, Energy},
                                    {Coin, Prop1, Energy},
                                    {Coin, Prop1, Gem},
                                    {Prop2, Prop1, Prop3},
                                    {Gem, Prop1, Prop2},
                                    {Coin, Prop1, Prop2},
                                    {Prop2, Prop1, Energy},
                                    {Gem, Energy},
                                    {Coin, Energy},
                                    {Coin, Gem},
                                    {Gem, Panel},
                                    {Coin, Panel},
                                    {Panel, Energy},
                                    {Gem, Prop1},
                                    {Coin, Prop1},
                                    {Prop1, Energy},
                                    {Prop1, Prop2},
                                    {Coin, Prop1, Prop2, Energy},
                                    {Gem, Prop1, Prop2, Coin},
                                    {Coin, Prop1, Gem, Energy},
                                    {Coin, Panel, Gem, Energy},
                                    {Coin, Prop2, Prop1, Prop3}};

// Where one image stands, how far it is turned, and its drawing order among the others.
struct Spot {
    Vec2 place;
    float turn = 0;
    int order = Node::kOwnOrder;  // by default, the image keeps its drawing order
};

// How a board lays out its places. A `money_scale` above 0 also marks gifts: only then does
// Arrange place the plate, and FillPanel shows a count for each prop.
struct Style {
    std::vector<Spot> spots[4];  // for one place in use, for two...
    bool pops = true, lights = false;
    // For gifts only
    float money_scale = 0;   // of coins and gems when more than two places are in use
    Vec2 plate, lone_plate;  // behind the props
};

// Images at the sides lean outwards. Of two, the left one has the higher drawing order; of three,
// the middle one has the highest.
const Style kFan{.spots = {{{{430, 310}}},
                           {{{310, 290}, -5, 2}, {{545, 290}, 5, 1}},
                           {{{220, 290}, -10, 2}, {{430, 310}, 0, 3}, {{640, 290}, 10, 1}},
                           {{{160, 280}, -10}, {{340, 305}, -3}, {{520, 305}, 3}, {{700, 280}, 10}}}};
// These spots lie evenly around x = 0, unlike those of the other styles, so they suit a board
// whose images are placed from its middle.
const Style kLights{.spots = {{{{0, 45}}},
                              {{{-120, 45}, 0, 2}, {{120, 45}, 0, 1}},
                              {{{-240, 45}, 0, 2}, {{0, 45}, 0, 3}, {{240, 45}, 0, 1}},
                              {{{-240, 45}}, {{-80, 45}}, {{80, 45}}, {{240, 45}}}},
                    .lights = true};
// Of three places, the second stands alone at the right, level with the plate's x of 670, and the
// others stand above each other at the left. With Gem, Prop1 and Energy, the prop is thus the one
// on the right.
const Style kGift{.spots = {{{{540, 230}}},
                            {{{430, 230}}, {{670, 230}}},
                            {{{430, 300}}, {{670, 230}}, {{430, 155}}},
                            {{{430, 300}}, {{670, 300}}, {{670, 155}}, {{430, 155}}}},
                  .pops = false,
                  .money_scale = 0.6f,
                  .plate = {670, 215},
                  .lone_plate = {540, 215}};
// Two places stand above each other at the plate's x of 670. Of three, the first stands at the
// left and the other two share that column, as the props do in Coin, Prop1, Prop2.
const Style kEventGift{.spots = {{{{540, 230}}},
                                 {{{670, 318}}, {{670, 163}}},
                                 {{{430, 230}}, {{670, 163}}, {{670, 318}}},
                                 {{{430, 318}}, {{670, 163}}, {{430, 163}}, {{670, 318}}}},
                       .pops = false,
                       .money_scale = 0.9f,
                       .plate = {670, 215},
                       .lone_plate = {540, 215}};

class Board {
public:
    Board(Node* board, const Style& style) : board_(board), style_(style) {
        for (int place = 0; place < kPlaces; ++place) {
            // A place that the layout lacks stays null, and Use then leaves it out.
            places_[place] = WidgetLookup::GetChild<ImageView>(board, kNames[place]);
            if (places_[place]) places_[place]->Hide();
        }
    }

    // Amounts of 0 or less take no place. `props` is the board's own copy, so the caller's list
    // stays as it was.
    void Fill(int coins, int gems, std::vector<RewardProp> props) {
        if (coins > 0) ViewTexts::SetText(Use(Coin), std::to_string(coins));
        if (gems > 0) ViewTexts::SetText(Use(Gem), std::to_string(gems));
        const RewardProp energy = TakeEnergy(props);
        if (energy.prop)
            RewardBoards::RefreshPropNode(nullptr, Use(Energy, energy.prop), energy.prop, energy.num);
        // Coins aren't counted here. Gems, energy and props take three places at most, and coins
        // may add a fourth, which is as many as a Style has spots for. With gems and energy the
        // room is 1, so two props go into the panel together.
        const int room = 3 - (gems > 0) - (energy.prop != nullptr);
        if (std::ssize(props) > room) return FillPanel(props);
        for (size_t i = 0; i < props.size(); ++i) {
            // `room` is at most 3, so this ends at Prop3.
            const auto place = static_cast<Place>(Prop1 + i);
            Text* text = Use(place, props[i].prop);
            RewardBoards::RefreshPropNode(WidgetLookup::GetChild<ImageView>(places_[place], "Image_icon"),
                                          text, props[i].prop, props[i].num);
        }
    }

    void Arrange() const {
        // The index of the spots below would wrap around for an empty board.
        if (used_.empty()) return;
        // `used_` has the order in which Fill went, so only its contents are compared. Coin, Gem,
        // Prop1 finds the row Coin, Prop1, Gem, which puts the prop in the middle. A set without a
        // row, such as a single place, keeps Fill's order.
        const auto row = std::ranges::find_if(kRows, [this](const std::vector<Place>& each) {
            return std::ranges::is_permutation(each, used_);
        });
        const std::vector<Place>& order = row == std::end(kRows) ? used_ : *row;
        const std::vector<Spot>& spots = style_.spots[order.size() - 1];
        for (size_t i = 0; i < order.size(); ++i) Put(order[i], spots[i], Delay(order, i));
        if (style_.money_scale > 0) PutPlate(order);
    }

private:
    // Returns the place's text.
    Text* Use(Place place, const FunctionPropInfo* prop = nullptr) {
        ImageView* image = places_[place];
        // Not noted in `used_`, so Put can rely on an image for each place it gets.
        if (!image) return nullptr;
        image->Show();
        // The image's tag tells which prop it shows.
        if (prop) image->SetTag(prop->function_prop()->id());
        used_.push_back(place);
        return WidgetLookup::GetChild<Text>(image, "Text_num");
    }

    // Gifts show the count of each prop, other boards only the smallest count.
    void FillPanel(const std::vector<RewardProp>& props) {
        constexpr size_t kIcons = 8;
        const bool counts_each = style_.money_scale > 0;
        Text* text = Use(Panel);
        // There is a first prop: Fill comes here only with more props than `room`, which is at
        // least 1.
        int least = props.front().num;
        for (size_t i = 0; i < kIcons; ++i) {
            auto* icon = WidgetLookup::GetChild<ImageView>(places_[Panel],
                                                           "Image_icon" + std::to_string(i + 1), false);
            // A layout may have fewer icons than `kIcons`.
            if (!icon) continue;
            // Icons left over from a fuller reward must go.
            icon->SetVisible(i < props.size());
            if (i >= props.size()) continue;
            const auto& [prop, num] = props[i];
            least = std::min(least, num);
            icon->SetTag(prop->function_prop()->id());
            RewardBoards::RefreshPropNode(
                icon, counts_each ? WidgetLookup::GetChild<Text>(icon, "Text_num") : nullptr, prop, num);
        }
        // Counts of 5, 3 and 10 give "x3".
        ViewTexts::SetText(text, "x" + std::to_string(least));
        if (!text) return;
        text->SetTag(1);
        text->SetVisible(!counts_each);
    }

    // Of three things the middle one pops in last, but energy pops in after two props.
    static float Delay(const std::vector<Place>& order, size_t index) {
        const bool middle_last = order.size() == 3 && order != std::vector{Prop2, Prop1, Energy};
        // Swaps the last two turns: the places at 0, 1 and 2 start after 0.2, 0.4 and 0.3 seconds.
        // Otherwise they follow from left to right, 0.1 seconds apart.
        const size_t turn = middle_last && index > 0 ? 3 - index : index;
        return 0.2f + 0.1f * static_cast<float>(turn);
    }

    void Put(Place place, const Spot& spot, float delay) const {
        ActionCollection& actions = *Common::SharedActionCollection();
        ImageView* image = places_[place];
        image->SetPosition(spot.place);
        image->SetRotation(spot.turn);
        // An order set here stays on the image, so a Spot without one doesn't reset it.
        if (spot.order != Node::kOwnOrder) image->SetOrder(spot.order);
        // Only coins and gems shrink. The scale is also set back to 1, since the same widgets can
        // be filled again with fewer places in use.
        if (style_.money_scale > 0 && place <= Gem)
            image->SetScale(used_.size() > 2 ? style_.money_scale : 1);
        if (style_.lights) actions.NodeRotate(WidgetLookup::GetChild<Node>(image, "Image_light"), 5);
        if (style_.pops) actions.UIRewardBtnEaseIn(image, delay);
    }

    // Shows the plate behind the props. It is hidden if coins or gems are the only reward; a lone
    // energy, panel or prop has it at `lone_plate`.
    void PutPlate(const std::vector<Place>& order) const {
        auto* plate = WidgetLookup::GetChild<ImageView>(board_, "Image_prop_bg");
        if (!plate) return;
        const bool alone = order.size() == 1;
        plate->SetVisible(!alone || order[0] > Gem);
        plate->SetPosition(alone ? style_.lone_plate : style_.plate);
    }

    Node* board_;
    // Refers to one of the constant styles above, which outlive the board.
    const Style& style_;
    ImageView* places_[kPlaces];
    std::vector<Place> used_;
};

void Refresh(Node* node, const Style& style, int coins, int gems, const std::vector<int>& prop_ids,
             const std::vector<int>& prop_nums) {
    // Lives only for this call. What it sets remains in the widgets, and the next call hides all
    // places and starts afresh.
    Board board(node, style);
    board.Fill(coins, gems, RewardProps(prop_ids, prop_nums));
    board.Arrange();
}

}  // namespace

void RewardBoards::RefreshPropNode(ImageView* icon, Text* text, const FunctionPropInfo* prop, int num) {
    if (!prop) return;
    ViewImages::RefreshImageRes(icon, prop->GetPropRes());
    // Without a text only the icon is filled, as for the panel's icons on boards that aren't
    // gifts.
    if (!text) return;
    ViewTexts::SetText(text, prop->AmountStr(num));
    // The text shows the amount in the prop's own form, so the tag keeps the bare number.
    text->SetTag(num);
}

void RewardBoards::RefreshRewardNode(Node* board, int coins, int gems, const std::vector<int>& prop_ids,
                                     const std::vector<int>& prop_nums, bool lights) {
    Refresh(board, lights ? kLights : kFan, coins, gems, prop_ids, prop_nums);
}

void RewardBoards::RefreshRewardNode(Node* board, const RewardInfo* reward) {
    // Coins and gems come from the reward's own getters, but the props straight from its static
    // row.
    const StaticReward& row = *reward->static_reward();
    RefreshRewardNode(board, reward->GetRewardCoin(), reward->GetRewardGem(), row.reward_prop_ids(),
                      row.reward_prop_nums());
}

void RewardBoards::RefreshRewardNode2(Node* board, int coins, int gems, const std::vector<int>& prop_ids,
                                      const std::vector<int>& prop_nums) {
    Refresh(board, kGift, coins, gems, prop_ids, prop_nums);
}

void RewardBoards::RefreshRewardNode3(Node* board, int coins, int gems, const std::vector<int>& prop_ids,
                                      const std::vector<int>& prop_nums) {
    Refresh(board, kEventGift, coins, gems, prop_ids, prop_nums);
}
