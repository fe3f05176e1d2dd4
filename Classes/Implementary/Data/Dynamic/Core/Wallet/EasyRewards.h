// Mixed lists of things to give to the player: merged into one heap of goods, which EconomyManager::PayReward
// hands out, and listed as icons for a preview.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Wallet/RewardInfo.h"

class StaticRes;

namespace EasyRewards {

struct Data {
    enum Type { Gems = 1, Coins, Prop, Reward, Purchase };
    Data(int type, int count, int id = 0) : type(type), count(count), id(id) {}
    explicit Data(const RewardInfo* reward);

    int type, count;
    int id;  // of the city, prop, reward or purchase
};

class CombineData {
public:
    // Which city's coins to give if a reward names no city. Cards, panels and payments all use this class, so
    // that players get what they saw.
    enum Coins {
        OfCityShown,
        OfLastCity,  // the last open city: events, chapters and mails pay its coins
        AtRate       // the last open city; the amount is multiplied by the rate of the player's chapter
    };
    CombineData() = default;
    explicit CombineData(Coins coins) : home_(coins) {}
    explicit CombineData(const RewardInfo* reward, Coins coins = OfCityShown) : home_(coins) {
        AddReward(reward);
    }
    // Coins whose `id` isn't that of an open city go to the last open city.
    explicit CombineData(const std::vector<Data>& items);

    // Amounts below 1 and unknown things are left out.
    CombineData& AddGems(int amount);
    CombineData& AddCoins(int amount) { return AddCoins(HomeCity(), amount); }
    CombineData& AddCoins(int city, int amount);
    CombineData& AddProp(int id, int count);  // badges that their event has no room for become coins
    // Leaves out a role, clothes, a head or a head frame that the player owns. On purpose, `count` multiplies
    // only the props.
    CombineData& AddReward(const RewardInfo* reward, int count = 1);
    CombineData& AddThings(const RewardInfo& reward, int count = 1);  // everything but the reward's money
    CombineData& AddPurchase(int id, int count);

    bool HasItems() const { return gems > 0 || coupons > 0 || !coins.empty() || !props.empty(); }
    bool IsEmpty() const { return !HasItems() && rewards.empty() && purchases.empty(); }
    int TotalCoins() const;
    WealthPackage Money() const;  // coins of several cities are added up as the first city's

    using Amounts = std::vector<std::pair<int, int>>;  // id and amount, in the order of adding
    int gems = 0, coupons = 0;
    Amounts coins;  // by city
    Amounts props;
    Amounts purchases;                           // only to be shown: PayReward doesn't deliver them
    std::vector<Ref<const RewardInfo>> rewards;  // rewards with a role, clothes, a head or a head frame
    std::map<int, int> role_chips, cloth_chips;  // how many, by role or clothes; `props` has these chips, too

private:
    int HomeCity() const;

    Coins home_ = OfCityShown;
};

struct IconText {
    const StaticRes* res = nullptr;
    std::string text;
    bool adapt_size = false;  // the picture keeps its own proportions
};

namespace Display {
std::vector<IconText> GetIconTextList(const CombineData& goods);
inline std::vector<IconText> GetIconTextList(const std::vector<Data>& items) {
    return GetIconTextList(CombineData(items));
}
}  // namespace Display

}  // namespace EasyRewards
