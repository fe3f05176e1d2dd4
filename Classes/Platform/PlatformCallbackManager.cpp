#include "Platform/PlatformCallbackManager.h"

#include <map>

#include "Core/Logger.h"
#include "Core/ParseJson.h"
#include "Core/ZRJSONUtils.h"
#include "Platform/Bridge/Slot.h"
#include "engine/scene/Scheduler.h"

namespace {

std::map<int, PlatformCallbackManager::Hear> callbacks;
int last_id = 0, delayed_calls = 0;

}  // namespace

int PlatformCallbackManager::BindCallback(Hear hear) {
    Slot::Kept(Entry::Request, [](int id, const std::string& json) { RunCallback(id, json); });
    callbacks[++last_id] = std::move(hear);
    return last_id;
}

void PlatformCallbackManager::RunCallback(int id, const std::string& json) {
    if (!callbacks.contains(id)) return;
    rapidjson::Document document;
    if (!ParseJsonStart(document, json) || !document.IsObject()) return;
    RunCallback(id, ZRJSONUtils::RapidValueToValueMap(document));
}

void PlatformCallbackManager::RunCallback(int id, const Value::Map& answer) {
    const auto found = callbacks.find(id);
    if (found == callbacks.end()) return;
    const Hear hear = found->second;  // a copy: it may bind others
    if (!answer.contains("__callback_fixed__")) {
        Logger::Dev("PlatformCallbackManager", "RunCallback callbackId = %d be erased", id);
        callbacks.erase(found);
    }
    if (hear) hear(answer);
}

void PlatformCallbackManager::Async(std::function<void()> work, float delay) {
    Scheduler::Get().Once(&delayed_calls, "PlatformCallbackManager_" + std::to_string(++delayed_calls), delay,
                          [work = std::move(work)](float) {
                              if (work) work();
                          });
}
