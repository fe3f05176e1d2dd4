// Asks the store what the player owns. Callbacks call Purchases() anew: the list may have been rebuilt.
#include <memory>
#include <utility>

#include "Core/JSONUtil.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/ParseJson.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsSort.h"
#include "engine/base/Json.h"

namespace {

using JsonValue = rapidjson::Value;
using OnRestore = PurchaseList::OnRestore;

// An empty `done` is allowed: later subscription answers arrive with one, since the first answer
// took the callback away.
void Tell(const OnRestore& done, CheckPurchaseRetType result) {
    if (done) done(result);
}

// A text that the entry lacks is read as "". Outside China the one order id fills both `order` and
// `channel_order`, and the name and payload stay empty.
Transaction ReadTransaction(const JsonValue& entry) {
    const auto text = [&](const char* key) { return JSONUtil::GetString(entry, key, ""); };
    if (!Channel().IsChinaChannel())
        return {text("purchaseToken"), text("productId"), text("orderId"), text("orderId")};
    // Here the store's `orderId` goes into `token`, so it becomes the key of the payment, and
    // `order` holds `zeusOrderId`.
    return {text("orderId"),        text("productId"),   text("zeusOrderId"),
            text("channelOrderId"), text("productName"), text("developerPayload")};
}

// The numbers themselves are reported, as text, so changing the order would change the meaning of
// the reports: kListed is "0", kNothing "1", kUnreadable "2".
enum QueryResult { kListed, kNothing, kUnreadable };

// `detail` is the list of orders, or the raw answer if it couldn't be read. `state` is 2 for an
// empty list, and for a filled one 0 if a token in it was already finished, else 1.
void ReportQuery(QueryResult result, const std::string& detail, int state) {
    if (!Channel().IsGooglePlayChannel()) return;
    Growth().ReportTexts(FeatureId::kPurchaseRestore, {{ParamId::kRestoreResult, std::to_string(result)},
                                                       {ParamId::kRestoreProduct, detail},
                                                       {ParamId::kRestoreDetail, std::to_string(state)}});
}

// Returns whether `owned` ends ads. The store lists such a product forever, and reports separately if its
// goods are still owed. Any other product is listed only until its goods are handed out.
bool RestoreOwned(const Transaction& owned) {
    if (Utils::ExistVectorElement(Purchases().GetNoAdPurchaseItems(), owned.product)) {
        // The product was just found among the ids of the list's own items, so this lookup has an
        // item to return and needs no null check.
        const PurchaseInfo& item = *Purchases().GetPurchaseInfoForSku(owned.product);
        User().SaveNoInterstitialAdsInfo(true);
        item.ReportStep(PurchaseInfo::Step::Restored);
        const bool has_no_goods = item.static_purchase()->reward_id() == PurchaseList::kNoAdsReward;
        // Finished only if there is nothing to hand out, or if it was handed out before. Otherwise
        // the payment stays open at the store, because its goods are still owed.
        if (has_no_goods || Purchases().IsExistFinishTranscationInfo(owned.key()))
            Purchases().FinishAtStore(owned, false);
        return true;
    }
    // On Google Play and in China, a payment without an order is still pending.
    if (!owned.order.empty() || !(Channel().IsGooglePlayChannel() || Channel().IsChinaChannel()))
        Purchases().SetMissPurchase(owned);
    // False even if a missed purchase was just noted: the result is about ads only.
    return false;
}

void OnOwned(const std::string& answer, const OnRestore& done) {
    rapidjson::Document list;
    // "none" skips the parser and leaves `list` a JSON null, which the next check treats as
    // nothing owned rather than as unreadable.
    if (answer != "none" && !ParseJsonText(list, answer)) {
        ReportQuery(kUnreadable, answer, 0);
        return Tell(done, CheckPurchaseRetType::Unreadable);
    }
    if (!list.IsArray() || list.Empty()) {
        ReportQuery(kNothing, "", 2);
        return Tell(done, CheckPurchaseRetType::NothingOwned);
    }
    std::string orders;
    bool is_any_known = false, is_restored = false;
    for (const JsonValue& entry : list.GetArray()) {
        if (!entry.IsObject()) continue;
        const Transaction owned = ReadTransaction(entry);
        is_any_known |= Purchases().IsExistFinishTranscationInfo(owned.token);
        if (!owned.order.empty()) orders += owned.order + ",";
        // `|=` calls RestoreOwned for every entry. With `||` the entries after the first restored
        // one would be skipped, and their missed goods never noted.
        is_restored |= RestoreOwned(owned);
    }
    ReportQuery(kListed, orders, is_any_known ? 0 : 1);
    // A list that holds just one paid gem pack is reported as kListed, yet `done` gets
    // NothingOwned: the pack waits among the missed purchases.
    Tell(done, is_restored ? CheckPurchaseRetType::Restored : CheckPurchaseRetType::NothingOwned);
}

// Returns whether the entry is a subscription that the list knows, even if it was valid already
// and nothing had to be renewed.
bool RestoreSubscription(const Transaction& active) {
    PurchaseInfo* item = Purchases().GetPurchaseInfoForSku(active.product);
    if (!item || !item->static_purchase()->is_subscription_type()) return false;
    item->SetNeverBought(false);
    // Each query lists a running subscription again, so it is renewed only once it is no longer
    // valid.
    if (!item->isValidSubscription()) item->RenewPurchase();
    // A missed subscription is left to its late delivery, which books it and gives its shop tokens.
    if (Channel().IsAmazonChannel() && !Purchases().IsMissed(active.key())) {
        item->ReportStep(PurchaseInfo::Step::SubscriptionRestored);
        // Noted as finished before FinishAtStore, which commits the save and only then tells the
        // store.
        Purchases().PushToFinishTransctionInfos(active.token, item->static_purchase()->product_id());
        Purchases().FinishAtStore(active, false);
    }
    return true;
}

// On purpose: a subscription that the store no longer lists stays valid.
void OnSubscriptions(const std::string& answer, const OnRestore& done) {
    rapidjson::Document list;
    bool is_found = false;
    if (ParseJsonText(list, answer) && list.IsArray())
        for (const JsonValue& entry : list.GetArray())
            if (entry.IsObject()) is_found |= RestoreSubscription(ReadTransaction(entry));
    // An answer that can't be read ends here as NotSubscribed too; there is no separate result for
    // it, unlike for owned products.
    Tell(done, is_found ? CheckPurchaseRetType::Subscribed : CheckPurchaseRetType::NotSubscribed);
}

}  // namespace

// Sends both queries without waiting for an answer. Each reports to its own callback, so a caller
// can't rely on which comes first.
void PurchaseList::RestorePurchases(OnRestore owned, OnRestore subscriptions) {
    RestoreNoAdsPurchaseItemsForAndroid(std::move(owned));
    RestoreSubscribePurchaseItemsForAndroid(std::move(subscriptions));
}

void PurchaseList::RestoreNoAdsPurchaseItemsForAndroid(OnRestore done) {
    // `done` is captured by value, since the answer may come after this method has returned.
    Platform().QueryPurchasesInApp([done](const std::string& answer) { OnOwned(answer, done); });
}

// The store may answer several times; `done` gets only the first answer.
void PurchaseList::RestoreSubscribePurchaseItemsForAndroid(OnRestore done) {
    // Copies of the lambda share one callback through the pointer, so the first answer empties it
    // for all of them.
    Platform().QueryPurchasesSubs(
        [asker = std::make_shared<OnRestore>(std::move(done))](const std::string& answer) {
            // Later answers still restore subscriptions; they just have nobody to tell.
            OnSubscriptions(answer, std::exchange(*asker, {}));
        });
}

// Subscription rows have the type 7 + `period`, so a period of 1 looks for type 8. If several rows
// match, the last one in the list wins; 0 means that none does.
int PurchaseList::getPurchaseIdByType(ESubPurchaseType period) const {
    constexpr int kWeekly = 7;
    int id = 0;
    for (const auto& item : items_)
        if (const StaticPurchase& row = *item->static_purchase();
            row.is_subscription_type() && row.type() == kWeekly + period)
            id = row.id();
    return id;
}
