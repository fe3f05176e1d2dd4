// Asks the store about its products. It answers in any later frame, or never.
#include "Core/Logger.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Platform/ChannelInterface.h"
#include "Platform/Facade/StoreProducts.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

// The id of a purchase that CheckPurchaseInfo leaves out of its request.
constexpr int kNotAskedFor = 18;

// Does nothing on other channels, so callers needn't check the channel first.
void Report(int feature, const GrowthValues& values) {
    if (ChannelInterface::IsIosChannel()) Growth().Report(feature, values);
}

}  // namespace

void PurchaseList::CheckPurchaseInfo() {
    // Reported before the question is sent, so a request that is never answered still shows up.
    CollectRequestValidateProductsForIOS();
    const StoreProducts::Ids consumables = ProductIds(
        [](const StaticPurchase& row) { return !row.is_function_type() && row.id() != kNotAskedFor; });
    // The callbacks call Purchases() anew: the list may have been rebuilt before the store answers.
    PlatformInterface::SharedPlatformInterface()->CheckPurchaseInfo(
        consumables, GetSubscribePurchaseItems(), GetNoAdPurchaseItems(),
        [](const std::string& sku, const std::string& price) {
            // Prices come one product at a time, so they are set without saving; the currency
            // callback saves the records once.
            Purchases().RecordLocalPrice(sku, price, false);
        },
        [](const std::string& code) {
            PurchaseList& book = Purchases();
            book.currency_code_ = code;
            // A separate flag, set with whatever code the store sent, so that "answered" doesn't
            // have to be read from the text.
            book.is_currency_known_ = true;
            // Covers the prices received so far. One that arrives after the currency isn't saved
            // by this call.
            book.SavePurchaseInfos();
            book.SavePurchaseCurrencyCode();
            Logger::Dev("PurchaseList", "CheckPurchaseInfo local_code_ = %s", code.c_str());
        });
}

// Asks only to learn the currency: prices are ignored, and the code is kept in memory without
// being saved. It reads the static table instead of `items_`, so the request doesn't depend on
// which items the list holds.
void PurchaseList::CheckLocaleCurrencyCodeInIOS() {
    if (!Platform().IsIOS()) return;
    StoreProducts::Ids consumables, subscriptions, lasting;
    for (const auto& [id, row] : StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase_tbl())
        if (!row->product_id().empty())
            (row->is_subscription_type()      ? subscriptions
             : row->is_non_consumables_type() ? lasting
                                              : consumables)
                .push_back(row->product_id());
    CollectRequestValidateProductsForIOS();
    Platform().CheckPurchaseInfo(
        consumables, subscriptions, lasting, [](const std::string&, const std::string&) {},
        [](const std::string& code) {
            PurchaseList& book = Purchases();
            book.currency_code_ = code;
            book.is_currency_known_ = true;
        });
}

void PurchaseList::RecordLocalPrice(const std::string& sku, const std::string& price, bool save) {
    // A sku without an item is ignored. The price goes to the item, and the static row keeps its
    // own price.
    if (PurchaseInfo* item = GetPurchaseInfoForSku(sku)) item->SetLocalPrice(Utils::ToFloat(price), save);
}

// Sends the prices to the service that finds out which ads bring players.
void PurchaseList::UpdatePricesToTrackingIo() const {
    std::string prices;
    // Builds one text of "id:price;" parts, with a semicolon after the last one too. These are the
    // prices of the static table, not the local ones from the store.
    for (const auto& item : items_)
        prices += item->static_purchase()->product_id() + ":" +
                  Utils::ToText(item->static_purchase()->price()) + ";";
    PlatformInterface::SharedPlatformInterface()->UpdateProductPrices(prices);
}

// --- Purchases that the store started

void PurchaseList::AddStorPromotePurchaseID(const std::string& product, const std::string& transaction) {
    // Stored under the transaction, with the product as the value: the reverse of the parameters'
    // order.
    promoted_.emplace(transaction, product);
}

// Null if the transaction isn't waiting here, or if its product has no item in the list.
PurchaseInfo* PurchaseList::GetStorePromotePurchaseInfo(const std::string& transaction) const {
    const auto at = promoted_.find(transaction);
    return at == promoted_.end() ? nullptr : GetPurchaseInfoForSku(at->second);
}

std::string PurchaseList::GetStorPromotePurchaseTranscationId() const {
    // Entries whose product has no item are passed over, so GetStorePromotePurchaseInfo finds an
    // item for the id returned here. An empty text means that nothing is waiting.
    for (const auto& [transaction, product] : promoted_)
        if (GetPurchaseInfoForSku(product)) return transaction;
    return {};
}

bool PurchaseList::RemoveStorePromotePurchaseInfo(const std::string& transaction) {
    // `extract` removes the entry but keeps its key and product readable for the calls below. A
    // second call for the same transaction finds nothing and returns false, so the store is told
    // once.
    const auto purchase = promoted_.extract(transaction);
    if (!purchase) return false;
    // Noted as finished before the store is told, because the store may forget the payment after
    // that.
    PushToFinishTransctionInfos(purchase.key(), purchase.mapped());
    PlatformInterface::SharedPlatformInterface()->FinishTransactionWithId(purchase.key(), {}, {}, {}, {}, {},
                                                                          false);
    return true;
}

// --- Reports to the growth engine

void PurchaseList::CollectRequestValidateProductsForIOS() {
    // Both product queries above call this just before they ask the store.
    Report(FeatureId::kProductsRequest, {{ParamId::kProductsRequest, 0}});
}
void PurchaseList::CollectResponseValidateProductsForIOS(int a, int b) {
    Report(FeatureId::kProductsResponse, {{ParamId::kProductsRequest, a}, {ParamId::kProductsResponse, b}});
}
