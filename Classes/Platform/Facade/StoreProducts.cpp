/*
 * Carries prices, purchases and consumption between the game and the channel's store. PurchaseItem
 * notes the one waiting request and tells the host; the answer comes through a slot to
 * HearPurchase, which gives it to the waiting `done` or, if nobody waits for that product, to
 * `on_missing_`. After the goods are handed out, FinishTransactionWithId has the token consumed,
 * and HearConsumed reports the outcome and removes the entry from the book. ListenToStores must
 * have run before any of these answers can be heard; CheckPurchaseInfo and PurchaseItem both call
 * it.
 */
#include "Platform/Facade/StoreProducts.h"

#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Web/NetTime.h"

using namespace host_facts;

namespace {

constexpr int kWithOrder = 0, kWithoutOrder = 2;

const char* Store() { return Channel().Classes().store; }

// The ids a and b give [{"sku":"a"},{"sku":"b"}], and an empty list gives []. Nothing is escaped,
// so an id must not contain quotes or backslashes.
std::string Skus(const StoreProducts::Ids& ids) {
    std::string json;
    for (const std::string& id : ids) json += (json.empty() ? "" : ",") + (R"({"sku":")" + id) + R"("})";
    return "[" + json + "]";
}

// In hundredths of a yuan. Developers pay the lowest price that each store accepts.
float ChinaPrice(const std::string& product, float price) {
    // The test price comes first, so it applies with or without `is_debug_`. A price of 6 normally
    // gives 600, but 100 for a test player.
    if (User().is_test_price_ && (product == "20000" || price == 6)) return 100;
    if (!User().is_debug_) return price * 100;
    if (Channel().IsXiaoMiChannel() || Channel().Is4399Channel()) return 100;
    return Channel().IsYingYongBaoChannel() ? 10 : 1;
}

void ReportConsumption(const std::string& order, int status, int detail) {
    Growth().ReportTexts(FeatureId::kTransactionFinish, {{ParamId::kOrder, order},
                                                         {ParamId::kFinishResult, std::to_string(status)},
                                                         {ParamId::kFinishDetail, std::to_string(detail)}});
}

}  // namespace

std::string StoreProducts::GetPurchaseManagerPath() { return Store(); }
bool StoreProducts::CheckBillEnvironment() const { return AskFlag(Store(), "checkBillEnvironment"); }

void StoreProducts::ListenToStores() {
    Slot::Kept(Entry::Purchase, [this](EPurchaseResultCode result, text product, text token, text order) {
        // A success without an order id still counts as kWithoutOrder, though the purchase itself
        // goes on as paid.
        const bool has_order = result == EPurchaseResultCode_Success && !order.empty();
        order_state_ = has_order ? kWithOrder : kWithoutOrder;
        // The book learns of the unverified token before HearPurchase runs, so `done` already
        // finds it there.
        if (has_order && !token.empty() && Channel().IsGooglePlayChannel())
            Purchases().SetUnverifiedPurchase(token, product, true);
        HearPurchase(result, product, token, order, order, {}, {});
    });
    // A generic lambda has no fixed parameters; wrapping it in OnPurchase gives the slot the seven
    // types to deliver. This path leaves `order_state_` as PurchaseItem set it.
    Slot::Kept(Entry::ChinaPurchase, OnPurchase([this](auto... answer) { HearPurchase(answer...); }));
    Slot::Kept(Entry::Consumed, [this](EPurchaseResultCode result, text token, int detail) {
        HearConsumed(result, token, detail);
    });
    Slot::Kept(Entry::PlayVerdict,
               [this](int result, text product, text token, int code, int state, text order) {
                   HearPlayVerdict(result, product, token, code, state, order);
               });
    Slot::Kept(Entry::Verdict, [this](bool verified, text product, text token) {
        // The callback is copied before the call, because it may start another purchase, and that
        // would replace `on_verified_` while it runs. A negative verdict isn't passed on.
        if (const OnVerified hear = on_verified_; hear && verified && !product.empty())
            hear(product, true, token);
    });
    Slot::Kept(Entry::MissingPurchase, [this](EPurchaseResultCode result, text product, text token) {
        if (const OnMissing hear = on_missing_) hear(result, product, token);
    });
}

// --- Products

void StoreProducts::CheckPurchaseInfo(const Ids& consumables, const Ids& subscriptions,
                                      const Ids& non_consumables, OnPrice on_price, OnCurrency on_currency) {
    Slot::Kept(Entry::Price, std::move(on_price));
    Slot::Kept(Entry::Currency, std::move(on_currency));
    // The listeners must stand before the store is told to start, since it may then report
    // unfinished orders at once.
    ListenToStores();
    Tell(Store(), "init", Skus(consumables), Skus(subscriptions), Skus(non_consumables));
}

void StoreProducts::UpdateProductPrices(text prices) { Tell(Store(), "UpdateProductPrices", prices); }

// --- Buying

void StoreProducts::PurchaseItem(text product, text name, text description, float price, text category,
                                 OnPurchase done, OnVerified verified) {
    // A new request replaces one that still waits. If X waits and Y is requested, a later payment
    // for X no longer finds its `done` and goes to `on_missing_`.
    product_in_flight_ = product;
    on_purchase_ = std::move(done);
    on_verified_ = std::move(verified);
    order_state_ = kWithOrder;
    ListenToStores();

    const PurchaseInfo* item = Purchases().GetPurchaseInfoForSku(product);
    // The subscription test comes first, so a subscription takes this way on China channels too. A
    // product that the book doesn't know is bought as an ordinary item.
    const bool is_asked =
        item && item->static_purchase()->is_subscription_type() ? Tell(Store(), "purchaseSub", product)
        : Channel().IsChinaChannel()
            ? Tell(Store(), "purchaseItem", product, name, description, category, ChinaPrice(product, price))
            : Tell(Store(), "purchaseItem", product);
    // Nobody will answer if the host wasn't told, so a failure is sent through the slot. It takes
    // the usual way through HearPurchase, which also clears the waiting request.
    if (!is_asked) Slot::Answer(Entry::Purchase, {int{EPurchaseResultCode_Failure}, product});
}

void StoreProducts::HearPurchase(EPurchaseResultCode result, text product, text transaction, text order,
                                 text channel_order, text product_name, text payload) {
    Logger::Event("StoreProducts", "purchase answer, product = %s, result = %d", product.c_str(), result);
    // Without a product or a token the paid goods can't be handed out. The request stays unanswered, and the
    // store reports the order again at the next start.
    if (result == EPurchaseResultCode_Success && (product.empty() || transaction.empty())) return;
    const bool is_paid = result == EPurchaseResultCode_Success;
    // A store may repeat an answer. The second one would find no waiting request and be reported
    // as missing, though `done` has already had this transaction.
    if (is_paid && answered_.contains(transaction)) return;

    // A failure or cancel may come without a product and then counts for the waiting one; `wanted`
    // still tells `done` which it was. Request and callback are emptied before `done` runs, so
    // that it may call PurchaseItem again.
    if (!product_in_flight_.empty() && (product.empty() || product == product_in_flight_)) {
        const std::string wanted = std::exchange(product_in_flight_, {});
        if (is_paid) answered_.insert(transaction);
        if (const OnPurchase done = std::exchange(on_purchase_, {}))
            done(result, wanted, transaction, order, channel_order, product_name, payload);
    } else if (is_paid && !Purchases().IsExistFinishTranscationInfo(transaction)) {
        // The transaction isn't added to `answered_` here, so it can be reported again until the
        // book lists it as finished.
        if (const OnMissing hear = on_missing_) hear(result, product, transaction);
    }
}

void StoreProducts::FinishTransactionWithId(text transaction, text product, text order, text channel_order,
                                            text product_name, text payload, bool was_missing) {
    if (Channel().IsChinaChannel())
        Tell(Store(), "consumeAsync", transaction, product, order, channel_order, product_name, payload,
             was_missing);
    else
        Tell(Store(), "consumeAsync", transaction);
    if (Channel().IsGooglePlayChannel()) ReportConsumption(channel_order, 0, 0);
}

void StoreProducts::HearConsumed(EPurchaseResultCode result, text transaction, int detail) {
    // The report's status is 2 for a failure, 3 for a success with detail 1, and 1 for the rest, a
    // cancel included. The 0 comes from FinishTransactionWithId when it asks on Google Play.
    const int status = result == EPurchaseResultCode_Failure                  ? 2
                       : result == EPurchaseResultCode_Success && detail == 1 ? 3
                                                                              : 1;
    PurchaseList& book = Purchases();
    std::string order;
    // The order id must be read before the entry is deleted below. It stays empty if the book
    // doesn't hold the token.
    for (const auto& item : book.GetVecPurchaseInfo())
        if (item->transaction().token == transaction)
            order = PurchaseInfo::ReportedOrder(item->transaction());
    ReportConsumption(order, status, detail);
    book.DeleteMissPurchaseInfo(transaction);
}

// --- Afterwards

void StoreProducts::QueryPurchasesInApp(OnOwned done) {
    Slot::Once(Entry::OwnedProducts, std::move(done));
    Tell(Store(), "queryPurchasesInApp");
}

void StoreProducts::QueryPurchasesSubs(OnOwned listener) {
    Slot::Kept(Entry::OwnedSubscriptions, std::move(listener));
    Tell(Store(), "queryPurchasesSubs");
}

// Replaces the listener given to StartWithPurchasedTransaction. The answers arrive in the
// MissingPurchase slot, which ListenToStores fills.
void StoreProducts::CheckMissingPurchaseForAndroid(OnMissing found) {
    on_missing_ = std::move(found);
    Tell(kPlayStore, "checkMissingPurchase");
}

void StoreProducts::GetServerTime(bool in_china, std::function<void(int64_t)> done) {
    NetTime::RequestNetTime(in_china, std::move(done));
}
