// A service that holds values of the remote configuration. Asked by id, it answers only for parameters of
// OnlineParamTbl that are of the asked kind and may be read. Asked by name, it answers for all that it holds.
#pragma once

#include <optional>
#include <string>

#include "Core/Ids.h"

enum EOnlineParamSubType {
    OnlineParamText,
    OnlineParamInt,
    OnlineParamBool,
    OnlineParamFloat,
    OnlineParamTable
};

class FetchOnlineValueBase {
public:
    virtual ~FetchOnlineValueBase() = default;
    virtual const std::string& ToolName() const = 0;

    bool CheckOnlineParam(EOnlineParamId id, EOnlineParamSubType kind) const;
    bool CheckOnlineParam(const std::string& name) const { return Has(name); }

    // 0, false or empty if the service doesn't hold the value.
    int GetOnlineParamInt(EOnlineParamId id) const;
    bool GetOnlineParamBool(EOnlineParamId id) const;
    float GetOnlineParamFloat(EOnlineParamId id) const;
    std::string GetOnlineParamStr(EOnlineParamId id) const;
    std::string GetOnlineParamTbl(EOnlineParamId id) const;
    std::string GetOnlineParamStrByName(const std::string& name) const { return Text(name); }

protected:
    // A service that holds only texts needs to define only Text.
    virtual std::string Text(const std::string& key) const = 0;
    virtual bool Has(const std::string& key) const { return !Text(key).empty(); }
    virtual int Int(const std::string& key) const;
    virtual bool Bool(const std::string& key) const { return Text(key) == "true"; }
    virtual float Float(const std::string& key) const;

private:
    static std::optional<std::string> KeyOf(EOnlineParamId id, EOnlineParamSubType kind);
};
