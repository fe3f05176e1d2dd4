// Moved; this stays until nobody includes it any more.
#include "Implementary/SaveRecords/GameRecordManager.h"
