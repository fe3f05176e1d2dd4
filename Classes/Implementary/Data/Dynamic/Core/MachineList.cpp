/*
 * Registers the machine list and answers its lookups with constants: null for a machine and 0 for
 * a size or a result. Loading and saving only pass a label to NOT_BUILT, so neither touches a
 * record here.
 */
#include "Implementary/Data/Dynamic/Core/MachineList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(MachineList)

void MachineList::SaveMachineInfo(bool at_once) { NOT_BUILT("machines"); }

MachineInfo* MachineList::machine_info(int id) const {
    NOT_BUILT("kitchen machines");
    return nullptr;
}

int MachineList::GetChapterMachinesSize(int chapter, bool upgradable) const {
    NOT_BUILT("kitchen machines");
    return 0;
}

MachineInfo* MachineList::GetMachine(int chapter, int index, bool upgradable) const {
    NOT_BUILT("kitchen machines");
    return nullptr;
}

// `out` is left as it was passed, so entries from an earlier call stay in it.
void MachineList::GetChapterMachines(int chapter, std::vector<MachineInfo*>& out, bool upgradable) const {
    NOT_BUILT("kitchen machines");
}

void MachineList::ResetChapterAllGradeFree(int chapter) { NOT_BUILT("kitchen machines"); }

void MachineList::ReadMachineInfo() { NOT_BUILT("machines"); }

int MachineList::ForceFulfilLevelProgressMachinesGrade(LevelInfo* level, bool full_grade) {
    NOT_BUILT("machines");
    return 0;
}
