// Builds and stores the list of products, and sums up what the player has spent.
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/LanguesTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Log.h"

// Builds one PurchaseInfo for each row of the purchase table, fills them from the player's
// records, and answers questions about past spending by walking over them. Finished transactions
// and the purchase history are ledgers of their own, read on first need because the store may
// answer before Initialize. Each kind of record has one function that names its fields, used for
// both reading and writing. Adding to a ledger reads the stored rows first and saves the whole
// list afterwards. Clear drops what belongs to one save, so that the next Initialize starts from
// that player's records.
REGISTER_BUILT(PurchaseList)

namespace {

LanguesTbl& Languages() { return *LanguesTbl::SharedLanguesTbl(); }

}  // namespace

void PurchaseList::Initialize() {
    Clear();
    // This comes before the currency record is read, because ReadPurchaseCurrencyCode passes the
    // present code along to GetStringRecord.
    if (Channel().IsChinaChannel()) {
        currency_code_ = "CNY";
        Logger::Dev(LogTag::kPurchaseList, "Initialize IsChinaChannel local_code_ = CNY");
    }
    // The products must exist before ReadPurchaseInfos, which only fills those already in the
    // list, and their order decides which stored row each one gets.
    for (const auto& [id, row] : StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase_tbl())
        items_.push_back(Make<PurchaseInfo>(row.get()));
    ReadPurchaseCurrencyCode();
    ReadPurchaseInfos();
    ReadRecoverOrderInfos();
    ReadLedgers();
    CheckPurchaseInfo();
    // Both tests look at the products' stored values, so they must follow ReadPurchaseInfos. A
    // player who never bought anything isn't looked up at the store for subscriptions.
    if (haveSubPurchaseHistory() || !IsNewUserForSub()) RestoreSubscribePurchaseItemsForAndroid({});
    if (UserInfo::SharedUserInfo()->is_dev_)
        LogLine("---cpp---is_debug 内部测试版本.不执行自动恢复去广告等非消耗型的内购.");
    else
        RestoreNoAdsPurchaseItemsForAndroid({});
    if (Channel().IsChinaChannel()) UpdatePricesToTrackingIo();
}

// Forgets what the records hold: the next save may be another player's. Purchases not handed out stay.
void PurchaseList::Clear() {
    items_.clear();
    finished_.clear();
    history_.clear();
    orders_.clear();
    // Without this, ReadLedgers would skip the next save's records and leave both ledgers empty.
    are_ledgers_read_ = false;
}

// --- Currency

void PurchaseList::ReadPurchaseCurrencyCode() {
    currency_code_ = Records().GetStringRecord(RecordId::kCurrencyCode, currency_code_);
    // Known means that the record was read; the code itself may still be empty.
    is_currency_known_ = true;
    Logger::Dev(LogTag::kPurchaseList, "ReadPurchaseCurrencyCode local_code_ = %s", currency_code_.c_str());
}
void PurchaseList::SavePurchaseCurrencyCode() const {
    Records().SetStringRecord(RecordId::kCurrencyCode, currency_code_);
}

std::string PurchaseList::GetLocalCurrenyCode() const {
    return is_currency_known_ ? currency_code_ : std::string();
}
std::string PurchaseList::GetCurPriceSymbol() const {
    // Without a code the symbol is the dollar, and IsCurPriceSymbolFront then puts it in front, so
    // the two fallbacks belong together.
    return HasLacalCode() ? Languages().GetLangueMoneySymbol(currency_code_) : "$";
}
bool PurchaseList::IsCurPriceSymbolFront() const {
    return !HasLacalCode() || Languages().IsLangueMoneySymbolFront(currency_code_);
}

// --- Records

void PurchaseList::ReadPurchaseInfos() {
    // Rows and products are matched by place alone. Surplus rows are ignored, and products beyond
    // the last row keep their values. A product added to the table ahead of others would therefore
    // shift the stored rows of those behind it.
    auto item = items_.begin();
    RecordFields::ReadRows(
        Records().GetStringRecord(RecordId::kPurchases),
        [&](RecordFields& fields) {
            if (item != items_.end()) (*item++)->Fields(fields);
        },
        kRowsBySemicolon);
}

void PurchaseList::SavePurchaseInfos() {
    // Writing now would replace the stored purchases with an empty record.
    if (items_.empty()) return;  // cleared, or without products
    Records().SetStringRecord(
        RecordId::kPurchases,
        RecordFields::WriteRows(
            items_, [](RecordFields& fields, const auto& item) { item->Fields(fields); }, kRowsBySemicolon));
}

namespace {

// Adds an entry with default values for each row before `fields` fills it, so a row that `fields`
// refuses still leaves an entry behind.
template <class Rows, class Fields>
void ReadList(ERecordId id, Rows& rows, Fields fields) {
    rows.clear();
    RecordFields::ReadRows(
        Records().GetStringRecord(id), [&](RecordFields& row) { fields(row, rows.emplace_back()); },
        kRowsBySemicolon);
}

template <class Rows, class Fields>
void SaveList(ERecordId id, Rows& rows, Fields fields) {
    // An empty list leaves the old record as it is, so this can't be used to erase a ledger.
    if (!rows.empty()) Records().SetStringRecord(id, RecordFields::WriteRows(rows, fields, kRowsBySemicolon));
}

}  // namespace

// The store may answer before Initialize, and its purchases must be added to the stored ones.
void PurchaseList::ReadLedgers() {
    // Sets the flag and tests its former value in one step. Reading again would replace the lists
    // in memory with the stored ones.
    if (std::exchange(are_ledgers_read_, true)) return;
    ReadFinishTranscationInfos();
    ReadHistoryPurchaseInfos();
}

// --- Finished transactions

void PurchaseList::Fields(RecordFields& fields, TranscationInfo& info) {
    // The order of these calls is the stored format, for reading as well as writing.
    fields.Text(info.transaction).Text(info.product);
}
void PurchaseList::ReadFinishTranscationInfos() {
    ReadList(RecordId::kFinishedPurchases, finished_,
             [](auto& fields, TranscationInfo& info) { Fields(fields, info); });
}
std::vector<std::pair<std::string, std::string>> PurchaseList::FinishedTransactionsIn(
    const std::string& record) {
    std::vector<std::pair<std::string, std::string>> finished;
    // Fills a local list, so the player's own finished transactions stay untouched when the record
    // of another save is read.
    const auto read = [&](RecordFields& fields) {
        TranscationInfo info;
        Fields(fields, info);
        finished.emplace_back(info.transaction, info.product);
    };
    RecordFields::ReadRows(record, read, kRowsBySemicolon);
    return finished;
}
void PurchaseList::SaveFinishTranscationInfos() {
    SaveList(RecordId::kFinishedPurchases, finished_,
             [](auto& fields, TranscationInfo& info) { Fields(fields, info); });
}

bool PurchaseList::IsExistFinishTranscationInfo(const std::string& transaction) {
    ReadLedgers();
    return std::ranges::find(finished_, transaction, &TranscationInfo::transaction) != finished_.end();
}

void PurchaseList::PushToFinishTransctionInfos(const std::string& transaction, const std::string& product) {
    // The last test also loads the ledger. Without that, the save below could overwrite the stored
    // transactions with this single one.
    if (transaction.empty() || product.empty() || IsExistFinishTranscationInfo(transaction)) return;
    finished_.push_back({transaction, product});
    SaveFinishTranscationInfos();
}

// --- History

void PurchaseList::Fields(RecordFields& fields, HistoryPurchaseInfo& info) {
    // Five fields here and two on the next line make the seven that ReadHistoryPurchaseInfos asks
    // for; a new field must change that number too.
    fields.Int(info.id).Text(info.product).Float(info.price).Text(info.transaction).Long(info.time);
    fields.Int(info.local_price).Text(info.currency);
}
void PurchaseList::ReadHistoryPurchaseInfos() {
    ReadList(RecordId::kPurchaseHistory, history_, [](auto& fields, HistoryPurchaseInfo& info) {
        constexpr int kItems = 7;
        // A shorter row stays at its default id of 0, by which it's found and removed below.
        if (fields.Left() >= kItems) Fields(fields, info);
    });
    // Rows that were cut short have no id.
    std::erase_if(history_, [](const HistoryPurchaseInfo& info) { return info.id == 0; });
}
void PurchaseList::SaveHistoryPurchaseInfos() {
    SaveList(RecordId::kPurchaseHistory, history_,
             [](auto& fields, HistoryPurchaseInfo& info) { Fields(fields, info); });
}

void PurchaseList::PushToHistoryPurchaseInfos(const HistoryPurchaseInfo& purchase) {
    IntList kept;
    ConstantTbl::SharedConstantTbl()->constant_value_vector(ConstantId::kPurchasesInHistory, kept);
    // Products that the constant doesn't name are dropped silently.
    if (std::ranges::find(kept, purchase.id) == kept.end()) return;
    // The stored rows must be in memory before the new one joins them, since saving writes the
    // whole list.
    ReadLedgers();
    history_.push_back(purchase);
    SaveHistoryPurchaseInfos();
}

int PurchaseList::GetLastNPurchaseRecordPriceAvgSum() const {
    const int most = ConstantTbl::SharedConstantTbl()->constant_value(ConstantId::kPurchasesAveraged);
    const int count = std::min(most, static_cast<int>(history_.size()));
    // Covers an empty history as well as a constant of zero or less, and so keeps the division
    // below valid.
    if (count <= 0) return 0;
    int cents = 0;
    // Takes the newest entries, which stand at the end. With prices of 0.99, 4.99 and 9.99 and at
    // most two averaged, 499 and 999 add up to 1498, and the result is 749.
    for (auto entry = history_.end() - count; entry != history_.end(); ++entry)
        cents += static_cast<int>(std::lround(entry->price * 100));
    return cents / count;
}

// --- What was spent

template <class Test>
bool PurchaseList::Any(Test test) const {
    return std::ranges::any_of(items_, [&](const auto& item) { return test(*item); });
}

// Goes by the money spent, while IsNewUserForSub goes by the products' never-bought flag, so the
// two can differ. Both are true while the list is empty.
bool PurchaseList::IsNeverPurchase() const {
    return !Any([](const PurchaseInfo& item) { return item.amount_spent() > 0; });
}
bool PurchaseList::IsNewUserForSub() const {
    return !Any([](const PurchaseInfo& item) { return !item.is_never_bought(); });
}
bool PurchaseList::haveSubPurchaseHistory() const {
    return Any([](const PurchaseInfo& item) {
        return item.static_purchase()->is_subscription_type() && item.amount_spent() > 0;
    });
}
bool PurchaseList::HasSubscription(int type) const {
    return Any([type](const PurchaseInfo& item) {
        return item.static_purchase()->type() == type && item.isValidSubscription();
    });
}

float PurchaseList::TotalPurchaseSum() const {
    float sum = 0;
    // A negative amount counts as zero here, so it can't lower the sum; GetAllPruchaseSum adds
    // amounts as they are.
    for (const auto& item : items_) sum += std::max(item->amount_spent(), 0.f);
    return sum;
}
int PurchaseList::GetAllPruchaseSum() const {
    int sum = 0;
    // The cast cuts the running sum at each step: two products at 4.99 give 4 and then 8, where
    // TotalPurchaseSum gives 9.98.
    for (const auto& item : items_) sum = static_cast<int>(static_cast<float>(sum) + item->amount_spent());
    return sum;
}
int PurchaseList::GetPurchaseTotalCount() const {
    int count = 0;
    for (const auto& item : items_) count += item->count();
    return count;
}
int64_t PurchaseList::EarliestPurchaseTime() const {
    // Zero means that nothing was found yet, so products whose last time is 0 are passed over, and
    // 0 is also the result when no product has a time.
    int64_t first = 0;
    for (const auto& item : items_)
        if (item->last_time() > 0 && (first == 0 || item->last_time() < first)) first = item->last_time();
    return first;
}
