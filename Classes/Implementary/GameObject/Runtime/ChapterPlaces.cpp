/*
 * Passes requests on to the map view and the chapter view, which are looked up at each call. If a
 * view or level that a request needs isn't there, nothing is shown. OpenSelected alone tells its
 * caller whether it worked.
 */
#include "Implementary/GameObject/Runtime/ChapterPlaces.h"

#include "Core/Shortcuts.h"
#include "Implementary/Builder/SceneBuilder.h"
#include "Implementary/Data/Dynamic/Level/ChapterInfo.h"
#include "Implementary/Data/Dynamic/Level/LevelInfo.h"
#include "Implementary/GameObject/Runtime/RuntimeInfo.h"
#include "Implementary/Screen/Menu/Map/Chapter/GameChapterView.h"
#include "Implementary/Screen/Menu/Map/City/GameMapView.h"
#include "Implementary/Screen/Menu/Map/Shared/ContentFetch.h"
#include "Implementary/Screen/View/ViewDelays.h"

namespace ChapterPlaces {

bool OpenSelected(int tab, int level_id, bool asks) {
    const ChapterInfo* chapter = Runtime().GetSelectChapterInfo();
    const ChapterPlace place{static_cast<EChapterInfoSubType>(tab), level_id};
    // The chapter is checked before it is dereferenced, and a chapter that can't open yet leaves
    // the map where it is.
    if (!chapter || !OpenOrFetchChapter(*chapter, place, asks ? Fetch::Asking : Fetch::Quietly)) return false;
    ScrollTo(chapter->id());
    return true;
}

void ScrollTo(int chapter) {
    if (GameMapView* map = Views().GetCurMapView()) map->ScrollToChapter(chapter, false);
}

void PointAtKey(float delay) {
    // The view and the level are looked up after the delay, because the player may have left the
    // screen or selected another level by then.
    ViewDelays::DelayTimeFunc(delay, [] {
        GameChapterView* chapters = Views().GetExistGameChapterView();
        if (const LevelInfo* level = Runtime().GetEnterLevelInfo(); chapters && level)
            chapters->TriggerLevelKeyTipsEffect(level);
    });
}

void ShowLock(int chapter) {
    if (GameChapterView* chapters = Views().GetGameChapterView())
        chapter == 0 ? chapters->EnterMapLockInfo() : chapters->EnterChapterLockInfo(chapter);
}

}  // namespace ChapterPlaces
