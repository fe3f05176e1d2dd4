// Kitchen machines and their levels.
#pragma once

#include "Implementary/Data/Dynamic/Core/Kitchen/KitchenList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"

// What a machine does: 1 puts dishes together, 2 makes them, 3 cooks, 10 carries, 11 passes food on.
// The `excluded` of GetChapterItems lists types of the machine table instead.
using EMachineSubType = int;

class MachineList : public KitchenList<MachineInfo> {
public:
    MachineList() : KitchenList(25) {}
    void Initialize() override;
    void ReadMachineInfo() { ReadLevels(); }
    void SaveMachineInfo(bool upload) const { SaveLevels(upload); }

    MachineInfo* machine_info(int id) const { return infos_.Find(id); }
    MachineInfo* machine_info_for_index(int index) const { return ForIndex(index); }

    // --- Of a chapter. `upgradable` leaves out machines that never get a further level of their own.
    void GetChapterMachines(int chapter, std::vector<MachineInfo*>& out, bool upgradable) const;
    int GetChapterMachinesSize(int chapter, bool upgradable) const;
    MachineInfo* GetMachine(int chapter, int index, bool with_levels) const;
    // The machine's index among all machines of the chapter; -1 if the chapter doesn't have it.
    int GetMachineChanpterIndex(int chapter, int machine) const { return PlaceIn(chapter, machine); }
    MachineInfo* GetCanLevelUpMachine(int chapter) const;
    MachineInfo* GetCanLevelUpTypeMachine(int chapter, EMachineSubType type) const;

    // Shop items from level `from_level` on, of the machines for which CheckCondition(level, count) is true.
    void GetChapterItems(int chapter, std::vector<int>& out, int from_level, int level, int count,
                         const std::vector<EMachineSubType>* excluded = nullptr) const;
    void GetChapterItems(int chapter, std::vector<int>& out, int from_level) const;  // of all machines
    void GetChapterLoadResIds(int chapter, int level, std::vector<int>& out) const;

    int ForceFulfilLevelProgressMachinesGrade(const LevelInfo* level, bool include_chapter) {
        return RaiseAll(level, include_chapter);
    }
};
