// Numbers and lists that tune the game. The live team changes them online, so code names ids, never values.
#pragma once

#include "Core/Ids.h"
#include "Implementary/Data/Static/Core/Cells.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class Constant final : public Object {
public:
    enum EType { Number, List, Text };

    int type() const { return type_; }
    // The value as a text. Numbers have six significant digits at most.
    const std::string& value() const { return value_; }

    // 0 or empty for constants of another type.
    int whole() const { return whole_; }
    float number() const { return number_; }
    const IntList& list() const { return list_; }
    const IntLists& lists() const { return lists_; }

    // Takes over "Type" and "Value" together or not at all.
    void Read(const rapidjson::Value& json, const char* table);

private:
    int type_ = Number;
    std::string value_;
    int whole_ = 0;
    float number_ = 0;
    IntList list_;
    IntLists lists_;
};

class ConstantTbl final : public RowTable<Constant> {
public:
    ConstantTbl()
        : RowTable({.tag = "ConstantTbl",
                    .online_name = "constant_tbl_online",
                    .ab_stem = "constant_tbl",
                    .overrides_for_all = true}) {}
    static ConstantTbl* SharedConstantTbl();

    const Constant* constant(EConstantID id) const { return Find(id); }
    const Rows& constants() const { return rows(); }

    int constant_value(EConstantID id) const {
        const Constant* constant = Find(id);
        return constant ? constant->whole() : 0;
    }
    float constant_value_float(EConstantID id) const {
        const Constant* constant = Find(id);
        return constant ? constant->number() : 0;
    }
    // Append the constant's list to `out`: "{1,2}", or "[{1,2}.{3}]" for lists of lists.
    void constant_value_vector(EConstantID id, IntList& out) const;
    void constant_value_vector(EConstantID id, IntLists& out) const;
};

inline int ConstantValue(EConstantID id) { return ConstantTbl::SharedConstantTbl()->constant_value(id); }
