// The levels that are open, and after them one cell more: the chest of the next group, that of the chapter,
// or the hard level. The tag of a level's cell is the level's number.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/CellList.h"

class LevelsTab final : public CellList {
public:
    explicit LevelsTab(GameChapterView& view);

    void Fill(ChapterInfo& chapter, int focus, const Callback& done);
    // Drops in the levels of a group that has just opened.
    void OpenChapterLevelsItem(ChapterInfo& chapter, const Callback& done);
    void OpenWaitingChest() const;  // if no level has a key left, and once nothing else plays on the tab
    // Makes `level` the entered one, and shows it on the card.
    void Select(LevelInfo* level, bool with_sound) const;

    void RefreshChapterLevelInfo(const LevelInfo& level, Widget* cell) const;
    void RefreshChest(const ChapterInfo& chapter, Widget* cell) const;

    // --- Cells; null if the list has no such cell
    Widget* GetChapterLevelItem(const LevelInfo* level) const;
    Widget* GetChapterLevelAddItem() const { return Cell(kNextGroupTag); }
    Widget* GetChapterLevelRewardItem() const { return Cell(kRewardTag); }
    Widget* GetChest() const;  // of the next group or of the chapter, whichever exists
    Widget* GetChapterLevelHardItem() const;
    Widget* GetChapterGradeUpLevelItem() const;
    // The cell of the grade-up level, else of the entered level, else of the last one.
    Widget* GetChapterCurLevelItem() const;

private:
    enum { kNextGroupTag = 324465465, kRewardTag = 234395893 };

    static void ChooseEnteredLevel(ChapterInfo& chapter, int focus);
    void StartTutors() const;
    Widget* ExtraTemplate(const ChapterInfo& chapter) const;
    void FillAt(ChapterInfo& chapter, int index, Widget* cell) const;
    void RefreshChapterLevelHard(const ChapterInfo& chapter, Widget* cell) const;
    void ListenTo(LevelInfo* level, Widget* cell) const;
    void TapChest() const;
    void Complete(ChapterInfo& chapter, int focus) const;
};
