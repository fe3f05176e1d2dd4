// Per-chapter progress.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class ChapterList : public RuntimeList {
public:
    void CheckChapterLevels();
    void CheckChaptersPinkLevels();
    void CheckMapIsOpen();
    void CheckMainFoodTutor();
    void SaveChapterInfo();
};
