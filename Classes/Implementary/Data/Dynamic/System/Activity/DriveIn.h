// The side of ActivityInfo that keeps the drive-in: drivers who order from a stock of three foods.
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
    int GetCurrentOrderSecs() const;  // left; 0: it has run out, or there is none yet
    Foods GetDriveInOrder() const;
    Foods GetDriveInStock() const;
    bool IsDriveInOver() const;

    // Also true when foods that aren't in the stock yet would make the order's number, of whatever kind.
    bool CheckCanOrderFood() const;
    // The foods that were earned serve all drivers who are still to come. The prize then outlasts the event's
    // time.
    bool HasEarnedPrize() const;
    int GetDisCountFoodNums() const;  // missing for the order

    void TransFormFoodNums();  // into the stock, first what the order lacks
    void UpdateNewOrder();     // of another driver
    // Refused when the stock lacks any of it. The last one ends the event; its reward is then granted in the
    // same write, for the caller to show.
    const RewardInfo* FinishDriveInOrder();

private:
    bool IsOrderInStock() const;
    ActivityInfo& Event();
    const ActivityInfo& Event() const;
};
