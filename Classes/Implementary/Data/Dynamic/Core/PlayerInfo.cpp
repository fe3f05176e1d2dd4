/*
 * Registers PlayerInfo; its methods hand a short description to NOT_BUILT, and the discovery check
 * is written to answer false.
 */
#include "Implementary/Data/Dynamic/Core/PlayerInfo.h"

#include "Implementary/Builder/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(PlayerInfo)

void PlayerInfo::ReadPlayerInfo(bool in_level) { NOT_BUILT("the player's energy and level"); }

void PlayerInfo::SavePlayerInfo() { NOT_BUILT("the list's records"); }

bool PlayerInfo::CheckPlayerNeedDiscover(const std::string& cloud) const {
    NOT_BUILT("the list's records");
    return false;
}
