/*
 * Sends a gift code to the host and hears success or failure under two method names, both
 * registered before the call goes out.
 */
#include "Platform/CodeService.h"

#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"

namespace {

const char kCodes[] = "GameCDKey";

}  // namespace

void CodeService::UseCdKey(const std::string& user_id, const std::string& code, Success success,
                           Failure failure) {
    HostAnswers& answers = HostAnswers::Get();
    answers.Listen(kCodes, "useCDKeySuccessCallBack", [success](const auto& all) mutable {
        // The exchange empties this lambda's callback, so calling it a second time runs nothing.
        if (const Success run = std::exchange(success, {}); run && !all.empty()) run(all[0].AsText());
    });
    // Needs two values, the message and then the error number.
    answers.Listen(kCodes, "useCDKeyFailedCallBack", [failure](const auto& all) mutable {
        if (const Failure run = std::exchange(failure, {}); run && all.size() > 1)
            run(all[0].AsText(), all[1].AsInt());
    });
    host_facts::Tell(kCodes, "UseCdKey", "(Ljava/lang/String;Ljava/lang/String;)V", {user_id, code});
}
