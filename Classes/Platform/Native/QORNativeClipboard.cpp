#include "Platform/Native/QORNativeClipboard.h"

#include "Platform/Bridge/HostFacts.h"
#include "Platform/PlatformCallbackManager.h"

namespace {

const char kClipboard[] = "com/orvane/tessmoor/bridge/androidnative/AndroidNativeClipboard";

}  // namespace

void QORNativeClipboard::GetString(std::function<void(const std::string&)> done) {
    host_facts::Tell(kClipboard, "getString",
                     PlatformCallbackManager::BindCallback([done](const Value& answer) {
                         if (done) done(answer["text"].AsText());
                     }));
}

void QORNativeClipboard::SetString(const std::string& text, std::function<void(bool)> done) {
    host_facts::Tell(kClipboard, "setString", text,
                     PlatformCallbackManager::BindCallback([done](const Value& answer) {
                         if (done) done(answer["result"].AsBool());
                     }));
}
