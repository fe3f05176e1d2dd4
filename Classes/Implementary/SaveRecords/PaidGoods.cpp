/*
 * Finds out what a save holds that was paid for, and what would be lost if another save replaced
 * it. In() builds two lists from the record texts: the finished orders, and the running goods,
 * each tied to an order where one is found. The comparisons go by transaction, and by purchase id
 * only where no transaction is known. MissingIn() of the save that is given up yields the list for
 * Mail(), which has to run once the other save is in use, because it writes to the present
 * mailbox.
 */
#include "Implementary/SaveRecords/PaidGoods.h"

#include <algorithm>
#include <set>

#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftInfo.h"
#include "Implementary/Data/Dynamic/System/Offer/GiftList.h"
#include "Implementary/Data/Dynamic/System/Social/MailManager.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/MonthCards.h"
#include "Implementary/Data/Static/System/StaticGiftTbl.h"
#include "Implementary/Data/Static/System/StaticPurchaseTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "engine/base/Settings.h"

namespace {

// The table is keyed by id, so a product id needs a search through the rows. Returns null for a
// product that the table doesn't hold.
const StaticPurchase* RowOf(const std::string& product) {
    for (const auto& [id, row] : StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase_tbl())
        if (row->product_id() == product) return row.get();
    return nullptr;
}

std::vector<PaidGoods::Order> OrdersIn(const std::string& record) {
    std::vector<PaidGoods::Order> orders;
    for (const auto& [transaction, product] : PurchaseList::FinishedTransactionsIn(record)) {
        const StaticPurchase* row = RowOf(product);
        // An order whose product has no row is kept with purchase 0. It can still be compared, as
        // Knows() looks at the transaction alone.
        if (!row || !row->is_function_type()) orders.push_back({transaction, row ? row->id() : 0});
    }
    return orders;
}

// The passes of those season roads in `events` that aren't over.
std::set<EGiftID> PassesOnRoad(const std::string& events) {
    std::set<EGiftID> passes;
    const auto read = [&](RecordFields& fields) {
        // The id is the first field of a row and must be taken before Fields() reads the rest.
        const StaticActivity* row =
            StaticActivityTbl::SharedStaticActivityTbl()->static_activity(fields.NextInt());
        if (!row || !row->is(ActivityKinds::kChefRoads)) return;
        const Ref<ActivityInfo> road = Make<ActivityInfo>(row);
        road->Fields(fields);
        if (road->IsAlive() && !road->IsLifeDateOut())
            passes.insert(row->gift_ids().begin(), row->gift_ids().end());
    };
    RecordFields::ReadRows(events, read, kRowsBySemicolon);
    return passes;
}

PaidGoods::List WaitingIn(const std::string& mails) {
    PaidGoods::List waiting;
    const auto read = [&](RecordFields& fields) {
        const Ref<MailInfo> mail = Make<MailInfo>();
        mail->Fields(fields);
        // Mails whose reward was collected are skipped: those goods have reached the player.
        if (mail->kind == EMailType_Purchase && mail->HasUncollectedReward())
            waiting.push_back({mail->seller, {mail->order_id, mail->purchase_id}});
    };
    RecordFields::ReadRows(mails, read, kRowsBySemicolon);
    return waiting;
}

}  // namespace

PaidGoods PaidGoods::In(const std::function<std::string(ERecordId)>& record) {
    PaidGoods goods{.orders = OrdersIn(record(RecordId::kFinishedPurchases)),
                    .running = WaitingIn(record(RecordId::kEmails))};
    // Adds the latest `count` orders of `purchase` that `running` doesn't hold yet.
    const auto add = [&goods](const Seller& seller, int purchase, int count) {
        // Goes from the latest order back, as the newest purchases are the ones still running.
        // With orders A, B, C of one purchase and a count of 2, C and B are added. An order that
        // waits in the mailbox is passed over, or it would count twice.
        for (auto order = goods.orders.rbegin(); count > 0 && order != goods.orders.rend(); ++order) {
            if (order->purchase != purchase ||
                std::ranges::find(goods.running, *order, &Running::order) != goods.running.end())
                continue;
            goods.running.push_back({seller, *order});
            --count;
        }
        // What no order accounts for becomes a single entry without a transaction. A count of 3
        // with one matching order gives that order and one such entry.
        if (count > 0) goods.running.push_back({seller, {{}, purchase}});
    };

    const std::set<EGiftID> passes = PassesOnRoad(record(RecordId::kActivities));
    const auto read = [&](RecordFields& fields) {
        const StaticGift* row = StaticGiftTbl::SharedStaticGiftTbl()->static_gift(fields.NextInt());
        if (!row) return;
        const Ref<GiftInfo> offer = Make<GiftInfo>(row);
        offer->Fields(fields);
        if (offer->purchased_ids().empty()) return;
        int count = 0;
        // A pass counts once, and only while its road runs. The gifts below count by the weeks
        // left. If the count stays 0, add() does nothing.
        if (row->is(StaticGift::kChefRoad)) count = passes.contains(row->id()) ? 1 : 0;
        if (row->is(StaticGift::kDayGot) && !offer->is_add_reward_got())
            count = GiftList::WeeksLeft(record(RecordId::kDayGotGift));
        if (row->id() == GiftList::kLogin)
            count = GiftList::WeeksLeft(record(RecordId::kContinuousLoginGift));
        // The last purchased id is the one that the running goods are put down to.
        add(offer->seller(), offer->purchased_ids().back(), count);
    };
    RecordFields::ReadRows(record(RecordId::kGifts), read, kRowsBySemicolon);

    MonthCards cards;
    RecordFields dates(record(RecordId::kMonthCard));
    cards.Fields(dates);
    add({}, MonthCards::kGoldPurchase, cards.CardsLeft(MonthCards::EMonthCardType_Gold));
    add({}, MonthCards::kSilverPurchase, cards.CardsLeft(MonthCards::EMonthCardType_Silver));
    return goods;
}

// Both tests are needed, since running goods may have no transaction and so appear in no order.
bool PaidGoods::HasMoreThan(const PaidGoods& other) const {
    return !std::ranges::all_of(orders, [&](const Order& order) { return other.Knows(order); }) ||
           !MissingIn(other).empty();
}

bool PaidGoods::Knows(const Order& order) const {
    return std::ranges::find(orders, order.transaction, &Order::transaction) != orders.end();
}

PaidGoods::List PaidGoods::MissingIn(const PaidGoods& other) const {
    List missing;
    for (const Running& goods : running) {
        // Goods that `other` has already paid out don't count as missing.
        const auto is_same = [&](const Running& theirs) {
            return theirs.order.purchase == goods.order.purchase;
        };
        // Without a transaction, a running item of the same purchase in `other` counts as the same
        // one.
        const bool is_known = goods.order.transaction.empty() ? std::ranges::any_of(other.running, is_same)
                                                              : other.Knows(goods.order);
        if (!is_known) missing.push_back(goods);
    }
    return missing;
}

// Each purchase is listed once, the running goods first.
std::vector<int> PaidGoods::PurchasesBeside(const PaidGoods& other) const {
    std::vector<int> purchases;
    const auto add = [&](int purchase) {
        if (std::ranges::find(purchases, purchase) == purchases.end()) purchases.push_back(purchase);
    };
    for (const auto& [seller, order] : running) add(order.purchase);
    for (const Order& order : orders)
        if (!other.Knows(order)) add(order.purchase);
    return purchases;
}

// Works on a copy that has orders but no running goods, so PurchasesBeside() returns only orders
// unknown to `other`. With orders A, B, C, where C still runs and `other` knows A, just the
// purchase of B remains.
std::vector<int> PaidGoods::PurchasesLostTo(const PaidGoods& other) const {
    PaidGoods lost{.orders = orders};
    std::erase_if(lost.orders, [this](const Order& order) {
        return std::ranges::find(running, order, &Running::order) != running.end();
    });
    return lost.PurchasesBeside(other);
}

void PaidGoods::Mail(const List& missing) {
    const Settings::Batch together;
    for (const auto& [seller, order] : missing) {
        // The payment isn't reported again: it was booked in the save that is given up.
        const std::string key =
            order.transaction.empty() ? "kept" + std::to_string(order.purchase) : order.transaction;
        MailManager::SharedMailManager()->AddPurchaseMail({order.purchase, {.order = key}, seller});
        const StaticPurchase* row =
            StaticPurchaseTbl::SharedStaticPurchaseTbl()->static_purchase(order.purchase);
        // From then on Knows() finds the transaction in this save, so a later comparison doesn't
        // report it as missing. Without a row there is no product id to note, but the mail is sent
        // all the same.
        if (row) Purchases().PushToFinishTransctionInfos(order.transaction, row->product_id());
    }
}
