// What is sold for real money, and the offers and rewards that hand things out.
#include <algorithm>
#include <array>
#include <cmath>
#include <limits>
#include <set>

#include "Content.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "engine/base/Json.h"

namespace {

// Walks the rows of products, gifts, rewards and constants and reports broken rules through
// Content::Fault, with the table and the id. A product leads to a shop item and a reward, and each
// of these to an economy row with amounts of money; Number and Yield follow these links. For
// crossed-out prices, Holdings adds up what each product contains, and Cost values that by the
// packs sold in the same table. CheckProducts, at the end, starts the checks, and none of them
// uses a result of another.
const std::string kProducts = "StaticPurchaseTbl", kGifts = "StaticGiftTbl", kRewards = "StaticRewardTbl",
                  kItems = "StaticShopTbl", kPrices = "StaticEconomyTbl";
// Ids of rows in StaticGiftTbl. Gifts 10 and 35 add a reward for each of seven days, and the
// products of gift 30 state their coins in gems.
constexpr int kDayGot = 10, kCoinOffer = 30, kLogin = 35;

// Takes the first number of a column, or 0 if there is none, so a missing value and a real 0 look
// the same to the callers. Of a list of 7 and 9 it sees just the 7.
int Number(const Json& row, const char* column) {
    const IntList numbers = Content::Numbers(row[column]);
    return numbers.empty() ? 0 : numbers[0];
}

// Reads one amount, such as "ProduceGem", from the economy row of a reward. Props of the reward
// aren't part of it; AddReward counts those.
int Yield(const Content& content, int reward, const char* column) {
    return Number(content.Row(kPrices, Number(content.Row(kRewards, reward), "EconomyID")), column);
}

// The shop shows the money of the item, but pays that of the reward: the two must agree.
void CheckProduct(Content& content, int id, const Json& row) {
    constexpr int kForRealMoney = 5, kPaidEachTime = 3, kSoldStack = 9999;
    const Json &item = content.Row(kItems, Number(row, "ShopItemID")),
               &reward = content.Row(kRewards, Number(row, "RewardID"));
    // This is the economy row of the item, not of the reward. The test for a cost below covers
    // both only as long as the two ids agree.
    const Json& money = content.Row(kPrices, Number(item, "EconomyID"));
    if (Number(item, "UnlockType") != kForRealMoney || Number(item, "LimitType") != kPaidEachTime)
        content.Fault(kProducts, id, "its shop item needs \"UnlockType\" 5 and \"LimitType\" 3");
    // In UTF-8 each byte of a Chinese character has its top bit set, so one such byte is enough to
    // pass. An empty name is faulted too, because all_of is true for it.
    if (std::ranges::all_of(row["MerrowProductName"].View(), [](char c) { return (c & 0x80) == 0; }))
        content.Fault(kProducts, id, "stores of China need its Chinese name as \"MerrowProductName\"");
    const double price = row["Price"].Float(), old = row["OldPrice"].Float();
    // With a price of 4.99 and an old price of 9.99 the saving is 50.05 percent: "Discounts" of 50
    // passes, 51 doesn't. Testing the old price first also avoids a division by 0.
    if (old > 0 && Number(row, "Discounts") > 100 * (1 - price / old))
        content.Fault(kProducts, id, "\"Discounts\" promises more than its prices give");
    if (Number(row, "RewardID") == 0) content.Fault(kProducts, id, "it needs a reward, even an empty one");
    if (Number(item, "EconomyID") != Number(reward, "EconomyID"))
        content.Fault(kProducts, id, "its shop item shows other money than its reward pays");
    if (Number(money, "ConsumeCoin") || Number(money, "ConsumeGem") || Number(money, "ConsumeCostumeCoupon"))
        content.Fault(kProducts, id, "its economy row has a cost");
    if (!Content::Numbers(reward["RewardKParams"]).empty())
        content.Fault(kProducts, id, "its reward is adjusted, and would pay other amounts than are shown");
    // The stack size belongs to the shop item behind the prop, two lookups away.
    for (int prop : Content::Numbers(reward["RewardPropIds"]))
        if (Number(content.Row(kItems, Number(content.Row("FunctionPropTbl", prop), "ShopItemID")),
                   "ObjectOverlap") < kSoldStack)
            content.Fault(kProducts, id, "prop %d needs a stack of %d, or what is bought beyond it is lost",
                          prop, kSoldStack);
}

// --- Prices that are crossed out

// What a product holds. Coins and boosters count as the gems that they cost.
enum Ware { kGems, kCoupons, kBadges, kWares };
using Amounts = std::array<double, kWares>;
using Packs = std::map<double, double>;  // prices by amounts

// Adds to what is held already, so that several rewards can be summed for one product. At 100
// coins per gem, 50 gems and 2000 coins count as 70 gems; a rate of 1 counts coins as gems.
void AddReward(const Content& content, int reward, double coins_per_gem, Amounts& held) {
    held[kGems] +=
        Yield(content, reward, "ProduceGem") + Yield(content, reward, "ProduceCoin") / coins_per_gem;
    held[kCoupons] += Yield(content, reward, "ProduceCostumeCoupon");
    const Json& row = content.Row(kRewards, reward);
    const IntList props = Content::Numbers(row["RewardPropIds"]),
                  counts = Content::Numbers(row["RewardPropNum"]);
    // Stops at the end of the shorter list, so a prop without a count adds nothing.
    for (size_t i = 0; i < std::min(props.size(), counts.size()); ++i) {
        const Json& prop = content.Row("FunctionPropTbl", props[i]);
        const Json& item = content.Row(kItems, Number(prop, "ShopItemID"));
        const int kind = Number(prop, "SubType");
        const bool is_timed = kind >= 3 && kind <= 5;  // "BuyNum" is then a time, not a count
        // Gem price of one piece: an item that costs 30 gems with a "BuyNum" of 3 gives 10, while
        // a timed one keeps its 30. The lower bound of 1 avoids a division by 0.
        const double each = Number(content.Row(kPrices, Number(item, "EconomyID")), "ConsumeGem") /
                            (is_timed ? 1. : std::max(Number(prop, "BuyNum"), 1));
        // Badges are a ware with packs of their own, so their gem price must not be added as well.
        if (props[i] == BoosterId::kChefRoadBadge)
            held[kBadges] += counts[i];
        else
            held[kGems] += each * counts[i];
    }
}

// The order of the two passes matters: the gifts must have filled at_rate before the products' own
// rewards are added. A new entry of the map starts with zeros.
std::map<int, Amounts> Holdings(const Content& content) {
    std::set<int> at_rate;
    std::map<int, Amounts> holdings;
    const double coins_per_gem = Number(content.Row("ConstantTbl", ConstantId::kCoinsPerGem), "Value");
    for (const auto& [id, row] : content.Table(kGifts))
        for (int product : Content::Numbers((*row)["GiftPurchaseIds"])) {
            if (id == kCoinOffer || Number(*row, "GiftType") == StaticGift::kCityTea) at_rate.insert(product);
            // The rewards of all days are summed, as if the buyer had collected each of them.
            if (id == kDayGot || id == kLogin)
                for (int reward : Content::Numbers((*row)["AddRewardId"]))
                    AddReward(content, reward, coins_per_gem, holdings[product]);
        }
    for (const auto& [id, row] : content.Table(kProducts))  // rows in `at_rate` state their coins in gems
        AddReward(content, Number(*row, "RewardID"), at_rate.contains(id) ? 1 : coins_per_gem, holdings[id]);
    return holdings;
}

// The least that the shop takes for `amount`: at the rate of a pack that isn't larger, or the full price of a
// larger pack, but never more than at the dearest rate.
double Cost(const Packs& packs, double amount) {
    // Take packs of 100 for 1.00 and of 500 for 4.00. For 250 they ask 2.50 and 4.00, so the
    // result is 2.50. For 50 they ask their full prices, but the dearest rate, 0.01 apiece, lowers
    // the result to 0.50.
    double least = std::numeric_limits<double>::max(), dearest = 0;
    for (const auto& [size, price] : packs) {
        least = std::min(least, price * std::max(1., amount / size));
        dearest = std::max(dearest, price / size);
    }
    // Without packs the dearest rate stays 0 and so does the result: a ware that isn't sold at a
    // plain price adds no worth.
    return std::min(least, amount * dearest);
}

// A crossed-out price must not exceed what the shop takes for the product's content. In China this price is
// computed from the discount.
void CheckOldPrices(Content& content) {
    std::map<int, Amounts> holdings = Holdings(content);
    for (const bool in_china : {false, true}) {
        const auto price = [=](const Json& row) {  // 99 cents count as a dollar
            return in_china ? Number(row, "MerrowPrice") / 100. : row["Price"].Float() + 0.01;
        };
        std::array<Packs, kWares> packs;
        // Only products of type 0 without a discount set the shop's rates; an offer would
        // otherwise lower the worth that it is measured by. A product with several wares becomes a
        // pack of each at its full price.
        for (const auto& [id, row] : content.Table(kProducts))
            for (size_t ware = 0; ware < kWares; ++ware)
                if (holdings[id][ware] > 0 && Number(*row, "Type") == 0 && Number(*row, "Discounts") == 0)
                    packs[ware][holdings[id][ware]] = price(*row);

        for (const auto& [id, row] : content.Table(kProducts)) {
            double old = (*row)["OldPrice"].Float(), worth = 0;
            if (old <= 0) continue;
            // A price of 68 at 30 percent off gives 6800 / 70 = 97.14, cut to 97.
            if (in_china) old = std::trunc(price(*row) * 100 / (100 - Number(*row, "Discounts")));
            for (size_t ware = 0; ware < kWares; ++ware) worth += Cost(packs[ware], holdings[id][ware]);
            if (old > worth + 0.001)
                content.Fault(kProducts, id, "it crosses out %s %.2f, but its content costs %.2f in the shop",
                              in_china ? "CNY" : "USD", old, worth);
        }
    }
}

// Badges that the season pass has no room for are paid in coins.
void CheckBadges(Content& content, int id, const Json& row) {
    constexpr double kLeastCoins = 200;  // per dollar; the gems for a dollar buy 400
    const Json& reward = content.Row(kRewards, Number(row, "RewardID"));
    if (Number(reward, "RewardPropIds") != BoosterId::kChefRoadBadge) return;
    // The first count goes with the first prop. 10 badges at 100 coins make 1000, enough for a
    // price of 4.99, which needs 998, but not for 5.99, which needs 1198.
    const int coins = Number(reward, "RewardPropNum") *
                      Number(content.Row("ConstantTbl", ConstantId::kCoinsPerBadge), "Value");
    if (coins < kLeastCoins * row["Price"].Float())
        content.Fault(kProducts, id, "its badges turn into only %d coins when the road is full", coins);
}

// A store's answer is also matched by parts of ids, so no id may be a part of another.
void CheckStoreIds(Content& content) {
    constexpr int kNeverAskedFor = 18;
    std::set<std::string> known;
    for (const auto& [id, row] : content.Table(kProducts)) {
        const std::string sku = (*row)["AndroidSku"].Text();
        if (id == kNeverAskedFor) content.Fault(kProducts, id, "the store is never asked about this id");
        // An id can lie within another of equal length only if both are the same, so equal lengths
        // and no duplicates are enough. The first id sets the length, and the insert comes last to
        // keep ids of other lengths out of the set.
        if (sku.empty() || (!known.empty() && sku.size() != known.begin()->size()) ||
            !known.insert(sku).second)
            content.Fault(kProducts, id, "\"AndroidSku\" must be its own, and as long as the others");
    }
}

void CheckGift(Content& content, int id, const Json& row) {
    constexpr int kPrivate = 6;
    const int kind = Number(row, "GiftType");
    const IntList purchases = Content::Numbers(row["GiftPurchaseIds"]),
                  tiers = Content::Numbers(row["StrategyID"]);
    if (kind < StaticGift::kSingle || kind > StaticGift::kPiggy || purchases.empty())
        content.Fault(kGifts, id, "it needs a \"GiftType\" from 1 to 23, and purchases");
    // The purchases are split evenly: 6 fit 3 strategies, 7 don't. The empty list is tested first,
    // as a remainder by 0 is undefined.
    if (Number(row, "Type") == 1 && (tiers.empty() || purchases.size() % tiers.size() != 0))
        content.Fault(kGifts, id, "each of its strategies needs as many purchases");
    if ((id == kDayGot || id == kLogin) && Content::Numbers(row["AddRewardId"]).size() != 7)
        content.Fault(kGifts, id, "\"AddRewardId\" needs a reward for each of seven days");
    // These three kinds need no discount; a new kind does unless it is added here.
    const bool needs_discount = kind != StaticGift::kChefRoad && kind != StaticGift::kOnceDoubleGem &&
                                kind != StaticGift::kContinueDoubleGem;
    for (int purchase : purchases) {
        const Json& product = content.Row(kProducts, purchase);
        const int discount = Number(product, "Discounts"), reward = Number(product, "RewardID");
        if (needs_discount && (discount < 1 || discount > 99))
            content.Fault(kGifts, id, "purchase %d needs \"Discounts\" from 1 to 99, or it is never offered",
                          purchase);
        if (id != kPrivate && id != kCoinOffer && Yield(content, reward, "ProduceCoin") &&
            Yield(content, reward, "ProduceGem"))
            content.Fault(kGifts, id, "purchase %d holds coins and gems, but its card shows one of them",
                          purchase);
    }
}

void CheckReward(Content& content, int id, const Json& row) {
    constexpr int kGoldChest = 416;
    const std::set<int> without_coins{1, 3, 63}, unlocking{13, 14};
    const IntList props = Content::Numbers(row["RewardPropIds"]);
    const auto is_chip = [](int prop) {
        return prop == BoosterId::kRoleChip || prop == BoosterId::kClothChip;
    };
    // True for ids outside the run from kCake to kEnergy1Hour. It goes by order, so a new prop
    // numbered into that run counts as not drawn.
    const auto is_drawn = [](int prop) { return prop < BoosterId::kCake || prop > BoosterId::kEnergy1Hour; };
    if (without_coins.contains(id) && Yield(content, id, "ProduceCoin"))
        content.Fault(kRewards, id, "its view shows no coins");
    if (std::ranges::any_of(props, is_chip) &&
        (Number(row, "ObjectId") == 0 || unlocking.contains(Number(row, "Type"))))
        content.Fault(kRewards, id,
                      "chips need an \"ObjectId\" and an ordinary \"Type\", or one of them unlocks it");
    if (id == kGoldChest && std::ranges::none_of(props, is_drawn))
        content.Fault(kRewards, id, "the gold chest needs a booster to draw");
}

// Each currency that real money buys must buy something itself.
void CheckMoneyBuysSomething(Content& content) {
    for (const char* money : {"Coin", "Gem", "CostumeCoupon"}) {
        const std::string yield = std::string("Produce") + money, cost = std::string("Consume") + money;
        const auto is_price = [&](const auto& entry) { return Number(*entry.second, cost.c_str()) > 0; };
        // One row with a cost in this money settles it for all products.
        if (std::ranges::any_of(content.Table(kPrices), is_price)) continue;
        for (const auto& [id, row] : content.Table(kProducts))
            if (Yield(content, Number(*row, "RewardID"), yield.c_str()) > 0)
                content.Fault(kProducts, id, "nothing has a \"%s\", so what it sells buys nothing",
                              cost.c_str());
    }
}

void CheckDraws(Content& content) {
    constexpr size_t kWheelSlots = 16;
    const std::string table = "ConstantTbl";
    const auto numbers = [&](int id) { return Content::Numbers(content.Row(table, id)["Value"]); };
    // The wheel is tested only if its constant exists. The weights of all tiers share one list, so
    // 3 tiers need 3 * 16 = 48.
    if (content.Has(table, ConstantId::kLotteryRewards) &&
        (numbers(ConstantId::kLotteryRewards).size() != kWheelSlots ||
         numbers(ConstantId::kLotteryTierWeights).size() !=
             kWheelSlots * numbers(ConstantId::kLotteryTierTurns).size()))
        content.Fault(table, ConstantId::kLotteryRewards,
                      "the wheel needs 16 rewards, and 16 weights for each of its tiers");
    // Each list of weights serves two lists of rewards, so a change of its length must be made in
    // both.
    for (const auto& [rewards, weights] :
         {std::pair{ConstantId::kGoldVoucherRewards, ConstantId::kGoldVoucherWeights},
          {ConstantId::kGoldVoucherRewardsOppo, ConstantId::kGoldVoucherWeights},
          {ConstantId::kSilverVoucherRewards, ConstantId::kSilverVoucherWeights},
          {ConstantId::kSilverVoucherRewardsOppo, ConstantId::kSilverVoucherWeights},
          {ConstantId::kBronzeVoucherRewards, ConstantId::kBronzeVoucherWeights},
          {ConstantId::kBronzeVoucherRewardsOppo, ConstantId::kBronzeVoucherWeights}})
        if (numbers(rewards).size() != numbers(weights).size())
            content.Fault(table, rewards, "each reward needs a weight");
    for (const int voucher :
         {BoosterId::kBronzeVoucher, BoosterId::kSilverVoucher, BoosterId::kGoldVoucher}) {
        const auto gives = [&](const auto& entry) {
            return std::ranges::count(Content::Numbers((*entry.second)["RewardPropIds"]), voucher) > 0;
        };
        if (std::ranges::none_of(content.Table(kRewards), gives))
            content.Fault("FunctionPropTbl", voucher, "no reward gives it, so nobody can redeem it");
    }
    // Equal lengths say nothing about the ids themselves, so each reward is looked up here.
    for (int id : {ConstantId::kLotteryRewards, ConstantId::kLotteryGrandPrize,
                   ConstantId::kGoldVoucherRewards, ConstantId::kSilverVoucherRewards,
                   ConstantId::kBronzeVoucherRewards, ConstantId::kGoldVoucherRewardsOppo,
                   ConstantId::kSilverVoucherRewardsOppo, ConstantId::kBronzeVoucherRewardsOppo})
        for (int reward : numbers(id))
            if (!content.Has(kRewards, reward))
                content.Fault(table, id, "it names reward %d, which there isn't", reward);
}

}  // namespace

void CheckProducts(Content& content) {
    for (const auto& [id, row] : content.Table(kProducts)) {
        CheckProduct(content, id, *row);
        CheckBadges(content, id, *row);
    }
    CheckOldPrices(content);
    CheckStoreIds(content);
    CheckMoneyBuysSomething(content);
    for (const auto& [id, row] : content.Table(kGifts)) CheckGift(content, id, *row);
    for (const auto& [id, row] : content.Table(kRewards)) CheckReward(content, id, *row);
    CheckDraws(content);
}
