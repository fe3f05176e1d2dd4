// Asks for the downloadable content of a party, in whichever way this build gets it. Nothing waits for it:
// the next check finds it there.
#pragma once

class ActivityInfo;
class ChapterInfo;

namespace ActivityContent {

bool HasChapter(const ChapterInfo& chapter, bool check_bundle, bool quiet);
// Where there are no bundles: the store's asset packs, or else the platform's resource packs.
enum class Source { Any, AnyStoreAsks, OnlyStore };
void Fetch(const ActivityInfo& party, Source source = Source::Any);
void FetchWithItsCity(const ActivityInfo& party);  // also the city whose kitchen it uses
void FetchForPhoto(const ChapterInfo& chapter);

}  // namespace ActivityContent
