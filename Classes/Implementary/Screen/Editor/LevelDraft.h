// The grade of a level that the editor works on. A change goes into the level's row, which the whole game
// reads, and into the table's document. It lasts until the game closes.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Static/Level/StaticLevel.h"
#include "Implementary/GameObject/Level/CustomLevelData.h"
#include "Shared/Tools/UtilsRecord.h"

class LevelInfo;

// A column with a value for each grade.
template <class T>
struct LevelColumn {
    const char* key;
    const PerGrade<T>& (StaticLevel::*values)() const;
};

namespace LevelColumns {

inline constexpr LevelColumn<int> kIncome{"Incomes", &StaticLevel::incomes},
    kPrefabIncome{"PrefabIncomes", &StaticLevel::prefab_incomes},
    kFoods{"FoodsSize", &StaticLevel::foods_size}, kOrders{"MissionsSize", &StaticLevel::missions_size},
    kCellMax{"CellMaxSize", &StaticLevel::cell_max_size},
    kObjectiveKind{"ObjectiveType", &StaticLevel::objective_type},
    kObjective{"Objective", &StaticLevel::objective}, kLimitKind{"LimitType", &StaticLevel::limit_type},
    kCondition{"ConditionType", &StaticLevel::condition_type},
    kRevives{"ReviveTimes", &StaticLevel::revive_times};
inline constexpr LevelColumn<float> kLimit{"Limit", &StaticLevel::limit},
    kAppear{"Appear", &StaticLevel::appear}, kWaiting{"WaitingTime", &StaticLevel::waiting_time},
    kRecover{"RecoverTime", &StaticLevel::recover_time},
    kOrderTime{"MissionTime", &StaticLevel::mission_time};
inline constexpr LevelColumn<IntList> kTargets{"TargetsIds", &StaticLevel::targets_ids},
    kPreferred{"PreferIds", &StaticLevel::prefer_ids}, kAddedDishes{"SrcAddIds", &StaticLevel::src_add_ids};

inline std::string Spelled(const std::vector<int>& values) { return Utils::ToStringFromIntArray(values); }
inline std::string Spelled(const std::vector<float>& values) { return Utils::ToStringFromFloatArray(values); }
inline std::string Spelled(const std::vector<IntList>& values) {
    return Utils::ToStringFromInt2dArray(values);
}

}  // namespace LevelColumns

class LevelDraft {
public:
    // Changes nothing and returns false if the player doesn't have this level.
    bool Open(const StaticLevel& level, int grade);
    void Close();  // forgets the level, its generated content and its orders
    bool IsOpen() const { return level_ != nullptr; }

    const StaticLevel& level() const { return *level_; }
    int grade() const { return grade_; }
    CustomLevelData& content() const { return *content_; }
    const LevelInfo& info() const { return *info_; }

    // Extends a column that has no value for this grade yet.
    template <class T>
    void Set(const LevelColumn<T>& column, const T& value) {
        const PerGrade<T>& own = (level_->*column.values)();
        std::vector<T> values(own.begin(), own.end());
        if (std::ssize(values) < grade_) values.resize(grade_);
        values[grade_ - 1] = value;
        Store(column.key, LevelColumns::Spelled(values));
    }
    template <class T>
    void SetInAllGrades(const LevelColumn<T>& column, const T& value) {
        Store(column.key, LevelColumns::Spelled(std::vector<T>(StaticLevel::grade_index(3) + 1, value)));
    }

    // Another kind of objective starts with what the level is expected to bring: the old number counted
    // something else.
    void SetObjectiveKind(int kind);

    // After a change: brings the values named by `parts` back into their ranges.
    enum : int { kDishes = 1, kOrderCount = 2, kObjectiveValue = 4, kLimitValue = 8, kAll = 15 };
    void Recompute(int parts);
    void Deal();     // new orders
    void Shuffle();  // the same dishes in new orders

private:
    void Store(const char* key, const std::string& text);
    int Confine(const LevelColumn<int>& column, int value, CustomLevelData::Range range);
    void CheckTargets();

    const StaticLevel* level_ = nullptr;
    LevelInfo* info_ = nullptr;
    CustomLevelData* content_ = nullptr;  // owned by the LevelDataGenerator
    int grade_ = 1;
};
