// The part of ActivityInfo that finds a party's levels. A party has a map of its own:
// - a single party plays its first chapter;
// - a branch party also has sub-chapters, which keys won in its levels open, and which each end with a gift;
// - a multiple party plays all chapters side by side.
// Without a map every query returns null, 0 or -1.
#pragma once

#include <string>
#include <vector>

class ActivityInfo;
class ChapterInfo;
class LevelInfo;
class MapInfo;
class RewardInfo;

class PartyChapters {
public:
    using Chapters = std::vector<ChapterInfo*>;

    MapInfo* GetPartyMap() const;
    Chapters GetPartyInfos() const;  // the chapters that the party plays
    int GetPartyTotalLevelsSize() const;
    LevelInfo* GetPartyProgressLevel(const ChapterInfo* chapter) const;
    bool IsCompleteParty() const;
    bool IsNeedUseChapterCurIndexParty() const;
    // Makes the levels of all chapters, or of `only`, playable again.
    void CheckPartyChapterLevelsInfo(bool full_reset, ChapterInfo* only = nullptr);

    // --- Single parties
    ChapterInfo* GetSinglePartyChapter() const { return PartyChapter(0); }
    LevelInfo* GetSinglePartyCurLevel() const;
    ChapterInfo* GetSinglePartyMainLineChapter() const;  // the chapter whose kitchen the party uses
    bool IsMainLineParty() const;

    // --- Branch parties; sub-chapters count from 0
    ChapterInfo* GetBranchPartyMainChapter() const { return PartyChapter(0); }
    LevelInfo* GetBranchPartyMainChapterCurLevel() const { return GetSinglePartyCurLevel(); }
    Chapters GetBranchPartySubChapters() const;
    int GetBranchPartySubChapterNum() const { return static_cast<int>(GetBranchPartySubChapters().size()); }
    ChapterInfo* GetBranchPartySubChapter(int index) const;
    int GetBranchPartySubChapterIndex(const ChapterInfo* chapter) const;
    bool IsBranchPartyMainChapter(const ChapterInfo* chapter) const { return chapter == PartyChapter(0); }
    bool IsBranchPartySubChapter(const ChapterInfo* chapter) const;
    bool IsBranchPartyChapter(const ChapterInfo* chapter) const;
    bool IsBranchPartyAllSubChapterClosed() const;
    ChapterInfo* GetBranchPartyCanPlaySubChapter() const;  // the open sub-chapter with the fewest levels won
    bool HasBranchPartyCanPlaySubChapter() const { return GetBranchPartyCanPlaySubChapter() != nullptr; }
    // A level with a won grade that the player hasn't seen yet, in another sub-chapter than that of `level`.
    LevelInfo* GetBranchPartySubChaptersFinishLevel(const LevelInfo* level) const;
    static LevelInfo* GetBranchPartySubChapterNextLevel(const LevelInfo* level);
    int GetBranchPartySubChaptersLevelsNum() const;
    int GetBranchPartySubChaptersProgressCount() const;
    int GetBranchPartyCurProgressRunningIndex(const ChapterInfo* chapter) const;

    // --- A branch party's bar has a slot for each level and gift of the sub-chapters, which take turns.
    // `closed_as_one`: a closed sub-chapter has a single slot, which shows nothing.
    int GetBrachPartySubChaptersCurProgressNum() const;
    int GetBrachPartySubChapterProgressNum(int index, bool closed_as_one) const;
    int GetBrachPartySubChapterProgressMaxNum(bool closed_as_one) const;
    ChapterInfo* GetBranchPartySubChapterForSubProgressIndex(int slot, bool closed_as_one) const;
    RewardInfo* GetBranchPartySubChapterRewardForSubProgressIndex(int slot, bool closed_as_one) const;
    int GetBranchPartySubChapterLevelIndexForProgressIndex(int slot, bool closed_as_one) const;
    int GetBranchPartySubChapterLevelProgressIndex(const LevelInfo* level, bool closed_as_one) const;

    // --- Keys of branch parties
    bool CanCollectBranchPartyLevelKey(const LevelInfo* level) const;
    void CollectBranchPartyLevelKey(LevelInfo* level);  // the caller saves ActivityList
    bool IsBranchPartySubChapterOpenLimit(const ChapterInfo* chapter) const;
    std::string GetBranchPartySubChapterOpenLimitStr(const ChapterInfo* chapter) const;
    bool CanBranchPartySubChapterOpen() const;
    bool OpenBranchPartySubChpater(ChapterInfo* chapter);  // takes the keys and opens it in one write
    void CheckBranchPartyLevelKeys();  // adds the keys missing for the last sub-chapter if no more can be won

    // --- Gifts of branch parties
    static bool CanGetBranchPartySubChapterGift(const ChapterInfo* chapter);
    bool CanGetBranchPartySubChapterGift() const { return GetBranchPartyGiftSubChapter() != nullptr; }
    ChapterInfo* GetBranchPartyGiftSubChapter() const;
    int GetBranchPartySubChapterGiftGotNum() const;
    bool IsBranchPartySubChapterGiftsAllGot() const;
    bool CheckBranchPartyEnd();

    // --- Multiple parties: positions go through the chapters in turns
    Chapters GetMultiplePartyChapters() const { return MapChapters(); }
    int GetMultiplePartyChapterNum() const { return static_cast<int>(MapChapters().size()); }
    ChapterInfo* GetMultiplePartyChapter(int index) const { return PartyChapter(index); }
    ChapterInfo* GetMultiplePartyCanPlayChapter() const;
    LevelInfo* GetMultiplePartyCurLevel(const LevelInfo* played) const;
    LevelInfo* GetMultiplePartyNextLevel(const LevelInfo* played) const;
    ChapterInfo* GetMultiplePartyChapterForProgressIndex(int position) const;
    int GetMultiplePartyLevelIndexForProgressIndex(int position) const;
    LevelInfo* GetMultiplePartyLevelForProgressIndex(int position) const;
    int GetMultiplePartyLevelProgressIndex(const LevelInfo* level) const;

private:
    ActivityInfo& Event();
    const ActivityInfo& Event() const;
    ChapterInfo* PartyChapter(int index) const;
    Chapters MapChapters() const;

    struct Slot {
        ChapterInfo* chapter = nullptr;
        int level_index = -1;
        bool is_gift = false;
    };
    Slot SlotAt(int slot, bool closed_as_one) const;
};
