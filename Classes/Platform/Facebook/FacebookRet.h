// The game's listener: hands each answer to the callback that waits in FacebookServices, and keeps the
// player's picture.
#pragma once

#include "Platform/Facebook/FacebookListener.h"

namespace quillon {

class FacebookRet final : public FacebookListener {
public:
    // Stores the picture as the user's id with ".jpeg" in the writable folder, unless it is there. An empty
    // `url` means the user's square picture.
    static void loadTextureFromURL(text user_id, text url);

    void onLogin(bool success, text message, int code) override;
    void onGetUserInfo(const FBGraphUser& user) override { loadTextureFromURL(user.getUserId(), {}); }
    void onSharedSuccess(text message) override;
    void onSharedFailed(text message) override;
    void onSharedCancel() override { onSharedFailed("Cancelled"); }
    void onRequestMeFriends(const FBInvitableFriendsInfo& info) override;
    void onInviteFriendsResult(bool ok, text answer) override;
    void onRequestFriendsWithIdsResult(bool ok, text answer) override;
    void onSendEnergyToFriendWithIdsResult(bool ok, text answer) override;
    void onGetAppRequests(text json) override;
    void onDeleteAppRequestsResult(bool ok, text answer) override;
};

}  // namespace quillon
