// The player's guild.
#pragma once

#include "engine/base/Object.h"

class GameGuildManager : public Object {
public:
    int GetTrailerGuildLevel() const;  // an ID of the level table: guilds open once it is passed
    void InitGuildContents(int version);
    void UpdatdLevelInfo();  // tells the guild the player's level
};
