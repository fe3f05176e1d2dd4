#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"

#include <algorithm>

#include "Core/Built.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/FeatureIds.h"
#include "Core/Names/ParamIds.h"
#include "Core/Names/RecordIds.h"
#include "Core/Names/StrategyIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Growth/FeatureList.h"
#include "Implementary/Data/Dynamic/Growth/StrategyList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityCalendar.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/User/StoredFields.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/TimeLeft.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Random.h"

REGISTER_BUILT(LevelsEndlessList)

namespace {

constexpr int kEndlessFeatureKind = 2;
constexpr EConstantID kGifts[] = {ConstantId::kEndlessGiftReward1, ConstantId::kEndlessGiftReward2,
                                  ConstantId::kEndlessGiftReward3};
constexpr int kGiftSlots = std::size(kGifts);

std::string Now() { return Utils::getSystemTimeFormatForDay(0); }

}  // namespace

void LevelsEndlessList::Initialize() {
    Clear();
    TakeRows(false);
    ReadLevelsEndless();
    if (life_start_date_.empty()) life_start_date_ = Now();
    MendOffer();
    CheckLifeDateOut();
}

void LevelsEndlessList::Clear() {
    EndlessRotation::Clear();
    level_progress_ = 1;
    score_progress_ = gift_progress_ = gift_reward_slot_ = gift_get_times_ = 0;
    alive_ = gift_full_ = false;
    life_start_date_.clear();
    ResetCurPlayLevelsEndless();
    ResetPreData();
    ResetFuntion();
}

void LevelsEndlessList::Fields(RecordFields& fields) {
    int is_full = gift_full_;  // unlike other flags, 1 when set
    fields.Flag(alive_)
        .Int(level_progress_)
        .Int(score_progress_)
        .Int(gift_progress_)
        .Int(chapter_id_)
        .Int(level_id_);
    fields.Int(is_full).Int(gift_reward_slot_).Text(life_start_date_).Int(gift_get_times_).Int(level_index_);
    gift_full_ = is_full != 0;
    if (gift_reward_slot_ < 0 || gift_reward_slot_ >= kGiftSlots) gift_reward_slot_ = 0;
}

void LevelsEndlessList::ReadLevelsEndless() {
    ReadFields(RecordId::kLevelsEndless, [this](RecordFields& fields) { Fields(fields); });
}

void LevelsEndlessList::SaveLevelsEndless() {
    if (!rows_.empty())
        StoreFields(RecordId::kLevelsEndless, [this](RecordFields& fields) { Fields(fields); });
}

// --- Life

bool LevelsEndlessList::ExistLevelsEndlessStrategy(bool log) {
    return Strategies().CheckStrategyTagActive(StrategyId::kEndlessLevels, log);
}

StrategyTag* LevelsEndlessList::GetLevelsEndlessStrategyTag() {
    return Strategies().CheckStrategyTag(StrategyId::kEndlessLevels, false);
}

bool LevelsEndlessList::StartLife() {
    if (std::exchange(alive_, true)) return false;
    SaveLevelsEndless();
    return true;
}

void LevelsEndlessList::EndLife() {
    if (std::exchange(alive_, false)) SaveLevelsEndless();
}

// --- The chapter's time

int LevelsEndlessList::GetLifeLeftSecs() {
    return ConstantValue(ConstantId::kEndlessHours) * ActivityCalendar::kHour;
}

int LevelsEndlessList::life_seconds_left() const {
    return static_cast<int>(Utils::SecondsLeft(life_start_date_, GetLifeLeftSecs()));
}

bool LevelsEndlessList::CheckLifeDateOut() {
    if (rows_.empty() || GetLifeLeftSecs() <= 0) return false;
    if (Utils::BeginAnewIfAhead(life_start_date_)) SaveLevelsEndless();
    if (life_seconds_left() > 0) return true;
    if (!IsCurPlayLevelsEndless()) ExChangeChapter();
    return false;
}

std::string LevelsEndlessList::GetCurLeftTimeStr() const {
    return Texts().time_str(static_cast<float>(life_seconds_left()), false);
}

float LevelsEndlessList::GetActivityTimeUpdateDelta() const {
    return Utils::SecondsUntilTextChanges(life_seconds_left());
}

const LevelsEndless* LevelsEndlessList::GetNextEndlessInfoWithChapter() const {
    bool is_past_own = false;
    for (const LevelsEndless* row : rows_) {
        if (row->chapter_id() == chapter_id_)
            is_past_own = true;
        else if (is_past_own)
            return row;
    }
    return rows_.empty() ? nullptr : rows_.front().get();
}

void LevelsEndlessList::ExChangeChapter() {
    Offer(GetNextEndlessInfoWithChapter());
    ResetCurPlayLevelsEndless();
    life_start_date_ = Now();
    SaveLevelsEndless();
    Run(Callback(change_callback_));  // a copy, since the menu replaces change_callback_ while it runs
}

// --- A play

LevelInfo* LevelsEndlessList::StartCurLevel() {
    LevelInfo* level = GetCurLevelInfo();
    playing_level_id_ = level ? GetCurLevelId() : -1;
    ResetLevelsProgress();
    return level;
}

int LevelsEndlessList::GetCurLevelId() const {
    const LevelsEndless* row = GetEndlessLevelInfo();
    return row ? row->id() : -1;
}

std::string LevelsEndlessList::GetLevelEndlessTitle() const {
    return Texts().sign_str(TextId::kLevelNumber, level_progress_);
}

void LevelsEndlessList::RefreshEndlessData() {
    const int step = ConstantValue(ConstantId::kEndlessStepScore);
    if (const LevelsEndless* row = GetEndlessLevelInfo()) score_progress_ += row->level_score();
    if (score_progress_ >= step) {
        pre_score_progress_ = step;
        pre_gift_progress_ = gift_progress_++;
        score_progress_ = 0;  // the points beyond the step are dropped
    }
    if (gift_progress_ >= ConstantValue(ConstantId::kEndlessGiftSteps)) {
        gift_full_ = true;
        pre_score_progress_ = step;
    }
    SaveLevelsEndless();
}

// --- The gift

float LevelsEndlessList::GetGiftProgress(int steps) const {
    const int ring = std::max(ConstantValue(ConstantId::kEndlessGiftSteps), 1);
    return static_cast<float>(steps == -1 ? gift_progress_ : steps) * 100 / static_cast<float>(ring);
}

int LevelsEndlessList::GetGiftRewardId() const { return ConstantValue(kGifts[gift_reward_slot_]); }

RewardInfo* LevelsEndlessList::CollectGift() {
    RewardInfo* gift = gift_full_ ? PlayerLists::GetRewardList()->reward(GetGiftRewardId()) : nullptr;
    if (!gift) return nullptr;
    gift_full_ = false;
    gift_progress_ = 0;
    ++gift_get_times_;
    gift_reward_slot_ = Random::Get().Int(0, kGiftSlots - 1);
    ResetPreData();
    SaveLevelsEndless();
    Growth().Report(FeatureId::kEndlessProgress, {{ParamId::kEndlessGifts, gift_get_times_}});
    return gift;
}

void LevelsEndlessList::HandleFeaturEndlessPop(bool by_itself) {
    Growth().Report(FeatureId::kFeaturePop,
                    {{ParamId::kFeatureKind, kEndlessFeatureKind}, {ParamId::kOpenedBy, by_itself}});
}
