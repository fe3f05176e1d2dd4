// The player's guild.
#pragma once

#include "engine/base/Object.h"

class GameGuildManager : public Object {};
