/*
 * Builds the player's machines from the static table and answers questions about those of a
 * chapter. Initialize must run first, since it fills the entries and the chapter index that the
 * other methods read. The methods with an `out` list append to it and don't clear it, so the
 * results of several calls can be joined. Lists keep the order of the chapter index, on which the
 * places used by GetMachine depend.
 */
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineList.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(MachineList)

namespace {

// Asks the row's own predicates and doesn't compare row.type(). An unlisted number matches no
// machine, so GetCanLevelUpTypeMachine returns null for it.
bool IsOf(const StaticMachine& row, EMachineSubType type) {
    switch (type) {
        case 1:
            return row.is_match_machine();
        case 2:
            return row.is_product_machine();
        case 3:
            return row.is_process_machine();
        case 10:
            return row.is_vector_machine();
        case 11:
            return row.is_transfer_machine();
        default:
            return false;
    }
}

void AddItems(const MachineInfo& machine, int from_level, std::vector<int>& out) {
    const std::vector<int>& items = machine.row().shop_item_ids();
    // The item of level n is at index n - 1, and 0 means no item: with 0, 41, 42 and from_level 2,
    // the loop starts at index 1 and adds 41 and 42. from_level must be at least 1; 0 would become
    // the largest size_t and add nothing.
    for (size_t index = static_cast<size_t>(from_level - 1); index < items.size(); ++index)
        if (items[index] != 0) out.push_back(items[index]);
}

}  // namespace

void MachineList::Initialize() {
    // Build clears the list first and reads the saved levels only once all entries exist.
    Build(StaticMachineTbl::SharedStaticMachineTbl()->static_machine_tbl());
    Logger::Dev("MachineList", "----cpp-----MachineList::Initialize");
}

void MachineList::GetChapterMachines(int chapter, std::vector<MachineInfo*>& out, bool upgradable) const {
    for (MachineInfo* machine : chapters_.Entered(chapter))
        if (!upgradable || (machine->row().need_levelup() && !MachineInfo::IsLevelShared(machine->row())))
            out.push_back(machine);
}

int MachineList::GetChapterMachinesSize(int chapter, bool upgradable) const {
    std::vector<MachineInfo*> machines;
    GetChapterMachines(chapter, machines, upgradable);
    return static_cast<int>(machines.size());
}

MachineInfo* MachineList::GetMachine(int chapter, int index, bool upgradable) const {
    std::vector<MachineInfo*> machines;
    GetChapterMachines(chapter, machines, upgradable);
    // The index counts in the filtered list, so `upgradable` must be the same as in the
    // GetChapterMachinesSize call that gave the range. An index from GetMachineChanpterIndex fits
    // only with false.
    return index >= 0 && index < static_cast<int>(machines.size()) ? machines[index] : nullptr;
}

MachineInfo* MachineList::GetCanLevelUpMachine(int chapter) const {
    return FirstToLevelUp(chapter, [](const StaticMachine&) { return true; });
}
MachineInfo* MachineList::GetCanLevelUpTypeMachine(int chapter, EMachineSubType type) const {
    return FirstToLevelUp(chapter, [type](const StaticMachine& row) { return IsOf(row, type); });
}

void MachineList::GetChapterItems(int chapter, std::vector<int>& out, int from_level, int level, int count,
                                  const std::vector<EMachineSubType>* excluded) const {
    for (const MachineInfo* machine : chapters_.Entered(chapter))
        if (machine->CheckCondition(level, count) &&
            !(excluded && Utils::ExistVectorElement(*excluded, machine->row().type())))
            AddItems(*machine, from_level, out);
}
void MachineList::GetChapterItems(int chapter, std::vector<int>& out, int from_level) const {
    for (const MachineInfo* machine : chapters_.Entered(chapter)) AddItems(*machine, from_level, out);
}

void MachineList::GetChapterLoadResIds(int chapter, int level, std::vector<int>& out) const {
    // Takes just the picture of the current level. Machines that share a picture add its id more
    // than once.
    for (const MachineInfo* machine : chapters_.Entered(chapter))
        if (machine->CheckCondition(level, 0))
            out.push_back(machine->row().res_id(machine->cur_level_index()));
}
