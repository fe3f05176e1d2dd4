// The player's state of one chapter, and the way through its levels. ChapterList owns one for each row of the
// chapter table.
//
// Levels have an index in the chapter, from 0, a number in it, from 1 ("level id"), and an ID of the level
// table ("level"). They open in groups, for keys of the chapter's city.
#pragma once

#include <string>
#include <vector>

#include "Implementary/Data/Dynamic/Level/ChapterPhoto.h"
#include "engine/base/Object.h"

class BaseFoodInfo;
class DecorateInfo;
class LevelInfo;
class MachineInfo;
class MapInfo;
class RecordFields;
class RewardInfo;

struct ChapterState {
    int cur_level_index = 0;  // -1: none
    bool is_open = false;
    bool is_reward_got = false;
    int revive_level_pass_num = 0;
    int gold_consume_total = 0, gold_level_output_total = 0, gold_output_total = 0;
    int gem_consume_total = 0, revive_prop_consume_total = 0, prop_consume_total = 0;
    int revive_gem_consume_total = 0;
    bool is_pass_food_tutor = true;  // the tutorial of the chapter's main dishes
    int food_tutor_version = 0;
    std::string last_play_date = "0";

    // --- Not stored
    int last_replay_level_id = 0;
    LevelInfo* activity_level = nullptr;  // where an event gains progress
    bool activity_level_flag = false;
};

class ChapterInfo : public Object, public ChapterState, public ChapterPhoto {
public:
    explicit ChapterInfo(const StaticChapter* row);
    const StaticChapter* static_chapter() const { return static_chapter_; }
    int id() const { return static_chapter_->id(); }
    int GetChapterId() const { return id(); }
    int GetChapterMapId() const { return static_chapter_->map_id(); }
    MapInfo* GetMapInfo() const;
    int GetMapChapterIndex() const;
    void Tick(float) {}
    void Fields(RecordFields& fields);  // reads or writes the chapter's record
    bool IsUntouched() const;           // nothing worth storing

    // --- Kinds
    bool IsMainLineChapter() const { return static_chapter_->is_main_chapter(); }
    bool IsPartyChapter() const { return static_chapter_->is_party_chapter(); }
    bool IsMainLinePartyChapter() const {
        return IsPartyChapter() && static_chapter_->main_chapter_id() != 0;
    }
    bool IsMiniChapter() const { return static_chapter_->is_mini_chapter(); }
    bool IsEndlessChapter() const { return static_chapter_->is_endless_chapter(); }
    bool IsSingleEndlessChapter() const { return static_chapter_->is_single_endless_chapter(); }
    bool IsMinigameChapter() const { return static_chapter_->is_minigame_chapter(); }

    // --- Opening
    bool IsComingSoon() const { return !static_chapter_->is_open(); }
    bool IsNoCondition() const { return static_chapter_->open_limit() == 0; }
    int GetMapCurKeyNum() const;
    bool IsConditionFulfil() const {
        return !IsComingSoon() && GetMapCurKeyNum() >= static_chapter_->open_limit();
    }
    // The last of `chapters` that is open and meets its condition, or else the first.
    static ChapterInfo* ProgressOf(const std::vector<ChapterInfo*>& chapters);
    bool CheckChapterCanOpen() const { return !is_open && IsConditionFulfil(); }
    std::string GetConditionNeedStr() const { return "/" + std::to_string(static_chapter_->open_limit()); }
    void OpenChapter(bool save);
    std::string GetChapterOpenTips() const;
    int64_t GetCanDownloadSecs() const;
    bool CanDownload() const;
    bool CheckChapterCsbFile() const;  // true: the chapter's content is installed

    // --- Dates and the tutorial of its main dishes
    bool CheckLifeDateOut();  // true: something changed, and ChapterList saves it
    void UpdateLastPlayTime();
    void SetIsPassFoodTutor(bool passed);
    bool CanOpenChapterNewFoodTutor() const;
    bool IsPassAllMainFoodResetTutor(const std::vector<int>& passed) const;

    // --- Levels
    LevelInfo* GetLevel(int index) const;
    int GetLevelSize() const { return static_chapter_->level_size(); }
    int GetLevelClsId(int index) const;
    int GetLevelIndex(int level) const { return static_chapter_->level_index(level); }
    LevelInfo* GetLevelForID(int level_id) const;
    int GetLevelIndexForID(int level_id) const;
    LevelInfo* GetPreLevel(int level) const;
    LevelInfo* GetPreLevel(int level, int steps) const;
    LevelInfo* GetNextLevel(int level) const;
    LevelInfo* GetNextCanGradeUpLevel(int level) const;
    bool IsLastLevel(int level_id) const;
    bool IsChapterLastLevel(int level) const { return GetLevelIndex(level) + 1 == GetLevelSize(); }
    int GetComboValue(int combo) const;

    // --- The current level
    void UpdateCurLevelIndex(int index);
    int GetCurLevelClsId() const { return GetLevelClsId(cur_level_index); }
    int GetCurLevelLevelId() const;
    LevelInfo* GetCurLevel() const { return GetLevel(cur_level_index); }
    // Called by ChapterList. `moves_index`: cur_level_index moves along; false in single parties, which keep
    // their own place.
    void EnterLevel(int level_id, bool moves_index);
    void PassLevel(int level_id, bool moves_index);

    // --- Names and pictures
    std::string GetChapterName() const;
    const StaticRes* GetChapterIcon() const;
    const StaticRes* GetChapterElementRes() const;

    // --- What was earned and spent in the chapter. Amounts below 1 don't count.
    void AddGoldConsumeTotle(int coins) { Add(gold_consume_total, coins); }
    void AddGoldLevelOutputTotle(int coins) { Add(gold_level_output_total, coins); }
    void AddGoldOutputTotle(int coins) { Add(gold_output_total, coins); }
    void AddGemConsume(int gems) { Add(gem_consume_total, gems); }
    void AddRevivePropConsume(int props) { Add(revive_prop_consume_total, props); }
    void AddPropConsume(int props) { Add(prop_consume_total, props); }
    void AddReviveGemConsume(int gems) { Add(revive_gem_consume_total, gems); }

    // --- Groups of levels, from 0
    bool InitialChapterLevelsOpen(bool allow_mini);
    void InitialChapterLevelsOpenForBusiness();
    int OpenChapterLevels(int group);  // opens the group after `group`; returns its size, 0: it stays closed
    int OpenChapterLevels();           // opens the next group, and saves
    bool CheckChapterLevelsOpen() const;
    bool CheckChapterLevelsVerify();
    void CheckChapterLevels();
    bool CheckMapIsOpen();
    void GetChapterGroupLevels(int group, std::vector<LevelInfo*>& out) const;  // of the group after `group`
    int GetChapterGroupLevelsNum(int group) const { return static_chapter_->open_levels_num(group); }
    int GetChapterGroupLevelsStartLevelIndex(int group) const {
        return static_chapter_->GetOpenLevelsAllNum(group - 1);
    }
    int GetChapterLevelsGroupIndex() const { return GetChapterLevelsGroupIndex(GetChapterLevelsPassNum()); }
    int GetChapterLevelsGroupIndex(int count) const { return static_chapter_->GetOpenLevelsIndex(count); }
    int GetChapterCurPlayLevelsGroupIndex(int index) const {
        return static_chapter_->GetPlayLevelsIndex(index);
    }
    bool IsLastChapterGroupLevels() const;
    int GetChapterCurLevelsNum() const;
    bool IsChapterLevelsAllOpen() const;
    int GetChapterLevelsPassNum() const;
    int GetChapterLevelsGradePassNum() const;
    int GetChapterLevelsUnlockNum() const;
    int GetChapterLevelsOpenLimit() const;
    std::string GetChapterLevelsOpenLimitStr() const;

    // --- Keys
    int GetMapCurKeyNumDisplay() const;  // a key still flying to its place doesn't count
    bool IsChapterCurKeyGet() const { return GetChapterKeyGotLevel() != nullptr; }
    LevelInfo* GetChapterKeyGotLevel() const;
    int GetChapterCurKey() const { return GetChapterCurKeysNum(); }
    int GetChapterCurKeysNum() const;
    int GetTotalKeysNum() const { return static_chapter_->GetRewardKeysNum(); }
    int GetChapterAllKeysNum() const { return GetTotalKeysNum(); }
    bool IsChapterKeysFull() const { return GetMapCurKeyNum() >= GetTotalKeysNum(); }
    int GetChapterKeyNums() const;
    void AddKey();

    // --- Rewards of a group and of the chapter
    int GetChapterCurLevelStageRewardIndex() const;  // -1: none
    int GetChapterCurLevelStageRewardId() const;
    RewardInfo* GetChapterCurLevelStageReward() const;
    RewardInfo* GetRewardInfo() const;
    RewardInfo* GetFinalLevelRewardInfo() const;
    bool CanGetReward() const;
    bool GetReward(bool force);  // marks the reward as taken; the caller pays it
    float GetChpaterRewardLimitProgress() const;
    std::string GetChapterRewardLimitStr() const;
    std::string GetChapterRewardLimitDesc() const;

    // --- The hard level, which stands outside the groups and opens with the chapter's reward
    bool ExistHardLevel() const { return static_chapter_->hard_level_id() != 0; }
    LevelInfo* GetHardLevel() const;
    bool IsHardLevelActive() const {
        return ExistHardLevel() && is_open && IsChapterKeysFull() && is_reward_got;
    }
    bool IsHardLevel(int level) const {
        return ExistHardLevel() && level == static_chapter_->hard_level_id();
    }
    bool IsHardLevelForLevelID(int level_id) const;

    // --- Passing levels by force, for recoveries and developers. The levels get the grade of their key, or
    // all grades. Returns their experience points; ForcePassTilLevel leaves out the target's.
    int ForcePassAllLevels(bool key_grade, bool keep_last_open, bool save);
    int ForcePassLevels(int first_level, int count, bool stop_at_closed, bool key_grade, bool save);
    int ForcePassTilLevel(const LevelInfo* target, bool save, bool to_max_grade);
    void ForceResetAllLevels();
    int GetPassedLevelsExp() const;
    bool CheckChapterAchievement();

    // --- Which level comes next
    LevelInfo* GetProgressLevel() const;
    int GetLevelProgressCount() const { return GetChapterLevelsUnlockNum(); }
    bool IsAllLevelPass(int grade) const;
    int GetAllLevelPassNum(int grade) const;
    int GetChapterCurStars() const;
    bool IsOneLevelPass() const;
    LevelInfo* FindKeyLevel(bool skip_progress) const;
    LevelInfo* FindActivityLevel() const;
    LevelInfo* FindLevel() const;
    LevelInfo* GetUnProgressMaxLevel() const;
    LevelInfo* GetUnProgressMaxNewLevel() const;
    LevelInfo* GetUnProgressMaxProLevel() const;
    LevelInfo* GetOneHighGradeLevel() const;
    LevelInfo* GetChapterGradeUpLevel() const;
    LevelInfo* GetFailedCountMaxLevel() const;
    LevelInfo* GetLastLevel() const;
    LevelInfo* GetLastPlayLevel() const;
    LevelInfo* GetLastDishLevel() const;
    LevelInfo* GetLastBlueLevel() const;
    LevelInfo* GetLastLoveLevel() const;
    LevelInfo* GetLastNoDustbinUsedLevel() const;
    LevelInfo* GetLastNoFoodFailLevel() const;
    LevelInfo* GetLastNoGuestGoneLevel() const;
    LevelInfo* GetLastNoDustbinUsedOrNoFoodFailOrNoGuestGoneLevel() const;
    bool CanPlayMiniChapter(bool new_only);
    LevelInfo* GetMiniChapterLevel(bool new_only) const;
    bool HasPassedMiniLevel() const;

    // --- Levels offered once more after their last grade
    bool CheckReplayLevels();
    bool HasReplayLevel() const { return GetReplayLevel() != nullptr; }
    int GetReplayLevelNum() const;
    LevelInfo* GetReplayLevel() const;
    LevelInfo* GetLastReplayLevel() const;
    bool CheckChapterPinkLevels();
    LevelInfo* FindReplayLevel(const std::vector<LevelInfo*>& levels) const;  // marks a random level
    int CheckCurReplayNeedType() const { return 4; }

    // --- Party events. Their progress counts positions: the levels, and a gift after each group.
    int GetPartyChapterProgressSize(const ActivityInfo* party) const;
    int GetPartyChapterLevelIndex(const ActivityInfo* party,
                                  int position) const;  // -1: a gift, or out of range
    LevelInfo* GetPartyChapterLevelInfo(const ActivityInfo* party, int position) const;
    int GetPartyChapterLevelProgressIndex(const ActivityInfo* party, int level_index) const;
    int GetPartyChapterGiftIndex(const ActivityInfo* party, int position) const;
    RewardInfo* GetPartyChapterGiftReward(const ActivityInfo* party, int position) const;
    bool CanPartyChapterGetGift(const ActivityInfo* party, int position) const;
    LevelInfo* GetPartyChapterProgressLevel(const ActivityInfo* party) const;
    int GetPartyChapterCurLevelIndex(const ActivityInfo* party) const;
    bool IsPartyChapterProgressLevel(const ActivityInfo* party, const LevelInfo* level) const;
    int GetSinglePartyChapterGiftIndex(int level_index) const;
    int GetSinglePartyChapterGiftRemainingLevels(int level_index) const;
    int GetSinglePhotoPartyGiftLevels(int level_index) const;
    int GetSinglePhotoPartyLevelsPercent(int level_index) const;
    int GetSinglePhotoPartyResetGiftLevels(int level_index) const { return level_index / 5 * 5 + 4; }
    void CheckPartyChapterLevelsInfo(const ActivityInfo* party, bool full_reset);
    void ResetChapterLevelsCustomData(int = 0);
    void CheckPartyChapterSrc(std::vector<int>& shop_items);
    void ResetPartyChapterSrc();

    // --- Its kitchen. Indexes count what can be upgraded; -1: none.
    int GetBaseFoodsNum() const;
    BaseFoodInfo* GetBaseFood(int index) const;
    void GetDefaultBasefoods(std::vector<BaseFoodInfo*>& out) const;
    int GetSelectDefaultBaseFoodsIndex() const;
    int GetBasefoodIndex(const BaseFoodInfo* food) const;
    int GetMachinesNum(bool = true) const;
    MachineInfo* GetMachine(int index, bool upgradable) const;
    void GetMachines(std::vector<MachineInfo*>& out, bool upgradable) const;
    int GetMachineIndex(const MachineInfo* machine, bool upgradable) const;
    int GetDecoratesNum() const;
    DecorateInfo* GetDecorate(int index) const;
    bool CanFoodBurn(int level) const;  // on the machines that the player has at this level
    bool IsChapterBaseFoodUiNew() const { return GetUINewBaseFoodIndex() >= 0; }
    bool IsChapterMachineUiNew() const { return GetUINewMachineIndex() >= 0; }

    bool IsAllBaseFoodLevelMax() const;
    bool NeedLevelUpBaseFood() const;
    int GetNeedRecommendBaseFoodIndex() const;
    BaseFoodInfo* GetNeedLevelUpBaseFood() const;
    int GetCanLevelUpBaseFoodNum() const;
    int GetUINewBaseFoodIndex() const;
    bool CanNotLevelUpBaseFoodForCoin() const;
    int GetNeedLevelUpBaseFoodIndex() const;  // for the selected level, like GetNeedLevelUpMachineIndex
    bool IsAllMachineLevelMax() const;
    bool NeedLevelUpMachine() const;
    int GetNeedRecommendMachineIndex() const;
    MachineInfo* GetNeedLevelUpMachine() const;
    int GetCanLevelUpMachineNum() const;
    int GetUINewMachineIndex() const;
    bool CanNotLevelUpMachineForCoin() const;
    int GetNeedLevelUpMachineIndex() const;
    bool NeedLevelUpDecorate() const;
    int GetNeedLevelUpDecorateIndex() const;
    DecorateInfo* GetNeedLevelUpDecorate() const;

    // --- Events
    void SetActivityLevel(LevelInfo* level, bool flag) { activity_level = level, activity_level_flag = flag; }
    bool IsActivityLevel(const LevelInfo* level) const { return activity_level && activity_level == level; }
    bool IsTheSameChapterAsActivityLevel(const LevelInfo* level) const;
    bool IsActivityBadgeLevel(const LevelInfo* level) const;
    bool IsActivityPropLevel(const LevelInfo* level) const;

private:
    using LevelTest = bool (*)(const LevelInfo& level);
    // These go over the levels that exist. Null: no level passes the test.
    LevelInfo* First(LevelTest test) const;
    LevelInfo* Last(LevelTest test) const;
    int Count(LevelTest test) const;
    int CountLeading(LevelTest test) const;  // up to the first level that fails `test` or is missing

    void Add(int& total, int amount);
    void CountWork(int kind) const;  // for the daily tasks
    static void Save();
    static void SaveLevels();
    int ForcePass(LevelInfo& level, bool key_grade);

    struct Spot {  // where a level or a position of a party stands; group -1: nowhere
        int group = -1, before = 0, levels_before = 0;
    };
    Spot SpotOfPosition(int position) const;
    Spot SpotOfLevel(int level_index) const;

    std::vector<BaseFoodInfo*> BaseFoods() const;
    std::vector<MachineInfo*> Machines() const;
    std::vector<DecorateInfo*> Decorates() const;

    const StaticChapter* static_chapter_;
};
