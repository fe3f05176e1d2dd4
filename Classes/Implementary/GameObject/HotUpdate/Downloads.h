// What bundles, the store's asset packs and the platform's resource packs have in common.
#pragma once

#include <vector>

#include "Core/Callback.h"
#include "Core/Ids.h"
#include "Core/Names/TextIds.h"

namespace Downloads {

inline constexpr EStringId kNoStoreServices = 82, kAskForCity = 30281, kStillDownloading = 30282,
                           kWaitsForWifi = 30283, kNoPackService = 30317, kAskForContent = 30318;

inline constexpr int kOfflineError = 20000;    // in reports
inline constexpr int kLevelForSecondCity = 7;  // it is fetched ahead from then on: many never get that far

// What reports say of the place that asked.
enum EPlace { kAskedInPicker, kAskedOnMap, kAskedForEvent };

void Tell(EStringId text);
void TellToWait();                              // the growth engine hears of it
void Ask(EStringId question, Callback agreed);  // the growth engine hears either answer

int ProgressCity();
std::vector<int> PartiesToFetch();  // those whose days these are; none for a beginner

}  // namespace Downloads
