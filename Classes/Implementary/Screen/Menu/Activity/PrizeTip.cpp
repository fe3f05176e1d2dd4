/*
 * Shows what a prize holds in a bubble at its box, either toggled by a tap or opened directly.
 * Both ways end in ShowPrizeTip, which works out where the bubble may go.
 */
#include "Implementary/Screen/Menu/Activity/PrizeTip.h"

#include "Implementary/Screen/View/OpenTip.h"
#include "Implementary/Screen/View/RewardTips.h"
#include "engine/widgets/ImageView.h"

void TogglePrizeTip(Node* tip, const Node* box, const RewardInfo* prize) {
    if (prize && OpenTip::Toggle(tip, box)) ShowPrizeTip(tip, box, prize);
}

void ShowPrizeTip(Node* tip, const Node* box, const RewardInfo* prize) {
    constexpr int kOverTheBox = 2;
    tip->SetVisible(prize != nullptr);
    // Turns a point on the box's middle line into the coordinates of the bubble's parent: height 0
    // is the lower edge, the box's full height the upper.
    const auto at = [=](float height) {
        return tip->Parent()->FromWorld(box->ToWorld(Vec2{box->Size().x / 2, height}));
    };
    RewardTips::RefreshRewardTips3(Goods(prize, Goods::OfLastCity),
                                   {.tips = tip,
                                    .bubble = tip->ChildAs<ImageView>("Image_info"),
                                    .item = tip->ChildAs<ImageView>("Image_template"),
                                    .below = at(0)},
                                   at(box->Size().y), kOverTheBox);
}
