// Shows rewards as rows of items, each a copy of one of the layout: an "Image_icon" with a light turning
// behind it and a "Text_num". An item's tag says what it is, so that it can fly to the right counter later.
#pragma once

#include <utility>
#include <vector>

class FunctionPropInfo;
class ImageView;
class Node;
class RewardInfo;
class Text;

struct RewardGoods {
    std::vector<std::pair<int, int>> coins;  // city, or 0 for the shown one, and count
    int gems = 0, coupons = 0;
    std::vector<int> prop_ids, prop_nums;
};

class RewardGrids {
public:
    // Tags of items. Props have their ids, a city's coins a tag of their own.
    enum { TAG_COIN = -1, TAG_GEM = -2, TAG_COUPON = -3 };
    static int GetCoinTag(int map_id) { return map_id >= 1 ? TAG_COUPON - map_id : TAG_COIN; }
    static bool IsCoinTag(int tag) { return tag == TAG_COIN || tag < TAG_COUPON; }
    static int GetCoinMapIdByTag(int tag) { return tag < TAG_COUPON ? TAG_COUPON - tag : 0; }

    // Copies "Image_item" into "Node_content": five in a row, or up to two rows that scroll.
    static void RefreshRewardNodeEx(Node* board, const RewardGoods& goods);
    static void RefreshRewardWithScrollView(Node* board, const RewardGoods& goods);

    // Copies "Image_prop_t" into "Node_prop", as many in a row as the screen has room for. Minutes are
    // followed by a copy of "Text_suffix".
    static void RefreshRewardNodeNew(Node* board, const RewardInfo* reward);
    static void RefreshPropNodeNew(ImageView* icon, Text* text, const FunctionPropInfo* prop, int num,
                                   const Text* suffix = nullptr);

    // Marks a prop that lasts a time; others are left as they are.
    static void RefreshPropKeepIcon(ImageView* icon, Text* text, int num, const FunctionPropInfo* prop);
};
