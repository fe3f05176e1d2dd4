// One reward on its way to the player, see EconomyManager::PayReward:
//
//     Economy().PayReward({.goods = Goods(reward), .sources = RewardSource::kDailyTask,
//                          .mark = [task] { task->Collect(); }, .done = next});
#pragma once

#include <utility>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Core/Names/RewardSources.h"
#include "Core/Names/TextIds.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"

class Node;

using Goods = EasyRewards::CombineData;

// What the reward panel offers and says beside the goods.
struct RewardForm {
    int ad_place = -1;  // of the video that doubles the reward; -1: none
    bool share = false;
    int share_kind = 0, share_value = 0;  // unless the kind is 0, leaving without a share is reported
    enum Words { Usual, Purchased, Confirm } words = Usual;
};

struct Payout {
    Goods goods = {};
    GrowthParamIndexPackage sources = {}, doubled_sources = {};  // `doubled_sources`: of what a video adds
    bool doubled = false;             // without a panel: grants also what a video adds
    std::pair<int, int> outfit = {};  // role and place of an outfit that `mark` unlocks; a window shows it
    int context = 0, purchase = -1;   // the event and the product, for reports
    bool wears = false;               // an unlocked role or cloth is put on at once

    enum Way {
        Panel,   // granted when the player collects it
        AtOnce,  // granted now, and flies from `from`
        Silent,  // granted now, nothing is shown
        Shown    // granted before: the panel only shows it
    } way = Panel;
    RewardForm form = {};
    Node* from = nullptr;
    bool flies = true;
    EStringId unseen = TextId::kPurchaseActive;  // tells of a purchase that has nothing for the panel
    float exit_delay = 1;  // seconds from the grant to the end; below 0: until the icons have landed

    Callback mark = {};   // stores that the reward was taken, in the same write as the goods
    Callback taken = {};  // right after the write of `mark`
    Callback done = {};   // once, when the panel and the windows of unlocked things have closed
};
