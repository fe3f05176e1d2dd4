// A chapter's photo in a list, the layout part "photo-cell".
#pragma once

#include "Core/Callback.h"

class ChapterInfo;
class Widget;

// A tap runs `collect` while a reward waits, otherwise `open` if the photo is complete.
void FillPhotoCell(Widget* cell, ChapterInfo& chapter, Callback open, Callback collect);
// Pays the photo's reward on the reward panel. `done` runs once, also if no reward waits.
void CollectPhotoReward(ChapterInfo& chapter, const Callback& done);
