// Asks for the downloadable content of a party, in whichever way this build gets it. Nothing waits for it:
// the next check finds it there.
#pragma once

class ActivityInfo;
class ChapterInfo;

namespace ActivityContent {

bool HasChapter(const ChapterInfo& chapter, bool check_bundle, bool quiet);
void Fetch(const ActivityInfo& party);
void FetchWithItsCity(const ActivityInfo& party);  // also the city whose kitchen it uses
void FetchForPhoto(const ChapterInfo& chapter);

}  // namespace ActivityContent
