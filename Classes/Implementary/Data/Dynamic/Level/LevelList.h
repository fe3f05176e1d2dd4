// All levels, with the player's state of each. Begins and ends their plays, and keeps the history that
// adjusts their difficulty.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Core/Items/GameItemEntry.h"
#include "Implementary/Data/Dynamic/Core/RuntimeList.h"
#include "Implementary/Data/Dynamic/Growth/GrowthValues.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"

class FunctionPropInfo;
class RecordFields;
struct RecordSnapshot;

// What changes LevelsHistory::levels_flow.
enum EUserLevelsFlowType {
    kFlowPass,
    kFlowPassStreak,
    kFlowFail,
    kFlowFailStreak,
    kFlowQuit,
    kFlowQuitStreak,
    kFlowRevive,
    kFlowAttachProp,
    kFlowMainProp,
    kFlowOtherProp
};

// The global history, stored in this order.
struct LevelsHistory {
    // A running score of wins, failures, quits and boosters. At its maximum levels get harder, at its minimum
    // easier.
    int levels_flow = 0;
    int win_streak = 0, fail_streak = 0, quit_streak = 0;
    int pass_num = 0;
    int mainline_win_streak = 0;
    int last_chapter_id = 0, last_level_id = 0, last_grade = -1;  // entered last; 0, 0 and -1: none yet
};

class LevelList : public RuntimeList, public LevelsHistory {
public:
    void Initialize() override;
    void Clear() override;
    void Reset();  // closes all levels; nothing is saved

    // --- Levels
    LevelInfo* level(int id) const;
    LevelInfo* level(int chapter, int level_id) const;
    const std::map<int, Ref<LevelInfo>>& levels() const { return levels_; }
    LevelInfo* GetLastLevel() const { return level(last_chapter_id, last_level_id); }
    ChapterInfo* GetLastChapter() const;
    int GetLastLevelGrade2FeatureParamIndex() const {
        return LevelInfo::LevelGrade2FeatureParamIndex(last_grade);
    }
    GrowthValues LastLevelValues() const;  // the level entered last, for reports to the growth engine
    LevelInfo* GetCurProgressLevel() const;
    // These look at the main line's levels with an ID up to `up_to`. The IDs have gaps.
    LevelInfo* LastMainLevel(int up_to) const;  // at least the first level; null for 0
    int MainLevelNumber(int up_to) const;       // how many such levels there are: 1 at the first level
    LevelInfo* GetCurMaxProgressLevel() const;
    int GetLevelsTotalStars() const;
    int GetAllLevelsLeftKeys() const;
    int GetMiniGameLevelTotalNumBySubType(int chapter) const;
    void SetCurSelectLevelInfo(LevelInfo* level) { cur_select_level_ = level; }
    LevelInfo* GetCurSelectLevelInfo() const { return cur_select_level_; }

    // --- Records. Every change of a level or of the history is saved at once; a cleared list saves nothing.
    void ReadLevelsInfo();
    void ReadLevelsGlobalInfo();
    void SaveLeveslInfo();
    void SaveLevelsGlobalInfo();
    bool CheckLevelsNeedDiscover(const std::string& cloud) const;  // true: `cloud` is ahead of this save
    void GetLevelsSnapshot(RecordSnapshot& snapshot, const std::string& levels, int start_version) const;

    // --- Repairs after loading
    void CorrectLevelsInfo();  // closes groups of levels that the player hasn't reached
    void checkLevelKeyStatus();
    void RefreshLevelKeyFromeStatic();
    bool CheckChapterIsOpen();

    // --- Plays. See ChapterInfo for `moves_index`.
    LevelInfo* EnterLevel(int level, int grade, bool moves_index);  // null: the level can't be played
    void ReenterLevel(int level);
    void ExitLevel();
    void PassLevel(int level, int grade, int income, bool moves_index);
    void FailedLevel(int level, int grade, int achieved, int tolerance);  // see LevelInfo
    void QuitLevel(int level, int grade);
    void RecordUsedPropId(const FunctionPropInfo* prop);
    void GetUserdPropIds(std::vector<int>& ids) const { ids = used_prop_ids_; }
    void ClearUsedPorpIds() { used_prop_ids_.clear(); }
    static std::string FailedCountKey(int level, int grade);  // the setting that counts the grade's failures
    static void ForgetFailedCounts();

    // --- Streaks, and what they let the player share
    bool IsContinuousSuccess() const { return win_streak > 1; }
    bool IsContinuousFailed() const { return fail_streak > 1; }
    bool IsContinuousQuit() const { return quit_streak > 1; }
    bool IsGlobalContinuousSuccess() const { return mainline_win_streak > 1; }
    bool IsContinuousFailedShare() const;
    bool IsOpenStreakSuccessShare() const;
    bool IsContinuousSuccessShare() const;
    bool IsSuccessTimeLevelShare() const;

    // --- The levels flow
    void UpdateUserLevelsFlow(const LevelInfo* level, int grade, EUserLevelsFlowType kind, bool save);
    void ResetLevelsFlow(bool save);
    void ResetLevelsDifficultyDegree();
    static int GetUserLevelsFlowMax();
    static int GetUserLevelsFlowMin();
    bool IsUserLevelsFlowMore() const { return levels_flow >= GetUserLevelsFlowMax(); }
    bool IsUserLevelsFlowLess() const { return levels_flow <= GetUserLevelsFlowMin(); }
    static bool NeedMinDifficulty();
    static bool NeedMaxDifficulty() { return false; }

    // --- Offers after a play
    GameItemEntry GetRecommendObj() const;
    bool CheckAdGiftGot();
    bool HasAdGift() const { return ad_gift_; }
    void GetAdGiftReward() { ad_gift_ = false; }
    void DiscardAdGiftReward();
    static int GetExtraLevelChanceCost();  // gems
    static std::string GetExtraLevelChanceCostStr();

    // --- A shop item that a level prefers beside those of its table; 0: none
    int GetLevelCurOtherPreferID(int level) const;
    bool HasLevelCurOtherPrefer(int level) const { return GetLevelCurOtherPreferID(level) != 0; }
    bool AddLevelCurOtherPrefer(int level, int shop_item);
    bool ChangeLevelCurOtherPrefer(int level, int shop_item);
    void ClearLevelsCurOtherPrefer() { other_prefer_.clear(); }
    static bool CheckLevelOtherPreferItemFulfil(int shop_item);
    bool CheckLevelCurOtherBasefoodPrefer(int level, const BaseFoodInfo* food) const;
    bool HasLevelCurOtherUnfulfilPrefer(int level) const;

    // --- Only for this run of the game
    int cur_map_id = 0;             // the city entered last
    int last_broken_condition = 0;  // the mistake that failed the running play
    int enter_num = 0;
    int play_minutes = 0;  // of the play period, which UserInfo begins and ends
    // What a developer tries in place of the growth engine's values.
    int test_objective_k = 0, test_limit_k = 0, test_waiting_time_k = 0, test_appear_time_k = 0;

private:
    void HistoryFields(RecordFields& fields);
    LevelInfo* Played(int level, const char* caller) const;
    void BeginPlay();
    void EndStreaks(int& but_one);

    std::map<int, Ref<LevelInfo>> levels_;
    std::vector<int> used_prop_ids_;  // in this play
    std::map<int, int> other_prefer_;
    std::string enter_time_;
    LevelInfo* cur_select_level_ = nullptr;
    bool ad_gift_ = false, is_initialized_ = false;
};
