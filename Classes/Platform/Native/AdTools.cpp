#include "Platform/Native/AdTools.h"

#include "Core/Shortcuts.h"
#include "Platform/AndroidCallStaticMethod.h"
#include "Platform/Bridge/HostClasses.h"
#include "Platform/ChannelInterface.h"

namespace {

using Host = AndroidCallStaticMethod;
using host_classes::kAdMobAdapter;

const char kTestTools[] = "com/orvane/tessmoor/bridge/sdk/youlianghui/TestTools";

}  // namespace

std::string QORAdmob::GetVersion() {
    if (!Channel().IsGooglePlayChannel()) return {};
    static const std::string version = Host::callStringWithVoid(kAdMobAdapter, "getVersion");
    return version;
}
void QORAdmob::OpenAdInspector() { Host::callVoidWithVoid(kAdMobAdapter, "openAdInspector"); }

void YLHTestTools::show() { Host::callVoidWithVoid(kTestTools, "show"); }
void YLHTestTools::startActivity() { Host::callVoidWithVoid(kTestTools, "startActivity"); }
