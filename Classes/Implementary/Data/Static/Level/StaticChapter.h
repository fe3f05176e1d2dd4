// A chapter: its levels in the order of play, in groups that open one after another for keys, and what the
// map and the kitchen show of it.
#pragma once

#include "Implementary/Data/Static/Core/Row.h"
#include "engine/base/Math.h"

class StaticLevel;

using EChapterTrashAniType = int;  // 0 the bin closes, 1 it opens, 2 it stands still

struct StaticGradeLevel {
    StaticLevel* level = nullptr;
    int grade = 1;
};

class StaticChapter final : public Row<StaticChapter> {
    COLUMN(int, id, "ID");
    COLUMN(int, type, "Type");
    COLUMN(int, map_id, "MapID");
    COLUMN(int, number, "ChapterID");      // place in its city, from 1; for a party: its main chapter's id
    COLUMN(int, kitchen_id, "KitchenID");  // the main chapter whose foods and machines it borrows; 0: none
    COLUMN(int, levels_before, "LevelsBefore");  // levels of kitchen_id whose foods are there from the start
    COLUMN(int, chapter_name_id, "ChapterNameID");
    COLUMN(int, icon_id, "IconID");
    COLUMN(int, objective_icon_id, "ObjectiveIconID");
    COLUMN(int, element_id, "ElementID");
    COLUMN(int, bgm_id, "BGMID");
    COLUMN(int, view_id, "ViewID");  // the layout of its kitchen
    COLUMN(int, ani_id, "AniID");
    COLUMN(Vec2, photo_size, "PhotoSize");  // pieces in a row and in a column
    COLUMN(IntList, main_food_tutor_id, "MainFoodTutorId");
    COLUMN(int, photo_icon_id, "PhotoIconID");
    COLUMN(int, photo_res_id, "PhotoResID");
    COLUMN(OnUnlessSet, is_open, "IsOpen");
    COLUMN(TextList, open_tips, "OpenTips");
    COLUMN(IntList, level_ids, "LevelIds");
    COLUMN(int, hard_level_id, "HardLevelID");
    COLUMN(IntList, hard_level_progress, "HardLevelProgress");
    COLUMN(IntList, hard_level_rewards, "HardLevelRewards");
    COLUMN(int, open_limit, "OpenLimit");          // keys of the map that open the chapter
    COLUMN(IntList, combo_params, "ComboParams");  // the bonuses of 3, 4, 5... dishes in a row
    COLUMN(int, combo_max, "ComboMax");            // the combo after which the count starts again
    COLUMN(IntList, trash_ani_ids, "TrashAniIds");
    COLUMN(IntList, open_levels_limit, "OpenLevelsLimit");  // keys of the map that open each group
    COLUMN(IntList, open_levels_num, "OpenLevelsNum");      // levels in each group
    COLUMN(IntList, chapter_reward, "ChapterReward");
    COLUMN(IntList, replay_group_levels_num, "ReplayGroupLevelsNum");
    COLUMN(int, reward_id, "RewardID");
    COLUMN(int, dish_value, "DishValue");
    COLUMN(int, love_value, "LoveValue");
    COLUMN(int, gem_value, "GemValue");

public:
    enum EType { kMain, kPartySingle, kPartyE, kPartyBranch, kMini, kEndless, kSingleEndless, kMinigame };
    int main_chapter_id() const { return number_; }  // of a party; 0: it has none
    // Only the first city's old map has chapters 5 to 7 and their kitchens.
    bool is_dropped() const { return number_ >= 5 && number_ <= 7; }
    bool is_main_chapter() const { return type_ == kMain; }
    bool is_party_chapter() const { return type_ >= kPartySingle && type_ <= kPartyBranch; }
    bool is_party_single_chapter() const { return type_ == kPartySingle; }
    bool is_party_e_chapter() const { return type_ == kPartyE; }
    bool is_party_branch_chapter() const { return type_ == kPartyBranch; }
    bool is_mini_chapter() const { return type_ == kMini; }
    bool is_endless_chapter() const { return type_ == kEndless; }
    bool is_single_endless_chapter() const { return type_ == kSingleEndless; }
    bool is_minigame_chapter() const { return type_ == kMinigame; }

    std::string open_date_start() const;
    std::string open_date_end() const;
    int GetPhotoChipsNum() const;
    int trash_ani_id(EChapterTrashAniType kind) const;

    // --- Levels
    int level_size() const { return static_cast<int>(level_ids_.size()); }
    int level_cls_id(int index) const;
    int last_level_cls_id() const;
    int level_index(int level_id) const;  // -1: not of this chapter

    // --- Groups of levels, from 0
    int open_levels_size() const { return static_cast<int>(open_levels_limit_.size()); }
    int open_levels_num_size() const { return static_cast<int>(open_levels_num_.size()); }
    int open_levels_limit(int group) const;
    int open_levels_num(int group) const;
    bool IsOpenLevelsMax(int group) const { return group >= open_levels_size(); }
    int GetOpenLevelsAllNum(int group) const;  // levels up to the end of the group
    int GetOpenLevelsStartLevelIndex(int group) const {
        return GetOpenLevelsAllNum(group);
    }  // where the next group starts
    int GetAllGroupLevelsNum() const { return GetOpenLevelsAllNum(open_levels_size() - 1); }
    int GetOpenLevelsIndex(int count) const;        // the group in which `count` levels are reached
    int GetPlayLevelsIndex(int level_index) const;  // the group of a level; 0 for a level beyond all groups
    int GetLevelsGroupIndex(int level_id) const;    // -1 beyond all groups, 0 for levels of other chapters
    bool IsGroupLevelsLast(int level_index) const;
    bool IsLevelLastGroup(int level_id) const { return IsGroupLevelsLast(level_index(level_id)); }
    int GetRewardKeysNum() const;
    // The group's levels in the order of play: all at grade 1, then at grade 2, then at grade 3.
    void GetChapterGroupSequenceLevels(int group, std::vector<StaticGradeLevel>& out) const;

    // --- Combos
    int combo_param(int index) const;
    int combo_value(int combo) const;      // what the dish that makes the combo earns
    int combo_value_max(int combo) const;  // what the whole combo has earned

    // --- Rewards of the hard level, by stages
    int hard_level_reward_size() const { return static_cast<int>(hard_level_rewards_.size()); }
    int hard_level_progress(int index) const;
    int hard_level_reward(int index) const;
    int GetHardLevelRewardsTotal() const;

private:
    int GroupOf(int level_index) const;  // -1: none
};
