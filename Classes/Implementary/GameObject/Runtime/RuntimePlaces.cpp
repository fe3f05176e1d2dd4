// Takes the player to a chapter, to a level of some kind, or to the level of a task.
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"

#include "Core/Names/WorkKinds.h"
#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/ChapterList.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/Level/MapList.h"
#include "Implementary/Data/Dynamic/System/Daily/AchievementList.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DailyTaskList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkInfo.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkList.h"
#include "Implementary/Data/Dynamic/System/Daily/DayWorkRules.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/Data/Static/Player/StaticDayWorkTbl.h"
#include "Implementary/Data/Static/Player/StaticGamblingTbl.h"
#include "Implementary/GameObject/Activity/ActivityManager.h"
#include "Implementary/GameObject/Popups/MenuPopManager.h"
#include "Implementary/GameObject/Runtime/ChapterPlaces.h"
#include "Implementary/SaveRecords/GameRecordManager.h"
#include "Implementary/Screen/Doors.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/ScreenManager.h"
#include "Implementary/Screen/ViewLogic.h"
#include "Implementary/Screen/ViewManager.h"
#include "Shared/Tools/UtilsTime.h"
#include "engine/base/Log.h"

namespace {

// Tabs 1 and 2 pass through and anything else becomes 0: 2 stays 2, while 7 and -1 both give 0.
// GoToChapter treats 0 as no particular tab asked for.
int KnownTab(int tab) { return tab == 1 || tab == 2 ? tab : 0; }

// Finds the level that suits what the player came for. The result can be null, for instance when a
// chapter has no level of the wanted kind, and GoToChapter then goes through its own fallbacks.
LevelInfo* LevelOfKind(const ChapterInfo& chapter, int kind) {
    switch (kind) {
        case RuntimeInfo::kLoveLevel:
            return chapter.GetLastLoveLevel();
        case RuntimeInfo::kNoGuestGone:
            return chapter.GetLastNoGuestGoneLevel();
        case RuntimeInfo::kNoFoodFail:
            return chapter.GetLastNoFoodFailLevel();
        case RuntimeInfo::kNoDustbin:
            return chapter.GetLastNoDustbinUsedLevel();
        case RuntimeInfo::kKeyLevel:
            return chapter.FindKeyLevel(false);
        case RuntimeInfo::kLoveOrLast:
            // The first level found wins: love level, then last played, then last replayed. If
            // none of them exists, GetLevel(1) is the answer.
            for (LevelInfo* level :
                 {chapter.GetLastLoveLevel(), chapter.GetLastPlayLevel(), chapter.GetLastReplayLevel()})
                if (level) return level;
            return chapter.GetLevel(1);
        default:
            // Kinds without a case of their own, kAnyLevel among them, prefer a key level, then
            // the last played, then the last replayed. Null here tells GoToChapter that the
            // chapter may be finished.
            for (LevelInfo* level :
                 {chapter.FindKeyLevel(false), chapter.GetLastPlayLevel(), chapter.GetLastReplayLevel()})
                if (level) return level;
            return nullptr;
    }
}

bool IsShownMap(int map) {
    // Without a current map the answer is false, so callers take the way through TravelTo.
    const MapInfo* shown = PlayerLists::GetMapList()->GetCurMap();
    return shown && shown->id() == map;
}

// On arrival the pop-up chain carries out `purpose`. A city whose content is missing isn't entered: the first
// city would show in its place, with the missing city's coins.
void TravelTo(int map, EScreenAppointStateType purpose, int chapter, int level_id, int tab) {
    const MapInfo* city = PlayerLists::GetMapList()->map(map);
    if (!city || !HaveCityOrFetch(*city, CityDoor::Bus)) return;
    // Noted after the city test, so a trip that is refused leaves no tab behind for a later
    // arrival.
    Runtime().pending_chapter_tab_ = KnownTab(tab);
    // GoMap must come before GetCurMapLayoutId, which asks for the layout of the current map. The
    // appointment is set before loading starts, so that it is in place when the map screen
    // arrives.
    PlayerLists::GetMapList()->GoMap(map);
    ViewManager::SharedViewManager()->ResetLayoutLoadSec(Screens().GetCurMapLayoutId());
    Screens().SetScreenAppointState(purpose, chapter, level_id);
    Screens().LoadingAndGoToScreen(EGameScreenID_GameMap, false);
}

// Picks a level in the chapter, then takes one of three ways: travel if the chapter's city isn't
// shown, show the lock if the chapter is closed, or open it with the level selected. A finished
// chapter passes the player on to the next one. Null and chapters outside the main line are
// ignored.
void GoToChapter(ChapterInfo* chapter, int tab, int kind, bool keeps_selection) {
    if (!chapter || !chapter->IsMainLineChapter()) return;
    const LevelInfo* level = nullptr;
    // For a chapter that is coming soon, level stays null. In the shown city that leads to the
    // lock, and in another city TravelTo gets level id 0.
    if (!chapter->IsComingSoon()) {
        level = LevelOfKind(*chapter, kind);
        if (!level) level = chapter->FindKeyLevel(false);
        // Applies when no level was found, the reward is taken and no tab was asked for. With tab
        // 1 or 2 a finished chapter still opens. The call repeats for each next chapter: if 3 and
        // 4 are finished and 5 isn't, asking for 3 ends at 5.
        if (!level && chapter->is_reward_got && KnownTab(tab) == 0) {  // nothing is left to do here
            if (ChapterInfo* next = chapter->GetMapInfo()->GetNextChapter(chapter))
                return GoToChapter(next, tab, kind, keeps_selection);
            // The city has no further chapter. If the player's progress is in another city, the
            // trip goes there with chapter and level 0; if that city is already shown, the lock
            // appears and the map scrolls back to the selected chapter.
            const int ahead = PlayerLists::GetMapList()->GetCurProgressMap()->id();
            if (!IsShownMap(ahead)) return TravelTo(ahead, EScreenAppointStateType_ChapterPlace, 0, 0, 0);
            ChapterPlaces::ShowLock(0);
            return ChapterPlaces::ScrollTo(Runtime().select_chapter_id_);
        }
        if (!level) level = chapter->GetLastLevel();  // the chest that locks the next levels is beside it
        // Last resort, so that a chapter without a last level can still be opened at its first
        // entry.
        if (!level) level = chapter->GetLevel(0);
    }
    if (!IsShownMap(chapter->GetChapterMapId()))
        return TravelTo(chapter->GetChapterMapId(), EScreenAppointStateType_ChapterPlace, chapter->id(),
                        level ? level->GetLevelId() : 0, tab);
    // Reached with the right city shown. A null level must stop here, because the lines below use
    // it without another test.
    if (!level || !chapter->is_open) {
        ChapterPlaces::ShowLock(chapter->id());
        return ChapterPlaces::ScrollTo(Runtime().select_chapter_id_);
    }
    const LevelInfo* selected = Runtime().GetEnterLevelInfo();
    // The player's own choice survives only if the caller allows it and it is a playable level of
    // this very chapter; otherwise the level found above replaces it.
    if (!keeps_selection || !selected || selected->GetChapterInfo() != chapter || !selected->CanLevelPlay())
        Runtime().SelectLevel(level);
    // Read after SelectLevel, so the focus follows the selection just made. With tab 1 or 2 there
    // is no level to focus on, and 0 is passed.
    const int focus = KnownTab(tab) == 0 ? Runtime().enter_level_id_ : 0;
    if (!ChapterPlaces::OpenSelected(KnownTab(tab), focus))  // the chapter isn't downloaded yet
        ChapterPlaces::ScrollTo(Runtime().select_chapter_id_);
    else if (level->HasKey())
        ChapterPlaces::PointAtKey(0.6f);
    else if (kind == RuntimeInfo::kKeyLevel)
        OpenWaitingChest();
}

// `work` is the daily work or a daily task.
template <class Work>
void GoToWork(const Work& work, bool leaves_party) {
    // Done before the level is looked up, so the party is left even when no place for the work is
    // found.
    if (leaves_party) ActivityManager::ClearCurPlayParty();
    if (work.static_daywork()->logic_type() == DayWorkKind::kKey) {
        // The next keys may wait in a restaurant or a city that is still closed.
        if (!DayWorkRules::KeyLevel())
            return GoToChapter(PlayerLists::GetChapterList()->GetCurObjectiveChapter(), 0,
                               RuntimeInfo::kKeyLevel, false);
        // A key level exists in this case. If a chest can already be opened, it opens and nobody
        // has to travel; otherwise the work's own level is used below, as for other kinds.
        if (Runtime().FindChapterLevelKey(false, true)) return OpenWaitingChest();
    }
    int tab = 0;
    const LevelInfo* level = work.GetWorkLevel(tab);
    const int chapter = level ? level->static_level()->chapter_id() : 0;
    const MapInfo* map = level ? PlayerLists::GetMapList()->GetMapForChapterID(chapter) : nullptr;
    // Covers both a work without a level and a chapter that belongs to no map: in either case the
    // player stays where they are.
    if (!map) return;
    if (IsShownMap(map->id())) {
        // OpenSelected opens what is selected, so the level has to be selected first.
        Runtime().SelectLevel(level);
        ChapterPlaces::OpenSelected(KnownTab(tab), 0, true);
        return;
    }
    // In another city the level can't be opened yet. Its chapter, level and tab travel along, and
    // the DayWork purpose lets the arrival finish the job.
    TravelTo(map->id(), EScreenAppointStateType_DayWork, chapter, level->GetLevelId(), tab);
}

}  // namespace

void RuntimeInfo::GoChapterPlace(ChapterInfo* chapter) { GoToChapter(chapter, 0, kAnyLevel, false); }

void RuntimeInfo::GoChapterPlace(ChapterInfo* chapter, int tab, int level_kind) {
    // Kinds below kLoveLevel keep the player's selected level if it still fits; kLoveLevel and
    // those above replace it. The order of the enum therefore matters when a kind is added.
    GoToChapter(chapter, tab, level_kind, level_kind < kLoveLevel);
}

void RuntimeInfo::FindDayWorkPlace() {
    // Without a current work nothing happens. The false leaves a running party as it is, unlike
    // the route for daily tasks.
    if (const DayWorkInfo* work = PlayerLists::GetDayWorkList()->GetCurDayWorkInfo()) GoToWork(*work, false);
}

void RuntimeInfo::NavigateToDailyTaskExecution(DailyTaskInfo* task) {
    // GoToWork uses static_daywork without testing it, so a task without one is turned away here.
    if (!task || !task->static_daywork()) return;
    const int kind = task->static_daywork()->logic_type();
    // Clothing tasks are done in the wardrobe and need no level, so the current party isn't
    // cleared for them.
    if (kind == DayWorkKind::kClothBought || kind == DayWorkKind::kClothWorn)
        OpenWardrobe();
    else
        GoToWork(*task, true);
}

void RuntimeInfo::HandleMapEnter(const Callback& done) {
    arrival_date_ = Utils::getSystemTimeFormatForDay(0);
    SharedMenuPopManager()->HandleMapEnter(done);
    UploadUserDataAnalytic();
    // Saved before KeepInCloud is called, so the last player's data is stored by the time the
    // upload is asked for.
    User().SaveLastPlayerInfo();
    Records().KeepInCloud();
}

bool RuntimeInfo::IsAnyChapterUINeedShow() const {
    const GameChapterView* chapters = Views().GetExistGameChapterView();
    // Looks for an existing chapter view and doesn't count on one: without it, the party menus
    // alone decide. They aren't asked when the chapter view already has to come back.
    return (chapters && chapters->must_come_back()) || TellPartyMenus(PartyMenus::AnyWaits);
}

void RuntimeInfo::CheckAllChapterUIShow() {
    if (GameChapterView* chapters = Views().GetExistGameChapterView()) chapters->CheckChapterUIShow();
    // The counterpart is HandleAllChapterUIShow, which uncovers the party menus again. Without
    // that call they stay covered.
    TellPartyMenus(PartyMenus::Cover);
}

void RuntimeInfo::HandleAllChapterUIShow() {
    if (GameChapterView* chapters = Views().GetExistGameChapterView()) chapters->HandleChapterUIShow();
    TellPartyMenus(PartyMenus::Uncover);
}

void RuntimeInfo::HanldeDayWork(int logic, int a, int b) {
    // One event is offered to both the daily work and the daily tasks, so a single action can
    // advance the two at once.
    PlayerLists::GetDayWorkList()->UpdateDayWorkInfo(logic, a, b);
    DailyTasks().UpdateDailyTaskInfo(logic, a, b);
}

void RuntimeInfo::HandleAchievement(int type, int amount) {
    PlayerLists::GetAchievementList()->UpdateAchievementProgress(type, amount);
}

void RuntimeInfo::HandleUnlockEffect(int shop_item) {
    constexpr EViewId kCityPicker = 48;
    // The unlock is shown in the view that belongs to the current screen: the city picker, the
    // restaurant of a level, or the city map. On other screens the id is 0. If the view doesn't
    // exist at the moment, no effect is played.
    const EViewId view = Screens().cur_screen_id() == EGameScreenID_GameMapSelect ? kCityPicker
                         : IsGamePlayScreen()   ? Screens().GetCurChapterContentLayoutId()
                         : IsGameSelectScreen() ? Screens().GetCurMapLayoutId()
                                                : 0;
    if (ViewLogic* logic = Views().GetViewNow(view)) logic->HandleUnlock(shop_item);
}

const StaticGambling* RuntimeInfo::PlayGambling(int weight_type) {
    const StaticGamblingTbl& table = *StaticGamblingTbl::SharedStaticGamblingTbl();
    gambling_groups_.clear();
    const StaticGambling* prize =
        table.static_gambling(table.GetRandomGambling(weight_type, gambling_groups_));
    // Null is still returned after the log entry, so callers must be ready for a draw without a
    // prize.
    if (!prize) LogFault("RuntimeInfo::PlayGambling: nothing can be drawn for stake %d", weight_type);
    return prize;
}

int RuntimeInfo::GetCurGamblingGoupType(int index) const {
    // An index outside the groups gives 0 instead of reading past the end: with three groups, 2 is
    // the last valid index and 3 gives 0. std::ssize is signed, so the comparison with an int
    // stays signed too.
    return index >= 0 && index < std::ssize(gambling_groups_) ? gambling_groups_[index] : 0;
}
