#include "Platform/Analytics.h"

#include <utility>

#include "Platform/HostFacts.h"
#include "engine/base/HostAnswers.h"

using namespace host_facts;

namespace {

const char kAnalytics[] = "AnalyticsManager";

void Switch(const char* method, bool on, const char* class_path = kAnalytics) {
    Tell(class_path, method, "(Z)V", {on});
}

void Resource(const char* method, const std::string& resource, float amount, const std::string& attribute,
              const std::string& code) {
    Tell(kAnalytics, method, "(Ljava/lang/String;FLjava/lang/String;Ljava/lang/String;)V",
         {resource, amount, attribute, code});
}

// Hears one answer with that many texts.
template <class Hear>
void ListenOnce(const char* entry, size_t texts, Hear hear) {
    HostAnswers::Get().Listen(kAnalytics, entry, [=, heard = false](const HostCalls::Arguments& all) mutable {
        if (all.size() >= texts && !std::exchange(heard, true)) hear(all);
    });
}

}  // namespace

void Analytics::SetFBAnalyticActive(bool active) { Switch("setFBAnalyticActive", active); }
void Analytics::SetAdjustAnalyticActive(bool active) { Switch("setAdjustAnalyticActive", active); }
void Analytics::SetGAAnalyticActive(bool active) { Switch("setGAAnalyticActive", active); }
void Analytics::SetUmengAnalyticActive(bool active) { Switch("setUmengAnalyticActive", active); }
void Analytics::SetMerrowAnalyticActive(bool active) { Switch("setMerrowAnalyticActive", active); }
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
    ListenOnce("HandleAdjustCampaignCallback", 1, [answered](const auto& all) { answered(all[0].AsText()); });
}
void Analytics::SetAdjustUserCampaignCallback(
    std::function<void(const std::string&, const std::string&, const std::string&)> answered) {
    ListenOnce("HandleAdjustNetworkCampaignCallback", 3,
               [answered](const auto& all) { answered(all[0].AsText(), all[1].AsText(), all[2].AsText()); });
    Tell(kAnalytics, "getUserCampaign");
}
