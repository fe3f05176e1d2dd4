// The arrow on an upgrade tab that the selected level needs, and the bubble with which the growth engine
// insists on it.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class TabMarks final : public ChapterPart {
public:
    explicit TabMarks(GameChapterView& view);

    void Refresh();
    void HideTips();

private:
    void RefreshChapterUpgradeTip(EChapterInfoSubType tab);

    bool is_tip_showing_ = false;
};
