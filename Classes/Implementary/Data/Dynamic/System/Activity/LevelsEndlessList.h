// The endless levels: one chapter a day, whose levels take turns. Their scores fill a bar, full bars fill a
// ring, and a full ring pays a gift.
#pragma once

#include <string>

#include "Core/Callback.h"
#include "Implementary/Data/Dynamic/System/Activity/EndlessRotation.h"

class RecordFields;
class RewardInfo;
struct StrategyTag;

class LevelsEndlessList : public EndlessRotation {
public:
    LevelsEndlessList() : EndlessRotation(4) {}
    void Initialize() override;
    void Clear() override;
    void Tick(float) override { CheckLifeDateOut(); }
    void ReadLevelsEndless();
    void SaveLevelsEndless();

    // --- The growth engine decides whether the player has the mode
    static bool CanOpenLevelsEndless() { return ExistLevelsEndlessStrategy(false); }
    static bool ExistLevelsEndlessStrategy(bool log);
    static StrategyTag* GetLevelsEndlessStrategyTag();
    bool IsAlive() const { return alive_; }
    bool StartLife();
    void EndLife();

    // --- The chapter's time. If it runs out during a level, the chapter changes when the player leaves the
    // level.
    static int GetLifeLeftSecs();  // of a fresh chapter
    int life_seconds_left() const;
    bool CheckLifeDateOut();  // whether time is left
    bool IsNearlyTimeOut() const { return life_seconds_left() <= 60; }
    bool IsRunningNearlyTimeOut() const { return IsNearlyTimeOut(); }
    std::string GetCurLeftTimeStr() const;
    float GetActivityTimeUpdateDelta() const;
    void ExChangeChapter();
    void RegisterFuntion(Callback on_change) { change_callback_ = std::move(on_change); }
    void ResetFuntion() { change_callback_ = {}; }

    // --- A play
    // Marks the level on offer as being played, at its grade. Null: there is none.
    LevelInfo* StartCurLevel();
    bool IsCurPlayLevelsEndless() const { return playing_level_id_ != -1; }
    void ResetCurPlayLevelsEndless() { playing_level_id_ = -1; }
    int GetCurLevelId() const;  // the id of the current level's row; -1: none
    std::string GetLevelEndlessTitle() const;
    // After a win, call AddLevelProgress, RefreshEndlessData, then ExChangeNextLevel.
    void AddLevelProgress() { ++level_progress_; }
    void RefreshEndlessData();

    // --- Bar and ring
    int GetProgress() const { return pre_score_progress_ != -1 ? pre_score_progress_ : score_progress_; }
    // How many steps of the ring were full before the latest one; -1 once the view has shown that one.
    int pre_gift_progress() const { return pre_gift_progress_; }
    void ResetPreData() { pre_score_progress_ = pre_gift_progress_ = -1; }
    float GetGiftPercent() const { return GetGiftProgress(-1) / 100; }  // a fraction, despite its name
    float GetGiftProgress(int steps) const;                             // percent; -1: the current steps

    // --- The gift
    bool gift_full() const { return gift_full_; }
    int GetGiftRewardId() const;
    // Takes the gift: empties the ring, and draws the next gift. The caller pays it, in the same
    // Settings::Batch. Null: none is due.
    RewardInfo* CollectGift();
    static void HandleFeaturEndlessPop(bool by_itself);

    int level_progress_ = 1;  // the number of the level that is played now
    int score_progress_ = 0;  // towards the next step of the ring
    int gift_progress_ = 0;   // steps of the ring that are full

protected:
    bool alive_ = false;

private:
    void Save() override { SaveLevelsEndless(); }
    void Fields(RecordFields& fields);
    const LevelsEndless* GetNextEndlessInfoWithChapter() const;

    std::string life_start_date_;
    int playing_level_id_ = -1;
    bool gift_full_ = false;
    int gift_reward_slot_ = 0, gift_get_times_ = 0;
    int pre_score_progress_ = -1, pre_gift_progress_ = -1;
    Callback change_callback_;
};
