/*
 * Sends friend, request, energy and invitation calls to Facebook through the platform layer, and
 * brings the stored friend list in line with the answers. Each call passes CanAsk first, which
 * turns it down if the feature is off or nobody is logged in. Loading friends leads on to loading
 * requests, since TakeRequests can attach a request only to a friend already in the list. Changes
 * to friends are saved once an answer has been worked through.
 */
#include "Implementary/GameObject/Guild/FacebookFriendsManager.h"

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriend.h"
#include "Implementary/Data/Dynamic/Facebook/FacebookFriendList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Platform/Facebook/FacebookRecords.h"
#include "Platform/PlatformInterface.h"
#include "Platform/Web/JsonMembers.h"
#include "engine/base/Clock.h"

REGISTER_BUILT(FacebookFriendsManager)

using namespace json_members;

namespace {

constexpr char kNoConnection[] = "Network error";

void Refuse(const FacebookFriendsManager::Answer& done) {
    // Callers may pass no callback, so an empty one is skipped.
    if (done) done(false, kNoConnection);
}

// The platform never answers without a login.
bool CanAsk(const FacebookFriendsManager::Answer& done = {}) {
    if (User().is_enable_social_friends_ && Platform().IsFacebookLoggedIn()) return true;
    // Tells the caller at once, so that it doesn't wait for an answer that won't come.
    Refuse(done);
    return false;
}

void ReportAnswer(int feature, bool success, const std::string& text, int success_code = 0) {
    constexpr int kFailed = 2, kCancelled = 3;
    // Only the exact text "Cancelled" counts as a cancellation: a failure with it reports 3, with
    // other text 2. On success the text is ignored and `success_code` is reported.
    const int failure_code = text == "Cancelled" ? kCancelled : kFailed;
    Growth().Report(feature, {{ParamId::kSocialResult, success ? success_code : failure_code}});
}

FacebookRequest ReadRequest(const rapidjson::Value& json) {
    // These three are nested objects; their members are flattened into one record.
    const rapidjson::Value &app = Member(json, "application"), &from = Member(json, "from"),
                           &to = Member(json, "to");
    return {.id = TextAt(json, "id"),
            .created_time = TextAt(json, "created_time"),
            .message = TextAt(json, "message"),
            .app_category = TextAt(app, "category"),
            .app_link = TextAt(app, "link"),
            .app_name = TextAt(app, "name"),
            .app_id = TextAt(app, "id"),
            .from_name = TextAt(from, "name"),
            .from_id = TextAt(from, "id"),
            .to_name = TextAt(to, "name"),
            .to_id = TextAt(to, "id")};
}

void TakeRequests(const std::string& answer) {
    const rapidjson::Document root = Parse(answer);
    const rapidjson::Value& requests = Member(root, "data");
    // An answer without a "data" array changes nothing, so a failed call doesn't wipe the stored
    // requests.
    if (!requests.IsArray()) return;
    for (const rapidjson::Value& json : requests.GetArray()) {
        const FacebookRequest request = ReadRequest(json);
        // Requests from people outside the friend list are skipped.
        if (FacebookFriend* sender = Friends().GetFriendWithId(request.from_id))
            sender->AddAppRequest(request);
    }
    // Requests that an earlier run stored may be gone by now.
    for (FacebookFriend* one : Friends().getFriends()) {
        // An empty array means that no request is left, so each friend's stored ones go. Otherwise
        // they go only for a friend who has no request id of this kind; the two kinds are checked
        // separately.
        if (requests.Empty() || one->GetAppRequestIdWithReceivedEnergy().empty())
            one->DeleteReceivedEnergyAppRequests();
        if (requests.Empty() || one->GetAppRequestIdWithSendEnergy().empty())
            one->DeleteSendEnergyAppRequests();
    }
    Friends().SaveFacebookFriend();
}

// False: the answer is broken or empty.
bool StartWaits(const std::string& answer) {
    const rapidjson::Document root = Parse(answer);
    // The last test catches an object that has a member but names nobody.
    if (!root.IsObject() || root.ObjectEmpty() || answer == R"({"data":[]})") return false;
    // For {"to":["12","99"]} with only 12 in the list, friend 12 gets the present time, 99 is
    // skipped, and the result is true. An answer without "to" is also accepted, but marks nobody.
    if (const rapidjson::Value& reached = Member(root, "to"); reached.IsArray())
        for (const rapidjson::Value& id : reached.GetArray())
            if (FacebookFriend* one = id.IsString() ? Friends().GetFriendWithId(id.GetString()) : nullptr)
                one->last_request_time = Clock::Get().Seconds();
    Friends().SaveFacebookFriend();
    return true;
}

}  // namespace

void FacebookFriendsManager::GetFacebookFriends() {
    if (!CanAsk()) return;
    Platform().GetFacebookFriends([manager = Weak(this)](const quillon::FBInvitableFriendsInfo& answer) {
        // The manager may be gone when the answer comes. A broken answer ends here too, before
        // DeleteInactiveFriends could drop friends because of it.
        if (!manager || !Member(Parse(answer.text), "data").IsArray()) return;
        for (const quillon::FBGraphUser& user : answer.friends)
            Friends().AddFriend(user.getUserId(), user.getName(), user.getPictureURL());
        // Runs only after all friends in the answer were added.
        Friends().DeleteInactiveFriends();
        Friends().SaveFacebookFriend();
        // Comes last, because requests are matched to friends by id.
        manager->GetFacebookRequests();
    });
}

void FacebookFriendsManager::GetFacebookRequests() {
    // TakeRequests is a free function, so this answer needs no living manager.
    if (CanAsk()) Platform().GetFacebookRequests(TakeRequests);
}

void FacebookFriendsManager::SendRequestToFacebookFriends(const Ids& friends, const std::string& title,
                                                          const std::string& message, Answer done) {
    if (!CanAsk(done)) return;
    const auto answered = [done](bool success, const std::string& text) {
        // A success whose text is broken or empty is turned into a failure: `done` gets the
        // network error, and nothing is reported to Growth. Otherwise StartWaits has already
        // stamped the friends when `done` runs.
        if (success && !StartWaits(text)) return Refuse(done);
        ReportAnswer(FeatureId::kFriendRequestSent, success, text);
        if (done) done(success, text);
    };
    Platform().SendRequestToFacebookFriends(friends, title, message, answered);
}

void FacebookFriendsManager::SendEnergyToFacebookFriends(const std::string& friend_id,
                                                         const std::string& title, const std::string& message,
                                                         Answer done) {
    if (!CanAsk(done)) return;
    // Everything is captured by value, as `friend_id` and `done` must last until the answer
    // arrives.
    Platform().SendEnergyToFacebookFriends(
        {friend_id}, title, message, [=](bool success, const std::string& text) {
            // A failure, or a friend no longer in the list, leaves the stored requests alone;
            // `done` still runs.
            if (FacebookFriend* asker = success ? Friends().GetFriendWithId(friend_id) : nullptr) {
                // The ids are read while the friend's requests are still stored. An empty list is
                // held back here, since this goes straight to the platform and not through
                // DeleteFacebookAppRequest with its own check.
                if (const Ids asks = asker->AskIdsToDelete(); !asks.empty())
                    Platform().DeleteFacebookAppRequest(asks, {});
                asker->DeleteSendEnergyAppRequests();
                Friends().SaveFacebookFriend();
            }
            if (done) done(success, text);
        });
}

void FacebookFriendsManager::InviteFriends(Answer done) {
    if (!CanAsk(done)) return;
    Platform().InviteFriends([done](bool success, const std::string& text) {
        ReportAnswer(FeatureId::kFriendInvite, success, text);
        // Counted only on success, and before `done`, so that the callback finds the count
        // updated.
        if (success) User().UpdateReferralCount();
        if (done) done(success, text);
    });
}

void FacebookFriendsManager::DeleteFacebookAppRequest(const Ids& requests, Answer done) {
    constexpr int kDeleted = 1;
    if (!CanAsk(done)) return;
    // A copy, because the caller's list is const and must stay as it is.
    Ids named = requests;
    std::erase(named, "");
    if (named.empty()) return Refuse(done);  // without requests the platform never answers
    Platform().DeleteFacebookAppRequest(named, [done](bool success, const std::string& text) {
        // A successful deletion is reported as 1, while the other calls report their success as 0.
        ReportAnswer(FeatureId::kFriendRequestDeleted, success, text, kDeleted);
        if (done) done(success, text);
    });
}
