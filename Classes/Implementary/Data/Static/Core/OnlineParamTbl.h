// The catalogue of values that the live team sets from outside: switches, thresholds, rows of tables. Code
// asks by id and kind; a value that no service holds is 0, false or empty.
#pragma once

#include <unordered_map>

#include "Implementary/Data/Static/Core/FetchOnlineValueStrategy.h"
#include "Implementary/Data/Static/Core/Row.h"
#include "Implementary/Data/Static/Core/RowTable.h"

class OnlineParam final : public Row<OnlineParam> {
    COLUMN(int, id, "ID");
    COLUMN(std::string, name, "Name");       // the services' key
    COLUMN(int, sub_type, "SubType");        // EOnlineParamSubType
    COLUMN(OnUnlessSet, is_read, "IsRead");  // off: no service answers for it
};

class OnlineParamTbl final : public RowTable<OnlineParam> {
public:
    OnlineParamTbl() : RowTable({.tag = "OnlineParamTbl"}) {}
    static OnlineParamTbl* SharedOnlineParamTbl();

    // Also forgets the services: the next question chooses them again.
    void Clear() override;

    const Rows& online_params() const { return rows(); }
    const OnlineParam* online_param(EOnlineParamId id) const { return Find(id); }
    const OnlineParam* online_param_with_name(const std::string& name) const;

    // Developers may have values of their own, whose names end in "_dev".
    std::string GetOnlineParamNameWithID(EOnlineParamId id) const;
    std::string GetOnlineParamNameWithString(const std::string& name) const;

    bool CheckOnlineParam(EOnlineParamId id, EOnlineParamSubType kind);
    bool CheckOnlineParam(const std::string& name) {
        return GetOnlineValueStrategy()->CheckOnlineParam(name);
    }
    int GetOnlineParamInt(EOnlineParamId id) { return GetOnlineValueStrategy()->GetOnlineParamInt(id); }
    bool GetOnlineParamBool(EOnlineParamId id) { return GetOnlineValueStrategy()->GetOnlineParamBool(id); }
    float GetOnlineParamFloat(EOnlineParamId id) { return GetOnlineValueStrategy()->GetOnlineParamFloat(id); }
    std::string GetOnlineParamStr(EOnlineParamId id) {
        return GetOnlineValueStrategy()->GetOnlineParamStr(id);
    }
    std::string GetOnlineParamTbl(EOnlineParamId id) {
        return GetOnlineValueStrategy()->GetOnlineParamTbl(id);
    }
    std::string GetOnlineParamStrByName(const std::string& name) {
        return GetOnlineValueStrategy()->GetOnlineParamStrByName(name);
    }
    const FetchOnlineValueStrategy* GetOnlineValueStrategy();

private:
    void OnRowRead(OnlineParam& param) override;

    std::unordered_map<std::string, const OnlineParam*> by_name_;  // the last row of each name
    std::unique_ptr<FetchOnlineValueStrategy> strategy_;
};
