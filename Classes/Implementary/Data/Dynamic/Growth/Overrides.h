// The live team may change the rules of samples, labels, strategies and solutions online. The last change is
// stored, for starts at which the server doesn't answer: "<+a*b-|+a*b->", an item for each entry of the list,
// by position.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/IdMap.h"
#include "Implementary/Data/Static/Core/Row.h"

class RecordFields;

class Overridable : public Object {
public:
    virtual bool is_overridden() const = 0;
    virtual void Override(const rapidjson::Value& json) = 0;
    virtual void OnlineFields(RecordFields& fields) = 0;  // reading the fields overrides the row
};

// A row of a table, and the copy of it that an override has changed.
template <class RowType>
class OverridableRow : public Overridable {
public:
    explicit OverridableRow(const RowType* row)
        : row_(row), base_(row ? Ref<const RowType>(row) : Ref<const RowType>(Make<RowType>())) {}

    // The rules that apply: the override's, or else the row's. Without both, all cells are empty.
    const RowType& real() const { return online_ ? *online_ : *base_; }
    bool is_overridden() const override { return static_cast<bool>(online_); }

    void Override(const rapidjson::Value& json) override { Online().Read(json, "an online growth list"); }
    void OnlineFields(RecordFields& fields) override { Online().OnlineFields(fields); }

protected:
    const RowType* row() const { return row_; }  // null: the player's area has no row

private:
    RowType& Online() {
        if (!online_) online_ = Make<RowType>(*base_);
        return *online_;
    }

    const RowType* row_;
    Ref<const RowType> base_;
    Ref<RowType> online_;
};

struct OverrideForm {
    ERecordId record;
    const char* id_key;
    std::vector<const char*> keys;  // other keys that each element of the online list must have
    const char* blank;              // what is stored for an entry that isn't overridden
    bool picks_players = false;     // an element may name conditions that the player must meet
};

class Overrides {
public:
    template <class Info>
    Overrides(const OverrideForm& form, const IdMap<Info>& entries) : form_(form) {
        for (const auto& [id, entry] : entries) entries_.emplace_back(id, entry.get());
    }

    // The online table `id`; nothing if it was written for another version of the growth tables.
    static std::optional<std::string> OnlineTable(EOnlineParamId id);
    // Applies and stores the online text if all of it can be read, or else applies the stored one.
    void Apply(const std::optional<std::string>& online) const;
    static void ClearStored(ERecordId record);

private:
    bool ReadOnline(const std::string& text) const;
    void ReadStored() const;
    void Store() const;

    const OverrideForm& form_;
    std::vector<std::pair<int, Overridable*>> entries_;
};
