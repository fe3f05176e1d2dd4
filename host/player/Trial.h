// Trying a level out of turn, for those who make levels.
#pragma once

#include <string>

#include "host/player/PlayLevel.h"

class LevelInfo;

// Makes the chapter stand at that grade of that level, with the upgrades that the grade asks for or with
// none. Nothing is saved until the level ends. None: there is no such level.
LevelInfo* PrepareTrial(int chapter, int number, int grade, bool with_upgrades);

// One line on the play that has just ended.
std::string DescribeLastPlay();
double LastPlaySecs();
// PlayLevel, and the wait until it is known how the play has ended.
std::string PlayToResult(Session& session, Tempo pace);
