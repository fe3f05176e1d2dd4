// There are no accounts on a desktop: each request fails at once, and the game goes on with local records.
#include "host/Answers.h"

namespace {

// The number of the request is its last argument, or stands in its JSON text.
Value Refuse(const HostCalls::Arguments& arguments) {
    const Value& last = arguments.back();
    const int request = last.GetKind() == Value::Kind::Int ? last.AsInt() : NumberOf(last, "funcId");
    // Any code will do that doesn't stand for a deleted account (720, 2014).
    AnswerRequest(request, R"({"is_success":false,"error_code":1,"error_code_or_archive_id":1,)"
                           R"("error_msg":"no accounts here","error_msg_or_user_id":"no accounts here",)"
                           R"("error_msg_or_social_id":"no accounts here"})");
    return {};
}

}  // namespace

void RegisterAccounts() {
    RegisterMethods(kBridge + "sdk/ostrel/OstrelAuthBridge", {{"registerOstrel", Refuse},
                                                              {"loginOstrelForId", Refuse},
                                                              {"deleteUserAccount", Refuse},
                                                              {"getSocialInfo", Refuse},
                                                              {"getOldUserInfo", Refuse},
                                                              {"registerSocialIdToOstrel", Refuse}});
    RegisterMethods(kCommon, {{"IsLoggedInChannel", Always(false)},
                              {"LoginChannel", Answers(kCommon, "LoginChannelFailedCallBack", {"", 1})}});
    RegisterMethods("GoogleServicesManager",
                    {{"SignInWithGoogleServices",
                      Answers(kCommon, "HandleSignInWithGoogleServicesComplete", {false, "", 1})},
                     {"SignOutWithGoogleServices",
                      Answers(kCommon, "HandleSignOutWithGoogleServicesComplete", {true, ""})}});
    RegisterMethods("LoginManager",
                    {{"CheckFirebaseLogin", Always(false)},
                     {"VisitorLogin", Answers("LoginManager", "firebaseVisitorLoginCallback", {"", false})}});

    // Remote configuration: fetched at once, and without a single key.
    RegisterMethods("DatabaseManager",
                    {{"InitRemoteConfig", Always({})},
                     {"FetchRemoteConfig", Answers("DatabaseManager", "FetchRemoteConfigComplete", {true})}});
    RegisterMethods("HotUpdate",
                    {{"InitHotUpdate", Answers("HotUpdate", "onInitHotUpdateComplete", {false})},
                     {"RemoteResources", Answers("HotUpdate", "onRemoteResources", {false, ""})}});
}
