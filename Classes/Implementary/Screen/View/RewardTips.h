// Bubbles beside boxes, chests and prizes that say what is in them.
//
// RewardTipsParts names the layout's nodes: `tips` moves to the given place, and `bubble` on it grows around
// copies of `item`, one for each thing, with the amount in "Image_num/Text_num". The bubble stays inside the
// screen, while its tail, "Image_tail", goes on pointing at the place.
#pragma once

#include <optional>

#include "Implementary/GameObject/Economy/Payout.h"
#include "engine/base/Math.h"

class ImageView;
class Node;

// Which part of a bubble with several items is over the node.
using ERewardTipsPosType = int;  // 1 right, 2 middle, 3 left, others: as it stands

struct RewardTipsParts {
    Node* tips = nullptr;
    ImageView* bubble = nullptr;
    ImageView* item = nullptr;
    // Where the bubble hangs instead when the screen's titles leave no room above.
    std::optional<Vec2> below = {};
};

// Fills a bubble with goods and puts it at `place`. Without goods nothing changes.
class RewardTips {
public:
    static void RefreshRewardTips(const Goods& goods, const RewardTipsParts& parts, Vec2 place,
                                  ERewardTipsPosType type);
    // With even distances between the items.
    static void RefreshRewardTips2(const Goods& goods, const RewardTipsParts& parts, Vec2 place,
                                   ERewardTipsPosType type);
    // With heads, and an "Image_flag" on props that last a time.
    static void RefreshRewardTips3(const Goods& goods, const RewardTipsParts& parts, Vec2 place,
                                   ERewardTipsPosType type);
};
