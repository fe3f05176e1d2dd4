// The cells that show rewards, in events and everywhere else.
//
// A cell shows one thing: its picture, and under it "x3", or how long it lasts. In layouts it is
//     {"use": "reward-cell", "name": "Image_reward", "side": 84, "px": 30}
// an image with one text. A row of them, "reward-cells", is a panel that holds nothing else: it has equal
// room for each, and those in use stand in its middle.
#pragma once

#include <vector>

#include "Implementary/GameObject/Economy/Payout.h"

class Node;

using RewardIcon = EasyRewards::IconText;
using RewardIcons = std::vector<RewardIcon>;

// In this order: coins, gems, coupons, props, then unlocked roles, clothes, heads and frames.
RewardIcons IconsOf(const Goods& goods);

const StaticRes* CoinPicture(int city);

// Without a picture the cell hides.
void FillRewardCell(Node* cell, const RewardIcon& icon);
// One cell for all goods: a single thing's picture, or a gift for several; RewardTips tells what is in it.
void ShowReward(Node* cell, const Goods& goods);

// Things without a cell left aren't shown.
void ShowRewardCells(Node* row, const RewardIcons& icons);
inline void ShowRewardCells(Node* row, const Goods& goods) { ShowRewardCells(row, IconsOf(goods)); }
// Shows only the props, or everything if there are none.
void ShowMainReward(Node* row, const Goods& goods);
