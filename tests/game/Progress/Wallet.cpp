// The player's money: limits, the cities' coins, payments, and what other saves and killed games do to it.
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"

#include <filesystem>
#include <limits>

#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "tests/game/Progress/Playthrough.h"

namespace {

// Moves money in and out of the wallet and checks that wallet, shown city and records agree. The
// wallet's coins are those of the shown city, so GoMap() changes them, and a change of coins is
// passed on to that city. Grants may go to another city instead, by default to the last open one.
// Gems, crystals and coupons belong to the player. After a restart the cities have to be built
// before the wallet, which takes its coins from them.
constexpr int kMostCoins = 99'999'999, kMostGems = 999'999;

// City 1 is shown, and city 2 is the last open one. Price 1 costs 100 coins and yields 50, price 2 costs 5
// gems, price 3 costs 40 coins and 3 gems, and price 4 costs nothing.
class Wallet : public Playthrough {
protected:
    static constexpr ERecordId kCoin = 6, kGem = 7, kCrystal = 8, kCoupon = 137;

    Wallet() {
        RecordTbl::SharedRecordTbl()->Clear();
        Read(*RecordTbl::SharedRecordTbl(),
             R"([{"ID":6,"Name":"coin","Type":1},{"ID":7,"Name":"gem","Type":1},
                 {"ID":8,"Name":"crystal","Type":1},{"ID":137,"Name":"coupon","Type":1},
                 {"ID":21,"Name":"chapters","Type":3},{"ID":22,"Name":"levels","Type":3},
                 {"ID":28,"Name":"maps","Type":3}])");
        Read(*StaticEconomyTbl::SharedStaticEconomyTbl(),
             R"([{"ID":1,"ConsumeCoin":100,"ProduceCoin":50,"Type":7},{"ID":2,"ConsumeGem":5},
                 {"ID":3,"ConsumeCoin":40,"ConsumeGem":3},{"ID":4,"ProduceGem":7}])");
        Constants(R"([{"ID":8,"Type":0,"Value":8}])");
        // The order matters: Start() rebuilds the cities and would undo the opening of city 2, and
        // the wallet is initialized once city 1 is shown.
        Start();
        Map(2).is_open = true;
        PlayerLists::GetMapList()->GoMap(1);
        Money().Initialize();
    }
    ~Wallet() override { StaticEconomyTbl::SharedStaticEconomyTbl()->Clear(); }

    static EconomyList& Money() { return *PlayerLists::GetEconomyList(); }
    // AddCoin takes a difference and also reaches the shown city, while RecoverGem sets the number
    // itself.
    static void Have(int coins, int gems) {
        Money().AddCoin(coins - Money().coin());
        Money().RecoverGem(gems);
    }
    WealthPackage taken;
};

TEST_F(Wallet, GrantsFillItUpAndNeverTakeAnythingAway) {
    // Grants go to the last open city. Showing that one makes coin() and the room for the grant
    // refer to the same city.
    PlayerLists::GetMapList()->GoMap(2);
    Have(kMostCoins - 19, kMostGems - 199);
    EXPECT_EQ(Money().EconomyProduce(1).coins, 19);
    Money().EconomyForceProduce({.gems = 500, .crystals = 500, .costume_coupons = 10'000'000}, false);
    EXPECT_EQ(Money().coin(), kMostCoins);
    EXPECT_EQ(Money().gem(), kMostGems);
    EXPECT_EQ(Money().crystal(), 500);
    EXPECT_EQ(Money().costume_coupon(), 9'999'999);

    Money().EconomyForceProduce({.gems = 60}, false, true);
    EXPECT_EQ(Money().gem(), kMostGems + 60) << "it was paid for";
    Money().AddCoin(1000);  // has no limit
    // Added to gems already held, this would overflow an int, so the sum stops at the greatest
    // one.
    Money().AddGem(std::numeric_limits<int>::max());
    // Both amounts are above their limits now. Filling up to a limit must not cut them down to it,
    // and negative grants must not take anything, not even the one whose negation doesn't fit an
    // int.
    for (int amount : {7, -7, std::numeric_limits<int>::min()})
        Money().EconomyForceProduce({.coins = amount, .gems = amount}, false);
    EXPECT_EQ(Money().coin(), kMostCoins + 1000);
    EXPECT_EQ(Money().gem(), std::numeric_limits<int>::max());
}

TEST_F(Wallet, CoinsGoToTheirCity) {
    // Without to_city_store, the coins go to the shown city 1, whatever map_id says. With it they
    // go to the city named, and to the last open one if that is 0 or unknown.
    const std::vector<std::tuple<int, bool, int, int>> grants{
        // map_id, to_city_store, then the coins of cities 1 and 2
        {1, true, 110, 100},
        {2, true, 100, 110},
        {2, false, 110, 100},
        {0, true, 100, 110},
        {9, true, 100, 110}};
    for (const auto& [city, to_store, first, second] : grants) {
        for (int id : {1, 2}) Map(id).coin = 100;
        // The wallet has its own copy of the coins. Going to the city again replaces what the last
        // round left in it.
        PlayerLists::GetMapList()->GoMap(1);
        Money().EconomyForceProduce({.map_id = city, .coins = 10}, to_store);
        EXPECT_EQ(Money().coin(), first) << city << to_store;
        EXPECT_EQ(Map(1).coin, first) << city << to_store;
        EXPECT_EQ(Map(2).coin, second) << city << to_store;
    }
    // City 1 is shown, but city 2 gets the grant: of 50 coins 20 fit, and the result tells what
    // was really given.
    Map(2).coin = kMostCoins - 20;
    EXPECT_EQ(Money().EconomyProduce(1).coins, 20);
    EXPECT_EQ(Map(2).coin, kMostCoins);
}

TEST_F(Wallet, PaymentsTakeAllOrNothing) {
    constexpr int kHuge = 1 << 30;  // 100 coins times this number overflow an int to 0
    const auto coins = [&](int id, int n) { return Money().EconomyConsumeForCoin(id, n, taken); };
    const auto gems = [&](int id, int n) { return Money().EconomyConsumeForGem(id, n, taken); };
    const auto all = [&](int id, int) { return Money().EconomyConsume(id, taken); };
    // Here the two numbers are coins and gems, not a price and a count as in the lambdas above.
    const auto force = [&](int c, int g) {
        return Money().EconomyForceConsume({.coins = c, .gems = g}, false);
    };
    struct Case {
        const char* what;
        std::function<bool(int, int)> pay;
        int a, b;
        bool pays;
        int coins, gems;  // left of 300 and 2
    };
    // A price without coins can be paid in coins, but one without gems can't be paid in gems.
    // Price 3 needs 3 gems, so with 2 its 40 coins stay, too. A negative package counts as paid
    // and must not add money. An overflow to 0 would look like a free price.
    for (const Case& each : std::initializer_list<Case>{{"all coins", coins, 1, 3, true, 0, 2},
                                                        {"too many", coins, 1, 4, false, 300, 2},
                                                        {"overflow", coins, 1, kHuge, false, 300, 2},
                                                        {"negative", coins, 1, -3, false, 300, 2},
                                                        {"no such price", coins, 9, 1, false, 300, 2},
                                                        {"free of coins", coins, 4, 1, true, 300, 2},
                                                        {"free of gems", gems, 4, 1, false, 300, 2},
                                                        {"both, one short", all, 3, 0, false, 300, 2},
                                                        {"one of two", all, 1, 0, true, 200, 2},
                                                        {"package", force, 300, 2, true, 0, 0},
                                                        {"package, short", force, 1, 3, false, 300, 2},
                                                        {"negative package", force, -5, -5, true, 300, 2}}) {
        Have(300, 2);
        EXPECT_EQ(each.pay(each.a, each.b), each.pays) << each.what;
        EXPECT_EQ(Money().coin(), each.coins) << each.what;
        EXPECT_EQ(Money().gem(), each.gems) << each.what;
        EXPECT_EQ(Map(1).coin, each.coins) << each.what;
    }
    Have(300, 2);
    // The cases above have written to it. A refused payment leaves it alone, and a payment enters
    // its coins as a negative number.
    taken = {};
    EXPECT_FALSE(coins(1, 4));
    EXPECT_EQ(taken.coins, 0);
    EXPECT_TRUE(coins(1, 3));
    EXPECT_EQ(taken.coins, -300);
    // Takes 5 of the 2 gems left and stops at 0 instead of going into debt.
    Money().EconomyForceConsumeWithoutCheck({.gems = 5}, true);
    EXPECT_EQ(Money().gem(), 0);
}

TEST_F(Wallet, GemsMakeUpForMissingCoins) {
    Have(100, 3);
    // A gem stands for 8 missing coins, rounded up: for 117, 17 are missing, which makes 3 gems.
    // For 125 it takes 4, and only 3 are held. The coins held are spent in full, hence 100 each
    // time.
    for (const auto& [cost, gems, can] : std::initializer_list<std::tuple<int, int, bool>>{
             {100, 0, true},
             {101, 1, true},
             {108, 1, true},
             {117, 3, true},
             {125, 4, false},
             {std::numeric_limits<int>::max(), 268435444, false}}) {
        EXPECT_EQ(Money().GemCost(cost), gems) << cost;
        EXPECT_EQ(Money().CoinCost(cost), 100) << cost;
        EXPECT_EQ(Money().CanCoinCost(cost), can) << cost;
    }
}

TEST_F(Wallet, FreeGemsGoByTheGemsHeld) {
    Constants(R"([{"ID":109,"Type":1,"Value":"[{0,50,5,10}.{50,100,3,6}]"}])");
    // The upper bound of a range is excluded, so 50 belongs to the second one. Above the last
    // range, that one still applies.
    for (const auto& [gems, text] :
         std::initializer_list<std::pair<int, const char*>>{{30, "5~10"}, {50, "3~6"}, {5000, "3~6"}}) {
        Money().RecoverGem(gems);
        EXPECT_EQ(Money().GetFreeGemsRewardStr(), text) << gems;
    }
}

// `stored` reads what a game killed at that moment would leave on disk.
TEST_F(Wallet, AChangeIsStoredAsOne) {
    const std::string folder = world_.Folder();
    const auto stored = [&] {
        const std::string copy = folder + "/copy";
        std::filesystem::remove_all(copy);
        std::filesystem::create_directory(copy);
        // Opens a copy, so that looking doesn't disturb the file in use. The prefix also takes
        // files that lie beside it under a longer name, and leaves out the copy folder.
        for (const auto& file : std::filesystem::directory_iterator(folder))
            if (file.path().filename().string().starts_with("settings"))
                std::filesystem::copy(file, copy + "/" + file.path().filename().string());
        Settings disk;
        disk.Open(copy + "/settings");
        return std::tuple(disk.GetText("maps"), disk.GetInt("coin"), disk.GetInt("gem"));
    };
    Have(300, 20);
    const auto before = stored();
    EXPECT_EQ(std::get<2>(before), 20);
    int looks = 0;
    Money().UpdateUserCoin(300, [&](int coins) {
        Map(1).ForceSetMapCoin(coins);
        // In the middle of the payment the city already has its new coins, but the disk must still
        // show the old state of city, coins and gems together.
        EXPECT_EQ(stored(), before);
        ++looks;
    });
    Money().EconomyForceConsume({.coins = 100, .gems = 5}, false);
    EXPECT_EQ(looks, 1);
    const auto& [cities, coins, gems] = stored();
    EXPECT_EQ(cities, Stored(kMaps));
    EXPECT_NE(cities, std::get<0>(before));
    EXPECT_EQ(coins, 200);
    EXPECT_EQ(gems, 15);
}

TEST_F(Wallet, AnotherSaveThatComesInKeepsItsMoney) {
    Have(5000, 50);
    Store(kMaps, "[{1,0,0,,1,70,0}]");
    Records().SetIntRecord(kGem, 3);
    for (RuntimeList* list : Lists()) list->Clear();
    Money().Clear();

    // The emptied wallet must not write its zeros over the records that came in. AddGem then has
    // to count from the record, 3 + 1, and not from the 50 of before.
    Money().SaveRecordUserEconomy(true);  // the game saves all its lists, even emptied ones
    Money().AddGem(1);                    // before the game has started again
    EXPECT_EQ(Records().GetIntRecord(kGem), 4);
    Start();
    Money().Initialize();
    Money().AddCoin(1);
    EXPECT_EQ(Money().coin(), 71);
    EXPECT_EQ(Map(1).coin, 71);
    EXPECT_EQ(Money().gem(), 4);
}

TEST_F(Wallet, NoCityGetsTheCoinsOfAnother) {
    Have(5000, 0);
    PlayerLists::GetMapList()->GoMap(2);  // the wallet's record still has the coins of city 1
    Money().ReadRecordUserEconomy();      // as when a lost save comes back
    Money().AddCoin(1);
    // City 2 had 100 coins of its own. The 5000 in the record belong to city 1 and must not follow
    // the player.
    EXPECT_EQ(Map(2).coin, 101);

    // The player hasn't gone to any city yet: the one that they have reached is shown.
    Start();
    Map(2).is_open = false;
    Money().ReadRecordUserEconomy();
    EXPECT_EQ(Money().coin(), 5000);
    // With city 2 open again, it is the one reached. The grant still finds city 1, and the single
    // coin goes to city 2, from 101 to 102.
    Map(1).keys = Map(1).GetAllKeysNum();
    Map(2).is_open = true;
    Money().EconomyForceProduce({.map_id = 1, .coins = 5}, true);
    Money().AddCoin(1);
    EXPECT_EQ(Map(1).coin, 5005);
    EXPECT_EQ(Map(2).coin, 102);
}

TEST_F(Wallet, DebtsAreForgivenExceptToDevelopers) {
    for (bool is_dev : {true, false}) {
        UserInfo::SharedUserInfo()->is_dev_ = is_dev;
        for (ERecordId id : {kCoin, kGem, kCrystal, kCoupon}) Records().SetIntRecord(id, -7);
        Money().ReadRecordUserEconomy();
        // Coins and gems may stay negative for a developer, but crystals and coupons are reset for
        // everyone.
        for (ERecordId id : {kCoin, kGem}) EXPECT_EQ(Records().GetIntRecord(id), is_dev ? -7 : 0) << id;
        for (ERecordId id : {kCrystal, kCoupon}) EXPECT_EQ(Records().GetIntRecord(id), 0) << id;
    }
}

}  // namespace
