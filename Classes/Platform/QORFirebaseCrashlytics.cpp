#include "Platform/QORFirebaseCrashlytics.h"

#include "engine/base/HostCalls.h"

void QORFirebaseCrashlytics::Log(const std::string& line) {
    if (!enabled_) return;
    // A missing reporter says nothing: that would follow every event line.
    HostCalls::Get().Call("com/orvane/tessmoor/bridge/sdk/firebase/AndroidBridgeFirebaseCrashlytics", "log",
                          "(Ljava/lang/String;)V", {line});
}
