/*
 * Builds one RewardInfo per static reward row and keeps the player's progress through redeem
 * gifts. CheckRedeemGift finds a gift by the player's e-mail address, CheckRedeemGiftReward looks
 * up its next reward, and FulfilRedeemGiftReward moves the progress on and saves it. They share
 * `redeem_infos_`, reached through Progress, which reads the save first if that hasn't happened
 * since the last Clear.
 */
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/Entries.h"
#include "Implementary/Data/Static/System/RedeemGiftTbl.h"
#include "Implementary/Data/Static/System/StaticRewardTbl.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(RewardList)

namespace {

const RedeemGift* Gift(int id) { return RedeemGiftTbl::SharedRedeemGiftTbl()->redeem_gift(id); }

}  // namespace

void RewardList::Initialize() {
    // Starting from an empty list lets Initialize run again without keeping rewards or progress
    // from before.
    Clear();
    for (const auto& [id, row] : StaticRewardTbl::SharedStaticRewardTbl()->static_reward_tbl())
        rewards_.Put(id, Make<RewardInfo>(row));
    ReadRedeemGiftInfos();
    Logger::Dev("RewardList", "----cpp-----RewardList::Initialize");
}

void RewardList::Clear() {
    rewards_.Clear();
    redeem_infos_.clear();
    is_read_ = false;
}

bool RewardList::NeedMaxEconomy() {
    UserInfo& player = *UserInfo::SharedUserInfo();
    return !player.IsCloseRewardKFlow() && player.IsMarkPredictionChurn();
}

// --- Redeem gifts

void RewardList::ReadRedeemGiftInfos() {
    redeem_infos_.clear();
    // Set even if the record turns out to be empty, so that Progress doesn't read it again on each
    // call.
    is_read_ = true;
    RecordFields::ReadRows(Records().GetStringRecord(RecordId::kRedeemGifts), [this](RecordFields& fields) {
        RedeemInfo& info = redeem_infos_.emplace_back();
        fields.Int(info.gift).Int(info.last);
    });
}

void RewardList::SaveRedeemGiftInfos() {
    // With no progress there is nothing to write, and the stored record is left as it is.
    if (redeem_infos_.empty()) return;
    Records().SetStringRecord(
        RecordId::kRedeemGifts,
        RecordFields::WriteRows(redeem_infos_, [](RecordFields& fields, RedeemInfo& info) {
            fields.Int(info.gift).Int(info.last);
        }));
}

// The pointer leads into `redeem_infos_`, so adding a gift or reading the record again makes it
// invalid.
RewardList::RedeemInfo* RewardList::Progress(int gift) {
    if (!is_read_) ReadRedeemGiftInfos();
    const auto at = std::ranges::find(redeem_infos_, gift, &RedeemInfo::gift);
    return at == redeem_infos_.end() ? nullptr : &*at;
}

const RewardList::RedeemInfo* RewardList::GetRedeemGift(int gift) { return Progress(gift); }

bool RewardList::HasNext(const RedeemGift& gift, const RedeemInfo& progress) {
    // With three rewards, a `last` of -1 leaves position 0 to give, and a `last` of 2 leaves
    // nothing, since 3 < 3 is false.
    return progress.last + 1 < static_cast<int>(gift.reward_ids().size());
}

const RedeemGift* RewardList::CheckRedeemGift() {
    const std::string email = UserInfo::SharedUserInfo()->ReadUserEmail();
    if (email.empty()) return nullptr;
    std::vector<const RedeemGift*> gifts;
    RedeemGiftTbl::SharedRedeemGiftTbl()->GetRedeemGiftsForEmail(email, gifts);
    for (const RedeemGift* gift : gifts) {
        const RedeemInfo* progress = Progress(gift->id());
        if (!progress) {
            // `last` stays at -1, so the gift's first reward is the next one. `progress` is null
            // here, so no pointer into the vector is lost by adding to it.
            redeem_infos_.push_back({.gift = gift->id()});
            SaveRedeemGiftInfos();
            return gift;
        }
        if (HasNext(*gift, *progress)) return gift;
    }
    return nullptr;
}

// This only looks: asking twice gives the same reward until FulfilRedeemGiftReward moves the
// progress on.
RewardInfo* RewardList::CheckRedeemGiftReward(int id) {
    const RedeemGift* gift = Gift(id);
    const RedeemInfo* progress = Progress(id);
    return gift && progress ? reward(EntryOr0(gift->reward_ids(), progress->last + 1)) : nullptr;
}

bool RewardList::FulfilRedeemGiftReward(int id, int reward) {
    const RedeemGift* gift = Gift(id);
    RedeemInfo* progress = Progress(id);
    // HasNext must come before the indexing, as it keeps the position within the list. With
    // rewards 11 and 12 and a `last` of 0, only 12 is accepted, and a second call with 12 fails.
    if (!gift || !progress || !HasNext(*gift, *progress) ||
        gift->reward_ids()[static_cast<size_t>(progress->last + 1)] != reward)
        return false;
    ++progress->last;
    SaveRedeemGiftInfos();
    return true;
}
