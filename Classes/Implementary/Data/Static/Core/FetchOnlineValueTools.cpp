/*
 * Connects the common interface to the calls of each service. Firebase has its own calls for
 * presence and for each type, so it replaces all the readers of the base class. For Brisle and
 * ADSDK only the text is fetched here, from which the base class can derive the rest.
 */
#include "Implementary/Data/Static/Core/FetchOnlineValueTools.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/FetchOnlineValueStrategy.h"
#include "Platform/PlatformInterface.h"
#include "Platform/QOROstrelRemoteConfig.h"

namespace {

bool Contains(const std::string& text, const char* part) { return text.find(part) != std::string::npos; }

}  // namespace

using Strategy = FetchOnlineValueStrategy;

const std::string& FetchOnlineValueWithFirebase::ToolName() const {
    return Strategy::OnlineValueToolTypeFirebase;
}
std::string FetchOnlineValueWithFirebase::Text(const std::string& key) const {
    return Platform().GetFirebaseRemoteConfigString(key);
}
// Asks for presence directly; the base class would take an empty text as not held and let the next
// service answer.
bool FetchOnlineValueWithFirebase::Has(const std::string& key) const {
    return Platform().ExsitFirebaseRemoteConfig(key);
}
// The typed calls leave the conversion to the platform, so the base class's parsing of texts, such
// as "true" for Bool, doesn't apply to Firebase.
int FetchOnlineValueWithFirebase::Int(const std::string& key) const {
    return Platform().GetRemoteConfigInt(key);
}
bool FetchOnlineValueWithFirebase::Bool(const std::string& key) const {
    return Platform().GetRemoteConfigBool(key);
}
float FetchOnlineValueWithFirebase::Float(const std::string& key) const {
    return Platform().GetRemoteConfigFloat(key);
}

const std::string& FetchOnlineValueWithBrisle::ToolName() const {
    return Strategy::OnlineValueToolTypeBrisle;
}
std::string FetchOnlineValueWithBrisle::Text(const std::string& key) const {
    // The key's name picks the store: "constant_tbl_online" contains "online" and goes to
    // GetOptValueForKey, while a key with neither word goes to GetConfigValue. The match is
    // case-sensitive and may be anywhere in the key, so renaming a key can change where it is
    // looked up.
    return Contains(key, "abtest") || Contains(key, "online") ? QOROstrelRemoteConfig::GetOptValueForKey(key)
                                                              : QOROstrelRemoteConfig::GetConfigValue(key);
}

const std::string& FetchOnlineValueWithADSDK::ToolName() const { return Strategy::OnlineValueToolTypeADSDK; }
std::string FetchOnlineValueWithADSDK::Text(const std::string& key) const {
    return Platform().GetOstrelOnlineParam(key);
}
