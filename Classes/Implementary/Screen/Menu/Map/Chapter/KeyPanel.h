// Says how many keys the chest at the end of the levels takes, and what is in it.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class KeyPanel final : public ChapterPart {
public:
    using ChapterPart::ChapterPart;

    void EnterLevelKeyInfo() const;
    void ExitLevelKeyInfo() const { HidePanel(kLevelKey); }

private:
    void RefreshLevelKeyInfo(const ChapterInfo& chapter) const;
    void ToggleReward(const ChapterInfo& chapter) const;
    void FindKeyLevel(const ChapterInfo& chapter) const;
};
