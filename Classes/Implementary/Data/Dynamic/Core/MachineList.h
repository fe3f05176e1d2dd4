// Kitchen machines and their levels.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class MachineInfo;

class LevelInfo;

// Adds no fields to RuntimeList. The size and the lookups agree with each other: a chapter has 0
// machines, and no index yields one.
class MachineList : public RuntimeList {
public:
    void SaveMachineInfo(bool at_once);
    // Can be null, so callers have to test the result before using it.
    MachineInfo* machine_info(int id) const;
    int GetChapterMachinesSize(int chapter, bool upgradable) const;
    MachineInfo* GetMachine(int chapter, int index, bool upgradable) const;
    void GetChapterMachines(int chapter, std::vector<MachineInfo*>& out, bool upgradable) const;
    void ResetChapterAllGradeFree(int chapter);
    void ReadMachineInfo();
    int ForceFulfilLevelProgressMachinesGrade(LevelInfo* level, bool full_grade);
};
