// The test store, under the class name of the channel's store. An order stays the player's until the game
// finishes it; what can be bought only once stays for good, and a subscription until it runs out.
#include <cstdio>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "host/core/Host.h"

namespace host {

namespace {

enum StoreResult { Success, Failure, Cancel };
enum ProductType { NoAds = 6, Week, Month, Year };
constexpr int kDay = 24 * 3600;

class Store {
public:
    explicit Store(Host& host) : host_(host) {}

    void Start(const Call& call) const {
        for (const Value& list : call.arguments) {
            const Value products = ParseJson(list.AsText());
            for (const Value& product : products.AsList())
                if (const std::string price = PriceOf(product["sku"].AsText()); !price.empty())
                    call.Answer("checkPurchaseItemPrice", {product["sku"], price});
        }
        call.Answer("checkPurchaseCurrencyComplete", {Currency()});
        ReportUnfinished(call);
    }

    void ReportUnfinished(const Call& call) const {
        for (const Value& order : Orders())
            if (!order["finished"].AsBool())
                call.Answer("checkMissingPurchaseComplete",
                            {Success, order["productId"], order["purchaseToken"]});
    }

    void Offer(const Call& call) const {
        const std::string sku = call[0].AsText(), price = PriceOf(sku);
        host_.sheets.Show({.title = "Test store",
                           .icon = "icon/shopping-bags.png",
                           .text = sku + "\n" + (price.empty() ? "No price" : price + " " + Currency()),
                           .note = "This store is a stand-in. No real money moves.",
                           .choices = {{"Pay", [=, this] { Tell(call, Success, Book(sku)); }},
                                       {"Fail", [=, this] { Tell(call, Failure); }},
                                       {"Cancel", [=, this] { Tell(call, Cancel); }}}});
    }

    void Tell(const Call& call, StoreResult result, const Value& order = {}) const {
        const auto text = [&](const char* name) { return order[name].AsText(); };
        Value::List answer{result, call[0], text("purchaseToken")};
        if (IsPlayStore()) answer.push_back(text("orderId"));
        if (host_.InChina())
            answer.insert(answer.end(), {text("zeusOrderId"), text("channelOrderId"), call[1].AsText(), ""});
        call.Answer("purchaseItemComplete", answer);
    }

    Value Book(const std::string& sku) const {
        static int last = 0;  // Count starts again with each Host if no folder stores its numbers
        last = std::max(last + 1, host_.Count("orders"));
        host_.services.Set("counters", "orders", last);
        char number[16];
        // All of one length, so that no token is a part of another.
        std::snprintf(number, sizeof number, "%06d", last);
        const std::string token = std::string("token") + number, id = std::string("order") + number;
        const int type = ProductRow(sku)["Type"].AsInt();
        Value::Map order{{"productId", sku},
                         {"purchaseToken", token},
                         {"orderId", host_.InChina() ? token : id},
                         {"zeusOrderId", host_.InChina() ? id : ""},
                         {"channelOrderId", host_.InChina() ? id : ""},
                         {"productName", ""},
                         {"developerPayload", ""},
                         {"lasts", type >= NoAds && type <= Year}};
        if (type >= Week && type <= Year)
            order["until"] = Clock::Get().Seconds() + kDay * (type == Week ? 7 : type == Month ? 30 : 365);
        host_.services.Set(Ledger(), token, order);
        return order;
    }

    void Finish(const Call& call) const {
        const std::string token = call[0].AsText();
        Value::Map order = host_.services.Get(Ledger(), token).AsMap();
        const bool is_known = !order.empty();
        order["finished"] = true;
        if (is_known) host_.services.Set(Ledger(), token, order["lasts"].AsBool() ? Value(order) : Value());
        if (IsPlayStore()) call.Answer("comsumeItemComplete", {is_known ? Success : Failure, token, 0});
    }

    std::string Owned(bool subscriptions) const {
        Value::List owned;
        for (const Value& order : Orders())
            if (order["until"].IsNone() ? !subscriptions
                                        : subscriptions && order["until"].AsLong() > Clock::Get().Seconds())
                owned.push_back(order);
        return ToJson(owned);
    }

    static void Judge(const Call& call, int verdict) {
        call.Answer("verifyPurchaseUtilComplete", {verdict, call[1], call[0],
                                                   verdict == 0  ? 200
                                                   : verdict > 0 ? 400
                                                                 : 100,
                                                   verdict, ""});
    }

private:
    bool IsPlayStore() const { return host_.store == "PurchaseManager"; }
    std::string Currency() const { return host_.InChina() ? "CNY" : "USD"; }
    std::string Ledger() const { return "orders-" + host_.store; }

    Value::List Orders() const {
        Value::List orders;
        const Value ledger = host_.services.Read(Ledger());
        for (const auto& [token, order] : ledger.AsMap()) orders.push_back(order);
        return orders;
    }

    std::string PriceOf(const std::string& sku) const {
        const Value row = ProductRow(sku);
        if (row.IsNone()) return {};
        char price[32];
        std::snprintf(price, sizeof price, "%.2f",
                      host_.InChina() ? row["MerrowPrice"].AsDouble() / 100 : row["Price"].AsDouble());
        return price;
    }

    Host& host_;
};

}  // namespace

Value ProductRow(const std::string& sku) {
    static const Value rows = [] {
        Value::Map by_sku;
        const Value table = ParseJson(Files::Get().Read("data/purchase_tbl.json"));
        for (const Value& row : table.AsList())
            for (const char* column :
                 {"AndroidSku", "AmazonSku", "GlobalHuaweiSku", "HXSku", "MerrowProductId"})
                if (!row[column].IsNone()) by_sku[row[column].AsText()] = row;
        return by_sku;
    }();
    return rows[sku];
}

void AddStore(Host& host) {
    const auto store = std::make_shared<Store>(host);
    const auto offer = [store](const Call& call) { store->Offer(call); };
    const auto refuse = [store](const Call& call, int code) {
        store->Tell(call, code == Cancel ? Cancel : Failure);
    };
    const auto owned = [store](const char* entry, bool subscriptions) {
        return [=](const Call& call) { call.Answer(entry, {store->Owned(subscriptions)}); };
    };
    const auto silence = [](const Call&, int) {};
    host.gate.Add(
        host.store,
        {{"checkBillEnvironment", true},
         {"UpdateProductPrices"},
         {"init", [store](const Call& call) { store->Start(call); }, silence},
         {"checkMissingPurchase", [store](const Call& call) { store->ReportUnfinished(call); }, silence},
         {"purchaseItem", offer, refuse},
         {"purchaseSub", offer, refuse},
         {"consumeAsync", [store](const Call& call) { store->Finish(call); }, silence},
         {"verifyAsync", [](const Call& call) { Store::Judge(call, 0); },
          [](const Call& call, int code) { Store::Judge(call, code == Gate::kNoNetwork ? -1 : code); }},
         {"queryPurchasesInApp", owned("queryPurchasesInAppCallback", false), silence},
         {"queryPurchasesSubs", owned("queryPurchasesSubsCallback", true), silence}});
    host.AddLine("paid", "paid PRODUCT", 1, 1, [store](const Words& words) {
        store->Book(words[0]);
        return "";
    });
}

}  // namespace host
