// Where the player gets on with a chapter work.
#pragma once

class ChapterInfo;
class StaticChapterWork;

struct WorkPlace {
    ChapterInfo* chapter = nullptr;  // null: there is no such place
    int tab = 0, level_kind = 0;     // see RuntimeInfo::GoChapterPlace
};

WorkPlace PlaceOfWork(const StaticChapterWork& work);
bool CanGoToWork(const StaticChapterWork& work);  // false: no place, or no level won there yet
