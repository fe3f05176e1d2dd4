// A friend on the social network, with the energy that they sent or asked for. After a change, the caller
// saves the list.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Facebook/FacebookRequest.h"
#include "engine/base/Object.h"

class RecordFields;

class FacebookFriend : public Object {
public:
    explicit FacebookFriend(std::string id = {}, std::string name = {})
        : id_(std::move(id)), name_(std::move(name)) {}
    void Fields(RecordFields& fields);
    const std::string& id() const { return id_; }
    const std::string& name() const { return name_; }

    // --- The picture is fetched once, and stays as a file.
    // The path is empty for an id that isn't letters and digits.
    static std::string GetPicturePath(const std::string& id);
    static void loadTextureFromURL(const std::string& id, std::string url);

    // --- What they sent
    void AddAppRequest(const FacebookRequest& request);
    bool isReceivedEnergy() const { return !energy_request_.empty(); }
    bool isReceivedRequest() const { return !ask_request_.empty(); }  // they ask for energy
    std::vector<std::string> GetAppRequestIdWithReceivedEnergy() const {
        return IdsOf(FacebookRequest::kSendsEnergy);
    }
    std::vector<std::string> GetAppRequestIdWithSendEnergy() const {
        return IdsOf(FacebookRequest::kAsksForEnergy);
    }
    // The requests received in this run, or else the one that an earlier run stored.
    std::vector<std::string> GiftIdsToDelete() const;
    std::vector<std::string> AskIdsToDelete() const;
    void DeleteReceivedEnergyAppRequests();
    void DeleteSendEnergyAppRequests();

    // --- Asking them
    bool CanSendRequest() const { return SecondsToWait() <= 0; }
    int GetWaitTime() const;  // hours

    int64_t last_request_time = 0;  // seconds since 1970; 0: never
    bool is_active = false;         // named in this run's list of friends

private:
    std::vector<std::string> IdsOf(const char* message) const;
    int64_t SecondsToWait() const;

    std::string id_, name_;
    std::string energy_request_, ask_request_;  // ids; empty: none waits
    std::vector<FacebookRequest> requests_;
};
