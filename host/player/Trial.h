// Tries out any level at once, for those who make levels.
#pragma once

#include <string>

#include "host/player/PlayLevel.h"

class LevelInfo;

// Sets up the chapter as if this grade of this level came next, with the upgrades that the grade asks for or
// with none. Nothing is saved until the level ends. Returns null if there is no such level.
LevelInfo* PrepareTrial(int chapter, int number, int grade, bool with_upgrades);

// One line on the play that has just ended.
std::string DescribeLastPlay();
double LastPlaySecs();
// Runs PlayLevel, and waits until it's known whether the level was won.
std::string PlayToResult(Session& session, Tempo pace);
