/*
 * Reads and writes the conditions of one table row, with kind_ choosing the label or the solution
 * table. Store turns the groups into text once and hands that same text to the row and to the
 * table's document, so that both agree. SaveTable then writes the whole table to the editor's
 * path.
 */
#include "Implementary/Screen/Editor/ConditionOwner.h"

#include <rapidjson/document.h>

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Growth/GrowthLabelTbl.h"
#include "Implementary/Data/Static/Growth/GrowthSolutionTbl.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"

namespace {

GrowthLabelTbl& Labels() { return *GrowthLabelTbl::SharedGrowthLabelTbl(); }
GrowthSolutionTbl& Solutions() { return *GrowthSolutionTbl::SharedGrowthSolutionTbl(); }

}  // namespace

// The row is used without a check, so id_ must name one that the table has; callers ask IsSet
// first.
const ConditionGroups& ConditionOwner::conditions() const {
    return kind_ == kLabel ? Labels().growth_label(id_)->conditions()
                           : Solutions().growth_solution(id_)->conditions();
}

void ConditionOwner::Store(const std::vector<IntLists>& groups) const {
    constexpr char kColumn[] = "Conditions";
    const std::string text = Utils::ToStringFromInt3dArray(groups);
    rapidjson::Document cell(rapidjson::kObjectType);
    // StringRef doesn't copy, so `text` must live as long as `cell` is read.
    cell.AddMember(rapidjson::StringRef(kColumn), rapidjson::StringRef(text.c_str()), cell.GetAllocator());
    if (kind_ == kLabel) {
        Labels().growth_label_modify(id_)->Read(cell, "ConditionOwner");
        Labels().ModifyDataForID(id_, kColumn, text);
    } else {
        Solutions().growth_solution_modify(id_)->Read(cell, "ConditionOwner");
        Solutions().ModifyDataForID(id_, kColumn, text);
    }
}

void ConditionOwner::ShareConditions() const {
    Platform().ShareTxt("{\"" + std::string(kind_ == kLabel ? "label_id" : "solution_id") + "\":\"" +
                        std::to_string(id_) + "\",\"conditions\":\"" + conditions().ToText() + "\"}");
}

bool ConditionOwner::SaveTable(Kind kind) {
    const std::string path = kind == kLabel ? GrowthLabelTbl::GetEditorGrowthLabelPath()
                                            : GrowthSolutionTbl::GetEditorGrowthSolutionPath();
    const bool saved = kind == kLabel ? Labels().SaveJson(path) : Solutions().SaveJson(path);
    // Only a file that was written is offered for sharing.
    if (saved) Platform().ShareFile(path);
    return saved;
}
