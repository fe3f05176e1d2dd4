// A dish that guests order, made of base foods. It has no levels of its own: what it earns and how fast it
// comes depends on the levels of its foods and their machines.
//
// `level` and `count` ask for a level of the chapter, see KitchenItem::CheckCondition. Shop items stand for
// levels of foods and machines: the targets of a game level are the items that the player should have for it.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Static/Core/StaticMainFoodTbl.h"
#include "engine/base/Object.h"

class BaseFoodInfo;
class MachineInfo;
class StaticBaseFood;
class StaticMachine;

class MainFoodInfo : public Object {
public:
    explicit MainFoodInfo(const StaticMainFood* row) : row_(row) {}
    const StaticMainFood* static_mainfood() const { return row_; }
    int GetChapterID() const;  // its main chapter, or that of the party being played
    std::string GetSubTypeName() const;

    // --- Its base foods
    bool ExistBaseFood(int id) const;
    bool ExistBaseFoods(const std::vector<int>& ids) const;
    bool CheckBaseFoods(const std::vector<int>& ids) const;  // whether it is made of exactly these
    bool IsIncludeFood(const MainFoodInfo* other) const;
    void CollectBaseFoods(std::vector<int>& out) const;  // each once, 0 for free places too
    int GetBaseFoodsNum() const;
    bool IsBaseFoodsGradeMax() const;
    bool IsMachineInside(int machine) const;  // whether the machine works on any of them
    BaseFoodInfo* GetVectorBaseFood() const;
    BaseFoodInfo* GetProductBaseFood() const;
    bool IsVectorFood() const { return GetVectorBaseFood() != nullptr; }
    bool IsProductFood() const;
    bool IsMoreVectorFoods() const;

    // --- What a level offers
    bool IsConditionMainFood(int level, int count) const { return !NeedReplaceMainFood(level, count); }
    bool NeedReplaceMainFood(int level, int count) const;      // a food is still locked
    MainFoodInfo* GetConditionMainFood(int level, int count);  // itself, or what is served in its place
    int GetLevelSrcNum(int level, int count) const;            // its weight when orders are drawn

    // --- What it earns
    int GetTurnover(bool at_top) const;
    // The income at the levels of `targets`; with `at_least_current` at the player's own levels where these
    // are higher. Kept until ResetIncome, so that a whole level is prepared with the same numbers.
    int GetIncomeForTarget(const std::vector<int>& targets, int, bool recompute, bool at_least_current);
    int income() const { return income_; }
    bool HasIncome() const { return income_ > 0; }
    void ResetIncome() { income_ = 0; }

    // --- Levels that shop items grant; 1: none of them does
    static int GetLevelForBaseFood(const StaticBaseFood* row, const std::vector<int>& items);
    static int GetLevelForMachine(const StaticMachine* row, const std::vector<int>& items);
    static int GetLevelForTarget(int object_type, int object, const std::vector<int>& items);

    // --- Its pace, set by one machine
    MachineInfo* GetMakingTimeMachine() const;
    int GetMakingMachineLevel(const std::vector<int>& items) const;
    int GetMakingNum(int level) const;
    float GetMakingTime(int level) const;
    float GetSpeedForTarget(const std::vector<int>& items) const;  // portions a second
    float GetDifficultyDegree() const;

    void CollectBubbleTipsIds(std::vector<int>& out) const;

    // --- Tutorials of new dishes. `level` is the one that unlocks a food.
    bool CheckLevelNewFood(int level, bool check_tutor) const;
    BaseFoodInfo* GetTutorBaseFood(int level) const;
    bool NeedsTutorElseTaught(BaseFoodInfo* food) const;  // if false, usually marks the food as taught
    bool IsNeedForceTutor(int level) const;
    bool IsNoNeedTutor(int level) const;
    void CompleteTutor();

private:
    std::vector<BaseFoodInfo*> Foods() const;

    const StaticMainFood* row_;
    int income_ = 0;          // 0: not computed
    bool is_taught_ = false;  // in this run
};
