// The tabs of the chapter screen.
#pragma once

using EChapterInfoSubType = int;
enum : EChapterInfoSubType {
    EChapterInfoSubType_Level,
    EChapterInfoSubType_BaseFood,
    EChapterInfoSubType_Machine
};

struct ChapterPlace {
    EChapterInfoSubType tab = EChapterInfoSubType_Level;
    int focus = 0;  // a level's number, or a food's or machine's id; if the tab lacks it, the tab chooses
    bool operator==(const ChapterPlace&) const = default;
};
