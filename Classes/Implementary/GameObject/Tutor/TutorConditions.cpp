// When each scripted tutorial may start.
#include <algorithm>
#include "Implementary/GameObject/Tutor/TutorManager.h"

#include "Core/Names/BoosterIds.h"
#include "Core/Names/ConstantIds.h"
#include "Core/Names/TutorIds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Core/Items/FunctionPropInfo.h"
#include "Implementary/Data/Dynamic/Core/Items/GameItemEntry.h"
#include "Implementary/Data/Dynamic/Core/Items/ShopItemInfo.h"
#include "Implementary/Data/Dynamic/Core/Kitchen/MachineInfo.h"
#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyInfo.h"
#include "Implementary/Data/Dynamic/Core/Wallet/EconomyList.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelList.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/LevelsEndlessList.h"
#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Core/ConstantTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Guild/GameGuildManager.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/GameObject/RuntimeManagers.h"
#include "Implementary/GameObject/Tutor/TutorPlaces.h"
#include "Implementary/GameObject/Tutor/TutorSteps.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Play/Game/GamePropMenu.h"
#include "Implementary/Screen/Play/Game/GameResult.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Platform/ChannelInterface.h"
#include "Platform/PlatformInterface.h"

namespace {

using namespace TutorId;
using namespace TutorPlaces;

// The id of the chapter in which the kChina lessons are set, apart from the late objective.
constexpr int kDiner = 1;

bool OnMap() { return Screens().IsCurSceneGameMap(); }
bool InLevel() { return Screens().IsCurSceneGamePlay(); }
// Tells only that the level isn't a minigame, not that a level is on screen; conditions that need
// both also ask InLevel().
bool InKitchen() { return !Level().is_mini_game(); }
bool InChina() { return Channel().IsChinaChannel(); }
bool Passed(int tutor) { return User().IsPassTutor(tutor); }

// --- Levels

const ChapterInfo* Chapter() { return Runtime().GetSelectChapterInfo(); }
// Compared below with a level's number in its chapter, counted from 1; KeepsFailingWithout() takes
// 0 as no level.
int LastNumber() { return PlayerLists::GetLevelList()->last_level_id; }

const LevelInfo* Numbered(int number) {
    if (!Chapter()) return nullptr;
    // Numbers count from 1 and GetLevel() from 0, and the hard level comes right after the
    // ordinary ones. In a chapter of 40 levels, 40 gives GetLevel(39) and 41 gives the hard level.
    return number == Chapter()->GetLevelSize() + 1 ? Chapter()->GetHardLevel()
                                                   : Chapter()->GetLevel(number - 1);
}

bool IsAt(int chapter, int number) {
    // Both must match, as each chapter has its own level numbers.
    return Runtime().select_chapter_id_ == chapter && LastNumber() == number;
}
bool InChinaAt(int number) { return InChina() && InLevel() && IsAt(kDiner, number); }

// Where a tutorial starts, as the live team has set it in a constant. Without the constant it never starts.
struct Mark {
    // The constant holds chapter, level number and progress, in this order. With fewer than three
    // values the defaults stay, and values after the third are ignored.
    explicit Mark(EConstantID constant) {
        IntList values;
        Constants().constant_value_vector(constant, values);
        if (values.size() >= 3) chapter = values[0], level = values[1], progress = values[2];
    }
    const LevelInfo* Level() const {
        // Null unless the mark's chapter is the selected one, because Numbered() looks only in the
        // selected chapter.
        return Runtime().select_chapter_id_ == chapter ? Numbered(level) : nullptr;
    }
    // Progress must be equal, not just high enough: once the level has gone further, the mark no
    // longer counts as reached.
    bool IsReached() const { return Level() && Level()->progress == progress; }
    // Unlike IsReached(), this stays true once the place is passed. For a mark of chapter 2, level
    // 5, progress 1, it is true in chapter 3, and in chapter 2 as soon as level 5 has progress 1
    // or more, but false in chapter 1.
    bool IsBehind() const {
        // Without the test for a positive chapter, an unset mark, with chapter -1, would lie
        // behind every chapter with a positive id.
        return chapter > 0 && Chapter() &&
               (chapter < Chapter()->id() || (Level() && Level()->progress >= progress));
    }

    int chapter = -1, level = 0, progress = 0;
};

bool TeachesCombo() {
    const Mark mark(InChina() ? ConstantId::kSecondTutorAtChina : ConstantId::kSecondTutorAt);
    // In China neither the new user's tutorial nor a real kitchen is asked for. The last number is
    // compared too, since IsReached() looks at the marked level's progress and not at which level
    // is being played.
    return InLevel() && (InChina() || (InKitchen() && Passed(kNewUser))) && mark.IsReached() &&
           LastNumber() == mark.level;
}

// This tutorial's constant holds the id of the level's row, not the level's number in its chapter.
bool TeachesBin() {
    const Mark mark(InChina() ? ConstantId::kDustbinTutorAtChina : ConstantId::kDustbinTutorAt);
    const LevelInfo* level = Level().level_info();
    // The row id is compared directly with the level in play, so neither the mark's chapter nor
    // Numbered() comes into it.
    return InKitchen() && Passed(kNewUser) && level && level->id() == mark.level &&
           level->progress == mark.progress;
}

bool TeachesLateObjective() {
    constexpr int kChapter = 8, kNumber = 30;
    // Numbered() is tested for null because IsAt() compares ids only and doesn't show that a
    // chapter object is there.
    return InChina() && InLevel() && IsAt(kChapter, kNumber) && Numbered(kNumber) &&
           Numbered(kNumber)->progress == LevelInfo::kTopGrade;
}

// Only main levels are played with the player's own upgrades; other levels lend upgrades.
bool WouldUpgradeHelp() {
    const GameItemEntry advice = PlayerLists::GetLevelList()->GetRecommendObj();
    // The advice must be a basefood or a machine. When a booster is advised instead, this is
    // false, and KeepsFailingWithout() deals with that case.
    return Level().level_info()->IsMainlineLevel() && !Endless().IsCurPlayLevelsEndless() &&
           (advice.IsObjBasefood() || advice.IsObjMachine());
}

// True only for a revive that the player has in stock, not for one that costs gems.
bool OffersStockedRevive() {
    const GamePropMenu* menu = Views().GetExistGamePropMenu();
    return InKitchen() && menu && menu->GetStockReviveButton();
}

bool ShowsWin() {
    const GameResult* result = Views().GetExistGameResult();
    // A result on screen isn't enough, as the level must also have ended in success.
    return result && Level().is_level_state_success();
}

// --- The map and the chapter screen

bool CanPayFor(std::initializer_list<const MachineInfo*> machines) {
    // The costs are added up, so the player must be able to pay for all the machines together.
    // With 400 coins, two upgrades of 300 and 200 are refused, though either alone could be paid.
    int coins = 0, gems = 0;
    for (const MachineInfo* machine : machines) {
        const ShopItemInfo* item = machine ? machine->GetNextShopItem() : nullptr;
        // One missing machine, or one with no further upgrade on sale, refuses the whole list,
        // since the lesson couldn't be played to its end.
        if (!item || !item->GetEconomyInfo()) return false;
        coins += machine->GetNextCoinCost();
        gems += item->GetEconomyInfo()->GetConsume(kWealthGem);
    }
    return Wallet().coin() >= coins && Wallet().gem() >= gems;
}

bool CanOpenGroup() {
    // Shared by kLevelGroup and kLevelGroupAgain; the second also needs the first to be passed, so
    // they come in that order.
    return OnMap() && Chapter() && Chapter()->CheckChapterLevelsOpen() && !User().IsAllMapsOpenTest() &&
           !Runtime().new_grade_passed_;
}

// False while the key that opens the next city is still to be shown, or the last restaurant's chest can still
// be opened.
bool CanTravel() {
    const MapInfo* city = PlayerLists::GetMapList()->GetCurMap();
    // There must be a next city and it must be open to the player; on the last city this ends
    // here.
    if (!city || !city->GetNextMap() || !city->GetNextMap()->CanOpen()) return false;
    const ChapterInfo* last = city->GetCurProgressChapter();
    if (last && last->CanGetReward()) return false;
    const bool has_won = Screens().appoint_state_ == EScreenAppointStateType_WonContinue;
    // appoint_value_ is read as a level id only in the WonContinue state. In other states `won`
    // stays null and holds nothing back.
    const LevelInfo* won =
        has_won && Chapter() ? Chapter()->GetLevelForID(Screens().appoint_value_) : nullptr;
    // Travel waits only if the level just won has both a new grade mark and a key from this play.
    return !won || !won->new_grade_mark || !won->key_got_this_play;
}

bool CanJoinGuild() {
    // Membership is asked of both the user's data and the guild manager, and either one saying yes
    // is enough to refuse.
    return User().IsEnableGuild() && Platform().IsInternetConnected() && Guilds().IsSignedIn() &&
           Guilds().CanOpenGuildByCheckLevel() && !User().is_guild_joined_ && !Guilds().IsJoinedTeam();
}

// --- Boosters

bool IsActive(int prop) { return Prop(prop) && Prop(prop)->CheckActive(); }
// Usable is asked separately from active: the lesson on getting a booster needs it active, the
// lessons on using it need CanUse().
bool IsUsable(int prop) { return Prop(prop) && Prop(prop)->CanUse(); }
bool IsKept(const TutorSteps::BoosterLessons& lessons) {
    // While this is true, the lessons of the plain booster are held back, both in AllowsBooster()
    // and in CanTeachUse().
    return Prop(lessons.kept_twin) && Prop(lessons.kept_twin)->IsAttachKeepTime();
}

const LevelInfo* SelectedLevel() {
    // enter_level_id_ is an id, so it goes to GetLevelForID() and not through Numbered().
    return Chapter() ? Chapter()->GetLevelForID(Runtime().enter_level_id_) : nullptr;
}

bool CanTeachUse(const TutorSteps::BoosterLessons& lessons) {
    // Repeats the test for the kept twin because IsTutorLimitProp() calls this without going
    // through AllowsBooster(). The lesson on getting the booster must be passed first.
    return OnMap() && Passed(lessons.get) && !IsKept(lessons) && IsUsable(lessons.booster) && SelectedLevel();
}

bool KeepsFailingWithout(int booster) {
    const LevelList& levels = *PlayerLists::GetLevelList();
    // The streak must be longer than the set count: with a count of 3, the fourth failure in a row
    // is the first that qualifies.
    if (levels.fail_streak <= User().GetPropTutorLevelFailedCount() || levels.last_level_id == 0)
        return false;
    if (!levels.GetLastChapter() || !levels.GetLastChapter()->IsMainLineChapter()) return false;
    const GameItemEntry advice = levels.GetRecommendObj();
    // The advice has to name this very booster, so a streak of failures brings up at most the
    // lesson that fits the advice.
    return advice.type == GameItemEntry::kProp && advice.id == booster;
}

bool AllowsBooster(int tutor, const TutorSteps::BoosterLessons& lessons) {
    if (IsKept(lessons) || !Prop(lessons.booster)) return false;
    // This lesson is decided before the open level is looked at, so it can come at any level, but
    // only after the lesson on use.
    if (tutor == lessons.recommend)  // recommends no booster that must be bought
        return Passed(lessons.use) && IsUsable(lessons.booster) && KeepsFailingWithout(lessons.booster);
    // The other two lessons belong to the level that opens the booster. Level objects are compared
    // by address, so a null selection is refused first.
    if (!SelectedLevel() || SelectedLevel() != Prop(lessons.booster)->GetOpenLevel()) return false;
    // A tutor that is neither `recommend` nor `get` is taken as the lesson on use.
    return tutor == lessons.get ? OnMap() && IsActive(lessons.booster) : CanTeachUse(lessons);
}

// --- All of them

bool Allows(int tutor) {
    // Keys are compared with >=, so passing 15 unnoticed does no harm, but failures must be
    // exactly 3.
    constexpr int kDinerKeys = 15, kFailures = 3;
    const GameLevel& play = Level();
    const PlayerInfo& player = Player();
    const ChapterList& chapters = *PlayerLists::GetChapterList();
    // clang-format off
    switch (tutor) {
        // Needs no condition of its own; that it runs once comes from the check for passed
        // tutorials in TutorManager::Start().
        case kNewUser: return true;
        case kCombo: return TeachesCombo();
        case kDustbin: return TeachesBin();
        // Held back where using the dustbin would break the level's own condition, and once the
        // objective is met or the result is running.
        case kBurntFood:
            return InKitchen() && !play.IsResultRunning() && !play.IsFullfilLevelObjective() &&
                   !play.IsLevelConditionNoUseDustbin();
        case kLevelFailed: return InKitchen() && !play.IsConditionFailed() && WouldUpgradeHelp();
        case kLoveObjective: return InKitchen() && play.IsLevelObjectiveLove();
        case kComboObjective: return InKitchen() && play.IsLevelObjectiveCombo();
        case TutorId::kLimitDuration: return InKitchen() && play.IsLevelLimitDuration();
        case kNoGuestGone: return InKitchen() && play.IsLevelConditionNoGuestGone();
        case kNoDustbin: return InKitchen() && play.IsLevelConditionNoUseDustbin();
        case kNoBurntFood: return InKitchen() && play.IsLevelConditionNoFoodScorch();
        case kNoWrongDish: return InKitchen() && play.IsLevelConditionNoSubmitError();
        case kReviveCondition: return OffersStockedRevive() && play.IsLevelExsitCondition();
        case kReviveGuests: return OffersStockedRevive() && play.IsLevelLimitGuest();
        case kReviveTime: return OffersStockedRevive() && play.IsLevelDurationLimit();
        case kEarlyFinish: return play.CheckPopTheEndEntry();
        case kCakePlay: return InKitchen() && InLevel() && Passed(kCakeGet) && IsUsable(BoosterId::kCake);
        case kCandyPlay: return InKitchen() && InLevel() && Passed(kCandyGet) && IsUsable(BoosterId::kCandy);

        case kFirstChapter:
            return OnMap() && chapters.GetCurProgressChapter() && chapters.GetCurProgressChapter()->id() == kDiner;
        case kUpgradeItem: return OnMap() && CanPayFor({StoveToUpgrade(), PlatesToUpgrade()});
        case kUpgradeAfterFailures:
            // TutorManager never stores this tutorial as passed when it ends, so this exact count
            // is what keeps it from coming after each failure.
            return play.level_info() && play.level_info()->cur_grade_failed_num == kFailures &&
                   CanPayFor({NeededMachine()});
        // Uses IsReached(), so the lesson is skipped if the level has gone beyond the mark, while
        // kDailyTasks and kPokeBall use IsBehind() and can still come later.
        case kGradeUp: return OnMap() && Mark(ConstantId::kUpgradeTutorAt).IsReached();
        case kLevelGroup: return CanOpenGroup();
        case kLevelGroupAgain: return Passed(kLevelGroup) && CanOpenGroup();
        case kKeys:
            return OnMap() && Chapter() && Chapter()->id() == kDiner && Chapter()->GetChapterCurKeysNum() >= kDinerKeys;
        case kNextMap: return CanTravel();
        case kEnergy: return !ChapterScreen();
        case kCakeGet: return OnMap() && IsActive(BoosterId::kCake);
        case kCandyGet:
            return OnMap() && IsActive(BoosterId::kCandy) && PlayerLists::GetMapList()->GetCurMap() &&
                   PlayerLists::GetMapList()->GetCurMap()->id() == 1;

        case kPiggy: return player.CheckPiggyActive() && player.IsPiggyDefaultGrade() && player.IsCurPiggyProgressFulfil();
        case kPiggyWalkthrough: return player.CheckPiggyActive();
        case kDailyTasks: return OnMap() && Mark(ConstantId::kDailyTaskTutorAt).IsBehind();
        case kPokeBall: return OnMap() && Mark(ConstantId::kVoucherTutorAt).IsBehind();
        case kChapterWorks: return OnMap() && ChapterWorks().GetCanGetRewardChapterWork();
        case kPhotos: return chapters.HasChapterUnlockPhoto();
        // Either of the two photo tutorials will do as the one that came before.
        case kDiaryPhoto: return (Passed(kOldPhotos) || Passed(kPhotos)) && chapters.HasChapterUnlockPhoto();
        case kDressUp: return Runtime().CanShowDressUpView();
        case kEndlessLevels: return Endless().IsAlive();
        case kGuild: return CanJoinGuild();
        case kChefRoad: return TutorPlaces::ChefRoad() && TutorPlaces::ChefRoad()->Is(ActivityType::kChefRoad);
        case kChefRoad3: return TutorPlaces::ChefRoad() && TutorPlaces::ChefRoad()->Is(ActivityType::kChefRoad3);
        case kAdventureParty: return AdventureParty();

        case kChinaObjective: return InChinaAt(1);
        case kChinaLimit: return InChinaAt(2);
        // Needs a won result on screen and a combo reward above zero, so there is something to
        // show.
        case kChinaComboResult: return InChinaAt(3) && ShowsWin() && play.GetComboReward() > 0;
        case kChinaPatience: return InChinaAt(4);
        case kChinaSecondObjective: return InChinaAt(5);
        case kChinaTime: return InChinaAt(6) && play.IsLevelLimitDuration();
        // Unlike the other lessons set in this chapter it starts on the map, when level 6 was the
        // last one.
        case kChinaBaseFood: return InChina() && OnMap() && IsAt(kDiner, 6);
        case kChinaLateObjective: return TeachesLateObjective();
    }
    // clang-format on
    const TutorSteps::BoosterLessons* lessons = TutorSteps::BoosterOf(tutor);
    // Ids without a case above end here: booster lessons are judged by their own rules, and an
    // unknown id is refused.
    return lessons && AllowsBooster(tutor, *lessons);
}

bool IsLeftOutOfMinigames(int tutor) {
    constexpr int kLeftOut[] = {
        kLevelFailed,     kReviveCondition,     kCakePlay,     kCandyPlay,  kDoubleIncomeUse,
        kNoBurnUse,       kInstantCookUse,      kReviveGuests, kReviveTime, kDoubleIncomeRecommend,
        kNoBurnRecommend, kInstantCookRecommend};
    // Applies only while a minigame chapter is selected. kCakeGet and kCandyGet aren't in the
    // list, so they still depend on their own conditions.
    return Chapter() && Chapter()->IsMinigameChapter() && std::ranges::count(kLeftOut, tutor) > 0;
}

bool InDiningCar() { return ActivityManager::GetCurPlayParty(ActivityType::kDiningCarParty); }

}  // namespace

bool TutorManager::IsTutorLimit(int tutor) {
    // True means the tutorial must not start. A current dining car party stops all tutorials,
    // whatever their own conditions say.
    return IsLeftOutOfMinigames(tutor) || InDiningCar() || !Allows(tutor);
}

bool TutorManager::IsTutorLimitProp(int tutor) {
    const TutorSteps::BoosterLessons* lessons = TutorSteps::BoosterOf(tutor);
    // Accepts only a booster's lesson on use and skips Allows(). So the level needn't be the one
    // that opens the booster, as AllowsBooster() would demand, and the minigame list isn't
    // consulted.
    return !lessons || tutor != lessons->use || InDiningCar() || !CanTeachUse(*lessons);
}
