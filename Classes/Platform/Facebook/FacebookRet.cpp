/*
 * Gives Facebook's answers to the callbacks that wait for them, and stores users' pictures as
 * files. The callbacks are members of the object behind Platform(); Hand takes one out and calls
 * it, so each serves a single answer, and an answer that nobody waits for is dropped. Pictures go
 * their own way, through a check of the id, a look for the file and a download.
 */
#include "Platform/Facebook/FacebookRet.h"

#include <algorithm>

#include "Core/Shortcuts.h"
#include "Platform/PlatformInterface.h"
#include "Platform/Web/ServiceSettings.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

namespace quillon {

namespace {

// Empties `waiting` before the call, since the callback may store another one there.
template <class Waiting, class... Answer>
void Hand(Waiting& waiting, const Answer&... answer) {
    if (const Waiting done = std::exchange(waiting, {})) done(answer...);
}

}  // namespace

// The id "1024" passes, while "a/b", "x.y" and an empty one end the call without a download or a
// message.
void FacebookRet::loadTextureFromURL(text user_id, text url) {
    // The id comes from outside, and becomes a file's name and part of an address.
    if (user_id.empty() ||
        !std::ranges::all_of(user_id, [](unsigned char c) { return c < 128 && std::isalnum(c); }))
        return;
    const std::string path = Files::Get().WritablePath() + user_id + ".jpeg";
    if (Files::Get().FileExists(path)) return;
    const std::string address =
        url.empty() ? ServiceSettings::Get().facebook_graph + user_id + "/picture?type=square" : url;
    // `path` is captured by value, since the answer may come after this function has returned. A
    // failed download writes nothing, so a later call tries again.
    Http::Send({.url = ServiceSettings::Address(address)}, [path](const HttpAnswer& answer) {
        if (answer.ok)
            Files::Get().Write(path, answer.body);
        else
            LogLine("FacebookFriend::OnDownloadCallback Failed [%s]", answer.error.c_str());
    });
}

// The callback gets 0 for success and 1 for failure, then the code. The message is dropped.
void FacebookRet::onLogin(bool success, text, int code) { Hand(Platform().on_login_, success ? 0 : 1, code); }
void FacebookRet::onSharedSuccess(text message) { Hand(Platform().on_shared_, true, message); }
void FacebookRet::onSharedFailed(text message) { Hand(Platform().on_shared_, false, message); }
void FacebookRet::onRequestMeFriends(const FBInvitableFriendsInfo& info) {
    Hand(Platform().on_friends_, info);
}
void FacebookRet::onInviteFriendsResult(bool ok, text answer) { Hand(Platform().on_invited_, ok, answer); }
void FacebookRet::onRequestFriendsWithIdsResult(bool ok, text answer) {
    Hand(Platform().on_requested_, ok, answer);
}
void FacebookRet::onSendEnergyToFriendWithIdsResult(bool ok, text answer) {
    Hand(Platform().on_energy_sent_, ok, answer);
}
void FacebookRet::onGetAppRequests(text json) { Hand(Platform().on_requests_, json); }
void FacebookRet::onDeleteAppRequestsResult(bool ok, text answer) {
    Hand(Platform().on_deleted_, ok, answer);
}

}  // namespace quillon
