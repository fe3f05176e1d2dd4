// A table of rows by "ID". It owns its rows; a row found stays valid until the table is cleared.
#pragma once

#include <rapidjson/fwd.h>

#include <functional>
#include <map>

#include "Implementary/Data/Static/Core/TableLoader.h"

// Calls `read` for each object of the array with its "ID" and whether an override may change it.
void ForEachRow(const rapidjson::Value& rows, bool is_modify,
                const std::function<void(int id, const rapidjson::Value& row)>& read);

template <class RowType>
class RowTable : public TableLoader {
public:
    using Rows = std::map<int, Ref<RowType>>;

    void LoadTblFunc(const rapidjson::Value& rows, bool is_modify) override {
        ForEachRow(rows, is_modify, [&](int id, const rapidjson::Value& json) {
            if (is_modify) {
                if (auto found = rows_.find(id); found != rows_.end()) Read(*found->second, json);
                return;
            }
            Ref<RowType> row = Make<RowType>();
            Read(*row, json);
            rows_.insert_or_assign(rows_.end(), id, std::move(row));
        });
    }

    void Clear() override {
        TableLoader::Clear();
        rows_.clear();
    }

protected:
    explicit RowTable(TableSource source) : TableLoader(std::move(source)) {}

    RowType* Find(int id) const {
        auto found = rows_.find(id);
        return found == rows_.end() ? nullptr : found->second.get();
    }
    const Rows& rows() const { return rows_; }
    Rows& rows() { return rows_; }
    int size() const { return static_cast<int>(rows_.size()); }

private:
    void Read(RowType& row, const rapidjson::Value& json) { row.Read(json, source().tag.c_str()); }

    Rows rows_;
};
