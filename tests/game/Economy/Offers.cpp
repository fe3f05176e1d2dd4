/*
 * Checks the offers that sell or hand out things over time: gift packs with a bonus, the seven day
 * offer, the mystic shop, the lottery wheel and the voucher machines. The tests replace table
 * rows, fix or advance the clock and script the random draws, so that each expected number can be
 * worked out by hand. Where a list is initialized again or the game restarted, the state has to
 * come back from its record. Times are in seconds.
 */
#include <set>
#include <utility>

#include "Core/Ids.h"
#include "Core/Names/BoosterIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Player/RoleClothInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Offer/CouponItemInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Offer/LotteryList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/PokeBallList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "tests/game/Economy/EconomyFixture.h"

namespace {

constexpr int kDay = 24 * 3600;

class Offers : public EconomyFixture {
protected:
    // A missing purchase becomes 0, so an expectation fails with a readable number where a null
    // pointer would crash.
    static int Id(const PurchaseInfo* purchase) { return purchase ? purchase->static_purchase()->id() : 0; }

    // The rows must be in place before Initialize, which picks the open shop from them. Row 1
    // lives three days (259200) but takes tokens for just the first two (172800); the mystic shop
    // tests work with that gap.
    static void OpenCouponShop() {
        SetRows(*MysticShopTbl::SharedMysticShopTbl(), R"([
            {"ID": 1, "Type": 1, "DateType": 1, "Date": "1|6", "LifeDuration": 259200, "ActiveDuration": 172800, "ItemIds": "{1,2}"},
            {"ID": 2, "IsOpen": 1}, {"ID": 3, "IsOpen": 1}])");
        MysticShopNow().Initialize();
    }
};

TEST_F(Offers, ATierChoosesItsBlockOfPurchasesAndIsStored) {
    // The variants are set before Restart, so the purchases found afterwards prove that they were
    // saved.
    Gifts().gift(19)->SetVariant(2);
    Gifts().gift(39)->SetVariant(3);
    Gifts().gift(39)->AddPurchaseGiftID(124);
    Restart();
    EXPECT_EQ(Id(Gifts().gift(19)->GetStrategyGiftPurchase(1, 2)), 66);
    EXPECT_EQ(Id(Gifts().gift(39)->GetStrategyPurchase(1)), 121);
    // Purchase 124 of this block is already bought, so the offer falls back to 123.
    EXPECT_EQ(Id(Gifts().gift(39)->GetCanPurchaseGift()), 123) << "the best bargain that is left";
}

TEST_F(Offers, TheBonusOfAnOfferComesOnceAfterAllItsPurchases) {
    GiftInfo& courses = *Gifts().gift(5);
    courses.AddPurchaseGiftID(25);
    EXPECT_FALSE(courses.GetAddReward());
    courses.AddPurchaseGiftID(26);
    // With both packs bought there is nothing left to buy, but the offer still counts as having a
    // gift until its bonus is taken.
    EXPECT_TRUE(courses.HasGift());
    EXPECT_TRUE(courses.GetAddReward());
    EXPECT_FALSE(courses.GetAddReward());
    EXPECT_FALSE(courses.HasGift());
    EXPECT_NE(Records().GetStringRecord(RecordId::kGifts).find("{5,(25|26),0,0,0,0}"), std::string::npos);
}

TEST_F(Offers, ABonusThatWasPaidForButNeverTakenComesByMailWhenItsEventEnds) {
    GiftInfo& courses = *Gifts().gift(5);
    ActivityInfo& event = *Events().activity(3);
    const auto mails = [] { return MailManager::SharedMailManager()->GetMailNum(); };
    const int before = mails();
    courses.AddPurchaseGiftID(25);
    event.EndGifts();
    EXPECT_EQ(mails(), before) << "a pack is missing";

    // Both packs are added after the first end, so the result doesn't depend on what that end left
    // of pack 25.
    courses.AddPurchaseGiftID(25);
    courses.AddPurchaseGiftID(26);
    MailManager::SharedMailManager()->Clear();  // at a start, events are read before mails
    event.EndGifts();
    event.EndGifts();
    // EndGifts ran twice and one mail was added, so ending an event again must not send the bonus
    // a second time.
    ASSERT_EQ(mails(), before + 1);
    Restart();
    const Ref<MailInfo> mail = MailManager::SharedMailManager()->GetMailInfos().front();
    // After the restart both sides are read from the save: the mail must still carry the same
    // reward that the offer would have given.
    EXPECT_EQ(mail->GetRewardInfo(), Gifts().gift(5)->GetAddRewardInfo());
    EXPECT_TRUE(mail->HasUncollectedReward());
}

// Owning the outfit withdraws an offer that hasn't been started. One purchase from it brings the
// offer back, so that whoever has paid for a part can still buy the rest.
TEST_F(Offers, AnOutfitThatThePlayerOwnsIsSoldOnlyToWhoHasBegun) {
    for (const int id : {28, 29}) {
        GiftInfo& offer = *Gifts().gift(id);
        const int first = Id(offer.GetCanPurchaseGift());
        ASSERT_TRUE(offer.HasGift() && first != 0 && offer.GetBonusCloth());
        offer.GetBonusCloth()->SetOwned(true);
        EXPECT_FALSE(offer.HasGift());
        EXPECT_FALSE(offer.GetCanPurchaseGift());
        offer.AddPurchaseGiftID(first);
        EXPECT_TRUE(offer.HasGift());
        EXPECT_TRUE(offer.GetCanPurchaseGift());
    }
}

TEST_F(Offers, TheDailyOfferPaysSevenDaysOnceItIsBoughtAndCanThenBeBoughtAgain) {
    GiftInfo& offer = *Gifts().GetDayGotGift();
    EXPECT_FALSE(Gifts().GetDayGotGiftReward());
    EXPECT_EQ(Id(offer.GetCanPurchaseGift()), 42);
    offer.AddPurchaseGiftID(42);
    // Recording the purchase and starting the seven days are two separate steps, and the test
    // takes both.
    Gifts().StartDayGotGift();
    for (int day = 0; day < 7; ++day) {
        // The reset runs on each day of the week and must not put the offer back on sale while
        // rewards are still due. After the seventh day the same call does bring purchase 42 back.
        offer.ResetGift();
        EXPECT_FALSE(offer.GetCanPurchaseGift());
        EXPECT_TRUE(Gifts().GetDayGotGiftReward()) << day;
        EXPECT_FALSE(Gifts().GetDayGotGiftReward()) << day;
        Clock::Get().Advance(kDay);
    }
    EXPECT_FALSE(Gifts().GetDayGotGiftReward());
    offer.ResetGift();
    EXPECT_EQ(Id(offer.GetCanPurchaseGift()), 42);
}

TEST_F(Offers, ClearingForgetsEverythingAndWritesNothing) {
    OpenCouponShop();
    MysticShopNow().ProductToken(30, 1);
    Gifts().StartDayGotGift();
    // A text that the chest list wouldn't write itself shows whether saving a cleared list
    // overwrites the record of a save that has been put in its place.
    Records().SetStringRecord(RecordId::kSurpriseChests, "another save's");
    const std::string shop = Records().GetStringRecord(RecordId::kMysticShop);
    Gifts().Clear();
    MysticShopNow().Clear();
    Chests().Clear();
    Chests().SaveSurpriseChestList();
    EXPECT_FALSE(Gifts().ExistDayGotGiftReward());
    EXPECT_EQ(MysticShopNow().tokens(), 0);
    EXPECT_EQ(Records().GetStringRecord(RecordId::kSurpriseChests), "another save's");
    EXPECT_EQ(Records().GetStringRecord(RecordId::kMysticShop), shop);
}

TEST_F(Offers, TheMysticShopTakesTokensWhileItIsActiveAndResetsItsGoodsOnlyAtItsEnd) {
    Clock::Get().Fix("2026-12-26 10:00:00");
    OpenCouponShop();
    // The shop opened at midnight on Saturday the 26th, so at 10:00 there are 172800 - 36000 =
    // 136800 seconds left.
    EXPECT_EQ(MysticShopNow().GetCurMysticActiveLeftTime(), 136800);
    EXPECT_EQ(Records().GetStringRecord(RecordId::kMysticShop), "{0,2026359000000,1,0,0}");
    CouponItemInfo* candy = MysticShopNow().GetCouponItemsInfos().at(0);
    ASSERT_TRUE(MysticShopNow().ProductToken(25, 1));
    EXPECT_TRUE(candy->Exchange());
    // Filling the stock makes the next exchange fail for lack of room. The first one cost 10 of
    // the 25 tokens; the failed one must cost nothing and leave the count at 1 of 5.
    FindProp(BoosterId::kCandy)->RecoverProp(9999);
    EXPECT_FALSE(candy->Exchange()) << "no room for it";
    MysticShopNow().Initialize();
    EXPECT_EQ(std::pair(MysticShopNow().tokens(), candy->GetOwnStr()), std::pair(15, std::string("1/5")));

    Clock::Get().Advance(2 * kDay);
    EXPECT_TRUE(MysticShopNow().CheckLife());
    // 58 hours after opening, the two active days are over but the three days of life are not:
    // 259200 - 208800 = 50400. Tokens are refused from here on, while the goods keep their counts
    // until the life ends.
    EXPECT_EQ(MysticShopNow().GetCurLifeLeftTime(), 50400);
    EXPECT_FALSE(MysticShopNow().ProductToken(5, 1));
    Clock::Get().Advance(50400);
    MysticShopNow().Tick(2);
    EXPECT_FALSE(MysticShopNow().IsCurMysticAlive());
    EXPECT_EQ(candy->GetOwnStr(), "0/5");
}

TEST_F(Offers, TheMysticShopAndItsTokensComeAlongOnAFlightWestwards) {
    Clock::Get().Fix("2026-12-26 02:00:00");
    OpenCouponShop();
    ASSERT_TRUE(MysticShopNow().ProductToken(25, 1));
    // Going back eight hours puts the clock at 18:00 on the day before the opening. Neither Tick
    // nor Initialize may take that for the end of the shop and drop the 25 tokens.
    Clock::Get().Advance(-8 * 3600);  // back to the 25th; the shop opened on the 26th
    MysticShopNow().Tick(2);
    MysticShopNow().Initialize();
    EXPECT_TRUE(MysticShopNow().CanConsume(25));
    Clock::Get().Advance(8 * 3600);
    EXPECT_TRUE(MysticShopNow().CheckLife());
    EXPECT_EQ(MysticShopNow().GetCurMysticActiveLeftTime(), 2 * kDay - 2 * 3600);
    EXPECT_EQ(MysticShopNow().tokens(), 25);
}

TEST_F(Offers, MysticShopsOpenByTheirCalendarRules) {
    // With a life of two days, 50400 is what remains 34 hours after opening: 172800 - 122400. Type
    // 0 goes by weekday with 7 as Sunday, type 2 by day of the month and type 3 by month and day.
    // A shop may run on into the next month or year. On 1 December "0|31" gives 0, as November has
    // no 31st, and a date without its second part gives 0 as well.
    const struct {
        int type;
        const char *date, *now;
        int left;
    } cases[] = {{0, "0|6", "2026-12-27 10:00:00", 50400},   {0, "0|6", "2026-12-28 10:00:00", 0},
                 {0, "0|7", "2026-12-28 10:00:00", 50400},   {1, "2|6", "2026-12-26 10:00:00", 136800},
                 {1, "1|6", "2026-12-26 10:00:00", 0},       {1, "1|4", "2027-01-01 10:00:00", 50400},
                 {2, "0|15", "2026-12-14 10:00:00", 0},      {2, "0|15", "2026-12-16 10:00:00", 50400},
                 {2, "0|31", "2027-01-01 10:00:00", 50400},  {2, "0|31", "2026-12-01 10:00:00", 0},
                 {3, "12|25", "2026-12-26 10:00:00", 50400}, {3, "12", "2026-12-26 10:00:00", 0},
                 {3, "12|31", "2027-01-01 10:00:00", 50400}, {3, "1|2", "2027-01-01 10:00:00", 0}};
    // The weekly cases hold for a table of two rows. Here "2|6" opens on 2026-12-26, while "1|6"
    // does so with the three rows of OpenCouponShop.
    ASSERT_EQ(MysticShopTbl::SharedMysticShopTbl()->mystic_shop_tbl_size(), 2);
    for (const auto& [type, date, now, left] : cases) {
        rapidjson::Document json;
        json.Parse(("{\"LifeDuration\": 172800, \"DateType\": " + std::to_string(type) + ", \"Date\": \"" +
                    date + "\"}")
                       .c_str());
        MysticShop row;
        row.Read(json, "test");
        Clock::Get().Fix(now);
        EXPECT_EQ(MysticShopInfo::GetLifeLeftSecs(row), left) << type << " " << date << " " << now;
    }
}

TEST_F(Offers, TheLotteryKeepsItsFreeDrawsAndStopsOnTheSlotThatItDrew) {
    LotteryList& wheel = Lottery();
    // A negative count of free draws in the record is read as 0.
    Records().SetStringRecord(RecordId::kLottery, "{-1,7,0,,1,1}");
    wheel.Initialize();
    EXPECT_EQ(std::tuple(wheel.free_draws(), wheel.turns(), wheel.is_first_purchase()),
              std::tuple(0, 7, true));
    wheel.AddFreeLotteryData(2);
    wheel.Initialize();
    EXPECT_EQ(wheel.free_draws(), 2);

    // The first two slots weigh 10 and 6.
    Random::Get().ScriptC({9, 10, 16});
    for (int slot : {0, 1, 2}) EXPECT_EQ(wheel.DrawSlot(), slot);
    EXPECT_EQ(LotteryList::GetStepNums(3, 1), 63);
}

TEST_F(Offers, TheVoucherMachineDrawsFromEachRowAndPopsUpForEachFullTurn) {
    // The first constant lists the prizes of each row and the second their weights. Prize 2 has 3
    // of the 4 shares, hence 75 percent. Prizes 1 and 4 weigh nothing, so a turn yields 2 or 3
    // from the first row, nothing from the second and 5 from the third.
    SetRows(
        Constants(),
        R"([{"ID": 134, "Type": 1, "Value": "[{1,2,3}.{4}.{5}]"}, {"ID": 135, "Type": 1, "Value": "[{0,3,1}.{0}.{7}]"}])");
    PokeBallList& machines = *PlayerLists::GetPokeBallList();
    machines.Initialize();
    EXPECT_EQ(machines.GetRewardProbability(0, 0, 1), 75);
    std::set<std::vector<int>> turns;
    // At one chance in four per turn, 200 turns practically never miss prize 3.
    for (int turn = 0; turn < 200; ++turn) turns.insert(machines.RandomVoucherReward(0));
    EXPECT_EQ(turns, (std::set<std::vector<int>>{{2, 5}, {3, 5}}));

    // The vouchers added run to 99, 100, 199 and 200, so a pop is due at each full hundred.
    // SetPopped clears it until the next hundred is reached.
    for (const auto& [added, pops] : {std::pair{99, false}, {1, true}, {99, false}, {1, true}}) {
        PokeBallList::GetVoucher(0)->AddProp(added);
        EXPECT_EQ(machines.WantsToPop(), pops);
        machines.SetPopped();
    }
}

}  // namespace
