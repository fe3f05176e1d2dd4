/*
 * Counts keys won towards one gift at a time and moves to the next one when the reward is claimed.
 * CheckLevelsGift picks a gift from the static table and StartLevelsGift makes it run;
 * PassKeyLevel then adds keys until none is missing, and GetReward closes the gift and looks for
 * its successor. Progress goes through Fields, which both reads and writes the record. gift_
 * points into the table and isn't owned here.
 */
#include "Implementary/Data/Dynamic/System/Offer/LevelsGiftInfo.h"

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/LevelsGiftTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/RecordFields.h"

REGISTER_BUILT(LevelsGiftInfo)

namespace {

void Report(int feature, int gift) {
    Growth().Report(feature, {{ParamId::kLevelsGift, gift}, {ParamId::kGameDays, User().game_login_days_}});
}

}  // namespace

LevelsGiftInfo::LevelsGiftInfo() : StoredList(RecordId::kLevelsGift) {}

void LevelsGiftInfo::Forget() {
    gift_ = nullptr;
    passed_ = last_gift_id_ = last_level_ = 0;
    is_claimed_ = is_running_ = is_changed_ = false;
}

// One list of fields serves both directions, so its order is the layout of the record; a field put
// in the middle would shift the rest in existing saves. is_changed_ isn't stored. On reading, the
// id from the record replaces the local one and is then looked up in the table.
void LevelsGiftInfo::Fields(RecordFields& fields) {
    int id = HasLevelGift() ? gift_->id() : 0;
    fields.Int(id).Int(passed_).Flag(is_claimed_).Flag(is_running_).Int(last_gift_id_).Int(last_level_);
    if (fields.IsReading()) gift_ = LevelsGiftTbl::SharedLevelsGiftTbl()->levels_gift(id);
}

void LevelsGiftInfo::ReadLevelsGiftInfo() {
    RecordFields fields(Stored());
    Fields(fields);
}

void LevelsGiftInfo::SaveLevelsGiftInfo() {
    Store(RecordFields::Write([this](RecordFields& fields) { Fields(fields); }));
}

// --- Assigning a gift

bool LevelsGiftInfo::CanOpenLevelsGift() {
    constexpr int kSinceInChina = 100, kSince = 176;  // the versions that brought the gifts
    // Asked only when a gift is assigned, so a purchase stops further gifts but not the one
    // already running.
    return Purchases().IsNeverPurchase() &&
           User().IsNewUserForVersion(Channel().IsChinaChannel() ? kSinceInChina : kSince);
}

const LevelsGift* LevelsGiftInfo::NextGift(int passed_level) const {
    for (const auto& [id, gift] : LevelsGiftTbl::SharedLevelsGiftTbl()->levels_gift_tbl()) {
        // Before the first gift, only the first table entry counts, and its start must match
        // exactly: with a start at level 21, passing level 20 assigns it, while 19 or 21 doesn't.
        if (last_gift_id_ == 0) return gift->start_level_id() == passed_level + 1 ? gift.get() : nullptr;
        // Later gifts may start late. With last gift 3 and level 20 passed, gift 4 qualifies if it
        // starts at 21 or below; otherwise the search goes on to higher ids.
        if (id > last_gift_id_ && gift->start_level_id() <= passed_level + 1) return gift.get();
    }
    return nullptr;
}

bool LevelsGiftInfo::CheckLevelsGift(int passed_level, bool count_this) {
    if (gift_ || !CanOpenLevelsGift()) return false;
    gift_ = NextGift(passed_level);
    if (!gift_) return false;
    if (last_gift_id_ == 0) last_gift_id_ = gift_->id();
    // With count_this, the level just passed is already the first key of the new gift.
    passed_ = count_this ? 1 : 0;
    is_changed_ = count_this;
    Report(FeatureId::kLevelsGiftReady, gift_->id());
    return StartLevelsGift();
}

bool LevelsGiftInfo::StartLevelsGift() {
    if (!gift_) return false;
    is_running_ = true;
    // Must be cleared before saving: after a claim it is still true, HasLevelGift would be false,
    // and Fields would write id 0 instead of the new gift.
    is_claimed_ = false;
    SaveLevelsGiftInfo();
    return true;
}

// --- Earning it

int LevelsGiftInfo::Missing() const { return gift_->levels_num() - passed_; }

void LevelsGiftInfo::PassKeyLevel(int level, bool key_got) {
    // Noted even without a key, since GetReward starts its search for the next gift from this
    // level. Keys beyond the goal aren't counted.
    last_level_ = level;
    if (!key_got || !IsLevelGiftRunning() || Missing() <= 0) return;
    ++passed_;
    is_changed_ = true;
    SaveLevelsGiftInfo();
}

// Fetch GetRewardInfo before this call: afterwards it returns null or the reward of the next gift.
void LevelsGiftInfo::GetReward() {
    if (!CanGetReward()) return;
    last_gift_id_ = gift_->id();
    gift_ = nullptr;
    passed_ = 0;
    is_claimed_ = true;
    is_running_ = is_changed_ = false;
    SaveLevelsGiftInfo();
    Report(FeatureId::kLevelsGiftClaimed, last_gift_id_);
    // CheckLevelsGift refuses while gift_ is set, so this comes after the reset. It passes false
    // because the last level was played under the old gift.
    if (last_level_ > 0) CheckLevelsGift(last_level_, false);
}

// --- How it looks

std::string LevelsGiftInfo::GetLevelsGiftProgressStr() const {
    return HasLevelGift() ? std::to_string(passed_) + "/" + std::to_string(gift_->levels_num()) : "";
}

std::string LevelsGiftInfo::GetLevelsGiftProgressTips() const {
    constexpr EStringId kKeysToGo = 30276;
    return HasLevelGift() ? Texts().sign_str(kKeysToGo, Missing()) : "";
}

std::string LevelsGiftInfo::GetLevelsGiftName() const {
    return HasLevelGift() ? Texts().str(gift_->name_id()) : "";
}
const StaticRes* LevelsGiftInfo::GetGiftIcon() const {
    return HasLevelGift() ? FindRes(gift_->icon_id()) : nullptr;
}

RewardInfo* LevelsGiftInfo::GetRewardInfo() const {
    return HasLevelGift() ? PlayerLists::GetRewardList()->reward(gift_->reward_id()) : nullptr;
}

bool LevelsGiftInfo::CanTriggeLevelsGift(bool log) {
    return Strategies().CanHandleStrategyTag(StrategyId::kLevelsGiftPop, log, false);
}

bool LevelsGiftInfo::TriggerLevelsGift() {
    return Strategies().HandleStrategyTag(StrategyId::kLevelsGiftPop, {});
}
