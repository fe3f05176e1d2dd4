// Lets other code open the chapter screen, and point at things in it, on the map that is shown.
#pragma once

namespace ChapterPlaces {

// Opens the selected chapter and scrolls the map to it. Returns false if its content is missing: the download
// starts now or, with `asks`, when the player agrees.
bool OpenSelected(int tab, int level_id = 0, bool asks = false);
void ScrollTo(int chapter);
void PointAtKey(float delay);  // of the selected level
// Shows why the chapter is closed; chapter 0: why the next city is.
void ShowLock(int chapter);

}  // namespace ChapterPlaces
