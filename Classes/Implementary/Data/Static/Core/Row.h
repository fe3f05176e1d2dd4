// Rows of configuration tables. One COLUMN line gives the field, its accessor and its JSON key:
//
//     class StaticRole final : public Row<StaticRole, StaticEvent> {
//         COLUMN(int, id, "ID");
//         COLUMN(IntList, ani_ids, "AniIds");
//     };
//
// For an odd cell format, give the column a type of its own with a ReadCell overload. A row whose cells
// depend on each other defines its own Read, which hides the one here.
#pragma once

#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "Implementary/Data/Static/Core/Cells.h"
#include "engine/base/Object.h"

struct Column {
    std::string_view key;
    bool (*read)(void* row, const rapidjson::Value& cell);
};

// Sets the columns that `json` names. A cell of the wrong kind changes nothing, and is logged with table, ID
// and key.
void ReadRow(void* row, const std::vector<Column>& columns, const rapidjson::Value& json, const char* table);
void LogWrongCell(const char* table, const rapidjson::Value& row, std::string_view key);

template <class Self, class Base = Object>
class Row : public Base {
public:
    // The row lives until the end of the frame, unless somebody keeps a Ref to it.
    static Self* Create() { return Pooled(Make<Self>()); }

    // Reads a row of the table's file or of an override: both change only the columns that `json` names.
    void Read(const rapidjson::Value& json, const char* table) {
        ReadRow(static_cast<Self*>(this), Columns(), json, table);
    }
    // The list is complete once a row has been made.
    static std::vector<Column>& Columns() {
        static std::vector<Column> columns;
        return columns;
    }

protected:
    using RowType = Self;

    // Lists its column when the first row is made. A static member would do so in every source that sees the
    // row's class, at the price of a quarter of the game's object code.
    template <auto Member>
    struct Listed {
        explicit Listed(std::string_view key) { [[maybe_unused]] static const bool once = (List(key), true); }
        static void List(std::string_view key) {
            Columns().push_back({key, [](void* row, const rapidjson::Value& cell) {
                                     auto& value = static_cast<Self*>(row)->*Member;
                                     std::remove_reference_t<decltype(value)> fresh{};
                                     if (!ReadCell(cell, fresh)) return false;
                                     value = std::move(fresh);
                                     return true;
                                 }});
        }
    };
};

#define COLUMN(Type, name, key)                  \
public:                                          \
    const Type& name() const { return name##_; } \
                                                 \
private:                                         \
    Type name##_{};                              \
    [[no_unique_address]] Listed<&RowType::name##_> name##_listed_ { key }

// Fills the event list of a row whose base is StaticEvent.
#define EVENTS_COLUMN(key) \
    [[no_unique_address]] Listed<&RowType::fsm_events_> events_listed_ { key }
