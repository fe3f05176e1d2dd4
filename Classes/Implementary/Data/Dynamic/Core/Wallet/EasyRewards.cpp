/*
 * Merges rewards, purchases and loose items into one CombineData, and turns that heap into icons
 * for a preview. AddTo keeps one entry for each id, in the order of adding. A reward is split into
 * money, props and a Collectible, a purchase into a count or gems. GetIconTextList then reads the
 * finished heap and changes nothing. The player's lists must be filled before, since cities,
 * props, rewards and purchases are looked up in them.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/EasyRewards.h"

#include <algorithm>
#include <utility>

#include "Core/Names/ConstantIds.h"
#include "Core/Names/PictureIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/Collectible.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Shared/Tools/UtilsNumber.h"
#include "Shared/Tools/UtilsSort.h"

namespace EasyRewards {

namespace {

// Ids of the purchases that AddPurchase and GetIconTextList treat in a special way.
constexpr int kBronzePass = 45, kLoginGift = 82, kFewCoupons = 104, kManyCoupons = 105, kPassLevel = 148,
              kSilverPass = 149, kGoldPass = 150;

// Adds in 64 bits, because the sum of two ints may not fit into one; ToAmount turns it back into
// an int.
void Grow(int& held, int amount) { held = Utils::ToAmount(int64_t{held} + amount); }

// Adding 5 and then 3 of id 7 leaves one entry, {7, 8}, at the place of the first. Amounts below 1
// are dropped, so they create no empty entries.
void AddTo(CombineData::Amounts& amounts, int id, int amount) {
    if (amount <= 0) return;
    const auto at = std::ranges::find(amounts, id, &std::pair<int, int>::first);
    if (at == amounts.end())
        amounts.emplace_back(id, amount);
    else
        Grow(at->second, amount);
}

// An unknown or closed city gives way to GetLastMap(); 0 is returned if that finds none either.
int OpenCityOrLast(int id) {
    const MapList& cities = *PlayerLists::GetMapList();
    const MapInfo* city = cities.map(id);
    if (!city || !city->is_open) city = cities.GetLastMap();
    return city ? city->id() : 0;
}

FunctionPropInfo* FindProp(int id) {
    return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(id);
}

// How many of `count` badges the event can still take: with a last objective of 100 and a progress
// of 97, 5 badges have room for 3. Without an event, or while badges can't be shown, it is 0; an
// event that isn't a chef road takes them all. `count` must not be negative, because std::clamp
// needs ordered bounds.
int RoomForBadges(int count) {
    const ActivityInfo* event = Events().GetProgressChefRoadActivity(-1);
    if (!event || !Runtime().CanShowChefRoadBadge()) return 0;
    return event->IsChefRoadActivity() ? std::clamp(event->GetLastObjective() - event->progress(), 0, count)
                                       : count;
}

}  // namespace

// Keeps only the row's id, so CombineData looks the reward up again. `reward` must not be null.
Data::Data(const RewardInfo* reward) : Data(Reward, 1, reward->static_reward()->id()) {}

// With OfLastCity, the coins inside rewards go to the last open city, while an item of type Coins
// names its own city in `id`.
CombineData::CombineData(const std::vector<Data>& items) : home_(OfLastCity) {
    for (const auto& [type, count, id] : items) {
        if (count < 1) continue;
        if (type == Data::Gems) AddGems(count);
        if (type == Data::Coins) AddCoins(OpenCityOrLast(id), count);
        if (type == Data::Prop) AddProp(id, count);
        if (type == Data::Reward) AddReward(PlayerLists::GetRewardList()->reward(id), count);
        if (type == Data::Purchase) AddPurchase(id, count);
    }
}

// For OfLastCity and AtRate the id passed on is 0, which leads to the last city as long as no open
// city has that id.
int CombineData::HomeCity() const {
    const MapInfo* shown = home_ == OfCityShown ? PlayerLists::GetMapList()->GetCurMap() : nullptr;
    return OpenCityOrLast(shown ? shown->id() : 0);
}

CombineData& CombineData::AddGems(int amount) {
    Grow(gems, std::max(amount, 0));
    return *this;
}

CombineData& CombineData::AddCoins(int city, int amount) {
    AddTo(coins, city, amount);
    return *this;
}

CombineData& CombineData::AddProp(int id, int count) {
    const FunctionPropInfo* prop = FindProp(id);
    if (!prop || count <= 0) return *this;
    // Only badges can be cut. The rest is paid in coins: of 5 badges with room for 3, 2 are paid
    // at kCoinsPerBadge each. For other props the rest is 0, and AddCoins then adds nothing.
    const int kept = prop->IsElementBadge() ? RoomForBadges(count) : count;
    AddTo(props, id, kept);
    return AddCoins(Utils::ToAmount(static_cast<int64_t>(
        Constants().constant_value_float(ConstantId::kCoinsPerBadge) * static_cast<float>(count - kept))));
}

CombineData& CombineData::AddReward(const RewardInfo* reward, int count) {
    if (!reward) return *this;
    AddGems(reward->GetRewardGem());
    AddCoins(home_ == AtRate ? reward->GetDynamaicRewardCoin() : reward->GetRewardCoin());
    // A negative amount must not reduce the coupons gathered before.
    coupons += std::max(reward->GetRewardCostumeCoupon(), 0);
    return AddThings(*reward, count);
}

CombineData& CombineData::AddThings(const RewardInfo& reward, int count) {
    const StaticReward& row = *reward.static_reward();
    for (int index = 0; index < row.reward_props_size(); ++index) {
        const int amount = Utils::ToAmount(int64_t{count} * row.reward_prop_num(index));
        const FunctionPropInfo* prop = FindProp(row.reward_prop_id(index));
        AddProp(row.reward_prop_id(index), amount);
        // Chips are counted here a second time because the row's object id tells whose they are,
        // which the entry in `props` doesn't.
        if (prop && prop->IsElementRoleChip()) Grow(role_chips[row.object_id()], amount);
        if (prop && prop->IsElementClothChip()) Grow(cloth_chips[row.object_id()], amount);
    }
    const Collectible thing(row);
    // A thing is unlocked once, so a reward that is already listed isn't added again, whatever
    // `count` is.
    if (thing.Exists() && !thing.IsOwned() && !Utils::ExistVectorElement(rewards, &reward))
        rewards.emplace_back(&reward);
    return *this;
}

// Only the purchases named at the top leave something in the heap; another known id adds nothing,
// like an unknown one.
CombineData& CombineData::AddPurchase(int id, int count) {
    constexpr int kPassLevelGems = 50;
    const PurchaseInfo* purchase = Purchases().GetPurchaseInfo(id);
    if (!purchase) return *this;
    if (id == kBronzePass || id == kSilverPass || id == kGoldPass || id == kLoginGift)
        AddTo(purchases, id, count);
    // Here the entry holds coupons, not products: 2 products with 30 coupons each are stored as
    // 60.
    if (const RewardInfo* reward = purchase->GetRewardInfo();
        reward && (id == kFewCoupons || id == kManyCoupons))
        AddTo(purchases, id, Utils::ToAmount(int64_t{count} * reward->GetRewardCostumeCoupon()));
    // A mail lists the product's reward row, too, which has the same gems: they must not count twice.
    if (id == kPassLevel) gems = std::max(gems, kPassLevelGems);
    return *this;
}

int CombineData::TotalCoins() const {
    int total = 0;
    for (const auto& [city, amount] : coins) total += amount;
    return total;
}

WealthPackage CombineData::Money() const {
    return {.map_id = coins.empty() ? 0 : coins.front().first,
            .coins = TotalCoins(),
            .gems = gems,
            .costume_coupons = coupons};
}

// The icons come in a fixed order: gems, coupons, coins by city, props, things to unlock,
// purchases. Cities that aren't found and purchases without a picture are left out.
std::vector<IconText> Display::GetIconTextList(const CombineData& goods) {
    const std::map<int, int> pictures{
        {kBronzePass, 140006}, {kLoginGift, 140007}, {kSilverPass, 20648}, {kGoldPass, 20649}};
    std::vector<IconText> icons;
    if (goods.gems > 0) icons.push_back({FindRes(PictureId::kGemItem), std::to_string(goods.gems)});
    // The products kFewCoupons and kManyCoupons hold only coupons, and have pictures of their own.
    const bool sells_coupons = std::ranges::any_of(goods.purchases, [](const auto& purchase) {
        return purchase.first == kFewCoupons || purchase.first == kManyCoupons;
    });
    // If such a product is in the heap, its own icon already shows the coupons.
    if (goods.coupons > 0 && !sells_coupons)
        icons.push_back({FindRes(PictureId::kCoupon), "x" + std::to_string(goods.coupons)});
    for (const auto& [id, amount] : goods.coins)
        if (const MapInfo* city = PlayerLists::GetMapList()->map(id))
            icons.push_back({city->GetMapIcon(), std::to_string(amount)});
    // Relies on AddProp, which stores only ids that FindProp knew. Code that fills `props`
    // directly must keep to that, as there is no null check here.
    for (const auto& [id, count] : goods.props)
        icons.push_back({FindProp(id)->GetPropRes(), FindProp(id)->AmountStr(count)});
    for (const auto& reward : goods.rewards) {
        const Collectible thing(*reward->static_reward());
        icons.push_back({FindRes(thing.icon_id()), Texts().str(thing.kind_name()), true});
    }
    for (const auto& [id, amount] : goods.purchases) {
        // In the same way, AddPurchase has stored only ids that GetPurchaseInfo knew.
        const ShopItemInfo* item = Purchases().GetPurchaseInfo(id)->GetShopItemInfo();
        // Passes and the login gift show a fixed picture without a count; the others show their
        // shop item's icon with "x" and the amount.
        if (const auto picture = pictures.find(id); picture != pictures.end())
            icons.push_back({FindRes(picture->second), "", id != kLoginGift});
        else if (item && item->GetIconStaticRes())
            icons.push_back({item->GetIconStaticRes(), "x" + std::to_string(amount)});
    }
    return icons;
}

}  // namespace EasyRewards
