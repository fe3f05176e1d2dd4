// The publisher's accounts, and the sign-ins of stores and networks. Unless a script says otherwise, the same
// person signs in on every device.
#include "host/core/Host.h"

namespace host {

namespace {

// Part of every archive's name, so for user u1001 the save is "archive-u1001-1".
constexpr int kArchive = 1;  // each account has one save
constexpr int kSignInCancelled = 1, kNoSuchUser = 2, kTaken = -3, kDeletedAtBinding = 720,
              kDeletedAtLogin = 2014;
const char kStore[] = "others";

// Sends the code and the message under several names, because the requests differ in the fields
// they read. On success the shared fields carry an archive or user id instead, so the reader must
// look at is_success first.
void RefuseAccount(const Call& call, int code) {
    const std::string message = "refused with " + std::to_string(code);
    call.AnswerRequest({{"is_success", false},
                        {"error_code", code},
                        {"error_code_or_archive_id", code},
                        {"error_msg", message},
                        {"error_msg_or_user_id", message},
                        {"error_msg_or_social_id", message}});
}

// Makes a new user id from a counter: a count of 1 gives "u1001". It also passes on the old
// account that the script line "account old" left on this device. Registering doesn't log the user
// in; only LogIn stores the id under "ids".
void Register(Host& host, const Call& call) {
    const Value old = host.device.Read("old-account");
    call.AnswerRequest({{"is_success", true},
                        {"error_code_or_archive_id", kArchive},
                        {"error_msg_or_user_id", "u" + std::to_string(1000 + host.Count("users"))},
                        {"old_social_type", old["type"].AsText()},
                        {"old_social_id", old["id"].AsText()}});
}

// Accepts unknown ids, too: such a player is older than the services' folder.
void LogIn(Host& host, const Call& call) {
    const std::string user = call.Request()["user_id"].AsText();
    // An empty id is refused with 2 and a deleted user with 2014. Bind reports the same deletion
    // as 720, so the two codes can't be swapped.
    if (user.empty() || IsDeleted(host, user))
        return RefuseAccount(call, user.empty() ? kNoSuchUser : kDeletedAtLogin);
    // The script line "account delete" reads this to know whom to delete.
    host.device.Set("ids", "user", user);
    call.AnswerRequest({{"is_success", true}});
}

// Ties a social id to a user under a key such as "google:player1". If the key has an owner
// already, nothing changes and the answer names that owner and the time of their save, so that the
// caller can tell it from a new binding.
void Bind(Host& host, const Call& call) {
    const Value request = call.Request(), bindings = host.services.Read("bindings");
    const std::string user = request["user_id"].AsText(), id = request["current_bind_social_id"].AsText();
    const std::string network = request["current_bind_social_type"].AsText() + ":";
    if (IsDeleted(host, user)) return RefuseAccount(call, kDeletedAtBinding);
    const std::string owner = bindings[network + id].AsText();
    if (owner.empty()) {
        // A user can have one id for each network. If u1001 already owns "google:player1", binding
        // "google:player2" is refused, while an id of another network is accepted. The colon in
        // `network` keeps one type from matching a longer one that begins alike.
        for (const auto& [social, its_user] : bindings.AsMap())
            if (social.starts_with(network) && its_user.AsText() == user) return RefuseAccount(call, kTaken);
        host.services.Set("bindings", network + id, user);
    }
    call.AnswerRequest(
        {{"is_success", true},
         {"error_code_or_archive_id", kArchive},
         {"error_msg_or_social_id", id},
         {"user_id", owner.empty() ? user : owner},
         {"timestamp", owner.empty() ? 0 : ArchiveTime(host, owner, std::to_string(kArchive))}});
}

// Marks the user as deleted, empties the save and drops all their bindings, so the same social id
// can be bound to a new user afterwards. The mark stays, and LogIn, Bind and the cloud go by it.
void Delete(Host& host, const std::string& user) {
    host.services.Set("deleted", user, true);
    // This name must agree with the one that ArchiveName builds in Cloud.cpp.
    host.services.Write("archive-" + user + "-" + std::to_string(kArchive), {});
    Value::Map bindings = host.services.Read("bindings").AsMap();
    std::erase_if(bindings, [&](const auto& binding) { return binding.second.AsText() == user; });
    host.services.Write("bindings", bindings);
}

void FindOldUser(Host& host, const Call& call) {
    const Value request = call.Request();
    // The key has the form "TYPE:ID", the same that "account old TYPE ID USER" writes. Without
    // such a line there is no old user to find.
    const Value user =
        host.services.Get("old-users", request["social_type"].AsText() + ":" + request["social_id"].AsText());
    if (user.IsNone()) return RefuseAccount(call, kNoSuchUser);
    call.AnswerRequest({{"is_success", true}, {"error_code", 0}, {"user_id", user}});
}

void AddPublisher(Host& host) {
    const auto device = [&host](const Call&) { return host.DeviceId(); };
    // The answer comes only when the player has chosen on the sheet, so the call is captured by
    // copy.
    const auto signs_in = [&host](const Call& call) {
        const auto signed_in = [call](const std::string& id) {
            call.AnswerRequest({{"is_success", true}, {"social_id", id}});
        };
        SignIn(host, call[0].AsText(), signed_in, [call] { RefuseAccount(call, kSignInCancelled); });
    };
    const auto deletes = [&host](const Call& call) {
        Delete(host, call.Request()["user_id"].AsText());
        call.AnswerRequest({{"is_success", true}});
    };
    // An entry with a name alone accepts the call and does nothing. The function after the handler
    // takes a code and answers with a failure in the form that this caller expects.
    host.gate.Add(
        kBridge + "sdk/ostrel/OstrelAuthBridge",
        {{"getDID", device},
         {"getBrlDID", device},
         {"cleanDID", [&host](const Call&) { host.device.Set("ids", "device", {}); }},
         {"setCurrentUserId"},
         {"setCurrentArchiveId"},
         {"setCurrentBoundSocials"},
         {"setOldBoundSocialInfo"},
         {"logoutOstrel", [&host](const Call&) { host.device.Set("ids", "user", {}); }},
         {"registerOstrel", [&host](const Call& call) { Register(host, call); }, RefuseAccount},
         {"loginOstrelForId", [&host](const Call& call) { LogIn(host, call); }, RefuseAccount},
         {"registerSocialIdToOstrel", [&host](const Call& call) { Bind(host, call); }, RefuseAccount},
         {"getOldUserInfo", [&host](const Call& call) { FindOldUser(host, call); }, RefuseAccount},
         {"getSocialInfo", signs_in, RefuseAccount},
         {"deleteUserAccount", deletes, RefuseAccount}});
}

void AddStoreAccounts(Host& host) {
    // The getters differ only in the type they look up, and several share the store's id. They
    // give an empty text while nobody is signed in.
    const auto id_at = [&host](const char* type) {
        return [&host, type](const Call&) { return SignedInId(host, type); };
    };
    const auto store_refuses = [](const Call& call, int code) {
        call.Answer("LoginChannelFailedCallBack", {"not signed in", code});
    };
    // The lambdas run after this function has returned, so they copy the call and store_refuses;
    // only the host is held by reference and must outlive them.
    const auto store_login = [=, &host](const Call& call) {
        SignIn(
            host, kStore, [call](const std::string& id) { call.Answer("LoginChannelSuccessCallBack", {id}); },
            [=] { store_refuses(call, kSignInCancelled); });
    };
    host.gate.Add(kCommon,
                  {{"IsLoggedInChannel", [&host](const Call&) { return !SignedInId(host, kStore).empty(); }},
                   {"LoginChannel", store_login, store_refuses},
                   {"getMerrowUserId", id_at(kStore)},
                   {"getMerrowUserName", id_at(kStore)},
                   {"GetHXUserId", id_at(kStore)},
                   {"GetHuaweiUserId", id_at(kStore)},
                   {"GetGoogleUserId", id_at("google")},
                   {"GetGoogleServicesUserId", id_at("google_service")},
                   {"GetWechatUserId", id_at("wechat")},
                   {"GetQQUserId", id_at("qq")}});

    // Success and failure share one callback, and the flag follows from the id: an empty id means
    // that the sign-in failed.
    const auto google_answers = [](const Call& call, const std::string& id, int code) {
        call.AnswerAs(kCommon, "HandleSignInWithGoogleServicesComplete", {!id.empty(), id, code});
    };
    const auto google_login = [=, &host](const Call& call) {
        SignIn(
            host, "google_service", [=](const std::string& id) { google_answers(call, id, 0); },
            [=] { google_answers(call, {}, kSignInCancelled); });
    };
    host.gate.Add("GoogleServicesManager",
                  {{"SignInWithGoogleServices", google_login,
                    [=](const Call& call, int code) { google_answers(call, {}, code); }},
                   {"SignOutWithGoogleServices", [&host](const Call& call) {
                        // Only the sign-in is cleared. The person chosen for this type stays, so
                        // the next sign-in offers the same id again.
                        host.device.Set("signed-in", "google_service", {});
                        call.AnswerAs(kCommon, "HandleSignOutWithGoogleServicesComplete", {true, ""});
                    }}});
}

// The fixed words are tested first, and other lines of two words are read as TYPE ID. So "account
// google player2" makes player2 the person for google.
std::string Steer(Host& host, const Words& words) {
    if (words[0] == "delete" && words.size() == 1) {
        const std::string user = host.device.Get("ids", "user").AsText();
        if (user.empty()) return "nobody has logged in";
        Delete(host, user);
    } else if (words[0] == "switch" && words.size() == 2) {
        // Both states change, so the getters return the new id at once and a later sign-in offers
        // it, too. The game then hears of it without having asked.
        for (const char* state : {"person", "signed-in"}) host.device.Set(state, kStore, words[1]);
        HostAnswers::Get().Answer(kCommon, "LoginChannelSwitchUserAccount", {words[1]});
    } else if (words[0] == "old" && words.size() >= 3) {
        // The device remembers which old account it had. Only a fourth word also tells the
        // services which user belonged to it, which is what FindOldUser needs.
        host.device.Write("old-account", {{"type", words[1]}, {"id", words[2]}});
        if (words.size() == 4) host.services.Set("old-users", words[1] + ":" + words[2], words[3]);
    } else if (words.size() == 2) {
        // Changes who will be offered next; an existing sign-in keeps its id until SignIn runs
        // again.
        host.device.Set("person", words[0], words[1]);
    } else {
        return Host::kMiswritten;
    }
    return {};
}

}  // namespace

std::string SignedInId(Host& host, const std::string& type) {
    return host.device.Get("signed-in", type).AsText();
}

// Asks the player and calls exactly the function of the choice made. Without an "account TYPE ID"
// line the person is "player1".
void SignIn(Host& host, const std::string& type, std::function<void(const std::string&)> done,
            std::function<void()> cancelled) {
    const Value person = host.device.Get("person", type);
    const std::string id = person.IsNone() ? "player1" : person.AsText();
    // Stores the sign-in before calling `done`, so that code run from there already sees the new
    // id. Everything but the host is copied, since the sheet outlasts this call.
    const auto agree = [=, &host] {
        host.device.Set("signed-in", type, id);
        done(id);
    };
    host.sheets.Show({.title = "Test sign-in",
                      .icon = "icon/key.png",
                      .text = "Sign in to " + (type == kStore ? "the store" : type) + " as " + id + "?",
                      .note = "This account is a stand-in. Nothing leaves this computer.",
                      .choices = {{"Sign in", agree}, {"Cancel", std::move(cancelled)}}});
}

bool IsDeleted(Host& host, const std::string& user) { return host.services.Get("deleted", user).AsBool(); }

void AddAccounts(Host& host) {
    AddPublisher(host);
    AddStoreAccounts(host);
    // Four words is the longest form, "old TYPE ID USER".
    host.AddLine("account",
                 "account TYPE ID | account switch ID | account old TYPE ID [USER] | account delete", 1, 4,
                 [&host](const Words& words) { return Steer(host, words); });
}

}  // namespace host
