/*
 * Hands a file's description to the host as JSON, along with a callback number. The content of the
 * answer is ignored: a failure reported in it runs `done` as well.
 */
#include "Platform/QORNativeShareController.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/PlatformCallbackManager.h"

void QORNativeShareController::ShareFile(const Value::Map& file, Callback done) {
    const int request =
        PlatformCallbackManager::BindCallback([done = std::move(done)](const Value::Map&) { Run(done); });
    host_facts::Tell("com/orvane/tessmoor/bridge/androidnative/AndroidNativeShareBridge", "shareFile",
                     ZRJSONUtils::ValueMapToJSONString(file), request);
}
