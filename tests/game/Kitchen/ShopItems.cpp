// Shop items: how they are unlocked, how many the player can hold, and what the records keep.
#include "Implementary/Data/Static/Core/StaticShopTbl.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "tests/game/Kitchen/StarterKitchen.h"

namespace {

// Checks shop items from purchase to record. An item is either unlocked, which kUnlocked keeps as
// a list of ids, or held in a stack, which kStacks keeps as pairs of id and count. The fixture
// replaces the shop and price tables before it starts the lists, then adds 100 gems to the 100
// coins. Tests change the lists and look at both the wallet and the stored text, often after
// another Start.
constexpr ERecordId kUnlocked = 15, kStacks = 16;

// Items 1 to 6 cost 10 coins or gems. The player can hold at most 3 of item 5.
class ShopItems : public StarterKitchen {
protected:
    ShopItems() {
        Read(*StaticShopTbl::SharedStaticShopTbl(),
             R"([{"ID":1,"UnlockType":1,"LimitType":1,"EconomyID":1},
                 {"ID":2,"UnlockType":2,"LimitType":1,"EconomyID":1},
                 {"ID":3,"UnlockType":3,"LimitType":1,"EconomyID":1},
                 {"ID":4,"UnlockType":1,"LimitType":2,"EconomyID":2},
                 {"ID":5,"UnlockType":2,"LimitType":1,"EconomyID":1,"ObjectOverlap":3,"ObjectType":23},
                 {"ID":6,"UnlockType":1,"LimitType":3,"EconomyID":2},
                 {"ID":7,"UnlockType":9,"LimitType":1},
                 {"ID":21023,"UnlockType":1,"LimitType":1,"ObjectOverlap":3}])");
        Read(*StaticEconomyTbl::SharedStaticEconomyTbl(),
             R"([{"ID":1,"ConsumeCoin":10,"ConsumeGem":10},{"ID":2,"ConsumeCoin":10}])");
        Start();
        Wallet().AddGem(100);
    }
};

TEST_F(ShopItems, AreUnlockedAsTheirRowsSay) {
    // UnlockType 1 takes coins, 2 takes gems, 3 is refused, and 7 has no price and costs nothing.
    // With LimitType 1 the item stays unlocked, with 2 until the next start, and with 3 it is paid
    // for but stays locked. Coins and gems are running balances, so the order of the cases
    // matters.
    const struct {
        int id;
        bool answer, unlocked, lasts;
        int coins, gems;
    } cases[] = {{1, true, true, true, 90, 100},   {2, true, true, true, 90, 90},
                 {3, false, false, false, 90, 90}, {4, true, true, false, 80, 90},
                 {6, true, false, false, 70, 90},  {7, true, true, true, 70, 90}};
    for (const auto& [id, answer, unlocked, lasts, coins, gems] : cases) {
        EXPECT_EQ(Items().Unlock(id, 1), answer) << id;
        EXPECT_EQ(!Items().IsLock(id), unlocked) << id;
        EXPECT_EQ(Wallet().coin(), coins) << id;
        EXPECT_EQ(Wallet().gem(), gems) << id;
    }
    EXPECT_FALSE(Items().Unlock(1, 0)) << "it is unlocked already";
    Items().Clear();
    Items().SaveRecords();  // the game saves all its lists, even emptied ones
    Start();
    for (const auto& [id, answer, unlocked, lasts, coins, gems] : cases)
        EXPECT_EQ(!Items().IsLock(id), lasts) << id;
    EXPECT_EQ(Stored(kUnlocked), "{1,2,7}");
    Items().Relock(2);
    EXPECT_EQ(Stored(kUnlocked), "{1,7}");
}

TEST_F(ShopItems, CantBeBoughtBeyondWhatOneCanHold) {
    EXPECT_TRUE(Items().UnlockForGem(5, 2, false)) << "one price for both";
    EXPECT_EQ(Wallet().gem(), 90);
    // With true each one is paid for, so 2 cost 20 gems. There is room for one more, so the
    // purchase goes through, and 2 + 2 is cut to 3.
    EXPECT_TRUE(Items().UnlockForGem(5, 2, true));
    EXPECT_EQ(Wallet().gem(), 70);
    EXPECT_EQ(Items().GetItemStack(5), 3);
    EXPECT_FALSE(Items().UnlockForGem(5, 1, true));
    EXPECT_EQ(Wallet().gem(), 70);
    EXPECT_FALSE(Items().AddStackOnly(5, 1));
    // Its row has an ObjectOverlap of 3 as well, yet all 50 are kept.
    EXPECT_TRUE(Items().AddStackOnly(21023, 50)) << "the one without a limit";
    Start();
    EXPECT_EQ(Items().shopitem_info(21023)->stack(), 50);
    EXPECT_EQ(Items().shopitem_info(5)->stack(), 3);
    Items().ConsumeStack(5, 1);
    Items().AddStackOnly(5, INT_MAX);
    EXPECT_TRUE(Items().ConsumeStack(5, 3)) << "the sum doesn't wrap round";
    EXPECT_FALSE(Items().ConsumeStack(5, 1));
    // Item 5 is used up, and an item with none left has no entry.
    EXPECT_EQ(Stored(kStacks), "[{21023,50}]");
}

TEST_F(ShopItems, AreTakenAllOrNone) {
    Items().AddStackOnly(5, 3);
    Items().AddStackOnly(21023, 1);
    ShopItemInfo *five = Items().shopitem_info(5), *other = Items().shopitem_info(21023);
    EXPECT_FALSE(Items().ConsumeItemsStack({{five, 1}, {other, 2}}));
    // The same item twice asks for 4 of 3. Either entry alone could be met, so they have to be
    // added up before anything is taken.
    EXPECT_FALSE(Items().ConsumeItemsStack({{five, 2}, {five, 2}}));
    EXPECT_EQ(five->stack(), 3);
    EXPECT_TRUE(Items().ConsumeItemsStack({{five, 1}, {other, 1}, {five, 1}}));
    EXPECT_EQ(Stored(kStacks), "[{5,1}]");
}

TEST_F(ShopItems, AnotherSaveIsOfferedWhenItHoldsMore) {
    // Items are compared one by one, not by their sum: one of item 1 outweighs five of item 2 if
    // we have no item 1.
    const struct {
        const char *ours, *theirs;
        bool holds_more;
    } cases[] = {{"[{1,5}]", "", false},        {"", "[{1,5}]", true},
                 {"[{1,5}]", "[{1,6}]", true},  {"[{1,6}.{2,1}]", "[{1,5}]", false},
                 {"[{2,5}]", "[{1,1}]", true},  {"[{1,5}]", "[{1,5}.{2,1}]", true},
                 {"[{1,5}]", "[{1,5}]", false}, {"[{1,5}.{2,1}]", "[{2,1}]", false}};
    for (const auto& [ours, theirs, holds_more] : cases) {
        // No Start follows, so our side is taken from the record and not from the list in memory.
        Store(kStacks, ours);
        EXPECT_EQ(Items().CheckItemsNeedDiscover(theirs), holds_more) << ours << " and " << theirs;
    }
}

TEST_F(ShopItems, OldSavesHoldRowsOfUnlockedItems) {
    // The first number of a row is the id; a second may follow or be absent. Today's form is a
    // plain list such as {1,2,7}.
    Store(kUnlocked, "[{1,5}.{2}]");
    Start();
    EXPECT_FALSE(Items().IsLock(1));
    EXPECT_FALSE(Items().IsLock(2));
    EXPECT_TRUE(Items().IsLock(4));
}

}  // namespace
