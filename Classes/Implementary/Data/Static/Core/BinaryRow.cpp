/*
 * Checks and reads the rows of binary tables, which are FlatBuffers tables, from a list of field
 * descriptions instead of generated classes. The position of a description in the list is the
 * number of the field in the data, so both must have the same order. VerifyBinaryRow has to
 * succeed before ReadBinaryRow is called, as reading follows offsets without checking them. Each
 * column type needs a VerifyBinary and a ReadBinary that agree on its layout.
 */
#include "Implementary/Data/Static/Core/BinaryRow.h"

#include <flatbuffers/flatbuffers.h>

#include "Implementary/Data/Static/Core/PerGrade.h"

namespace {

using flatbuffers::Offset;
using flatbuffers::Table;
using flatbuffers::Vector;
using flatbuffers::Verifier;

// One inner list of a list of lists.
struct Inner : Table {
    const Vector<int32_t>* items() const {
        return GetPointer<const Vector<int32_t>*>(flatbuffers::FieldIndexToOffset(0));
    }
    // VerifyVectorOfTables calls this by name for each inner list. The table's start is checked
    // first, since finding a field depends on it.
    bool Verify(Verifier& verifier) const {
        return VerifyTableStart(verifier) && VerifyOffset(verifier, flatbuffers::FieldIndexToOffset(0)) &&
               verifier.VerifyVector(items()) && verifier.EndTable();
    }
};
using Inners = Vector<Offset<Inner>>;

template <class T>
const T* Pointer(const Table& table, uint16_t field) {
    // Null if the row leaves the field out.
    return table.GetPointer<const T*>(field);
}

template <class T, class List>
void Copy(const Vector<T>* from, List& to) {
    // A field that is left out keeps the list as it was.
    if (!from) return;
#if FLATBUFFERS_LITTLEENDIAN
    // FlatBuffers stores numbers in little-endian order, so here they can be copied as they lie in
    // memory; on other machines the iterators convert each one.
    to.assign(from->data(), from->data() + from->size());
#else
    to.assign(from->begin(), from->end());
#endif
}

}  // namespace

template <>
bool VerifyBinary<int>(Verifier& verifier, const Table& table, uint16_t field) {
    // A field that is left out passes the check, and ReadBinary then gives it 0.
    return table.VerifyField<int32_t>(verifier, field, sizeof(int32_t));
}
template <>
bool VerifyBinary<PerGrade<int>>(Verifier& verifier, const Table& table, uint16_t field) {
    // The offset is checked before Pointer follows it to the vector.
    return table.VerifyOffset(verifier, field) &&
           verifier.VerifyVector(Pointer<Vector<int32_t>>(table, field));
}
template <>
bool VerifyBinary<PerGrade<float>>(Verifier& verifier, const Table& table, uint16_t field) {
    return table.VerifyOffset(verifier, field) && verifier.VerifyVector(Pointer<Vector<float>>(table, field));
}
template <>
bool VerifyBinary<PerGrade<IntList>>(Verifier& verifier, const Table& table, uint16_t field) {
    // Goes from the outside in: the offset, the vector of offsets, then each inner table through
    // Inner::Verify.
    return table.VerifyOffset(verifier, field) && verifier.VerifyVector(Pointer<Inners>(table, field)) &&
           verifier.VerifyVectorOfTables(Pointer<Inners>(table, field));
}

template <>
void ReadBinary(const Table& table, uint16_t field, int& value) {
    // Unlike a list, a number is overwritten with 0 when the field is left out.
    value = table.GetField<int32_t>(field, 0);
}
template <>
void ReadBinary(const Table& table, uint16_t field, PerGrade<int>& value) {
    Copy(Pointer<Vector<int32_t>>(table, field), value);
}
template <>
void ReadBinary(const Table& table, uint16_t field, PerGrade<float>& value) {
    Copy(Pointer<Vector<float>>(table, field), value);
}
template <>
void ReadBinary(const Table& table, uint16_t field, PerGrade<IntList>& value) {
    const auto* lists = Pointer<Inners>(table, field);
    if (!lists) return;
    value.resize(lists->size());
    // An inner table without items still takes up its place, so the lists after it keep their
    // index.
    for (uint32_t at = 0; at < value.size(); ++at) Copy(lists->Get(at)->items(), value[at]);
}

bool VerifyBinaryRow(Verifier& verifier, const Table& table, const std::vector<BinaryField>& fields) {
    // Opens the check of this table; EndTable closes it, which keeps the verifier's count of
    // nested tables right.
    if (!table.VerifyTableStart(verifier)) return false;
    for (size_t at = 0; at < fields.size(); ++at)
        if (!fields[at].verify(verifier, table, flatbuffers::FieldIndexToOffset(at))) return false;
    return verifier.EndTable();
}

// The row must be of the type that the fields were described for, as the void pointer hides it
// from the compiler. FieldIndexToOffset turns the positions 0, 1 and 2 into the offsets 4, 6 and
// 8.
void ReadBinaryRow(void* row, const Table& table, const std::vector<BinaryField>& fields) {
    for (size_t at = 0; at < fields.size(); ++at)
        fields[at].read(row, table, flatbuffers::FieldIndexToOffset(at));
}
