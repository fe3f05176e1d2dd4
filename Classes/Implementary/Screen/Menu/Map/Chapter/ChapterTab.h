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
    int focus = 0;  // a level's number, or the id of a food or machine; one without a cell counts as 0
    bool operator==(const ChapterPlace&) const = default;
};
