/*
 * Builds one item for each row of the static share table, keeps a stored share count for each, and
 * sends a share to Facebook, Weibo or Weixin by channel. Load() creates the items first and then
 * fills in the counts by position, so the table's order ties the record to the items.
 * ShareSocialItemWithType() finds an item, reports the tap and hands over to a channel helper,
 * which answers through `done`. Paying is a separate call that the caller makes. The checks for
 * today's shares ask the growth engine about earlier reports, so they depend on the Collect
 * methods having been called.
 */
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"

#include <algorithm>
#include <utility>

#include "Core/Built.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/RewardSources.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureInfo.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Player/SocialSharedTbl.h"
#include "Implementary/GameObject/Economy/EconomyManager.h"
#include "Implementary/GameObject/Economy/Payout.h"
#include "Platform/PlatformInterface.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsSort.h"

REGISTER_BUILT(SocialSharedItemList)

namespace {

using Done = std::function<void(bool)>;

// The callback copies the data type, the id and `done`, and holds no reference to the item, so it
// may run after this call has returned. The result is reported before `done` runs.
void ShareToFacebook(const SocialSharedItemInfo& item, int data_id, const Done& done) {
    Platform().ShareToFacebookWithData(
        item.GetType(), item.GetContent(data_id), item.GetLink(),
        [data_type = item.GetDataType(), data_id, done](bool shared, const std::string& message) {
            SocialSharedItemList::CollectSocialContentFeature(shared, message, data_type, data_id);
            User().UpdateReferralCount();
            done(shared);
        });
}

// Posts a picture, so an item whose content has no resource can't be shared here. Without a
// picture, or on a channel such as kShareToSheet, `done(false)` runs before the method returns.
void ShareInChina(const SocialSharedItemInfo& item, int channel, const Done& done) {
    const StaticRes* picture = FindRes(item.static_social_shared_item()->content_id());
    if (picture && channel == kShareToWeibo)
        Platform().ShareImageToWeibo(picture->file(), item.GetDescribe(), false, done);
    else if (picture && (channel == kShareToWeixinMoments || channel == kShareToWeixinChat))
        Platform().ShareImageToWeixin(picture->file(), channel == kShareToWeixinMoments ? 1 : 0, false, done);
    else
        done(false);
}

// Counts matching reports in a window whose first and last day are both today. The day is the
// player's login day number, not a calendar date. If the engine doesn't know the feature, the
// count is 0.
int SharesToday(int feature, const GrowthValues& values) {
    const FeatureInfo* shares = Growth().feature(feature);
    const int today = User().game_login_days_;
    return shares ? shares->GetFeatureDataParamCount({today, today}, values) : 0;
}

// Values of the growth engine's parameters.
enum RewardKind { kCoins = 9, kGift, kEnergy, kDoubleCoins, kActivityEnergy = 21 };

// Only reports with Weibo as the target count, so a share to Weixin leaves this false. For kEnergy
// the filter is target 5, scene 11 and outcome 0. These are the `target`, `reward_kind` and
// `detail` that CollectFeatureShareResult() sends, so the two must change together.
bool WasSharedToday(RewardKind kind) {
    constexpr int kShared = 0;
    return SharesToday(FeatureId::kShareResult, {{ParamId::kShareTarget, kShareToWeibo},
                                                 {ParamId::kShareScene, kind},
                                                 {ParamId::kShareOutcome, kShared}}) > 0;
}

}  // namespace

// The record is named after the Amazon items, which never write it.
SocialSharedItemList::SocialSharedItemList() : StoredList(RecordId::kAmazonItems) {}

// The items must exist before the record is read, because the record holds bare counts without
// ids. Inserting or reordering table rows would therefore give old counts to other items.
void SocialSharedItemList::Load() {
    for (const auto& [id, row] : SocialSharedTbl::SharedSocialSharedTbl()->static_social_shared_items_tbl())
        items_.push_back(Make<SocialSharedItemInfo>(row.get()));
    int index = 0;
    const auto read = [&](RecordFields& fields) {
        // The index advances for each row, even without an item for it. With four items, a fifth
        // stored row finds null and is ignored. Items beyond the last stored row keep the count
        // they were built with.
        if (SocialSharedItemInfo* item = social_shared_item_for_index(index++)) fields.Int(item->share_count);
    };
    RecordFields::ReadRows(Stored(), read, kRowsByBar);
}

void SocialSharedItemList::Tick(float dt) {
    // Both pauses stop at 0 instead of running below it: with 0.2 s left and a step of 0.5 s the
    // result is 0, which is when the IsShow methods allow asking again.
    for (float* pause : {&fail_pause_, &time_level_pause_}) *pause = std::max(*pause - dt, 0.f);
}

// Writes one count per item in the order of the list. Load() relies on the same order, the same
// single field and the same row format.
void SocialSharedItemList::SaveSocialSharedItemsInfo() {
    Store(RecordFields::WriteRows(
        items_, [](RecordFields& fields, auto& item) { fields.Int(item->share_count); }, kRowsByBar));
}

void SocialSharedItemList::ClearSocialSharedItemsInfos() {
    for (const auto& item : items_) item->share_count = 0;
    SaveSocialSharedItemsInfo();
}

// Returns null outside 0 to size - 1. Load() needs this for surplus rows. Forget() drops the
// list's references, so don't keep the pointer beyond that.
SocialSharedItemInfo* SocialSharedItemList::social_shared_item_for_index(int index) const {
    return index >= 0 && index < social_shared_items_size() ? items_[index].get() : nullptr;
}

SocialSharedItemInfo* SocialSharedItemList::social_shared_item(int id) const {
    for (const auto& item : items_)
        if (item->static_social_shared_item()->id() == id) return item.get();
    return nullptr;
}

// The first item that fits wins, so the table's order decides if several fit the same data.
SocialSharedItemInfo* SocialSharedItemList::GetSocialSharedItemWithType(int data_type, int data_id) const {
    for (const auto& item : items_)
        if (item->Fits(data_type, data_id)) return item.get();
    return nullptr;
}

// Appends to `out` without emptying it, and then sorts the whole vector, including what the caller
// had put there. An id listed twice still adds its item once, because the loop runs over the
// items.
void SocialSharedItemList::GetSortSocialSharedItemsInfos(std::vector<SocialSharedItemInfo*>& out,
                                                         const std::vector<int>& ids) const {
    for (const auto& item : items_)
        if (Utils::ExistVectorElement(ids, item->static_social_shared_item()->id()))
            out.push_back(item.get());
    // The comparison is true when a pair stands in the wrong order: counts 3 and 1 are swapped, 1
    // and 3 or equal counts are not.
    Utils::SortVector(out, [](int, const auto* earlier, const auto* later) {
        return earlier->share_count > later->share_count;
    });
}

// --- Sharing

SocialSharedItemInfo* SocialSharedItemList::ShareSocialItemWithType(int data_type, int data_id, int channel,
                                                                    Done done) const {
    SocialSharedItemInfo* item = GetSocialSharedItemWithType(data_type, data_id);
    if (!item) return nullptr;
    // Calling an empty std::function throws, so a missing callback is replaced by one that does
    // nothing. The code below can then call it without a check.
    if (!done) done = [](bool) {};
    // In the free economy the share counts as done at once: no network is contacted and no tap is
    // reported.
    if (User().is_economy_free_) {
        done(true);
        return item;
    }
    CollectSocialShareBtnFeature(true, data_type, data_id);
    if (channel == kShareToFacebook)
        ShareToFacebook(*item, data_id, done);
    else
        ShareInChina(*item, channel, done);
    return item;
}

// Pays only the gems of the item's reward. It doesn't look at whether a share took place, so call
// it after a share has succeeded. If the reward list has nothing for the id, nothing is paid and
// `paid` doesn't run.
void SocialSharedItemList::GetShareSocialItemReward(int data_type, int data_id,
                                                    const std::function<void(int)>& paid) const {
    const SocialSharedItemInfo* item = GetSocialSharedItemWithType(data_type, data_id);
    const int id = item ? item->static_social_shared_item()->reward_id() : 0;
    const RewardInfo* reward = PlayerLists::GetRewardList()->reward(id);
    if (!reward) return;
    Economy().PayReward({.goods = Goods().AddGems(reward->GetRewardGem()),
                         .sources = RewardSource::kShare,
                         .way = Payout::Silent});
    if (paid) paid(id);
}

bool SocialSharedItemList::IsOpenChinaShare() {
    return User().is_enable_share_to_wechat_ || User().is_enable_share_to_weibo_;
}

void SocialSharedItemList::MarkTimeLevel(bool in_the_last_seconds) {
    // The first mark stays: if the objective was reached early, a later call in the last seconds
    // can't turn it into kLate.
    if (time_level_ == Reached::kNotYet) time_level_ = in_the_last_seconds ? Reached::kLate : Reached::kEarly;
}

bool SocialSharedItemList::TakeTimeLevelMarks() {
    // Reading resets the mark in either case, so a second call returns false until the level is
    // marked again.
    return std::exchange(time_level_, Reached::kNotYet) == Reached::kLate;
}

// --- Today's shares

bool SocialSharedItemList::IsCurDayOpenShareForCoin() { return WasSharedToday(kCoins); }
bool SocialSharedItemList::IsCurDayOpenShareForGift() { return WasSharedToday(kGift); }
bool SocialSharedItemList::IsCurDayOpenShareForEnergy() { return WasSharedToday(kEnergy); }
bool SocialSharedItemList::IsCurDayOpenShareForDoubleCoin() { return WasSharedToday(kDoubleCoins); }
bool SocialSharedItemList::IsCurDayOpenShareForActivityEnergy() { return WasSharedToday(kActivityEnergy); }

int SocialSharedItemList::GetFeatureCNShare(int reward_kind) {
    return SharesToday(FeatureId::kStreakShare,
                       {{ParamId::kShareResult, 0}, {ParamId::kShareScene, reward_kind}});
}

// --- Reports

void SocialSharedItemList::CollectSocialShareBtnFeature(bool shares, int data_type, int data_id) {
    // The engine's choice is the reverse of the flag: 0 means the player shares, 1 means not.
    Growth().Report(FeatureId::kShareButton, {{ParamId::kShareChoice, shares ? 0 : 1},
                                              {ParamId::kShareDataKind, data_type},
                                              {ParamId::kShareValue, data_id}});
}

void SocialSharedItemList::CollectSocialContentFeature(bool shared, const std::string& message, int data_type,
                                                       int data_id) {
    constexpr int kShared = 0, kFailed = 2, kCancelled = 3;
    // Success is decided by the flag alone. The message matters only after a failure, where
    // exactly "Cancelled" gives 3 and other text gives 2.
    const int result = shared ? kShared : message == "Cancelled" ? kCancelled : kFailed;
    Growth().Report(FeatureId::kShareContent, {{ParamId::kSocialResult, result},
                                               {ParamId::kShareDataKind, data_type},
                                               {ParamId::kShareValue, data_id}});
}

// WasSharedToday() searches for these reports by target, scene and outcome. Targets from 6 up are
// sent as -1, while 5, Weibo, stays 5.
void SocialSharedItemList::CollectFeatureShareResult(ESharedHandleType target, int reward_kind, int result,
                                                     int detail, bool by_player) {
    Growth().Report(FeatureId::kShareResult, {{ParamId::kOpenedBy, by_player ? 0 : 1},
                                              {ParamId::kShareTarget, GetSharedHandleParamIndex(target)},
                                              {ParamId::kShareResult, result},
                                              {ParamId::kShareScene, reward_kind},
                                              {ParamId::kShareOutcome, detail}});
}

void SocialSharedItemList::CollectFeatureStreakShare(ESharedHandleType target, int reward_kind) {
    Growth().Report(FeatureId::kStreakShare, {{ParamId::kShareTarget, GetSharedHandleParamIndex(target)},
                                              {ParamId::kShareScene, reward_kind}});
}
