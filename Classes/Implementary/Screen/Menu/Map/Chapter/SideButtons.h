// The buttons around the chapter screen: running events, the mystic shop, the month card and the levels gift.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class ActivityInfo;
struct ActivityKind;

class SideButtons final : public ChapterPart {
public:
    explicit SideButtons(GameChapterView& view);

    void Refresh() const;
    void RefreshLevelsGift() const;
    static void RefreshActivityProgress(const ActivityInfo& event, Node* button);

private:
    void OpenEvent(const ActivityKind& kind) const;
    void OpenMonthCard() const;
    void OpenLevelsGift() const;
    float RefreshTimed() const;  // returns the seconds until a text changes, as does RefreshLottery
    float RefreshLottery() const;
};
