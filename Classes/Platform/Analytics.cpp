/*
 * Passes analytics settings, events and crash values to static Java methods, and brings campaign
 * answers back. Nearly everything goes one way through Tell, with a signature written by hand that
 * must fit the values in number, order and type. The two campaign methods register a listener with
 * ListenOnce instead. No state is kept here.
 */
#include "Platform/Analytics.h"

#include "Platform/HostFacts.h"

using namespace host_facts;

namespace {

const char kAnalytics[] = "AnalyticsManager";

// "(Z)V" stands for one boolean and no result, so this serves only methods of that shape. The
// class can be changed because some switches live in `kCommon`.
void Switch(const char* method, bool on, const char* class_path = kAnalytics) {
    Tell(class_path, method, "(Z)V", {on});
}

// Consuming and producing differ only in the method's name. The amount has to stay a float to fit
// the F between the texts.
void Resource(const char* method, const std::string& resource, float amount, const std::string& attribute,
              const std::string& code) {
    Tell(kAnalytics, method, "(Ljava/lang/String;FLjava/lang/String;Ljava/lang/String;)V",
         {resource, amount, attribute, code});
}

}  // namespace

void Analytics::SetFBAnalyticActive(bool active) { Switch("setFBAnalyticActive", active); }
void Analytics::SetAdjustAnalyticActive(bool active) { Switch("setAdjustAnalyticActive", active); }
void Analytics::SetGAAnalyticActive(bool active) { Switch("setGAAnalyticActive", active); }
void Analytics::SetUmengAnalyticActive(bool active) { Switch("setUmengAnalyticActive", active); }
void Analytics::SetMerrowAnalyticActive(bool active) { Switch("setMerrowAnalyticActive", active); }
// The Java name differs from the C++ one. Java methods are found by exact name, so the spelling
// and case of these strings mustn't be evened out.
void Analytics::SetTrackIOAnalyticActive(bool active) { Switch("setTrackingIOAnalyticActive", active); }
void Analytics::SetOstrelBrisleAnalyticActive(bool active) {
    Switch("setOstrelBrisleAnalyticActive", active);
}
void Analytics::SetOstrelAliYunAnalyticActive(bool active) {
    Switch("SetOstrelAliYunAnalyticActive", active);
}

void Analytics::SetAnalyticDebug(bool debug) { Switch("setAnalysisDebug", debug); }
void Analytics::SetGameIsDev(bool dev) { Switch("setGameIsDev", dev, kCommon); }
void Analytics::SetIsGamePublicTestUser(bool tests) { Switch("SetIsGamePublicTestUser", tests, kCommon); }
void Analytics::SetGameIsDebug(bool debug) { Switch("setGameIsDebug", debug, kCommon); }

void Analytics::AnalyticResourceConsume(const std::string& resource, float amount,
                                        const std::string& attribute, const std::string& code) {
    Resource("AnalyticResourceConsume", resource, amount, attribute, code);
}
void Analytics::AnalyticResourceProduct(const std::string& resource, float amount,
                                        const std::string& attribute, const std::string& code) {
    Resource("AnalyticResourceProduct", resource, amount, attribute, code);
}

void Analytics::SetCrashlyStringValue(const std::string& key, const std::string& value) {
    Tell(kAnalytics, "SetCrashlyStringValue", "(Ljava/lang/String;Ljava/lang/String;)V", {key, value});
}
void Analytics::SetCrashlyIntValue(const std::string& key, int value) {
    Tell(kAnalytics, "SetCrashlyIntValue", "(Ljava/lang/String;I)V", {key, value});
}

void Analytics::SetAdjustCampaignCallback(std::function<void(const std::string&)> answered) {
    // Only listens and asks for nothing, unlike the method below. `answered` runs untested, so it
    // must hold a function.
    ListenOnce(kAnalytics, "HandleAdjustCampaignCallback", 1,
               [answered](const auto& all) { answered(all[0].AsText()); });
}
void Analytics::SetAdjustUserCampaignCallback(
    std::function<void(const std::string&, const std::string&, const std::string&)> answered) {
    // The listener comes before the request, so that an answer given at once still finds it. The 3
    // agrees with the three texts read from `all`.
    ListenOnce(kAnalytics, "HandleAdjustNetworkCampaignCallback", 3,
               [answered](const auto& all) { answered(all[0].AsText(), all[1].AsText(), all[2].AsText()); });
    Tell(kAnalytics, "getUserCampaign");
}
