// The plain values of records, each of the type that the record's row in the table names.
#pragma once

#include <string>

#include "Core/Ids.h"
#include "engine/base/Value.h"

class Record;

namespace record_value {

// The row of record `id`; null if there is none, or if its values are of another kind than `value`.
const Record* Find(ERecordId id, const Value& value);

// The value that stands for "no value" in this record. A stored bool is never absent.
Value Absent(const Record& record);
bool IsAbsent(const Value& value);

std::string ToText(const Value& value);  // the text of `value` in a record's encoded copy
Value As(const Record& record, const Value& value);

// The plain value on this device, under the record's name. An empty Value if there is none.
Value Local(const Record& record);
void SetLocal(const Record& record, const Value& value);

}  // namespace record_value
