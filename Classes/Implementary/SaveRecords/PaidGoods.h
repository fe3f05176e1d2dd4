// The goods in a save that were bought with real money, except gems. A player who chooses between two saves
// is asked before a purchase is lost, and never loses a pass or a paid day.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Dynamic/Core/Purchase/Transaction.h"

struct PaidGoods {
    struct Order {
        std::string transaction;  // empty: a gift code brought it
        int purchase = 0;
        bool operator==(const Order&) const = default;
    };
    // A season pass, a month card or a week of daily gifts that isn't over, or a purchase that waits in the
    // mailbox.
    struct Running {
        Seller seller;
        Order order;
    };

    using List = std::vector<Running>;

    // Reads the goods of a save; `record` returns its texts. Call RecordLists::PrepareSnapshots first.
    static PaidGoods In(const std::function<std::string(ERecordId)>& record);

    bool HasMoreThan(const PaidGoods& other) const;
    // The running goods of this save that `other` never received.
    List MissingIn(const PaidGoods& other) const;
    // Shown to the player to tell the two saves apart: the running goods of this save, and its purchases that
    // `other` never received.
    std::vector<int> PurchasesBeside(const PaidGoods& other) const;
    // The purchases that are lost when `other` replaces this save. Goods that still run aren't lost: Mail()
    // brings them.
    std::vector<int> PurchasesLostTo(const PaidGoods& other) const;
    // Puts `missing` into the mailbox of the save now in use.
    static void Mail(const List& missing);

    // The purchases handed out, the latest last, without those that a store restores by itself.
    std::vector<Order> orders;
    List running;

private:
    bool Knows(const Order& order) const;
};
