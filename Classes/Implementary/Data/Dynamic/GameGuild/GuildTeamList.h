// Guild teams.
#pragma once

#include "Implementary/Data/Dynamic/Core/RuntimeList.h"

class GuildTeamList : public RuntimeList {};
