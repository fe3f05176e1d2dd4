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
inline constexpr int kLevelForSecondCity = 7;  // fetched from this player level on: many players quit before

// Where the player was asked to download, for reports.
enum EPlace { kAskedInPicker, kAskedOnMap, kAskedForEvent };

void Tell(EStringId text);
void TellToWait();                              // also reports the message to the growth engine
void Ask(EStringId question, Callback agreed);  // reports the answer to the growth engine

int ProgressCity();
std::vector<int> PartiesToFetch();  // ids of the running parties; empty for a beginner

}  // namespace Downloads
