/*
 * Moves foods from the event's progress into the stock, serves orders from it and draws the next
 * ones. All state is in fields of the ActivityInfo that Event() casts to, so a DriveIn must always
 * be part of one. TransFormFoodNums fills the stock, then FinishDriveInOrder takes the order out
 * of it, counts it, and either calls UpdateNewOrder or pays the final reward and ends the event.
 */
#include "Implementary/Data/Dynamic/System/Activity/DriveIn.h"

#include <algorithm>
#include <numeric>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Rank/RivalIdentities.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Settings.h"

namespace {

using Foods = DriveIn::Foods;

constexpr int kMostDishes = 1000;  // of one food: dishes are drawn one by one, and each flies into the bag

int Total(const Foods& foods) { return std::accumulate(foods.begin(), foods.end(), 0); }

// Stored numbers are limited here, so -5 becomes 0 and 4000 becomes 1000.
Foods Read(const std::vector<int>& list) {
    Foods foods{};
    for (size_t food = 0; food < foods.size(); ++food)
        foods[food] = std::clamp(EntryOr0(list, food), 0, kMostDishes);
    return foods;
}

std::vector<int> ToList(const Foods& foods) { return {foods.begin(), foods.end()}; }

int DrawFood() {
    const int draw = Random::Get().Int(0, 100);
    return draw < 33 ? 0 : draw < 66 ? 1 : 2;
}

// Draws `size` dishes out of a stock that holds more. After a limited number of draws, the rest are dishes of
// the food that the stock has most of.
Foods DrawOrder(const Foods& stock, int size) {
    Foods order{};
    int left = size;
    // Drawing a food that is used up costs a draw but adds no dish. With stock {5, 1, 0}, size 4
    // and only {1, 1, 0} drawn at the end, the second loop adds food 0 twice, which gives {3, 1,
    // 0}.
    for (int draws = Total(stock) + 3; left > 0 && draws > 0; --draws)
        if (const int food = DrawFood(); order[food] < stock[food]) ++order[food], --left;
    for (; left > 0; --left) {
        int most = 0;
        for (int food = 1; food < 3; ++food)
            if (stock[food] - order[food] > stock[most] - order[most]) most = food;
        ++order[most];
    }
    return order;
}

}  // namespace

ActivityInfo& DriveIn::Event() { return static_cast<ActivityInfo&>(*this); }
const ActivityInfo& DriveIn::Event() const { return static_cast<const ActivityInfo&>(*this); }

// Each order has two objectives. Six of them make 3 orders, and the order with number 1, counted
// from 0, has its limit at index 1 and its size at index 1 + 3 = 4.
int DriveIn::GetDriveInOrders() const { return Event().GetObjectiveSize() / 2; }
bool DriveIn::IsDriveInOver() const { return Event().custom_data_ >= GetDriveInOrders(); }
Foods DriveIn::GetDriveInOrder() const { return Read(Event().custom_list); }
Foods DriveIn::GetDriveInStock() const { return Read(Event().custom_list2); }

int DriveIn::GetCurrentOrderNums() const {
    if (IsDriveInOver()) return 0;
    return std::min(Event().static_activity()->objective(Event().custom_data_ + GetDriveInOrders()),
                    kMostDishes);
}

// An order started at second 1000 with a limit of 5 minutes ends at 1300, so 60 seconds are left
// at 1240.
int DriveIn::GetCurrentOrderSecs() const {
    if (IsDriveInOver() || Event().time_stamp == 0) return 0;
    const int64_t end = Event().time_stamp + Event().static_activity()->objective(Event().custom_data_) * 60;
    return static_cast<int>(std::max<int64_t>(end - Clock::Get().Seconds(), 0));
}

bool DriveIn::IsOrderInStock() const {
    const Foods stock = GetDriveInStock(), order = GetDriveInOrder();
    // An order without dishes can't be served.
    bool has_all = Total(order) > 0;
    for (int food = 0; food < 3; ++food) has_all = has_all && order[food] <= stock[food];
    return has_all;
}

// Totals count only while foods are pending: without any, stock {4, 0, 0} isn't enough for order
// {1, 2, 1}.
bool DriveIn::CheckCanOrderFood() const {
    const int pending = Event().progress();
    return IsOrderInStock() || (pending > 0 && GetCurrentOrderNums() <= Total(GetDriveInStock()) + pending);
}

// Includes the current order: if 4 and 6 dishes are still to be served, a stock of 7 and 3 pending
// foods reach the total of 10.
bool DriveIn::HasEarnedPrize() const {
    int wanted = 0;
    for (int order = Event().custom_data_; order < GetDriveInOrders(); ++order)
        wanted +=
            std::clamp(Event().static_activity()->objective(order + GetDriveInOrders()), 0, kMostDishes);
    const int earned = Total(GetDriveInStock()) + std::min(Event().progress(), kMostDishes);
    return !IsDriveInOver() && wanted <= earned && CheckCanOrderFood();
}

int DriveIn::GetDisCountFoodNums() const {
    return std::max(GetCurrentOrderNums() - Event().progress() - Total(GetDriveInStock()), 0);
}

void DriveIn::TransFormFoodNums() {
    int left = std::min(Event().progress(), kMostDishes);
    if (left <= 0) return;
    Foods stock = GetDriveInStock(), missing = GetDriveInOrder();
    for (int food = 0; food < 3; ++food) missing[food] -= stock[food];
    const auto fill = [&](int food) {
        // A surplus in the stock makes `missing` negative, which must count as 0.
        const int count = std::clamp(missing[food], 0, left);
        stock[food] += count;
        left -= count;
    };
    // The food that the order lacks most comes first. On purpose: if several are lacking equally, all foods
    // are filled up once for each of them, so that some may get more than the order needs.
    for (int food = 0; food < 3; ++food) {
        // With order {4, 4, 0}, an empty stock and 10 foods, the round for food 0 hands out 4 and
        // 4, and the round for food 1 gives it the last 2, so the stock becomes {4, 6, 0}.
        if (missing[food] < std::ranges::max(missing)) continue;
        const int first = food == 0 ? 1 : 0, second = food == 2 ? 1 : 2;
        fill(food);
        fill(missing[second] < missing[first] ? first : second);
        fill(missing[second] < missing[first] ? second : first);
    }
    for (; left > 0; --left) ++stock[DrawFood()];
    Event().custom_list2 = ToList(stock);
    // These foods are in the stock now, and would count twice if they stayed in the progress.
    Event().SetProgress(0);
    ActivityInfo::Save();
}

// If the stock holds more than the order's size, the order can be served at once. Otherwise it is
// the whole stock plus random dishes: {2, 1, 0} and two more for size 5.
void DriveIn::UpdateNewOrder() {
    constexpr int kPlainHeads = -1;
    const Foods stock = GetDriveInStock();
    const int size = GetCurrentOrderNums(), total = Total(stock);
    Foods order = stock;
    if (total > size) order = DrawOrder(stock, size);
    for (int missing = size - total; missing > 0; --missing) ++order[DrawFood()];
    Event().custom_data2_ = RivalIdentities::GetRandomUserHeadIcon(kPlainHeads);
    Event().custom_data4_ = RivalIdentities::GetRandomUserHeadFrameIcon();
    Event().time_stamp = Clock::Get().Seconds();
    Event().custom_list = ToList(order);
    ActivityInfo::Save();
}

// Null can mean that the order was refused, that more orders follow, or that the event has no
// reward.
const RewardInfo* DriveIn::FinishDriveInOrder() {
    if (IsDriveInOver() || !IsOrderInStock()) return nullptr;
    Settings::Batch batch;
    Foods stock = GetDriveInStock();
    const Foods order = GetDriveInOrder();
    for (int food = 0; food < 3; ++food) stock[food] -= order[food];
    // The stock and the count must be up to date before UpdateNewOrder, which reads both.
    Event().custom_list2 = ToList(stock);
    ++Event().custom_data_;
    Event().ReportProgress(Event().custom_data_);
    if (!IsDriveInOver()) {
        UpdateNewOrder();
        return nullptr;
    }
    const RewardInfo* reward = Event().GetRewardInfo(0);
    if (reward) Economy().GetDriveInFinalReward(reward->static_reward()->id(), {}, nullptr);
    Event().EndActivity();
    return reward;
}
