/*
 * Answers requests by id in two steps: KeyOf finds the key under which the services hold the
 * parameter, then the virtual readers fetch the value. If KeyOf refuses, the service isn't asked
 * at all.
 */
#include "Implementary/Data/Static/Core/FetchOnlineValueBase.h"

#include "Implementary/Data/Static/Core/OnlineParamTbl.h"
#include "Shared/Tools/UtilsRecord.h"

std::optional<std::string> FetchOnlineValueBase::KeyOf(EOnlineParamId id, EOnlineParamSubType kind) {
    const OnlineParamTbl* catalogue = OnlineParamTbl::SharedOnlineParamTbl();
    const OnlineParam* param = catalogue->online_param(id);
    // The kind must match exactly: a parameter listed as OnlineParamInt gives false through
    // GetOnlineParamBool, whatever the service holds.
    if (!param || !param->is_read() || param->sub_type() != kind) return std::nullopt;
    return catalogue->GetOnlineParamNameWithID(id);
}

bool FetchOnlineValueBase::CheckOnlineParam(EOnlineParamId id, EOnlineParamSubType kind) const {
    const auto key = KeyOf(id, kind);
    return key && Has(*key);
}

int FetchOnlineValueBase::GetOnlineParamInt(EOnlineParamId id) const {
    const auto key = KeyOf(id, OnlineParamInt);
    return key ? Int(*key) : 0;
}

bool FetchOnlineValueBase::GetOnlineParamBool(EOnlineParamId id) const {
    const auto key = KeyOf(id, OnlineParamBool);
    return key && Bool(*key);
}

float FetchOnlineValueBase::GetOnlineParamFloat(EOnlineParamId id) const {
    const auto key = KeyOf(id, OnlineParamFloat);
    return key ? Float(*key) : 0;
}

std::string FetchOnlineValueBase::GetOnlineParamStr(EOnlineParamId id) const {
    const auto key = KeyOf(id, OnlineParamText);
    return key ? Text(*key) : std::string();
}

// A table arrives as a text as well; only the kind checked in KeyOf differs from
// GetOnlineParamStr.
std::string FetchOnlineValueBase::GetOnlineParamTbl(EOnlineParamId id) const {
    const auto key = KeyOf(id, OnlineParamTable);
    return key ? Text(*key) : std::string();
}

// Int and Float convert what Text returns, so a service that overrides Text alone can still answer
// for numbers.
int FetchOnlineValueBase::Int(const std::string& key) const { return Utils::ToInt(Text(key)); }
float FetchOnlineValueBase::Float(const std::string& key) const { return Utils::ToFloat(Text(key)); }
