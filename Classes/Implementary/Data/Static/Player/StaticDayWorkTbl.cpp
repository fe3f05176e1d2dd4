/*
 * Reads key and goal from a daily task's `progress` list, loads the tasks, and collects those of
 * one grade. The load is overridden to drop a task that one channel can't offer.
 */
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(StaticDayWorkTbl)

int StaticDayWork::progress_id() const { return EntryOr0(progress_, 0); }
int StaticDayWork::progress_param() const { return EntryOr0(progress_, 1); }
const StaticRes* StaticDayWork::GetIconRes() const { return FindRes(icon_id_); }

bool StaticDayWorkTbl::Load(const std::string& path) {
    constexpr int kVideoTask = 5016;  // the build for PCs has no videos
    const bool loaded = RowTable::Load(path);
    // This has to follow RowTable::Load, which brings in the rows. The result was taken before, so
    // it tells of the load alone and not of the removal.
    if (Channel().IsWin32GooglePlayChannel()) rows().Remove(kVideoTask);
    return loaded;
}

std::vector<const StaticDayWork*> StaticDayWorkTbl::OfGrade(EDayWorkGradeType grade) const {
    std::vector<const StaticDayWork*> works;
    FindAll(&StaticDayWork::grade_type, grade, works);
    return works;
}
