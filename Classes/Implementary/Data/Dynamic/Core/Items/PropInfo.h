// A prop that stands in a level, and whether this play has used it.
#pragma once

#include "Core/Ids.h"
#include "engine/base/Object.h"

class StaticCellProp;
class StaticHandlerProp;
class StaticProp;

class PropInfo : public Object {
public:
    explicit PropInfo(const StaticProp* row) : row_(row) {}
    const StaticProp* static_prop() const { return row_; }
    // --- Null for a prop of the other kind
    const StaticHandlerProp* static_handler_prop() const;
    const StaticCellProp* static_dressup_prop() const;
    EGameEconomyId GetPropEconomyId() const;

    bool is_used() const { return is_used_; }
    void use() { is_used_ = true; }
    void Reset() { is_used_ = false; }

private:
    const StaticProp* row_;
    bool is_used_ = false;
};
