// The services that this build asks for a remote value, in their order: the first that holds it answers.
// Nothing is cached.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "Implementary/Data/Static/Core/FetchOnlineValueBase.h"

class FetchOnlineValueStrategy {
public:
    inline static const std::string OnlineValueToolTypeFirebase = "Firebase";
    inline static const std::string OnlineValueToolTypeADSDK = "ADSDK";
    inline static const std::string OnlineValueToolTypeBrisle = "Brisle";

    // Chooses the services by platform and channel, once.
    void Build();
    int GetToolsCount() const { return static_cast<int>(tools_.size()); }
    std::vector<std::string> GetToolsNames() const;

    bool CheckOnlineParam(EOnlineParamId id, EOnlineParamSubType kind) const;
    bool CheckOnlineParam(const std::string& name) const;

    int GetOnlineParamInt(EOnlineParamId id) const;
    bool GetOnlineParamBool(EOnlineParamId id) const;
    float GetOnlineParamFloat(EOnlineParamId id) const;
    std::string GetOnlineParamStr(EOnlineParamId id) const;
    std::string GetOnlineParamTbl(EOnlineParamId id) const;
    std::string GetOnlineParamStrByName(const std::string& name) const;

private:
    // The first service that has the value; `asked` is for the log.
    const FetchOnlineValueBase* Holder(const char* asked, EOnlineParamId id, EOnlineParamSubType kind) const;
    const FetchOnlineValueBase* Holder(const char* asked, const std::string& name) const;

    std::vector<std::unique_ptr<FetchOnlineValueBase>> tools_;
};
