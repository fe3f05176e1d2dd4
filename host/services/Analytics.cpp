// Writes the events for the analytics services into the device's journal.txt, one line each.
#include "host/core/Host.h"

namespace host {

void AddAnalytics(Host& host) {
    const char kAnalytics[] = "AnalyticsManager";
    // Each line is the method's name, a space and the arguments, in the order of the calls, so a
    // script's effects can be read off the journal.
    const auto note = [&host](const Call& call) {
        host.device.Append("journal.txt", call.method + " " + Spelled(call.arguments));
    };
    // Every event has the same handler, so a further one needs only its name here.
    for (const char* event :
         {"AnalysisSumEvent", "AnalysisParmsEvent", "AnalysisSumParmsEvent", "AnalysisLevelStartEvent",
          "AnalysisLevelSuccessEvent", "AnalysisLevelFailedEvent", "AnalyticResourceConsume",
          "AnalyticResourceProduct", "AnalyticUserLevel", "AnalyticCoinProduct", "AnalyticPropReward",
          "AnalyticPropBuy", "AnalyticPropUse", "AnalyticBusinessEvent", "AnalyticEventForAdjust",
          "AnalyticSetUserData", "LoginDataAccount"})
        host.gate.Add(kAnalytics, {{event, note}});
    host.gate.Add("cn/zv/tessmoor/ad/ADAnalyticsHelper", {{"pushFirebaseAdDataForTaichi", note}});

    const auto device = [&host](const Call&) { return host.DeviceId(); };
    // Stays silent if no campaign has been set on this device: the game gets no callback at all
    // then, not an empty one.
    const auto tell_campaign = [&host](const Call& call) {
        const Value campaign = host.device.Read("campaign");
        if (!campaign.IsNone())
            call.Answer("HandleAdjustNetworkCampaignCallback", {campaign["network"], campaign["name"], ""});
    };
    host.gate.Add(kAnalytics, {{"GetAdjustID", device},
                               {"GetGoogleGAID", device},
                               {"getFID", device},
                               {"getUserCampaign", tell_campaign}});
    // Ignored, since the game's own log has these lines, too.
    for (const char* reporter : {"bugly/AndroidBridgeBugly", "firebase/AndroidBridgeFirebaseCrashlytics"})
        host.gate.Add(kBridge + "sdk/" + reporter, {{"log"}});

    // Stores the campaign for later getUserCampaign calls and also reports it right away through
    // both callbacks. "campaign network1 spring" sends "network1::spring" to the first and the two
    // words separately to the second.
    host.AddLine("campaign", "campaign NETWORK NAME", 2, 2, [=, &host](const Words& words) {
        host.device.Write("campaign", {{"network", words[0]}, {"name", words[1]}});
        HostAnswers::Get().Answer(kAnalytics, "HandleAdjustCampaignCallback", {words[0] + "::" + words[1]});
        HostAnswers::Get().Answer(kAnalytics, "HandleAdjustNetworkCampaignCallback",
                                  {words[0], words[1], ""});
        return "";
    });
}

}  // namespace host
