/*
 * Registers the chapter work list; its save call only invokes NOT_BUILT.
 */
#include "Implementary/Data/Dynamic/System/ChapterWorkList.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(ChapterWorkList)

void ChapterWorkList::SaveChapterWorkInfo() { NOT_BUILT("the list's records"); }
