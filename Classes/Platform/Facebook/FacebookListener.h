// Hears Facebook's answers, on the main thread.
#pragma once

#include <string>

#include "Platform/Facebook/FacebookRecords.h"

namespace quillon {

// Gives each answer an empty handler, so a listener overrides just those it needs and the others
// are ignored. FacebookX takes the parameters of most of its callbacks from these methods, so a
// change to a signature here changes what it expects from the host.
class FacebookListener {
protected:
    using text = const std::string&;

public:
    virtual ~FacebookListener() = default;

    virtual void onLogin(bool success, text message, int code) {}
    virtual void onGetUserInfo(const FBGraphUser& user) {}
    virtual void onSharedSuccess(text message) {}
    virtual void onSharedFailed(text message) {}
    // Carries no message. FacebookRet treats it as a failed share with the text "Cancelled".
    virtual void onSharedCancel() {}
    virtual void onAPI(text tag, text answer) {}
    virtual void onAPIFailed(text tag, text message) {}
    virtual void onRequestMeFriends(const FBInvitableFriendsInfo& info) {}
    virtual void onInviteFriendsResult(bool ok, text answer) {}
    virtual void onInviteFriendsWithInviteIdsResult(bool ok, text answer) {}
    virtual void onRequestFriendsWithIdsResult(bool ok, text answer) {}
    virtual void onSendEnergyToFriendWithIdsResult(bool ok, text answer) {}
    virtual void onGetAppRequests(text json) {}
    virtual void onDeleteAppRequestsResult(bool ok, text answer) {}
};

}  // namespace quillon
