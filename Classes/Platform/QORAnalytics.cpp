/*
 * Yields an empty text as the installation's id, without asking the host.
 */
#include "Platform/QORAnalytics.h"

#include "engine/base/Log.h"

std::string QORAnalytics::GetFID() {
    NOT_BUILT("ids of the analytics services");
    return {};
}
