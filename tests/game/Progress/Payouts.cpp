// What rewards pay, and gifts that are given reward by reward.
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/Growth/RewardKTbl.h"
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"
#include "Implementary/Data/Static/System/StaticEconomyTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/EconomyShortcuts.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "tests/game/Kitchen/StarterKitchen.h"
#include "tests/game/Progress/Playthrough.h"

namespace {

// Rewards 1 to 4 pay 3 coins, 25 coins, 5 gems, and nothing. The coins may be adjusted by -20 to 20.
class Payouts : public Playthrough {
protected:
    Payouts() {
        // Replaces the short record table of Playthrough, which lacks records that payouts need,
        // such as 58 for the gifts.
        RecordTbl::SharedRecordTbl()->Load("data/record_tbl.json");
        Read(*StaticEconomyTbl::SharedStaticEconomyTbl(),
             R"([{"ID":1,"ProduceCoin":3},{"ID":2,"ProduceCoin":25},{"ID":3,"ProduceGem":5}])");
        // Reward 4 names economy 9, which has no row, so it pays nothing although it has an
        // adjustment.
        Read(*StaticRewardTbl::SharedStaticRewardTbl(),
             R"([{"ID":1,"EconomyID":1,"RewardKParams":"{-20,20}"},
                 {"ID":2,"EconomyID":2,"RewardKParams":"{-20,20}"},{"ID":3,"EconomyID":3},
                 {"ID":4,"EconomyID":9,"RewardKParams":"{5,5}"}])");
        Start();
        StartLists();
    }
    // Runs before the destructor of Playthrough, which doesn't know these three tables. The
    // handler has to go as well, because it refers to local variables of a test that has ended.
    ~Payouts() override {
        FeatureList::on_event = {};
        for (TableLoader* table : std::initializer_list<TableLoader*>{
                 StaticEconomyTbl::SharedStaticEconomyTbl(), StaticRewardTbl::SharedStaticRewardTbl(),
                 RedeemGiftTbl::SharedRedeemGiftTbl()})
            table->Clear();
    }
    // Follows Start(), so that the cities are there when the wallet is initialized.
    static void StartLists() {
        Wallet().Clear();
        Wallet().Initialize();
        Gifts().Initialize();
    }
    static RewardList& Gifts() { return *PlayerLists::GetRewardList(); }
    static const RewardInfo& Reward(int id) { return *Gifts().reward(id); }
};

TEST_F(Payouts, CoinsFollowThePlayersSegment) {
    struct Case {
        int index, range;
        std::vector<int> coins;  // of rewards 1, 2 and 4
    };
    // The range splits -20 to 20 into steps, 4 of them being 10 coins each. Index 0 gives 25 - 20
    // = 5, which is raised to the minimum of 10, and index 1 gives 25 - 10 = 15. Index 9 is held
    // at the last step, so 3 + 20 = 23 and 25 + 20 = 45. A range of 0 leaves the coins unadjusted,
    // but the minimum still holds. Reward 4 has no coins, and neither the minimum nor its
    // adjustment gives it any.
    for (const Case& each : std::initializer_list<Case>{
             {0, 4, {10, 10, 0}}, {1, 4, {10, 15, 0}}, {9, 4, {23, 45, 0}}, {3, 0, {10, 25, 0}}}) {
        rapidjson::Document row;
        row.Parse((R"({"EconomyKIndex":)" + std::to_string(each.index) + R"(,"EconomyKRange":)" +
                   std::to_string(each.range) + "}")
                      .c_str());
        const Ref<RewardK> segment = Make<RewardK>();
        segment->Read(row, "test");
        // The user info gets a plain pointer, so it is reset below before the segment goes out of
        // scope at the end of the round.
        UserInfo::SharedUserInfo()->cur_reward_k_ = segment.get();
        EXPECT_EQ(
            (std::vector{Reward(1).GetRewardCoin(), Reward(2).GetRewardCoin(), Reward(4).GetRewardCoin()}),
            each.coins)
            << each.index;
        UserInfo::SharedUserInfo()->cur_reward_k_ = nullptr;
    }
}

TEST_F(Payouts, ADoubledRewardIsReportedInHalves) {
    std::vector<std::pair<std::string, std::string>> reports;  // source and amount
    FeatureList::on_event = [&](int feature, const GrowthTexts& values) {
        EXPECT_EQ(feature, 21);
        reports.emplace_back(values.at(38), values.at(191));
    };
    const int before = Wallet().gem();
    // Reward 3 pays its 5 gems twice, and each half is reported under its own source. Reward 4
    // pays no gems and must not add a report of 0.
    for (const int reward : {3, 4})
        Economy().PayReward({.goods = Goods(&Reward(reward)),
                             .sources = {.coin = 7, .gem = 7},
                             .doubled_sources = {.coin = 8, .gem = 8},
                             .doubled = true,
                             .way = Payout::Silent});
    EXPECT_EQ(Wallet().gem(), before + 10);
    EXPECT_THAT(reports, testing::ElementsAre(std::pair("7", "5"), std::pair("8", "5")));
}

TEST_F(Payouts, ARedeemGiftGivesEachRewardOnce) {
    Read(*RedeemGiftTbl::SharedRedeemGiftTbl(), R"([{"ID":3,"Email":"a@b.c","RewardIds":"{1,2}"}])");
    EXPECT_EQ(Gifts().CheckRedeemGift(), nullptr) << "nobody's address";
    UserInfo::SharedUserInfo()->SaveUserEmail("a@b.c");
    for (int reward : {1, 2}) {
        const RedeemGift* gift = Gifts().CheckRedeemGift();
        ASSERT_TRUE(gift);
        EXPECT_EQ(Gifts().CheckRedeemGiftReward(3), Gifts().reward(reward));
        // With rewards 1 and 2, 3 - reward is the one that isn't due: 2 in the first round and 1
        // in the second. Refusing it must leave the due one available.
        EXPECT_FALSE(Gifts().FulfilRedeemGiftReward(3, 3 - reward)) << "the other one";
        EXPECT_TRUE(Gifts().FulfilRedeemGiftReward(3, reward));
        StartLists();
        Gifts().Clear();  // GetRedeemGift works also before Initialize()
        // Holds the position of the reward given last, counted from 0, and is read back from the
        // record after the restart.
        EXPECT_EQ(Gifts().GetRedeemGift(3)->last, reward - 1);
        StartLists();
    }
    EXPECT_EQ(Gifts().CheckRedeemGift(), nullptr);
    EXPECT_EQ(Gifts().CheckRedeemGiftReward(3), nullptr);
    EXPECT_FALSE(Gifts().FulfilRedeemGiftReward(3, 2));
    EXPECT_EQ(Stored(58), "[{3,1}]");
}

TEST_F(StarterKitchen, ARewardGivesThePropsThatThereAre) {
    Read(*StaticRewardTbl::SharedStaticRewardTbl(),
         R"([{"ID":1,"RewardPropIds":"{3,999,6}","RewardPropNum":"{2,1,1}"}])");
    PlayerLists::GetRewardList()->Initialize();
    const RewardInfo& reward = *PlayerLists::GetRewardList()->reward(1);
    const auto held = [](int prop) {
        return PlayerLists::GetFunctionPropList()->function_prop_info_for_id(prop)->GetProp();
    };
    std::vector<std::pair<std::string, std::string>> reports;  // source and count
    FeatureList::on_event = [&](int feature, const GrowthTexts& values) {
        if (feature == 42) reports.emplace_back(values.at(56), values.at(62));
    };
    // Prop 999 is passed over without stopping prop 6 behind it. Doubling makes 2 * 2 = 4 and 2 *
    // 1 = 2 props, and the reports list the whole first half before the second.
    Economy().PayReward({.goods = Goods(&reward),
                         .sources = {.prop = 7},
                         .doubled_sources = {.prop = 8},
                         .doubled = true,
                         .way = Payout::Silent});
    // The handler refers to a local variable here, and the destructor of Payouts doesn't run for
    // this fixture.
    FeatureList::on_event = {};
    EXPECT_EQ(held(3), 4);
    EXPECT_EQ(held(6), 2);
    EXPECT_THAT(reports, testing::ElementsAre(std::pair("7", "2"), std::pair("7", "1"), std::pair("8", "2"),
                                              std::pair("8", "1")));
}

}  // namespace
