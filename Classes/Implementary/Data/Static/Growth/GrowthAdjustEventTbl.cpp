#include "Implementary/Data/Static/Growth/GrowthAdjustEventTbl.h"

#include "Core/Shortcuts.h"
#include "Implementary/Data/Static/Core/TableRegistry.h"
#include "Platform/ChannelInterface.h"

SHARED_TABLE(GrowthAdjustEventTbl)

const std::string& GrowthAdjustEvent::event_code() const {
    return Channel().IsAmazonChannel() ? amazon_code_ : usual_code_;
}
