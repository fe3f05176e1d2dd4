/*
 * Turns goods into a flat list of pictures with short texts, and fits that list to the cells a
 * layout already has. IconsOf makes the list, and FillRewardCell and ShowRewardCells put it on the
 * nodes; ShowReward and ShowMainReward first choose what to show and then hand over to them. No
 * node is made or removed here: cells are only shown, hidden, filled and moved, so the same row
 * can be filled again with other goods.
 */
#include "Implementary/Screen/View/RewardCells.h"

#include <algorithm>

#include "Core/Names/PictureIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/Screen/View/ViewImages.h"
#include "Implementary/Screen/View/ViewTexts.h"
#include "engine/widgets/ImageView.h"
#include "engine/widgets/Text.h"

namespace {

std::string Times(int count) { return "x" + std::to_string(count); }

}  // namespace

RewardIcons IconsOf(const Goods& goods) {
    RewardIcons icons;
    for (const auto& [city, coins] : goods.coins) icons.push_back({CoinPicture(city), Times(coins)});
    if (goods.gems > 0) icons.push_back({FindRes(PictureId::kGem), Times(goods.gems)});
    if (goods.coupons > 0) icons.push_back({FindRes(PictureId::kCoupon), Times(goods.coupons)});
    // An id that FindProp doesn't know is left out, so there can be fewer icons than props.
    for (const auto& [id, count] : goods.props)
        if (const FunctionPropInfo* prop = FindProp(id))
            icons.push_back({prop->GetPropRes(), prop->AmountStr(count)});
    // An unlocked thing has no count, so its text is the name of its kind.
    for (const Ref<const RewardInfo>& reward : goods.rewards) {
        const Collectible thing(*reward->static_reward());
        icons.push_back({FindRes(thing.icon_id()), Texts().str(thing.kind_name())});
    }
    return icons;
}

const StaticRes* CoinPicture(int city) {
    const MapInfo* map = PlayerLists::GetMapList()->map(city);
    return map ? map->GetMapCoinIcon() : nullptr;
}

void FillRewardCell(Node* cell, const RewardIcon& icon) {
    if (!cell) return;
    cell->SetVisible(icon.res != nullptr);
    ViewImages::RefreshImageRes(dynamic_cast<ImageView*>(cell), icon.res);
    for (const Ref<Node>& child : cell->Children())
        ViewTexts::SetText(dynamic_cast<Text*>(child.get()), icon.text);
}

void ShowReward(Node* cell, const Goods& goods) {
    constexpr int kGift = 20203;
    const RewardIcons icons = IconsOf(goods);
    // Ten coins and two gems make two icons, so the cell shows the gift without a text. No goods
    // give an empty RewardIcon, which hides the cell.
    if (icons.size() > 1) return FillRewardCell(cell, {FindRes(kGift), ""});
    FillRewardCell(cell, icons.empty() ? RewardIcon() : icons.front());
}

void ShowRewardCells(Node* row, const RewardIcons& icons) {
    if (!row) return;
    const std::vector<Ref<Node>>& cells = row->Children();
    const size_t used = std::min(cells.size(), icons.size());
    const float width = row->Size().x;
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetVisible(i < used);
        if (i >= used) continue;
        FillRewardCell(cells[i].get(), icons[i]);
        // In a row 400 wide with four cells, two in use stand at 150 and 250, around the middle at
        // 200. `used` is at least 1 here, so `used - 1` can't wrap around.
        cells[i]->SetX(width / 2 + (i - (used - 1) / 2.f) * width / cells.size());
    }
}

void ShowMainReward(Node* row, const Goods& goods) {
    Goods props;
    props.props = goods.props;
    ShowRewardCells(row, props.HasItems() ? props : goods);
}
