// Downloads the content of a party, in whichever way this build gets it. No callback reports its arrival: the
// next check finds it.
#pragma once

class ActivityInfo;
class ChapterInfo;

namespace ActivityContent {

bool HasChapter(const ChapterInfo& chapter, bool download, bool with_message);
// For builds without bundles: asks for the store's asset packs, and if it has none, for the platform's
// resource packs. `AnyStoreAsks`: the store may ask the player.
enum class Source { Any, AnyStoreAsks, OnlyStore };
void Fetch(const ActivityInfo& party, Source source = Source::Any);
void FetchWithItsCity(const ActivityInfo& party);  // also the city whose kitchen it uses
void AskFor(const ActivityInfo& party);            // asks a player who wants to enter, then downloads

// --- Only from bundles or the store
void FetchCity(int city, bool asks);
bool FetchForPhoto(const ChapterInfo& chapter, bool asks);  // false: the chapter belongs to no party

}  // namespace ActivityContent
