// Chapter works.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

// The runtime list for chapter works, with one save call.
class ChapterWorkList : public RuntimeList {
public:
    void SaveChapterWorkInfo();
};
