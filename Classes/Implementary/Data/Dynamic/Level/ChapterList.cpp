#include "Implementary/Data/Dynamic/Level/ChapterList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ChapterList)

void ChapterList::CheckChapterLevels() { NOT_BUILT("chapter progress"); }
void ChapterList::CheckChaptersPinkLevels() { NOT_BUILT("chapter progress"); }
void ChapterList::CheckMapIsOpen() { NOT_BUILT("chapter progress"); }
void ChapterList::CheckMainFoodTutor() { NOT_BUILT("chapter progress"); }

void ChapterList::SaveChapterInfo() { NOT_BUILT("the list's records"); }
