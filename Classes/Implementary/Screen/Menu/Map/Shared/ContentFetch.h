// The ways into a chapter or a city, whose content may have to be fetched first. The Have... functions return
// whether it is installed; if not, they ask for it, and the player tries again later.
#pragma once

#include "Implementary/Screen/Menu/Map/Chapter/ChapterTab.h"

class ChapterInfo;
class MapInfo;

enum class Fetch { Asking, Quietly };

bool HaveChapterOrFetch(const ChapterInfo& chapter, Fetch how);
// Opens the chapter screen on a tab. False: the content is missing.
bool OpenOrFetchChapter(const ChapterInfo& chapter, ChapterPlace place = {}, Fetch how = Fetch::Quietly);

enum class CityDoor { Bus, Picker };
bool HaveCityOrFetch(const MapInfo& city, CityDoor door);
// The endless levels' chapter comes with its city, or in a bundle of its own.
bool HaveEndlessChapterOrFetch(const ChapterInfo& chapter);
// Goes to the city, through the loading screen.
void TravelTo(const MapInfo& city);

// Fetches the player's city and the next one in the background, on the way from the title.
void FetchComingCities(bool before_first_level);
// StartDownloadChapter and StartDownloadMap start without asking, even if the content is installed.
void StartDownloadChapter(const ChapterInfo* chapter, bool with_message);
void StartDownloadMap(const MapInfo* city, bool with_message);
