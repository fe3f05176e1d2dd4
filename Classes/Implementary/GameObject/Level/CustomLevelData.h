// The dishes of one play. A grade only says how many orders and dishes it has, and what the dishes should be
// worth. This class picks them from the chapter's dishes: first the new ones, each for an order of its own,
// then others until the worth is reached. Then it deals them to the orders.
//
// Dishes have the incomes of the upgrade levels that the grade aims at.
#pragma once

#include <utility>
#include <vector>

#include "engine/base/Object.h"

class BaseFoodInfo;
class ChapterInfo;
class LevelInfo;
class MainFoodInfo;
class StaticLevel;

class CustomLevelData : public Object {
public:
    using Foods = std::vector<MainFoodInfo*>;
    using Range = std::pair<int, int>;

    bool Init(LevelInfo* level, int grade);
    void Reset() { *this = {}; }
    void Clear() { Reset(); }
    bool IsFree() const { return level_info_ == nullptr; }
    bool Equals(const LevelInfo* level) const { return level_info_ == level; }

    // --- Generating (CustomLevelData.cpp)
    void UpdateMissions(bool shuffle, bool skip_prefer);
    void UpdateLevelMissions(bool enter_orders);
    // These return how many new dishes come first.
    int UpdateMissionsFood();
    int UpdateMissionFoodNum();
    int UpdateMissionFoodNum(const Foods& new_foods);
    void RandomSortMissionsFood(bool regenerate, bool shuffle);
    void RandomSortMissionsFoodNum(bool regenerate, bool shuffle);  // and deals the dishes to the orders

    const Foods& mission_foods() const { return mission_foods_; }
    int GetMissionFoodsSize() const { return static_cast<int>(mission_foods_.size()); }
    int GetMissionsSize() const { return static_cast<int>(mission_food_nums_.size()); }
    int GetMissionFoods(int order, Foods& out) const;
    int GetMissionBaseFoodNum(int base_food) const;
    int GetLevelMissionsIncome() const { return IncomeOf(mission_foods_); }
    int GetLevelIncomeOverflow() const;
    int GetMissionsPreferBaseFoodsIncomeDiff() const;

    // --- Sources: the dishes to pick from, each as often as it should come, the cheapest first
    // (CustomLevelSources.cpp). `at_least_current`: with the player's levels where those are higher.
    bool CheckSrcFoods(bool force, bool skip_prefer, bool at_least_current);  // true: nothing was preferred
    void SortSrcFoods(bool force);
    void SortSrcFoodsForIncome(Foods& foods, bool recompute, bool at_least_current) const;
    const Foods& src_foods() const { return src_foods_; }
    int GetSrcFoodsSize() const { return static_cast<int>(src_foods_.size()); }
    MainFoodInfo* GetSrcFood(int index) const;
    MainFoodInfo* GetSrcMinIncomeFood() const { return src_foods_.empty() ? nullptr : src_foods_.front(); }
    MainFoodInfo* GetSrcMaxIncomeFood() const { return src_foods_.empty() ? nullptr : src_foods_.back(); }
    int GetSrcMaxIncome() const;               // 0 without sources
    void GetSrcNativeFoods(Foods& out) const;  // each once
    int GetSrcNativeFoodsSize() const;
    MainFoodInfo* GetSrcNativeFood(int index) const;
    int GetSrcFoodsTotalIncome() const { return IncomeOf(src_foods_); }
    float GetSrcFoodIncomeAvg() const;
    int GetSrcCloseMinIncomeFoodIndex(int income) const;
    MainFoodInfo* GetSrcCloseMinIncomeFood(int income) const;

    // --- Adds dishes that use the shop items the grade is tuned for, until they are `ratio` of all
    int GetPreferNeedNum(const std::vector<int>& items, float ratio) const;
    void CheckSrcPreferFoods(const std::vector<int>& items, bool recompute, float ratio, bool resort,
                             bool at_least_current);
    // Returns how many dishes are still needed.
    int CheckSrcPreferBaseFood(int base_food, int need, bool recompute, bool at_least_current);
    bool IsFulfilCultivationPrefer() const;
    bool CheckCurPreferFulfil() { return cur_prefer_fulfil_ = IsFulfilCultivationPrefer(); }
    bool IsCurPreferFulfil() const { return cur_prefer_fulfil_; }
    bool HasCurLevelOtherUnfulfilPrefer() const;

    // --- Dishes that are new at this level. `check_tutor`: only those still to be taught.
    bool IsSrcLevelNewFood(const MainFoodInfo* food, bool check_tutor) const;
    bool IsSrcNewFoodsIncludeFood(const MainFoodInfo* food, bool check_tutor) const;
    // Asks only about mission_foods()[dish], or with -1 about all sources.
    bool IsSrcExistNewFood(bool check_tutor, int dish = -1) const;
    void GetSrcLevelNewFoods(Foods& out, bool sort) const;
    int GetSrcLevelNewFoodsNum() const;
    bool IsSrcLevelNewFoodIndex(int index) const;

    // --- The grade's numbers (CustomLevelDesign.cpp, like all below). Times in seconds.
    int GetLevelIncome() const;
    int GetLevelPrefabIncome() const;
    int GetCurLevelMissionsSize() const;
    int GetCurLevelFoodsSize() const;
    int GetLevelCellMaxSize() const;
    float GetLevelMissionFoodsNumAvg() const;
    int GetLevelComboIncomeMax(int dishes) const;
    int GetLevelComboMax() const { return GetLevelComboIncomeMax(GetMissionFoodsSize()); }
    float GetMissionEnterDurationNative() const;
    float GetMissionEnterSpeedNative() const;  // units a second
    static float GetMissionExitDurationRadio() { return 0.88f; }

    // --- What the level editor asks. A count of 0 means the grade's orders; `native`: as the row has it.
    int editor_progress_id = 0;  // the editor's choice of how far the chapter has got
    int GetNeedLevelProgressID() const;
    bool HasCustomMissionsFoodsIncome() const { return custom_missions_income_ > 0; }
    int GetCurLevelMissionsIncome(bool recompute) const;
    int GetLevelFeeExpectationValue() const { return GetLevelMissionsFeeValue(100, true); }
    int GetLevelMissionsFeeValue(int percent, bool enabled) const;
    int GetCustomComboValue(int dishes) const { return GetLevelComboIncomeMax(dishes) / 100; }
    int GetLevelComboExpectationValue() const { return GetLevelComboMax() / 100; }
    int GetLevelAdjustTurnover() const;
    // Tries counts above and below `dishes`; only above with `direction` 1, only below with 2.
    int CountMissionsFoodsSizeForSrcFoods(int dishes, int direction = 0);
    float GetCustomAppearTime(bool native) const;
    float GetCustomMissionTime() const;
    float GetCustomMissionIntervalTime(bool native) const;
    float GetLevelDuration(int orders, bool native) const;
    int GetCustomLevelLimit() const;
    int GetLevelGuestNum(int orders, bool use_limit) const;
    Range GetFoodsNumRange() const { return GetFoodsNumRange(GetCurLevelMissionsSize()); }
    Range GetFoodsNumRange(int orders) const;
    Range GetMissionsNumRange(int dishes) const;
    Range GetObjectiveRange(int dishes) const;
    Range GetLimitRange(int orders) const;
    Range GetLimitRangeForKitchen(int orders) const;  // what the orders need, less what revives add
    Range GetProgressRange() const;
    static Range GetReviveRange() { return {0, 5}; }
    static Range GetAppearRange() { return {0, 10}; }
    static Range GetWaitingRange() { return {10, 50}; }
    static Range GetCellMaxNumRange() { return {1, 3}; }
    static std::pair<float, float> GetMissionTimeRange() { return {1.f, 10.f}; }
    std::pair<float, float> GetRecoverRange() const;
    // Dishes that would make the last order hard.
    void GetLevelLastMissionFoods(Foods& out, const std::vector<int>& items = {}) const;
    void GetLevelLastMissionFoodsForHard(Foods& out) const;
    void GetLevelLastMissionFoodsForKitchen(Foods& out, const std::vector<int>& items) const;
    void GetLevelLastMissionFoodsForKitchen(const BaseFoodInfo* food, int count, Foods& out) const;
    int GetLevelLastMissionFoodsNextMakingNum(const BaseFoodInfo* food, int level, bool any) const;

private:
    const StaticLevel& row() const;
    ChapterInfo* chapter() const;
    static bool IsInEditor();
    static int IncomeOf(const Foods& foods);
    static BaseFoodInfo* BaseFoodOfItem(int item);
    void FindSources();
    void FindDishesWith(int base_food, Foods& out) const;
    bool TeachesNoMore() const;
    void Deal();
    Range DishesForIncome() const;  // dishes for the grade's income, if all were the dearest or the cheapest

    LevelInfo* level_info_ = nullptr;
    int progress_ = 0;  // the grade
    Foods src_foods_;
    Foods mission_foods_;                 // of all orders, one after the other
    std::vector<int> mission_food_nums_;  // for each order
    int custom_missions_income_ = 0;      // 0: GetLevelIncome() counts
    bool cur_prefer_fulfil_ = false;
};
