// Values of records, each of the kind that its row names.
#pragma once

#include <string>

#include "Core/Ids.h"
#include "engine/base/Value.h"

class Record;

namespace record_value {

// The row of a record whose values are of this value's kind; none: another kind, or no such record.
const Record* Find(ERecordId id, const Value& value);

// What stands for "no value" where a reader must tell. A stored bool is never absent.
Value Absent(const Record& record);
bool IsAbsent(const Value& value);

std::string ToText(const Value& value);  // as the encoded copy holds it
Value As(const Record& record, const Value& value);

// The plain value on this device, under the record's name. None: there is none.
Value Local(const Record& record);
void SetLocal(const Record& record, const Value& value);

}  // namespace record_value
