// Fetches the live team's rewards for the mailbox, and tells the service which have arrived, so that each
// comes once.
#pragma once

#include <memory>
#include <set>
#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/Social/OperationReward.h"

class OperationRewardList : public StoredList {
public:
    OperationRewardList();

    void PreGetNewRewards();
    const std::vector<OperationReward>& rewards() const { return pending_; }  // of the last answer
    void CheckRewards();  // call it after putting rewards() into the mailbox, in one Settings::Batch
    void Save();

private:
    void Load() override;
    void Forget() override;
    void TakeRewards(const std::string& answer);
    void TakeRedeemed(const std::string& answer);

    std::vector<OperationReward> pending_;
    std::set<int> redeemed_, redeeming_;  // redeeming_: not confirmed by the service yet

    // Callbacks hold these weakly, and do nothing once they are gone.
    std::shared_ptr<int64_t> query_;  // when the query under way was sent
    std::shared_ptr<bool> this_save_;
};
