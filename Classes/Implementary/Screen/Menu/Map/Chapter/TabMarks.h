// Marks the upgrade tabs: with an arrow if the selected level needs an upgrade there, and with a bubble if a
// growth strategy asks for it.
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
