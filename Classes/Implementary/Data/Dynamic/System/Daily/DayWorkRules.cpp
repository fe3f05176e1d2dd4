/*
 * Judges and words the rows of the daily work table, and finds the levels in which to work on
 * them. A row's logic_type() picks the rule, its progress_id() says which city or dish is meant,
 * and its progress_param() gives the amount. Booster kinds are looked up in one table first; the
 * other kinds go through a switch. No state is kept here: the functions read the player's lists
 * when called, so the same row can get another answer once the player has moved on.
 */
#include "Implementary/Data/Dynamic/System/Daily/DayWorkRules.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/TextIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropList.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MainFoodList.h"
#include "Implementary/Data/Dynamic/Core/Wallet/RewardList.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/GameStringTbl.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Platform/ChannelInterface.h"
#include "Shared/Tools/UtilsText.h"
#include "engine/base/Random.h"

using namespace DayWorkKind;

namespace {

// Ties a kind of work to its booster and to the text id of the booster's name. IsAchievable and
// SubjectOf both use it, so a new booster kind needs just one more row below.
struct BoosterWork {
    EDayWorkLogicType kind;
    int booster;
    EStringId name;
};
constexpr BoosterWork kBoosterWorks[] = {
    {kCake, BoosterId::kCake, 12006},
    {kNoBurn, BoosterId::kNoBurn, 12003},
    {kDoubleIncome, BoosterId::kDoubleIncome, 12004},
    {kInstantCook, BoosterId::kInstantCook, 12002},
    {kAutoServe, BoosterId::kAutoServe, 12018},
    {kSlowCombo, BoosterId::kSlowCombo, 12016},
    {kCandy, BoosterId::kCandy, 12005},
};

// Null means that the work isn't about a booster, and callers then go on to their switch.
const BoosterWork* BoosterOf(const StaticDayWork& work) {
    for (const BoosterWork& entry : kBoosterWorks)
        if (entry.kind == work.logic_type()) return &entry;
    return nullptr;
}

const MainFoodInfo* Dish(int id) { return PlayerLists::GetMainFoodList()->mainfood_info(id); }

// May return null, which callers check. The dish itself must exist, so look it up and test it
// first.
ChapterInfo* ChapterOf(const MainFoodInfo& dish) {
    return PlayerLists::GetChapterList()->chapter(dish.static_mainfood()->chapter_id());
}

// Compares ids, so it relies on cities being numbered in the order of play: with city 3 as the
// current one, id 2 gives city 2 and id 4 gives null. Without a current city the result is null
// too.
const MapInfo* ReachedCity(int id) {
    const MapList& maps = *PlayerLists::GetMapList();
    const MapInfo* reached = maps.GetCurProgressMap();
    return reached && reached->id() >= id ? maps.map(id) : nullptr;
}

// True once the player can have all foods of the dish: the last ones come with the chapter's last group of
// levels.
bool IsOnTheMenu(int dish_id) {
    const MainFoodInfo* dish = Dish(dish_id);
    // A dish missing from the list doesn't rule the work out.
    if (!dish) return true;
    const ChapterInfo* chapter = ChapterOf(*dish);
    return chapter && chapter->is_open && chapter->IsMainLineChapter() &&
           (chapter->is_reward_got || chapter->IsLastChapterGroupLevels());
}

// Keys still to be won in all restaurants, also in those that aren't open yet.
int KeysLeft() {
    // Two chapters with 30 of 40 and 0 of 40 keys won leave 10 + 40 = 50. Chapters marked as
    // coming soon are skipped, since their keys can't be counted on for a task.
    int left = 0;
    for (const auto& [id, chapter] : PlayerLists::GetChapterList()->chapters())
        if (chapter->IsMainLineChapter() && !chapter->IsComingSoon())
            left += chapter->GetChapterKeyNums() - chapter->GetChapterCurKeysNum();
    return left;
}

// Gives the words that Describe puts in place of "#2". Combos and machine upgrades share the word
// for a machine; an unknown dish or a kind without a subject gives an empty string.
std::string SubjectOf(const StaticDayWork& work) {
    if (const BoosterWork* booster = BoosterOf(work)) return Texts().str(booster->name);
    switch (work.logic_type()) {
        case kMainFood: {
            const MainFoodInfo* dish = Dish(work.progress_id());
            return dish ? dish->GetSubTypeName() : "";
        }
        case kCombo:
        case kMachineUpgrade:
            return Texts().str(TextId::kMachine);
        case kBaseFoodUpgrade:
            return Texts().str(TextId::kIngredient);
        default:
            return "";
    }
}

}  // namespace

namespace DayWorkRules {

bool IsAchievable(const StaticDayWork& work) {
    if (const BoosterWork* booster = BoosterOf(work)) {
        // A booster that has no entry in the prop list counts as achievable; otherwise its
        // CheckActive() decides.
        const FunctionPropInfo* prop =
            PlayerLists::GetFunctionPropList()->function_prop_info_for_id(booster->booster);
        return !prop || prop->CheckActive();
    }
    const MapList& maps = *PlayerLists::GetMapList();
    const int key = work.progress_id();
    switch (work.logic_type()) {
        // With 4 keys left, a work that asks for 4 passes and one that asks for 5 doesn't.
        case kKey:
            return KeysLeft() >= work.progress_param();
        case kVideo:
            return !Channel().IsGooglePCChannel() && !Channel().IsWin32GooglePlayChannel();
        // Key 0 names no city, so nothing has to be reached for it.
        case kLevelPassed:
            return key == 0 || ReachedCity(key);
        // For key 0 it's enough that some replay level exists. A named city must be reached and
        // have at least as many replay levels as the work asks for.
        case kReplayPassed: {
            if (key == 0) return maps.GetLastReplayLevel(0) != nullptr;
            const MapInfo* city = ReachedCity(key);
            return city && city->GetReplayLevelNum() >= work.progress_param();
        }
        case kMainFood:
            return IsOnTheMenu(key);
        case kMachineUpgrade:
            return maps.IsAllMachineUpGrade();
        case kBaseFoodUpgrade:
            return maps.IsAllBaseFoodUpGrade();
        case kHardLevelPassed:
            return maps.GetLastHardLevel(0) != nullptr;
        // Kinds without a case here have no precondition.
        default:
            return true;
    }
}

bool IsExactly(const StaticDayWork& work, EDayWorkLogicType kind, int key) {
    if (work.logic_type() != kind || work.progress_id() != key) return false;
    // The dish is tested before it is used, so an unknown one gives false. For other kinds the
    // match of kind and key is enough.
    return kind != kMainFood || (Dish(key) && Dish(key)->IsBaseFoodsGradeMax());
}

// Fills the text in two steps: the amount goes in for "#1" first, then the subject for "#2". A
// work without a subject has its "#2" replaced by nothing.
std::string Describe(const StaticDayWork& work) {
    std::string text = Texts().sign_str(work.describe_id(), work.progress_param(), "#1");
    return Utils::replace_all_distinct_str(text, "#2", SubjectOf(work));
}

RewardInfo* DrawReward(const StaticDayWork& work) {
    const IntList& ids = work.reward_ids();
    // Without this return, an empty list would ask for a random index between 0 and -1. With 3 ids
    // the bounds are 0 and 2.
    if (ids.empty()) return nullptr;
    return PlayerLists::GetRewardList()->reward(ids[Random::Get().Int(0, static_cast<int>(ids.size()) - 1)]);
}

// Looks in the chapter of the current progress and doesn't fall back to earlier ones.
LevelInfo* KeyLevel() {
    const ChapterInfo* chapter = PlayerLists::GetChapterList()->GetCurProgressChapter();
    return chapter ? chapter->FindKeyLevel(false) : nullptr;
}

// Goes from the dish to its chapter and lets that chapter choose the level. An unknown dish or
// chapter gives null.
LevelInfo* LevelOfDish(int dish) {
    const ChapterInfo* chapter = Dish(dish) ? ChapterOf(*Dish(dish)) : nullptr;
    return chapter ? chapter->FindLevel() : nullptr;
}

LevelInfo* LevelWhereFoodBurns() {
    const ChapterList& chapters = *PlayerLists::GetChapterList();
    const ChapterInfo* chapter = chapters.GetCurProgressChapter();
    LevelInfo* level = PlayerLists::GetLevelList()->GetCurProgressLevel();
    // The player's progress level is tried first, then the one level that FindLevel() offers in
    // each chapter before it. From chapter 5 the search goes to 4, then 3, so a gap in the ids
    // ends it. When the chapters run out, `level` has become null as well.
    while (chapter && !(level && chapter->CanFoodBurn(level->GetLevelId()))) {
        chapter = chapters.chapter(chapter->id() - 1);
        level = chapter ? chapter->FindLevel() : nullptr;
    }
    return level;
}

LevelInfo* LevelToUpgradeFor(EDayWorkLogicType upgrade) {
    // Whatever isn't kMachineUpgrade is treated as an ingredient upgrade, so pass one of these two
    // kinds.
    const auto sells = [upgrade](const ChapterInfo& chapter) {
        return upgrade == kMachineUpgrade ? chapter.NeedLevelUpMachine() : chapter.NeedLevelUpBaseFood();
    };
    const ChapterList& list = *PlayerLists::GetChapterList();
    // The latest chapter is preferred, and answers with its progress level; the chapters in the
    // loop below answer with FindLevel() instead.
    if (const ChapterInfo* reached = list.GetCurProgressChapter(); reached && sells(*reached))
        return reached->GetProgressLevel();
    // Runs from the end of the list to its start. It may meet the reached chapter again, which
    // does no harm as that one has just failed the same test.
    for (auto each = list.chapters().rbegin(); each != list.chapters().rend(); ++each)
        if (const ChapterInfo& chapter = *each->second;
            chapter.IsMainLineChapter() && chapter.is_open && sells(chapter))
            return chapter.FindLevel();
    return nullptr;
}

// Other kinds don't write to `page`, so the caller has to give it a default beforehand.
void ChoosePage(const StaticDayWork& work, int& page) {
    constexpr int kFoodsPage = 1, kMachinesPage = 2;
    if (work.logic_type() == kMachineUpgrade) page = kMachinesPage;
    if (work.logic_type() == kBaseFoodUpgrade) page = kFoodsPage;
}

}  // namespace DayWorkRules
