#include "Implementary/Data/Dynamic/System/ChapterWorkList.h"

#include "Implementary/Builder/Built.h"

REGISTER_BUILT(ChapterWorkList)
