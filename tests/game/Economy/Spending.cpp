/*
 * Spends gems and coins through the economy manager and checks that price and good go together. A
 * test sets the wallet to a known amount, starts a purchase with two counting callbacks, and reads
 * through Outcome which of them ran. Reading also resets the counters, so each step is judged by
 * itself. Amounts are chosen around the 10 gems a player starts with, and some tests restart the
 * game to see what was really stored.
 */
#include <utility>

#include "Core/Names/BoosterIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/HeadFrameList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FunctionPropTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/Screen/GameScreen.h"
#include "host/Answers.h"
#include "tests/game/Economy/EconomyFixture.h"

namespace {

class Spending : public EconomyFixture {
protected:
    int done = 0, failed = 0;
    // Takes both counters and leaves zeros. A callback that runs twice gives 2 and so matches
    // neither kDone nor kFailed.
    std::pair<int, int> Outcome() { return {std::exchange(done, 0), std::exchange(failed, 0)}; }
    static constexpr std::pair kDone{1, 0}, kFailed{0, 1};
};

TEST_F(Spending, APriceAndItsGoodAreOneWriteAndTooFewGemsTakeNothing) {
    std::string while_giving;
    // One gem more than the player has. The giving step must not even start, so it fails the test
    // if it runs.
    EXPECT_FALSE(Economy().ForGems(
        11, -1, [] { FAIL(); }, Count(done), Count(failed)));
    EXPECT_EQ(Outcome(), kFailed);
    // Exactly the 10 gems held. The snapshot is taken in the middle of giving, and the restart
    // from it finds 10 gems: a game that dies there has not lost its price.
    EXPECT_TRUE(Economy().ForGems(
        10, -1, [&] { while_giving = Snapshot(); }, Count(done), Count(failed)));
    EXPECT_EQ(Outcome(), kDone);
    EXPECT_EQ(Wallet().gem(), 0);
    RestartFrom(while_giving);
    EXPECT_EQ(Wallet().gem(), 10);
}

TEST_F(Spending, AVideoThatCannotBeShownFailsOnceAndLeavesTheScreenFree) {
    TellHost("ads none");
    // The host has no video to show. The message has to be closed first, and then the failure must
    // have been reported exactly once and the screen must take input again.
    Economy().LevelReviveForFree(Count(done), Count(failed));
    ASSERT_TRUE(Script("tap Button_ok\nwait 1"));
    EXPECT_EQ(Outcome(), kFailed);
    EXPECT_FALSE(CurrentScreen()->IsLock());
}

TEST_F(Spending, AnUpgradeTakesItsCoinsAndOneThatIsTooDearNothing) {
    constexpr int kGrill = 301;
    const MachineInfo* grill = PlayerLists::GetMachineList()->machine_info(kGrill);
    ASSERT_TRUE(grill);
    const int cost = grill->GetNextCoinCost();
    // Empties the wallet, so that the first try cannot be paid.
    Wallet().EconomyForceConsumeWithoutCheck({.coins = 100, .gems = 10}, false);
    EXPECT_FALSE(Economy().LevelUpMachine(kGrill, Count(done), Count(failed), {}, nullptr));
    EXPECT_EQ(Outcome(), kFailed);

    // One coin above the cost. The single coin left at the end shows that exactly the cost was
    // taken.
    Wallet().EconomyForceProduce({.coins = cost + 1}, false);
    EXPECT_TRUE(Economy().LevelUpMachine(kGrill, Count(done), Count(failed), {}, nullptr));
    EXPECT_EQ(Outcome(), kDone);
    // The level and the coins are read after a restart, so both must have been stored.
    Restart();
    EXPECT_EQ(std::pair(PlayerLists::GetMachineList()->machine_info(kGrill)->level(), Wallet().coin()),
              std::pair(2, 1));
}

TEST_F(Spending, TheCakeCostsGems) {
    EXPECT_TRUE(Economy().LevelUpCake(Count(done), Count(failed)));
    EXPECT_EQ(Wallet().gem(), 0);
    // The first upgrade took the 10 gems, so the second has nothing to pay with. The outcome is
    // read once for both: one done, one failed.
    EXPECT_FALSE(Economy().LevelUpCake(Count(done), Count(failed)));
    EXPECT_EQ(Outcome(), std::pair(1, 1));
}

TEST_F(Spending, AFrameAndABoosterAreOwnedOnceTheyArePaid) {
    constexpr int kSilverFrame = 2, kItsPrice = 60;
    HeadFrameInfo* frame = HeadFrames().head_frame_infos(kSilverFrame);
    EXPECT_FALSE(Economy().BuyHeadFrame(frame, Count(done), {}));
    EXPECT_FALSE(frame->IsPurchase());
    // Makes 70 gems out of 10, so 10 remain after the frame is paid.
    Wallet().EconomyForceProduce({.gems = kItsPrice}, false);
    EXPECT_TRUE(Economy().BuyHeadFrame(frame, Count(done), Count(failed)));
    EXPECT_EQ(Outcome(), kDone);
    EXPECT_EQ(std::pair(frame->IsPurchase(), Wallet().gem()), std::pair(true, 10));

    FunctionPropInfo* candy = FindProp(BoosterId::kCandy);
    const int held = candy->GetProp();
    // Adds just the booster's price, so the wallet must return to the 10 gems it held before.
    Wallet().EconomyForceProduce({.gems = candy->GetShopItemInfo()->GetEconomyInfo()->GetConsume(kWealthGem)},
                                 false);
    EXPECT_TRUE(Economy().BuyFunctionProp(candy, Count(done), Count(failed), nullptr));
    // Gives the purchase time to play out before its callbacks and the new amount are read.
    Play(4);
    EXPECT_EQ(Outcome(), kDone);
    EXPECT_EQ(std::pair(candy->GetProp(), Wallet().gem()),
              std::pair(held + candy->function_prop()->buy_num(), 10));
}

TEST_F(Spending, AnItemThatCannotBePaidWhenThePlayerAgreesIsNotReportedAsBought) {
    constexpr EShopItemId kSilverFrame = 61002;
    // The price is taken only when the player agrees, so the outcome is read after the tap on yes.
    // With 10 gems the agreement must end in failed, without done.
    Economy().ConsumeEconomyForShop(kSilverFrame, Count(done), Count(failed));
    ASSERT_TRUE(Script("tap Button_yes\nwait 1"));
    EXPECT_EQ(Outcome(), kFailed);
    EXPECT_FALSE(Economy().ConsumeTokenForItem(kSilverFrame, 1, Count(done), Count(failed)));
    EXPECT_EQ(Outcome(), kFailed);

    // With 70 gems the same question and the same tap now lead to done, and the item is unlocked.
    Wallet().EconomyForceProduce({.gems = 60}, false);
    Economy().ConsumeEconomyForShop(kSilverFrame, Count(done), Count(failed));
    ASSERT_TRUE(Script("tap Button_yes\nwait 1"));
    EXPECT_EQ(Outcome(), kDone);
    EXPECT_TRUE(Economy().IsShopItemUnlock(kSilverFrame));
}

}  // namespace
