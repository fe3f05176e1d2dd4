// What a thrifty player would do next in the campaign, from the state of the game alone.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterTab.h"

class ChapterInfo;
class LevelInfo;
class MapInfo;

struct Errand {
    enum Kind { None, Travel, OpenChapter, OpenChest, Upgrade, Play } kind = None;
    MapInfo* city = nullptr;
    ChapterInfo* chapter = nullptr;
    ChapterPlace place = {};  // the level, food or machine
    LevelInfo* level = nullptr;
    bool is_for_coins = false;

    // `stuck`: a level that was lost too often to be tried again at once. Returns kind None once the first
    // grade of every level has been won.
    static Errand Next(const LevelInfo* stuck);
};
