/*
 * Adjusts decorations as their rows are read, and answers for the columns that have an entry for
 * each level.
 */
#include "Implementary/Data/Static/StaticDecorateTbl.h"

#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"

SHARED_TABLE(StaticDecorateTbl)

void StaticDecorateTbl::OnRowRead(StaticDecorate& decoration) {
    // Unlocking overwrites the level condition in the row itself, so switching the test off
    // doesn't bring it back.
    if (UserInfo::SharedUserInfo()->IsAllMapsOpenTest()) decoration.Unlock();
}

StaticDecorate* StaticDecorate::Create(int id) {
    StaticDecorate* decoration = Row::Create();
    decoration->id_ = id;
    return decoration;
}

int StaticDecorate::OfLevel(const IntList& column, int index, const char* accessor) const {
    // The limit is the length of `get_exp_`, not of `column`, so a shorter column gives 0 without
    // a log entry. Index 0 is logged as level 1.
    if (index < 0 || index >= level_size())
        LogFault("decoration %d: %s of level %d, it has %d", id_, accessor, index + 1, level_size());
    return EntryOr0(column, index);
}
