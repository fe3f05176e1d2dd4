/*
 * Sends Facebook requests to the host application and passes its answers to the current listener.
 * Requests go through Send and questions through Ask, and both stop at China channels. The
 * constructor fills the Slot entries, whose callbacks look the listener up when an answer arrives,
 * so setListener also changes who hears the answers to earlier requests. Lists, parameters and
 * shares travel as text.
 */
#include "Platform/Facebook/FacebookX.h"

#include "Core/Shortcuts.h"
#include "Core/Singleton.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"
#include "Platform/ChannelInterface.h"

using namespace host_facts;

namespace quillon {

namespace {

// The channel is tested first, so on China channels Tell isn't called and the result is false.
// Login relies on this result.
template <class... Arguments>
bool Send(const char* method, const Arguments&... arguments) {
    return !Channel().IsChinaChannel() && Tell(kFacebook, method, arguments...);
}

// On China channels the result is the type's empty value: false, or an empty text. The same value
// is the fallback for AskOr.
template <class Result>
Result Ask(const char* method) {
    return Channel().IsChinaChannel() ? Result() : AskOr(Result(), kFacebook, method);
}

// Writes the pairs in the order of the map, sorted by key: limit 25 and fields "id" become
// "fields:id;limit:25;". An empty map gives an empty text.
std::string Pairs(const FacebookX::Params& params) {
    std::string text;
    for (const auto& [key, value] : params) text += key + ":" + value + ";";
    return text;
}

// `sign` stands between a name and its value: type 1 is written "type>1" for share and "type:1"
// for shareEncodedContent.
std::string Described(const FBShareInfo& info, const std::string& sign) {
    return Listed({"type" + sign + std::to_string(info.type), "link" + sign + info.link,
                   "title" + sign + info.title, "text" + sign + info.text, "media" + sign + info.media});
}

// The callback takes its parameters from the listener's method. It asks for the listener at each
// answer, and calls getInstance only then: outside the lambda, that call would come while the
// constructor of the single object is still running.
template <class... Parameters>
void Forward(Entry entry, void (FacebookListener::*hear)(Parameters...)) {
    Slot::Kept(entry, [hear](Parameters... answer) {
        if (FacebookListener* listener = FacebookX::getInstance()->getListener())
            (listener->*hear)(answer...);
    });
}

}  // namespace

FacebookX* FacebookX::getInstance() { return Singleton<FacebookX>::Get(); }
void FacebookX::Purge() { Singleton<FacebookX>::Purge(); }

FacebookX::FacebookX() {
    Forward(Entry::FacebookLogin, &FacebookListener::onLogin);
    Forward(Entry::FacebookAPI, &FacebookListener::onAPI);
    Forward(Entry::FacebookAPIFailed, &FacebookListener::onAPIFailed);
    Forward(Entry::FacebookShared, &FacebookListener::onSharedSuccess);
    Forward(Entry::FacebookNotShared, &FacebookListener::onSharedFailed);
    Forward(Entry::FacebookShareCancelled, &FacebookListener::onSharedCancel);
    Forward(Entry::FacebookInvited, &FacebookListener::onInviteFriendsResult);
    Forward(Entry::FacebookInvitedByIds, &FacebookListener::onInviteFriendsWithInviteIdsResult);
    Forward(Entry::FacebookRequested, &FacebookListener::onRequestFriendsWithIdsResult);
    Forward(Entry::FacebookEnergySent, &FacebookListener::onSendEnergyToFriendWithIdsResult);
    Forward(Entry::FacebookRequestsDeleted, &FacebookListener::onDeleteAppRequestsResult);
    Forward(Entry::FacebookRequests, &FacebookListener::onGetAppRequests);
    // These two entries bring JSON that must become a record first, which Forward can't do, as it
    // passes values on unchanged.
    Slot::Kept(Entry::FacebookUser, [this](text json) {
        if (listener_) listener_->onGetUserInfo(FBGraphUser::FromUserInfo(json));
    });
    Slot::Kept(Entry::FacebookFriends, [this](text json) {
        if (listener_) listener_->onRequestMeFriends(FBInvitableFriendsInfo(json));
    });
    // Sent last, so that the host can't answer before the entries are filled.
    Send("init");
}

void FacebookX::login(const Texts& permissions) {
    // Without permissions the host's method gets no argument, rather than an empty list. If the
    // request can't be sent, no answer would come, so a failure is put into the same entry and
    // reaches the listener like one from the host.
    if (!(permissions.empty() ? Send("login") : Send("login", Listed(permissions))))
        Slot::Answer(Entry::FacebookLogin, {false});
}
bool FacebookX::logout() {
    Send("logout");
    // Tells only that the channel isn't a China one, not that the host has logged the player out.
    return !Channel().IsChinaChannel();
}
bool FacebookX::isLoggedIn() const { return Ask<bool>("isLoggedIn"); }
std::string FacebookX::getAccessToken() const { return Ask<std::string>("getAccessToken"); }
std::string FacebookX::getUserID() const { return Ask<std::string>("getUserID"); }
std::string FacebookX::getName() const { return Ask<std::string>("getName"); }

void FacebookX::share(const FBShareInfo& info) {
    Send("share", Described(info, ">") + "quote>" + info.quote + ";");
}
void FacebookX::shareEncodedContent(const FBShareInfo& info) { Send("share", Described(info, ":")); }
void FacebookX::api(text path, text method, const Params& params, text tag) {
    Send("api", path, method, Pairs(params), tag);
}

void FacebookX::requestMeFriends(const Params& params) { Send("requestMeFriends", Pairs(params)); }
void FacebookX::requestInvitableFriends(const Params& params) {
    Send("requestInvitableFriends", Pairs(params));
}
void FacebookX::inviteFriends() { Send("inviteFriends"); }
void FacebookX::inviteFriendsWithInviteIds(const Texts& ids, text title, text message) {
    Send("inviteFriendsWithInviteIds", Listed(ids), title, message);
}
void FacebookX::requestFriendsWithIds(const Texts& ids, text title, text message) {
    Send("requestFriendsWithIds", Listed(ids), title, message);
}
void FacebookX::sendEnergyToFriendsWithIds(const Texts& ids, text title, text message) {
    Send("sendEnergyToFriendsWithIds", Listed(ids), title, message);
}
void FacebookX::getAppRequests() { Send("getAppRequests"); }
void FacebookX::deleteAppRequests(const Texts& ids) {
    for (const std::string& id : ids) Send("deleteAppRequests", id);
}

}  // namespace quillon
