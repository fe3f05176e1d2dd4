// A chapter's photo in a list, the layout part "photo-cell".
#pragma once

#include "Core/Callback.h"

class ChapterInfo;
class Widget;

// A tap runs `collect` while a reward waits, else `open` for a complete photo.
void FillPhotoCell(Widget* cell, ChapterInfo& chapter, Callback open, Callback collect);
// On the reward panel. `done` runs once, also when none waits.
void CollectPhotoReward(ChapterInfo& chapter, const Callback& done);
