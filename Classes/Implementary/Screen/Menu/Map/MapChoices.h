// What the maps and the chapter screen decide and compute, without their widgets.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterTab.h"

class ChapterInfo;
class LevelInfo;
class MapInfo;

// --- On a map
inline constexpr int kStarPips = 14;
int LitPips(int stars, int levels);
ChapterInfo* ChapterToPointAt(const MapInfo& city);  // null: nothing is left to play for

// --- The cell after a chapter's levels
enum class ExtraCell { None, NextGroup, Reward, HardLevel };
ExtraCell ExtraCellOf(const ChapterInfo& chapter);

// --- Where the chapter screen opens
// On `level`, or on the upgrades if the player has lost `played`, a level of this chapter, so often that an
// upgrade should come first.
ChapterPlace PlaceAfterFailures(const ChapterInfo& chapter, const LevelInfo* played, int level);
ChapterPlace PlaceForUpgrades(const ChapterInfo& chapter);
LevelInfo* LevelAfterNewGrade(const ChapterInfo& chapter);
// The third failure of a grade brings a tutorial, where the live team wants that.
bool IsTutorDueAfterFailures(const ChapterInfo* chapter, const LevelInfo* played);

// --- The middle of slot `index` of `count`, with equal gaps between and around them
float SlotMiddle(int index, int count, float slot_width, float row_width);

// --- Heights on the bar of the endless levels, from its middle
struct FishHeights {
    float fish = 0, ceiling = 0;
};
FishHeights FishOnBar(float share, float bar_length, float fish_height);
