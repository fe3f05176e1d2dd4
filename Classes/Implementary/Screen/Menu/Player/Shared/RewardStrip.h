// A few rewards side by side. The strip is a panel that holds nothing but slots, the layout part
// "reward-slot": images with one text. It has equal room for each, and those in use stand in its middle.
#pragma once

#include <vector>

#include "Implementary/GameObject/Economy/Payout.h"

class Node;

using RewardIcons = std::vector<EasyRewards::IconText>;

// Coins, gems, coupons, then props: each with "x3", or with how long it lasts.
RewardIcons IconsOf(const Goods& goods);
// What has no slot left is not shown.
void ShowRewardStrip(Node* strip, const RewardIcons& icons);
inline void ShowRewardStrip(Node* strip, const Goods& goods) { ShowRewardStrip(strip, IconsOf(goods)); }
// One thing stands for the whole reward: a prop before money.
void ShowMainReward(Node* strip, const RewardInfo* reward);
void FillRewardSlot(Node* slot, const EasyRewards::IconText& icon);
