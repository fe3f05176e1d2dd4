// Facebook, with three friends: one has sent energy, and one asks for some.
#include <sstream>
#include "host/core/Host.h"

namespace host {

namespace {

const char kFacebook[] = "facebook";
// Tells a failure handler that the player backed out; login sends it too when the sign-in is
// cancelled.
constexpr int kShareCancelled = 1;

// A null message marks a friend who has sent nothing; Requests leaves such a friend out.
const struct Friend {
    const char *id, *name, *message;
} kFriends[] = {{"friend1", "Ada Pepper", "Send an energy to you"},
                {"friend2", "Basil Crumb", "I’m out of energy, could you please send me one?"},
                {"friend3", "Cleo Fig", nullptr}};

// Each friend's picture sits in a data object of its own, inside the outer data list. The address
// for friend1 ends in /graph/friend1/picture.
std::string Friends(Host& host) {
    Value::List data;
    for (const Friend& one : kFriends) {
        const Value::Map picture{{"url", WebAddress(host) + "/graph/" + one.id + "/picture"},
                                 {"is_silhouette", false}};
        data.push_back(
            Value::Map{{"id", one.id}, {"name", one.name}, {"picture", Value::Map{{"data", picture}}}});
    }
    return ToJson(Value::Map{{"data", data}});
}

std::string Requests(Host& host) {
    Value::List data;
    for (const Friend& one : kFriends) {
        // Makes requestfriend1 from friend1. The id is the same each time, so a mark set by
        // deleteAppRequests still fits later.
        const std::string id = std::string("request") + one.id;
        if (!one.message || host.device.Get("deleted-requests", id).AsBool()) continue;
        data.push_back(
            Value::Map{{"id", id},
                       {"message", one.message},
                       {"created_time", "2026-01-01T12:00:00+0000"},
                       {"application",
                        Value::Map{{"category", "Games"}, {"link", ""}, {"name", "Larderfell"}, {"id", "1"}}},
                       {"from", Value::Map{{"id", one.id}, {"name", one.name}}},
                       {"to", Value::Map{{"id", SignedInId(host, kFacebook)}, {"name", "Test Player"}}}});
    }
    return ToJson(Value::Map{{"data", data}});
}

// Answers that the request has reached everybody whose id the first argument lists, as in "a;b;".
Method Sends(const char* name, const char* entry) {
    const auto send = [entry](const Call& call) {
        Value::List reached;
        std::istringstream ids(call[0].AsText());
        // A closing semicolon adds no empty id: "a;b;" gives a and b. Empty text gives an empty
        // list, and the answer is still true.
        for (std::string id; std::getline(ids, id, ';');) reached.push_back(id);
        call.Answer(entry, {true, ToJson(Value::Map{{"request", "sent"}, {"to", reached}})});
    };
    // The failure code is ignored, so each refusal reads the same.
    return {name, send, [entry](const Call& call, int) { call.Answer(entry, {false, "refused"}); }};
}

}  // namespace

void AddFacebook(Host& host) {
    // Serves both the gate's refusals and a sign-in that the player cancels.
    const auto refuse = [](const Call& call, int code) {
        call.Answer("onLogin", {false, "not signed in", code});
    };
    const auto login = [=, &host](const Call& call) {
        // Holds a copy of the call, since the sign-in may end after login has returned. The game
        // hears of the login first and then gets the user.
        const auto signed_in = [call](const std::string& id) {
            call.Answer("onLogin", {true, "", 0});
            call.Answer("onGetUserInfo", {ToJson(Value::Map{{"id", id}, {"name", "Test Player"}})});
        };
        SignIn(host, kFacebook, signed_in, [=] { refuse(call, kShareCancelled); });
    };
    const auto share = [&host](const Call& call) {
        host.device.Append("shares/facebook.txt", call[0].AsText());
        call.Answer("onSharedSuccess", {"shared"});
    };
    // kShareCancelled is reported as a cancel, and other codes as a failure.
    const auto not_shared = [](const Call& call, int code) {
        code == kShareCancelled ? call.Answer("onSharedCancel") : call.Answer("onSharedFailed", {"refused"});
    };
    // The requests are built from a constant table, so deleting one means marking its id, which
    // Requests looks up.
    const auto deletes = [&host](const Call& call) {
        host.device.Set("deleted-requests", call[0].AsText(), true);
        call.Answer("onDeleteAppRequestsResult", {true, call[0]});
    };
    // A failed query for friends or requests gets no answer at all.
    const auto silence = [](const Call&, int) {};
    // No flag for being signed in is kept here: isLoggedIn tests whether SignedInId is empty, and
    // logout overwrites the signed-in entry with an empty value.
    host.gate.Add(
        "FacebookX",
        {{"login", login, refuse},
         {"logout", [&host](const Call&) { host.device.Set("signed-in", kFacebook, {}); }},
         {"isLoggedIn", [&host](const Call&) { return !SignedInId(host, kFacebook).empty(); }},
         {"getUserID", [&host](const Call&) { return SignedInId(host, kFacebook); }},
         {"getName", "Test Player"},
         {"share", share, not_shared},
         {"requestMeFriends",
          [&host](const Call& call) { call.Answer("onRequestMeFriends", {Friends(host)}); }, silence},
         {"getAppRequests", [&host](const Call& call) { call.Answer("onGetAppRequests", {Requests(host)}); },
          silence},
         {"deleteAppRequests", deletes,
          [](const Call& call, int) {
              call.Answer("onDeleteAppRequestsResult", {false, "refused"});
          }},
         Sends("requestFriendsWithIds", "onRequestFriendsWithIdsResult"),
         Sends("sendEnergyToFriendsWithIds", "onSendEnergyToFriendWithIdsResult"),
         Sends("inviteFriendsWithInviteIds", "onInviteFriendsWithInviteIdsResult"),
         Sends("inviteFriends", "onInviteFriendsResult")});
}

}  // namespace host
