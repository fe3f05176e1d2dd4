// The two surprise chests, and how many ordinary ones were opened in each chapter.
#pragma once

#include <map>

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/System/Offer/SurpriseChestInfo.h"

class SurpriseChestList : public RuntimeList {
public:
    void Initialize() override;
    void Clear() override;
    void SaveSurpriseChestList();

    SurpriseChestInfo* ordinary_chest() { return &ordinary_; }
    SurpriseChestInfo* gold_chest() { return &gold_; }

    // --- In a level. Types are those of the chests; 3 means both.
    void CheckSurpriseChest();  // at the level's start
    int GetLevelChestType() const { return ordinary_.CanGetChest() + 2 * gold_.CanGetChest(); }
    void GetChestSuccess(int type);  // saved together with the level's win
    void Reset(int type);

    // --- Won
    bool CanGetReward() const { return gold_.CanGetReward() || ordinary_.CanGetReward(); }
    bool is_chest_got() const { return gold_.is_got() || ordinary_.is_got(); }
    const StaticRes* GetChestIcon(bool open, int type) const;
    bool is_gold_pop_shown() const { return is_gold_pop_shown_; }
    void SetGoldPopShown();                    // notes that the won gold chest has been shown
    void TakeOpened(ESurpriseChestType type);  // counts, reports and resets the chest
    int GetChapterOrdinaryChestCount(int chapter) const;

    // --- The growth engine decides whether a won chest may pop up, and is told that one did
    static bool CanPopSurpriseChest(bool log = false);
    static bool TriggerLevelsGift();

private:
    void ReadSurpriseChestList();

    SurpriseChestInfo ordinary_{ESurpriseChestType_Ordinary}, gold_{ESurpriseChestType_Gold};
    bool is_gold_pop_shown_ = false;
    int chapter_ = 0;  // where the ordinary chest was won
    std::map<int, int> opened_;
    bool is_initialized_ = false;
};
