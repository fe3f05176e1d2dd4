#include "Platform/QORNativeReachability.h"

#include "Core/ZREventDispatcher.h"
#include "Core/ZRJSONUtils.h"
#include "Platform/Bridge/HostFacts.h"
#include "Platform/Bridge/Slot.h"

using namespace host_facts;

void QORNativeReachability::Init() {
    Slot::Kept(Entry::Network, [](const std::string& json) {
        const auto change = ZRJSONUtils::CreateDocumentForObjectWithString(json);
        if (!change) return;
        bool reachable = ZRJSONUtils::GetBool(*change, "result", false);
        ZREventDispatcher::DispatchEvent(REACHABILITY_CHANGED, &reachable);
    });
}

void QORNativeReachability::Purge() { Slot::Empty(Entry::Network); }

bool QORNativeReachability::IsReachable() { return AskFlag(kReachability, "isReachable"); }
bool QORNativeReachability::IsReachableViaWWAN() { return AskFlag(kReachability, "isReachableViaWWAN"); }
bool QORNativeReachability::IsReachableViaWiFi() { return AskFlag(kReachability, "isReachableViaWiFi"); }
