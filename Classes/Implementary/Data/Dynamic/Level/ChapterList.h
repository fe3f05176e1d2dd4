// All chapters, with the player's state of each.
#pragma once

#include <map>
#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"

class ChapterList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;

    // --- Chapters, by the IDs of their table
    ChapterInfo* chapter(int id) const;
    const std::map<int, Ref<ChapterInfo>>& chapters() const { return chapters_; }
    ChapterInfo* GetCurProgressChapter() const;
    ChapterInfo* GetCurObjectiveChapter() const;  // the progress chapter; once it's done, the next chapter
    ChapterInfo* GetCanOpenChapter() const;
    void GetHardLevelChapters(std::vector<ChapterInfo*>& out) const;
    bool Is2ndChapterOpen() const;
    int GetMainChapterCount() const;
    int GetLevelProgressCount() const;
    int GetAllPassLevelsExp() const;

    // --- Records. Every change of a chapter or a photo is saved at once.
    void ReadChapterInfo();
    void SaveChapterInfo();
    void SavePhotoInfo();

    // --- Checks at start. True: something may have changed.
    bool CheckChaptersLevelsVerify();
    bool InitialChapterLevelsOpen();
    void InitialChapterMainLevelsOpenForBusiness();
    void CheckChapterLevels();  // of the first chapter
    bool CheckChaptersPinkLevels();
    bool CheckMapIsOpen();
    void CheckMainFoodTutor();  // restarts food tutorials that have a newer version

    int CheckDownloadNewChapterNotifycation();  // plans a notification; returns the seconds until it appears
    bool CheckAllChapterAchievement();
    bool CheckChapterAchievement(int id);
    bool CheckChapterItemLvAchievement();

    // --- Plays, as LevelList reports them. See ChapterInfo for `moves_index`.
    void EnterLevel(int chapter, int level_id, bool moves_index);
    void PassLevel(int chapter, int level_id, bool moves_index);
    void QuitLevel(int chapter);
    void FailedLevel(int chapter, int level_id);
    void ExitLevel() { enter_type_ = kMainline; }

    // --- The kind of chapter that is being played: its foods and machines depend on it.
    void SetEnterChapterType(int chapter);  // for the level editor, which calls ExitLevel afterwards
    // The played chapter's id minus that of the chapter whose kitchen it borrows; 0: it borrows none.
    int borrowed_kitchen_offset() const { return enter_type_ == kMainline ? 0 : borrowed_kitchen_offset_; }
    int levels_before() const { return levels_before_; }
    bool is_enter_chapter_party5() const { return enter_type_ == kParty5; }
    bool is_enter_chapter_party9() const { return enter_type_ == kParty9; }
    bool is_enter_chapter_party5e() const { return enter_type_ == kParty5e; }
    bool is_enter_chapter_mini() const { return enter_type_ == kMini; }
    bool is_enter_chapter_party15() const { return enter_type_ == kParty15; }
    bool is_enter_chapter_endless() const { return enter_type_ == kEndless; }
    bool is_enter_chapter_zillionaire() const { return enter_type_ == kZillionaire; }
    bool is_enter_chapter_minigame() const { return enter_type_ == kMinigame; }

    // Passes all levels up to `target`, and returns the experience points of those before it. Does nothing if
    // `target` is null.
    int ForcePassTilLevel(const LevelInfo* target, bool to_max_grade);

    // --- Photos
    bool HasChapterNewUnlockChip() const;
    bool HasChapterUnlockChip() const { return GetUnlockChipChapter() != nullptr; }
    bool HasChapterUnlockPhoto() const;
    ChapterInfo* GetUnlockChipChapter() const;
    ChapterInfo* GetPhotoNewUnlockLastChipChapter() const;
    void GetChapterTotalPhotos(std::vector<ChapterInfo*>& out, bool main) const;
    int GetChapterPhotosTotalPerNum(int per_page, bool main) const;  // how many pages the photos fill
    void GetPhotoChapter(std::vector<ChapterInfo*>& out, bool main, bool only_complete) const;

private:
    enum EEnterType {
        kMainline,
        kParty5,
        kParty9,
        kParty5e,
        kMini,
        kParty15,
        kEndless,
        kZillionaire,
        kMinigame,
        kOtherParty
    };
    void ReadPhotoInfo();
    std::vector<ChapterInfo*> MainChapters() const;
    std::vector<ChapterInfo*> PhotoChapters() const;
    EEnterType EnterTypeOf(const ChapterInfo& chapter) const;
    void Enter(const ChapterInfo& chapter, EEnterType type);
    static void EndFreeUpgrades(int chapter);

    std::map<int, Ref<ChapterInfo>> chapters_;
    EEnterType enter_type_ = kMainline;
    int borrowed_kitchen_offset_ = 0, levels_before_ = 0;
    bool is_initialized_ = false;
};
