// The dishes of one order, up to three, and how far each has come. Filled places are the first ones.
//
// A dish "as offered" is the variant that the entered level serves in its place.
#pragma once

#include <array>
#include <vector>

class MachineInfo;
class MainFoodInfo;

class MissionFoods {
public:
    using Foods = std::vector<MainFoodInfo*>;
    static constexpr int kPlaces = 3;

    // --- As dealt
    void SetMissionFood(int index, MainFoodInfo* food);
    void SetMissionFoods(const Foods& foods);
    void ClearMissionFoods() { foods_ = {}; }
    MainFoodInfo* GetMissionFood(int index) const;
    void GetMissionFoods(Foods& out, bool waiting_only) const;
    int GetMissionFoodsSize() const;
    bool HasMissionFood() const { return foods_[0] != nullptr; }
    bool CompareMissionFoods(const Foods& foods) const;  // whether `foods` hold all of the order's dishes
    bool ExistMissionFoods(const Foods& foods) const;    // whether the order holds `foods`; false if empty
    int GetMissionIncome() const;                        // by the prices with which the level was planned

    // --- As offered
    MainFoodInfo* GetAdjustMissionFood(int index) const;
    int GetAdjustMissionFoodIndex(int food_id) const;  // -1: the order lacks it
    Foods OfferedFoods(bool waiting_only) const;
    bool ExistMissionBaseFood(int base_food) const { return GetMissionBaseFoodNum(base_food) > 0; }
    int GetMissionBaseFoodNum(int base_food) const;  // counts the dishes with `base_food`
    int GetMissionBaseFoodsNum(const std::vector<int>& base_foods) const;
    int GetMachineFoodNum(const MachineInfo* machine) const;
    int GetMissionFoodsTurnover(bool served_only, bool at_top = false) const;

    // --- How far they have come
    bool IsMissionWaiting() const { return Count(kWaiting) > 0; }
    bool IsMissionWaiting(int index) const {
        return index >= 0 && index < kPlaces && signs_[index] == kWaiting;
    }
    bool HasWaitingMissionFood() const { return IsMissionWaiting(); }
    int GetMissionWaitingCount() const { return Count(kWaiting); }
    int GetMissionWaitingFoodsSize() const { return Count(kWaiting); }
    bool IsMissiongBingoNow() const { return Count(kServing) > 0; }
    bool IsMissionAlmostSuccess() const { return !IsMissionWaiting(); }
    bool IsMissionSuccess() const { return !IsMissionWaiting() && !IsMissiongBingoNow(); }
    void ResetMissionsFoodSign() { signs_.fill(kNoDish); }

protected:
    enum ESign { kWaiting, kServing, kServed, kNoDish };
    int Count(ESign sign) const;
    bool Offers(int index, int food_id) const;
    int FindWaiting(int food_id) const;  // -1: none

    std::array<MainFoodInfo*, kPlaces> foods_{};
    std::array<ESign, kPlaces> signs_{kNoDish, kNoDish, kNoDish};
};
