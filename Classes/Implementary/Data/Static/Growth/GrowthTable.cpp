/*
 * Turns a list into text and back around one RecordFields call, whichever way that goes.
 */
#include "Implementary/Data/Static/Growth/GrowthTable.h"

#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsRecord.h"

void GroupRow::ListField(RecordFields& fields, IntList& list) {
    std::string text = Utils::ToStringFromIntArray(list);
    fields.Text(text);
    list.clear();
    Utils::SplitStringToInt(text, list);
}
