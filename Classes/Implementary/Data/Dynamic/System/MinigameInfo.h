// A short side campaign: the levels of its map's first chapter, one after the other. Its own count tells how
// far the player got; the grades of its levels don't.
#pragma once

#include <string>

#include "engine/base/Object.h"

class ChapterInfo;
class LevelInfo;
class MapInfo;
class RecordFields;
class StaticMinigame;
class StaticRes;

class MinigameInfo : public Object {
public:
    explicit MinigameInfo(const StaticMinigame* row) : row_(row) {}
    const StaticMinigame* static_minigame() const { return row_; }
    int GetMinigameID() const;
    void Fields(RecordFields& fields);  // the fields that follow the id in the stored row

    MapInfo* GetMap() const;
    ChapterInfo* GetChapter() const;
    void CheckChapterLevelsInfo();  // makes all its levels open and not passed

    int progress() const { return progress_; }            // levels passed
    void AddProgress(int levels);                         // also saves
    void SetProgress(int levels) { progress_ = levels; }  // for developers; nothing is saved
    LevelInfo* GetCurLevel() const;
    bool IsComplete() const;

    bool IsOpen() const;
    bool CheckProgressLevelLimit() const;  // a main level still keeps it locked
    bool CanPlayMinigame() const { return IsOpen() && !CheckProgressLevelLimit() && !IsComplete(); }
    bool CanPlayLevels() const;
    LevelInfo* GetNextLimitLevelInfo() const;  // the main level to pass before the minigame's next level

    const StaticRes* GetIconRes() const;
    std::string GetMinigameName() const;

private:
    int NextLimitId() const;  // 0: none

    const StaticMinigame* row_;
    int progress_ = 0, reserved_ = 0;
};
