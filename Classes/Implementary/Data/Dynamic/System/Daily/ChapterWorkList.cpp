#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkList.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ChapterWorkList)

void ChapterWorkList::SaveChapterWorkInfo() { NOT_BUILT("the list's records"); }

ChapterWorkInfo* ChapterWorkList::GetChapterWorkInfoForKey(int kind, int key) const {
    NOT_BUILT("chapter works");
    return nullptr;
}

bool ChapterWorkList::UpdateChapterWorkInfo(int kind, int key, int amount, bool save) {
    NOT_BUILT("chapter works");
    return false;
}

void ChapterWorkList::ResetChapterWorkInfo(int kind, int key, int amount) { NOT_BUILT("chapter works"); }

void ChapterWorkList::ReadChapterWorkInfo() { NOT_BUILT("chapter works"); }

void ChapterWorkList::ForceFinishLevelProgressChaterWorks(LevelInfo* level) { NOT_BUILT("chapter works"); }
