/*
 * Carries rewards from the service's answer to a confirmed delivery. PreGetNewRewards() asks for
 * the list, TakeRewards() filters it into pending_, and once these are in the mailbox,
 * CheckRewards() moves their ids to redeeming_, saves and reports them. TakeRedeemed() then moves
 * the confirmed ids to redeemed_. Both sets are saved and keep a reward from being taken again,
 * while pending_ lives in memory only.
 */
#include "Implementary/Data/Dynamic/System/Social/OperationRewardList.h"

#include <rapidjson/document.h>

#include "Core/Built.h"
#include "Core/Names/RecordIds.h"
#include "Core/ParseJson.h"
#include "Core/Shortcuts.h"
#include "Platform/AuthManager.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/UtilsRecord.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"

REGISTER_BUILT(OperationRewardList)

namespace {

rapidjson::Document ParseList(const std::string& answer) {
    rapidjson::Document json;
    // Anything but an array becomes an empty one, so callers can loop without a check.
    if (!ParseJsonText(json, answer) || !json.IsArray()) json.SetArray();
    return json;
}

}  // namespace

OperationRewardList::OperationRewardList() : StoredList(RecordId::kLocalEmails) {}

void OperationRewardList::Load() {
    // A new token for each load: callbacks from before a Forget() find theirs expired.
    this_save_ = std::make_shared<bool>();
    Utils::Rows<int> rows;
    Utils::SplitStringTo2dInt(Stored(), rows);
    if (rows.size() != 2) return;
    redeemed_.insert(rows[0].begin(), rows[0].end());
    redeeming_.insert(rows[1].begin(), rows[1].end());
}

void OperationRewardList::Forget() {
    pending_.clear();
    redeemed_.clear();
    redeeming_.clear();
    query_.reset();
    this_save_.reset();
}

void OperationRewardList::Save() {
    const auto list = [](const std::set<int>& ids) { return std::vector<int>(ids.begin(), ids.end()); };
    Store(Utils::ToStringFromInt2dArray({list(redeemed_), list(redeeming_)}), true);
}

void OperationRewardList::PreGetNewRewards() {
    constexpr int kPatienceSecs = 30;
    const int64_t now = Clock::Get().Seconds();
    // A query sent at second 100 blocks others up to 129. At 130 a new one replaces query_, which
    // expires the old token, so a late answer is ignored.
    if (!is_loaded() || (query_ && now - *query_ < kPatienceSecs)) return;
    query_ = std::make_shared<int64_t>(now);
    const std::weak_ptr<int64_t> query = query_;
    Platform().QueryOperationRewards(
        Accounts().GetUIDArchiveID(),
        [this, query](const std::string& answer) {
            if (query.expired()) return;
            query_.reset();
            TakeRewards(answer);
        },
        [this, query](const std::string& message, int code) {
            LogLine("QueryOperationRewards failed: %d, %s", code, message.c_str());
            // Lets the next call ask again without waiting out the 30 seconds.
            if (!query.expired()) query_.reset();
        });
}

void OperationRewardList::TakeRewards(const std::string& answer) {
    const std::string account = Accounts().GetUIDArchiveID();
    const int64_t now = Clock::Get().Seconds();
    // Clears the rewards only now, not when the query is sent: those of the last answer may still wait to be
    // mailed.
    pending_.clear();
    // Unconfirmed ids count as known too, since their rewards were already handed over. Inserting
    // new ids below also drops doubles within one answer.
    std::set<int> known = redeemed_;
    known.insert(redeeming_.begin(), redeeming_.end());
    const rapidjson::Document list = ParseList(answer);
    for (const rapidjson::Value& json : list.GetArray()) {
        if (!json.IsObject()) continue;
        OperationReward reward = OperationReward::Read(json);
        if (now < reward.start_time || now > reward.end_time || !reward.IsFor(account)) continue;
        reward.target = account;
        if (known.insert(reward.id).second) pending_.push_back(std::move(reward));
    }
}

void OperationRewardList::CheckRewards() {
    for (const OperationReward& reward : pending_) redeeming_.insert(reward.id);
    // Saved before the request goes out, so ids that stay unconfirmed are sent again by a later
    // call, even with nothing pending.
    if (!pending_.empty()) Save();
    pending_.clear();
    if (redeeming_.empty()) return;
    Platform().RedeemOperationRewards(
        Accounts().GetUIDArchiveID(), {redeeming_.begin(), redeeming_.end()},
        [this, save = std::weak_ptr(this_save_)](const std::string& answer) {
            if (!save.expired()) TakeRedeemed(answer);
        },
        [](const std::string& message, int code) {
            LogLine("RedeemOperationRewards failed: %d, %s", code, message.c_str());
        });
}

void OperationRewardList::TakeRedeemed(const std::string& answer) {
    bool changed = false;
    const rapidjson::Document list = ParseList(answer);
    for (const rapidjson::Value& id : list.GetArray()) {
        if (!id.IsInt()) continue;
        // insert() stands first so that || can't skip it. With redeemed_ {1}, redeeming_ {2, 3}
        // and the answer [2], the sets become {1, 2} and {3}.
        changed = redeemed_.insert(id.GetInt()).second || changed;
        redeeming_.erase(id.GetInt());
    }
    if (changed) Save();
}
