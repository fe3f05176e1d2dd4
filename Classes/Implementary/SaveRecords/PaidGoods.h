// What a save holds for real money, beside the gems that it shows: whoever chooses between two saves loses no
// purchase unasked, and no pass or paid day at all.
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

    // Of the save with these texts. The tables for snapshots are loaded.
    static PaidGoods In(const std::function<std::string(ERecordId)>& record);

    bool HasMoreThan(const PaidGoods& other) const;
    // What runs here and never came to the other save.
    List MissingIn(const PaidGoods& other) const;
    // By which the player tells the two apart: what runs here, and the purchases that never came to the
    // other.
    std::vector<int> PurchasesBeside(const PaidGoods& other) const;
    // What goes with this save when the other one takes its place: all but what still runs, see Mail.
    std::vector<int> PurchasesLostTo(const PaidGoods& other) const;
    // Lays it into the mailbox of the save that counts now.
    static void Mail(const List& missing);

    // Handed out, the latest last. Those that a store gives back by itself don't count.
    std::vector<Order> orders;
    List running;

private:
    bool Knows(const Order& order) const;
};
