#include "Implementary/Data/Dynamic/Growth/GrowthGravityEventList.h"

#include "Core/Built.h"
#include "Core/Logger.h"
#include "Core/Names/RecordIds.h"
#include "Implementary/Data/Static/Growth/GrowthGravityEventTbl.h"

REGISTER_BUILT(GrowthGravityEventList)

GrowthGravityEventList::GrowthGravityEventList()
    : AttributionList(RecordId::kGravityEvents, GrowthGravityEventTbl::SharedGrowthGravityEventTbl()) {}

// No host of this build can reach the second attribution service, so this only writes to the log.
void GrowthGravityEventList::Send(const std::string& code) {
    Logger::Dev("GrowthGravityEventList", "report %s", code.c_str());
}
