/*
 * Matches the host's answers to the functions that wait for them. BindCallback files a function
 * under a fresh number; the answer arrives through the Request slot with that number, is parsed by
 * the text overload of RunCallback and handed as a map to the other overload, which runs the
 * function. The map and the counters have no lock, so all of this belongs on one thread.
 */
#include "Platform/PlatformCallbackManager.h"

#include <map>

#include "Core/Logger.h"
#include "Core/Names/TextIds.h"
#include "Core/ParseJson.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Platform/AuthManager.h"
#include "Platform/Bridge/Slot.h"
#include "engine/scene/Scheduler.h"

namespace {

struct Waiting {
    PlatformCallbackManager::Hear hear;
    // Set by Request alone: an unreadable answer then ends the wait with NoAnswer() instead of
    // being passed over.
    bool must_end = false;
};
std::map<int, Waiting> callbacks;
int last_id = 0, delayed_calls = 0;

}  // namespace

int PlatformCallbackManager::BindCallback(Hear hear) {
    Slot::Kept(Entry::Request, [](int id, const std::string& json) { RunCallback(id, json); });
    callbacks[++last_id] = {std::move(hear)};
    return last_id;
}

void PlatformCallbackManager::Request(const std::function<bool(int id)>& send, Hear hear, float secs) {
    const int id = BindCallback(std::move(hear));
    // Marked before sending: if `send` were answered at once, the entry would be gone afterwards,
    // and this line would create a new, empty one.
    callbacks[id].must_end = true;
    const bool is_sent = send(id);
    // A failed send is reported through the scheduler too, with a delay of 0. If an answer has
    // already erased the entry, the timer's call finds nothing and does nothing.
    if (!is_sent || secs > 0) Async([id] { RunCallback(id, NoAnswer()); }, is_sent ? secs : 0);
}

Value::Map PlatformCallbackManager::NoAnswer() {
    const std::string& message = Texts().str(TextId::kNoConnection);
    return {{"error_code", AuthManager::kBadNetwork},
            {"error_code_or_archive_id", AuthManager::kBadNetwork},
            {"error_msg", message},
            {"error_msg_or_user_id", message},
            {"error_msg_or_social_id", message}};
}

void PlatformCallbackManager::RunCallback(int id, const std::string& json) {
    const auto found = callbacks.find(id);
    if (found == callbacks.end()) return;
    rapidjson::Document document;
    if (ParseJsonStart(document, json) && document.IsObject())
        RunCallback(id, ZRJSONUtils::RapidValueToValueMap(document));
    else if (found->second.must_end)
        RunCallback(id, NoAnswer());
}

void PlatformCallbackManager::RunCallback(int id, const Value::Map& answer) {
    const auto found = callbacks.find(id);
    if (found == callbacks.end()) return;
    const Hear hear = found->second.hear;  // a copy: its entry may be erased before it runs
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
