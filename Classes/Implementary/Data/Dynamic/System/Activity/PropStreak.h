// The part of ActivityInfo for two kinds of event, the prop levels and the flower master, which lend boosters
// for levels won in a row. Their "RewardIds" are props. custom_data() is the streak before the last level; in
// the prop levels, custom_data2() is the streak that the menu showed last.
#pragma once

#include "Implementary/Data/Static/System/ActivityKinds.h"

class ActivityInfo;
class FunctionPropInfo;
class StaticRes;

class PropStreak {
public:
    bool IsPropLevelsActivityLevelsFull() const;
    void HandlePropLevelsActivityLevelSuccess();
    void HandlePropLevelsActivityLevelFailed();
    void CheckPropLevelsActivityLevelCurProps();  // lends the boosters of the streak, or takes all away
    bool IsPropLevelsActivityPropsChanged() const;
    // The streak before the last level; -1 if the event is of another kind.
    int GetPropLevelsActivityPropsPreProgress() const;
    void AdjustPropLevelsActivityPropsProgress();
    bool IsPropLevelsActivityPropsChanged2() const;
    // The streak as it was last shown; -1 if the event is of another kind.
    int GetPropLevelsActivityPropsPreProgress2() const;
    void AdjustPropLevelsActivityPropsProgress2();
    bool HasPropLevelsActivityCurProps() const;
    const StaticRes* GetPropLevelsActivityElement(int streak) const;
    const StaticRes* GetPropLevelsActivityCurElement() const;

    // The event's props; "Cur": those that the streak has earned. 0 or null if the event is of another kind.
    int GetPropLevelsActivityPropSize(EActivityType kind) const;
    int GetPropLevelsActivityCurPropSize(EActivityType kind) const;
    FunctionPropInfo* GetPropLevelsActivityProp(int index, EActivityType kind) const;
    FunctionPropInfo* GetPropLevelsActivityCurProp(int index, EActivityType kind) const;

    bool IsFlowerMasterActivityLevelsFull() const;
    void HandleFlowerMasterActivityLevelSuccess();
    void HandleFlowerMasterActivityLevelFailed();
    void CheckFlowerMasterActivityLevelCurProps();
    FunctionPropInfo* GetFlowerMasterActivityCurProp(int index) const;

private:
    ActivityInfo& Event();
    const ActivityInfo& Event() const;
    bool IsPropLevels() const;
    bool IsFlowerMaster() const;
    FunctionPropInfo* Prop(int index, int of_first) const;
    void SetStreak(int streak);
    void Lengthen();
    void LendProps(int count);
};
