// Asks for the downloadable content of a party, in whichever way this build gets it. Nothing waits for it:
// the next check finds it there.
#pragma once

class ActivityInfo;
class ChapterInfo;

namespace ActivityContent {

bool HasChapter(const ChapterInfo& chapter, bool download, bool with_message);
// Where there are no bundles: the store's asset packs, or else the platform's resource packs.
enum class Source { Any, AnyStoreAsks, OnlyStore };
void Fetch(const ActivityInfo& party, Source source = Source::Any);
void FetchWithItsCity(const ActivityInfo& party);  // also the city whose kitchen it uses
void AskFor(const ActivityInfo& party);            // the player wants into it

// --- Only from bundles or the store
void FetchCity(int city, bool asks);
bool FetchForPhoto(const ChapterInfo& chapter, bool asks);  // false: it is no party's

}  // namespace ActivityContent
