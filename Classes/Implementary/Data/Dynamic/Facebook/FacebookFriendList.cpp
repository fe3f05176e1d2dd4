/*
 * Keeps the friends between runs and picks out those who sent energy, ask for it or can be asked.
 * A refresh calls AddFriend for everyone the network names, then DeleteInactiveFriends, then
 * SaveFacebookFriend. The order matters: `is_active` isn't stored, so friends read from the record
 * count as inactive until AddFriend names them.
 */
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(FacebookFriendList)

FacebookFriendList::FacebookFriendList() : StoredList(RecordId::kFacebookFriends) {}

void FacebookFriendList::ReadFacebookFriend() {
    // Must equal the number of fields in FacebookFriend::Fields; a row with fewer is skipped.
    constexpr int kFields = 5;
    friends_.clear();
    RecordFields::ReadRows(Stored(), [this](RecordFields& fields) {
        if (fields.Left() >= kFields) friends_.emplace_back(Make<FacebookFriend>())->Fields(fields);
    });
}

void FacebookFriendList::SaveFacebookFriend() {
    Store(RecordFields::WriteRows(friends_, [](RecordFields& fields, auto& one) { one->Fields(fields); }));
}

void FacebookFriendList::AddFriend(const std::string& id, const std::string& name,
                                   const std::string& picture_url) {
    // A known friend keeps the stored name, requests and time of the last request; only a new one
    // gets a picture fetched.
    if (!IsExistedFriend(id)) {
        friends_.push_back(Make<FacebookFriend>(id, name));
        FacebookFriend::loadTextureFromURL(id, picture_url);
    }
    // This can't be null: the friend was either found above or has just been added under this id.
    GetFriendWithId(id)->is_active = true;
}

void FacebookFriendList::DeleteInactiveFriends() {
    // Plain pointers from getFriends don't keep a friend alive, so they shouldn't be used after
    // this.
    std::erase_if(friends_, [](const auto& one) { return !one->is_active; });
}

FacebookFriend* FacebookFriendList::GetFriendWithId(const std::string& id) const {
    for (const auto& one : friends_)
        if (one->id() == id) return one.get();
    return nullptr;
}

FacebookFriendList::Friends FacebookFriendList::getFriends() const {
    Friends all;
    for (const auto& one : friends_) all.push_back(one.get());
    return all;
}

void FacebookFriendList::GetSortFriends(Friends& out) const {
    // A friend who sent energy ranks 0 even if they can't be asked yet; the others rank 1 if they
    // can be asked and 2 if they must wait.
    const auto rank = [](const FacebookFriend* one) {
        return one->isReceivedEnergy() ? 0 : one->CanSendRequest() ? 1 : 2;
    };
    out = getFriends();
    // True means that the pair stands in the wrong order, so lower ranks end up in front.
    Utils::SortVector(
        out, [&](int, const auto* earlier, const auto* later) { return rank(earlier) > rank(later); });
}

FacebookFriendList::Friends FacebookFriendList::GetSendEnergyRequestFriends() const {
    Friends asking = getFriends();
    // Only the copied list of pointers shrinks; `friends_` keeps everyone.
    std::erase_if(asking, [](const FacebookFriend* one) { return !one->isReceivedRequest(); });
    return asking;
}

bool FacebookFriendList::IsReceivedFacebookRequest() const {
    return std::ranges::any_of(friends_, [](const auto& one) { return one->isReceivedEnergy(); });
}

std::vector<std::string> FacebookFriendList::GetCanSendInviteFriends() const {
    std::vector<std::string> ids;
    // Friends whose energy still waits to be collected are left out, even if enough time has
    // passed to ask them.
    for (const auto& one : friends_)
        if (one->CanSendRequest() && !one->isReceivedEnergy()) ids.push_back(one->id());
    return ids;
}

bool FacebookFriendList::CheckSendRequestToFriend() const {
    // The login is checked first, so the list of ids isn't built for a player who is logged out.
    return Platform().IsFacebookLoggedIn() && !GetCanSendInviteFriends().empty();
}
