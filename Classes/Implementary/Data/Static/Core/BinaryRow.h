// Rows that also have a binary form, a FlatBuffers table: the place of a column in the class is the number of
// its field there. So new columns go to the end, or binary files written before are misread.
#pragma once

#include <cstdint>

#include "Implementary/Data/Static/Core/Row.h"

namespace flatbuffers {
class Table;
class Verifier;
}  // namespace flatbuffers

struct BinaryField {
    bool (*verify)(flatbuffers::Verifier& verifier, const flatbuffers::Table& table, uint16_t field);
    void (*read)(void* row, const flatbuffers::Table& table, uint16_t field);
};

// A column's field is a number or a vector. A list of lists is a vector of tables with one vector each.
template <class T>
bool VerifyBinary(flatbuffers::Verifier& verifier, const flatbuffers::Table& table, uint16_t field);
template <class T>
void ReadBinary(const flatbuffers::Table& table, uint16_t field, T& value);

bool VerifyBinaryRow(flatbuffers::Verifier& verifier, const flatbuffers::Table& table,
                     const std::vector<BinaryField>& fields);
// A field that the table lacks keeps its default.
void ReadBinaryRow(void* row, const flatbuffers::Table& table, const std::vector<BinaryField>& fields);

template <class Self, class Base = Object>
class BinaryRow : public Row<Self, Base> {
public:
    static const std::vector<BinaryField>& BinaryFields() {
        [[maybe_unused]] static const bool listed = (Self(), true);
        return Fields();
    }
    void Read(const flatbuffers::Table& table) {
        ReadBinaryRow(static_cast<Self*>(this), table, BinaryFields());
    }
    using Row<Self, Base>::Read;

protected:
    // COLUMN lines use this struct in place of Row::Listed.
    template <auto Member>
    struct Listed : Row<Self, Base>::template Listed<Member> {
        explicit Listed(std::string_view key) : Row<Self, Base>::template Listed<Member>(key) {
            [[maybe_unused]] static const bool once = (List(), true);
        }
        static void List() {
            using Type = std::remove_reference_t<decltype(std::declval<Self>().*Member)>;
            Fields().push_back(
                {&VerifyBinary<Type>, [](void* row, const flatbuffers::Table& table, uint16_t field) {
                     ReadBinary(table, field, static_cast<Self*>(row)->*Member);
                 }});
        }
    };

private:
    static std::vector<BinaryField>& Fields() {
        static std::vector<BinaryField> fields;
        return fields;
    }
};
