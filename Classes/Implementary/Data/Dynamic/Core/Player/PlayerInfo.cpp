#include "Implementary/Data/Dynamic/Core/Player/PlayerInfo.h"

#include "Core/Built.h"
#include "engine/base/Log.h"

REGISTER_BUILT(PlayerInfo)

void PlayerInfo::ReadPlayerInfo(bool in_level) { NOT_BUILT("the player's energy and level"); }

void PlayerInfo::SavePlayerInfo() { NOT_BUILT("the list's records"); }

bool PlayerInfo::CheckPlayerNeedDiscover(const std::string& cloud) const {
    NOT_BUILT("the list's records");
    return false;
}

bool PlayerInfo::IsFullEnergy() const {
    NOT_BUILT("energy");
    return true;
}

float PlayerInfo::GetFullEnergyRecoverTime() const {
    NOT_BUILT("energy");
    return 0;
}

void PlayerInfo::ForceUpdatePlayerTotalExp(int exp) { NOT_BUILT("experience"); }

bool PlayerInfo::AddPlayerExp(int exp) {
    NOT_BUILT("the player's level");
    return false;
}

void PlayerInfo::AddNoLimitEnergy(int seconds) { NOT_BUILT("energy"); }

int PlayerInfo::GetCurEnergyAnalytiscData() const {
    NOT_BUILT("energy");
    return 0;
}
