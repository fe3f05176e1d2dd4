// How the chapter screen leads the player on: to the next key, the next chapter, the next city.
#include <utility>

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/Data/Dynamic/Level/MapInfo.h"
#include "Implementary/Data/Dynamic/System/Activity/ActivityList.h"
#include "Implementary/Data/Dynamic/User/ListShortcuts.h"
#include "Implementary/Data/Dynamic/User/PlayerLists.h"
#include "Implementary/Data/Dynamic/UserInfo.h"
#include "Implementary/GameObject/Level/GameLevel.h"
#include "Implementary/GameObject/Level/PlayShortcuts.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/MapChoices.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/View/Shown.h"

// Tries the city's current chapter first, in a fixed order: locked, finished, ready to grade up, a
// level with a key, all levels open. Only then does it look through the rest of the city. The
// first case that fits decides.
bool GameChapterView::FindChapterLevelKey(bool from_first, bool return_to_map, bool offers_next) {
    // Set before the early returns and read later by CloseByPlayer, so each call replaces the wish
    // of the one before.
    return_to_map_on_close_ = return_to_map;
    const MapInfo* city = CityShown();
    ChapterInfo* chapter = city ? city->GetCurProgressChapter() : nullptr;
    if (!chapter) return false;
    if (!chapter->is_open) {
        EnterChapterLockInfo(chapter->id());
        return false;
    }
    // All keys of a finished restaurant are won: more come with the next restaurant.
    if (chapter->is_reward_got && offers_next && CheckChapterUnlockTips()) return true;
    if (chapter->GetChapterGradeUpLevel()) {
        EnterChapterInfo(chapter->id());
        return true;
    }
    if (LevelInfo* with_key = chapter->FindKeyLevel(from_first)) {
        // A level wanted by a running event goes before the plain key level, but only in a chapter
        // that still has a key to win.
        LevelInfo* for_event = chapter->FindActivityLevel();
        return OpenOnKeyLevel(*chapter, for_event ? *for_event : *with_key);
    }
    // No key is left here, so the last level is selected, or the tab that PlaceAfterFailures
    // advises opens instead. Without a last level the focus is 0, and the tab chooses.
    if (chapter->CheckChapterLevelsOpen() || chapter->CanGetReward()) {
        const LevelInfo* last = chapter->GetLastLevel();
        if (last) Runtime().SelectLevel(last);
        const ChapterPlace place =
            PlaceAfterFailures(*chapter, Level().level_info(), last ? last->GetLevelId() : 0);
        EnterChapterInfo(chapter->id(), place.tab, place.focus);
        return true;
    }

    const LevelInfo* elsewhere = city->GetCanGetKeyLevel(from_first);
    // The selection changes if a key lies elsewhere, or if the selected chapter belongs to another
    // city. With chapter 3 of this city selected and no key anywhere, chapter 3 opens again and
    // the result is false.
    if (elsewhere || !city->GetChapterForClsID(Runtime().select_chapter_id_)) {
        const LevelInfo* level = elsewhere ? elsewhere : city->GetCanPlayLevel();
        if (!level) return false;
        Runtime().SelectLevel(level);
    }
    EnterChapterInfo(Runtime().select_chapter_id_, EChapterInfoSubType_Level, Runtime().enter_level_id_);
    if (elsewhere) PointAtKeySoon(elsewhere);
    return elsewhere != nullptr;
}

bool GameChapterView::OpenOnKeyLevel(ChapterInfo& chapter, LevelInfo& level) {
    Runtime().SelectLevel(&level);
    // The level is selected by now, but the screen stays closed while the chapter's content is
    // missing. The result is still true, because a key level was found.
    if (!HaveChapterOrFetch(chapter, Fetch::Asking)) return true;
    const LevelInfo* played = Level().level_info();
    if (played && played->quit_this_play) played = nullptr;  // a player who gave up wants no advice
    // exchange uses the request up, so the upgrades are advised on one return only.
    const ChapterPlace place = std::exchange(Runtime().upgrade_tips_on_return_, false)
                                   ? PlaceForUpgrades(chapter)
                                   : PlaceAfterFailures(chapter, played, level.GetLevelId());
    EnterChapterInfo(chapter.id(), place.tab, place.focus);
    PointAtKeySoon(&level);
    return true;
}

void GameChapterView::PointAtKeySoon(const LevelInfo* level) {
    constexpr float kUntilListStands = 0.6f;
    // EnterChapterInfo may have refused to open, and then there is no list to point into.
    if (!IsShown()) return;
    // Keeps the number of the present visit, so call this after the screen has opened. If the
    // player changes or closes the tab within the 0.6 seconds, the numbers differ and nothing is
    // pointed at.
    const Callback point = [=, this, visit = visit_] {
        if (visit == visit_) TriggerLevelKeyTipsEffect(level);
    };
    DelayTimeFunc(kUntilListStands, point, editor_root());
}

bool GameChapterView::FindChapterCanPlayLevel() {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    if (!chapter && CityShown()) chapter = CityShown()->GetCanPlayChapter();
    const LevelInfo* level = chapter ? chapter->GetUnProgressMaxLevel() : nullptr;
    // With no new level to play, one worth replaying is taken.
    if (chapter && !level) level = chapter->GetReplayLevel();
    if (!level) return false;
    Runtime().SelectLevel(level);
    // EnterChapterInfo doesn't open a screen that shows already, so an open upgrade tab has to be
    // switched instead.
    if (IsShown() && tab_ != EChapterInfoSubType_Level)
        SelectChapterSubInfo(chapter->id(), EChapterInfoSubType_Level, {}, level->GetLevelId());
    else
        EnterChapterInfo(chapter->id(), EChapterInfoSubType_Level, level->GetLevelId());
    return true;
}

// Works through the reasons to stay silent and shows the panel only if none holds. The tab left
// last decides which other hint has precedence: the map's entrance tips after the levels, free
// coins after the upgrades.
bool GameChapterView::CheckNextChapterTips() {
    if (!Runtime().NeedNextChapterTips()) return false;
    GameMapView* map = Views().GetCurMapView();
    if (tab_ == EChapterInfoSubType_Level ? map && map->CheckEntranceTips() : Runtime().CheckFreeCoins({}))
        return false;
    if (Events().ExistRunningActivity() || User().IsAllMapsOpenTest()) return false;
    const MapInfo* city = CityShown();
    // The next city is worth a word only when the player was in this city's current chapter and no
    // locked chapter remains here.
    if (!city || city->GetCurProgressChapter() != Runtime().GetSelectChapterInfo() ||
        city->GetNextLockChapter())
        return false;
    const MapInfo* next = city->GetNextMap();
    if (!next || next->IsComingSoon() || next->is_open) return false;
    // The tip is counted when its panel closes, not when it opens.
    EnterMapLockInfo([] { Runtime().CountNexChapterTips(); });
    return true;
}

bool GameChapterView::CheckChapterUnlockTips(Callback on_close) {
    const ChapterInfo* chapter = CityShown() ? CityShown()->GetCanOpenChapter() : nullptr;
    if (!chapter) return false;
    // The lock panel waits until the chapter screen has closed, while the map below begins to
    // scroll to the chapter at once.
    ExitChapterInfo([=, this] { EnterChapterLockInfo(chapter->id(), on_close); });
    if (GameMapView* map = Views().GetCurMapView()) map->ScrollToChapter(chapter->id(), false);
    return true;
}
