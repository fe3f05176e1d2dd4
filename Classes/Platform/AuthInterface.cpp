/*
 * Hands account requests from the game to a Java class of the host through `Tell`, packing several
 * values into one JSON text. Most calls here expect no answer. A look-up of an old account does:
 * it binds a callback, sends the callback's number along, and the host's reply finds its way back
 * by that number.
 */
#include "Platform/AuthInterface.h"

#include "Core/Logger.h"
#include "Core/ValueMapUtils.h"
#include "Core/ZRJSONUtils.h"
#include "Platform/ChannelInterface.h"
#include "Platform/HostFacts.h"
#include "Platform/PlatformCallbackManager.h"
#include "engine/base/Log.h"

using namespace host_facts;

namespace {

const char kAccounts[] = "com/orvane/tessmoor/bridge/sdk/ostrel/OstrelAuthBridge";
// The JNI signature of a method that takes one String and returns nothing.
const char kText[] = "(Ljava/lang/String;)V";

}  // namespace

AuthInterface* AuthInterface::SharedInstance() {
    static AuthInterface accounts;
    return &accounts;
}

void AuthInterface::InitForGooglePlay() {
    // The flag is set before the channel is checked, so a first call in another store's build uses
    // up the turn too.
    if (std::exchange(init_for_google_play_done_, true)) return;
    if (ChannelInterface::SharedChannelInterface()->IsGooglePlayChannel()) Tell("LoginManager", "init");
}

void AuthInterface::CleanDID() {
    Logger::Dev("AuthInterface", "CleanDID");
    Tell(kAccounts, "cleanDID");
}

void AuthInterface::SetOldBoundSocialInfo(const std::string& user_id, const std::string& social_type,
                                          const std::string& social_id) {
    Tell(kAccounts, "setOldBoundSocialInfo", kText,
         {ZRJSONUtils::ValueMapToJSONString(
             {{"user_id", user_id}, {"social_type", social_type}, {"social_id", social_id}})});
}

void AuthInterface::SetCurrentBoundSocials(const std::string& socials) {
    Tell(kAccounts, "setCurrentBoundSocials", kText, {socials});
}

void AuthInterface::GetOldUserInfo(const std::string& social_type, const std::string& social_id,
                                   std::function<void(bool, const Value::Map&)> done) {
    // Binding comes first because the request has to carry the number, as `funcId`.
    const int request =
        PlatformCallbackManager::BindCallback([done = std::move(done)](const Value::Map& answer) {
            // An answer without `is_success` counts as a failure. The whole map is passed on
            // either way, so `done` can still read the error code.
            if (done) done(ValueMapUtils::GetBoolValue(answer, "is_success", false), answer);
        });
    Tell(kAccounts, "getOldUserInfo", kText,
         {ZRJSONUtils::ValueMapToJSONString(
             {{"social_type", social_type}, {"social_id", social_id}, {"funcId", request}})});
}

std::string AuthInterface::GetMerrowUserID() const { return HostText(kCommon, "getMerrowUserId"); }

bool AuthInterface::IsLoggedInChannel() const {
    NOT_BUILT("accounts of stores");
    return false;
}

std::string AuthInterface::GetHuaweiUserId() const {
    NOT_BUILT("accounts of stores");
    return {};
}

std::string AuthInterface::GetBrlDID() const {
    NOT_BUILT("the publisher's analytics");
    return {};
}
