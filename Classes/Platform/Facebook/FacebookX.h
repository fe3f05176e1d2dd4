// Sends requests to the Facebook plug-in of the host application. Its answers go to one listener. On China
// channels nothing is sent, and a login fails.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "Platform/Facebook/FacebookRet.h"

namespace quillon {

class FacebookX {
    using text = const std::string&;

public:
    using Texts = std::vector<std::string>;
    using Params = std::map<std::string, std::string>;

    static FacebookX* getInstance();
    static void Purge();
    FacebookX();

    // `listener` isn't owned; null drops the answers.
    void setListener(FacebookListener* listener) { listener_ = listener; }
    FacebookListener* getListener() const { return listener_; }

    void login(const Texts& permissions = {});
    bool logout();
    bool isLoggedIn() const;
    std::string getAccessToken() const;
    std::string getUserID() const;
    std::string getName() const;

    void share(const FBShareInfo& info);
    void shareEncodedContent(const FBShareInfo& info);  // without the quote
    void api(text path, text method, const Params& params, text tag);
    void api(text path, const Params& params, text tag) { api(path, "GET", params, tag); }
    void api(text path, text tag) { api(path, "GET", {}, tag); }

    void requestMeFriends(const Params& params);
    void requestInvitableFriends(const Params& params);  // its answer is dropped
    void inviteFriends();
    void inviteFriendsWithInviteIds(const Texts& ids, text title, text message);
    void requestFriendsWithIds(const Texts& ids, text title, text message);
    void sendEnergyToFriendsWithIds(const Texts& ids, text title, text message);
    void getAppRequests();
    void deleteAppRequests(const Texts& ids);  // one request and one answer for each id

private:
    FacebookRet own_listener_;
    FacebookListener* listener_ = &own_listener_;
};

}  // namespace quillon
