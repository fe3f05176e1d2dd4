// The base of the two endless modes: keeps a chapter and the level on offer in it, and draws the next one.
//
// Endless levels keep no progress of their own: ResetLevelsProgress() sets it, so that the grade on offer is
// the next to play.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Static/System/LevelsEndlessTbl.h"

class ChapterInfo;
class LevelInfo;

class EndlessRotation : public RuntimeList {
public:
    using Rows = std::vector<Ref<const LevelsEndless>>;

    void Clear() override;
    const Rows& level_endless() const { return rows_; }
    int chapter_id() const { return chapter_id_; }
    int level_id() const { return level_id_; }        // its number in the chapter
    int level_index() const { return level_index_; }  // the grade
    ChapterInfo* GetChapterInfo() const;

    // --- 0 stands for the current chapter, level or grade
    LevelInfo* GetCurLevelInfo(int chapter = 0, int level = 0) const;
    const LevelsEndless* GetEndlessLevelInfo(int chapter = 0, int level = 0, int grade = 0) const;
    // Makes `grade` the next to play.
    void ResetLevelsProgress(int chapter = 0, int level = 0, int grade = 0);

    virtual void ExChangeNextLevel();  // after a won level
    bool IsInLevelsRecord(int level) const;

protected:
    // `remembered`: how many of the levels played last are avoided.
    explicit EndlessRotation(size_t remembered) : remembered_(remembered) {}
    void TakeRows(bool of_parties);
    void Offer(const LevelsEndless* row);  // null changes nothing
    // Call it after reading: replaces a level that the table no longer has.
    void MendOffer();
    const LevelsEndless* FirstRowOf(int chapter) const;
    virtual void Save() = 0;

    Rows rows_;
    int chapter_id_ = 0, level_id_ = 0, level_index_ = 1;

private:
    void AddLevelsRecord();

    size_t remembered_;
    std::vector<int> levels_record_;
};
