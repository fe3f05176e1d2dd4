/*
 * Passes help and store requests on to classes of the host application, by method name. Tell sends
 * a request whose result is ignored here, while AskFlag and AskNumber bring a value back to the
 * caller. The class keeps no state, so the calls need no order among themselves. The store pages
 * and the switches go to the class that the current channel names as its store.
 */
#include "Platform/Facade/SupportServices.h"

#include "Core/Shortcuts.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/ChannelInterface.h"

using namespace host_facts;

void SupportServices::ContactUs(const std::string& text) { Tell(kCommon, "ContactUs", text); }
void SupportServices::ContactUsWithMoreInfo(const std::string& version, const std::string& details) {
    Tell(kCommon, "ContactUsWithMoreInfo", version, details);
}

void SupportServices::AiHelpInit(const std::string& setting) { Tell(kActivity, "aliHelpInit", setting); }

void SupportServices::AiHelpUpdateUserInfo(const std::string& user_id, const std::string& name,
                                           const Value::List& tags, const Value::Map& data) {
    std::string joined;
    // The comma goes before each tag but the first, so "vip" and "new" become "vip,new" and an
    // empty list gives an empty text.
    for (size_t i = 0; i < tags.size(); ++i) joined += (i ? "," : "") + tags[i].AsText();
    Tell(kHelpDesk, "updateUserInfo", user_id, name, joined, data);
}

void SupportServices::AiHelpShowFAQs(Value::Map& options) {
    // Both flags become the text "1". This writes into the caller's map and replaces values
    // already there, so the caller finds both keys in it afterwards.
    options["showConversationFlag"] = options["showContactButtonFlag"] = "1";
    Tell(kHelpDesk, "showFAQs", options);
}

void SupportServices::AiHelpUpdateSDKLanguage(const std::string& language) {
    Tell(kHelpDesk, "setSDKLanguage", language);
}
int SupportServices::AiHelpGetUnreadMessageCount() const {
    return AskNumber(kActivity, "AiHelpGetUnreadMessageCount");
}

void SupportServices::Comment(bool in_game) { Tell(kCommon, "comment", in_game); }
void SupportServices::UpdateAppVersion() { Tell(kCommon, "UpdateAppVersion"); }
bool SupportServices::CheckNewAppVersion() const { return AskFlag(kCommon, "checkNewAppVersion"); }
bool SupportServices::CheckDownloadSuccess() const { return AskFlag(kCommon, "checkDownloadSuccess"); }
void SupportServices::DownloadApp() { Tell(kCommon, "downloadApp"); }
void SupportServices::CheckTapTapShowUpdate() { Tell(kActivity, "TapTapShowUpdate"); }
void SupportServices::GotoAppStoreDetailPage() { Tell(Channel().Classes().store, "GotoAppStoreDetailPage"); }
void SupportServices::GotoMarket() { Tell(Channel().Classes().store, "GotoMarket"); }
void SupportServices::JoinQQGroup(const std::string& key) {
    Tell(Channel().Classes().store, "JoinQQGroup", key);
}
bool SupportServices::GetSwitchState(const std::string& name) const {
    return AskFlag(Channel().Classes().store, "GetSwitchState", name);
}
void SupportServices::ShowMerrowUserCenter() {
    // On other channels nothing is sent, and the caller isn't told.
    if (Channel().IsChinaChannel()) Tell(kCommon, "ShowMerrowUserCenter");
}
