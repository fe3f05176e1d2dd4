#include "Implementary/Data/Dynamic/User/Prompts.h"

#include "Core/Logger.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/LogTags.h"
#include "Core/Names/OnlineIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Purchase/PurchaseList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/OnlineValues.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"
#include "engine/base/Clock.h"

namespace {

constexpr int kReviewsAYear = 4;
constexpr int64_t kTwoDays = 172799;
constexpr float kDollars = 50;

int ConstantOf(EConstantID id) { return ConstantTbl::SharedConstantTbl()->constant_value(id); }

// An online value of 0 or -1 counts as not set.
int RateLevels(EOnlineParamId id, EConstantID constant) {
    const int levels = OnlineInt(id).value_or(0);
    return levels != 0 && levels != -1 ? levels : ConstantOf(constant);
}

int ThisYear() { return Clock::Get().Local().tm_year + 1900; }

// True on Amazon's store, from the first level at which players are asked for a rating.
bool CanAskInLevel() {
    const LevelInfo* level = RuntimeInfo::SharedGameLevel()->level_info();
    return !User().is_business_ && level &&
           PlayerLists::GetLevelList()->MainLevelNumber(level->static_level()->id()) >=
               User().GetFristRatePopLevel() &&
           ChannelInterface::SharedChannelInterface()->IsAmazonChannel();
}

}  // namespace

// --- Rating

void Prompts::ReadRateInfo() { is_rated_ = Records().GetBoolRecord(RecordId::kRated); }
void Prompts::SaveRateInfo() { Records().SetBoolRecord(RecordId::kRated, is_rated_); }

// An online value other than 0 and -1 replaces the recorded number of levels at every start.
void Prompts::ReadRatePopLevels() {
    const std::optional<int> online = OnlineInt(OnlineId::kRateFirstLevel);
    const bool decides = online && *online != 0 && *online != -1;
    rate_pop_levels_ =
        decides ? *online
                : Records().GetIntRecord(RecordId::kRatePopLevels,
                                         online.value_or(ConstantOf(ConstantId::kFirstRateLevels)));
}
void Prompts::SaveRatePopLevels() {
    Logger::Dev(LogTag::kUserInfo, "---SaveRatePopLevels--%d", rate_pop_levels_);
    Records().SetIntRecord(RecordId::kRatePopLevels, rate_pop_levels_);
}
void Prompts::DecreaseRatePopLevels() {
    if (rate_pop_levels_ <= 0) return;
    --rate_pop_levels_;
    SaveRatePopLevels();
}
int Prompts::GetFristRatePopLevel() const {
    return RateLevels(OnlineId::kRateFirstLevel, ConstantId::kFirstRateLevels);
}
bool Prompts::CanPopRate() const { return !User().is_business_ && rate_pop_levels_ == 0; }

void Prompts::RateGoto() {
    const bool in_game = CanPopIosSystemReview();
    if (in_game) ++system_review_count_;
    Logger::Dev(LogTag::kUserInfo, "---is_less_than_four_times--%d", in_game);
    Platform().Comment(in_game);
    SaveIosSystemReviewCount();
    is_rated_ = true;
    SaveRateInfo();
    rate_pop_levels_ = RateLevels(OnlineId::kRateWaitAfterRating, ConstantId::kRateLevelsAfterRating);
    SaveRatePopLevels();
}
void Prompts::RateClose() {
    // On purpose: while the prompt shows, rate_pop_levels_ is 0. So a refusal is final if the constant is 0.
    rate_pop_levels_ = rate_pop_levels_ == ConstantOf(ConstantId::kRateLevelsAfterClose)
                           ? -1
                           : RateLevels(OnlineId::kRateWaitAfterRefusal, ConstantId::kRateLevelsAfterClose);
    Logger::Dev(LogTag::kUserInfo, "---RateClose--%d", rate_pop_levels_);
    SaveRatePopLevels();
}

// --- The system's own review

void Prompts::ReadIosSystemReviewCount() {
    if (!Platform().IsIOS()) return;
    int year = ThisYear();
    ReadFields(RecordId::kSystemReviewCount,
               [&](RecordFields& fields) { fields.Int(year).Int(system_review_count_); });
    if (year != ThisYear()) system_review_count_ = 0;
}
void Prompts::SaveIosSystemReviewCount() {
    if (!Platform().IsIOS()) return;
    StoreFields(RecordId::kSystemReviewCount,
                [&](RecordFields& fields) { fields.AddInt(ThisYear()).Int(system_review_count_); });
}
bool Prompts::CanPopIosSystemReview() const {
    return system_review_count_ < kReviewsAYear &&
           (Platform().IsIOS() || ChannelInterface::SharedChannelInterface()->IsGooglePlayChannel());
}

// --- Rating after purchases

void Prompts::ReadRateInfoOn48HourFristPurchase() {
    is_rated_after_48_hours_ = Records().GetBoolRecord(RecordId::kRatedAfter48Hours);
}
void Prompts::SaveRateInfoOn48HourFristPurchase() {
    Records().SetBoolRecord(RecordId::kRatedAfter48Hours, is_rated_after_48_hours_);
}
void Prompts::ReadRateInfoOn50DollarPurchase() {
    is_rated_after_50_dollars_ = Records().GetBoolRecord(RecordId::kRatedAfter50Dollars);
}
void Prompts::SaveRateInfoOn50DollarPurchase() {
    Records().SetBoolRecord(RecordId::kRatedAfter50Dollars, is_rated_after_50_dollars_);
}
bool Prompts::isAfter48HourOnFristPurchase() const {
    const int64_t first = Purchases().EarliestPurchaseTime();
    return first != 0 && Clock::Get().Seconds() - first > kTwoDays;
}
bool Prompts::isMore50DollarOnTotalPurchase() const { return Purchases().TotalPurchaseSum() >= kDollars; }
bool Prompts::CanPopRateAfter48HourFristPurchase() const {
    return !is_rated_after_48_hours_ && CanAskInLevel() && isAfter48HourOnFristPurchase();
}
bool Prompts::CanPopRateAfter50DollarPurchase() const {
    return !is_rated_after_50_dollars_ && CanAskInLevel() && isMore50DollarOnTotalPurchase();
}
void Prompts::RateGotoAfter48HourFristPurchase() {
    Platform().Comment(false);
    is_rated_after_48_hours_ = true;
    SaveRateInfoOn48HourFristPurchase();
}
void Prompts::RateGotoAfter50DollarPurchase() {
    Platform().Comment(false);
    is_rated_after_50_dollars_ = true;
    SaveRateInfoOn50DollarPurchase();
}

// --- Notifications

void Prompts::ReadPushInfo() { is_push_done_ = Records().GetBoolRecord(RecordId::kPushAsked); }
void Prompts::SavePushInfo() { Records().SetBoolRecord(RecordId::kPushAsked, is_push_done_); }
void Prompts::ReadPushPopLevels() {
    const int levels = OnlineOrConstant(OnlineId::kPushFirstWait, ConstantId::kFirstPushLevels);
    push_pop_levels_ = OnlineInt(OnlineId::kPushFirstWait) == -1
                           ? -1
                           : Records().GetIntRecord(RecordId::kPushPopLevels, levels);
}
void Prompts::SavePushPopLevels() { Records().SetIntRecord(RecordId::kPushPopLevels, push_pop_levels_); }
void Prompts::DecreasePushPopLevels() {
    if (push_pop_levels_ <= 0) return;
    --push_pop_levels_;
    SavePushPopLevels();
}
bool Prompts::CanPopPush() const { return !User().is_business_ && push_pop_levels_ == 0; }
void Prompts::PushGoto() {
    Platform().GoToAppSystemSetting();
    is_push_done_ = true;
    SavePushInfo();
    push_pop_levels_ = OnlineOrConstant(OnlineId::kPushWaitAfterSettings, ConstantId::kPushLevelsAfterAsking);
    SavePushPopLevels();
}
void Prompts::PushClose() {
    push_pop_levels_ = OnlineOrConstant(OnlineId::kPushWaitAfterRefusal, ConstantId::kPushLevelsAfterClose);
    SavePushPopLevels();
}
