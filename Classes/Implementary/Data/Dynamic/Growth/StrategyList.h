// Growth strategies and tags.
#pragma once

#include <functional>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

struct StrategyTag;
struct StrategyTag;

class StrategyList : public RuntimeList {
public:
    void LevelPass();
    bool CanHandleStrategyTag(int strategy, bool log, bool report) const;
    bool CheckStrategyTagActive(int strategy, bool log) const;
    bool CheckStrategyTagInCD(int strategy, bool log) const;
    StrategyTag* CheckStrategyTag(int strategy, bool report);
    StrategyTag* HandleStrategyTag(int strategy, const std::function<void(int state, int value)>& done);
    void FinishStrategyTag(int strategy);
    void SaveStrategies();
    void ResertADInterStrategy();
    void GameLogin();
    void CheckAllStrategyTags();
    void ClearStrategies();
    void ClearOnlineInfo();
};
