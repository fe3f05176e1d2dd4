// The photo of a chapter: a picture cut into chips, which passed levels win one by one. It pays rewards once
// the party that it belongs to has ended.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Static/Level/StaticChapter.h"

class ActivityInfo;
class ChapterInfo;
class LevelInfo;
class RecordFields;
class RewardInfo;
class StaticRes;

class ChapterPhoto {
public:
    enum EChip { kChipLocked, kChipWon, kChipShown };  // a won chip waits until the album shows it

    void InitialChapterPhotoChips();    // creates the chips, all locked, if there are none; doesn't save
    void ClearChapterPhoto();           // doesn't save
    void Fields(RecordFields& fields);  // reads or writes the photo's record

    // --- Chips, from 0
    bool HasChapterPhoto() const { return row_->photo_res_id() != 0; }
    int GetPhotoChipsNum() const { return static_cast<int>(chips_.size()); }
    bool HasPhotoChip(int chip) const { return chip >= 0 && chip < GetPhotoChipsNum(); }
    int GetPhotoChipState(int chip) const { return HasPhotoChip(chip) ? chips_[chip] : kChipLocked; }
    bool IsPhotoChipLock(int chip) const { return HasPhotoChip(chip) && chips_[chip] == kChipLocked; }
    bool IsPhotoChipNewUnlock(int chip) const { return GetPhotoChipState(chip) == kChipWon; }
    bool IsPhotoChipUnlock(int chip) const { return GetPhotoChipState(chip) == kChipShown; }
    bool HasNewUnlockChip() const { return Count(kChipWon) > 0; }
    bool HasUnlockChip() const { return GetPhotoUnlockChipsNum() > 0; }
    bool HasUnlockPhotoChip() const { return Count(kChipShown) > 0; }
    bool HasPhotoNewUnlockLastChip() const { return Count(kChipLocked) == 0 && HasNewUnlockChip(); }
    int GetPhotoUnlockChipsNum() const { return Count(kChipWon) + Count(kChipShown); }
    int GetChapterPhotoCurProgressIndex() const { return GetPhotoUnlockChipsNum(); }
    int GetChapterPhotoUnlockChipCount() const { return GetPhotoUnlockChipsNum(); }
    std::string GetChapterPhotoProgressStr() const;
    bool CheckChapterPhotoTotalUnlock();  // finds out whether the photo is complete, and remembers it
    bool is_photo_complete() const { return is_complete_; }

    // --- Winning and showing chips
    LevelInfo* GetPhotoChipsNumLevel() const;  // the level that wins the next chip
    int GetNextUnlockPhotoChipIndex() const;   // a random locked chip; -1: none is locked
    bool UnlockNextPhotoChip();
    bool UnlockPhotoChipComplete(int chip, bool save);
    bool UnlockPhotoChipsComplete(bool force);
    void set_photo_info_state(int chip);  // for developers, like ForceUnlockAllPhotoChips; neither saves
    void ForceUnlockAllPhotoChips();

    // --- Pictures
    const StaticRes* GetChapterPhotoRes() const;
    const StaticRes* GetChapterPhotoIcon() const;
    const StaticRes* GetChapterPhotoStencil() const;  // outlines of the chips; null for unusual grids
    std::string GetChapterPhotoDynamicIconPath() const;
    bool HasChapterPhotoDynamicIconPath() const;

    // --- The party. Reward i needs as many chips as the chapter's groups 0 to i have levels.
    ActivityInfo* GetChapterPhotoParty() const;
    int GetChapterPhotoCurGroupIndex() const;
    bool IsChapterPhotoPartyFrozen() const;  // the party begins within 20 days
    int GetChapterPhotoPartyFrozenDays() const;
    std::string GetChapterPhotoPartyFrozenTimeStr() const;
    bool HasCurRewardForChapterPhoto() const;
    RewardInfo* GetChapterPhotoCurRewardInfo() const;
    bool CanGetChapterPhotoCurReward() const;
    bool GetChapterPhotoCurReward();  // marks the reward as taken; the caller pays it
    std::string GetChapterPhotoClipsNumStrForCurReward() const;
    void SynchChapterPhotoCurRewardInfo(int index);

protected:
    explicit ChapterPhoto(const StaticChapter* row) : row_(row) { InitialChapterPhotoChips(); }

private:
    int Count(EChip state) const;
    const ChapterInfo* Chapter() const;
    int64_t SecondsToParty() const;
    static void Save();

    const StaticChapter* row_;
    std::vector<int> chips_;
    bool is_complete_ = false;
    int reward_index_ = 0;  // of the next reward
};
