// Boards that show what the player wins or buys. A board has a fixed place for each kind of thing, images
// with a "Text_num": "Image_coin", "Image_gem", "Image_energy", "Image_prop1" to "Image_prop3" with an
// "Image_icon", and "Image_props", a panel for many props with "Image_icon1" to "Image_icon8". The places in
// use are shown side by side.
//
// The tag of a prop's place is the prop's id; the tag of its text is the count.
#pragma once

#include <vector>

class FunctionPropInfo;
class ImageView;
class Node;
class RewardInfo;
class Text;

class RewardBoards {
public:
    // The text is how long a prop lasts, or else the count.
    static void RefreshPropNode(ImageView* icon, Text* text, const FunctionPropInfo* prop, int num);

    // Lays things out like a hand of cards, or with `lights` in a straight row with an "Image_light" turning
    // behind each.
    static void RefreshRewardNode(Node* board, int coins, int gems, const std::vector<int>& prop_ids = {},
                                  const std::vector<int>& prop_nums = {}, bool lights = false);
    static void RefreshRewardNode(Node* board, const RewardInfo* reward);
    // RefreshRewardNode2 is for gifts, RefreshRewardNode3 for gifts in events. "Image_prop_bg" lies behind
    // the props.
    static void RefreshRewardNode2(Node* board, int coins, int gems, const std::vector<int>& prop_ids,
                                   const std::vector<int>& prop_nums);
    static void RefreshRewardNode3(Node* board, int coins, int gems, const std::vector<int>& prop_ids,
                                   const std::vector<int>& prop_nums);
};
