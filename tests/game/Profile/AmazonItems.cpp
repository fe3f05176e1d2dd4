/*
 * Taps twice on an exchange that the player can pay only once, and checks that the second fails
 * when its answer comes. The test loads small tables, builds the item list from them, and runs
 * frames until both answers have arrived.
 */
#include "Implementary/Data/Dynamic/System/Offer/AmazonItemList.h"
#include "Implementary/Data/Dynamic/System/Offer/MysticShopInfo.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Static/System/MysticShopTbl.h"
#include "Implementary/Data/Static/System/StaticAmazonShopTbl.h"
#include "tests/MainThread.h"
#include "tests/game/WholeGame.h"

namespace {

class AmazonItems : public WholeGame {
protected:
    // The table is shared and outlives the test, so its row must not reach the next one.
    ~AmazonItems() override { StaticAmazonShopTbl::SharedStaticAmazonShopTbl()->Clear(); }
};

TEST_F(AmazonItems, AnExchangeWhoseTokensAreGoneByItsAnswerFails) {
    Clock::Get().Fix("2026-12-26 10:00:00");
    ASSERT_TRUE(StartToMap());
    rapidjson::Document rows;
    rows.Parse(R"([{"ID":205,"OwnNumLimit":5,"Cost":10,"CampaignID":"mugs"}])");
    StaticAmazonShopTbl::SharedStaticAmazonShopTbl()->LoadTblFunc(rows, false);
    rows.Parse(R"([{"ID":1,"Type":1,"Date":"0|6","ActiveDuration":86400,"LifeDuration":86400}])");
    MysticShopTbl::SharedMysticShopTbl()->LoadTblFunc(rows, false);
    PlayerLists::GetAmazonItemList()->Initialize();
    MysticShopInfo& shop = MysticShopNow();
    ASSERT_TRUE(shop.CheckLife() && shop.ProductToken(15, 1));

    AmazonItemInfo& mug = *PlayerLists::GetAmazonItemList()->amazon_item(205);
    std::vector<bool> answers;
    // With 15 tokens both taps are accepted, since nothing is taken before an answer. The first
    // answer takes 10, and the remaining 5 do not pay for the second.
    for (int taps = 0; taps < 2; ++taps)
        ASSERT_TRUE(mug.Exchange([&](bool success, const std::string&) { answers.push_back(success); }));
    WorkUntil([&] { return answers.size() == 2; }, [this] { runner->Frame(); });

    EXPECT_EQ(answers, (std::vector{true, false}));
    EXPECT_EQ(shop.tokens(), 5);
    EXPECT_EQ(mug.GetOwnStr(), "1/5");
    EXPECT_TRUE(AmazonItemList::CanShowRewardMessage());
}

}  // namespace
