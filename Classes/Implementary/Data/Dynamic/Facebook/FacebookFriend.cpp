/*
 * Holds what is known of one friend: the stored fields, the picture's file and the energy
 * requests. Requests received in this run stay whole in memory, while only the latest id of each
 * kind goes into the record. The methods that list ids to delete prefer those in memory and fall
 * back on the stored id, so a request from an earlier run can still be removed.
 */
#include "Implementary/Data/Dynamic/Facebook/FacebookFriend.h"

#include <algorithm>
#include <cctype>

#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Platform/Web/ServiceSettings.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/TimeLeft.h"
#include "engine/base/Files.h"
#include "engine/base/Log.h"
#include "engine/net/Http.h"

namespace {

constexpr int64_t kHour = 3600;

}  // namespace

// One list of fields serves both reading and writing, so its order is the record's format.
// FacebookFriendList checks for these five fields before it reads a row.
void FacebookFriend::Fields(RecordFields& fields) {
    fields.Text(id_).Text(name_).Long(last_request_time).Text(energy_request_).Text(ask_request_);
}

// --- The picture

std::string FacebookFriend::GetPicturePath(const std::string& id) {
    // The id becomes part of a file name, so a slash or a dot must not get in. The sign is taken
    // as unsigned because std::isalnum is undefined for negative values.
    const bool is_plain = std::ranges::all_of(id, [](unsigned char sign) { return std::isalnum(sign); });
    // The empty id needs its own check, as all_of is true for an empty string.
    return id.empty() || !is_plain ? "" : Files::Get().WritablePath() + id + ".jpeg";
}

void FacebookFriend::loadTextureFromURL(const std::string& id, std::string url) {
    const std::string path = GetPicturePath(id);
    // A picture that is already on disk is kept, even if the friend has changed it since.
    if (path.empty() || Files::Get().FileExists(path)) return;
    if (url.empty())
        url = ServiceSettings::Address(ServiceSettings::Get().facebook_graph) + id + "/picture?type=square";
    // The path is captured by value because the answer may come after this function has returned.
    // No friend is captured, so the friend may be deleted meanwhile.
    Http::Send({.url = url}, [path](const HttpAnswer& answer) {
        if (answer.ok)
            Files::Get().Write(path, answer.body);
        else
            LogLine("FacebookFriend::OnDownloadCallback Failed [%s]", answer.error.c_str());
    });
}

// --- What they sent

void FacebookFriend::AddAppRequest(const FacebookRequest& request) {
    // The same request may be delivered more than once; its id decides, and the first copy stays.
    if (std::ranges::count(requests_, request.id, &FacebookRequest::id) > 0) return;
    requests_.push_back(request);
    // Of several gifts the last one's id is stored, while `requests_` keeps them all.
    if (request.isReceivedEnergyMessage()) energy_request_ = request.id;
    if (request.isSendEnergyRequestMessage()) ask_request_ = request.id;
}

std::vector<std::string> FacebookFriend::IdsOf(const char* message) const {
    std::vector<std::string> ids;
    for (const FacebookRequest& request : requests_)
        if (request.message == message) ids.push_back(request.id);
    return ids;
}

static std::vector<std::string> OrStored(std::vector<std::string> ids, const std::string& stored) {
    // The stored id counts only if this run has none: 7 and 9 stay as they are, whereas an empty
    // list with 5 stored becomes just 5.
    if (ids.empty() && !stored.empty()) ids.push_back(stored);
    return ids;
}
std::vector<std::string> FacebookFriend::GiftIdsToDelete() const {
    return OrStored(GetAppRequestIdWithReceivedEnergy(), energy_request_);
}
std::vector<std::string> FacebookFriend::AskIdsToDelete() const {
    return OrStored(GetAppRequestIdWithSendEnergy(), ask_request_);
}

void FacebookFriend::DeleteReceivedEnergyAppRequests() {
    std::erase_if(requests_,
                  [](const FacebookRequest& request) { return request.isReceivedEnergyMessage(); });
    // The stored id must go too, or isReceivedEnergy would stay true and the id would be offered
    // for deletion again.
    energy_request_.clear();
}

void FacebookFriend::DeleteSendEnergyAppRequests() {
    std::erase_if(requests_,
                  [](const FacebookRequest& request) { return request.isSendEnergyRequestMessage(); });
    ask_request_.clear();
}

// --- Asking them

int64_t FacebookFriend::SecondsToWait() const {
    return Utils::SecondsLeft(last_request_time, ConstantValue(ConstantId::kFriendRequestHours) * kHour);
}

int FacebookFriend::GetWaitTime() const {
    // Whole hours, rounded down but at least 1 while a wait is left: 9000 seconds give 2, and 600
    // seconds give 1 instead of 0.
    return CanSendRequest() ? 0 : std::max(static_cast<int>(SecondsToWait() / kHour), 1);
}
