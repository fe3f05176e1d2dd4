#include "Platform/QORBugly.h"

#include "engine/base/HostCalls.h"

void QORBugly::Log(const std::string& line) {
    // A missing reporter says nothing: that would follow every event line.
    HostCalls::Get().Call("com/orvane/tessmoor/bridge/sdk/bugly/AndroidBridgeBugly", "log",
                          "(Ljava/lang/String;)V", {line});
}
