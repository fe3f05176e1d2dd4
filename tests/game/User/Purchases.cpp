// Products for real money: their prices as the shop shows them, and what PurchaseList keeps of purchases.
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "engine/base/HostAnswers.h"
#include "tests/game/User/PlayerFixture.h"

namespace {

// Builds three products before each test. The product table and the purchase list are shared and
// unknown to the base fixture, so the destructor empties them itself, and it runs before the base
// class takes away the records.
class Purchases : public PlayerFixture {
protected:
    Purchases() { Products(); }
    ~Purchases() override {
        Book().Clear();
        Book().currency_code_.clear();
        StaticPurchaseTbl::SharedStaticPurchaseTbl()->Clear();
    }
    // Rebuilds the products, as a start does.
    static void Products() {
        rapidjson::Document rows;
        rows.Parse(R"([{"ID": 1, "AndroidSku": "shop.gem10", "AmazonSku": "amazon1", "Price": 0.99},
                       {"ID": 2, "AndroidSku": "gem1", "Price": 4.99, "OldPrice": 9.99, "Discounts": 30,
                        "MerrowPrice": 600, "MerrowProductId": 1023},
                       {"ID": 5, "AndroidSku": "month", "Price": 9.99, "Type": 8}])");
        StaticPurchaseTbl& table = *StaticPurchaseTbl::SharedStaticPurchaseTbl();
        // Old rows go first, and Initialize comes last because it builds the list from the table.
        // It also brings back what the records hold, so a second call of Products stands for the
        // next start.
        table.Clear();
        table.LoadTblFunc(rows, false);
        Book().Initialize();
    }
    static PurchaseList& Book() { return *PlayerLists::GetPurchaseList(); }
    // The id must be one of the loaded rows, since the result is dereferenced unchecked.
    static PurchaseInfo& Item(int id) { return *Book().GetPurchaseInfo(id); }
};

TEST_F(Purchases, PricesAreThoseOfThePlayersStore) {
    EXPECT_EQ(Item(2).GetPruchasePriceStr(), "USD 4.99");
    EXPECT_EQ(Item(2).GetPruchasePriceCents(), 499);
    EXPECT_EQ(Item(2).GetPruchaseOldPriceStr(false), "USD 9.99");
    std::string asked;
    HostCalls::Get().Register("PurchaseManager", "init", [&](const HostCalls::Arguments& all) {
        for (const Value& ids : all) asked += ids.AsText();
        return Value();
    });
    Book().CheckPurchaseInfo();
    // The host gets three lists. The products without a type are in the first and the one of type
    // 8 is in the second, each with its full store id.
    EXPECT_EQ(asked, R"([{"sku":"shop.gem10"},{"sku":"gem1"}][{"sku":"month"}][])");

    HostAnswers::Get().Answer("PurchaseManager", "checkPurchaseItemPrice", {"gem1", "5.49"});
    HostAnswers::Get().Answer("PurchaseManager", "checkPurchaseCurrencyComplete", {"EUR"});
    RunMainThreadQueue();
    // The second round runs after Products has rebuilt the list, so it shows that the store's
    // price and currency come back from the records.
    for (const char* when : {"now", "after a start"}) {
        EXPECT_EQ(Item(2).GetPruchasePriceStr(), "EUR 5.49") << when;
        // The old price follows the store's price in the same proportion as the table's prices:
        // 5.49 * 9.99 / 4.99 is about 10.99.
        EXPECT_EQ(Item(2).GetPruchaseOldPriceStr(false), "EUR 10.99") << when;
        EXPECT_EQ(Item(2).GetPruchaseDiscountStr(), "-30%") << when;
        // The currency applies to the whole list, so the table's 0.99 is shown with EUR too.
        EXPECT_EQ(Item(1).GetPruchasePriceStr(), "EUR 0.99") << when << ": the store has no price of its own";
        Products();
    }
    Item(2).SetLocalPrice(1299000, false);
    EXPECT_EQ(Item(2).GetPruchasePriceStr(), "EUR 1299000") << "no exponent";
}

TEST_F(Purchases, StoresOfChinaHavePricesOfTheirOwn) {
    ChannelInterface::SharedChannelInterface()->china_flag = true;
    // The products are built again because the flag was set after the fixture had made them. From
    // then on MerrowPrice counts, 600 being shown as 6, and the price set by the store in the next
    // line changes nothing.
    Products();
    Item(2).SetLocalPrice(5.49f, false);
    EXPECT_EQ(Item(2).GetPruchasePriceStr(), "   6");
    EXPECT_EQ(Item(2).GetPruchaseOldPriceStr(false), "8");
    EXPECT_EQ(Item(2).static_purchase()->product_id(), "1023");
    EXPECT_EQ(Book().GetCurrenyCode(), "CNY");
    EXPECT_EQ(Item(1).GetPurchasePrice(), 0) << "not sold there";
}

TEST_F(Purchases, EachStoreKnowsAProductByItsOwnId) {
    for (const auto& [channel, ids] : {std::pair{"isGooglePlayChannel", "both only"},
                                       {"isAmazonChannel", "amazon only"},
                                       {"isGlobalHuaweiChannel", " only"},
                                       {"isHXChannel", "hx only"}}) {
        // The store of the previous round would still answer yes, and two stores would then be
        // claimed at once.
        HostCalls::Get().Clear();
        SetChannel(channel);
        Load(*StaticPurchaseTbl::SharedStaticPurchaseTbl(),
             R"([{"ID": 1, "AndroidSku": "both", "AmazonSku": "amazon", "GlobalHuaweiSku": "", "HXSku": "hx"},
                 {"ID": 2, "AndroidSku": "only"}])");
        Book().Initialize();
        // Product 2 has only an AndroidSku, which serves as its id in the other stores too: on
        // Amazon the result is "amazon only".
        EXPECT_EQ(Item(1).static_purchase()->product_id() + " " + Item(2).static_purchase()->product_id(),
                  ids);
    }
}

TEST_F(Purchases, TheBookKeepsThemForTheNextStart) {
    Item(2).SetLocalPrice(5.49f, false);
    Item(2).SavePurchaseRecordInfos("t1");
    Item(2).SavePurchaseRecordInfos("t2");
    Item(5).SavePurchaseRecordInfos("t3");
    Book().PushToFinishTransctionInfos("t1", "gem1");
    const int64_t now = Clock::Get().Seconds();
    Book().Clear();
    // The emptied list must not overwrite the records, or the purchases expected below would be
    // lost.
    Book().SavePurchaseInfos();  // the game saves all its lists, even emptied ones
    EXPECT_TRUE(Book().IsExistFinishTranscationInfo("t1")) << "the store asks before the game starts";
    Products();
    // The fields begin with the store's price, the sum paid and the number of purchases. The sum
    // uses the table's price, 2 * 4.99 = 9.98, not the store's 5.49. Product 5 adds 9.99 but keeps
    // a count of 0, so HadPurchased is false for it although it makes the player a month VIP.
    EXPECT_EQ(Records().GetStringRecord(41), "[{0,0,0,0,0};{5.49,9.98,2," + std::to_string(now) +
                                                 ",0};{0,9.99,0," + std::to_string(now) + ",0}]");
    EXPECT_TRUE(Item(2).HadPurchased());
    EXPECT_FALSE(Item(5).HadPurchased());
    EXPECT_TRUE(Book().IsMonthVip());
    EXPECT_EQ(Book().EarliestPurchaseTime(), now);
    // This is 9.98 for product 2 plus 9.99 for product 5.
    EXPECT_FLOAT_EQ(Book().TotalPurchaseSum(), 19.97f);
    EXPECT_TRUE(Book().IsExistFinishTranscationInfo("t1"));
    EXPECT_FALSE(Book().IsExistFinishTranscationInfo("t2"));
    Book().Clear();
    // The list has just been emptied, so t1 has to be fetched from the record before t2 is added;
    // otherwise the record would hold t2 alone.
    Book().PushToFinishTransctionInfos("t2", "gem1");
    EXPECT_EQ(Records().GetStringRecord(119), "[{t1,gem1};{t2,gem1}]");
    Products();
    Item(5).UnSubPurchase();
    EXPECT_FALSE(Book().haveVaildSubPurchase());
}

TEST_F(Purchases, WhatTheStoreStartedIsHandedOutOnce) {
    std::vector<std::string> finished;
    HostCalls::Get().Register("PurchaseManager", "consumeAsync", [&](const HostCalls::Arguments& all) {
        finished.push_back(all[0].AsText());
        return Value();
    });
    Book().AddStorPromotePurchaseID("unknown", "t1");
    Book().AddStorPromotePurchaseID("gem1", "t2");
    Book().AddStorPromotePurchaseID("month", "t2");
    EXPECT_EQ(Book().GetStorPromotePurchaseIdsSize(), 2);
    EXPECT_EQ(Book().GetStorPromotePurchaseTranscationId(), "t2");
    EXPECT_EQ(Book().GetStorePromotePurchaseInfo("t2"), &Item(2));
    // One removal takes away everything under this transaction. It also tells the store once
    // through consumeAsync and notes t2 as finished, so the second call finds nothing and sends
    // nothing.
    EXPECT_TRUE(Book().RemoveStorePromotePurchaseInfo("t2"));
    EXPECT_FALSE(Book().RemoveStorePromotePurchaseInfo("t2"));
    EXPECT_EQ(finished, std::vector<std::string>{"t2"});
    EXPECT_TRUE(Book().IsExistFinishTranscationInfo("t2"));
    EXPECT_EQ(Book().GetStorPromotePurchaseTranscationId(), "");
}

TEST_F(Purchases, AStoresIdMeansTheProductOfThatName) {
    // Product 1 is "shop.gem10", which also contains "gem1". A plain search for the text in table
    // order would return it, so the name has to match up to its end.
    EXPECT_EQ(Book().GetPurchaseInfoForSku("gem1"), &Item(2)) << "though gem10 comes first";
    // The part before the dot may be missing: "gem10" finds "shop.gem10".
    EXPECT_EQ(Book().GetPurchaseInfoForSku("gem10"), &Item(1));
    EXPECT_EQ(Book().GetPurchaseInfoForSku("nothing"), nullptr);
}

}  // namespace
