#include "Platform/QORNativeShareController.h"

#include "Core/ZRJSONUtils.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/PlatformCallbackManager.h"

namespace {

void Share(const char* method, const Value::Map& what, Callback done) {
    AndroidCallStaticMethod::callVoidWithStringInt(
        "com/orvane/tessmoor/bridge/androidnative/AndroidNativeShareBridge", method,
        ZRJSONUtils::ValueMapToJSONString(what),
        PlatformCallbackManager::BindCallback([done = std::move(done)](const Value::Map&) { Run(done); }));
}

}  // namespace

void QORNativeShareController::ShareText(const Value::Map& text, Callback done) {
    Share("shareText", text, std::move(done));
}
void QORNativeShareController::ShareWeb(const Value::Map& page, Callback done) {
    Share("shareWeb", page, std::move(done));
}
void QORNativeShareController::ShareFile(const Value::Map& file, Callback done) {
    Share("shareFile", file, std::move(done));
}
