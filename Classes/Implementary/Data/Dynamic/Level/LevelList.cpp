/*
 * Builds the levels from the static table, lays the stored states over them and answers questions
 * about progress, sharing, difficulty and offers. Initialize() makes the list usable: it fills
 * levels_, reads both records, repairs the result and saves again where a step changed something.
 * The queries then walk levels_, which is ordered by ID, or ask the chapter list. The streaks and
 * levels_flow, inherited from LevelsHistory, are shared state: the plays move them,
 * UpdateUserLevelsFlow() keeps the score within its limits, and the sharing checks read the
 * streaks.
 */
#include "Implementary/Data/Dynamic/Level/LevelList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/ParamIds.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/BaseFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/UpgradeTarget.h"
#include "Implementary/Data/Dynamic/System/Social/SocialSharedItemList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Core/StaticBaseFoodTbl.h"
#include "Implementary/Data/Static/Level/StaticLevelTbl.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Platform/ChannelInterface.h"

REGISTER_BUILT(LevelList)

namespace {

constexpr EGameEconomyId kExtraLevelChance = 13005;
constexpr EStringId kExtraLevelChanceCost = 30301;

// PC builds offer no sharing.
bool MayShare() {
    const ChannelInterface& channel = *ChannelInterface::SharedChannelInterface();
    return !channel.IsGooglePCChannel() && !channel.IsWin32GooglePlayChannel();
}

}  // namespace

// Works once, until Clear() takes the flag back. The order matters: records can only be laid over
// levels that exist, and the repairs need the states that were read.
void LevelList::Initialize() {
    if (is_initialized_) return;
    Clear();
    for (const auto& [id, row] : StaticLevelTbl::SharedStaticLevelTbl()->static_levels())
        levels_.emplace_hint(levels_.end(), id, Make<LevelInfo>(row.get()));
    ReadLevelsInfo();
    ReadLevelsGlobalInfo();
    CorrectLevelsInfo();
    ChapterList& chapters = *PlayerLists::GetChapterList();
    const bool opened = chapters.InitialChapterLevelsOpen();
    const UserInfo& player = *UserInfo::SharedUserInfo();
    if (player.is_business_levels_) chapters.InitialChapterMainLevelsOpenForBusiness();
    // After an update the score, the streaks and the difficulty degrees start afresh. Both resets
    // save, so they also store what the chapters opened above; only without an update does
    // `opened` need a save of its own.
    if (player.is_version_updated_) {
        ResetLevelsFlow(true);
        ResetLevelsDifficultyDegree();
    } else if (opened) {
        SaveLeveslInfo();
    }
    checkLevelKeyStatus();
    is_initialized_ = true;
}

void LevelList::Clear() {
    levels_.clear();
    used_prop_ids_.clear();
    other_prefer_.clear();
    enter_time_.clear();
    const int flow = levels_flow;  // Clear keeps the levels flow
    // Replaces only the base part of this object: the streaks, the counts and the level entered
    // last go back to their defaults, last_grade to -1, while levels_flow gets its old value back.
    static_cast<LevelsHistory&>(*this) = {.levels_flow = flow};
    cur_map_id = last_broken_condition = enter_num = play_minutes = 0;
    // The selected level came from levels_, which has just been emptied, so the pointer must not
    // outlive it.
    cur_select_level_ = nullptr;
    is_initialized_ = false;
}

void LevelList::Reset() {
    for (const auto& [id, level] : levels_) level->Reset();
    win_streak = fail_streak = quit_streak = 0;
}

// --- Levels

LevelInfo* LevelList::level(int id) const {
    const auto at = levels_.find(id);
    return at == levels_.end() ? nullptr : at->second.get();
}

// `level_id` is the number within the chapter, not the ID that keys levels_. 0 stands for no
// level, which is why GetLastLevel() gives null before the first play.
LevelInfo* LevelList::level(int chapter, int level_id) const {
    const ChapterInfo* info = PlayerLists::GetChapterList()->chapter(chapter);
    return info && level_id != 0 ? info->GetLevelForID(level_id) : nullptr;
}

ChapterInfo* LevelList::GetLastChapter() const {
    return PlayerLists::GetChapterList()->chapter(last_chapter_id);
}

GrowthValues LevelList::LastLevelValues() const {
    const LevelInfo* level = GetLastLevel();
    return {{ParamId::kChapter, last_chapter_id},
            {ParamId::kLevel, last_level_id},
            {ParamId::kGrade, GetLastLevelGrade2FeatureParamIndex()},
            {ParamId::kLevelRow, level ? level->id() : 0}};
}

LevelInfo* LevelList::GetCurProgressLevel() const {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCurProgressChapter();
    return chapter ? chapter->GetProgressLevel() : nullptr;
}

namespace {

// A level whose row merely names a main chapter isn't enough: the chapter must list it too, or its
// index is negative and it is left out.
bool IsOnTheWay(const LevelInfo& level) {
    const ChapterInfo* chapter = level.GetChapterInfo();
    return chapter && chapter->IsMainLineChapter() && !chapter->IsComingSoon() &&
           chapter->GetLevelIndex(level.static_level()->id()) >= 0;
}

}  // namespace

// With main levels 3, 7 and 12, `up_to` 10 gives 7. `up_to` 2 is below them all, so the first
// level, 3, stands in; 0 or less gives null instead.
LevelInfo* LevelList::LastMainLevel(int up_to) const {
    LevelInfo *first = nullptr, *last = nullptr;
    for (const auto& [id, level] : levels_) {
        if (!IsOnTheWay(*level)) continue;
        if (!first || id < first->static_level()->id()) first = level.get();
        if (id <= up_to && (!last || id > last->static_level()->id())) last = level.get();
    }
    return last || up_to <= 0 ? last : first;
}

// The IDs have gaps, so the number is counted, not derived from the ID: with main levels 3, 7 and
// 12, `up_to` 7 gives 2.
int LevelList::MainLevelNumber(int up_to) const {
    return static_cast<int>(std::ranges::count_if(
        levels_, [up_to](const auto& entry) { return entry.first <= up_to && IsOnTheWay(*entry.second); }));
}

LevelInfo* LevelList::GetCurMaxProgressLevel() const {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCurProgressChapter();
    return chapter ? chapter->GetUnProgressMaxProLevel() : nullptr;
}

int LevelList::GetLevelsTotalStars() const {
    int stars = 0;
    // A negative progress must not take stars away from other levels: 3, -1 and 2 make 5, not 4.
    for (const auto& [id, level] : levels_) stars += std::max(level->progress, 0);
    return stars;
}

int LevelList::GetAllLevelsLeftKeys() const {
    return static_cast<int>(std::count_if(levels_.begin(), levels_.end(),
                                          [](const auto& entry) { return entry.second->HasKey(); }));
}

// The argument is compared with the chapter ID in each level's table row; the player's state plays
// no part.
int LevelList::GetMiniGameLevelTotalNumBySubType(int chapter) const {
    return static_cast<int>(std::count_if(levels_.begin(), levels_.end(), [chapter](const auto& entry) {
        return entry.second->static_level()->chapter_id() == chapter;
    }));
}

// --- Sharing

bool LevelList::IsContinuousFailedShare() const {
    return MayShare() && fail_streak >= 2 && ChannelInterface::SharedChannelInterface()->IsChinaChannel() &&
           SocialShares().IsShowFailShare();
}

// The two streaks can differ, so both are tested: mainline_win_streak passes over hard levels and
// those off the main line, while win_streak takes hard levels in.
bool LevelList::IsOpenStreakSuccessShare() const {
    return MayShare() && win_streak >= 2 && mainline_win_streak >= 5;
}

bool LevelList::IsContinuousSuccessShare() const {
    return MayShare() && win_streak >= 2 && (mainline_win_streak == 5 || mainline_win_streak % 10 == 0);
}

bool LevelList::IsSuccessTimeLevelShare() const {
    if (!MayShare()) return false;
    SocialSharedItemList& shares = SocialShares();
    // Taken before the other conditions are looked at, as a failed condition further left in the
    // && chain would skip the call.
    const bool in_the_last_seconds = shares.TakeTimeLevelMarks();
    const LevelInfo* level = RuntimeInfo::SharedGameLevel()->level_info();
    return in_the_last_seconds && level && level->IsLimitDuration(level->progress) &&
           ChannelInterface::SharedChannelInterface()->IsChinaChannel() && shares.IsShowTimeLevelShare();
}

// --- The levels flow

int LevelList::GetUserLevelsFlowMax() { return ConstantValue(ConstantId::kFlowMax); }
int LevelList::GetUserLevelsFlowMin() { return ConstantValue(ConstantId::kFlowMin); }

// Moves the score by the level's table value for this grade and kind. Does nothing until the
// second chapter is open. `level` must not be null. Callers that save the history themselves pass
// false for `save`.
void LevelList::UpdateUserLevelsFlow(const LevelInfo* level, int grade, EUserLevelsFlowType kind, bool save) {
    if (!PlayerLists::GetChapterList()->Is2ndChapterOpen()) return;
    // A streak kind weighs as much as the streak is long, so the streak must be brought up to date
    // before the call. With fail_streak 3 and a table value of -2 the score falls by 6; a single
    // failure would use the factor 1.
    const int times = kind == kFlowPassStreak   ? win_streak
                      : kind == kFlowFailStreak ? fail_streak
                      : kind == kFlowQuitStreak ? quit_streak
                                                : 1;
    levels_flow += level->static_level()->levels_flow_param(grade, kind) * times;
    // Stops at the limits rather than running past them, so that the first step back is felt at
    // once: with a maximum of 10, a score of 8 plus 6 becomes 10, not 14.
    if (levels_flow > GetUserLevelsFlowMax())
        levels_flow = GetUserLevelsFlowMax();
    else
        levels_flow = std::max(levels_flow, GetUserLevelsFlowMin());
    UserInfo::SharedUserInfo()->WriteDevLogInfo("LevelList::UpdateUserLevelsFlow",
                                                std::to_string(levels_flow));
    if (save) SaveLevelsGlobalInfo();
}

// The three streaks go with the score because they multiply its later steps. pass_num and
// mainline_win_streak carry on.
void LevelList::ResetLevelsFlow(bool save) {
    levels_flow = win_streak = fail_streak = quit_streak = 0;
    if (save) SaveLevelsGlobalInfo();
}

void LevelList::ResetLevelsDifficultyDegree() {
    for (const auto& [id, level] : levels_) level->ResetCurGradeDifficultyDegree();
    SaveLeveslInfo();
}

bool LevelList::NeedMinDifficulty() {
    UserInfo& player = *UserInfo::SharedUserInfo();
    return !player.IsCloseLevelsKFlow() && player.IsMarkPredictionChurn();
}

// --- Offers after a play

GameItemEntry LevelList::GetRecommendObj() const {
    enum { kFoodFailed = 3, kSubmitError = 8 };
    // Only these two mistakes lead to a booster: 8 to prop 14 and 3 to prop 4. With 0 the level's
    // own wish decides.
    const int prop = last_broken_condition == kSubmitError  ? 14
                     : last_broken_condition == kFoodFailed ? 4
                                                            : 0;
    if (prop != 0) {
        const FunctionPropInfo* booster = PlayerLists::GetFunctionPropList()->function_prop_info_for_id(prop);
        // A booster that is unknown or not active falls through to the level's wish. If no level
        // has been entered yet, the entry returned is empty.
        if (booster && booster->CheckActive()) return {GameItemEntry::kProp, prop};
    }
    const LevelInfo* level = GetLastLevel();
    return level ? level->GetWishLevelupObj(last_grade) : GameItemEntry{};
}

bool LevelList::CheckAdGiftGot() {
    // A gift once seen sticks: later checks can't take it back, only GetAdGiftReward() or
    // DiscardAdGiftReward() can.
    ad_gift_ |= UserInfo::SharedUserInfo()->CheckFreeGiftVideo(false);
    return ad_gift_;
}

void LevelList::DiscardAdGiftReward() {
    UserInfo::SharedUserInfo()->HandleFreeGiftVideo();
    ad_gift_ = false;
}

// 0 also comes back when the economy table has no such price, so it doesn't prove that the chance
// is free.
int LevelList::GetExtraLevelChanceCost() {
    const EconomyInfo* price = Wallet().GetEconomyInfo(kExtraLevelChance);
    return price ? price->GetConsume(kWealthGem) : 0;
}

std::string LevelList::GetExtraLevelChanceCostStr() {
    return GameStringTbl::SharedGameStringTbl()->sign_str(kExtraLevelChanceCost, GetExtraLevelChanceCost());
}

// --- Other preferences

int LevelList::GetLevelCurOtherPreferID(int level) const {
    const auto at = other_prefer_.find(level);
    return at == other_prefer_.end() ? 0 : at->second;
}

// Keeps an item that the level already has and returns false then; ChangeLevelCurOtherPrefer() is
// the one that replaces it.
bool LevelList::AddLevelCurOtherPrefer(int level, int shop_item) {
    return other_prefer_.try_emplace(level, shop_item).second;
}

bool LevelList::ChangeLevelCurOtherPrefer(int level, int shop_item) {
    const auto at = other_prefer_.find(level);
    if (at == other_prefer_.end()) return false;
    at->second = shop_item;
    return true;
}

// An item the shop list doesn't know is neither fulfilled here nor missing in
// HasLevelCurOtherUnfulfilPrefer(), so one result can't be had by negating the other.
bool LevelList::CheckLevelOtherPreferItemFulfil(int shop_item) {
    const ShopItemInfo* item = ShopItems().shopitem_info(shop_item);
    return item && IsReached(*item);
}

bool LevelList::CheckLevelCurOtherBasefoodPrefer(int level, const BaseFoodInfo* food) const {
    const int item = GetLevelCurOtherPreferID(level);
    // The test for 0 comes first, so that a level without a preference matches no food and `food`
    // isn't looked at.
    return item != 0 && food->static_basefood()->shop_item_index(item) != -1;
}

bool LevelList::HasLevelCurOtherUnfulfilPrefer(int level) const {
    const ShopItemInfo* item = ShopItems().shopitem_info(GetLevelCurOtherPreferID(level));
    return item && IsMissing(*item);
}
