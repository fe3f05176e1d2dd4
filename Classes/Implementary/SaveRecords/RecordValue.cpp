/*
 * Moves record values between the local store, their typed form and text. The type in the record's
 * table row decides what Absent, As and Local return, whereas SetLocal goes by the kind of the
 * value it gets. Convert a value with As before storing it if its kind may differ from the row's
 * type.
 */
#include "Implementary/SaveRecords/RecordValue.h"

#include <cstdio>

#include "Core/RecordInterface.h"
#include "Implementary/Data/Static/Core/RecordTbl.h"
#include "Implementary/SaveRecords/RecordCloudGate.h"

// Uses the row's absent value as a sample of its kind: a text offered for an Int record gives
// null.
const Record* record_value::Find(ERecordId id, const Value& value) {
    const Record* record = RecordTbl::SharedRecordTbl()->record(id);
    return record && Absent(*record).GetKind() == value.GetKind() ? record : nullptr;
}

Value record_value::Absent(const Record& record) {
    switch (record.type()) {
        case Record::Bool:
            return RecordCloudGate::DEFAULT_BOOL;
        case Record::Int:
            return RecordCloudGate::DEFAULT_INT;
        case Record::Float:
            return RecordCloudGate::DEFAULT_FLOAT;
        case Record::String:
            return RecordCloudGate::DEFAULT_STRING;
        default:
            return {};
    }
}

// Doesn't know the record, so it compares with the defaults of all three types that can be absent.
bool record_value::IsAbsent(const Value& value) {
    return value.IsNone() || value == Value(RecordCloudGate::DEFAULT_INT) ||
           value == Value(RecordCloudGate::DEFAULT_FLOAT) || value == Value(RecordCloudGate::DEFAULT_STRING);
}

std::string record_value::ToText(const Value& value) {
    if (value.GetKind() != Value::Kind::Float) return value.AsText();
    // %f writes six decimals, so 0.5 becomes "0.500000". A float needs at most 39 digits before
    // the point, which fits in the buffer with sign and decimals.
    char text[64];
    std::snprintf(text, sizeof text, "%f", value.AsDouble());
    return text;
}

Value record_value::As(const Record& record, const Value& value) {
    switch (record.type()) {
        case Record::Bool:
            return value.AsBool();
        case Record::Int:
            return value.AsInt();
        case Record::Float:
            return value.AsFloat();
        case Record::String:
            return value.AsText();
        default:
            return {};
    }
}

Value record_value::Local(const Record& record) {
    const std::string& name = record.name();
    // Tells a missing record from a stored 0, false or empty text, which the getters' fallbacks
    // below couldn't do.
    if (!LocalStore().Has(name)) return {};
    switch (record.type()) {
        case Record::Bool:
            return LocalStore().GetBool(name, false);
        case Record::Int:
            return LocalStore().GetInt(name, 0);
        case Record::Float:
            return LocalStore().GetFloat(name, 0);
        case Record::String:
            return LocalStore().GetString(name, {});
        default:
            return {};
    }
}

void record_value::SetLocal(const Record& record, const Value& value) {
    const std::string& name = record.name();
    switch (value.GetKind()) {
        case Value::Kind::Bool:
            return LocalStore().SetBool(name, value.AsBool());
        case Value::Kind::Int:
            return LocalStore().SetInt(name, value.AsInt());
        case Value::Kind::Float:
            return LocalStore().SetFloat(name, value.AsFloat());
        case Value::Kind::Text:
            return LocalStore().SetString(name, value.AsText());
        // An empty Value deletes nothing: the stored value stays.
        default:
            return;
    }
}
