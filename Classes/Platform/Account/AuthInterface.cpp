#include "Platform/AuthInterface.h"

#include "Core/Logger.h"
#include "Core/Shortcuts.h"
#include "Core/ZRJSONUtils.h"
#include "Platform/AuthManager.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformCallbackManager.h"

using namespace host_facts;

namespace {

std::string ToJson(const Value::Map& map) { return ZRJSONUtils::ValueMapToJSONString(map); }

// `send` gets the request's number.
void Request(const std::function<bool(int id)>& send,
             std::function<void(bool success, const Value& answer)> hear,
             float secs = PlatformCallbackManager::kAnswerSecs) {
    PlatformCallbackManager::Request(
        send,
        [hear = std::move(hear)](const Value::Map& map) {
            const Value answer = map;
            hear(answer["is_success"].AsBool(), answer);
        },
        secs);
}

auto WholeAnswer(AuthInterface::Answered done) {
    return [done = std::move(done)](bool success, const Value& answer) {
        if (done) done(success, answer.AsMap());
    };
}

}  // namespace

AuthInterface* AuthInterface::SharedInstance() {
    static AuthInterface accounts;
    return &accounts;
}

void AuthInterface::InitForGooglePlay() {
    if (!std::exchange(init_for_google_play_done_, true) && Channel().IsGooglePlayChannel())
        Tell(kLogin, "init");
}

std::string AuthInterface::GetDID() const { return AskText(kAccounts, "getDID"); }
std::string AuthInterface::GetBrlDID() const { return AskText(kAccounts, "getBrlDID"); }
void AuthInterface::CleanDID() {
    Logger::Dev("AuthInterface", "CleanDID");
    Tell(kAccounts, "cleanDID");
}

// --- The publisher's account

void AuthInterface::RegisterOstrel(std::function<void(bool, int, text, text, text)> done) {
    Request([](int id) { return Tell(kAccounts, "registerOstrel", id); },
            [done](bool success, const Value& answer) {
                if (done)
                    done(success, answer["error_code_or_archive_id"].AsInt(),
                         answer["error_msg_or_user_id"].AsText(), answer["old_social_type"].AsText(),
                         answer["old_social_id"].AsText());
            });
}

void AuthInterface::LoginOstrelForId(text user_id, text social_type, text social_id,
                                     std::function<void(bool, int, text)> done) {
    const std::string request = ToJson(
        {{"user_id", user_id}, {"current_social_type", social_type}, {"current_social_id", social_id}});
    Request([&](int id) { return Tell(kAccounts, "loginOstrelForId", request, id); },
            [done](bool success, const Value& answer) {
                if (done) done(success, answer["error_code"].AsInt(), answer["error_msg"].AsText());
            });
}

void AuthInterface::LogoutOstrel() { Tell(kAccounts, "logoutOstrel"); }

void AuthInterface::DeleteUserAccount(text user_id, int archive_id, Callback done,
                                      std::function<void(text)> failed) {
    const std::string request = ToJson({{"user_id", user_id}, {"archive_id", archive_id}});
    Request([&](int id) { return Tell(kAccounts, "deleteUserAccount", request, id); },
            [done, failed](bool success, const Value& answer) {
                if (success)
                    Run(done);
                else if (failed)
                    failed(answer["error_msg"].AsText());
            });
}

void AuthInterface::SetCurrentUserId(text user_id) { Tell(kAccounts, "setCurrentUserId", user_id); }
void AuthInterface::SetCurrentArchiveId(int archive_id) {
    Tell(kAccounts, "setCurrentArchiveId", archive_id);
}

// --- Social accounts

void AuthInterface::RegisterSocialIdToOstrel(int archive_id, text user_id, text social_type, text social_id,
                                             text related_type, text related_id, Bound done) {
    const auto send = [&](int id) {
        return Tell(kAccounts, "registerSocialIdToOstrel",
                    ToJson({{"archive_id", archive_id},
                            {"user_id", user_id},
                            {"current_bind_social_type", social_type},
                            {"current_bind_social_id", social_id},
                            {"related_social_type", related_type},
                            {"related_social_id", related_id},
                            {"funcId", id}}));
    };
    Request(send, [done](bool success, const Value& answer) {
        if (done)
            done(success, answer["error_code_or_archive_id"].AsInt(),
                 answer["error_msg_or_social_id"].AsText(), answer["timestamp"].AsDouble(),
                 answer["user_id"].AsText());
    });
}

void AuthInterface::GetSocialInfo(text social_type, Answered done) {
    Request([&](int id) { return Tell(kAccounts, "getSocialInfo", social_type, id); },
            WholeAnswer(std::move(done)), 0);
}

void AuthInterface::GetOldUserInfo(text social_type, text social_id, Answered done) {
    const auto send = [&](int id) {
        return Tell(kAccounts, "getOldUserInfo",
                    ToJson({{"social_type", social_type}, {"social_id", social_id}, {"funcId", id}}));
    };
    Request(send, WholeAnswer(std::move(done)));
}

void AuthInterface::SetOldBoundSocialInfo(text user_id, text social_type, text social_id) {
    Tell(kAccounts, "setOldBoundSocialInfo",
         ToJson({{"user_id", user_id}, {"social_type", social_type}, {"social_id", social_id}}));
}
void AuthInterface::SetCurrentBoundSocials(text socials) {
    Tell(kAccounts, "setCurrentBoundSocials", socials);
}

// --- The accounts of stores and networks

std::string AuthInterface::GetMerrowUserID() const { return AskText(kCommon, "getMerrowUserId"); }
std::string AuthInterface::GetMerrowUserName() const { return AskText(kCommon, "getMerrowUserName"); }
std::string AuthInterface::GetHXUserId() const { return AskText(kCommon, "GetHXUserId"); }
std::string AuthInterface::GetHuaweiUserId() const { return AskText(kCommon, "GetHuaweiUserId"); }
std::string AuthInterface::GetGoogleUserId() const { return AskText(kCommon, "GetGoogleUserId"); }
std::string AuthInterface::GetGoogleServicesUserId() const {
    return AskText(kCommon, "GetGoogleServicesUserId");
}
std::string AuthInterface::GetWechatUserId() const { return AskText(kCommon, "GetWechatUserId"); }
std::string AuthInterface::GetQQUserId() const { return AskText(kCommon, "GetQQUserId"); }

bool AuthInterface::IsLoggedInChannel() const { return AskFlag(kCommon, "IsLoggedInChannel"); }

void AuthInterface::LoginChannel(ChannelSuccess success, ChannelFailure failure) {
    Slot::Pair(Entry::ChannelLoggedIn, std::move(success), Entry::ChannelNotLoggedIn, std::move(failure));
    if (!Tell(kCommon, "LoginChannel")) Slot::Answer(Entry::ChannelNotLoggedIn, {});
}

void AuthInterface::SetSwitchUserAccountCallback(std::function<void(text)> switched) {
    Slot::Kept(Entry::ChannelAccountSwitched, std::move(switched));
}

void AuthInterface::SignInWithGoogleServices(std::function<void(bool, text, int)> done) {
    Slot::Once(Entry::GoogleSignedIn, std::move(done));
    if (!Tell(kGoogleServices, "SignInWithGoogleServices")) Slot::Answer(Entry::GoogleSignedIn, {false});
}

void AuthInterface::SignOutWithGoogleServices(std::function<void(bool, text)> done) {
    Slot::Once(Entry::GoogleSignedOut, std::move(done));
    if (!Tell(kGoogleServices, "SignOutWithGoogleServices")) Slot::Answer(Entry::GoogleSignedOut, {false});
}
