#include "Platform/QORFirebaseCrashlytics.h"

#include "Platform/Bridge/HostFacts.h"

using namespace host_facts;

// These calls log nothing if the host has no crash reporter, or every Logger::Event() would bring a
// complaint.

void QORFirebaseCrashlytics::Log(const std::string& line) {
    if (enabled_) Tell(kCrashlytics, "log", line);
}
void QORFirebaseCrashlytics::SetCrashlyUserID(const std::string& id) {
    if (enabled_) Tell(kCrashlytics, "setCrashlyUserID", id);
}
void QORFirebaseCrashlytics::SetCrashlyIntValue(const std::string& key, int value) {
    if (enabled_) Tell(kCrashlytics, "setCrashlyIntValue", key, value);
}
void QORFirebaseCrashlytics::SetCrashlyStringValue(const std::string& key, const std::string& value) {
    if (enabled_) Tell(kCrashlytics, "setCrashlyStringValue", key, value);
}
void QORFirebaseCrashlytics::ForceCrash() {
    if (enabled_) Tell(kCrashlytics, "forceCrash");
}
