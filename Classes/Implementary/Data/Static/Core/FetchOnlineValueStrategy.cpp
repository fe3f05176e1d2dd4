/*
 * Finds the service that holds a remote value and lets it answer. Build fills the list of
 * services, Holder walks it in order, and each getter asks the service found for the value in the
 * wanted type. Until Build has added a service, the getters return 0, false or an empty text. The
 * CheckOnlineParam calls also say no while a developer's own tables are in use.
 */
#include "Implementary/Data/Static/Core/FetchOnlineValueStrategy.h"

#include "Core/Logger.h"
#include "Core/Names/LogTags.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/FetchOnlineValueTools.h"
#include "Platform/ASTController.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

// True while the game runs with tables that a developer's tool has sent: remote values don't change those.
bool AssistantServes() {
    return UserInfo::SharedUserInfo()->is_dev_ && ASTController::SharedController()->IsUseAssistantRes();
}

}  // namespace

void FetchOnlineValueStrategy::Build() {
    // A second call must not add the services again.
    if (!tools_.empty()) return;
    Logger::Dev(LogTag::kFetchOnlineValueStrategy, "Build");
    // The list stays empty on this path, so a later Build call makes the choice anew.
    if (AssistantServes()) {
        Logger::Dev(LogTag::kFetchOnlineValueStrategy, "In ui assistant mode and dev, not add online tool");
        return;
    }
    const bool ios = PlatformInterface::SharedPlatformInterface()->IsIOS();
    // iOS builds never ask for the channel, so they get both services.
    const bool china = !ios && ChannelInterface::SharedChannelInterface()->IsChinaChannel();
    Logger::Dev(LogTag::kFetchOnlineValueStrategy, "%s",
                ios     ? "iOS Firebase + Brisle"
                : china ? "CN Mainland Brisle"
                        : "Overseas Firebase + Brisle");
    // The order decides who wins: where Firebase is added, it is asked first, and Brisle answers
    // only for values that Firebase lacks.
    if (!china) tools_.push_back(std::make_unique<FetchOnlineValueWithFirebase>());
    tools_.push_back(std::make_unique<FetchOnlineValueWithBrisle>());
}

std::vector<std::string> FetchOnlineValueStrategy::GetToolsNames() const {
    std::vector<std::string> names;
    for (const auto& tool : tools_) names.push_back(tool->ToolName());
    return names;
}

const FetchOnlineValueBase* FetchOnlineValueStrategy::Holder(const char* asked, EOnlineParamId id,
                                                             EOnlineParamSubType kind) const {
    Logger::Dev(LogTag::kFetchOnlineValueStrategy, "%s = %d, type = %d", asked, id, kind);
    for (const auto& tool : tools_) {
        // The service also checks the id against OnlineParamTbl, so an unknown id, one that may
        // not be read or one of another kind ends in nullptr. With the base class's Has, an empty
        // text counts as not held, and the search goes on.
        if (!tool->CheckOnlineParam(id, kind)) continue;
        Logger::Dev(LogTag::kFetchOnlineValueStrategy, "%s success ", asked);
        // The pointer belongs to tools_; callers use it at once and don't keep it.
        return tool.get();
    }
    return nullptr;
}

// The same search by plain name, which skips the catalogue: neither the kind nor the permission to
// read is checked.
const FetchOnlineValueBase* FetchOnlineValueStrategy::Holder(const char* asked,
                                                             const std::string& name) const {
    Logger::Dev(LogTag::kFetchOnlineValueStrategy, "%s = %s, ", asked, name.c_str());
    for (const auto& tool : tools_) {
        if (!tool->CheckOnlineParam(name)) continue;
        Logger::Dev(LogTag::kFetchOnlineValueStrategy, "%s success ", asked);
        return tool.get();
    }
    return nullptr;
}

bool FetchOnlineValueStrategy::CheckOnlineParam(EOnlineParamId id, EOnlineParamSubType kind) const {
    // Asked on every call, not just in Build, because the list may have been filled before the
    // developer's tables came into use.
    return !AssistantServes() && Holder("CheckOnlineParam", id, kind);
}

bool FetchOnlineValueStrategy::CheckOnlineParam(const std::string& name) const {
    return !AssistantServes() && Holder("CheckOnlineParam by name", name);
}

int FetchOnlineValueStrategy::GetOnlineParamInt(EOnlineParamId id) const {
    const FetchOnlineValueBase* tool = Holder("GetOnlineParamInt", id, OnlineParamInt);
    // A 0 may be the stored value or mean that no service has one; CheckOnlineParam with
    // OnlineParamInt tells the two apart.
    return tool ? tool->GetOnlineParamInt(id) : 0;
}

bool FetchOnlineValueStrategy::GetOnlineParamBool(EOnlineParamId id) const {
    const FetchOnlineValueBase* tool = Holder("GetOnlineParamBool", id, OnlineParamBool);
    // The service looks the key up again, so each request by id goes through the catalogue twice:
    // once in Holder and once here.
    return tool && tool->GetOnlineParamBool(id);
}

float FetchOnlineValueStrategy::GetOnlineParamFloat(EOnlineParamId id) const {
    const FetchOnlineValueBase* tool = Holder("GetOnlineParamFloat", id, OnlineParamFloat);
    return tool ? tool->GetOnlineParamFloat(id) : 0;
}

std::string FetchOnlineValueStrategy::GetOnlineParamStr(EOnlineParamId id) const {
    const FetchOnlineValueBase* tool = Holder("GetOnlineParamStr", id, OnlineParamText);
    return tool ? tool->GetOnlineParamStr(id) : std::string();
}

std::string FetchOnlineValueStrategy::GetOnlineParamTbl(EOnlineParamId id) const {
    const FetchOnlineValueBase* tool = Holder("GetOnlineParamTbl", id, OnlineParamTable);
    // Holder was asked for OnlineParamTable, so a parameter listed as a plain text isn't found
    // here, even if its text holds a table.
    return tool ? tool->GetOnlineParamTbl(id) : std::string();
}

std::string FetchOnlineValueStrategy::GetOnlineParamStrByName(const std::string& name) const {
    const FetchOnlineValueBase* tool = Holder("GetOnlineParamStrByName", name);
    return tool ? tool->GetOnlineParamStrByName(name) : std::string();
}
