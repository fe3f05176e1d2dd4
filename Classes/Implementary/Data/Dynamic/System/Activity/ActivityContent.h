// Downloads the content of a party, in whichever way this build gets it. No callback reports its arrival: the
// next check finds it.
#pragma once

class ActivityInfo;
class ChapterInfo;

namespace ActivityContent {

bool HasChapter(const ChapterInfo& chapter, bool download, bool with_message);
// Fetch is for builds without bundles. It asks for the store's asset pack. Unless the store was already
// delivering that, it also asks for the platform's resource pack. `AnyStoreAsks`: the player is asked before
// the store downloads.
enum class Source { Any, AnyStoreAsks, OnlyStore };
void Fetch(const ActivityInfo& party, Source source = Source::Any);
void FetchWithItsCity(const ActivityInfo& party);  // also the city whose kitchen it uses
void AskFor(const ActivityInfo& party);            // asks a player who wants to enter, then downloads

// --- Only from bundles or the store
void FetchCity(int city, bool asks);
bool FetchForPhoto(const ChapterInfo& chapter, bool asks);  // false: the chapter belongs to no party

}  // namespace ActivityContent
