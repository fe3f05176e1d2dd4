// The cloud behind the application: a copy of the records on the device, archives by user, and requests that
// the test answers: at once, late, twice, wrongly or never.
#pragma once

#include <map>
#include <set>
#include <string>

#include "Core/ZRJSONUtils.h"
#include "engine/base/HostAnswers.h"
#include "engine/scene/Scheduler.h"

// Registers its handlers with HostCalls when built, then only stores what the game sends until a
// test answers through HostAnswers. The handlers capture this object, so it has to stay in place
// while they are registered; the destructor clears HostCalls and HostAnswers as a whole.
class FakeCloud {
public:
    FakeCloud() {
        On("IsOstrelCloudEnabled", [this](const auto&) { return Value(enabled); });
        On("SetOstrelCloudEnabled", [this](const auto& is) { return enabled = is[0].AsBool(), Value(); });
        On("CleanOstrelLocalStorage", [this](const auto&) { return records.clear(), Value(); });
        for (const char* kind : {"Bool", "Int", "Float", "String"}) {
            // The four kinds share one map, so a record written as an int can be read back as a
            // text.
            On("SetOstrel" + std::string(kind) + "Record",
               [this](const auto& is) { return records[is[0].AsText()] = is[1], Value(); });
            On("GetOstrel" + std::string(kind) + "Record", [this](const auto& is) {
                // An unknown key gives the caller's own default, the second argument.
                const auto found = records.find(is[0].AsText());
                return found == records.end() ? is[1] : found->second;
            });
        }
        // Only the arguments are noted, and a later request of the same kind replaces them.
        for (const char* request :
             {"CheckOstrelRecord", "UpdateOstrelRecord", "SaveOstrelsStorage", "SetOstrelLabelToCloud",
              "GetArchiveVersion", "GetArchive", "GetOldArchiveWithOldUserId"})
            On(request, [this, request](const auto& is) { return requests[request] = is, Value(); });
        HostCalls::Get().Register(kAccounts, "getOldUserInfo", [this](const auto& is) {
            return requests["getOldUserInfo"] = is, Value();
        });
        On("GetRequiredSignKeyValues", [this](const auto&) { return Value(sign_answer); });
    }
    ~FakeCloud() {
        HostCalls::Get().Clear();
        HostAnswers::Get().Clear();
    }

    // --- Answers to an entry of the game, or to the last request of a kind
    void Answer(const char* entry, HostAnswers::Arguments arguments = {}) {
        HostAnswers::Get().Answer("QZDatabaseManager", entry, std::move(arguments));
        // Runs what the answer queued for the main thread, so the test sees its effects when this
        // returns.
        RunMainThreadQueue();
    }
    void AnswerTo(const char* request, const Value::Map& answer) {
        // The request carries its callback's number as funcId in a JSON text. It stays noted
        // afterwards, so a test can answer it twice.
        const Value sent = ZRJSONUtils::JSONStringToValueMap(requests[request].at(0).AsText());
        HostAnswers::Get().Answer("com/orvane/tessmoor/bridge/AndroidCommon", "CallbackCPPFunction",
                                  {sent["funcId"].AsInt(), ZRJSONUtils::ValueMapToJSONString(answer)});
        RunMainThreadQueue();
    }
    // Forgets the request, so a second call gives false until the game asks again, and AnswerTo
    // has to come before it.
    bool Asked(const char* request) { return requests.erase(request) > 0; }

    bool enabled = true;
    Value::Map records;  // by cloud key
    std::string sign_answer;
    std::map<std::string, HostCalls::Arguments> requests;  // the last one of each kind

private:
    static constexpr const char* kAccounts = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelAuthBridge";

    static void On(const std::string& method, HostCalls::Method run) {
        HostCalls::Get().Register("QZDatabaseManager", method, std::move(run));
    }
};
