// Says why a chapter or the next city is closed, and opens it when there are enough keys.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterPart.h"

class MapInfo;

// Keeps no record of what is on display: methods that need a chapter or city take it as a
// parameter, and on_close comes with each Enter call.
class LockPanel final : public ChapterPart {
public:
    explicit LockPanel(GameChapterView& view);

    void EnterChapterLockInfo(ChapterInfo* chapter, const Callback& on_close) const;
    void EnterMapLockInfo(const Callback& on_close) const;

private:
    bool Show(const std::string& operation, const Callback& on_close) const;
    void RefreshChapterLockInfo(ChapterInfo& chapter) const;
    void RefreshMapLockInfo(const MapInfo& city) const;
    void ShowKeys(int held, int needed) const;
    void ShowComingSoon(EStringId words, std::string_view place) const;
    void OfferFind() const;
    void OfferTravel(const MapInfo& city, MapInfo& next) const;
    void OpenChapter(ChapterInfo& chapter) const;
    void EnterOpened(const ChapterInfo& chapter) const;
    void FindKeys() const;

    // Both stay null unless the constructor sets them, because the methods are const and can't
    // assign them later.
    Skeleton *host_ = nullptr, *bus_ = nullptr;
};
