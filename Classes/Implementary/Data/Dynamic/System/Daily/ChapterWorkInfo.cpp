#include "Implementary/Data/Dynamic/System/Daily/ChapterWorkInfo.h"

#include "engine/base/Log.h"

bool ChapterWorkInfo::IsGradeComplte(int grade) const {
    NOT_BUILT("chapter works");
    return false;
}

bool ChapterWorkInfo::IsCurIndexMax() const {
    NOT_BUILT("chapter works");
    return false;
}

int ChapterWorkInfo::GetCurProgress() const {
    NOT_BUILT("chapter works");
    return 0;
}
