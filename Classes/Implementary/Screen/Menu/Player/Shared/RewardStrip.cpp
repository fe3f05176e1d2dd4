/*
 * Turns a reward into a list of pictures with texts and lays that list out in a strip's ready-made
 * slots. IconsOf fixes the order, and ShowRewardStrip fills slots in that order, so what comes
 * first is what survives when slots are short. No slots are created or removed, only shown, hidden
 * and moved.
 */
#include "Implementary/Screen/Menu/Player/Shared/RewardStrip.h"

#include <algorithm>

#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

std::string Times(int count) { return "x" + std::to_string(count); }

// Energy props and attach-keep props show a time instead of a count. Energy is tested first.
std::string AmountOf(const FunctionPropInfo& prop, int count) {
    if (prop.IsEnergyProp()) return prop.GetEnergyTimeStr(count);
    return prop.IsAttachKeepProp() ? prop.GetAttachKeepTimeStr(count) : Times(count);
}

}  // namespace

RewardIcons IconsOf(const Goods& goods) {
    constexpr int kGem = 20000, kCoupon = 20603;
    const auto picture = [](int id) { return StaticResTbl::SharedStaticResTbl()->static_res(id); };
    MapList& cities = *PlayerLists::GetMapList();
    RewardIcons icons;
    // Id 0 stands for the current city. Coins of a city that isn't found are left out.
    for (const auto& [id, coins] : goods.coins)
        if (const MapInfo* city = id == 0 ? cities.GetCurMap() : cities.map(id))
            icons.push_back({city->GetMapCoinIcon(), Times(coins)});
    if (goods.gems > 0) icons.push_back({picture(kGem), Times(goods.gems)});
    if (goods.coupons > 0) icons.push_back({picture(kCoupon), Times(goods.coupons)});
    for (const auto& [id, count] : goods.props)
        if (const FunctionPropInfo* prop = FindProp(id))
            icons.push_back({prop->GetPropRes(), AmountOf(*prop, count)});
    return icons;
}

void FillRewardSlot(Node* slot, const EasyRewards::IconText& icon) {
    if (!slot) return;
    ViewImages::RefreshImageRes(dynamic_cast<ImageView*>(slot), icon.res);
    for (const Ref<Node>& child : slot->Children())
        ViewTexts::SetText(dynamic_cast<Text*>(child.get()), icon.text);
}

void ShowRewardStrip(Node* strip, const RewardIcons& icons) {
    if (!strip) return;
    const std::vector<Ref<Node>>& slots = strip->Children();
    // With no icons this is 0: every slot is hidden and the placing below is never reached.
    const size_t used = std::min(slots.size(), icons.size());
    const float width = strip->Size().x;
    for (size_t i = 0; i < slots.size(); ++i) {
        slots[i]->SetVisible(i < used);
        if (i >= used) continue;
        FillRewardSlot(slots[i].get(), icons[i]);
        // Centres the slots in use. In a strip 400 wide with 4 slots, 2 in use stand at 200 - 50 =
        // 150 and 200 + 50 = 250.
        slots[i]->SetX(width / 2 + (i - (used - 1) / 2.f) * width / slots.size());
    }
}

void ShowMainReward(Node* strip, const RewardInfo* reward) {
    const Goods all(reward);
    // IconsOf puts money first, so a strip with one slot would show coins. Passing on the props
    // alone brings a prop to the front.
    Goods props;
    props.props = all.props;
    ShowRewardStrip(strip, props.HasItems() ? props : all);
}
