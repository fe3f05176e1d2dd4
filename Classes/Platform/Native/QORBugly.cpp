#include "Platform/QORBugly.h"

#include "Platform/Bridge/HostFacts.h"

namespace {

const char kBugly[] = "com/orvane/tessmoor/bridge/sdk/bugly/AndroidBridgeBugly";

}  // namespace

// Silent if the host has no crash reporter: a complaint would follow every event line in the log.
void QORBugly::Log(const std::string& line) { host_facts::Tell(kBugly, "log", line); }
void QORBugly::ForceCrash() { host_facts::Tell(kBugly, "forceCrash"); }
