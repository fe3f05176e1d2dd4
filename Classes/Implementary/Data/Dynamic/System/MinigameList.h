// The mini-games, and the one on offer: the first that the player's campaign lists and that can be played.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/System/MinigameInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class MinigameList : public StoredList {
public:
    static constexpr int kAnyType = 42;

    MinigameList();
    void ReadMinigames();
    void SaveMinigames();

    MinigameInfo* minigame(int id) const { return games_.Find(id); }
    const IdMap<MinigameInfo>& minigame_infos() const { return games_; }
    MinigameInfo* GetMinigames(int type) const;  // the first of this type
    void UpdateMinigameProgress(int id, int levels);

    // --- The minigame on offer. It stays until it is complete, or no minigame can be played.
    void GetCanPlayMinigameIds(std::vector<int>& out) const;
    void UpdateCurPlayMinigameId();
    void SetCurPlayMinigameId(int id) { cur_id_ = id; }
    bool IsCurPlayMinigame() const { return cur_id_ != 0; }
    MinigameInfo* GetCurPlayMinigame() const { return minigame(cur_id_); }
    int GetCurPlayMinigameIconId() const;
    LevelInfo* GetCurPlayMinigameProgressLevel(const ChapterInfo* chapter) const;
    void UpdateCurMinigameProgress(int levels) { UpdateMinigameProgress(cur_id_, levels); }
    void CheckChapterLevels();

private:
    void Load() override;
    void Forget() override;

    IdMap<MinigameInfo> games_;
    int cur_id_ = 0;
};
