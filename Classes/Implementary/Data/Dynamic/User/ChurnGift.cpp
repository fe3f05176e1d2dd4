/*
 * Keeps two offers in one record: a reward chosen by the days since the last game, and a gift that
 * runs for a limited time. GetChurnGift starts the timed gift, TickChurnGift counts it down, and
 * EndChurnGift clears its date, which is what marks it as running. Only the date is stored, not
 * the time left, so ReadChurnGiftInfo must run before the first tick. It also has to come before
 * CheckCurActiveRewardID, whose choice it would overwrite.
 */
#include "Implementary/Data/Dynamic/User/ChurnGift.h"

#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Function/ActiveRewardTbl.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"

namespace {

int GiftSecs() { return OnlineOrConstant(OnlineId::kChurnGiftSeconds, ConstantId::kChurnGiftSecs); }

}  // namespace

// --- The reward for returning

void ChurnGift::CheckCurActiveRewardID() {
    // Must run before last_game_date_ moves to today, or the absence is lost. An empty date means
    // no earlier game and so no reward.
    const std::string& last = UserInfo::SharedUserInfo()->last_game_date_;
    const ActiveReward* reward =
        last.empty() ? nullptr
                     : ActiveRewardTbl::SharedActiveRewardTbl()->GetActiveRewardForDays(DaysSince(last));
    // A reward that is still owed stays, unless a longer absence brings a better one.
    const ActiveReward* owed = GetCurActiveRewardData();
    // With reward 2 owed, an open reward 3 replaces it, while reward 1 or none leaves it. If
    // nothing is owed, the new id is taken, or 0. The id reaches the record with the next save of
    // the gift.
    if (!owed || (reward && reward->is_open() && reward->id() > owed->id()))
        cur_active_reward_id_ = reward ? reward->id() : 0;
}

const ActiveReward* ChurnGift::GetCurActiveRewardData() const {
    const ActiveReward* reward =
        ActiveRewardTbl::SharedActiveRewardTbl()->active_reward(cur_active_reward_id_);
    return reward && reward->is_open() ? reward : nullptr;
}

// --- The timed gift

void ChurnGift::Fields(RecordFields& fields) {
    fields.Text(churn_gift_date_).Int(churn_gift_count_).Int(churn_gift_day_count_);
    fields.Int(cur_active_reward_id_);
}
void ChurnGift::ReadChurnGiftInfo() {
    ReadFields(RecordId::kChurnGift, [this](RecordFields& fields) { Fields(fields); });
    // The time left isn't in the record and has to be worked out again from the date just read.
    CheckChurnGiftLeftTime();
}
void ChurnGift::SaveChurnGiftInfo() {
    StoreFields(RecordId::kChurnGift, [this](RecordFields& fields) { Fields(fields); });
}

bool ChurnGift::IsChurnGiftCountFree() const {
    const int limit = OnlineOrConstant(OnlineId::kChurnGiftCount, ConstantId::kChurnGiftLimit);
    // A limit of -1 means no limit. With a limit of 2, counts of 0 and 1 pass and 2 doesn't.
    return limit == -1 || churn_gift_count_ < limit;
}

bool ChurnGift::CanGetChurnGift() const {
    // The empty date keeps a second gift from starting while one runs.
    return churn_gift_date_.empty() && IsChurnGiftCountFree() &&
           UserInfo::SharedUserInfo()->IsMarkPredictionChurn() && Purchases().IsNeverPurchase();
}

void ChurnGift::GetChurnGift() {
    if (!CanGetChurnGift()) return;
    churn_gift_date_ = Utils::getSystemTimeFormatForDay(0);
    churn_gift_left_time_ = GiftSecs();
    ++churn_gift_day_count_;
    // This is the count that the limit looks at. ResetChurnGiftDayCount sets back only the other
    // one.
    ++churn_gift_count_;
    SaveChurnGiftInfo();
    Growth().Report(FeatureId::kChurnGift, {{ParamId::kChurnGiftDays, churn_gift_day_count_},
                                            {ParamId::kChurnGifts, churn_gift_count_}});
}

void ChurnGift::TickChurnGift(float dt) {
    if (churn_gift_date_.empty()) return;
    // Counts down in memory only; after a restart the date decides, so time away from the game
    // counts too.
    if (churn_gift_left_time_ > 0) churn_gift_left_time_ -= dt;
    CheckChurnGiftTimeOut();
}

void ChurnGift::CheckChurnGiftTimeOut() {
    if (!churn_gift_date_.empty() && churn_gift_left_time_ <= 0) EndChurnGift();
}

void ChurnGift::CheckChurnGiftLeftTime() {
    if (churn_gift_date_.empty()) return;
    if (Utils::BeginAnewAfterFlight(churn_gift_date_)) SaveChurnGiftInfo();
    // If the clock was set back by a day or more, the time left stays 0, and the next tick ends the gift.
    const int64_t elapsed = Utils::getSecondsDistanceDate(churn_gift_date_);
    if (elapsed < 0) return;
    // With a gift of 3600 seconds, 600 elapsed leave 3000, and 4000 elapsed give -400, which ends
    // the gift in the next line.
    churn_gift_left_time_ = GiftSecs() - elapsed;
    CheckChurnGiftTimeOut();
}

void ChurnGift::ResetChurnGiftDayCount() {
    churn_gift_day_count_ = 0;
    SaveChurnGiftInfo();
}

// The counters stay, so an ended gift still counts towards the limit. The save keeps it from
// running again after a restart.
void ChurnGift::EndChurnGift() {
    churn_gift_date_.clear();
    churn_gift_left_time_ = 0;
    SaveChurnGiftInfo();
}
