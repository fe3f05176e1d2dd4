// A table of rows by "ID". It owns its rows; a row found stays valid until the table is cleared, even if the
// file is loaded again after a failed phase.
#pragma once

#include <rapidjson/fwd.h>

#include <functional>

#include "Implementary/Data/Static/Core/IdMap.h"
#include "Implementary/Data/Static/Core/TableLoader.h"

// Calls `read` with each object of the array and its "ID". `with_conditions`: only if this player meets the
// conditions that the row names, if any.
void ForEachRow(const rapidjson::Value& rows, bool with_conditions,
                const std::function<void(int id, const rapidjson::Value& row)>& read, const char* key = "ID");

template <class RowType>
class RowTable : public TableLoader {
public:
    using Rows = IdMap<RowType>;

    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override {
        const bool picks = is_modify ? !source().overrides_for_all : source().base_picks_players;
        const auto read = [&](int id, const rapidjson::Value& json) {
            RowType* row = Find(id);
            if (!row && is_modify && !source().overrides_add_rows) return;
            if (!row)
                row = rows_.Put(id, Make<RowType>());
            else if (!is_modify)
                *row = RowType();
            row->Read(json, source().tag.c_str());
            OnRowRead(*row);
        };
        ForEachRow(rows, picks, read, source().key);
    }

    void Clear() override {
        TableLoader::Clear();
        rows_.Clear();
    }

protected:
    explicit RowTable(TableSource source) : TableLoader(std::move(source)) {}

    // Runs after a file or an override has set a row: a table may adjust or index it here.
    virtual void OnRowRead(RowType& row) {}

    RowType* Find(int id) const { return rows_.Find(id); }
    // Rows whose column has the value, in the order of their ids.
    template <class Value>
    const RowType* FindFirst(const Value& (RowType::*column)() const, const Value& value) const {
        for (const auto& [id, row] : rows_)
            if ((row.get()->*column)() == value) return row;
        return nullptr;
    }
    template <class Value>
    bool FindAll(const Value& (RowType::*column)() const, const Value& value,
                 std::vector<const RowType*>& out) const {
        const size_t before = out.size();
        for (const auto& [id, row] : rows_)
            if ((row.get()->*column)() == value) out.push_back(row);
        return out.size() > before;
    }

    const Rows& rows() const { return rows_; }
    Rows& rows() { return rows_; }
    int size() const { return static_cast<int>(rows_.size()); }

private:
    Rows rows_;
};
