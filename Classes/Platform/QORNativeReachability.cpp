/*
 * Turns the host's network reports into REACHABILITY_CHANGED events. Init and Purge listen to the
 * same entry, so Purge silences the reports by putting an empty function in the place of Init's.
 */
#include "Platform/QORNativeReachability.h"

#include "Core/ValueMapUtils.h"
#include "Core/ZREventDispatcher.h"
#include "Core/ZRJSONUtils.h"
#include "engine/base/HostAnswers.h"

namespace {

void Listen(HostAnswers::Hear hear) {
    HostAnswers::Get().Listen("com/orvane/tessmoor/bridge/androidnative/AndroidNativeReachability",
                              "onChangedNetwork", std::move(hear));
}

}  // namespace

void QORNativeReachability::Init() {
    Listen([](const HostAnswers::Arguments& arguments) {
        if (arguments.empty()) return;
        const Value::Map change = ZRJSONUtils::JSONStringToValueMap(arguments[0].AsText());
        // A report without a "result" counts as offline.
        bool reachable = ValueMapUtils::GetBoolValue(change, "result", false);
        // The event's data points to a local bool, so it must be read before the lambda returns.
        ZREventDispatcher::DispatchEvent(REACHABILITY_CHANGED, &reachable);
    });
}

void QORNativeReachability::Purge() {
    Listen([](const HostAnswers::Arguments&) {});
}
