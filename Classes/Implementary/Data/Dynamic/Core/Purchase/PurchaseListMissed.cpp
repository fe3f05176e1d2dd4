// Purchases that were paid but not handed out: the store still holds them, or support gives them again.
#include <algorithm>

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseInfo.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/LostOrderTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Settings.h"

// --- Missed purchases

void PurchaseList::SetMissPurchase(const std::string& token, const std::string& product,
                                   const std::string& order) {
    SetMissPurchase({.token = token, .product = product, .order = order, .channel_order = order});
}

// The same payment may be reported several times: the first report that names its order is kept.
void PurchaseList::SetMissPurchase(const Transaction& transaction) {
    if (transaction.key().empty() || transaction.product.empty()) return;
    Transaction& held = missed_.try_emplace(transaction.key(), transaction).first->second;
    if (held.product == transaction.product && held.order.empty()) held = transaction;
}

void PurchaseList::DeleteMissPurchaseInfo(const std::string& id) {
    if (id.empty()) return;
    std::erase_if(missed_, [&](const auto& entry) { return entry.first == id || entry.second.order == id; });
}

std::vector<MissedPurchase> PurchaseList::GetAllMissPurchaseInfo() {
    std::vector<MissedPurchase> owed;
    for (const auto& [key, transaction] : std::map(missed_)) {
        if (IsExistFinishTranscationInfo(key)) {
            // The game may have ended before the store's check of the payment.
            if (Channel().IsGooglePlayChannel() && !transaction.token.empty())
                SetUnverifiedPurchase(transaction.token, transaction.product, true);
            FinishAtStore(transaction, false);
        } else if (const PurchaseInfo* item = GetPurchaseInfoForSku(transaction.product)) {
            owed.push_back({item->static_purchase()->id(), transaction, item->seller()});
        }
    }
    return owed;
}

// The store forgets a finished purchase, so this does nothing if the goods can't be saved: the next run must
// still find the purchase.
void PurchaseList::FinishAtStore(const Transaction& transaction, bool was_missed) {
    const auto [token, product, order, channel_order, product_name, payload] = transaction;
    const std::string key = transaction.key();
    if (key.empty() || !Settings::Batch().Commit()) return;
    DeleteMissPurchaseInfo(key);
    Platform().FinishTransactionWithId(token, product, order, channel_order, product_name, payload,
                                       was_missed);
}

// --- Verification, one transaction at a time

void PurchaseList::SetUnverifiedPurchase(const std::string& token, const std::string& product, bool start) {
    if (!IsExistVerifiedTranscationInfo(token) && !asked_.contains(token))
        unverified_.emplace(token, product);
    if (start && !unverified_.empty())
        Platform().VerifyPurchaseUtil(std::string(unverified_.begin()->first),
                                      std::string(unverified_.begin()->second));
}

// A payment without a verdict isn't checked again in this run: offline, the queue would never end.
void PurchaseList::VerifyNextPurchase(int result, const std::string& token, const std::string& product) {
    if (result == 0 || result == 1) verified_.insert(token);
    asked_.insert(token);
    unverified_.erase(token);
    SetUnverifiedPurchase(token, product, true);
}

// --- Lost orders. Each of their purchases is given once, in order.

void PurchaseList::ReadRecoverOrderInfos() {
    orders_.clear();
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kRecoverOrders), [this](RecordFields& fields) {
        OrderInfo& info = orders_.emplace_back();
        fields.Int(info.order).Int(info.last);
    });
}

void PurchaseList::SaveRecoverOrderInfos() {
    if (orders_.empty()) return;
    const auto row = [](RecordFields& fields, OrderInfo& info) { fields.Int(info.order).Int(info.last); };
    Records().SetStringRecord(RecordId::kRecoverOrders, RecordFields::WriteRows(orders_, row));
}

PurchaseList::OrderInfo* PurchaseList::GetRecoverOrder(int order) {
    const auto at = std::ranges::find(orders_, order, &OrderInfo::order);
    return at == orders_.end() ? nullptr : &*at;
}

const LostOrder* PurchaseList::CheckLostOrder() {
    const std::string email = User().ReadUserEmail();
    std::vector<const LostOrder*> orders;
    if (!email.empty()) LostOrderTbl::SharedLostOrderTbl()->GetLostOrdersForEmail(email, orders);
    for (const LostOrder* order : orders) {
        if (!GetRecoverOrder(order->id())) {
            orders_.push_back({.order = order->id()});
            SaveRecoverOrderInfos();
        }
        if (GetRecoverOrder(order->id())->last + 1 < std::ssize(order->purchase_ids())) return order;
    }
    return nullptr;
}

PurchaseInfo* PurchaseList::CheckRecoverOrderPurchase(int id) {
    const LostOrder* order = LostOrderTbl::SharedLostOrderTbl()->lost_order(id);
    const OrderInfo* progress = GetRecoverOrder(id);
    return order && progress ? GetPurchaseInfo(EntryOr0(order->purchase_ids(), progress->last + 1)) : nullptr;
}

bool PurchaseList::FulfilRecoverOrderPurchase(int order, int purchase) {
    const PurchaseInfo* next = CheckRecoverOrderPurchase(order);
    if (!next || next->static_purchase()->id() != purchase) return false;
    ++GetRecoverOrder(order)->last;
    SaveRecoverOrderInfos();
    return true;
}
