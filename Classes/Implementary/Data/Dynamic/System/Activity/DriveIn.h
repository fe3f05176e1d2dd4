// The part of ActivityInfo for the drive-in: drivers who order from a stock of three foods.
//
// Foods come from levels. They are the event's progress until its menu puts them into the stock. The
// objectives are the orders' limits in minutes, then their sizes. The first custom value counts the orders
// served, the others are the driver's head and frame; the custom lists are the order and the stock, the time
// stamp the order's start. A reward count of 1 says that the help was shown.
#pragma once

#include <array>

class ActivityInfo;
class RewardInfo;

class DriveIn {
public:
    using Foods = std::array<int, 3>;

    int GetDriveInOrders() const;  // in the whole event
    int GetCurrentOrderNums() const;
    int GetCurrentOrderSecs() const;  // the time left; 0: it has run out, or there is no order yet
    Foods GetDriveInOrder() const;
    Foods GetDriveInStock() const;
    bool IsDriveInOver() const;

    // True if the stock holds the order, or if the stock and the foods won since are at least as many as the
    // order, of whatever kind.
    bool CheckCanOrderFood() const;
    // True if the foods earned so far serve all drivers still to come. The event then lives on past its time,
    // so that the player can get the prize.
    bool HasEarnedPrize() const;
    int GetDisCountFoodNums() const;  // how many foods the order still lacks

    void TransFormFoodNums();  // puts foods into the stock, first what the order lacks
    void UpdateNewOrder();     // draws the next driver's order
    // Serves the order, unless the stock lacks any of it. The last order ends the event and pays its reward,
    // which is returned for the caller to show.
    const RewardInfo* FinishDriveInOrder();

private:
    bool IsOrderInStock() const;
    ActivityInfo& Event();
    const ActivityInfo& Event() const;
};
