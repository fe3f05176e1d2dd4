#include "Platform/QORAnalytics.h"

#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/Bridge/HostClasses.h"

using host_classes::kAnalytics;

std::string QORAnalytics::GetFID() {
    return AndroidCallStaticMethod::callStringWithVoid(kAnalytics, "getFID");
}

void QORAnalytics::LoginDataAccount(const std::string& account, const std::string& channel) {
    AndroidCallStaticMethod::callVoidWithStringString(kAnalytics, "LoginDataAccount", account, channel);
}

void QORAnalytics::PushFirebaseAdDataForTaichi(const std::string& event, double revenue) {
    AndroidCallStaticMethod::callVoidWithStringDouble("cn/zv/tessmoor/ad/ADAnalyticsHelper",
                                                      "pushFirebaseAdDataForTaichi", event, revenue);
}
