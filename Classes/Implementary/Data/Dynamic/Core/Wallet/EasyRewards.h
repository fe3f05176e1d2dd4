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
    // Whose coins it holds where none of its parts names a city. Cards, panels and payments all take them
    // from here, so that the player gets what he saw.
    enum Coins {
        OfCityShown,
        OfLastCity,  // that is open: what events, chapters and mails pay
        AtRate       // of the last one too, as many as the chapter that the player has reached makes of them
    };
    CombineData() = default;
    explicit CombineData(Coins coins) : home_(coins) {}
    explicit CombineData(const RewardInfo* reward, Coins coins = OfCityShown) : home_(coins) {
        AddReward(reward);
    }
    // Coins that name no open city are those of the last one.
    explicit CombineData(const std::vector<Data>& items);

    // Amounts below 1 and unknown things are left out.
    CombineData& AddGems(int amount);
    CombineData& AddCoins(int amount) { return AddCoins(HomeCity(), amount); }
    CombineData& AddCoins(int city, int amount);
    CombineData& AddProp(int id, int count);  // badges that their event has no room for become coins
    // Without a role, clothes, a head or a head frame that the player owns. Meant: `count` multiplies only
    // its props.
    CombineData& AddReward(const RewardInfo* reward, int count = 1);
    CombineData& AddThings(const RewardInfo& reward, int count = 1);  // all but its money
    CombineData& AddPurchase(int id, int count);

    bool HasItems() const { return gems > 0 || coupons > 0 || !coins.empty() || !props.empty(); }
    bool IsEmpty() const { return !HasItems() && rewards.empty() && purchases.empty(); }
    int TotalCoins() const;
    WealthPackage Money() const;  // coins of several cities count as the first one's

    using Amounts = std::vector<std::pair<int, int>>;  // id and amount, in the order of adding
    int gems = 0, coupons = 0;
    Amounts coins;  // by city
    Amounts props;
    Amounts purchases;                           // only shown: they have a delivery of their own
    std::vector<Ref<const RewardInfo>> rewards;  // that unlock a role, clothes, a head or a head frame
    std::map<int, int> role_chips, cloth_chips;  // by what they count towards; they are among the props too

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
