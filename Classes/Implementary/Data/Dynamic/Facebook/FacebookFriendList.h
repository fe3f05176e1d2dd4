// The player's friends on the social network. The friends service fills and saves the list.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriend.h"

class FacebookFriendList : public StoredList {
public:
    using Friends = std::vector<FacebookFriend*>;

    FacebookFriendList();
    void ReadFacebookFriend();
    void SaveFacebookFriend();

    void AddFriend(const std::string& id, const std::string& name, const std::string& picture_url);
    void DeleteInactiveFriends();  // those who weren't added in this run

    FacebookFriend* GetFriendWithId(const std::string& id) const;
    bool IsExistedFriend(const std::string& id) const { return GetFriendWithId(id) != nullptr; }
    Friends getFriends() const;
    void GetSortFriends(Friends& out) const;  // first those who sent energy, then those who can be asked

    Friends GetSendEnergyRequestFriends() const;  // those who ask for energy
    int GetReceivedFacebookRequestCount() const {
        return static_cast<int>(GetSendEnergyRequestFriends().size());
    }
    bool IsNeedSendFacebookRequest() const { return GetReceivedFacebookRequestCount() > 0; }
    bool IsReceivedFacebookRequest() const;  // true: a friend has sent energy
    std::vector<std::string> GetCanSendInviteFriends() const;
    bool CheckSendRequestToFriend() const;

private:
    void Load() override { ReadFacebookFriend(); }
    void Forget() override { friends_.clear(); }

    std::vector<Ref<FacebookFriend>> friends_;
};
