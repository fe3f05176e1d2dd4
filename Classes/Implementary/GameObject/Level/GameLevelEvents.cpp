// What a won play does for the timed events.
#include "Core/Names/ConstantIds.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/System/Activity/SinglePhotoZillionaireList.h"
#include "Implementary/Data/Dynamic/System/Rank/CookingSkillPlayerList.h"
#include "Implementary/Data/Dynamic/System/Rank/SinglePlayerList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"

namespace {

using namespace ActivityType;

constexpr int kKeys = 7;  // what chests and dials count

void AddIfTaken(EActivityType kind, int sub_type, int amount) {
    if (Events().CanAddActivityProgress(kind)) Events().AddActivityProgress(kind, sub_type, amount);
}

void AddBadges(int badges) {
    if (badges > 0 && !Events().AddActivityProgress(kChefRoad, ActivitySubType::kBadges, badges))
        Events().AddActivityProgress(kChefRoad3, ActivitySubType::kBadges, badges);
}

// A single party's level that ends one of its stages earns badges.
int PartyBadges(const ActivityInfo& party, const LevelInfo& level) {
    const IntList& stages = party.static_activity()->objectives();
    if (!party.IsSingleParty() || std::find(stages.begin(), stages.end(), level.GetLevelId()) == stages.end())
        return 0;
    return ConstantValue(ConstantId::kPartyLevelBadgeFactor) * stages.front();
}

}  // namespace

// Before the level is passed, which forgets how often it failed.
void GameLevel::TellEventsOfPass() {
    ActivityInfo* contest = IsActivityLevel() ? Events().GetProgressActivity(kCookingSkill) : nullptr;
    if (contest && contest->IsRankActive()) {
        PlayerLists::GetCookingSkillPlayerList()->AddCompleteLevelCounts();
        contest->AddProgress(
            ActivitySubType::kBadges,
            ConstantValue(level_info()->IsCurGradeFailed() ? ConstantId::kCookingSkillRetry
                                                           : ConstantId::kCookingSkillFirstTry),
            false);
    }
    ActivityInfo* party =
        chapter_info()->IsPartyChapter() ? Events().GetChapterParty(chapter_info()) : nullptr;
    if (party && party->Is(kDiceParty)) PlayerLists::GetZillionaireList()->board_flag = false;
    if (party && party->Is(kAdventureParty)) party->progress_before = party->progress() + 1;
}

void GameLevel::RewardParty() {
    ActivityInfo* party = ActivityManager::GetCurPlayParty();
    LevelInfo& level = *level_info();
    ChapterInfo& chapter = *chapter_info();
    PlayerLists::GetSinglePlayerList()->set_feature_level_income(event_income_);
    if (ActivityManager::IsCurPlayPartyExtraChance()) {
        if (chapter.UnlockNextPhotoChip()) level.photo_pending = true;
    } else if (party && Events().AddPartyProgress(party, &chapter, &level)) {
        if (level.CanPartyLevelGetPhoto(level.next_progress()) && chapter.UnlockNextPhotoChip())
            level.photo_pending = true;
        if (IsNeedUpdatePartyChapterCurIndex()) {
            chapter.UpdateCurLevelIndex(level.GetChapterLevelIndex() + 1);
            PlayerLists::GetChapterList()->SaveChapterInfo();
        }
        event_income_ = 0;
    }
    if (party && !IsZillionaireEndless() && Events().CanAddActivityProgress(ActivityKinds::kChefRoads))
        AddBadges(PartyBadges(*party, level));
}

void GameLevel::AddEventProgress() {
    const LevelInfo& level = *level_info();
    if (IsActivityLevel()) Events().AddActivityProgress(kLevels, ActivitySubType::kAny, 1);
    if (chapter_info()->IsTheSameChapterAsActivityLevel(&level))
        for (const EActivityType kind : {kWinningStreak, kPerfectColoring})
            Events().AddActivityProgress(kind, ActivitySubType::kAny, 1);

    const auto add_four_goods = [this](EActivityType kind) {
        if (!Events().CanAddActivityProgress(kind)) return false;
        for (const EGoods goods : {kCombos, kCustomers, kDishes, kDrinks})
            Events().AddActivityProgress(kind, goods, Goods(goods));
        return true;
    };
    for (const EActivityType kind : {kGoods, kRank, kRankChef})
        if (add_four_goods(kind)) break;
    for (const EActivityType kind : {kDrinkMaster, kFastCooking, kTennisPK}) add_four_goods(kind);

    constexpr std::pair<EActivityType, EGoods> kOneKindOfGoods[] = {
        {kChefRace, kDishes},      {kDriveIn, kDriveIns},     {kTopService, kSmiles},
        {kColorfulParty, kDrinks}, {kDinnerRush, kCustomers}, {kCleanPlate, kDishes}};
    for (const auto& [kind, goods] : kOneKindOfGoods) AddIfTaken(kind, goods, Goods(goods));

    if (IsActivityLevel())
        for (const EActivityType kind : {kPondTreasure, kMotorBoatRace})
            AddIfTaken(kind, ActivitySubType::kAny, 1);
    if (level.IsMainlineLevel() && level.progress > 0 && level.IsLevelExsitKey(level.progress))
        AddIfTaken(kTreasureChest, kKeys, 1);
    if (level.IsMainlineLevel() && level.key_got_this_play) AddIfTaken(kOvercomeDial, kKeys, 1);
    AddBadges(GetChefRoadBadgeNum());
}

int GameLevel::GetChefRoadBadgeNum() const {
    const LevelInfo* level = level_info();
    if (!IsWinningSteakActivityLevel() || !Events().CanAddActivityProgress(ActivityKinds::kChefRoads))
        return 0;
    if (!level->replay_mark && !level->IsLevelUnlock()) return 0;

    // Without a passed grade the last one's revives count; that is meant.
    const int last = static_cast<int>(level->static_level()->revive_times().size()) - 1;
    const int revives =
        level->static_level()->revive_time(level->progress < 1 ? last : std::min(level->progress - 1, last));
    constexpr EConstantID kBadges[] = {ConstantId::kBadgesNormalLevel, ConstantId::kBadgesHardLevel,
                                       ConstantId::kBadgesHarderLevel};
    return revives >= 0 && revives < std::ssize(kBadges) ? ConstantValue(kBadges[revives]) : 0;
}
