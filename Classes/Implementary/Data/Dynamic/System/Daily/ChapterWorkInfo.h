// A task over a whole chapter or city, in steps.
#pragma once

#include "engine/base/Object.h"

class ChapterWorkInfo : public Object {
public:
    bool IsGradeComplte(int grade) const;
    bool IsCurIndexMax() const;
    int GetCurProgress() const;
};
