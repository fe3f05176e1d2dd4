// The stages of the escape puzzle, which the progress in the main chapters opens.
#pragma once

#include <vector>

#include "Implementary/Data/Dynamic/Core/StoredList.h"
#include "Implementary/Data/Dynamic/MiniEscape/MiniEscapeInfo.h"
#include "Implementary/Data/Static/Core/IdMap.h"

class MiniEscapeList : public StoredList {
public:
    MiniEscapeList();
    void ReadEscapeInfo();
    void SaveEscapeInfo();

    MiniEscapeInfo* map(int id) const { return stages_.Find(id); }
    int Size() const { return static_cast<int>(stages_.size()); }
    int GetCurEscapeId() const { return cur_id_; }  // the stage being played
    void SetCurEscapeId(int id) { cur_id_ = id; }

    bool GetTiped(int id) const;  // true: the stage needs no announcement
    void SetTiped(int id);

    MiniEscapeInfo* GetNewEscapeChapter() const;  // the first stage on offer that isn't solved
    // --- Each of these functions first offers the stages that the player has reached, without saving that.
    MiniEscapeInfo* GetNewMiniEscape();
    bool CheckNewMiniEscapeOnList();
    void GetCanPlayMiniEscape(std::vector<MiniEscapeInfo*>& out);

private:
    void Load() override;
    void Forget() override;

    IdMap<MiniEscapeInfo> stages_;
    int cur_id_ = 0;
};
