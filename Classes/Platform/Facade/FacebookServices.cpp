/*
 * Sends the player's requests to the Facebook plug-in and leaves the callback of each kind in a
 * member of its own, where the plug-in's listener finds it. The callback is stored before the
 * request goes out, so that an early answer isn't lost. There is one place per kind: a second
 * request of the same kind replaces the callback of the first, even when the player is logged out
 * and nothing is sent.
 */
#include "Platform/Facade/FacebookServices.h"

#include "Platform/Facebook/FacebookX.h"

namespace {

quillon::FacebookX& Facebook() { return *quillon::FacebookX::getInstance(); }

}  // namespace

bool FacebookServices::IsFacebookLoggedIn() const { return Facebook().isLoggedIn(); }

void FacebookServices::FacebookLogin(std::function<void(int, int)> done) {
    on_login_ = std::move(done);
    Facebook().login();
}
void FacebookServices::FacebookLogout() { Facebook().logout(); }

std::string FacebookServices::GetFacebookMeID() const {
    // Empty while logged out, without asking the plug-in for an id it may still hold.
    return IsFacebookLoggedIn() ? Facebook().getUserID() : std::string();
}
std::string FacebookServices::GetFacebookMeName() const {
    return IsFacebookLoggedIn() ? Facebook().getName() : std::string();
}

void FacebookServices::GetFacebookFriends(std::function<void(const quillon::FBInvitableFriendsInfo&)> done) {
    on_friends_ = std::move(done);
    // The picture has to be named here, as the Graph API doesn't include it by default.
    if (IsFacebookLoggedIn()) Facebook().requestMeFriends({{"fields", "id,picture,name"}});
}

void FacebookServices::GetFacebookRequests(std::function<void(text)> done) {
    on_requests_ = std::move(done);
    if (IsFacebookLoggedIn()) Facebook().getAppRequests();
}

void FacebookServices::SendRequestToFacebookFriends(const FacebookIds& ids, text title, text message,
                                                    FacebookDone done) {
    on_requested_ = std::move(done);
    if (IsFacebookLoggedIn()) Facebook().requestFriendsWithIds(ids, title, message);
}

void FacebookServices::SendEnergyToFacebookFriends(const FacebookIds& ids, text title, text message,
                                                   FacebookDone done) {
    // Kept apart from on_requested_, so energy and a plain request can be under way together
    // without mixing up their callbacks.
    on_energy_sent_ = std::move(done);
    if (IsFacebookLoggedIn()) Facebook().sendEnergyToFriendsWithIds(ids, title, message);
}

void FacebookServices::InviteFriends(FacebookDone done) {
    on_invited_ = std::move(done);
    if (IsFacebookLoggedIn()) Facebook().inviteFriends();
}

void FacebookServices::DeleteFacebookAppRequest(const FacebookIds& ids, FacebookDone done) {
    on_deleted_ = std::move(done);
    if (IsFacebookLoggedIn()) Facebook().deleteAppRequests(ids);
}

void FacebookServices::ShareToFacebookWithData(int type, text content, text link, FacebookDone done) {
    on_shared_ = std::move(done);
    // Needs no login check, unlike the requests above. `content` goes to one field at most: with
    // type 1 it is the quote, with 2 or 3 the media, and with any other type it is left out and
    // just the link is shared.
    Facebook().share({.type = type,
                      .link = link,
                      .media = type == 2 || type == 3 ? content : "",
                      .quote = type == 1 ? content : ""});
}
