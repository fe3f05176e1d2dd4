// The wallet: the player's coins, gems, crystals and costume coupons, and the economy table's prices and
// yields.
//
// Each city has coins of its own. The wallet holds those of the city shown, which stores every new balance.
//
// A change is on disk when its call returns, all its amounts or none. To sell something, open a
// Settings::Batch around payment and delivery: if the game is killed, both have happened or neither.
#pragma once

#include <functional>
#include <string>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class MapInfo;

class EconomyList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    void Reset() {}  // a play that ends leaves the wallet as it is

    // --- Balances
    int coin() { return Held().coins; }
    int gem() { return Held().gems; }
    int crystal() { return Held().crystals; }
    int costume_coupon() { return Held().costume_coupons; }
    bool IsUserCoinFull() { return IsFull(kWealthCoin); }
    bool IsUserGemFull() { return IsFull(kWealthGem); }
    bool IsUserCrystalFull() { return IsFull(kWealthCrystal); }
    bool IsUserCoinLow() { return coin() < 3000; }
    bool IsUserGemLow() { return gem() < 20; }
    int GetCurUserCoinTrack();  // the bracket of the balance, for reports
    int GetCurUserGemTrack();

    // --- Records
    void ReadRecordUserEconomy();
    void SaveRecordUserEconomy(bool at_once);
    static int GetRecordUserEconomy(EWealthType wealth);  // the stored balance
    static bool CheckUserGemNeedDiscover(int gems);       // true: `gems` differs from the stored balance
    static int GetUserCoinDefault();                      // the coins that each city starts with

    // --- Prices and yields; null or 0 for an id that the table lacks
    EconomyInfo* GetEconomyInfo(EGameEconomyId id) const { return prices_.Find(id); }
    EconomyInfo* GetEconomyInfoForIndex(int index) const;
    WealthPackage GetEconomyConsumePackage(EGameEconomyId id) const;  // without costume coupons
    WealthPackage GetEconomyProducePackage(EGameEconomyId id) const;
    float coins_per_gem() const { return coins_per_gem_; }

    // --- Costs in coins, with gems for the coins that are missing
    bool CanCoinCost(int cost) { return !IsCoinCostLess(cost) || gem() >= GetCoinLessGemCost(cost); }
    bool IsCoinCostLess(int cost) { return coin() < cost; }
    bool IsCoinCostLessGemLess(int cost) { return !CanCoinCost(cost); }
    int GetCoinLessGemCost(int cost);  // 0: the coins suffice
    int GetCoinLessCoinCost(int cost) { return IsCoinCostLess(cost) ? coin() : 0; }
    // How many coins and how many gems to take.
    int CoinCost(int cost) { return IsCoinCostLess(cost) ? coin() : cost; }
    int GemCost(int cost) { return GetCoinLessGemCost(cost); }

    // --- Grants, up to what the wallet and a city's store can hold
    WealthPackage EconomyProduce(EGameEconomyId id);  // returns what was added
    // `to_city_store`: coins of a city that isn't shown go to that city; false: they go to the city shown.
    // `is_paid`: the player has paid for it, so there is no limit.
    void EconomyForceProduce(const WealthPackage& grant, bool to_city_store, bool is_paid = false);

    // --- Payments. False: the balance is too low, and nothing was taken. `taken` gets the amounts, negative.
    bool EconomyConsume(EGameEconomyId id, WealthPackage& taken);
    bool EconomyConsumeForCoin(EGameEconomyId id, int count, WealthPackage& taken);
    bool EconomyConsumeForGem(EGameEconomyId id, int count, WealthPackage& taken);
    bool EconomyConsumeForCrystal(EGameEconomyId id, int count, WealthPackage& taken);
    bool EconomyConsumeFoCostumeCoupon(EGameEconomyId id, int count, WealthPackage& taken);
    // Takes only the coins and gems of `cost`.
    bool EconomyForceConsume(const WealthPackage& cost, bool at_once);
    void EconomyForceConsumeWithoutCheck(const WealthPackage& cost, bool at_once);  // takes up to the balance

    // --- Plain changes, without limits
    void AddCoin(int coins);
    void AddGem(int gems);
    void RecoverCoin(int coins);  // the caller stores them in the city
    void RecoverGem(int gems);
    void ResetUserCoin();
    void ResetUserGem();
    void ResetUserCrystal();

    // --- The city shown
    void UpdateUserCoin(int coins, std::function<void(int)> on_change);
    void HandleUserCoinChangeFunc();

    // --- Gems for watching an ad (depending on the gems held), and gems of a gift (on the city shown)
    int GetFreeGemsRewardMin();
    int GetFreeGemsRewardMax();
    std::string GetFreeGemsRewardStr();
    int GetFreeGiftGemsRewardMin() const;
    int GetFreeGiftGemsRewardMax() const;

    // --- Reports to the growth engine, which defines sources and contexts. Grants and payments don't report
    // by themselves.
    static void CollectCoinProductFeature(int source, int coins, int context1, int context2);
    static void CollectCoinConsumeFeature(int source, int coins, int = 0);
    static void CollectGemProductFeature(int source, int gems, int context1, int context2);
    // With `source` -1, the gems are only counted for the chapter, and not reported.
    static void CollectGemConsumeFeature(int source, int gems, int = 0);
    // `kind`: 0 role, 1 clothes, 2 head, 3 head frame.
    static void CollectSpecialRewardFeature(int kind, int item, int count, int source, int value);

private:
    WealthPackage& Held();  // reads the balances first, and enters the city shown, if needed
    bool IsFull(EWealthType wealth);
    int Add(EWealthType wealth, int amount, bool is_paid);
    int AddCoins(int coins, MapInfo* city, bool to_city_store, bool is_paid);
    WealthPackage Produce(const WealthPackage& grant, MapInfo* city, bool to_city_store, bool is_paid);
    bool Covers(const WealthPackage& cost);
    void Take(const WealthPackage& cost, bool at_once, WealthPackage& taken);
    bool ConsumeFor(EWealthType wealth, EGameEconomyId id, int count, WealthPackage& taken);
    void SetCoin(int coins);
    int FreeGems(size_t column);

    IdMap<EconomyInfo> prices_;
    float coins_per_gem_ = 1;
    bool is_initialized_ = false;

    WealthPackage held_;
    bool is_read_ = false;                     // false: the balances aren't read from the current save yet
    std::function<void(int)> on_coin_change_;  // gets the city's new balance; null: no city entered yet
};
