/*
 * Keeps one state for each chip of a chapter's photo, along with whether the picture is complete
 * and which reward is next. UnlockNextPhotoChip turns a random locked chip into a won one, and the
 * two Complete functions turn won chips into shown ones. Won and shown chips both count towards
 * rewards, but only shown ones complete the picture. is_complete_ is a remembered answer, so it
 * has to be found again after chips change. Rewards are taken in order through reward_index_, and
 * there are none without a big party.
 */
#include "Implementary/Data/Dynamic/Level/ChapterPhoto.h"

#include <algorithm>

#include "Core/Names/TextIds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Assets/StaticResTbl.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Shared/Tools/RecordFields.h"
#include "Shared/Tools/UtilsNumber.h"
#include "engine/base/Files.h"
#include "engine/base/Random.h"

namespace {

constexpr int kBigParty = 15;  // levels
constexpr int64_t kDay = 86400, kFrozen = 20 * kDay;

}  // namespace

// The constructor calls this so that Fields has chips to copy a record into. Chips that exist
// already keep their states.
void ChapterPhoto::InitialChapterPhotoChips() {
    if (HasChapterPhoto() && chips_.empty())
        chips_.resize(static_cast<size_t>(row_->GetPhotoChipsNum()), kChipLocked);
}

void ChapterPhoto::ClearChapterPhoto() {
    chips_.clear();
    is_complete_ = false;
}

// The grid may have grown or shrunk since the text was written. The reward's index is always the text's last
// field, after the chips.
void ChapterPhoto::Fields(RecordFields& fields) {
    if (!fields.IsReading()) {
        for (const int chip : chips_) fields.AddInt(chip);
        fields.AddInt(reward_index_);
        return;
    }
    // The record holds no count of chips, so it's read to its end before the last field can be
    // told from the chips.
    std::vector<int> stored;
    while (fields.HasMore()) stored.push_back(fields.NextInt());
    if (!stored.empty()) {
        // The smaller of both counts keeps the copy within the grid. With a record of 2 2 1 0 and
        // five chips, three states are copied, the last two chips keep theirs, and the reward's
        // index becomes 0.
        std::copy_n(stored.begin(), std::min(stored.size() - 1, chips_.size()), chips_.begin());
        reward_index_ = stored.back();
    }
    // Completeness isn't part of the record, so it's worked out from the chips just read.
    CheckChapterPhotoTotalUnlock();
}

void ChapterPhoto::Save() { PlayerLists::GetChapterList()->SavePhotoInfo(); }

int ChapterPhoto::Count(EChip state) const {
    return static_cast<int>(std::count(chips_.begin(), chips_.end(), state));
}

std::string ChapterPhoto::GetChapterPhotoProgressStr() const {
    return std::to_string(GetPhotoUnlockChipsNum()) + " / " + std::to_string(GetPhotoChipsNum());
}

bool ChapterPhoto::CheckChapterPhotoTotalUnlock() {
    // A won chip that hasn't been shown keeps the photo incomplete: of 40 chips, 39 shown and one
    // won give false.
    return is_complete_ = HasChapterPhoto() && Count(kChipShown) == GetPhotoChipsNum();
}

// --- Winning and showing chips

const ChapterInfo* ChapterPhoto::Chapter() const { return static_cast<const ChapterInfo*>(this); }

LevelInfo* ChapterPhoto::GetPhotoChipsNumLevel() const {
    // Levels win chips in their own order, so the number of chips won so far is also the index of
    // the level that wins the next one.
    return HasChapterPhoto() && !is_complete_ ? Chapter()->GetLevel(GetPhotoUnlockChipsNum()) : nullptr;
}

int ChapterPhoto::GetNextUnlockPhotoChipIndex() const {
    const int locked = Count(kChipLocked);
    if (locked == 0) return -1;
    // Draws which of the locked chips to take, not which chip. With states 0 2 0 0 and a draw of
    // 1, chip 0 lowers `left` to 0, chip 1 is passed over, and chip 2 is returned. The loop needs
    // no bound because the draw is below the number of locked chips.
    int left = Random::Get().Int(0, locked - 1);
    for (int chip = 0;; ++chip)
        if (chips_[chip] == kChipLocked && left-- == 0) return chip;
}

bool ChapterPhoto::UnlockNextPhotoChip() {
    const int chip = is_complete_ ? -1 : GetNextUnlockPhotoChipIndex();
    if (chip < 0) return false;
    chips_[chip] = kChipWon;
    // Saved at once, so that the won chip isn't lost if the game ends before it is shown.
    Save();
    return true;
}

bool ChapterPhoto::UnlockPhotoChipComplete(int chip, bool save) {
    // A chip outside the grid reads as locked, so this test also guards the index below.
    if (is_complete_ || !IsPhotoChipNewUnlock(chip)) return false;
    chips_[chip] = kChipShown;
    // Without `save`, is_complete_ stays as it was and nothing is written. A caller that shows
    // several chips in a row has to finish with a call that saves, or with
    // UnlockPhotoChipsComplete.
    if (save) {
        CheckChapterPhotoTotalUnlock();
        Save();
    }
    return true;
}

bool ChapterPhoto::UnlockPhotoChipsComplete(bool force) {
    // With `force`, the work goes on even if no chip is waiting: completeness is then found again
    // and the photo saved, which suits chips that were shown without saving.
    if (!HasChapterPhoto() || is_complete_ || (!HasNewUnlockChip() && !force)) return false;
    std::replace(chips_.begin(), chips_.end(), static_cast<int>(kChipWon), static_cast<int>(kChipShown));
    CheckChapterPhotoTotalUnlock();
    Save();
    return true;
}

void ChapterPhoto::set_photo_info_state(int chip) {
    if (HasPhotoChip(chip)) chips_[chip] = kChipShown;
}

void ChapterPhoto::ForceUnlockAllPhotoChips() {
    if (!HasChapterPhoto()) return;
    std::fill(chips_.begin(), chips_.end(), kChipShown);
    is_complete_ = true;
}

// --- Pictures

const StaticRes* ChapterPhoto::GetChapterPhotoRes() const { return FindRes(row_->photo_res_id()); }
const StaticRes* ChapterPhoto::GetChapterPhotoIcon() const { return FindRes(row_->photo_icon_id()); }

const StaticRes* ChapterPhoto::GetChapterPhotoStencil() const {
    constexpr int kStencil10x4 = 20183, kStencil11x5 = 20211;
    if (row_->photo_size() == Vec2{10, 4}) return FindRes(kStencil10x4);
    return row_->photo_size() == Vec2{11, 5} ? FindRes(kStencil11x5) : nullptr;
}

std::string ChapterPhoto::GetChapterPhotoDynamicIconPath() const {
    // The chapter's id is in the name, so the pictures of different chapters don't overwrite each
    // other.
    return Files::Get().WritablePath() + "ChapterPhoto" + std::to_string(row_->id()) + ".png";
}

bool ChapterPhoto::HasChapterPhotoDynamicIconPath() const {
    return Files::Get().FileExists(GetChapterPhotoDynamicIconPath());
}

// --- The party

ActivityInfo* ChapterPhoto::GetChapterPhotoParty() const {
    ActivityInfo* party = HasChapterPhoto() ? Events().GetChapterParty(Chapter()) : nullptr;
    // A party that isn't big counts as no party, and the null carries on from here: the functions
    // below then report no time to wait and no reward.
    return party && party->IsBigParty(kBigParty) ? party : nullptr;
}

int ChapterPhoto::GetChapterPhotoCurGroupIndex() const {
    // Asks for the group of the level that comes after the chips won, counted from 1. If group 0
    // has five levels, four chips still give group 0, and five chips give group 1.
    return row_->GetOpenLevelsIndex(GetPhotoUnlockChipsNum() + 1);
}

int64_t ChapterPhoto::SecondsToParty() const {
    const ActivityInfo* party = GetChapterPhotoParty();
    // Never negative. Zero means either that there is no party or that its start has come.
    return party ? std::max<int64_t>(party->BigPartyComingSecs(), 0) : 0;
}

bool ChapterPhoto::IsChapterPhotoPartyFrozen() const {
    return SecondsToParty() > 0 && SecondsToParty() < kFrozen;
}

// Rounds down: 2 days and 23 hours give 2, and the last day gives 0.
int ChapterPhoto::GetChapterPhotoPartyFrozenDays() const { return static_cast<int>(SecondsToParty() / kDay); }

std::string ChapterPhoto::GetChapterPhotoPartyFrozenTimeStr() const {
    const auto unit = [](EStringId id) { return GameStringTbl::SharedGameStringTbl()->str(id); };
    // Read once, so that the choice of the form and the numbers in it come from the same moment.
    const int64_t secs = SecondsToParty();
    const auto time = static_cast<float>(secs);
    if (secs == 0) return "0" + unit(TextId::kDaysSign);
    if (secs < 60)
        return Utils::toStringGetTimeMinutesFromMinuteSeconds(time) + unit(TextId::kMinutesSign) +
               Utils::toStringGetTimeSecondsFromMinuteSeconds(time) + unit(TextId::kSecondsSign);
    // Exactly three days, 259200 seconds, already takes the form with days and hours below.
    if (secs < 3 * kDay)
        return Utils::toStringGetTimeHoursFromHourMinute(time) + unit(TextId::kHoursSign) +
               Utils::toStringGetTimeMinutesFromHourMinute(time) + unit(TextId::kMinutesSign);
    return Utils::toStringGetTimeDaysFromDayHour(time) + unit(TextId::kDaysSign) +
           Utils::toStringGetTimeHoursFromDayHour(time) + unit(TextId::kHoursSign);
}

bool ChapterPhoto::HasCurRewardForChapterPhoto() const {
    const ActivityInfo* party = GetChapterPhotoParty();
    return party && !party->IsAlive() && reward_index_ < party->GetObjectiveSize();
}

RewardInfo* ChapterPhoto::GetChapterPhotoCurRewardInfo() const {
    const ActivityInfo* party = GetChapterPhotoParty();
    return party && !party->IsAlive() ? party->GetRewardInfo(reward_index_) : nullptr;
}

bool ChapterPhoto::CanGetChapterPhotoCurReward() const {
    // Reward i is due once the next level lies in a later group than i. The last group has none
    // after it, so its reward relies on the photo being complete.
    return HasCurRewardForChapterPhoto() && (is_complete_ || reward_index_ < GetChapterPhotoCurGroupIndex());
}

bool ChapterPhoto::GetChapterPhotoCurReward() {
    if (!CanGetChapterPhotoCurReward()) return false;
    // Moves on by one reward for each call. The caller has to fetch GetChapterPhotoCurRewardInfo
    // before this, because afterwards it describes the next reward.
    SynchChapterPhotoCurRewardInfo(reward_index_ + 1);
    return true;
}

std::string ChapterPhoto::GetChapterPhotoClipsNumStrForCurReward() const {
    if (!HasCurRewardForChapterPhoto()) return {};
    return std::to_string(GetPhotoUnlockChipsNum()) + "/" +
           std::to_string(row_->GetOpenLevelsAllNum(reward_index_));
}

void ChapterPhoto::SynchChapterPhotoCurRewardInfo(int index) {
    reward_index_ = index;
    Save();
}
