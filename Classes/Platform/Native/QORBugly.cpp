#include "Platform/QORBugly.h"

#include "Platform/Bridge/HostFacts.h"

namespace {

const char kClass[] = "com/orvane/tessmoor/bridge/sdk/bugly/AndroidBridgeBugly";

}  // namespace

// A missing reporter says nothing: that would follow every event line.
void QORBugly::Log(const std::string& line) { host_facts::Tell(kClass, "log", line); }
void QORBugly::ForceCrash() { host_facts::Tell(kClass, "forceCrash"); }
